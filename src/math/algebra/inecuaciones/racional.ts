/*
 * Solves P/Q compared with 0 by the sign method. The real roots of both polynomials are merged
 * into one ascending map with their multiplicities, the signs of the leading coefficients fix the
 * rightmost piece, and each odd total multiplicity flips the sign on the way left. The open pieces
 * with a fitting sign, plus the zeros that the relation admits, form the solution. Roots of Q are
 * cut from the domain even when P shares them, so factors are not cancelled.
 */
import { err } from './error';
import { iv, norm, resta, TODO, unPunto, VACIO } from './intervalos';
import { conIgual, cumpleSigno } from './notacion';
import { type Pol, pLimpia } from './poli';
import { igual, MINF, PINF } from './punto';
import { R1, rSig } from './rac';
import { type Raices, raicesReales } from './raices';
import { type Entrada, tablaDeSignos } from './signos';
import type { Intervalo, Marca, Punto, Rel, TablaSignos, TipoMarca } from './tipos';

/**
 * multP stays 0 for marks that are not a root of P.
 */
export const marca = (pt: Punto, tipo: TipoMarca, fuera: boolean, multP = 0): Marca => ({
  x: pt.x,
  txt: pt.txt,
  tex: pt.tex,
  tipo,
  fuera,
  multP,
  punto: pt,
});

export interface FraccionResuelta {
  solucion: Intervalo[];
  dominio: Intervalo[];
  criticos: Marca[];
  /**
   * Null when the numerator is 0, as there are no signs to tabulate.
   */
  tablaSignos: TablaSignos | null;
  /** Null when the numerator is 0. */
  factP: Raices | null;
  factQ: Raices;
  aprox: boolean;
  /**
   * −1 for the zero numerator, whose coefficient list is empty.
   */
  gradoP: number;
  gradoQ: number;
}

const SIN_RAICES: Omit<Raices, 'lead'> = { raices: [], irreducible: null, enteros: [], aprox: false };

/**
 * Needs a non-empty p; a constant has no roots and is its own leading coefficient.
 */
const factores = (p: Pol): Raices => (p.length > 1 ? raicesReales(p) : { ...SIN_RAICES, lead: p[0]! });

/** The roots of both, ascending; one that they share stands once. */
function mapaDe(factP: Raices, factQ: Raices): Entrada[] {
  const mapa: Entrada[] = factP.raices.map(({ pt, mult }) => ({ pt, mP: mult, mQ: 0 }));
  for (const { pt, mult } of factQ.raices) {
    const ya = mapa.find((e) => igual(e.pt, pt));
    // In (x − 1)/(x − 1) the point 1 ends with mP = 1 and mQ = 1. The entries were built afresh
    // above, so adding here leaves factP untouched.
    if (ya) ya.mQ += mult;
    else mapa.push({ pt, mP: 0, mQ: mult });
  }
  return mapa.sort((a, b) => a.pt.x - b.pt.x);
}

/** The sign on each piece of the line, from the left: every odd multiplicity to its right turns it round. */
function signosPorTrozo(mapa: readonly Entrada[], lead: number): number[] {
  // Built from the right, giving one sign more than there are points. For (x − 1)^2(x + 2), the
  // start is [1]; the double root 1 keeps it, [1, 1]; the simple root −2 flips it, [−1, 1, 1].
  const signos = [lead];
  for (let i = mapa.length - 1; i >= 0; i--) {
    signos.unshift(signos[0]! * ((mapa[i]!.mP + mapa[i]!.mQ) % 2 ? -1 : 1));
  }
  return signos;
}

const tipoDe = ({ mP, mQ }: Entrada): TipoMarca => (mQ ? (mP ? 'hueco' : 'polo') : 'cero');

/** P/Q compared with 0, from the roots of both. An absent Q is 1. */
export function resuelveFraccion(P: Pol, Q: Pol | null, rel: Rel, variable = 'x'): FraccionResuelta {
  const [p, q] = [pLimpia(P), pLimpia(Q?.length ? Q : [R1])];
  if (!q.length) throw err('El denominador es cero: la expresión no está definida en ningún punto.');
  const factQ = factores(q);
  const polos = factQ.raices.map((r) => r.pt);
  const dominio = polos.length ? resta(TODO, polos.map(unPunto)) : TODO;
  const comun = { dominio, factQ, gradoP: p.length - 1, gradoQ: q.length - 1 };
  // Zero over Q is 0 throughout the domain, so only a relation that admits equality has solutions.
  if (!p.length) {
    const solucion = conIgual(rel) ? dominio : VACIO;
    const criticos = polos.map((pt) => marca(pt, 'polo', true));
    return { ...comun, solucion, criticos, tablaSignos: null, factP: null, aprox: false };
  }
  const factP = factores(p);
  const mapa = mapaDe(factP, factQ);
  const signos = signosPorTrozo(mapa, rSig(factP.lead) * rSig(factQ.lead));
  // Piece j runs from cortes[j] to cortes[j + 1], which matches signos[j] because both follow the
  // order of mapa.
  const cortes = [MINF, ...mapa.map((e) => e.pt), PINF];
  const trozos = signos.map((s, j) => (cumpleSigno(s, rel) ? iv(cortes[j]!, false, cortes[j + 1]!, false) : null));
  // A root of Q is refused whatever the relation, even if P vanishes there too.
  const entra = (e: Entrada): boolean => !e.mQ && conIgual(rel);
  // For x^2 − 5x + 6 ≥ 0 the signs are 1, −1, 1: norm gets the open pieces (−∞, 2) and (3, +∞), a
  // null for the middle, and the points 2 and 3.
  return {
    ...comun,
    factP,
    solucion: norm([...trozos, ...mapa.filter(entra).map((e) => unPunto(e.pt))]),
    criticos: mapa.map((e) => marca(e.pt, tipoDe(e), !entra(e), e.mP)),
    tablaSignos: tablaDeSignos(factP, factQ, mapa, signos, variable),
    aprox: factP.aprox || factQ.aprox,
  };
}

/** The solution of a polynomial inequality. */
export const solucionPol = (p: Pol, rel: Rel): Intervalo[] => resuelveFraccion(p, null, rel).solucion;
