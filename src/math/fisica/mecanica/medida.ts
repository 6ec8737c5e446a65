import { numEs } from '../../../core/comun/texto';
import { exige } from './numerico';
import type { CorridaRk4 } from './rk4';

/** How finely a motion is integrated and kept. */
export interface Finura {
  /** The fastest angular rate of the motion. */
  Om: number;
  /** Om is only a bound, which the motion may never come near. */
  cota?: true;
  /** Steps as parts of 1/Om, and how many at most. */
  paso: number;
  pasosMax: number;
  /** States that are kept, likewise. */
  muestra: number;
}

/** Radians in a step with which nothing is left of a motion; the sines of such angles take seconds besides. */
const PASO_INUTIL = Math.PI;

/**
 * The longest step and the number of states for a duration: a long one makes the step coarser, not the run longer. One that no
 * step could follow is refused.
 */
export function mide(tf: number, { Om, cota, paso, pasosMax, muestra }: Finura): { hmax: number; n: number } {
  const hmax = Math.max(Math.min(1e-3, paso / Om), tf / pasosMax);
  exige(cota || hmax * Om < PASO_INUTIL, 'Se mueve demasiadas veces en ese tiempo para seguirlo: acorta la duración.');
  return {
    hmax,
    n: Math.min(20_000, Math.max(600, Math.ceil((tf * Om) / muestra))),
  };
}

/** What a run tells the user about itself; one that left the numbers fails. */
export function avisosDe({ explota, deriva }: CorridaRk4): string[] {
  if (explota) throw new Error('La cuenta se salió de los números: revisa los datos.');
  if (!(deriva > 1e-6)) return [];
  return [
    `La integración numérica acumula un error de energía de ${numEs(100 * deriva, 2)} %: reduce la duración para cifras exactas.`,
  ];
}
