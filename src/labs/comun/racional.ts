import { derivaArbol } from '../../core/evaluador/calculo/reglas';
import { compilaReal, type FuncionReal } from '../../core/evaluador/real';
import { isFn, isQuantity, type Valor } from '../../core/evaluador/valores';
import { conHijos, recorre } from '../../core/lenguaje/arbol';
import type { Nodo } from '../../core/lenguaje/tipos';
import { type Fraccion, inversa, mas, por } from '../../math/algebra/inecuaciones/fraccion';
import { type Pol, pLimpia, pNeg, pPot } from '../../math/algebra/inecuaciones/poli';
import { igual } from '../../math/algebra/inecuaciones/punto';
import { R0, R1, type Rac, rDeTexto, rDiv, rEntero, rNum } from '../../math/algebra/inecuaciones/rac';
import { raicesReales } from '../../math/algebra/inecuaciones/raices';
import type { Punto } from '../../math/algebra/inecuaciones/tipos';
import type { LabRegion } from '../../regions/lab';
import { type Raices, raicesDe } from './raices';
import { arbolDe } from './simbolico';

/** A value of the sheet with more digits was calculated, and is only near the number that it stands for. */
const CIFRAS = 12;
const [EXPONENTE_MAX, HONDURA] = [30, 8];
const UNO: Pol = [R1];

type Busca = (nombre: string) => Valor | undefined;

function deHoja(v: Valor | undefined): Fraccion | null {
  if (!v || !isQuantity(v) || v.unit || v.dim.some(Boolean) || !Number.isFinite(v.si)) return null;
  const escrito = String(v.si);
  return escrito.replace(/\D/g, '').length <= CIFRAS ? { P: [rDeTexto(escrito)], Q: UNO } : null;
}

const constante = ({ P, Q }: Fraccion): Rac | null => (P.length < 2 && Q.length < 2 ? rDiv(P[0] ?? R0, Q[0]!) : null);

function elevada(base: Fraccion, exp: Fraccion): Fraccion | null {
  const k = constante(exp);
  if (!k || !rEntero(k) || Math.abs(rNum(k)) > EXPONENTE_MAX) return null;
  const n = rNum(k);
  if (n === 0) return { P: base.Q, Q: base.Q };
  const { P, Q } = n < 0 ? inversa(base) : base;
  return { P: pPot(P, Math.abs(n)), Q: pPot(Q, Math.abs(n)) };
}

/** The tree with `locales` in the place of their names; null when it is no quotient of polynomials with exact numbers. */
function lee(n: Nodo, locales: ReadonlyMap<string, Fraccion>, busca: Busca, hondura = 0): Fraccion | null {
  const de = (m: Nodo): Fraccion | null => lee(m, locales, busca, hondura);
  switch (n.type) {
    case 'num':
      return { P: [rDeTexto(n.text ?? String(n.value))], Q: UNO };
    case 'group':
      return de(n.arg);
    case 'id':
      return n.unitHint ? null : (locales.get(n.name) ?? deHoja(busca(n.name)));
    case 'neg': {
      const a = de(n.arg);
      return a && { P: pNeg(a.P), Q: a.Q };
    }
    case 'pow': {
      const [a, b] = [de(n.base), de(n.exp)];
      return a && b && elevada(a, b);
    }
    case 'bin': {
      const a = de(n.left);
      const b = a && de(n.right);
      if (!a || !b) return null;
      if (n.op === '+') return mas(a, b);
      if (n.op === '-') return mas(a, { P: pNeg(b.P), Q: b.Q });
      if (n.op === '*') return por(a, b);
      if (n.op === '/') return por(a, inversa(b));
      return n.op === '^' || n.op === '**' ? elevada(a, b) : null;
    }
    case 'call': {
      const f = busca(n.rawName ?? n.name);
      const [arg] = n.args;
      if (!f || !isFn(f) || f.nativo || !f.scope || f.params.length !== 1 || !arg || hondura > HONDURA) return null;
      const dentro = de(arg);
      const { scope } = f;
      return dentro && lee(f.body, new Map([[f.params[0]!, dentro]]), (k) => scope.get(k), hondura + 1);
    }
    default:
      return null;
  }
}

const deLaHoja =
  (lab: LabRegion): Busca =>
  (nombre) => {
    try {
      return lab.evalua(nombre);
    } catch {
      return undefined;
    }
  };

/** Constant but for their jumps. */
const ESCALONES = new Set(['floor', 'ceil', 'round', 'trunc', 'intpart', 'sign']);

/** The tree with names in the place of what is constant between two corners, and what they stand for: |u| is ±u. */
function sinEscalones(n: Nodo, fijos: Map<string, Nodo>): Nodo {
  const conNombre = (que: Nodo): Nodo => {
    const name = `§${fijos.size}`;
    fijos.set(name, que);
    return { type: 'id', name };
  };
  const m = conHijos(n, (h) => sinEscalones(h, fijos));
  if (m.type !== 'call' || m.args.length !== 1) return m;
  const arg: Nodo = { type: 'group', arg: m.args[0]! };
  if (ESCALONES.has(m.name)) return conNombre(m);
  if (m.name !== 'abs') return m;
  const signo = conNombre({ type: 'group', arg: { type: 'bin', op: '/', left: arg, right: m } });
  return { type: 'group', arg: { type: 'bin', op: '*', left: signo, right: arg } };
}

const conEscalones = (n: Nodo, fijos: ReadonlyMap<string, Nodo>): Nodo => {
  const suyo = n.type === 'id' ? fijos.get(n.name) : undefined;
  return suyo ? conEscalones(suyo, fijos) : conHijos(n, (h) => conEscalones(h, fijos));
};

/** The first and the second derivative of a typed formula of x as functions; null where a rule is missing for one of them. */
export function derivadasEscritas(lab: LabRegion, escrito: string): [FuncionReal, FuncionReal] | null {
  try {
    const ambito = { get: deLaHoja(lab) };
    const fijos = new Map<string, Nodo>();
    const una = derivaArbol(sinEscalones(arbolDe(lab, escrito, ['x']), fijos), 'x', ambito);
    const dos = una && derivaArbol(una, 'x', ambito);
    const [f1, f2] = [una, dos].map((d) => d && compilaReal(conEscalones(d, fijos), ['x'], ambito));
    return f1 && f2 ? [f1, f2] : null;
  } catch {
    return null;
  }
}

/** What is 0 where a function has its poles. */
const AL_PIE: Readonly<Record<string, string>> = { tan: 'cos', sec: 'cos', cot: 'sin', csc: 'sin' };

/**
 * Where a typed formula of x may have a pole from x0 to x1: its denominators are 0 there, or the cosine under a tangent.
 * Beside something large a pole is too narrow to be seen: tan(x) + e^(3x).
 */
export function polosEscritos(lab: LabRegion, escrito: string, [x0, x1]: readonly [number, number]): number[] {
  const pies: Nodo[] = [];
  const ambito = { get: deLaHoja(lab) };
  try {
    recorre(arbolDe(lab, escrito, ['x']), (n) => {
      if (n.type === 'bin' && n.op === '/') pies.push(n.right);
      if (n.type !== 'call') return undefined;
      const name = AL_PIE[n.name];
      if (name && n.args.length === 1) pies.push({ type: 'call', name, args: n.args });
      return n.args.length === 1 ? undefined : [];
    });
    return pies.flatMap((pie) => {
      const f = compilaReal(pie, ['x'], ambito);
      return f ? raicesDe(f, x0, x1).puntos : [];
    });
  } catch {
    // what is wrong with the formula is told by those who calculate with it
    return [];
  }
}

/**
 * A typed formula as the exact quotient of two polynomials, with no common factor cancelled: where Q is 0 it has no value.
 * Null when it is none, or when its numbers are only near what they stand for.
 */
export function fraccionEscrita(lab: LabRegion, escrito: string, variable = 'x'): Fraccion | null {
  const busca = deLaHoja(lab);
  try {
    return lee(arbolDe(lab, escrito, [variable]), new Map([[variable, { P: [R0, R1], Q: UNO }]]), busca);
  } catch {
    // numbers that grow too long, or a division by 0; what is wrong with the formula is told by those who calculate with it
    return null;
  }
}

export interface RaicesEscritas extends Raices {
  /** Known without rounding: none is missing. */
  exactas: boolean;
  /** It is 0 wherever it has a value. */
  siempre: boolean;
  /** Where a quotient of polynomials has none. */
  huecos: number[];
  /** Of polynomials and their quotients, the roots that are not from x0 to x1. */
  fuera: number[];
}

/** Where a typed formula is 0 from x0 to x1. `f` is the same as a function. */
export function raicesEscritas(
  lab: LabRegion,
  escrito: string,
  f: FuncionReal,
  [x0, x1]: readonly [number, number],
  { variable = 'x', n }: { variable?: string; n?: number } = {},
): RaicesEscritas {
  const vistas = { ...raicesDe(f, x0, x1, n), exactas: false, siempre: false, huecos: [], fuera: [] };
  const fraccion = fraccionEscrita(lab, escrito, variable);
  if (!fraccion) return vistas;
  const [P, Q] = [pLimpia(fraccion.P), pLimpia(fraccion.Q)];
  const de = (p: Pol): Punto[] => (p.length > 1 ? raicesReales(p).raices.map((r) => r.pt) : []);
  const dentro = (x: number): boolean => x >= x0 && x <= x1;
  try {
    const huecos = de(Q);
    const ceros = de(P)
      .filter((p) => !huecos.some((h) => igual(h, p)))
      .map((p) => p.x);
    return {
      puntos: ceros.filter(dentro),
      tramos: [],
      exactas: true,
      siempre: !P.length,
      huecos: huecos.map((p) => p.x).filter(dentro),
      fuera: ceros.filter((x) => !dentro(x)),
    };
  } catch {
    // too long for exact numbers
    return vistas;
  }
}
