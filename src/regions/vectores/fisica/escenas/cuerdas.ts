/*
 * Draws the ceiling, the ropes that run from the knot along the tensions, and what hangs from
 * them. A tension that points upwards gets a rope up to the ceiling, another one a rope with a box
 * at its end. The ceiling's height therefore has to be settled first, and the knot is drawn last
 * to cover the joints.
 */
import type { P2 } from '../../../../kits/plano/tipos';
import type { Cuadro } from '../cuadro';
import { largoDe } from '../fuerzas';
import { enPx, type Lienzo, segun } from '../pinta/lienzo';
import { achurado, disco, figura, raya } from '../pinta/trazos';

const LUCES = ['#ef4444', '#f59e0b', '#22c55e'];

/**
 * The point given is the middle of the top edge, where the rope arrives.
 */
const caja = ([x, y]: P2, w: number, h: number): P2[] => [
  [x - w / 2, y],
  [x + w / 2, y],
  [x + w / 2, y + h],
  [x - w / 2, y + h],
];

/** Ropes that meet at a knot under a ceiling. */
export function escenaCuerdas(l: Lienzo, q: Cuadro): void {
  const { caja: marco, sy } = l.M;
  const P = enPx(l, q.centro);
  const tensiones = q.lista.filter((x) => x.papel === 'T' && largoDe(x.comps) > 0);
  const puntas = tensiones.filter((x) => x.comps[1] > 0).map((x) => P[1] - x.comps[1] * q.kF * sy - 22);
  // The ceiling rises from 22 px below the frame to keep 22 px over the highest tip, but stops 6
  // px below the frame.
  const techo = Math.max(marco.y0 + 6, Math.min(marco.y0 + 22, ...puntas));
  const [a, b]: [P2, P2] = [
    [marco.x0 + 10, techo],
    [marco.x1 - 10, techo],
  ];
  raya(l, [a, b], { color: segun(l, '#334155', '#cbd5e1'), ancho: 2.4 });
  achurado(l, a, b, segun(l, 'rgba(51,65,85,0.45)', 'rgba(203,213,225,0.5)'), true);
  const cuerda = { color: segun(l, '#6b4f2a', '#e2e8f0'), ancho: 2.2 };
  const borde = segun(l, '#1e3a8a', '#93c5fd');
  for (const { comps } of tensiones) {
    const largo = largoDe(comps);
    const [ux, uy] = [comps[0] / largo, -comps[1] / largo];
    // The limit keeps a level rope from being divided by almost 0. With the knot at y 300, the
    // ceiling at 22 and a direction of (0.6, -0.8), t is 347.5 and the rope ends 208.5 px to the
    // right.
    if (-uy > 1e-9) {
      const t = (techo - P[1]) / uy;
      raya(l, [P, [P[0] + t * ux, techo]], cuerda);
      continue;
    }
    // What hangs from it stands clear of the arrow.
    const t = Math.max(70, largo * q.kF * sy + 12);
    const fin: P2 = [P[0] + t * ux, P[1] + t * uy];
    raya(l, [P, fin], cuerda);
    figura(l, caja(fin, 40, 30), segun(l, 'rgba(191,219,254,0.9)', 'rgba(96,165,250,0.18)'), borde, 1.4);
  }
  if (q.fisica.plantilla === 'semaforo') {
    const cabeza: P2 = [P[0], P[1] + 30];
    raya(l, [P, cabeza], cuerda);
    figura(l, caja(cabeza, 30, 64), segun(l, '#334155', '#3b4a5e'));
    // The lights are centred 11, 32 and 53 px down a head 64 px high.
    for (const [i, luz] of LUCES.entries()) disco(l, [P[0], cabeza[1] + 11 + 21 * i], 7, luz);
  }
  disco(l, P, 4.5, segun(l, '#334155', '#e2e8f0'));
}
