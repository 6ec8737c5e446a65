import { Desborde, EvalError } from '../comun/errores';
import { coma, volado } from '../comun/texto';
import type { Nodo, NodoBin, NodoCall, NodoPow } from '../lenguaje/tipos';
import { lnGamma } from '../numerico/gamma';
import { cifras } from '../unidades/formato';
import { scalar } from '../unidades/magnitud';
import { type Ambito, avisa, type Contexto } from './contexto';
import { evaluate } from './despacho';
import { cifra } from './frase';
import { isComplex, isMatrix, isNumber, isQuantity, type Valor } from './valores';

/** The largest double, as messages write it. */
export const MAX_DOBLE = '1,8×10³⁰⁸';
const LN_MAXIMO = 709.7;
const NIVELES = 60;

/** A number by the logarithm of its size and its sign. */
export interface Logaritmo {
  l: number;
  s: 1 | -1;
}

/** The first component that is not a finite number. */
function primerNoFinito(v: Valor): number | null {
  if (isQuantity(v)) return Number.isFinite(v.si) ? null : v.si;
  if (isComplex(v)) return Number.isFinite(v.re) ? (Number.isFinite(v.im) ? null : v.im) : v.re;
  if (!isMatrix(v)) return null;
  for (const fila of v.data) {
    for (const celda of fila) {
      const x = primerNoFinito(celda);
      if (x !== null) return x;
    }
  }
  return null;
}

/** The number of natural logarithm `ln`, written with a power of ten: 1000 is 1.97×10⁴³⁴. */
export function potencia10(ln: number, sig = 2): string {
  const e10 = ln / Math.LN10;
  if (Math.abs(e10) >= 1e9) return `10 elevado a ${cifra(e10, sig)}`;
  let e = Math.floor(e10);
  const mantisa = 10 ** (e10 - e);
  let texto = cifras(mantisa, sig);
  if (Number.parseFloat(texto) >= 10) {
    e += 1;
    texto = cifras(mantisa / 10, sig);
  }
  return `${texto.replace('-', '−')}×10${volado(e)}`;
}

type Regla<N> = (nodo: N, baja: (n: Nodo) => Logaritmo | null, llano: (n: Nodo) => number | null) => Logaritmo | null;

const deProducto: Regla<NodoBin> = ({ op, left, right }, baja) => {
  if (op !== '*' && op !== '/' && op !== '×') return null;
  const a = baja(left);
  const b = a && baja(right);
  if (!a || !b) return null;
  return { l: op === '/' ? a.l - b.l : a.l + b.l, s: a.s === b.s ? 1 : -1 };
};

const dePotencia: Regla<Pick<NodoPow, 'base' | 'exp'>> = ({ base, exp }, baja, llano) => {
  const e = llano(exp);
  const b = e === null ? null : baja(base);
  if (!b || e === null || (b.s < 0 && !Number.isInteger(e))) return null;
  return { l: e * b.l, s: b.s < 0 && e % 2 !== 0 ? -1 : 1 };
};

/** cosh and sinh are e^|x|/2 as soon as the other exponential no longer counts. */
const hiperbolica = (x: number | null, conSigno: boolean): Logaritmo | null =>
  x === null || Math.abs(x) < 30 ? null : { l: Math.abs(x) - Math.LN2, s: conSigno && x < 0 ? -1 : 1 };

const LLAMADAS: ReadonlyMap<string, Regla<Nodo>> = new Map<string, Regla<Nodo>>([
  [
    'exp',
    (x, _baja, llano) => {
      const l = llano(x);
      return l === null ? null : { l, s: 1 };
    },
  ],
  [
    'factorial',
    (x, _baja, llano) => {
      const k = llano(x);
      return k === null || k < 0 || !Number.isInteger(k) ? null : { l: lnGamma(k + 1), s: 1 };
    },
  ],
  [
    'sqrt',
    (x, baja) => {
      const a = baja(x);
      return a && a.s > 0 ? { l: a.l / 2, s: 1 } : null;
    },
  ],
  [
    'cbrt',
    (x, baja) => {
      const a = baja(x);
      return a && { l: a.l / 3, s: a.s };
    },
  ],
  ['cosh', (x, _baja, llano) => hiperbolica(llano(x), false)],
  ['sinh', (x, _baja, llano) => hiperbolica(llano(x), true)],
]);

const deLlamada: Regla<NodoCall> = ({ name, args }, baja, llano) =>
  args.length === 1 ? (LLAMADAS.get(name)?.(args[0]!, baja, llano) ?? null) : null;

function porEstructura(nodo: Nodo, ambito: Ambito | null, ctx: Contexto, nivel: number): Logaritmo | null {
  const baja = (n: Nodo): Logaritmo | null => lnS(n, ambito, ctx, nivel);
  const llano = (n: Nodo): number | null => {
    const v = evaluate(n, ambito, ctx);
    return isNumber(v) && Number.isFinite(v.si) ? v.si : null;
  };
  try {
    if (nodo.type === 'neg') {
      const a = baja(nodo.arg);
      return a && { l: a.l, s: a.s > 0 ? -1 : 1 };
    }
    if (nodo.type === 'pow') return dePotencia(nodo, baja, llano);
    if (nodo.type === 'call') return deLlamada(nodo, baja, llano);
    return nodo.type === 'bin' ? deProducto(nodo, baja, llano) : null;
  } catch {
    return null;
  }
}

/** Logarithm and sign of a plain number whose value need not fit in a double. */
export function lnS(nodo: Nodo, ambito: Ambito | null, ctx: Contexto, nivel = 0): Logaritmo | null {
  if (nivel >= NIVELES) return null;
  if (nodo.type === 'group') return lnS(nodo.arg, ambito, ctx, nivel + 1);
  let v: Valor | undefined;
  try {
    v = evaluate(nodo, ambito, ctx);
  } catch {
    // Without a value the structure may still tell: 200! has a logarithm.
  }
  if (v !== undefined) {
    if (!isQuantity(v) || !v.isDimensionless()) return null;
    if (Number.isFinite(v.si) && v.si !== 0) return { l: Math.log(Math.abs(v.si)), s: v.si > 0 ? 1 : -1 };
    // A zero that was computed may be an underflow; one that was written is zero.
    if (v.si === 0 && (nodo.type === 'num' || nodo.type === 'id')) return null;
  }
  return porEstructura(nodo, ambito, ctx, nivel + 1);
}

function conLogaritmos({ l, s }: Logaritmo, ctx: Contexto): Valor {
  if (l < LN_MAXIMO) {
    avisa(
      ctx,
      'logaritmos',
      `Un paso intermedio no cabía en la máquina (pasaba de ${MAX_DOBLE}), así que el resultado se calculó con logaritmos.`,
    );
    const tamano = Math.exp(l);
    const entero = Math.round(tamano);
    // 200!/198! is a whole number, and the logarithms leave it a hair beside it.
    return scalar(s * (Math.abs(tamano - entero) < 1e-12 * entero ? entero : tamano));
  }
  throw new Desborde(
    `El resultado vale ${s < 0 ? '−' : ''}${coma(potencia10(l, 4))} y no cabe en un número de la máquina (el mayor es ${MAX_DOBLE}): no es infinito, solo demasiado grande para enseñarlo. Si lo necesitas, trabaja con su logaritmo: ln|resultado| = ${cifra(l, 7)}.`,
  );
}

/** Keeps a finite value; looks for the true one, or says why there is none, when a step did not fit in a double. */
export function noCabe(valor: Valor, expr: Nodo, ambito: Ambito | null, ctx: Contexto): Valor {
  const x = primerNoFinito(valor);
  if (x === null || ctx.marcas?.infinito) return valor;
  const forma = isNumber(valor) ? lnS(expr, ambito, ctx) : null;
  if (forma && Number.isFinite(forma.l)) return conLogaritmos(forma, ctx);
  if (Number.isNaN(x)) {
    throw new EvalError(
      `El resultado no existe como número: en algún paso la cuenta se salió de lo que cabe en la máquina (${MAX_DOBLE}) y quedó una forma sin valor, como ∞ − ∞ o ∞/∞. No es un cero ni un número muy grande: mira qué término se dispara con estos valores, o trabaja con logaritmos (ln, lngamma).`,
    );
  }
  throw new Desborde(
    `El resultado es ${x < 0 ? 'negativo y ' : ''}tan grande que no cabe en un número de la máquina (pasa de ${MAX_DOBLE}): no es infinito, solo demasiado grande para enseñarlo. Trabaja con logaritmos (ln, lngamma) o cambia de unidad.`,
  );
}

/** The value of 200!/198!, whose steps fail before there is a result to look at; null when it does not fit either. */
export function sinDesborde(expr: Nodo, ambito: Ambito | null, ctx: Contexto): Valor | null {
  const forma = lnS(expr, ambito, ctx);
  return forma && forma.l < LN_MAXIMO ? conLogaritmos(forma, ctx) : null;
}
