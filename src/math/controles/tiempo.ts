import { decimalesDe } from './numeros';
import type { ConTiempo } from './tipos';

type Reloj = Pick<ConTiempo, 'min' | 'max' | 'alFinal'>;

/** The instant after some time. `fin`: it reached the end and stops; `vuelta`: it began again. */
export function tiempoAvanza(it: Reloj, t: number, dt: number): { t: number; fin: boolean; vuelta: boolean } {
  const ahora = t + (dt > 0 && Number.isFinite(dt) ? dt : 0);
  const largo = it.max - it.min;
  if (ahora < it.max) return { t: ahora, fin: false, vuelta: false };
  if (it.alFinal !== 'bucle' || !(largo > 0)) return { t: it.max, fin: true, vuelta: false };
  return { t: it.min + ((((ahora - it.min) % largo) + largo) % largo), fin: false, vuelta: true };
}

/** Pressed at the end, it plays from the beginning. */
export const tiempoArranque = (it: Reloj, t: number): number => (t >= it.max || !(t >= it.min) ? it.min : t);

/** The instant as its field shows it: one decimal more than the step. */
export const instanteVisto = ({ valor, paso }: Pick<ConTiempo, 'valor' | 'paso'>): number =>
  Number(valor.toFixed(Math.min(10, decimalesDe(paso) + 1)));
