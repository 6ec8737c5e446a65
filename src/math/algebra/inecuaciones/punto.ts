import { decimal, escribe, numTxt, type Rac, rCmp, rLargo, rNum } from './rac';
import type { Escrito, Punto } from './tipos';

/** A point with an exact value, under its own name when it has one. */
export const exacto = (q: Rac, nombre?: Escrito): Punto => ({ x: rNum(q), exacta: q, ...(nombre ?? escribe(q)) });

/** A point without rational value: under its name, or by its decimals. */
export const suelto = (x: number, nombre?: Escrito | null): Punto => ({ x, exacta: null, ...(nombre ?? decimal(x)) });

/** A point found by sampling a window so wide. */
export const muestreado = (x: number, ancho: number): Punto => {
  const txt = numTxt(x);
  const tex = txt === '0' ? txt : decimal(x).tex;
  return { x, exacta: null, txt, tex, holgura: 1e-11 * ancho };
};

export const MINF: Punto = { x: Number.NEGATIVE_INFINITY, exacta: null, txt: '−∞', tex: '-\\infty' };
export const PINF: Punto = { x: Number.POSITIVE_INFINITY, exacta: null, txt: '+∞', tex: '+\\infty' };

/** How close two computed places of the same point may come out, in parts of their size. */
const EPS = 1e-11;

/** −1, 0 or 1 as p stands to the left of q, at it, or to its right. Two exact points compare exactly. */
export function compara(p: Punto, q: Punto): -1 | 0 | 1 {
  if (p.exacta && q.exacta) return rCmp(p.exacta, q.exacta);
  if (p.x === q.x) return 0;
  const margen = EPS * Math.max(Math.abs(p.x), Math.abs(q.x)) + (p.holgura ?? 0) + (q.holgura ?? 0);
  if (Number.isFinite(margen) && Math.abs(p.x - q.x) <= margen) return 0;
  return p.x < q.x ? -1 : 1;
}

export const igual = (p: Punto, q: Punto): boolean => compara(p, q) === 0;
export const menor = (p: Punto, q: Punto): boolean => compara(p, q) < 0;
export const finito = (p: { x: number }): boolean => Number.isFinite(p.x);

/** It can be written with a fraction of readable size or a square root. */
export const conForma = (p: Punto): boolean => (p.exacta ? !rLargo(p.exacta) : p.radical === true);

/** In ascending order, the first of any that stand at the same place. */
export function sinRepetir<T>(lista: readonly T[], punto: (x: T) => Punto): T[] {
  const orden = [...lista].sort((a, b) => compara(punto(a), punto(b)));
  return orden.filter((p, i) => i === 0 || !igual(punto(orden[i - 1]!), punto(p)));
}
