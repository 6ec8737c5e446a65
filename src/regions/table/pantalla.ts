import { isUnit } from '../../core/unidades/registro';
import { el, type Hijo } from '../../kits/dom';
import { enlaza } from '../base';
import { boton, icono, terminaConTecla } from '../base/piezas';
import { tomaSoloDatos } from '../base/solo-datos';
import { dibujaTabla } from './dibuja';
import { leeNumero } from './evalua';
import type { TableRegion } from './region';
import { consejoDeRango, unidadTecleada } from './sin-valores';
import type { CampoBarra } from './tipos';

export interface ColumnaPantalla {
  th: HTMLElement;
  titulo: HTMLInputElement;
  unidad: HTMLElement;
  /** Shown on the column that is exported. */
  marca: HTMLElement;
  expr: HTMLInputElement;
  aviso: HTMLElement;
}

/** The elements of a table, made once. */
export interface PantallaTabla {
  barra: HTMLElement;
  reabre: HTMLElement;
  campos: Record<CampoBarra, HTMLInputElement>;
  fija: HTMLElement;
  exporta: HTMLElement;
  caja: HTMLElement;
  tabla: HTMLTableElement;
  anchos: HTMLElement;
  cabeza: HTMLElement;
  cuerpo: HTMLElement;
  asas: HTMLElement;
  pie: HTMLElement;
  fallo: HTMLElement;
  /** Does what `fallo` advises. */
  remedio: HTMLElement;
  columnas: ColumnaPantalla[];
}

export const rotula = (nodo: HTMLElement, texto: string): void => {
  nodo.title = texto;
  nodo.setAttribute('aria-label', texto);
};

const CAMPOS: [clave: CampoBarra, rotulo: string, ancho: number, ejemplo?: string][] = [
  ['name', 'Nombre', 58, 'T'],
  ['variable', 'Variable', 44],
  ['from', 'Desde', 58],
  ['to', 'Hasta', 58],
  ['step', 'Paso', 58],
  ['values', 'Lista', 120, 'p. ej. 0, 1, 2 o linspace(0,4,9)'],
];

const DE_RANGO: ReadonlySet<CampoBarra> = new Set(['from', 'to', 'step']);

function campo(
  r: TableRegion,
  [clave, rotulo, ancho, ejemplo]: (typeof CAMPOS)[number],
  consejo: HTMLElement,
): [HTMLInputElement, Hijo] {
  let escrito = '';
  const alDejar = (rechazado: string): void => {
    // of «25 °C» the number is taken, and what to do with its unit is told, unless the table offers to do it
    const { columns, variable } = r.ahora;
    const ofrece = isUnit(unidadTecleada(escrito)) && columns.some((c) => c.expr.trim() === variable);
    const malo = rechazado || (leeNumero(escrito) === null && !ofrece ? escrito : '');
    consejo.textContent = malo.trim() && consejoDeRango(rotulo, malo, variable);
  };
  const entrada = enlaza(
    r,
    el('input', {
      type: 'text',
      title: rotulo,
      'aria-label': rotulo,
      placeholder: ejemplo,
      spellcheck: 'false',
      autocomplete: 'off',
      style: { width: `${ancho}px` },
      onkeydown: terminaConTecla,
    }),
    {
      texto: () => r.textoDe(clave),
      toma: (texto) => {
        escrito = texto;
        return r.tomaCampo(clave, texto);
      },
      ...(DE_RANGO.has(clave) && { alDejar }),
    },
  );
  if (clave === 'values') tomaSoloDatos(entrada, '');
  return [entrada, el('label', { class: `is-${clave}` }, el('span', { 'aria-hidden': 'true' }, rotulo), entrada)];
}

/** Builds the whole screen of a table inside its body; the header comes later, with the columns. */
export function construye(r: TableRegion): PantallaTabla {
  const consejo = el('div', { class: 'torv-tb-consejo', role: 'status' });
  // advice that was followed is no news
  r.body!.addEventListener('input', () => consejo.replaceChildren());
  const campos = CAMPOS.map((c) => [c[0], ...campo(r, c, consejo)] as const);
  const fija = boton('fa-solid fa-thumbtack', 'Encabezado fijo al desplazar', () => r.alternaFija());
  const exporta = boton('fa-solid fa-arrow-up-from-bracket', 'Exportar como vector: elegir columna', () =>
    r.eligeExport(),
  );
  const barra = el(
    'div',
    { class: 'torv-tb-barra torv-no-imprime torv-util', role: 'group', 'aria-label': 'Editor de la tabla' },
    campos.map(([, , nodo]) => nodo),
    consejo,
    el(
      'div',
      { class: 'torv-barra' },
      boton('fa-solid fa-plus', 'Añadir columna', () => r.agregaColumna()),
      boton('fa-solid fa-chart-line', 'Dibujar la tabla en una gráfica', () => dibujaTabla(r)),
      boton('fa-solid fa-table-cells', 'Estilo de la tabla', (ev) => r.menuEstilo(ev.currentTarget as Element)),
      fija,
      boton('fa-solid fa-file-csv', 'Copiar como CSV', () => r.copiarCSV()),
      exporta,
      el('span', { class: 'torv-vsep', role: 'separator' }),
      boton('fa-solid fa-xmark', 'Cerrar el editor (la tabla se queda)', () => r.plegaEditor(true)),
    ),
  );
  const titulo = 'Volver a abrir el editor de la tabla';
  const reabre = el(
    'button',
    {
      type: 'button',
      class: 'torv-tb-reabre torv-no-imprime torv-util',
      title: titulo,
      'aria-label': titulo,
      onclick: () => r.plegaEditor(false),
    },
    icono('fa-solid fa-sliders'),
    'Editar la tabla',
  );
  const anchos = el('colgroup');
  const cabeza = el('thead');
  const cuerpo = el('tbody');
  const tabla = el('table', { class: 'torv-tb', 'aria-label': 'Valores' }, anchos, cabeza, cuerpo);
  const asas = el('div', { class: 'torv-tb-asas torv-no-imprime' });
  const caja = el('div', { class: 'torv-tb-caja torv-corredizo' }, tabla, asas);
  const pie = el('div', { class: 'torv-tb-pie' });
  const fallo = el('div', { class: 'torv-tb-fallo torv-dice-fallo', role: 'status', hidden: true });
  const remedio = el('button', {
    type: 'button',
    class: 'torv-btn torv-tb-remedio torv-no-imprime',
    hidden: true,
    onclick: () => {
      consejo.replaceChildren();
      r.remedia();
    },
  });
  r.body!.append(barra, reabre, caja, pie, fallo, remedio);
  return {
    barra,
    reabre,
    campos: Object.fromEntries(campos.map(([clave, entrada]) => [clave, entrada])) as PantallaTabla['campos'],
    fija,
    exporta,
    caja,
    tabla,
    anchos,
    cabeza,
    cuerpo,
    asas,
    pie,
    fallo,
    remedio,
    columnas: [],
  };
}
