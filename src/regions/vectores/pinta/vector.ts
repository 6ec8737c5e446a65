import type { Lectura } from '../../../math/vectores/base/modelo';
import { TarjetaVector as T } from '../../../math/vectores/tarjeta';
import { conUnidad } from '../../../math/vectores/tarjeta/polar';

/** Width of an arrow that has none of its own. */
export const GROSOR = 2.8;

/** Dash patterns by the name that a vector keeps. */
export const TRAZOS: Readonly<Record<string, readonly number[] | null>> = {
  continuo: null,
  rayas: [9, 6],
  puntos: [2, 5],
};

/** «5 N»: what stands behind a name. */
export const valorCorto = (r: Lectura | null): string => (r?.ok ? conUnidad(T.coma(r.modulo, 2), r.unidad) : '');
