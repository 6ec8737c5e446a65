import { nodoTxt, num, recorre, sustituye, tieneVar } from './arbol';
import { aPol, aRac, constanteDe, type Fraccion } from './fraccion';
import { type Pol, pDivMod, pEsc, pLimpia } from './poli';
import {
  CTES,
  R0,
  type Rac,
  rAbs,
  rac,
  rDeNumero,
  rDiv,
  rEntero,
  rEs,
  rEs0,
  rEs1,
  rMul,
  rNeg,
  rNum,
  rPot,
  rPotSiCabe,
  rSig,
  rSuma,
} from './rac';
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
  /** For exponentials, the n of a factor b^n before each t^m: 2^(x + 1) is 2·t. */
  fuera?: number[];
}

/** c·a, without a 1 before it. */
const conCoef = (c: Rac, a: Nodo): Nodo => {
  if (rEs1(c)) return a;
  return rEs1(rNeg(c)) ? { t: 'neg', a } : { t: 'op', o: '*', a: num(c), b: a };
};

const masNumero = (a: Nodo, c: Rac): Nodo =>
  rEs0(c) ? a : { t: 'op', o: rSig(c) < 0 ? '-' : '+', a, b: num(rAbs(c)) };

function polNodo(p: Pol, v: string): Nodo {
  const letra: Nodo = { t: 'var', n: v };
  const terminos = p.flatMap((c, i): Nodo[] => {
    if (rEs0(c)) return [];
    return [conCoef(c, i > 1 ? { t: 'op', o: '^', a: letra, b: num(rac(i)) } : letra)];
  });
  return terminos.reduceRight((a, b) => ({ t: 'op', o: '+', a, b }));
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

const PESO_MAX = 12;

/** How often u goes into an exponent, when that is a whole number; else 0. */
function veces(e: Pol, u: Pol): number {
  const { cociente, resto } = pDivMod(e, u);
  const [m] = cociente;
  return !resto.length && cociente.length === 1 && rEntero(m!) ? rNum(m!) : 0;
}

function multiplos(exponentes: readonly Pol[], u: Pol): number[] | null {
  const pesos = exponentes.map((e) => veces(e, u));
  return pesos.every((m) => m >= 1 && m <= PESO_MAX) ? pesos : null;
}

/** Each exponent as m·u + n, where u is one of them without its number; m and n are whole. */
function conNumero(exponentes: readonly Pol[]): Pick<Cambio, 'pesos' | 'fuera' | 'pol'> | null {
  const letras = exponentes.map((e) => pLimpia([R0, ...e.slice(1)]));
  const numeros = exponentes.map((e) => e[0] ?? R0);
  if (!numeros.every(rEntero)) return null;
  for (const u of letras) {
    const pesos = u.length ? letras.map((e) => veces(e, u)) : [];
    if (pesos.length && pesos.every((m) => m !== 0 && Math.abs(m) <= PESO_MAX)) {
      return { pol: u, pesos, fuera: numeros.map(rNum) };
    }
  }
  return null;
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
  const cambio = conNumero(exponentes);
  return cambio && { tipo, base, baseR, ...cambio };
}

/** A·b^u + B·c^w as A·b^u/c^w + B: only one exponential is left. Null for any other form. */
export function divideEntreUna(nodo: Nodo, atomos: readonly Atomo[], variable: string, estima: Estima): Nodo | null {
  const [p, ...otros] = atomos;
  const q = otros.find((a) => nodoTxt(a.nodo) !== nodoTxt(p!.nodo));
  if (p?.tipo !== 'exp' || q?.tipo !== 'exp') return null;
  const valor = (x: number, y: number): Rac | null => {
    const cambios = atomos.map((a): [Nodo, Nodo] => [a.nodo, num(rac(nodoTxt(a.nodo) === nodoTxt(p.nodo) ? x : y))]);
    const r = aPol(sustituye(nodo, new Map(cambios)), variable, estima);
    return r && r.length < 2 ? (r[0] ?? R0) : null;
  };
  const [cero, A, B, doble] = [valor(0, 0), valor(1, 0), valor(0, 1), valor(2, 3)];
  if (!cero || !A || !B || !doble || !rEs0(cero)) return null;
  if (!rEs(doble, rSuma(rMul(rac(2), A), rMul(rac(3), B)))) return null;
  const una = cociente(p, q, variable, estima);
  return una && masNumero(conCoef(A, una), B);
}

/** b^u / c^w as a number times one power. */
function cociente(p: Atomo, q: Atomo, variable: string, estima: Estima): Nodo | null {
  const potencia = (a: Nodo, b: Nodo): Nodo => ({ t: 'op', o: '^', a, b });
  const base = (x: Atomo): Nodo => (x.baseR ? num(x.baseR) : { t: 'cte', n: 'e' });
  const [k, l] = [exponenteDe(p, q), exponenteDe(q, p)];
  if (k || l) {
    const [comun, u, w] = k ? [q, conCoef(rac(k), p.arg), q.arg] : [p, p.arg, conCoef(rac(l), q.arg)];
    return potencia(base(comun), { t: 'op', o: '-', a: u, b: w });
  }
  const exponentes = [p, q].map((x) => aPol(x.arg, variable, estima));
  if (!p.baseR || !q.baseR || !exponentes.every((e) => e !== null)) return null;
  const c = conNumero(exponentes);
  if (!c?.pol || !c.fuera) return null;
  const entre = ([m, n]: readonly number[]): Rac => rDiv(rPot(p.baseR!, m!), rPot(q.baseR!, n!));
  return conCoef(entre(c.fuera), potencia(num(entre(c.pesos)), polNodo(c.pol, variable)));
}

/** The tree as a quotient of polynomials in t; null when something of the variable is left over. */
export function enT(nodo: Nodo, atomos: readonly Atomo[], cambio: Cambio, estima: Estima): Fraccion | null {
  const { tipo, baseR, pesos, fuera } = cambio;
  // No letter of a typed text has this name.
  const t: Nodo = { t: 'var', n: ' t' };
  const base: Nodo = baseR ? num(baseR) : { t: 'cte', n: 'e' };
  const enLetra = (i: number): Nodo => {
    const solo: Nodo = { t: 'op', o: tipo === 'exp' ? '^' : '/', a: t, b: num(rac(pesos[i]!)) };
    return fuera?.[i] ? { t: 'op', o: '*', a: { t: 'op', o: '^', a: base, b: num(rac(fuera[i]!)) }, b: solo } : solo;
  };
  const cambios = new Map(atomos.map((a, i): [Nodo, Nodo] => [a.nodo, enLetra(i)]));
  return aRac(sustituye(nodo, cambios), t.n, estima);
}
