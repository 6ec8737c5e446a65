/*
 * Draws the blocks on their slopes, the pulley and the rope from a geometry that is already
 * computed. Points pass through `mundo` and then `enPx`, so the shapes are given in the set-up's
 * own coordinates. The order of drawing matters: the rope goes before the pulley and the blocks,
 * which lie over its ends, and the labels of the masses come last. The boxes of pulley, blocks and
 * labels are added to `l.cajas` along the way.
 */
import type { P2 } from '../../../../kits/plano/tipos';
import { coma } from '../../../../math/fisica/fuerzas/numeros';
import type { Bloque, MontajeCuerdas } from '../../../../math/fisica/montajes/tipos';
import type { Cuadro } from '../cuadro';
import { enPx, type Lienzo, segun } from '../pinta/lienzo';
import { achurado, anguloRotulado, disco, figura, raya, rotuloLlano } from '../pinta/trazos';

type Pon = (q: P2) => P2;

/**
 * Draws the wheel, an inner ring, the part of the rope that lies on it and the axle. Points on the
 * rope go through `pon`, while the radius is scaled by `sx` alone.
 */
function polea(l: Lienzo, pon: Pon, { O, r, arco }: MontajeCuerdas, cuerda: string): void {
  const tinta = segun(l, '#334155', '#cbd5e1');
  const c = pon(O);
  const R = r * l.M.sx;
  disco(l, c, R, l.papel, tinta, 1.8);
  l.ctx.save();
  l.ctx.beginPath();
  l.ctx.arc(...c, 0.62 * R, 0, 2 * Math.PI);
  l.ctx.strokeStyle = segun(l, 'rgba(51,65,85,0.45)', 'rgba(203,213,225,0.6)');
  l.ctx.lineWidth = 1;
  l.ctx.stroke();
  l.ctx.restore();
  // 25 points make 24 short pieces, from `desde` to `desde + barrido` with both ends included.
  const vuelta = Array.from({ length: 25 }, (_, i) => {
    const a = arco.desde + (arco.barrido * i) / 24;
    return pon([O[0] + r * Math.cos(a), O[1] + r * Math.sin(a)]);
  });
  raya(l, vuelta, { color: cuerda, ancho: 1.6, tal: true });
  disco(l, c, 2.6, tinta);
  l.cajas.push({ x0: c[0] - R, x1: c[0] + R, y0: c[1] - R, y1: c[1] + R });
}

/**
 * Writes the m off the centre of mass, 0.55 h along n and as much against u. For a hanging block
 * with u = [1, 0] and n = [0, 1] that is up and to the left.
 */
function masa(l: Lienzo, pon: Pon, { CM, u, n, h }: Pick<Bloque, 'CM' | 'u' | 'n' | 'h'>, sub: string): void {
  const k = 0.55 * h;
  const c = pon([CM[0] + k * (n[0] - u[0]), CM[1] + k * (n[1] - u[1])]);
  l.cajas.push(rotuloLlano(l, 'm', sub, c, segun(l, '#1e3a8a', '#93c5fd'), 12));
}

/** Blocks on their planes, joined by a rope over a pulley. */
export function escenaMontaje(l: Lienzo, q: Cuadro): void {
  const { montaje, fisica } = q;
  if (!montaje) return;
  const { g, mundo } = montaje;
  const pon: Pon = (p) => enPx(l, mundo(p));
  const cuerpo = g.cuerpo.map(pon);
  figura(l, cuerpo, segun(l, 'rgba(100,116,139,0.13)', 'rgba(148,163,184,0.16)'), segun(l, '#475569', '#cbd5e1'), 2);
  const base = cuerpo.map(([x]) => x);
  const suelo = pon([0, g.suelo])[1];
  // A hanging block needs more ground on the right, 60 px past the body instead of 24.
  const extremos: [P2, P2] = [
    [Math.min(...base) - 24, suelo],
    [Math.max(...base) + (g.colgante ? 60 : 24), suelo],
  ];
  raya(l, extremos, { color: segun(l, '#334155', '#cbd5e1'), ancho: 1.8 });
  achurado(l, ...extremos, segun(l, 'rgba(71,85,105,0.5)', 'rgba(203,213,225,0.5)'));
  for (const [i, { pie, cortada }] of g.faldas.entries()) {
    // The first slope takes `theta` and the second `theta2`; a flat one has no angle to show.
    const theta = (i ? fisica.theta2 : fisica.theta) ?? 0;
    if (!theta) continue;
    const v = pon(pie);
    const lado = i ? -1 : 1;
    // A slope that ends in the air needs the level line to measure from.
    if (cortada) raya(l, [v, [v[0] + 90 * lado, v[1]]], { color: '#64748b', rayas: [4, 4] });
    const sub = g.colgante ? '' : String(i + 1);
    // The second slope rises the other way, so 30° is drawn from 150° to 180°. With a hanging
    // block there is one angle to name and the index is left out.
    anguloRotulado(l, v, i ? [180 - theta, 180] : [0, theta], {
      ...{ sub, valor: coma(theta, 1) },
      donde: v[0] - 70 > l.M.caja.x0 && v[0] + 70 < l.M.caja.x1 ? 'fuera' : 'debajo',
    });
  }
  const cuerda = segun(l, '#3f2d1c', '#e2e8f0');
  raya(l, g.soporte.map(pon), { color: segun(l, '#475569', '#94a3b8'), ancho: 3.2 });
  for (const t of g.tramos) raya(l, t.map(pon), { color: cuerda, ancho: 1.6 });
  polea(l, pon, g, cuerda);
  const [relleno, borde] = [segun(l, 'rgba(191,219,254,0.9)', 'rgba(96,165,250,0.18)'), segun(l, '#1e3a8a', '#93c5fd')];
  for (const b of [...g.bloques, ...(g.colgante ? [g.colgante] : [])]) {
    const pts = b.esquinas.map(pon);
    figura(l, pts, relleno, borde);
    const [xs, ys] = [pts.map((p) => p[0]), pts.map((p) => p[1])];
    l.cajas.push({ x0: Math.min(...xs), x1: Math.max(...xs), y0: Math.min(...ys), y1: Math.max(...ys) });
  }
  for (const [i, b] of g.bloques.entries()) masa(l, pon, b, String(i + 1));
  // The hanging block has no slope, so it is given upright axes and its own height.
  if (g.colgante) masa(l, pon, { CM: g.colgante.CM, u: [1, 0], n: [0, 1], h: g.colgante.hc }, '2');
}
