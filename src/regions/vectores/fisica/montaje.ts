import type { P2 } from '../../../kits/plano/tipos';
import { esMontaje } from '../../../math/fisica/fuerzas/plantillas';
import { planoDoble, planoPolea } from '../../../math/fisica/montajes/planos';
import type { MontajeCuerdas } from '../../../math/fisica/montajes/tipos';
import { type Fuerzas, largoDe } from './fuerzas';

/** In units of the plane. */
export const MEDIDAS = { h: 0.72, r: 0.36, s: 4.2, sPolea: 4.5, hc: 0.6, L: 2.3 } as const;

export interface MontajePuesto {
  g: MontajeCuerdas;
  /** From the set-up to the plane. */
  mundo(q: P2): P2;
  ancla: P2;
}

/** Below the lowest block the floor leaves room for the longest weight. */
function caida({ lista }: Fuerzas, kF: number): number {
  const mayor = Math.max(0, ...lista.filter((x) => x.papel === 'w').map((x) => largoDe(x.comps) * kF));
  return Math.max(0.9, mayor - MEDIDAS.h + 0.5);
}

/** A rope set-up in its place on the plane; null when the region shows none. */
export function montajeDe(F: Fuerzas, kF: number): MontajePuesto | null {
  const { fisica } = F;
  if (!esMontaje(fisica)) return null;
  const { h, r, s, sPolea, hc, L } = MEDIDAS;
  const comun = { h, r, suelo: caida(F, kF), llanos: true };
  const g =
    fisica.plantilla === 'polea'
      ? planoPolea({ ...comun, theta: fisica.theta ?? 0, s: sPolea, hc, L })
      : planoDoble({ ...comun, theta1: fisica.theta ?? 0, theta2: fisica.theta2 ?? 0, s1: s, s2: s });
  if (!g.bloques) return null;
  const ancla = fisica.ancla ?? [0, 0];
  return { g, ancla, mundo: ([x, y]) => [ancla[0] + x, ancla[1] + y] };
}

/** All that is drawn of it. */
export function puntosDeMontaje({ g, mundo }: MontajePuesto): P2[] {
  const bloques = [...g.bloques, ...(g.colgante ? [g.colgante] : [])];
  return [...g.cuerpo, g.O, ...bloques.flatMap((b) => b.esquinas)].map(mundo);
}
