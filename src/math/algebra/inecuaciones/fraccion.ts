import { err } from './error';
import { type Pol, pConst, pEsCero, pIgual, pMul, pNeg, pPot, pSuma } from './poli';
import { CTES, R0, R1, type Rac, rDiv, rEntero, rMul, rNeg, rNum, rPot, rRes, rSuma } from './rac';
import type { Estima, Nodo } from './tipos';

/** P/Q, with no common factor cancelled: where Q vanishes the expression is not defined. */
export interface Fraccion {
  P: Pol;
  Q: Pol;
}

const EXPONENTE_MAX = 40;
const UNO: Pol = [R1];
const esConstante = (p: Pol): boolean => p.length <= 1;

/** The exact value of a tree without variables, roots or other functions; π and e as their first 25 decimals. */
export function constanteDe(n: Nodo, estima: Estima): Rac | null {
  switch (n.t) {
    case 'num':
      return n.v;
    case 'cte':
      estima.aprox = true;
      return CTES[n.n].v;
    case 'neg': {
      const a = constanteDe(n.a, estima);
      return a && rNeg(a);
    }
    case 'op': {
      const a = constanteDe(n.a, estima);
      const b = a && constanteDe(n.b, estima);
      if (!a || !b) return null;
      if (n.o !== '^') return { '+': rSuma, '-': rRes, '*': rMul, '/': rDiv }[n.o](a, b);
      return rEntero(b) ? rPot(a, rNum(b)) : null;
    }
    default:
      return null;
  }
}

/** Where P/Q has no value its inverse has none either: a Q that can vanish stays below. */
export function inversa({ P, Q }: Fraccion): Fraccion {
  if (pEsCero(P)) throw err('Aparece una división entre cero.');
  return esConstante(Q) ? { P: Q, Q: P } : { P: pMul(Q, Q), Q: pMul(P, Q) };
}

export const por = (a: Fraccion, b: Fraccion): Fraccion => ({ P: pMul(a.P, b.P), Q: pMul(a.Q, b.Q) });

export function mas(a: Fraccion, b: Fraccion): Fraccion {
  if (pIgual(a.Q, b.Q)) return { P: pSuma(a.P, b.P), Q: a.Q };
  return { P: pSuma(pMul(a.P, b.Q), pMul(b.P, a.Q)), Q: pMul(a.Q, b.Q) };
}

function potencia(base: Fraccion, k: number): Fraccion | null {
  if (Math.abs(k) > EXPONENTE_MAX) return null;
  if (k < 0) return potencia(inversa(base), -k);
  if (k === 0) return { P: base.Q, Q: base.Q };
  return { P: pPot(base.P, k), Q: pPot(base.Q, k) };
}

/** The tree as a quotient of polynomials in the variable; null when it is none. */
export function aRac(n: Nodo, variable: string, estima: Estima): Fraccion | null {
  switch (n.t) {
    case 'num':
      return { P: pConst(n.v), Q: UNO };
    case 'cte':
      estima.aprox = true;
      return { P: [CTES[n.n].v], Q: UNO };
    case 'var':
      return n.n === variable ? { P: [R0, R1], Q: UNO } : null;
    case 'neg': {
      const a = aRac(n.a, variable, estima);
      return a && { P: pNeg(a.P), Q: a.Q };
    }
    case 'fn':
      return null;
    case 'op':
      return operacion(n, variable, estima);
  }
}

function operacion(n: Nodo & { t: 'op' }, variable: string, estima: Estima): Fraccion | null {
  const a = aRac(n.a, variable, estima);
  if (!a) return null;
  if (n.o === '^') {
    const k = constanteDe(n.b, estima);
    if (k && esConstante(a.P) && esConstante(a.Q) && rEntero(k)) return { P: pConst(rPot(valor(a), rNum(k))), Q: UNO };
    return k && rEntero(k) ? potencia(a, rNum(k)) : null;
  }
  const b = aRac(n.b, variable, estima);
  if (!b) return null;
  if (n.o === '*') return por(a, b);
  if (n.o === '/') return por(a, inversa(b));
  return mas(a, n.o === '+' ? b : { P: pNeg(b.P), Q: b.Q });
}

const valor = ({ P, Q }: Fraccion): Rac => rDiv(P[0] ?? R0, Q[0]!);

/** The same when its denominator is a number: the polynomial. */
export function aPol(n: Nodo, variable: string, estima: Estima): Pol | null {
  const f = aRac(n, variable, estima);
  if (!f || !esConstante(f.Q)) return null;
  return f.P.map((c) => rDiv(c, f.Q[0]!));
}
