import { sinRastro } from '../../comun/errores';
import type { Nodo } from '../../lenguaje/tipos';
import { SIN_DIMENSION } from '../../unidades/dimension';
import { scalar } from '../../unidades/magnitud';
import { Quantity, type Unit } from '../../unidades/tipos';
import type { Ambito, Contexto } from '../contexto';
import { evaluate } from '../despacho';
import { isQuantity, type Valor } from '../valores';
import { Compilador, type Taller } from './compila';
import type { Pieza } from './pieza';

/** Places that a function may need besides its arguments. */
const MAX_PUESTOS = 64;

export type FuncionReal = (...v: number[]) => number;

/**
 * An expression as a function of its local names: the SI numbers that `evaluate` gives, many times faster, and NaN where
 * it gives no real number. The sheet's names are read once. A local name that has a unit takes its numbers in it. Null
 * when something in the expression is beyond it; then only `evaluate` serves.
 */
export function compilaReal(
  expr: Nodo,
  locales: readonly string[],
  ambito: Ambito | null,
  ctx: Contexto = {},
  unidades: Readonly<Record<string, Unit>> = {},
): FuncionReal | null {
  const clases = locales.map((n) => (Object.hasOwn(unidades, n) ? unidades[n]! : null));
  if (clases.some((u) => u?.offset)) return null;
  const taller: Taller = { ctx, duda: { hay: false }, puestos: 0 };
  let pieza: Pieza;
  try {
    const sitios = new Map<string, Pieza>();
    const c = new Compilador(taller, ambito, sitios);
    for (const [i, n] of locales.entries()) {
      sitios.set(n, c.pone({ dim: clases[i]?.dim ?? SIN_DIMENSION, desnuda: !clases[i] }));
    }
    pieza = c.pieza(expr);
  } catch {
    // whatever failed, the evaluator tells it better
    return null;
  }
  if (taller.puestos > MAX_PUESTOS) return null;

  const valores: Valor[] = [];
  const conValores: Ambito = {
    get: (n) => valores[locales.indexOf(n)] ?? ambito?.get(n),
    isLocal: (n) => locales.includes(n) || (ambito?.isLocal?.(n) ?? false),
    hint: (n) => ambito?.hint?.(n),
  };
  const despacio = (v: Float64Array): number => {
    taller.duda.hay = false;
    for (const [i, u] of clases.entries()) valores[i] = u ? new Quantity(v[i]!, u.dim, u) : scalar(v[i]!);
    try {
      const r = sinRastro(() => evaluate(expr, conValores, { ...ctx, depth: 0, avisos: undefined }));
      return isQuantity(r) ? r.si : Number.NaN;
    } catch {
      return Number.NaN;
    }
  };

  const { duda } = taller;
  const { f } = pieza;
  const puestos = new Float64Array(taller.puestos);
  const factores = clases.map((u) => u?.factor ?? 1);
  const corre = (): number => {
    const y = f(puestos);
    return duda.hay ? despacio(puestos) : y;
  };
  const [k = 1, l = 1] = factores;
  // thousands of points a frame: no list is made of one or two numbers
  if (locales.length === 1) {
    return (x) => {
      puestos[0] = x! * k;
      return corre();
    };
  }
  if (locales.length === 2) {
    return (x, y) => {
      puestos[0] = x! * k;
      puestos[1] = y! * l;
      return corre();
    };
  }
  return (...v) => {
    for (let i = 0; i < factores.length; i++) puestos[i] = v[i]! * factores[i]!;
    return corre();
  };
}
