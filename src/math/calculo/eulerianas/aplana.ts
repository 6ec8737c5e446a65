/*
 * Flattens the syntax tree of an integrand into one coefficient, one power of the variable and
 * lists of typed factors. `recorre` splits products and carries the outer power p down; `pieza`
 * classifies what is left and hands it to a method for its kind, which adds to the shared result
 * `r`. Exponents of exponentials are flattened in turn by a fresh run. Failures are noted, not
 * thrown, so `raro` must be looked at before the factors are used. `junta` has to come last, since
 * it merges exponentials gathered from the whole tree.
 */
import { numEs } from '../../../core/comun/texto';
import { toText } from '../../../core/lenguaje/imprime';
import { freeNames } from '../../../core/lenguaje/nombres';
import type { Nodo } from '../../../core/lenguaje/tipos';
import { grado } from '../../../core/numerico/polinomio';
import { CONSTANTES, type Entorno } from './evalua';
import { constante, esVariable, polinomio } from './polinomio';

/** base^(c·v^k), an exponential as it was written, before its change to base e. */
export interface Reescrita {
  /**
   * The outer power is already in c: 1/2^(3v) is kept as base 2, c = −3, k = 1.
   */
  base: number;
  c: number;
  k: number;
}

/** coef · v^m · (the product of all listed factors) */
export interface Aplanado {
  /**
   * Powers may be negative or fractional: 1/√v gives m = −0.5.
   */
  coef: number;
  m: number;
  /** e^(c·v^k) */
  exps: { c: number; k: number }[];
  /** (c0 + c1·v)^p */
  lineales: { c0: number; c1: number; p: number }[];
  /** (c0 + c2·v²)^p */
  cuadraticas: { c0: number; c2: number; p: number }[];
  trigs: { f: 'sin' | 'cos'; p: number }[];
  /** (−ln v)^p */
  logs: { p: number }[];
  /** Why it cannot be flattened: the first reason found. */
  raro: string | null;
  /**
   * Bases other than e only. `junta` leaves this list alone, so it can name exponentials that have
   * since merged or cancelled.
   */
  reescritas: Reescrita[];
  /** How many exponentials were written; they are merged by their powers of the variable. */
  escritas: number;
}

/** Names of an expression that have no value here. */
export const nombresSueltos = (n: Nodo, ent: Entorno): string[] =>
  [...freeNames(n).vars].filter((v) => v !== ent.v && !CONSTANTES.has(v) && !Object.hasOwn(ent.consts, v));

const sinGrupos = (n: Nodo): Nodo => (n.type === 'group' ? sinGrupos(n.arg) : n);

/** log(v) as a multiple of ln v: 1 for ln v, −1 for ln(1/v), 1/ln 10 for log v. Null for any other node. */
function veces(nodo: Nodo, ent: Entorno): number | null {
  const n = sinGrupos(nodo);
  if (n.type !== 'call' || (n.name !== 'ln' && n.name !== 'log')) return null;
  const base = n.name === 'ln' ? Math.E : n.args[1] ? constante(n.args[1], ent) : 10;
  const arg = n.args[0] && sinGrupos(n.args[0]);
  // Base 1 would divide by ln 1 = 0. A base between 0 and 1 is fine: it makes the multiple
  // negative, and `logaritmo` goes by that sign.
  if (!arg || !base || base <= 0 || base === 1) return null;
  const escala = n.name === 'ln' ? 1 : 1 / Math.log(base);
  if (esVariable(polinomio(arg, ent))) return escala;
  const inverso = arg.type === 'bin' && arg.op === '/' && constante(arg.left, ent) === 1;
  return inverso && esVariable(polinomio(arg.right, ent)) ? -escala : null;
}

class Aplanador {
  readonly r: Aplanado = {
    coef: 1,
    m: 0,
    exps: [],
    lineales: [],
    cuadraticas: [],
    trigs: [],
    logs: [],
    raro: null,
    reescritas: [],
    escritas: 0,
  };

  constructor(private readonly ent: Entorno) {}

  private falla(porque: string): void {
    // The walk may go on after a failure, so a later reason must not replace the first.
    this.r.raro ??= porque;
  }

  /** Splits products; only whole powers come here. */
  recorre(n: Nodo, p: number): void {
    if (this.r.raro) return;
    if (n.type === 'group') this.recorre(n.arg, p);
    else if (n.type === 'neg') {
      // For a negative odd p the remainder is −1, still truthy, so 1/(−v)³ flips the sign too.
      if (p % 2) this.r.coef = -this.r.coef;
      this.recorre(n.arg, p);
    } else if (n.type === 'bin' && '*×/'.includes(n.op)) {
      this.recorre(n.left, p);
      // The sign of p turns at each division: in a/(b/c), b gets −1 and c gets 1 again.
      this.recorre(n.right, n.op === '/' ? -p : p);
    } else if (n.type === 'pow') this.potencia(n.base, n.exp, p);
    else this.pieza(n, p);
  }

  private potencia(base: Nodo, exp: Nodo, p: number): void {
    // A constant exponent is tried first, so 2^3 ends up in the coefficient and only a variable
    // exponent makes an exponential.
    const e = constante(exp, this.ent);
    const b = constante(base, this.ent);
    if (e !== null) this.pieza(base, p * e);
    else if (b === null) this.falla('hay una potencia con la variable en la base y en el exponente a la vez.');
    else if (!(b > 0)) {
      this.falla(
        `la base de la potencia tiene que ser positiva para escribirla como e^{u·ln c} (aquí vale ${numEs(b)}).`,
      );
    } else {
      const u = this.monomio(exp);
      // b^u becomes e^(u·ln b): 2^(−3v) is stored with c = −3·ln 2 ≈ −2.079. Base e itself, up to
      // rounding, is not recorded as rewritten.
      if (u && Math.abs(b - Math.E) > 1e-14) this.r.reescritas.push({ base: b, c: u.c * p, k: u.k });
      this.exponencial(u, p * Math.log(b));
    }
  }

  /** Classifies one factor, raised to any power. */
  private pieza(n: Nodo, p: number): void {
    // Whatever `constante` can evaluate goes in whole as a number, before its node type is
    // considered; a group is opened first.
    const c = n.type === 'group' ? null : constante(n, this.ent);
    if (this.r.raro) return;
    if (n.type === 'group') this.pieza(n.arg, p);
    else if (n.type === 'id' && n.name === this.ent.v) this.r.m += p;
    else if (c !== null) this.numero(c, p);
    else if (n.type === 'call') this.funcion(n, p);
    else if (n.type === 'neg') this.opuesto(n, p);
    else if (n.type === 'bin' && (n.op === '+' || n.op === '-')) this.suma(n, p);
    else if (n.type === 'pow' || (n.type === 'bin' && '*×/'.includes(n.op))) this.producto(n, p);
    else if (n.type === 'id') {
      this.falla(`no sé cuánto vale «${n.name}»: dale un valor o escribe la integral solo con «${this.ent.v}».`);
    } else this.falla('no sé leer esta parte del integrando.');
  }

  private producto(n: Nodo, p: number): void {
    // `recorre` settles signs by the parity of p, which a fraction does not have. So √(v·(1 − v))
    // is refused, while √v·√(1 − v) passes.
    if (Number.isInteger(p)) this.recorre(n, p);
    else this.falla('hay un producto o un cociente elevado a un exponente fraccionario: sepáralo en factores.');
  }

  private numero(c: number, p: number): void {
    // In JavaScript a negative number to a fractional power is NaN, which would spoil the
    // coefficient without a word.
    if (c < 0 && !Number.isInteger(p)) this.falla('hay una constante negativa elevada a un exponente fraccionario.');
    else this.r.coef *= c ** p;
  }

  private funcion(n: Extract<Nodo, { type: 'call' }>, p: number): void {
    const [arg] = n.args;
    const k = veces(n, this.ent);
    if (!arg) this.falla('no sé leer esta parte del integrando.');
    else if (n.name === 'sqrt') this.pieza(arg, p / 2);
    else if (n.name === 'cbrt') this.pieza(arg, p / 3);
    else if (n.name === 'exp') this.exponencial(this.monomio(arg), p);
    else if (n.name === 'sin' || n.name === 'cos') this.angulo(n.name, arg, p);
    else if (k !== null) this.logaritmo(k, p);
    else this.falla(`no sé tratar la función «${n.rawName ?? n.name}» dentro de una integral euleriana.`);
  }

  private angulo(f: 'sin' | 'cos', arg: Nodo, p: number): void {
    const v = this.ent.v;
    const angulo = polinomio(arg, this.ent);
    if (esVariable(angulo)) this.r.trigs.push({ f, p });
    else {
      // Where the angle has no linear coefficient to show, the message uses 2 as its example.
      this.falla(
        `solo sé hacer sen(${v}) y cos(${v}) del ángulo desnudo: con sen(${numEs(angulo?.[1] || 2)}·${v}) cambian los límites.`,
      );
    }
  }

  private opuesto(n: Extract<Nodo, { type: 'neg' }>, p: number): void {
    // −ln v has to be caught before the sign is split off: it is positive on (0, 1), so (−ln
    // v)^0.5 is allowed, whereas a bare minus needs a whole p.
    const k = veces(n.arg, this.ent);
    if (k !== null) this.logaritmo(-k, p);
    else if (Number.isInteger(p)) this.recorre(n, p);
    else this.falla('hay un signo menos elevado a un exponente fraccionario.');
  }

  private suma(n: Nodo, p: number): void {
    const v = this.ent.v;
    const q = polinomio(n, this.ent);
    // The degree of the collected sum decides the kind of factor, not the way it was written;
    // coefficients that are absent count as 0.
    const [c0 = 0, c1 = 0, c2 = 0] = q ?? [];
    const g = grado(q ?? []);
    if (!q) this.falla(this.porqueNoEsPolinomio(n));
    else if (g < 1) this.numero(c0, p);
    else if (g === 1) this.r.lineales.push({ c0, c1, p });
    else if (g !== 2) {
      this.falla(`hay un factor polinómico de grado ${g}: las formas de Euler llegan hasta A² − ${v}².`);
    } else if (Math.abs(c1) <= 1e-14 * (Math.abs(c0) + Math.abs(c2))) this.r.cuadraticas.push({ c0, c2, p });
    else this.falla(`el factor de grado 2 lleva término en ${v}: solo sé hacer A² − ${v}².`);
  }

  /**
   * Names without a value are reported first, since giving them one may be enough to make the sum
   * a polynomial.
   */
  private porqueNoEsPolinomio(n: Nodo): string {
    const sueltos = nombresSueltos(n, this.ent);
    return sueltos.length > 0
      ? `no sé cuánto vale «${sueltos.join('», «')}» en «${toText(n)}»: dale un valor o escribe un número.`
      : `no reconozco «${toText(n)}» como un polinomio en ${this.ent.v}; si es una SUMA de términos, la integral de una suma es la suma de las integrales: hazlos uno a uno.`;
  }

  /** (k·ln v)^p, kept as a power of −ln v, which is positive between 0 and 1. */
  private logaritmo(k: number, p: number): void {
    const v = this.ent.v;
    if (k > 0 && !Number.isInteger(p)) {
      this.falla(`(ln ${v})^${numEs(p)} no es real en (0, 1): escríbelo como (−ln ${v})^${numEs(p)}.`);
    }
    // (2·ln v)³ = −8·(−ln v)³: |k|^p gives 8 and the odd power with k > 0 gives the minus sign.
    this.r.coef *= Math.abs(k) ** p * (k > 0 && p % 2 ? -1 : 1);
    this.r.logs.push({ p });
  }

  /** An exponent c·v^k; null for any other. */
  private monomio(u: Nodo): { c: number; k: number } | null {
    const r = aplana(u, this.ent);
    // Any factor besides a number and a power of v rules the exponent out. −v²/2 passes, with c =
    // −0.5 and k = 2.
    const solo = [r.exps, r.lineales, r.cuadraticas, r.trigs, r.logs].every((l) => l.length === 0);
    return !r.raro && solo && Number.isFinite(r.coef) ? { c: r.coef, k: r.m } : null;
  }

  private exponencial(u: { c: number; k: number } | null, escala: number): void {
    this.r.escritas++;
    if (u) this.r.exps.push({ c: u.c * escala, k: u.k });
    else this.falla(`el exponente de la exponencial no es de la forma −a·${this.ent.v}^k.`);
  }

  /** e^x·e^(−x) is no exponential at all. */
  junta(): Aplanado {
    if (this.r.raro || this.r.exps.length < 2) return this.r;
    const porPotencia = new Map<number, number>();
    // Exponents with the same k add up: e^(−v)·e^(−2v) becomes a single entry with c = −3.
    for (const { c, k } of this.r.exps) porPotencia.set(k, (porPotencia.get(k) ?? 0) + c);
    const tamano = Math.max(...this.r.exps.map((e) => Math.abs(e.c)));
    // A sum this small beside the largest exponent is rounding left over from a cancellation, and
    // is dropped.
    this.r.exps = [...porPotencia].flatMap(([k, c]) => (Math.abs(c) > 1e-15 * tamano ? [{ c, k }] : []));
    if (this.r.exps.length > 1) {
      const v = this.ent.v;
      this.falla(
        `el exponente de la exponencial tiene ${this.r.exps.length} potencias distintas de ${v}: solo sé hacer e^{−a·${v}^k}.`,
      );
    }
    return this.r;
  }
}

/** The integrand as a product of typed factors. Never throws: what does not fit is told in `raro`. */
export function aplana(n: Nodo, ent: Entorno): Aplanado {
  const a = new Aplanador(ent);
  // The walk starts at power 1, which meets the whole-power condition of `recorre`.
  a.recorre(n, 1);
  return a.junta();
}
