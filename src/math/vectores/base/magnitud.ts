import { isComplex, isMatrix, isQuantity, type Valor } from '../../../core/evaluador/valores';
import type { Dim, Unit } from '../../../core/unidades/tipos';
import { valor } from '../../formulas/lectura-llana';
import { oNada, unidadDe } from './dimension';
import { conPunto } from './texto';
import type { OpLectura } from './tipos';

/** A real number with its dimension. */
export interface Magnitud {
  /** In SI units. */
  si: number;
  dim: Dim | null;
  /** The unit it was written in. */
  unit: Unit | null;
  /** The unit stands beside the number, and does not come from the sheet. */
  escrita?: true;
}

export const escalar = (si: number): Magnitud => ({ si, dim: null, unit: null });

const enUnidad = (n: number, unit: Unit): Magnitud => ({ si: n * unit.factor, dim: oNada(unit.dim), unit });

/** What an evaluator gave, as a magnitude. `quien` is its text in messages. */
export function aMagnitud(v: Valor | number, quien: string): Magnitud {
  if (typeof v === 'number') return escalar(v);
  if (isComplex(v)) {
    if (Math.abs(v.im) > 1e-12 * Math.max(1, Math.abs(v.re))) {
      throw new Error(`«${quien}» es un número complejo: una componente de un vector tiene que ser real.`);
    }
    return { si: v.re, dim: oNada(v.dim), unit: v.unit };
  }
  if (!isQuantity(v)) throw new Error(`«${quien}» no da un número.`);
  return { si: v.si, dim: oNada(v.dim), unit: v.unit?.texto ? v.unit : null };
}

const NUMERO = /^([+-]?(?:\d+\.?\d*|\.\d+)(?:e[+-]?\d+)?)\s*(.*)$/is;
const COMO_UNIDAD = /^[A-Za-zµΩ°'"%][A-Za-zµΩ°'"%\d·*/^²³⁻¹() -]*$/;

function evaluada(texto: string, { evalua = (t, unidad) => valor(t, { unidad }) }: OpLectura, enQue?: string) {
  try {
    return evalua(texto, enQue);
  } catch (error) {
    const porque = error instanceof Error ? error.message : '';
    throw new Error(`«${texto}» no se entiende como número${porque ? `: ${porque}` : '.'}`, { cause: error });
  }
}

/**
 * A number with its unit, or an expression that gives one. Every comma is a decimal one: a list is cut before. A number
 * followed by a unit is in that unit, whatever the sheet calls so. `enQue`: what a bare number counts in there.
 */
export function leeMagnitud(escrito: string, op: OpLectura = {}, enQue?: string): Magnitud {
  const texto = conPunto(escrito).trim();
  if (!texto) throw new Error('Falta un número.');
  const [, numero, detras = ''] = NUMERO.exec(texto) ?? [];
  if (numero !== undefined) {
    if (!detras) return escalar(Number(numero));
    const unit = COMO_UNIDAD.test(detras) ? unidadDe(detras) : null;
    if (unit?.offset) {
      throw new Error(
        `«${escrito}»: una temperatura en °C o °F no es la componente de un vector (su cero está desplazado). Escríbala en K.`,
      );
    }
    if (unit) return { ...enUnidad(Number(numero), unit), escrita: true };
  }
  const v = evaluada(texto, op, enQue);
  if (typeof v !== 'number' && isMatrix(v)) {
    throw new Error(`«${escrito}» es un vector o una matriz, y aquí va un número.`);
  }
  return aMagnitud(v, escrito);
}
