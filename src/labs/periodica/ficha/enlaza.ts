/*
 * Makes the cells of a painted table open element cards, by mouse or keyboard, with one cell at a
 * time in the order of Tab. enlazaTabla turns the rows into a grid that keeps the gaps, prepares
 * the cells that name an element and puts one click and one key listener on the table. The arrows
 * search the grid for the next cell and move the tab stop there. The region's _focoZ remembers the
 * element, so that a newly painted table can start from the same place.
 */
import { TablaPeriodica } from '../../../math/tabla-periodica';
import type { PeriodicaLab } from '..';
import type { ResultadoTabla } from '../escribe';

const { FAMILIAS, porZ } = TablaPeriodica;

/**
 * Same rows and columns as the table body; null marks a cell that opens nothing, so positions stay
 * true for the arrows.
 */
type Rejilla = (HTMLElement | null)[][];

const FLECHAS: Record<string, readonly [filas: number, columnas: number]> = {
  ArrowUp: [-1, 0],
  ArrowDown: [1, 0],
  ArrowLeft: [0, -1],
  ArrowRight: [0, 1],
};

/** The widest gap of the table is shorter. */
const SALTO = 20;

/**
 * Prepares one cell, or gives null and leaves it untouched when z is missing, 0 or unknown to
 * porZ.
 */
function hazCelda(td: HTMLElement, z: number | null | undefined): HTMLElement | null {
  const el = z ? porZ(z) : null;
  if (!el) return null;
  td.classList.add('es-clic', 'torv-interactive');
  td.role = 'button';
  // Out of the order of Tab, yet still focusable by script, which the arrows need.
  td.tabIndex = -1;
  td.dataset.z = String(el.z);
  td.ariaLabel = `${el.nombre}, número atómico ${el.z}`;
  td.title = `${el.nombre} · Z = ${el.z} · pulsa para ver su ficha`;
  td.style.setProperty('--fam', FAMILIAS[el.familia].color);
  return td;
}

const zDe = (celda: HTMLElement): number => Number(celda.dataset.z);

/** The next cell in a direction, over the gaps of the table. */
function siguiente(rejilla: Rejilla, desde: HTMLElement, [di, dj]: readonly [number, number]): HTMLElement | null {
  const i = rejilla.findIndex((fila) => fila.includes(desde));
  const j = rejilla[i]?.indexOf(desde) ?? -1;
  for (let k = 1; k <= SALTO; k++) {
    const fila = rejilla[i + k * di];
    const columna = j + k * dj;
    // Sideways, the end of the row stops the search. Up or down, a row that is too short or empty
    // is merely passed over, and that is how yttrium, 39, reaches lanthanum, 57, across the empty
    // row.
    if (!fila || (dj !== 0 && (columna < 0 || columna >= fila.length))) return null;
    const celda = fila[columna];
    if (celda) return celda;
  }
  return null;
}

/**
 * Held weakly, so that tables replaced by a later painting can be freed.
 */
const enlazadas = new WeakSet<HTMLElement>();

/** Makes the cells that `clics` names open an element's card, with the mouse and with the keys. False when they do already. */
export function enlazaTabla(
  lab: PeriodicaLab,
  cont: HTMLElement,
  clics: NonNullable<ResultadoTabla['clics']>,
): boolean {
  const tabla = cont.querySelector('table');
  // a painting may leave the table as it was
  if (!tabla || enlazadas.has(tabla)) return false;
  enlazadas.add(tabla);
  const rejilla: Rejilla = [...(tabla.tBodies[0]?.rows ?? [])].map((fila, i) => {
    // A number serves for all cells of its row, an array gives one entry per cell, and null leaves
    // an empty row in the grid to keep the row numbers right.
    const suyos = clics[i];
    if (suyos === null || suyos === undefined) return [];
    return [...fila.cells].map((td, j) => hazCelda(td, typeof suyos === 'number' ? suyos : suyos[j]));
  });
  const celdas = rejilla.flat().filter((c) => c !== null);
  // one stop for Tab, not 118
  let parada = celdas.find((c) => zDe(c) === lab._focoZ) ?? celdas[0];
  if (parada) parada.tabIndex = 0;
  const celdaDe = (ev: Event): HTMLElement | null => (ev.target as Element).closest<HTMLElement>('.es-clic');
  const abre = (celda: HTMLElement): void => {
    lab._focoZ = zDe(celda);
    lab.abreFicha(lab._focoZ);
  };

  tabla.addEventListener('click', (ev) => {
    const celda = celdaDe(ev);
    if (!celda) return;
    ev.stopPropagation();
    abre(celda);
  });
  tabla.addEventListener('keydown', (ev) => {
    const celda = celdaDe(ev);
    const flecha = FLECHAS[ev.key];
    const pulsa = ev.key === 'Enter' || ev.key === ' ' || ev.key === 'Spacebar';
    // Keys with Ctrl, Meta or Alt stay with the browser, such as Alt with an arrow to go back.
    if (!celda || !(flecha || pulsa) || ev.ctrlKey || ev.metaKey || ev.altKey) return;
    // Done even when no cell lies that way, so an arrow at the edge does not scroll the page.
    ev.preventDefault();
    ev.stopPropagation();
    if (pulsa) {
      abre(celda);
      return;
    }
    const otra = flecha && siguiente(rejilla, celda, flecha);
    if (!otra) return;
    // The old stop is withdrawn before the new one is set; otherwise Tab would halt at both.
    if (parada) parada.tabIndex = -1;
    parada = otra;
    otra.tabIndex = 0;
    lab._focoZ = zDe(otra);
    otra.focus();
  });
  return true;
}
