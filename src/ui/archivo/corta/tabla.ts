import { el } from '../../../kits/dom';
import { baja, type Papel } from './papel';
import { abajoDe, arribaDe, paginaDe } from './reparte';

/** The widths of a table's columns as they came out, or null when each cell spans several. */
function columnas(tabla: HTMLTableElement): number[] | null {
  const numero = Math.max(...Array.from(tabla.rows, (fila) => [...fila.cells].reduce((n, c) => n + c.colSpan, 0)));
  const fila = [...tabla.rows].find((f) => f.cells.length === numero && [...f.cells].every((c) => c.colSpan === 1));
  return fila ? Array.from(fila.cells, (c) => c.offsetWidth) : null;
}

/** Each part of a table has the columns of the whole. */
export function fijaColumnas(tabla: HTMLTableElement): void {
  const anchos = columnas(tabla);
  if (!anchos) return;
  const ancho = tabla.offsetWidth;
  for (const c of tabla.querySelectorAll(':scope > colgroup')) c.remove();
  const grupo = el('colgroup', null, ...anchos.map((w) => el('col', { style: { width: `${w}px` } })));
  tabla.caption ? tabla.caption.after(grupo) : tabla.prepend(grupo);
  tabla.style.setProperty('table-layout', 'fixed');
  tabla.style.setProperty('width', `${ancho}px`, 'important');
}

/** The last row, at or before one, where a table may be cut: not inside a cell that goes over several rows. */
function corteEn(filas: readonly HTMLTableRowElement[], i: number): number {
  let corte = i;
  for (let k = i - 1; k >= 0; k--) {
    const hasta = k + Math.max(1, ...Array.from(filas[k]!.cells, (c) => c.rowSpan));
    if (hasta > corte) corte = k;
  }
  return corte;
}

export const repite = (tabla: HTMLTableElement): boolean =>
  !!tabla.tHead && (!tabla.classList.contains('torv-tt') || tabla.dataset.repite === '1');

/** What the rest of a table begins with, wherever it goes on: the same columns, and its header rows. */
export function cabezaDe(tabla: HTMLTableElement): Node[] {
  const partes = [tabla.querySelector(':scope > colgroup'), repite(tabla) ? tabla.tHead : null];
  return partes.flatMap((n) => (n ? [n.cloneNode(true)] : []));
}

/** The rows from one on, as a table of its own below the first. */
export function separaFilas(tabla: HTMLTableElement, filas: readonly HTMLTableRowElement[]): HTMLTableElement {
  const resto = tabla.cloneNode(false) as HTMLTableElement;
  resto.style.removeProperty('margin-top');
  resto.append(...cabezaDe(tabla));
  const cuerpos = new Map<Element, Element>();
  for (const fila of filas) {
    const suyo = fila.parentElement!;
    const nuevo = cuerpos.get(suyo) ?? suyo.cloneNode(false);
    cuerpos.set(suyo, nuevo as Element);
    nuevo.appendChild(fila);
  }
  resto.append(...cuerpos.values());
  tabla.after(resto);
  return resto;
}

/**
 * A table over several pages is one on each, with its header rows. What belongs to a region stays as it is: a copy stands
 * in for it. `propia`: this is a copy already.
 */
export function parteTabla(original: HTMLTableElement, p: Papel, propia: boolean): void {
  let tabla = original;
  if (!propia) {
    tabla = original.cloneNode(true) as HTMLTableElement;
    original.after(tabla);
    p.estilo(original, 'display', 'none');
    p.alVolver(() => {
      while (original.nextElementSibling?.classList.contains('es-parte')) original.nextElementSibling.remove();
    });
    tabla.classList.add('es-parte');
  }
  fijaColumnas(tabla);
  for (;;) {
    const filas = Array.from(tabla.rows).filter((f) => f.parentElement !== tabla.tHead);
    const cajas = filas.map((f) => p.mide(f));
    const k = paginaDe(p.mide(tabla).y, p.pagina);
    const fuera = cajas.findIndex(({ y, h }) => y + h > abajoDe(k, p.pagina) + 1);
    if (fuera < 0) return;
    const corte = corteEn(filas, fuera);
    const { y } = p.mide(tabla);
    const arriba = arribaDe(k, p.pagina);
    if (corte === 0) {
      // a row higher than a page goes as it is
      if (y <= arriba + 2) return;
      baja(tabla, arribaDe(k + 1, p.pagina) - y, p);
      continue;
    }
    const desde = cajas[corte]!.y;
    const resto = separaFilas(tabla, filas.slice(corte));
    baja(resto, arribaDe(k + 1, p.pagina) - p.mide(resto).y, p);
    // what is beside the table follows its rows
    p.anota(desde, arribaDe(k + 1, p.pagina) - desde);
    tabla = resto;
  }
}
