/*
 * Puts a controlled source into words for the card. A table says, for each of its four types,
 * which magnitude goes out, which one is measured and how the gain is called; `dependiente` builds
 * the equation and the explanation of the control from that entry, and gives null for a type
 * without one.
 */
import { fichaDe } from '../../../datos/piezas-circuito';
import type { TipoPieza } from '../comun/tipos';

export interface Dependiente {
  /** Of its gain. */
  letra: string;
  nombre: string;
  /**
   * Empty when the source gives the same magnitude that it measures, as the gain is then a pure
   * ratio.
   */
  unidad: string;
  /** What it gives, and what it measures. */
  sale: 'V' | 'I';
  mide: 'V' | 'I';
}

export const DEPENDIENTE: { readonly [T in TipoPieza]?: Dependiente } = {
  VCVS: { letra: 'k', nombre: 'ganancia de tensión', unidad: '', sale: 'V', mide: 'V' },
  VCCS: { letra: 'g', nombre: 'transconductancia', unidad: 'S', sale: 'I', mide: 'V' },
  CCVS: { letra: 'r', nombre: 'transresistencia', unidad: 'Ω', sale: 'V', mide: 'I' },
  CCCS: { letra: 'β', nombre: 'ganancia de corriente', unidad: '', sale: 'I', mide: 'I' },
};

/** What a dependent source does, in words. */
export function dependiente(
  tipo: TipoPieza,
  valorLegible: string,
  control: string,
): (Dependiente & { ecuacion: string; control: string }) | null {
  const d = DEPENDIENTE[tipo];
  if (!d) return null;
  const x = `${d.mide}ₓ`;
  const dicho =
    d.mide === 'V'
      ? `${x} es la tensión de ${control}: V(+) − V(−) entre los signos que se marcan sobre ella.`
      : `${x} es la corriente de ${control}, en el sentido de la flecha que se marca sobre ella.`;
  // Without a value the letter of the gain takes its place: a CCCS reads «I = β·Iₓ».
  return {
    ...d,
    ecuacion: `${d.sale} = ${valorLegible || d.letra}·${x}`,
    control: control ? dicho : 'Falta la pieza que la controla: elíjala en «controla».',
  };
}

/** The unit in which a part is worth something. */
export const unidadDe = (tipo: TipoPieza): string => fichaDe(tipo).unidad;
