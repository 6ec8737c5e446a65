import type { Dim, Unit } from '../../../../core/unidades/tipos';
import { modulo, redondo } from '../aritmetica';
import { oNada, unidadDe } from '../dimension';
import { type Direccion, direccion, type SinDireccion } from '../direccion';
import { conU, legible, parTex, tex, unidadTex, vTex } from '../escribe';
import type { LecturaVector, PasoOperacion } from '../tipos';

/** What every operation answers; each adds its own fields. */
export interface Salida {
  pasos: PasoOperacion[];
  legible: string;
  avisos?: string[];
}

export interface ValorDeVector {
  /** The same list twice: components in SI. */
  resultado: number[];
  comps: number[];
  valores: number[];
  n: number;
  dim: Dim | null;
  unidad: string;
  unit: Unit | null;
  legible: string;
  /** In SI. */
  modulo: number;
  /** Of plane vectors. */
  direccion?: Direccion | SinDireccion;
}

export interface ValorDeEscalar {
  /** In SI. */
  resultado: number;
  /** In the unit that `unidad` names. */
  valor: number;
  unidad: string;
  dim: Dim | null;
  legible: string;
}

export const enU = (x: number, unit: Unit | null): number => redondo(x / (unit?.factor ?? 1));

export function resVector(si: readonly number[], dim: Dim | null, unit: Unit | null, unidad: string): ValorDeVector {
  const comps = si.map((x) => x + 0);
  const valores = comps.map((x) => enU(x, unit));
  return {
    resultado: comps,
    comps,
    valores,
    n: comps.length,
    dim: oNada(dim),
    unidad,
    unit,
    legible: legible(valores, unidad),
    modulo: modulo(comps),
    ...(comps.length === 2 && { direccion: direccion(comps) }),
  };
}

export function resEscalar(si: number, dim: Dim | null, unidad: string): ValorDeEscalar {
  const valor = enU(si, unidadDe(unidad));
  return { resultado: si, valor, unidad, dim: oNada(dim), legible: conU(valor, unidad) };
}

/** A vector's length in the unit in which it was written. */
export const suModulo = (v: LecturaVector): number => enU(modulo(v.comps), v.unit);

// Pieces of formulas that several operations write.

export const barras = (t: string): string => `\\left|${t}\\right|`;

export const raizDeCuadrados = (valores: readonly number[], cifras?: number): string =>
  `\\sqrt{${valores.map((x) => `\\left(${tex(x, cifras)}\\right)^{2}`).join(' + ')}}`;

export const conUTex = (x: number, unidad: string): string => `${tex(x)}${unidadTex(unidad)}`;
export const vectorTex = (valores: readonly number[], unidad: string): string => `${vTex(valores)}${unidadTex(unidad)}`;

/** a₁·b₁ + a₂·b₂, with signs in parentheses. */
export const puntoTex = (a: readonly number[], b: readonly number[]): string =>
  a.map((x, i) => `${parTex(x)} \\cdot ${parTex(b[i]!)}`).join(' + ');
