import { ErrorDimensional, EvalError } from '../comun/errores';
import type { NodoCmp, OpComparacion } from '../lenguaje/tipos';
import { describe as descrita } from '../unidades/describe';
import { dimEq } from '../unidades/dimension';
import type { Quantity } from '../unidades/tipos';
import type { Ambito, Contexto } from './contexto';
import { evaluate } from './despacho';
import { mismoElemento } from './igualdad';
import { Bool, type Fn, isConjunto, isFn, isQuantity, tipo, type Valor } from './valores';

const SIGNO: Partial<Record<OpComparacion, string>> = { '<=': '≤', '>=': '≥' };

const sinArgumento = ({ name, params }: Fn): EvalError =>
  new EvalError(`«${name}» es una función: para comparar lo que da escribe ${name}(${params.join(', ')}).`);

/**
 * How far apart two numbers may be and still count as equal. Between two non-zero values it is relative to them; against
 * an exact zero only the rounding noise of plain numbers is swallowed.
 */
function margen(a: number, b: number, sinUnidades: boolean): number {
  if (a === 0 || b === 0) return sinUnidades ? 1e-14 : 0;
  return 1e-12 * Math.max(Math.abs(a), Math.abs(b));
}

const COMPARA: Record<OpComparacion, (x: number, y: number, iguales: boolean) => boolean> = {
  '<': (x, y, iguales) => x < y && !iguales,
  '>': (x, y, iguales) => x > y && !iguales,
  '<=': (x, y, iguales) => x <= y || iguales,
  '>=': (x, y, iguales) => x >= y || iguales,
  '!=': (_x, _y, iguales) => !iguales,
  '=': (_x, _y, iguales) => iguales,
};

/** The comparison of two numbers of one class. */
export function comparaNumeros(op: OpComparacion, a: number, b: number, sinUnidades: boolean): boolean {
  // The difference of two infinities is no number, and one infinity is far from everything else.
  const finitos = Number.isFinite(a) && Number.isFinite(b);
  return COMPARA[op](a, b, finitos ? Math.abs(a - b) <= margen(a, b, sinUnidades) : a === b);
}

export function comparaMagnitudes(op: OpComparacion, a: Quantity, b: Quantity): boolean {
  if (!dimEq(a.dim, b.dim, true)) {
    throw new ErrorDimensional(`No se puede comparar ${descrita(a)} con ${descrita(b)}.`);
  }
  return comparaNumeros(op, a.si, b.si, a.isDimensionless());
}

function sinOrden(op: OpComparacion, a: Valor, b: Valor): EvalError {
  if (isConjunto(a) && isConjunto(b)) {
    return new EvalError(
      'Dos conjuntos no son «mayor» ni «menor»: se comparan con ⊂ (contenido), ⊆ (contenido o igual), = o ≠.',
    );
  }
  return new EvalError(
    `«${SIGNO[op] ?? op}» compara números; ${tipo(isQuantity(a) ? b : a)} solo se compara con = o ≠.`,
  );
}

function comparaValores(op: OpComparacion, a: Valor, b: Valor): boolean {
  for (const v of [a, b]) if (isFn(v)) throw sinArgumento(v);
  if (!isQuantity(a) || !isQuantity(b)) {
    if (op === '=') return mismoElemento(a, b);
    if (op === '!=') return !mismoElemento(a, b);
    throw sinOrden(op, a, b);
  }
  return comparaMagnitudes(op, a, b);
}

/** One side of a comparison; a text may stand there. */
function lado(nodo: NodoCmp['left'], ambito: Ambito | null, ctx: Contexto): Valor {
  const antes = ctx.textoEn;
  ctx.textoEn = (ctx.depth ?? 0) + 1;
  try {
    return evaluate(nodo, ambito, ctx);
  } finally {
    ctx.textoEn = antes;
  }
}

export const ORDEN: ReadonlySet<OpComparacion> = new Set(['<', '>', '<=', '>=']);

/** The value of a comparison. Written in a row they hold together: 0 < x < 5 is 0 < x and x < 5. */
export function compare(nodo: NodoCmp, ambito: Ambito | null, ctx: Contexto): Bool {
  const { op, left, right } = nodo;
  if (left.type === 'cmp' && ORDEN.has(left.op) && ORDEN.has(op)) {
    const primera = compare(left, ambito, ctx).bool;
    return new Bool(comparaValores(op, lado(left.right, ambito, ctx), lado(right, ambito, ctx)) && primera);
  }
  return new Bool(comparaValores(op, lado(left, ambito, ctx), lado(right, ambito, ctx)));
}
