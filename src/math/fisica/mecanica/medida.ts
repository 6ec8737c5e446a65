import { coma } from '../../../core/comun/texto';
import type { CorridaRk4 } from './rk4';

/** How finely a motion is integrated and kept. */
export interface Finura {
  /** The fastest angular rate of the motion. */
  Om: number;
  /** Steps as parts of 1/Om, and how many at most. */
  paso: number;
  pasosMax: number;
  /** States that are kept, likewise. */
  muestra: number;
}

/** The longest step and the number of states for a duration: a long one makes the step coarser, not the run longer. */
export function mide(tf: number, { Om, paso, pasosMax, muestra }: Finura): { hmax: number; n: number } {
  const hmax = Math.min(1e-3, paso / Om);
  return {
    hmax: tf / hmax > pasosMax ? tf / pasosMax : hmax,
    n: Math.min(20_000, Math.max(600, Math.ceil((tf * Om) / muestra))),
  };
}

/** What a run tells the user about itself; one that left the numbers fails. */
export function avisosDe({ explota, deriva }: CorridaRk4): string[] {
  if (explota) throw new Error('La cuenta se salió de los números: revisa los datos.');
  if (!(deriva > 1e-6)) return [];
  const error = coma(String(Number((100 * deriva).toPrecision(2))));
  return [`La integración numérica acumula un error de energía de ${error} %: reduce la duración para cifras exactas.`];
}
