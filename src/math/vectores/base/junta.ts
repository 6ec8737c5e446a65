/*
 * Brings the components of one vector, already read as magnitudes in SI, under a single dimension
 * and unit. juntaComponentes picks one of them as the reference, compares the others with it, and
 * throws the sentence built by otraMagnitud when one does not fit.
 */
import { bonito } from '../../../core/unidades/rotulo';
import type { Dim, Unit } from '../../../core/unidades/tipos';
import { dimCero, dimEnPalabras, mismaDim } from './dimension';
import type { Magnitud } from './magnitud';

export interface Juntadas {
  /** In SI units. */
  comps: number[];
  dim: Dim | null;
  /** The unit to show them in. */
  unit: Unit | null;
}

export const textoDe = (unit: Unit | null): string => bonito(unit?.texto ?? '');

function otraMagnitud(una: Magnitud, suTexto: string, otra: Magnitud, texto: string): Error {
  const unidad = textoDe(una.unit);
  const enQue = dimEnPalabras(una.dim, unidad);
  const resto = dimCero(otra.dim)
    ? `es un número sin unidad. Si «${texto}» también va ${enQue}, escriba su unidad${unidad ? ` (por ejemplo «${texto} ${unidad}»)` : ''}.`
    : `está ${dimEnPalabras(otra.dim, textoDe(otra.unit))}. Una flecha no puede medir una magnitud en un eje y otra distinta en el otro. Escriba todas en la misma clase de unidad (por ejemplo 3 N, 4 N).`;
  return new Error(
    `Las componentes de un vector tienen que ser de la misma magnitud física, y aquí «${suTexto}» está ${enQue} y «${texto}» ${resto}`,
  );
}

/** The components of one vector: all of one magnitude, where a bare 0 goes with any. */
export function juntaComponentes(
  mags: readonly Magnitud[],
  textos: readonly string[],
  unidadComun: Unit | null = null,
): Juntadas {
  // A bare 0 cannot be the reference: in «0, 4 m» it is the 4 m. If no component has a dimension,
  // one with a unit such as rad serves, and with neither k is −1 and there is no reference.
  const conDim = mags.findIndex((m) => !dimCero(m.dim) && (m.si !== 0 || m.unit));
  const k = conDim >= 0 ? conDim : mags.findIndex((m) => m.unit);
  const referencia = mags[k] ?? null;
  for (const [i, m] of mags.entries()) {
    // In «3, 4 N» the reference is 4 N, so the 3 is the one refused, although it comes first.
    if ((m.si === 0 && dimCero(m.dim)) || mismaDim(m.dim, referencia?.dim ?? null)) continue;
    throw otraMagnitud(referencia ?? m, textos[Math.max(k, 0)]!, m, textos[i]!);
  }
  return {
    comps: mags.map((m) => m.si),
    dim: referencia?.dim ?? unidadComun?.dim ?? null,
    unit: unidadComun ?? referencia?.unit ?? null,
  };
}
