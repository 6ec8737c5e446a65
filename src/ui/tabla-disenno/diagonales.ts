import type { Diagonal } from '../../math/textos/tabla-rejilla';
import { di, escala, tablaDe } from '../../regions/text/tabla';
import { TORV } from '../../torv';
import type { FormatoRaya, Segmento, Texto } from '../tabla-word';
import { describe, estado, grosorGuardable } from './estado';
import { elegidas, enTabla, sinRestos } from './lugar';

const CELDA = 'torv-cell-';
const TIPOS = ['dashed', 'dotted', 'double'] as const;
const FLECHA: Record<Diagonal, string> = { db: '↘', ds: '↗' };

export const diagonales = (celda: Element): Diagonal[] =>
  (['db', 'ds'] as const).filter((dir) => celda.classList.contains(CELDA + dir));

/** Takes both diagonals of a cell away, with all that was kept for them. */
export function sinDiagonal(celda: HTMLElement): void {
  celda.classList.remove(`${CELDA}db`, `${CELDA}ds`, ...TIPOS.map((tipo) => `${CELDA}dg${tipo}`));
  for (const propiedad of ['--tt-dw', '--tt-dc']) celda.style.removeProperty(propiedad);
  sinRestos(celda);
}

/** Draws a diagonal across a cell, or takes it away. Both of a cell share one format. */
export function ponDiagonal(
  celda: HTMLElement,
  dir: Diagonal,
  quita = false,
  { grosor, tipo, color }: FormatoRaya = estado.estilo,
): void {
  celda.classList.toggle(CELDA + dir, !quita);
  if (!quita) {
    for (const otro of TIPOS) celda.classList.toggle(`${CELDA}dg${otro}`, otro === tipo);
    celda.style.setProperty('--tt-dw', `${grosor}px`);
    celda.style.setProperty('--tt-dc', color || 'var(--ink)');
  }
  if (diagonales(celda).length === 0) sinDiagonal(celda);
}

/** Draws a diagonal in the chosen cells, or in the one with the caret; never in a whole table. */
export function diagonalElegidas(dir: Diagonal): void {
  enTabla((lugar, m) => {
    const ks = elegidas(m, lugar);
    if (ks.length === 0) {
      di('Haz clic en la celda (o elige varias con Mayús+clic) y vuelve a pulsar; o traza la diagonal con el lápiz.');
      return;
    }
    for (const k of ks) ponDiagonal(m.els[k]!, dir);
    const quien = ks.length === 1 ? 'la celda' : `${ks.length} celdas`;
    di(`Diagonal ${FLECHA[dir]} en ${quien} (${describe()}). «Sin bordes» o el borrador la quitan.`, 'ok');
  }, 'Haz clic dentro de una celda y vuelve a pulsar.');
}

export interface DiagonalApuntada {
  td: HTMLTableCellElement;
  dir: Diagonal;
}

const TOL = 7;

export function segmentoDe(celda: Element, dir: Diagonal): Segmento {
  const { left, right, top, bottom } = celda.getBoundingClientRect();
  return dir === 'db' ? [left, top, right, bottom] : [left, bottom, right, top];
}

function lejos([x0, y0, x1, y1]: Segmento, x: number, y: number): number {
  return Math.abs((x1 - x0) * (y0 - y) - (x0 - x) * (y1 - y0)) / (Math.hypot(x1 - x0, y1 - y0) || 1);
}

/** The diagonal under the pointer. */
export function diagonalBajo(r: Texto, ev: { clientX: number; clientY: number }): DiagonalApuntada | null {
  const td = document.elementFromPoint(ev.clientX, ev.clientY)?.closest<HTMLTableCellElement>('td, th');
  if (!td || !r.cuerpo.contains(td) || !tablaDe(td)) return null;
  const cerca = diagonales(td)
    .map((dir) => ({ dir, d: lejos(segmentoDe(td, dir), ev.clientX, ev.clientY) }))
    .filter(({ d }) => d <= TOL)
    .toSorted((a, b) => a.d - b.d);
  return cerca[0] ? { td, dir: cerca[0].dir } : null;
}

const MODOS = { borrar: 'borra', copiar: 'tenue', elegir: 'guia', pintar: null, dibujar: null } as const;
let mostrada = false;

/** Shows what the mode would do with a diagonal. */
export function muestraDiagonal(r: Texto, dg: DiagonalApuntada | null): void {
  if (dg) {
    const modo = estado.pincel && MODOS[estado.pincel];
    TORV.TablaWord?.trazo([segmentoDe(dg.td, dg.dir)], estado.estilo, escala(r), modo);
  } else if (mostrada) TORV.TablaWord?.ocultaTrazo();
  mostrada = dg !== null;
}

export function estiloDeDiagonal(td: HTMLElement): FormatoRaya {
  return {
    grosor: grosorGuardable(Number.parseFloat(td.style.getPropertyValue('--tt-dw')) || 1),
    tipo: TIPOS.find((tipo) => td.classList.contains(`${CELDA}dg${tipo}`)) ?? 'solid',
    color: td.style.getPropertyValue('--tt-dc').trim() || 'var(--ink)',
  };
}
