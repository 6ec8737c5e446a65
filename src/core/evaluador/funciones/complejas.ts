import { EvalError } from '../../comun/errores';
import type { Nodo, NodoCall } from '../../lenguaje/tipos';
import { dimEq } from '../../unidades/dimension';
import { quantity } from '../../unidades/magnitud';
import { I_ANG, Quantity } from '../../unidades/tipos';
import { type Ambito, avisa, type Contexto } from '../contexto';
import { evaluate } from '../despacho';
import { aCx, bajaCx, esEscalar } from '../escalares';
import { mapM } from '../matriz/forma';
import { type Celda, Cx, isComplex, isMatrix, isQuantity, tipo, type Valor, vec } from '../valores';
import { variableOFallo } from '../variables';
import { type Interna, llano, type Perezosa } from './tipos';
import { radianes } from './trigonometria';

const numeroC = (v: Valor | undefined, nombre: string): Cx => {
  if (v && esEscalar(v)) return aCx(v);
  throw new EvalError(`${nombre} es de un número complejo, no de ${v ? tipo(v) : 'nada'}.`);
};

const FALLO = Symbol('fallo');

const conjugada = (z: Celda): Celda => (isComplex(z) ? new Cx(z.re, -z.im, z.dim, z.unit) : z);

/** Each cell of a matrix, or the one number. */
const deCada =
  (f: (z: Cx) => Celda): Interna[2] =>
  ([v], { nombre }) =>
    isMatrix(v) ? mapM(v, (z) => f(aCx(z))) : f(numeroC(v, nombre));

function argumento([v]: Valor[], nombre: string): Quantity {
  const z = numeroC(v, nombre);
  if (z.re === 0 && z.im === 0) throw new EvalError('El 0 no tiene argumento: no marca ninguna dirección.');
  return radianes(Math.atan2(z.im, z.re));
}

function polar([v]: Valor[], nombre: string): Valor {
  const z = numeroC(v, nombre);
  const modulo = new Quantity(Math.hypot(z.re, z.im), z.dim, z.unit);
  return vec([modulo, quantity((Math.atan2(z.im, z.re) * 180) / Math.PI, 'deg')]);
}

function rect([a, b]: Valor[]): Valor {
  if (!isQuantity(a) || !isQuantity(b)) {
    throw new EvalError('rect(a, b) necesita dos números: la parte real y la imaginaria.');
  }
  if (!dimEq(a.dim, b.dim, true)) {
    throw new EvalError('Las dos partes de un complejo deben ser de la misma clase de magnitud.');
  }
  return bajaCx(new Cx(a.si, b.si, a.dim, a.unit ?? b.unit));
}

/** x̄, where the sheet gives it a value: the mean of the x, as a rule. Elsewhere the bar is the conjugate. */
export function conRaya({ args: [nodo] }: NodoCall, ambito: Ambito | null): Valor | undefined {
  if (nodo?.type !== 'id') return undefined;
  const valor = ambito?.get(`${nodo.name}_bar`);
  if (valor !== undefined || variableOFallo(nodo.name, ambito, FALLO) !== undefined || nodo.name === 'i') return valor;
  throw new EvalError(
    `«${nodo.name}_bar» todavía no tiene un valor definido. Dáselo más arriba, o a «${nodo.name}» si es su conjugado.`,
    nodo,
    { clase: 'sin-valor', nombre: `${nodo.name}_bar` },
  );
}

export const COMPLEJAS: Record<string, Interna> = {
  Re: [1, 1, deCada((z) => new Quantity(z.re, z.dim, z.unit))],
  Im: [1, 1, deCada((z) => new Quantity(z.im, z.dim, z.unit))],
  conj: [1, 1, deCada((z) => bajaCx(conjugada(z) as Cx))],
  arg: [1, 1, (args, { nombre }) => argumento(args, nombre)],
  polar: [1, 1, (args, { nombre }) => polar(args, nombre)],
  rect: [2, 2, rect],
};

/** Written with numbers and operations only: 30, −45/2. */
function esLiteralNumerico(nodo: Nodo): boolean {
  switch (nodo.type) {
    case 'num':
      return true;
    case 'neg':
    case 'group':
      return esLiteralNumerico(nodo.arg);
    case 'bin':
      return nodo.op !== 'mod' && esLiteralNumerico(nodo.left) && esLiteralNumerico(nodo.right);
    case 'pow':
      return esLiteralNumerico(nodo.base) && esLiteralNumerico(nodo.exp);
    default:
      return false;
  }
}

/** True when π, and not a variable of that name, is written anywhere in the phase. */
function llevaPi(nodo: Nodo, ambito: Ambito | null): boolean {
  if (nodo.type === 'id') {
    const valor = nodo.name === 'pi' || nodo.name === 'π' ? variableOFallo(nodo.name, ambito, FALLO) : null;
    return valor === undefined || valor === FALLO;
  }
  const hijos = Object.values(nodo).flat(2) as unknown[];
  return hijos.some((h) => typeof h === 'object' && h !== null && 'type' in h && llevaPi(h as Nodo, ambito));
}

/** A phase in radians. One written with bare numbers is in degrees, as on paper; one with its unit or with π is not. */
function fase(nodo: Nodo, ambito: Ambito | null, ctx: Contexto): number {
  const valor = evaluate(nodo, ambito, ctx);
  const x = llano(valor, 'la fase de un fasor');
  if ((valor as Quantity).dim[I_ANG]) return x;
  if (esLiteralNumerico(nodo)) return (x * Math.PI) / 180;
  if (!llevaPi(nodo, ambito)) {
    avisa(
      ctx,
      'fase',
      'La fase del fasor no lleva unidad y se leyó en radianes. Si eran grados, escríbele el signo °.',
    );
  }
  return x;
}

/** 10∠30° */
const fasor: Perezosa = ({ args }, ambito, ctx) => {
  if (args.length !== 2) throw new EvalError('fasor(módulo, fase) lleva dos números, como fasor(10, 30).');
  const modulo = evaluate(args[0]!, ambito, ctx);
  if (!isQuantity(modulo)) throw new EvalError('El módulo de un fasor es un número o una magnitud.');
  const f = fase(args[1]!, ambito, ctx);
  return bajaCx(new Cx(modulo.si * Math.cos(f), modulo.si * Math.sin(f), modulo.dim, modulo.unit));
};

export const FASORES: Record<string, Perezosa> = { fasor };
