import { Desborde, EvalError } from '../../comun/errores';
import { toText } from '../../lenguaje/imprime';
import type { Nodo, NodoCall } from '../../lenguaje/tipos';
import * as C from '../../numerico/complejo';
import { pow } from '../../unidades/aritmetica';
import { dimEq } from '../../unidades/dimension';
import { format } from '../../unidades/formato';
import { parseUnit } from '../../unidades/lee';
import { scalar } from '../../unidades/magnitud';
import { Quantity } from '../../unidades/tipos';
import { type Ambito, avisa, type Contexto } from '../contexto';
import { lnS } from '../desborde';
import { evaluate } from '../despacho';
import { bajaCx, potenciaEscalar } from '../escalares';
import { cifra, enFrase } from '../frase';
import { type Celda, Cx, isComplex, isNumber, isQuantity, tipo, type Valor } from '../valores';
import { type Interna, llano, type Perezosa } from './tipos';
import { conComplejo } from './trigonometria';

const cuenta = (args: Nodo[], minimo: number, maximo: number, nombre: string): void => {
  if (args.length >= minimo && args.length <= maximo) return;
  throw new EvalError(
    `${nombre} espera ${minimo === maximo ? minimo : `${minimo} o ${maximo}`} argumento(s) y recibió ${args.length}.`,
    undefined,
    { clase: 'argumentos', caben: maximo, hay: args.length },
  );
};

/** The base of a logarithm. */
function baseLog(v: Valor): number {
  const b = llano(v, 'la base del logaritmo');
  if (b > 0 && b !== 1) return b;
  const porque =
    b === 1
      ? 'como 1 elevado a cualquier cosa da 1, no hay exponente que lleve a otro número.'
      : 'con una base negativa o cero las potencias no recorren los positivos.';
  throw new EvalError(`La base de un logaritmo tiene que ser positiva y distinta de 1 (llegó ${cifra(b)}): ${porque}`);
}

/** The logarithm of a number too large for a double, by the structure of what is written. */
function lnDeEnorme(nodo: Nodo, ambito: Ambito | null, ctx: Contexto, valor: Valor | undefined): number | null {
  const noCabe = valor === undefined || (isQuantity(valor) && !Number.isFinite(valor.si) && !ctx.marcas?.infinito);
  const forma = noCabe ? lnS(nodo, ambito, ctx) : null;
  return forma && forma.s > 0 && Number.isFinite(forma.l) ? forma.l : null;
}

function lnDe(v: Valor, nombre: string, ctx: Contexto): Celda {
  if (isComplex(v)) return conComplejo(v, nombre, C.ln) as Celda;
  const x = llano(v, `el argumento de ${nombre}`);
  if (x === 0) throw new EvalError(`${nombre}(0) no existe: ninguna potencia da 0.`);
  if (x > 0 || Number.isNaN(x)) return scalar(Math.log(x));
  avisa(
    ctx,
    'log-negativo',
    `El logaritmo de un número negativo (${cifra(x)}) no es real: se da su valor principal en los números complejos.`,
  );
  return new Cx(Math.log(-x), Math.PI, scalar(0).dim);
}

const entreReal = (z: Celda, k: number): Celda =>
  isComplex(z) ? new Cx(z.re / k, z.im / k, z.dim, z.unit) : scalar(z.si / k);

// The powers of ten and of two have exact logarithms, which a quotient of natural ones would miss.
const EXACTOS: ReadonlyMap<number, (x: number) => number> = new Map([
  [10, Math.log10],
  [2, Math.log2],
]);

const CONCENTRACION = parseUnit('mol/L');

/** pH = −log(C): tables give the number of moles in a litre. */
function sinMolesPorLitro(v: Valor, arg: Nodo, nombre: string, ctx: Contexto): Valor {
  if (!isQuantity(v) || !dimEq(v.dim, CONCENTRACION.dim)) return v;
  const escrito = arg.type === 'id' ? toText(arg) : enFrase(format(v, { sig: 6 }).texto);
  avisa(
    ctx,
    'log-molar',
    `${nombre}(${escrito}) se leyó como ${nombre}(${escrito}/(1 mol/L)): el logaritmo es de un número sin unidades.`,
    { supuesta: true },
  );
  return scalar(v.si / CONCENTRACION.factor);
}

/** A logarithm in a base; without one, natural. */
function logaritmo(nodo: NodoCall, ambito: Ambito | null, ctx: Contexto, base: number | null): Valor {
  const nombre = nodo.rawName ?? nodo.name;
  const [arg] = nodo.args;
  let v: Valor | undefined;
  try {
    v = sinMolesPorLitro(evaluate(arg!, ambito, ctx), arg!, nombre, ctx);
  } catch (error) {
    // 200! does not fit, its logarithm does.
    if (!(error instanceof Desborde)) throw error;
    const l = lnDeEnorme(arg!, ambito, ctx, undefined);
    if (l === null) throw error;
    return scalar(l / (base === null ? 1 : Math.log(base)));
  }
  const l = lnDeEnorme(arg!, ambito, ctx, v);
  if (l !== null) return scalar(l / (base === null ? 1 : Math.log(base)));
  const exacto = base === null ? undefined : EXACTOS.get(base);
  if (exacto && isNumber(v) && v.si > 0) return scalar(exacto(v.si));
  const natural = lnDe(v, nombre, ctx);
  if (base === null) return natural;
  const z = entreReal(natural, Math.log(base));
  return isQuantity(z) && isQuantity(v) ? scalar(redondo(z.si, base, v.si)) : z;
}

/** log₃ 243 is 5, though the quotient of the two logarithms is a hair less. */
function redondo(l: number, base: number, x: number): number {
  const n = Math.round(l);
  return Math.abs(l - n) < 1e-12 * Math.max(1, Math.abs(n)) && base ** n === x ? n : l;
}

/** The logarithm of a positive number; NaN for any other. Without a base, the natural one. */
export function logaritmoReal(base: number | null): (x: number) => number {
  const directo = base === null ? Math.log : EXACTOS.get(base);
  const l = directo ?? ((x: number) => redondo(Math.log(x) / Math.log(base!), base!, x));
  return (x) => (x > 0 ? l(x) : Number.NaN);
}

const enBase =
  (base: number | null): Perezosa =>
  (nodo, ambito, ctx) => {
    cuenta(nodo.args, 1, 1, nodo.rawName ?? nodo.name);
    return logaritmo(nodo, ambito, ctx, base);
  };

const log: Perezosa = (nodo, ambito, ctx) => {
  cuenta(nodo.args, 1, 2, nodo.rawName ?? nodo.name);
  return logaritmo(nodo, ambito, ctx, nodo.args[1] ? baseLog(evaluate(nodo.args[1], ambito, ctx)) : 10);
};

const raizDeNegativo = (v: Quantity): EvalError =>
  new EvalError(`Raíz de un número negativo con unidades: el resultado no es real (√(${enFrase(format(v).texto)})).`);

function raizCuadrada(v: Valor | undefined): Celda {
  if (isComplex(v)) {
    const { re, im } = C.raizCuadrada(v);
    const { dim, unit } = pow(new Quantity(1, v.dim, v.unit), 0.5);
    return bajaCx(new Cx(re, im, dim, unit));
  }
  if (!isQuantity(v)) throw new EvalError(`La raíz es de un número o una magnitud, no de ${v ? tipo(v) : 'nada'}.`);
  if (v.si >= 0 || Number.isNaN(v.si)) {
    const { dim, unit } = pow(v, 0.5);
    return new Quantity(Math.sqrt(v.si), dim, unit);
  }
  if (!v.isDimensionless()) throw raizDeNegativo(v);
  return new Cx(0, Math.sqrt(-v.si), scalar(0).dim);
}

/** The nth root; of a negative number it is real when n is odd. */
function raizEnesima(v: Valor | undefined, n: number): Celda {
  if (n === 2) return raizCuadrada(v);
  if (isComplex(v)) return potenciaEscalar(v, scalar(1 / n));
  if (!isQuantity(v)) throw new EvalError(`La raíz es de un número o una magnitud, no de ${v ? tipo(v) : 'nada'}.`);
  const impar = Math.abs(n % 2) === 1;
  if (v.si < 0 && !impar) {
    if (!v.isDimensionless()) throw raizDeNegativo(v);
    return potenciaEscalar(v, scalar(1 / n));
  }
  const tamano = Math.abs(v.si);
  const { si, dim, unit } = pow(new Quantity(tamano, v.dim, v.unit), 1 / n);
  const exacta = Math.round(si);
  const raiz = exacta ** n === tamano ? exacta : n === 3 ? Math.cbrt(tamano) : si;
  return new Quantity(v.si < 0 ? -raiz : raiz, dim, unit);
}

function raizn([v, indice]: Valor[]): Celda {
  const n = llano(indice, 'el índice de la raíz');
  if (n === 0) throw new EvalError('El índice de una raíz no puede ser 0.');
  return raizEnesima(v, n);
}

export const POTENCIAS: Record<string, Interna> = {
  exp: [
    1,
    1,
    ([v], { nombre }) =>
      isComplex(v) ? conComplejo(v, nombre, C.exp) : scalar(Math.exp(llano(v, `el argumento de ${nombre}`))),
  ],
  sqrt: [1, 1, ([v]) => raizCuadrada(v)],
  cbrt: [1, 1, ([v]) => raizEnesima(v, 3)],
  raizn: [2, 2, raizn],
};

export const LOGARITMOS: Record<string, Perezosa> = { ln: enBase(null), log10: enBase(10), log2: enBase(2), log };
