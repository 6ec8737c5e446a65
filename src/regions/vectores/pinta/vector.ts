import { TarjetaVector as T } from '../../../math/tarjeta-vector';
import { conUnidad } from '../../../math/tarjeta-vector/polar';
import type { Lectura } from '../../../math/vectores/modelo';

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
