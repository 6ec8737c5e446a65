import { nodoTxt, num, recorre, sustituye, tieneVar } from './arbol';
import { aPol, aRac, constanteDe, type Fraccion } from './fraccion';
import { type Pol, pDivMod, pEsc } from './poli';
import { CTES, type Rac, rac, rDeNumero, rEntero, rEs, rNum, rPotSiCabe, rSig } from './rac';
import type { Estima, Nodo } from './tipos';

/** An exponential or a logarithm of the variable. */
export interface Atomo {
  tipo: 'exp' | 'log';
  base: number;
  /** Null for the base e. */
  baseR: Rac | null;
  arg: Nodo;
  nodo: Nodo;
}

/** The one exponential t = b^u, or logarithm t = log_b(w), in which every atom is written. */
export interface Cambio {
  tipo: 'exp' | 'log';
  base: number;
  baseR: Rac | null;
  /** u or w. */
  pol: Pol | null;
  /** For an exponential atom = t^m, for a logarithm atom = t/k. */
  pesos: number[];
}

const DE_E = { base: CTES.e.x, baseR: null };

function atomoDe(nodo: Nodo, variable: string): Atomo | null {
  if (nodo.t === 'fn') {
    if (nodo.n === 'exp') return { tipo: 'exp', ...DE_E, arg: nodo.a, nodo };
    if (nodo.n === 'ln') return { tipo: 'log', ...DE_E, arg: nodo.a, nodo };
    if (nodo.n !== 'log') return null;
    const base = nodo.base ?? 10;
    return { tipo: 'log', base, baseR: nodo.baseR ?? rDeNumero(base), arg: nodo.a, nodo };
  }
  if (nodo.t !== 'op' || nodo.o !== '^' || !tieneVar(nodo.b, variable)) return null;
  if (nodo.a.t === 'cte' && nodo.a.n === 'e') return { tipo: 'exp', ...DE_E, arg: nodo.b, nodo };
  if (tieneVar(nodo.a, variable)) return null;
  const baseR = constanteDe(nodo.a, { aprox: false });
  return baseR && rSig(baseR) > 0 ? { tipo: 'exp', base: rNum(baseR), baseR, arg: nodo.b, nodo } : null;
}

/** The exponentials and logarithms that hold the variable, the outer one of any that stand one inside another. */
export function buscaAtomos(raiz: Nodo, variable: string): Atomo[] {
  const dentro = new Set<Nodo>();
  const atomos: Atomo[] = [];
  for (const n of recorre(raiz)) {
    if (dentro.has(n)) continue;
    const atomo = atomoDe(n, variable);
    if (!atomo || !tieneVar(atomo.arg, variable)) continue;
    atomos.push(atomo);
    for (const hijo of recorre(n)) dentro.add(hijo);
  }
  return atomos;
}

/** k when x = b^k for a whole k ≥ 1, else 0. */
function exponenteDe(x: Atomo, b: Atomo): number {
  if (!x.baseR || !b.baseR) return x.baseR === b.baseR ? 1 : 0;
  const k = Math.round(Math.log(x.base) / Math.log(b.base));
  const potencia = k >= 1 ? rPotSiCabe(b.baseR, k) : null;
  return potencia && rEs(potencia, x.baseR) ? k : 0;
}

/** How often u goes into each exponent, when it does so 1 to 12 times. */
function multiplos(exponentes: readonly Pol[], u: Pol): number[] | null {
  const pesos = exponentes.map((e) => {
    const { cociente, resto } = pDivMod(e, u);
    const [m] = cociente;
    return !resto.length && cociente.length === 1 && rEntero(m!) ? rNum(m!) : 0;
  });
  return pesos.every((m) => m >= 1 && m <= 12) ? pesos : null;
}

export function unificaAtomos(atomos: readonly Atomo[], variable: string, estima: Estima): Cambio | null {
  const { tipo } = atomos[0]!;
  if (atomos.some((a) => a.tipo !== tipo)) return null;
  const comun = atomos.find((b) => Math.abs(b.base - 1) > 1e-12 && atomos.every((a) => exponenteDe(a, b) > 0));
  if (!comun) return null;
  const { base, baseR } = comun;
  const ks = atomos.map((a) => exponenteDe(a, comun));
  if (tipo === 'log') {
    const iguales = atomos.every((a) => nodoTxt(a.arg) === nodoTxt(comun.arg));
    return iguales ? { tipo, base, baseR, pol: aPol(comun.arg, variable, estima), pesos: ks } : null;
  }
  const exponentes: Pol[] = [];
  for (const [i, a] of atomos.entries()) {
    const p = aPol(a.arg, variable, estima);
    if (!p) return null;
    exponentes.push(pEsc(p, rac(ks[i]!)));
  }
  for (const u of exponentes) {
    const pesos = u.length > 0 && multiplos(exponentes, u);
    if (pesos) return { tipo, base, baseR, pol: u, pesos };
  }
  return null;
}

/** The tree as a quotient of polynomials in t; null when something of the variable is left over. */
export function enT(nodo: Nodo, atomos: readonly Atomo[], { tipo, pesos }: Cambio, estima: Estima): Fraccion | null {
  // No letter of a typed text has this name.
  const t: Nodo = { t: 'var', n: ' t' };
  const cambios = new Map(
    atomos.map((a, i): [Nodo, Nodo] => [
      a.nodo,
      { t: 'op', o: tipo === 'exp' ? '^' : '/', a: t, b: num(rac(pesos[i]!)) },
    ]),
  );
  return aRac(sustituye(nodo, cambios), t.n, estima);
}
