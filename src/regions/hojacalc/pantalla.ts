import { el } from '../../kits/dom';
import { boton, icono } from '../base/piezas';
import type { HojaCalcRegion } from './region';

/** The elements of the region, made once. */
export interface Pantalla {
  barra: HTMLElement;
  nombre: HTMLElement;
  info: HTMLElement;
  cinta: HTMLElement;
  fila: HTMLElement;
  caja: HTMLInputElement;
  fx: HTMLElement;
  /** Between the bars above and below it: the grid, or what is offered without a workbook. */
  cuerpo: HTMLElement;
  /** What scrolls; inside it the canvas, as large as the painted extent. */
  rejilla: HTMLElement;
  lienzo: HTMLElement;
  cabecera: HTMLElement;
  tabla: HTMLElement;
  /** The frame of the chosen range, with the fill handle at its corner. */
  marco: HTMLElement;
  asa: HTMLElement;
  guia: HTMLElement;
  elige: HTMLElement;
  pestanas: HTMLElement;
  pie: HTMLElement;
}

/** What the title bar's buttons do. */
export interface Mandos {
  grafico(ancla: HTMLElement): void;
  cinta(): void;
  ordena(asc: boolean): void;
  autosuma(): void;
  enlaza(): void;
  abre(): void;
  enBlanco(): void;
  xlsx(): void;
  csv(): void;
}

const conTexto = (nodo: HTMLButtonElement, texto: string): HTMLButtonElement => {
  nodo.classList.add('con-texto');
  nodo.append(texto);
  return nodo;
};

function barra(m: Mandos): HTMLElement[] {
  return [
    conTexto(
      boton(
        'fa-solid fa-chart-column',
        'Insertar un gráfico con lo elegido (dispersión, columnas, barras, circular, histograma, radar…): queda enlazado y se actualiza solo',
        (ev) => m.grafico(ev.currentTarget as HTMLElement),
      ),
      'gráfico',
    ),
    boton(
      'fa-solid fa-paintbrush',
      'Formato de celdas: mostrar u ocultar la cinta (negrita, colores, decimales…)',
      m.cinta,
      'cinta',
    ),
    boton(
      'fa-solid fa-arrow-down-a-z',
      'Ordenar de menor a mayor (A→Z) por la columna de la celda activa; con una sola celda elegida, ordena todo su bloque de datos',
      () => m.ordena(true),
    ),
    boton('fa-solid fa-arrow-down-z-a', 'Ordenar de mayor a menor (Z→A)', () => m.ordena(false)),
    boton('torv-hc-sigma', 'Autosuma (Alt+=): la suma de los números de encima o de la izquierda', m.autosuma),
    conTexto(boton('fa-solid fa-link', 'Enlazar el rango elegido con una variable de la hoja', m.enlaza), 'enlazar'),
    boton(
      'fa-solid fa-folder-open',
      'Abrir otro archivo (.xlsx, .xls, .ods, .csv). Los enlaces se conservan: sirve para poner una versión nueva de los datos',
      m.abre,
    ),
    boton('fa-solid fa-file-excel', 'Guardar como .xlsx (se abre con Excel o LibreOffice)', m.xlsx),
    boton(
      'fa-solid fa-file-csv',
      'Guardar esta pestaña como .csv (con «;» y coma decimal, como el Excel en español)',
      m.csv,
    ),
  ];
}

function panelVacio(m: Mandos): HTMLElement {
  const pulsa = (clase: string, icon: string, texto: string, run: () => void): HTMLElement =>
    el('button', { type: 'button', class: ['torv-btn', clase], onclick: run }, icono(icon), texto);
  return el(
    'div',
    { class: 'torv-hc-elige', hidden: true },
    el('h3', null, icono('fa-solid fa-table'), 'Hoja de cálculo'),
    el(
      'p',
      null,
      'Abre un archivo de Excel, LibreOffice o CSV (o arrástralo a la hoja). Se guarda dentro del documento, y sus rangos se pueden enlazar con variables para calcular, tabular y graficar con ellos.',
    ),
    el(
      'div',
      { class: 'torv-hc-botones' },
      pulsa('is-primary', 'fa-solid fa-folder-open', 'Abrir archivo…', m.abre),
      pulsa('', 'fa-solid fa-table', 'Hoja en blanco', m.enBlanco),
    ),
    el(
      'small',
      null,
      icono('fa-solid fa-circle-info'),
      'Escribe fórmulas como en Excel (=SUMA(A1:A5), =2*A1+3) y arrastra la esquina de una celda para copiarlas. Funciona sin internet.',
    ),
  );
}

const RELLENO =
  'Arrastra para rellenar (copia las fórmulas moviendo sus referencias; continúa las series de números). Doble clic: rellena hacia abajo hasta donde llegan los datos de al lado';
const CAJA = 'Rango elegido. Escribe uno (B2:B20, B:B) y pulsa Enter para elegirlo';

/** The box that shows what is chosen, and chooses what is typed in it. Its keys stay in it. */
function cajaNombre(r: HojaCalcRegion): HTMLInputElement {
  const caja = el('input', {
    type: 'text',
    class: 'torv-hc-caja',
    title: CAJA,
    'aria-label': 'Rango elegido (escribe uno, por ejemplo B2:B20, y pulsa Enter)',
    spellcheck: 'false',
    autocomplete: 'off',
    onfocus: () => caja.select(),
    onkeydown(ev) {
      ev.stopPropagation();
      if (ev.key === 'Enter' && r.eligeRangoTxt(caja.value)) ev.preventDefault();
      if (ev.key !== 'Escape') return;
      r.pintaCaja();
      r.ui?.rejilla.focus({ preventScroll: true });
    },
  });
  return caja;
}

/** Builds the whole screen inside the region's body. */
export function construye(r: HojaCalcRegion, m: Mandos, cinta: HTMLElement): Pantalla {
  const nombre = el('span', { class: 'torv-hc-nombre' });
  const info = el('span', { class: 'torv-hc-info' });
  const titulo = el(
    'div',
    { class: 'torv-hc-barra torv-no-imprime' },
    icono('fa-solid fa-table'),
    nombre,
    info,
    el('span', { class: 'torv-hc-hueco' }),
    ...barra(m),
  );
  const caja = cajaNombre(r);
  const fx = el('div', {
    class: 'torv-hc-fx',
    title: 'Lo que hay en la celda activa. Pulsa para editarlo',
    onclick: () => r.editaCelda(null),
  });
  const fila = el(
    'div',
    { class: 'torv-hc-fila torv-no-imprime' },
    caja,
    el('span', { class: 'torv-hc-rotulo' }, 'ƒx'),
    fx,
  );
  const asa = el('span', { class: 'torv-hc-asa', title: RELLENO, hidden: true });
  const marco = el('div', { class: 'torv-hc-marco', 'aria-hidden': 'true' }, asa);
  const guia = el('div', { class: 'torv-hc-guia', hidden: true });
  const cabecera = el('div', { class: 'torv-hc-cabecera', role: 'rowgroup' });
  const tabla = el('div', { class: 'torv-hc-tabla', role: 'rowgroup' });
  const lienzo = el('div', { class: 'torv-hc-lienzo' }, cabecera, tabla, marco, guia);
  const rejilla = el(
    'div',
    {
      class: 'torv-hc-rejilla torv-interactive torv-corredizo',
      dataset: { sostiene: '' },
      role: 'grid',
      tabindex: 0,
      'aria-label': 'Celdas de la hoja de cálculo',
      'aria-multiselectable': 'true',
      'aria-description': 'Escape dos veces sale de las celdas',
    },
    lienzo,
  );
  const elige = panelVacio(m);
  const cuerpo = el('div', { class: 'torv-hc-cuerpo' }, rejilla, elige);
  const pestanas = el('div', { class: 'torv-hc-pestanas' });
  const pie = el('div', { class: 'torv-hc-pie', hidden: true });
  r.el!.classList.add('torv-hc');
  r.body!.append(titulo, cinta, fila, cuerpo, pestanas, pie);
  return {
    barra: titulo,
    nombre,
    info,
    cinta,
    fila,
    caja,
    fx,
    cuerpo,
    rejilla,
    lienzo,
    cabecera,
    tabla,
    marco,
    asa,
    guia,
    elige,
    pestanas,
    pie,
  };
}
