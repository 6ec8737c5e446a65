/*
 * Builds new tables and shows the panel that asks for their size. `abreRejillaTabla` opens it; the
 * squares and the number fields both end in `elige`, which closes the panel and calls
 * `insertaTabla`. That one brings back the range saved on opening, puts the HTML in and moves the
 * caret to the first cell. `abiertas` remembers the panel of each text, so that a second call
 * closes it.
 */
import { escapaXml } from '../../../core/comun/texto';
import { comoPropuesta, conDedo, el, sinFoco } from '../../../kits/dom';
import { ESTILOS_TABLA } from '../catalogo';
import { entero } from '../datos';
import { abreEmergente, ventana } from '../emergente';
import type { TextRegion } from '../region';
import { enCiento } from './anchos';
import { di } from './di';
import { ponCaretEnCelda, tablasDe } from './lugar';
import { sePuede } from './paso';

type Datos = readonly (readonly unknown[])[];

/** A new table; the first row of what it holds is its header. */
function htmlTabla(filas: number, cols: number, datos?: Datos, cabecera = true): string {
  // A missing row or cell gives an empty text. Values are escaped because they become part of an
  // HTML string.
  const texto = (f: number, c: number): string => escapaXml(String(datos?.[f]?.[c] ?? ''));
  const lista = (n: number, de: (i: number) => string): string => Array.from({ length: n }, (_, i) => de(i)).join('');
  // The header counts as one of `filas` and takes row 0 of the data: 3 rows make one header and
  // two body rows, which start at data row 1.
  const desde = cabecera ? 1 : 0;
  const titulos = cabecera ? `<thead><tr>${lista(cols, (c) => `<th>${texto(0, c) || '<br>'}</th>`)}</tr></thead>` : '';
  const fila = (f: number): string => `<tr>${lista(cols, (c) => `<td>${texto(f, c) || '<br>'}</td>`)}</tr>`;
  const anchos = `<colgroup>${lista(cols, () => `<col style="width:${enCiento(100 / cols)}">`)}</colgroup>`;
  const cuerpo = `<tbody>${lista(Math.max(0, filas - desde), (i) => fila(i + desde))}</tbody>`;
  // The paragraph behind the table gives the caret a line to go to below it.
  return `<table class="torv-tt ${ESTILOS_TABLA[0].id}">${anchos}${titulos}${cuerpo}</table><p><br></p>`;
}

/** Puts a new table at the caret, which goes into its first cell. */
export function insertaTabla(r: TextRegion, filas: number, cols: number, datos?: Datos): void {
  if (!sePuede(r)) return;
  r.restaura();
  // What was pending is committed first, so that it does not mix with the insertion, which has its
  // own commit below.
  r.commitNow();
  // The new table is known by not being among these, wherever in the text it lands.
  const antes = new Set(tablasDe(r));
  r.insertaHTML(htmlTabla(Math.max(1, filas), Math.max(1, cols), datos));
  const nueva = tablasDe(r).find((tabla) => !antes.has(tabla));
  ponCaretEnCelda(nueva?.rows[0]?.cells[0]);
  r.guardaRango();
  r.commitNow();
  const como = conDedo() ? 'Toca una celda' : 'Pasa el ratón por los bordes';
  di(`Tabla de ${filas} × ${cols} insertada. ${como} para añadir filas o columnas.`, 'ok');
}

const FILAS = 8;
const COLUMNAS = 10;

type Elige = (filas: number, cols: number) => void;

/** The squares: as many rows and columns as the pointer has gone over. */
function malla(info: HTMLElement, elige: Elige): HTMLElement {
  // Row by row, counted from 1: square 23 is row 3, column 4.
  const cuadros = Array.from({ length: FILAS * COLUMNAS }, (_, i) =>
    el('i', { class: 'torv-tx-rc', dataset: { f: Math.floor(i / COLUMNAS) + 1, c: (i % COLUMNAS) + 1 } }),
  );
  const nodo = el('div', { class: 'torv-tx-malla', 'aria-hidden': 'true' }, cuadros);
  // a finger keeps the square that it went down on
  const bajo = (ev: PointerEvent): [number, number] | null => {
    // Looked up by position, since a finger's events keep the first square as target. Outside the
    // squares `nodo` stands in, which has no `f` or `c`, so the answer is null.
    const { f, c } = (document.elementFromPoint(ev.clientX, ev.clientY)?.closest<HTMLElement>('.torv-tx-rc') ?? nodo)
      .dataset;
    return f && c ? [Number(f), Number(c)] : null;
  };
  const marca = (ev: PointerEvent): void => {
    const [f, c] = bajo(ev) ?? [];
    // Off the squares the last choice stays painted, but lifting the pointer there inserts
    // nothing.
    if (!f || !c) return;
    for (const cuadro of cuadros) {
      cuadro.classList.toggle('is-on', Number(cuadro.dataset.f) <= f && Number(cuadro.dataset.c) <= c);
    }
    info.textContent = `${f} filas × ${c} columnas`;
  };
  nodo.addEventListener('pointerdown', marca);
  nodo.addEventListener('pointermove', marca);
  nodo.addEventListener('pointerup', (ev) => {
    const donde = bajo(ev);
    if (donde) elige(...donde);
  });
  // the click of a finger would fall on what lies beneath, once this is closed
  nodo.addEventListener('touchend', (ev) => ev.cancelable && ev.preventDefault());
  return nodo;
}

function campo(rotulo: string, nombre: string, max: number, value: number): [HTMLElement, () => number] {
  const entrada = comoPropuesta(
    el('input', {
      type: 'number',
      class: 'torv-campo torv-tx-num',
      min: 1,
      max,
      value,
      aria: { label: nombre },
    }),
  );
  const nodo = el('label', { class: 'torv-tx-mini' }, rotulo, entrada);
  // An empty field or a 0 falls back to the starting value; 1 and `max` go along as limits.
  return [nodo, () => entero(Number(entrada.value) || value, 1, max, value)];
}

const abiertas = new WeakMap<TextRegion, { nodo: HTMLElement; cierra(): void }>();

/** Asks how large the new table is to be; asked again, it closes. */
export function abreRejillaTabla(r: TextRegion, ancla?: Element | null): void {
  const abierta = abiertas.get(r);
  // A panel closed in another way leaves its entry behind; no longer connected, it counts as
  // closed and a new one opens.
  if (abierta?.nodo.isConnected) {
    abierta.cierra();
    return;
  }
  if (!sePuede(r)) return;
  // Must come before the focus goes to the field, which takes the caret out of the text.
  r.guardaRango();
  const elige: Elige = (filas, cols) => {
    // `cierra` is set further down; this works because `elige` runs only on a later event.
    cierra();
    insertaTabla(r, filas, cols);
  };
  const info = el('p', { class: 'torv-tx-rejinfo', role: 'status' }, 'Arrastra para elegir filas y columnas');
  const [filas, cuantasFilas] = campo('filas', 'Filas', 50, 3);
  const [cols, cuantasCols] = campo('col.', 'Columnas', 20, 4);
  const inserta = (): void => elige(cuantasFilas(), cuantasCols());
  const boton = el(
    'button',
    { type: 'button', class: 'torv-btn is-sm is-primary torv-tx-ok', onclick: inserta },
    'Insertar',
  );
  const pie = el('div', { class: 'torv-tx-rejfoot' }, filas, cols, boton);
  const nodo = ventana('torv-tx-rejilla', 'Elegir el tamaño de la tabla', info, malla(info, elige), pie);
  pie.addEventListener('keydown', (ev) => {
    if (ev.key !== 'Enter') return;
    // With the focus on the button, Enter would also click it and insert a second table.
    ev.preventDefault();
    inserta();
  });
  const cierra = abreEmergente(r, sinFoco(nodo), ancla);
  abiertas.set(r, { nodo, cierra });
  filas.querySelector('input')?.focus({ preventScroll: true });
}
