import { acota } from '../../kits/comun';
import { ajustaPaso } from './numeros';
import type { ConPlano, ConRango } from './tipos';

export interface MueveRango {
  valor: number;
  valor2: number;
  /** Stopped at the other handle. */
  choca: boolean;
  /** Asked for a value beyond the ends. */
  fuera: boolean;
}

/** Moves one handle of a double range: 0 is «desde», 1 «hasta». They never cross. */
export function rangoPon(it: Omit<ConRango, 'inicial' | 'inicial2'>, cual: 0 | 1, v: number): MueveRango {
  const fuera = Number.isFinite(v) && (v < it.min || v > it.max);
  const nuevo = acota(ajustaPaso(v, it.min, it.paso), it.min, it.max);
  if (cual === 0) return { valor: Math.min(nuevo, it.valor2), valor2: it.valor2, choca: nuevo > it.valor2, fuera };
  return { valor: it.valor, valor2: Math.max(nuevo, it.valor), choca: nuevo < it.valor, fuera };
}

/** The point of a pad under a pointer, given as fractions of its width from the left and its height from the top. */
export function padDesdeFraccion(it: ConPlano, fx: number, fy: number): [x: number, y: number] {
  const eje = (f: number, min: number, max: number): number =>
    acota(ajustaPaso(min + acota(f, 0, 1) * (max - min), min, it.paso), min, max);
  return [eje(fx, it.xmin, it.xmax), eje(1 - fy, it.ymin, it.ymax)];
}
