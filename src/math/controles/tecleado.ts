import type { Ambito } from '../../core/evaluador/contexto';
import { isNumber, isQuantity } from '../../core/evaluador/valores';
import { format } from '../../core/unidades/formato';
import { leeNumero, valor } from '../formulas/lectura-llana';
import { num, redondea } from './numeros';

/** What somebody typed for a control that counts in a unit: 2,5, π/6, √2, 30 cm. NaN when it is no such number. */
export function numeroTecleado(texto: string, unidad = '', ambito: Ambito | null = null): number {
  const llano = num(texto, Number.NaN);
  if (!Number.isNaN(llano) || !texto.trim()) return llano;
  if (unidad) {
    const leido = leeNumero(texto, { unidad, ambito });
    return leido.ok ? redondea(leido.n) : Number.NaN;
  }
  try {
    const v = valor(texto, { ambito });
    return isNumber(v) && Number.isFinite(v.si) ? redondea(v.si) : Number.NaN;
  } catch {
    return Number.NaN;
  }
}

export interface CantidadTecleada {
  value: number;
  unit: string;
}

/**
 * The quantity that a text is worth below a sheet: «2 h 30 min» is 2,5 h. A number alone, as ½, counts in the control's
 * unit. Throws a sentence that says what to write.
 */
export function cantidadTecleada(texto: string, ambito: Ambito, unidad = ''): CantidadTecleada {
  const v = valor(texto, { ambito, unidad });
  if (!isQuantity(v) || !Number.isFinite(v.si)) throw new Error(`«${texto}» no es un número.`);
  const { valor: value, unidadCruda } = format(v);
  return { value: redondea(value), unit: unidadCruda || unidad };
}
