import type { Ambito, Contexto } from '../../../core/evaluador/contexto';
import type { FuncionReal } from '../../../core/evaluador/real';
import { isQuantity, type Valor } from '../../../core/evaluador/valores';
import { conLocales } from '../../../core/grafo/ambito';
import type { Nodo, Sentencia } from '../../../core/lenguaje/tipos';
import { scalar } from '../../../core/unidades/magnitud';
import { motivoDe } from '../../../kits/comun';
import { deCodigo } from '../../../math/circuito/valor/normaliza';
import {
  compruebaLlamadas,
  type Hoja,
  hojaDe,
  leeMedidas,
  leeNumero,
  nombresDeFormula,
  numero as numeroLlano,
  partirLista,
  sinCabeza,
  valor,
} from '../../../math/formulas/lectura-llana';
import { hazFuncion } from './funcion';
import { dentroDelTope } from './numero';
import { queVale, sinValor } from './sueltos';

/** A field for its reader. */
export interface Leido {
  texto: string;
  /** The label as the user sees it now. */
  rot: string;
}

export interface Sitio {
  ambito: Ambito;
  ctx: Contexto;
  hoja?: Hoja;
}

/** What a reader cannot take is told with the field's label. */
function enCampo<T>(rot: string, fn: () => T): T {
  try {
    return fn();
  } catch (error) {
    throw new Error(`«${rot}»: ${motivoDe(error)}`, { cause: error });
  }
}

const falta = (rot: string): Error => new Error(`Falta «${rot}».`);

/** Labels such as «θ (°)» and «tolerancia (%)» say in what their bare numbers count. */
const unidadDeRotulo = (rot: string): string | undefined => /\(([°%])\)\s*$/.exec(rot)?.[1];

export const evalua = (texto: string, { ambito, ctx, hoja = hojaDe(ambito) }: Sitio): Valor =>
  valor(texto, { ambito, ctx, hoja });

/** A price as it is copied: «1000 €», «$ 250». */
const MONEDA = /^\s*[$€£]\s*(?=[\d.,+−-])|(?<=[\d.,])\s*[$€£]\s*$/;

/** Whose values are typed as they are printed on them, by the unit of the field: 4k7, 100n. */
const PIEZAS: Readonly<Record<string, string>> = { ohm: 'R', H: 'L', µF: 'C' };

/** The field's number; null when it is empty. A quantity comes in the field's unit, else in SI. */
export function numero(
  { texto, rot }: Leido,
  { ambito, ctx, hoja = hojaDe(ambito) }: Sitio,
  unidad = unidadDeRotulo(rot),
  entero = false,
): number | null {
  if (!texto.trim()) return null;
  const escrito = (unidad && deCodigo(texto, PIEZAS[unidad] ?? '')) || texto.replace(MONEDA, '');
  const leido = leeNumero(escrito, { ambito, ctx, hoja, rot, entero, ...(unidad && { unidad }) });
  if (!leido.ok) throw new Error(leido.error);
  return dentroDelTope(leido.n, rot);
}

export const entero = (campo: Leido, sitio: Sitio): number | null => numero(campo, sitio, undefined, true);

/** The numbers of a list; quantities come in the unit that is asked for, else in SI. */
export const lista = (
  { texto }: Leido,
  { ambito, ctx, hoja = hojaDe(ambito) }: Sitio,
  unidad?: string | undefined,
): number[] =>
  partirLista(texto).map((item) =>
    unidad
      ? numero({ texto: item, rot: item }, { ambito, ctx, hoja }, unidad)!
      : dentroDelTope(numeroLlano(item, { ambito, ctx, hoja }), item),
  );

/** The unit of the first item of a list that has one; empty for plain numbers, and for °C, whose 0 is not nothing. */
export function unidadDeLista({ texto }: Leido, { ambito, ctx, hoja = hojaDe(ambito) }: Sitio): string {
  for (const item of partirLista(texto)) {
    if (!/\p{L}|[%°Ω]/u.test(item)) continue;
    try {
      const v = valor(item, { ambito, ctx, hoja });
      if (isQuantity(v) && v.unit?.texto && !v.isDimensionless()) return v.unit.offset ? '' : v.unit.texto;
    } catch {
      // whoever reads the list tells what is wrong with the item
    }
  }
  return '';
}

/** «y = x²» is x², but «x = cos x» is an equation. */
function expresionDe(s: Sentencia, locales: readonly string[]): Nodo | null {
  if (s.type === 'empty') return null;
  if (s.type !== 'equation') return s.expr;
  if (s.left.type === 'id' && !locales.includes(s.left.name)) return s.right;
  throw new Error('Escribe una expresión, sin el signo «=».');
}

/**
 * The field's expression as a function of names of its own, which win over those of the sheet. `fijos` are more of them,
 * with a value each.
 */
export function funcion(
  { texto: escrito, rot }: Leido,
  variables: readonly string[],
  sitio: Sitio,
  fijos: Readonly<Record<string, number>> = {},
): FuncionReal {
  const texto = sinCabeza(escrito);
  if (!texto.trim()) throw falta(rot);
  const suya = sitio.hoja ?? hojaDe(sitio.ambito);
  // the sheet reads θ as «theta»
  const locales = [...variables, ...Object.keys(fijos)].map(nombresDeFormula);
  const hoja: Hoja = {
    isFunction: (n) => !locales.includes(n) && (suya.isFunction?.(n) ?? false),
    esVariable: (n) => locales.includes(n) || (suya.esVariable?.(n) ?? false),
  };
  const expr = enCampo(rot, () => {
    compruebaLlamadas(texto, locales, hoja);
    const suyos = Object.fromEntries(locales.map((n) => [n, scalar(1)]));
    return expresionDe(leeMedidas(texto, conLocales(sitio.ambito, suyos), hoja), locales);
  });
  if (!expr) throw new Error(`«${rot}» está vacío.`);
  const sueltos = sinValor(expr, locales, sitio);
  if (sueltos.length) throw new Error(`«${rot}»: ${queVale(sueltos, variables)}`);
  const f = hazFuncion(expr, locales, sitio);
  const valores = Object.values(fijos);
  return valores.length ? (...v) => f(...v, ...valores) : f;
}

/** Null stands for an empty field, which only some may be. */
export function exige<T>(valor: T | null, { rot }: Leido, opcional: boolean): T | null {
  if (valor === null && !opcional) throw falta(rot);
  return valor;
}
