import { tablasDe } from '../../regions/text/tabla';
import { TORV } from '../../torv';
import type { Texto } from '../tabla-word';
import type { LugarTabla } from './lugar';

const NUMERO = 'torv-tt-num';
/** Titles that were numbered by hand. */
const A_MANO = /^\s*Tabla\s+\d+\s*[.:]\s*/;

/** The tables of the sheet, from top to bottom. */
function tablasEnOrden(): LugarTabla[] {
  const textos = Array.from(TORV.App?.doc?.regions.values() ?? []).filter(
    (r): r is Texto => r.type === 'text' && !!(r as Texto).cuerpo,
  );
  return textos
    .toSorted((a, b) => a.y - b.y || a.x - b.x)
    .flatMap((region) => tablasDe(region).map((tabla) => ({ region, tabla })));
}

const numeroDe = (caption: Element): HTMLElement | null =>
  caption.querySelector<HTMLElement>(`:scope > span.${NUMERO}`);

const prefijo = (caption: Element): string => {
  const primero = caption.firstChild;
  return primero instanceof Text ? (A_MANO.exec(primero.data)?.[0] ?? '') : '';
};

export const estaNumerado = (caption: Element): boolean => !!numeroDe(caption) || prefijo(caption) !== '';

/** Takes the number of a title away, in either form. */
export function quitaNumero(caption: Element): void {
  const span = numeroDe(caption);
  const sigue = span?.nextSibling;
  if (sigue instanceof Text) sigue.data = sigue.data.replace(/^\s+/, '');
  span?.remove();
  const aMano = prefijo(caption);
  if (aMano) (caption.firstChild as Text).deleteData(0, aMano.length);
}

/** Puts a number before a title. */
export function ponNumero(caption: Element, n: number): void {
  const texto = `Tabla ${n}.`;
  const span = numeroDe(caption);
  if (span) {
    if (span.textContent !== texto) span.textContent = texto;
    return;
  }
  quitaNumero(caption);
  const nuevo = document.createElement('span');
  nuevo.className = NUMERO;
  nuevo.textContent = texto;
  if (caption.textContent?.trim() || caption.querySelector('span')) caption.prepend(nuevo, ' ');
  else caption.prepend(nuevo);
}

/** Changes that reach into several texts, as one step. What is being typed in them is taken in before. */
export function enUnPaso<T>(rotulo: string, fn: () => T): T {
  for (const region of new Set(tablasEnOrden().map((lugar) => lugar.region))) region.commitNow();
  return TORV.App!.doc.history.batch(rotulo, fn);
}

/** Numbers the titles of all tables in order; how many have a number. */
export function renumera(): number {
  const conNumero = tablasEnOrden().filter(({ tabla }) => tabla.caption && estaNumerado(tabla.caption));
  const cambian = new Set<Texto>();
  conNumero.forEach(({ region, tabla }, i) => {
    const antes = tabla.caption!.innerHTML;
    ponNumero(tabla.caption!, i + 1);
    if (tabla.caption!.innerHTML !== antes) cambian.add(region);
  });
  for (const region of cambian) {
    region.onInput();
    region.commitNow();
  }
  return conNumero.length;
}

/** The number that a table has, or would have, among those with one. */
export function numeroQueToca(tabla: HTMLTableElement): number {
  const todas = tablasEnOrden();
  const antes = todas.slice(
    0,
    todas.findIndex((l) => l.tabla === tabla),
  );
  return antes.filter((l) => l.tabla.caption && estaNumerado(l.tabla.caption)).length + 1;
}
