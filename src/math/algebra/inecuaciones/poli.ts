import { Crecido, err } from './error';
import {
  escribe,
  R0,
  R1,
  type Rac,
  rAbs,
  rDiv,
  rEntero,
  rEs,
  rEs0,
  rEs1,
  rLargo,
  rMul,
  rNeg,
  rRes,
  rSig,
  rSuma,
} from './rac';
import type { Escrito } from './tipos';

/** Exact polynomials, the constant term first, without zeros at the end. The zero polynomial is the empty list. */
export type Pol = readonly Rac[];

/** Beyond it the search for roots would no longer answer at once. */
const GRADO_MAX = 60;

export function pLimpia(p: Pol): Rac[] {
  let n = p.length;
  while (n > 0 && rEs0(p[n - 1]!)) n--;
  return p.slice(0, n);
}

export const pEsCero = (p: Pol): boolean => p.every(rEs0);
export const pConst = (a: Rac): Rac[] => pLimpia([a]);
export const pNeg = (p: Pol): Rac[] => p.map(rNeg);
export const pEsc = (p: Pol, k: Rac): Rac[] => pLimpia(p.map((c) => rMul(c, k)));
export const pSuma = (a: Pol, b: Pol): Rac[] =>
  pLimpia(Array.from({ length: Math.max(a.length, b.length) }, (_, i) => rSuma(a[i] ?? R0, b[i] ?? R0)));
export const pRes = (a: Pol, b: Pol): Rac[] => pSuma(a, pNeg(b));
export const pIgual = (a: Pol, b: Pol): boolean => a.length === b.length && a.every((c, i) => rEs(c, b[i]!));

export function pMul(a: Pol, b: Pol): Rac[] {
  if (!a.length || !b.length) return [];
  if (a.length + b.length - 2 > GRADO_MAX) throw new Crecido();
  const r = new Array<Rac>(a.length + b.length - 1).fill(R0);
  a.forEach((x, i) => {
    if (rEs0(x)) return;
    b.forEach((y, j) => {
      r[i + j] = rSuma(r[i + j]!, rMul(x, y));
    });
  });
  return pLimpia(r);
}

export function pPot(p: Pol, k: number): Rac[] {
  let r: Rac[] = [R1];
  for (let i = 0; i < k; i++) r = pMul(r, p);
  return r;
}

export const pEval = (p: Pol, x: Rac): Rac => p.reduceRight((s, c) => rSuma(rMul(s, x), c), R0);

export function pDivMod(a: Pol, b: Pol): { cociente: Rac[]; resto: Rac[] } {
  const divisor = pLimpia(b);
  const gb = divisor.length - 1;
  if (gb < 0) throw err('División entre el polinomio cero.');
  const resto = pLimpia(a);
  const cociente = new Array<Rac>(Math.max(0, resto.length - gb)).fill(R0);
  for (let i = cociente.length - 1; i >= 0; i--) {
    const q = rDiv(resto[i + gb]!, divisor[gb]!);
    cociente[i] = q;
    if (rEs0(q)) continue;
    for (let j = 0; j <= gb; j++) resto[i + j] = rRes(resto[i + j]!, rMul(q, divisor[j]!));
  }
  return { cociente: pLimpia(cociente), resto: pLimpia(resto) };
}

/** The sign and the body of one coefficient; a fraction is held together so that 1/2 of x is not read as 1/(2x). */
function coef(c: Rac, primero: boolean, conLetra: boolean): { signo: Escrito; cuerpo: Escrito } {
  const menos = rSig(c) < 0;
  const m = rAbs(c);
  const signo = primero
    ? { txt: menos ? '−' : '', tex: menos ? '-' : '' }
    : { txt: menos ? ' − ' : ' + ', tex: menos ? '-' : '+' };
  if (conLetra && rEs1(m)) return { signo, cuerpo: { txt: '', tex: '' } };
  const cuerpo = escribe(m);
  const junto = conLetra && (!rEntero(m) || cuerpo.txt.includes('×')) && !(rLargo(m) && /^[\d,]+$/.test(cuerpo.txt));
  return { signo, cuerpo: junto ? { txt: `(${cuerpo.txt})`, tex: cuerpo.tex } : cuerpo };
}

/** A coefficient before a letter: the name of a LaTeX command must not run into it. */
export const anteLetra = (tex: string, letra: string): string => `${tex}${/\\[a-z]+$/i.test(tex) ? ' ' : ''}${letra}`;

/** In descending powers: "x^2 − 5x + 6". */
export function polEscrito(p: Pol, v = 'x'): Escrito {
  const r = { txt: '', tex: '' };
  for (let i = p.length - 1; i >= 0; i--) {
    if (rEs0(p[i]!)) continue;
    const { signo, cuerpo } = coef(p[i]!, r.txt === '', i > 0);
    r.txt += signo.txt + cuerpo.txt + (i === 0 ? '' : i === 1 ? v : `${v}^${i}`);
    r.tex += signo.tex + (i === 0 ? cuerpo.tex : anteLetra(cuerpo.tex, i === 1 ? v : `${v}^{${i}}`));
  }
  return r.txt ? r : { txt: '0', tex: '0' };
}
