import { acota } from '../../../kits/comun';
import { FRACCIONES, MED, positivo } from './medidas';
import type { Tramo } from './tramos';

export interface TramoSentido extends Tramo {
  /** Where on the span the arrow should go; its middle when absent. */
  f?: number;
  /** The shortest span that gets one. */
  minimo?: number;
}

export interface Circulo {
  x: number;
  y: number;
  r: number;
}

export interface FlechaPuesta {
  x: number;
  y: number;
  ux: number;
  uy: number;
  f: number;
  /** Which span it stands on. */
  i: number;
}

/** Places an arrow on each span that is long enough, apart from the others and from what is reserved. */
export function colocaSentidos(
  tramos: readonly TramoSentido[],
  reservados: readonly Circulo[] = [],
  o: { minimo?: number; separa?: number } = {},
): FlechaPuesta[] {
  const separa = positivo(o.separa, MED.sentidoSepara);
  const puestas: FlechaPuesta[] = [];
  const libre = (x: number, y: number): boolean =>
    puestas.every((p) => Math.hypot(p.x - x, p.y - y) >= separa) &&
    reservados.every((c) => Math.hypot(c.x - x, c.y - y) >= c.r);
  tramos.forEach((t, i) => {
    const dx = t.bx - t.ax;
    const dy = t.by - t.ay;
    const largo = Math.hypot(dx, dy);
    if (!(largo >= positivo(t.minimo, positivo(o.minimo, MED.sentidoMinimo)))) return;
    const f0 = t.f !== undefined && t.f > 0 && t.f < 1 ? t.f : 0.5;
    const sitios = FRACCIONES.map((f) => acota(f0 + (f - 0.5), 0.12, 0.88));
    // A crowded arrow says more than none.
    const f = sitios.find((s) => libre(t.ax + dx * s, t.ay + dy * s)) ?? f0;
    puestas.push({ x: t.ax + dx * f, y: t.ay + dy * f, ux: dx / largo, uy: dy / largo, f, i });
  });
  return puestas;
}
