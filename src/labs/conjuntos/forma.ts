/*
 * Names the classical form that an argument follows by comparing its premises and conclusion with
 * known patterns. Each premise is tried in turn as the main one, and the first match wins; the
 * forms that depend on the conclusion's own connective come last. Formulas count as equal when
 * aTexto writes them alike, not when they are logically equivalent.
 */
import { type Arbol, Conjuntos } from '../../math/algebra/conjuntos';

/** A classical form of an argument. A fallacy looks like one and is none. */
export interface Forma {
  nombre: string;
  esquema: string;
  falacia?: true;
}

const { aTexto } = Conjuntos;

const ADICION = { nombre: 'adición', esquema: 'p ∴ p ∨ q' };
const CONJUNCION = { nombre: 'conjunción', esquema: 'p, q ∴ p ∧ q' };
const DISYUNTIVO = (esquema: string): Forma => ({ nombre: 'silogismo disyuntivo', esquema });

const no = (a: Arbol): Arbol => ({ op: 'no', a });
/**
 * Asking for `b` as well leaves out negations, so callers can read both sides.
 */
const es = (n: Arbol, op: string): n is { op: 'si'; a: Arbol; b: Arbol } => 'op' in n && n.op === op && !!n.b;

/** The form of premises and conclusion, or null. Only an argument that is not valid can be a fallacy. */
export function formaArgumento(premisas: readonly Arbol[], conclusion: Arbol, valido: boolean): Forma | null {
  const textos = premisas.map(aTexto);
  const hay = (a: Arbol): boolean => textos.includes(aTexto(a));
  const sale = (a: Arbol): boolean => aTexto(conclusion) === aTexto(a);

  const deImplicacion = (P: Arbol, X: Arbol, Y: Arbol): Forma | null => {
    if (hay(X) && sale(Y)) return { nombre: 'modus ponens', esquema: 'p → q, p ∴ q' };
    if (hay(no(Y)) && sale(no(X))) return { nombre: 'modus tollens', esquema: 'p → q, ¬q ∴ ¬p' };
    // The shape alone does not make a fallacy: p → q, q, p ∴ p also affirms the consequent, yet it
    // is valid because p is a premise.
    if (!valido && hay(Y) && sale(X)) {
      return { nombre: 'falacia de afirmar el consecuente', esquema: 'p → q, q ∴ p (NO es válida)', falacia: true };
    }
    if (!valido && hay(no(X)) && sale(no(Y))) {
      return { nombre: 'falacia de negar el antecedente', esquema: 'p → q, ¬p ∴ ¬q (NO es válida)', falacia: true };
    }
    // The second implication may stand before or after P, since every premise gets its turn as P.
    // For p → q and q → r, only p → q as P gives p → r.
    const sigue = premisas.some(
      (Q) => Q !== P && es(Q, 'si') && aTexto(Q.a) === aTexto(Y) && sale({ op: 'si', a: X, b: Q.b }),
    );
    return sigue ? { nombre: 'silogismo hipotético', esquema: 'p → q, q → r ∴ p → r' } : null;
  };

  const dePremisa = (P: Arbol): Forma | null => {
    if (es(P, 'si')) return deImplicacion(P, P.a, P.b);
    if (es(P, 'o')) {
      if (hay(no(P.a)) && sale(P.b)) return DISYUNTIVO('p ∨ q, ¬p ∴ q');
      if (hay(no(P.b)) && sale(P.a)) return DISYUNTIVO('p ∨ q, ¬q ∴ p');
    }
    return es(P, 'y') && (sale(P.a) || sale(P.b)) ? { nombre: 'simplificación', esquema: 'p ∧ q ∴ p' } : null;
  };

  for (const P of premisas) {
    const forma = dePremisa(P);
    if (forma) return forma;
  }
  if (es(conclusion, 'o') && (hay(conclusion.a) || hay(conclusion.b))) return ADICION;
  return es(conclusion, 'y') && hay(conclusion.a) && hay(conclusion.b) ? CONJUNCION : null;
}
