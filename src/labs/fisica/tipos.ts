import type { Modelo } from '../../math/fisica/mecanica';
import type { AnimLab, GraficaLab, ResultadoLab, Ventana } from '../../regions/lab/tipos';
import type { FisicaLab } from '.';

/**
 * The colours of a motion by what they stand for: the body; what goes with it; velocity; acceleration; weight; what stands
 * out, such as a tension or a stop; ink; the ground.
 */
export type Tinta = Record<'a' | 's' | 'v' | 'ac' | 'f' | 'w' | 'tinta' | 'suelo', string>;

/** What a tab hands over: a motion, its drawing and what is written about it. */
export interface Piezas extends Pick<ResultadoLab, 'resultados' | 'pasos' | 'nota' | 'tabla' | 'opcionesPlano'> {
  mod: Pick<Modelo<unknown>, 'tf' | 'avisos'>;
  estaticos: NonNullable<AnimLab['estaticos']>;
  moviles: AnimLab['moviles'];
  lectura: NonNullable<AnimLab['lectura']>;
  vista: Ventana;
  graf: GraficaLab;
  /** Beside what the model itself warns of. */
  aviso?: string | false | null | undefined;
}

/** A tab: what it reads from the laboratory's fields, drawn in these colours. */
export type Pestana = (lab: FisicaLab, T: Tinta) => ResultadoLab;
