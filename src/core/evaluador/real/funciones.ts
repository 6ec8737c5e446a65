/*
 * Turns a call of a built-in function into a `Pieza`, a closure over the array of bound numbers.
 * `deSistema` is the way in: it looks first for a handler made for that name, then among the
 * trigonometric and hyperbolic functions, and last asks `interna` to wrap the evaluator's own.
 * What a handler cannot take throws `MasAlla` while compiling, which `compilaReal` answers with
 * null. A doubt that comes up while running sets the shared `duda.hay` instead, so that only that
 * point goes to the evaluator.
 */
import { EvalError } from '../../comun/errores';
import type { Nodo, NodoCall } from '../../lenguaje/tipos';
import { dimIsZero, dimPow, SIN_DIMENSION } from '../../unidades/dimension';
import { scalar } from '../../unidades/magnitud';
import type { Quantity } from '../../unidades/tipos';
import { derivadaNum, integralNum, seApaga } from '../calculo';
import type { Contexto } from '../contexto';
import { INTERNAS } from '../funciones/llama';
import { logaritmoReal } from '../funciones/potencias';
import { DAN_ANGULO, DE_ANGULO, DE_HIPERBOLA, radianes } from '../funciones/trigonometria';
import { isQuantity } from '../valores';
import type { Compilador } from './compila';
import { aplicada, MasAlla, type Pieza, type Puestos, producto, real, suma } from './pieza';

/** Built-in functions that make a plain number of plain numbers. */
const DE_NUMEROS: ReadonlySet<string> = new Set(
  (
    'sign floor ceil round trunc intpart fracpart mod cociente min max gcd lcm fib factorial factorial2 Gamma lngamma ' +
    'erf erfc sinc heaviside dirac pulso rampa raizn cbrt'
  ).split(' '),
);
/**
 * Here null is a real entry, the natural logarithm, and must stay distinct from undefined, which
 * `logaritmo` reads as a base that is not fixed.
 */
const BASES: Readonly<Record<string, number | null>> = { ln: null, log10: 10, log2: 2, log: 10 };
const ANGULO = radianes(0).dim;

type Llamada = (nodo: NodoCall, c: Compilador) => Pieza;

const unica = ({ args }: NodoCall, c: Compilador): Pieza => {
  if (args.length !== 1) throw new MasAlla();
  return c.pieza(args[0]!);
};

/**
 * The root halves the dimension: m² gives m. Its NaN counts as perhaps complex only when there is
 * no unit, and then √x·√x at x = −2 goes to the evaluator instead of ending as NaN.
 */
function raiz(nodo: NodoCall, c: Compilador): Pieza {
  const a = unica(nodo, c);
  const { f } = real(a, c.taller.duda);
  return { f: (v) => Math.sqrt(f(v)), dim: dimPow(a.dim, 0.5), desnuda: a.desnuda, otra: dimIsZero(a.dim, true) };
}

/**
 * In |√x| at x = −1 the inner NaN may stand for a complex number, so `real` raises the doubt. The
 * absolute value itself is real, hence `otra` is false.
 */
function absoluto(nodo: NodoCall, c: Compilador): Pieza {
  const a = unica(nodo, c);
  const { f } = real(a, c.taller.duda);
  return { f: (v) => Math.abs(f(v)), dim: a.dim, desnuda: a.desnuda, otra: false };
}

const logaritmo: Llamada = (nodo, c) => {
  const { args, name } = nodo;
  const base = args[1] ? c.pieza(args[1]).fija : BASES[name]!;
  // Only `log` takes a second argument, and its value must be known now: log(x, 3) passes, log(x,
  // y) does not. The negated test also refuses a NaN base.
  if (args.length > (name === 'log' ? 2 : 1) || base === undefined || (base !== null && !(base > 0 && base !== 1))) {
    throw new MasAlla();
  }
  const { duda } = c.taller;
  const l = logaritmoReal(base);
  const conEnormes = (x: number): number => {
    // too large for a double: the evaluator knows its logarithm
    if (x === Number.POSITIVE_INFINITY) duda.hay = true;
    return l(x);
  };
  return aplicada(conEnormes, c.pieza(args[0]!), duda, SIN_DIMENSION, true);
};

/** The first branch whose condition holds. */
const trozos: Llamada = ({ args }, c) => {
  if (args.length < 2) throw new MasAlla();
  const ramas: [Pieza['f'], Pieza][] = [];
  // Five arguments give pairs at k = 0 and k = 2 and leave the fifth as the default; four give the
  // same two pairs and no default.
  for (let k = 0; k + 1 < args.length; k += 2) ramas.push([c.condicion(args[k]!), c.pieza(args[k + 1]!)]);
  const resto = args.length % 2 ? c.pieza(args.at(-1)!) : null;
  const todas = [...ramas.map(([, p]) => p), ...(resto ? [resto] : [])];
  const { dim } = todas[0]!;
  if (todas.some((p) => p.dim.some((e, i) => e !== dim[i]))) throw new MasAlla();
  const f = (v: Puestos): number => {
    for (const [vale, p] of ramas) {
      // A NaN condition ends the search, because a later branch may be chosen only once the
      // earlier ones are known to be false. Only the chosen branch runs, so the others cannot
      // raise a doubt.
      const si = vale(v);
      if (si !== 0) return Number.isNaN(si) ? si : p.f(v);
    }
    return resto ? resto.f(v) : Number.NaN;
  };
  return { f, dim, desnuda: todas.every((p) => p.desnuda), otra: todas.some((p) => p.otra) };
};

/**
 * The limits must be known while compiling, since the loop bounds are built into the closure.
 * `isInteger` also refuses NaN and the infinities.
 */
const entera = (p: Pieza): number => {
  if (p.fija === undefined || !Number.isInteger(p.fija) || !dimIsZero(p.dim, true)) throw new MasAlla();
  return p.fija;
};

/** Terms that one point may take: sums of more are the evaluator's, which counts its work. */
const MAX_TERMINOS = 2000;

/** A sum or a product with an index and fixed limits. */
const acumula =
  (junta: (a: Pieza, b: Pieza, c: Compilador) => Pieza, vacio: number): Llamada =>
  ({ args }, c) => {
    const [cuerpo, indice, abajo, arriba] = args;
    if (!cuerpo || indice?.type !== 'id' || !abajo || !arriba) throw new MasAlla();
    const [i0, i1] = [entera(c.pieza(abajo)), entera(c.pieza(arriba))];
    // An empty range is left to the evaluator, so the loop below can count on a first term.
    if (i1 < i0 || i1 - i0 > MAX_TERMINOS) throw new MasAlla();
    const k = c.pone();
    const termino = real(c.con([[indice.name, k]], indice.name).pieza(cuerpo), c.taller.duda);
    // The running total gets a place of its own with the dimension of the term, so `junta` can
    // join the two as ordinary parts and `suma` finds them of one class.
    const total = c.pone({ dim: termino.dim, desnuda: termino.desnuda });
    const paso = junta(total, termino, c);
    // The dimension of a product would change with each factor; a sum keeps that of its terms.
    // `vacio` is 1 for the product and 0 for the sum.
    if (vacio && !dimIsZero(termino.dim)) throw new MasAlla();
    const f = (v: Puestos): number => {
      // The first term starts the total. For Sum(n, n, 1, 3) s goes 1, 3, 6: index and total must
      // both be in place before `paso` runs, as it computes the term again and adds it to the
      // stored total.
      v[k.puesto] = i0;
      let s = termino.f(v);
      for (let i = i0 + 1; i <= i1; i++) {
        v[k.puesto] = i;
        v[total.puesto] = s;
        s = paso.f(v);
      }
      return s;
    };
    return { f, dim: termino.dim, desnuda: termino.desnuda, otra: false };
  };

type DeFuncion = (f: (q: Quantity) => Quantity, en: Quantity[], ctx: Contexto) => Quantity;

/** What the sheet's numeric calculus makes of an expression at some places; only the expression itself goes faster. */
function deCalculo(hace: DeFuncion, cuerpo: Nodo, variable: string, donde: Pieza[], c: Compilador): Pieza {
  const x = c.pone();
  const g = real(c.con([[variable, x]]).pieza(cuerpo), c.taller.duda);
  // The calculus below works on bare scalars and the result is declared plain, so a unit in the
  // body or in a limit would be lost.
  if (!g.desnuda || donde.some((p) => !p.desnuda)) throw new MasAlla();
  const { ctx, duda } = c.taller;
  const f = (v: Puestos): number => {
    const lugares = donde.map((p) => scalar(p.f(v)));
    // Each sample goes through the same array: the variable's place is overwritten and the body
    // run again. NaN becomes an error, so that the calculus does not reckon with it as a number.
    const en = ({ si }: Quantity): Quantity => {
      v[x.puesto] = si;
      const y = g.f(v);
      if (Number.isNaN(y)) throw new EvalError('La función no tiene valor ahí.');
      return scalar(y);
    };
    try {
      // A fresh copy of the context for each run starts both derivative fields at zero and gives
      // no notices.
      return hace(en, lugares, { ...ctx, enDerivada: 0, ruidoDerivada: 0, avisos: undefined }).si;
    } catch {
      duda.hay = true;
      return Number.NaN;
    }
  };
  return { f, dim: SIN_DIMENSION, desnuda: true, otra: false };
}

const pendiente: DeFuncion = (f, [x], ctx) => derivadaNum(f, x!, ctx);
const bajoLaCurva =
  (apaga: boolean): DeFuncion =>
  (f, [a, b], ctx) =>
    integralNum(f, a!, b!, ctx, { seApaga: apaga });

/**
 * Whether `seApaga` holds for the body is found once, while compiling, and not at every point.
 */
const integral: Llamada = ({ args }, c) => {
  const [cuerpo, variable, a, b] = args;
  if (!cuerpo || variable?.type !== 'id' || !a || !b) throw new MasAlla();
  return deCalculo(bajoLaCurva(seApaga(cuerpo, c.ambito)), cuerpo, variable.name, [c.pieza(a), c.pieza(b)], c);
};

/**
 * `deriv` names its point as a third argument; `Derivative` has two, and the variable itself is
 * the point. The slope from `c.pendiente` is preferred, and the numeric one serves when there is
 * none or it is not plain.
 */
const derivada: Llamada = ({ args, name }, c) => {
  const [cuerpo, variable, donde] = args;
  if (!cuerpo || variable?.type !== 'id' || args.length !== (name === 'deriv' ? 3 : 2)) throw new MasAlla();
  const en = c.pieza(donde ?? variable);
  const exacta = en.desnuda ? c.pendiente(cuerpo, variable.name, en) : null;
  return exacta?.desnuda ? exacta : deCalculo(pendiente, cuerpo, variable.name, [en], c);
};

/**
 * Handlers get the node and not compiled arguments, because sums, integrals and derivatives must
 * bind a name before their body is compiled.
 */
const APARTE: Readonly<Record<string, Llamada>> = {
  sqrt: raiz,
  abs: absoluto,
  exp: (nodo, c) => aplicada(Math.exp, unica(nodo, c), c.taller.duda),
  ...Object.fromEntries(Object.keys(BASES).map((n) => [n, logaritmo])),
  si: trozos,
  trozos,
  Sum: acumula((a, b, c) => suma(a, b, 1, c.taller.duda), 0),
  Product: acumula((a, b, c) => producto(a, b, c.taller.duda), 1),
  deriv: derivada,
  Derivative: derivada,
  integ: integral,
  Integral: integral,
};

/** What the evaluator's own function makes of plain numbers. */
function interna(nodo: NodoCall, c: Compilador): Pieza {
  const ficha = INTERNAS.get(nodo.name);
  const { args } = nodo;
  // The entry holds the fewest arguments, the most, and the function itself.
  if (!ficha || !DE_NUMEROS.has(nodo.name) || args.length < ficha[0] || args.length > ficha[1]) throw new MasAlla();
  const piezas = args.map((a) => real(c.pieza(a), c.taller.duda));
  if (piezas.some((p) => !p.desnuda) || (args.length === 1 && args[0]!.type === 'id' && args[0]!.name.length > 1)) {
    throw new MasAlla();
  }
  const { ctx, duda } = c.taller;
  const llamada = { nombre: nodo.name, nodo, ambito: null, ctx: { ...ctx, avisos: undefined } };
  const f = (v: Puestos): number => {
    const valores = piezas.map((p) => scalar(p.f(v)));
    // No doubt is needed here: `real` has already raised it if the NaN could be a complex number.
    if (valores.some((q) => Number.isNaN(q.si))) return Number.NaN;
    try {
      const r = ficha[2](valores, llamada);
      if (isQuantity(r)) return r.si;
    } catch {
      // no value there, or one that does not fit
    }
    // Reached after an error and also when the result is no quantity; the evaluator then decides
    // the point.
    duda.hay = true;
    return Number.NaN;
  };
  return { f, dim: SIN_DIMENSION, desnuda: true, otra: false };
}

/** A call of a built-in function. */
export function deSistema(nodo: NodoCall, c: Compilador): Pieza {
  const { name } = nodo;
  const { duda } = c.taller;
  // Without `hasOwn` a name such as `constructor` would find a member of Object.prototype.
  const aparte = Object.hasOwn(APARTE, name) ? APARTE[name] : undefined;
  if (aparte) return aparte(nodo, c);
  const deAngulo = DE_ANGULO.get(name);
  if (deAngulo) return aplicada(deAngulo, unica(nodo, c), duda);
  const daAngulo = DAN_ANGULO.get(name);
  if (daAngulo) return aplicada(daAngulo, unica(nodo, c), duda, ANGULO);
  const hiperbolica = DE_HIPERBOLA.get(name);
  if (hiperbolica) return aplicada(hiperbolica, unica(nodo, c), duda);
  return interna(nodo, c);
}
