/*
 * Walks an expression tree recursively and turns it into one complex number, reading part values,
 * frequency and unknowns from the same Entorno at each leaf. What is missing becomes NaN rather
 * than 0. Impedances and admittances share zDe, the latter as its inverse.
 */
import { type Complejo, complejo, entre, opuesto, por, suma } from '../../../core/numerico/complejo';
import type { TipoPieza, Valores } from '../comun/tipos';
import type { Expr } from './expresion';

/** What gives an expression its number. */
export interface Entorno {
  valores: Valores;
  /** In rad/s. */
  w?: number | null;
  /** The unknowns. */
  x?: readonly Complejo[];
  /** For values that don't tell their role. */
  tipos?: Readonly<Record<string, TipoPieza>>;
}

/** What is missing is never taken as 0. */
const NADA = complejo(Number.NaN, Number.NaN);
const UNO = complejo(1);

const PAPEL_DE_TIPO: { readonly [T in TipoPieza]?: string } = { L: 'L', C: 'C' };

/** The impedance of a passive part. */
export function zDe({ id }: { id: string }, { valores, w, tipos }: Entorno): Complejo {
  const v = valores[id];
  if (!v) return NADA;
  // Only L and C use jw, so a plain impedance keeps its value when w is missing, while theirs is
  // built on NaN.
  const jw = complejo(0, w ?? Number.NaN);
  switch (v.papel ?? PAPEL_DE_TIPO[tipos?.[id] ?? 'Z']) {
    case 'L':
      return por(jw, v);
    case 'C':
      // With v = 0.001 and w = 100, jw·v is 0.1j and the impedance is −10j.
      return entre(UNO, por(jw, v));
    default:
      return complejo(v.re, v.im);
  }
}

export function evalua(e: Expr, ent: Entorno): Complejo {
  switch (e.t) {
    case 'num':
      return complejo(e.v, e.im);
    case 'x':
      return ent.x?.[e.k] ?? NADA;
    case 'fuente':
    case 'k':
      return ent.valores[e.id] ?? NADA;
    case 'Z':
      return zDe(e, ent);
    case 'Y':
      return entre(UNO, zDe(e, ent));
    case '+':
      return e.a.reduce((s, x) => suma(s, evalua(x, ent)), complejo(0));
    case '*':
      return e.a.reduce((s, x) => por(s, evalua(x, ent)), UNO);
    case 'neg':
      return opuesto(evalua(e.x, ent));
    case '/':
      return entre(evalua(e.a, ent), evalua(e.b, ent));
  }
}
