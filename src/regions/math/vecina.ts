import type { Region } from '../../core/documento/tipos';
import { enOrdenDeLectura } from '../../core/grafo/filas';
import { cursorEnPunto } from '../../kits/campo';
import type { MathRegion } from './region';

/** The way in which the caret left a formula. */
export type Salida = 'forward' | 'backward' | 'upward' | 'downward';

/** Formulas whose tops differ by less stand side by side. */
const AL_LADO = 14;

/** How far a formula is; one that stands aside seems farther than one straight above or below. */
const lejos = (r: Region, o: Region): number => Math.abs(o.y - r.y) + Math.abs(o.x - r.x) / 2;

/** The formula in which an arrow goes on at the edge of another: the next to be read, or the nearest above or below. */
export function vecina<R extends Region>(r: R, formulas: readonly R[], salida: Salida): R | undefined {
  const sentido = salida === 'forward' || salida === 'downward' ? 1 : -1;
  if (salida === 'forward' || salida === 'backward') {
    const orden = enOrdenDeLectura(formulas, (o) => [o.y, o.x]);
    return orden[orden.indexOf(r) + sentido];
  }
  const hacia = formulas.filter((o) => sentido * (o.y - r.y) >= AL_LADO);
  return hacia.sort((a, b) => lejos(r, a) - lejos(r, b))[0];
}

/**
 * Goes on in another formula: after an arrow at the end that the caret came from, or right above or below where it was;
 * after Tab (1) and Shift+Tab (−1) behind what is written there. False when there is none.
 */
export function pasaAVecina(r: MathRegion, formulas: readonly MathRegion[], salida: Salida | 1 | -1): boolean {
  const conTab = typeof salida === 'number';
  const otra = vecina(r, formulas, conTab ? (salida > 0 ? 'forward' : 'backward') : salida);
  if (!otra) return false;
  const x = r.mf.getElementInfo(r.mf.position)?.bounds?.right ?? 0;
  otra.focus?.();
  if (salida === 'forward') otra.mf.position = 0;
  if (salida === 'upward' || salida === 'downward') {
    const { top, height } = otra.mf.getBoundingClientRect();
    cursorEnPunto(otra.mf, x, top + height / 2);
  }
  return true;
}
