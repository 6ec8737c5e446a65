import type { Ambito, Contexto } from '../../../core/evaluador/contexto';
import type { FuncionReal } from '../../../core/evaluador/real';
import type { Valor } from '../../../core/evaluador/valores';
import { isQuantity } from '../../../core/evaluador/valores';
import type { Nodo, Sentencia } from '../../../core/lenguaje/tipos';
import { dimIsZero } from '../../../core/unidades/dimension';
import { motivoDe } from '../../../kits/comun';
import {
  compruebaLlamadas,
  enSuUnidad,
  type Hoja,
  hojaDe,
  lee,
  partirLista,
  soloConPunto,
  valor,
} from '../../../math/formulas/lectura-llana';
import { hazFuncion } from './funcion';
import { aNumero, dentroDelTope } from './numero';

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

const LLANO = /^[+-]?(?:\d+\.?\d*|\.\d+)(?:e[+-]?\d+)?$/i;

/** Labels such as «θ (°)» say in what their bare numbers count. */
const unidadDeRotulo = (rot: string): string | undefined => (/\(°\)\s*$/.test(rot) ? '°' : undefined);

export const evalua = (texto: string, { ambito, ctx, hoja = hojaDe(ambito) }: Sitio): Valor =>
  valor(texto, { ambito, ctx, hoja });

/** The field's number; null when it is empty. A quantity comes in the field's unit, else in SI. */
export function numero({ texto, rot }: Leido, sitio: Sitio, unidad = unidadDeRotulo(rot)): number | null {
  const escrito = texto.trim();
  if (!escrito) return null;
  if (LLANO.test(escrito)) return dentroDelTope(Number(escrito), rot);
  const n = enCampo(rot, () => {
    soloConPunto(escrito);
    const v = evalua(escrito, sitio);
    const conUnidad = unidad !== undefined && isQuantity(v) && !(dimIsZero(v.dim) && !v.unit?.texto);
    return conUnidad ? enSuUnidad(v, unidad) : aNumero(v);
  });
  if (!Number.isFinite(n)) throw new Error(`«${rot}» no da un número real.`);
  return dentroDelTope(n, rot);
}

/** What a calculation leaves of a whole number: 0.1·30 is 3. */
const CASI = 1e-9;

export function entero(campo: Leido, sitio: Sitio): number | null {
  const n = numero(campo, sitio);
  if (n === null) return null;
  const cerca = Math.round(n);
  if (Math.abs(n - cerca) > CASI * Math.max(1, Math.abs(n))) {
    throw new Error(`«${campo.rot}» tiene que ser un número entero.`);
  }
  return cerca + 0;
}

export const lista = ({ texto }: Leido, sitio: Sitio): number[] =>
  partirLista(texto).map((item) => {
    const n = LLANO.test(item) ? Number(item) : aNumero(evalua(item, sitio));
    if (!Number.isFinite(n)) throw new Error(`«${item}» no es un número.`);
    return dentroDelTope(n, item);
  });

/** «y = x²» is x². */
function expresionDe(s: Sentencia): Nodo | null {
  if (s.type === 'empty') return null;
  if (s.type !== 'equation') return s.expr;
  if (s.left.type === 'id' || s.left.type === 'call') return s.right;
  throw new Error('Escribe una expresión, sin el signo «=».');
}

/** The field's expression as a function of names of its own, which win over those of the sheet. */
export function funcion({ texto, rot }: Leido, variables: readonly string[], sitio: Sitio): FuncionReal {
  if (!texto.trim()) throw falta(rot);
  const suya = sitio.hoja ?? hojaDe(sitio.ambito);
  const hoja: Hoja = {
    isFunction: (n) => !variables.includes(n) && (suya.isFunction?.(n) ?? false),
    esVariable: (n) => variables.includes(n) || (suya.esVariable?.(n) ?? false),
  };
  const expr = enCampo(rot, () => {
    compruebaLlamadas(texto, variables, hoja);
    return expresionDe(lee(texto, hoja));
  });
  if (!expr) throw new Error(`«${rot}» está vacío.`);
  return hazFuncion(expr, variables, sitio);
}

/** Null stands for an empty field, which only some may be. */
export function exige<T>(valor: T | null, { rot }: Leido, opcional: boolean): T | null {
  if (valor === null && !opcional) throw falta(rot);
  return valor;
}
