/*
 * Rules the floor and the optional walls of the scene's box. For each plane the visible part is
 * cut out first and widened to a rectangle along its two axes; the marks of those two ranges then
 * become lines across it. The marks come from the same function that the axes use, which keeps
 * lines and axis marks in step.
 */
import { type PtsPx, pol, rellena } from '../pinta/trazos';
import type { Cuadro3D, P3 } from '../tipos';
import { marcasDe } from './marcas';
import { alcance, parteVisible, type Tramo } from './visible';

type Eje = 0 | 1 | 2;
/**
 * The other two axes in cyclic order: 1 gives [2, 0]. Ranges and coordinates of a plane are paired
 * in this order throughout, so a change here must hold for all of them.
 */
const otros = (k: Eje): [Eje, Eje] => [((k + 1) % 3) as Eje, ((k + 2) % 3) as Eje];

function enPlano(k: Eje, valor: number, a: number, b: number): P3 {
  const [i1, i2] = otros(k);
  const p: P3 = [0, 0, 0];
  p[k] = valor;
  p[i1] = a;
  p[i2] = b;
  return p;
}

const esquinas = (k: Eje, valor: number, [a0, a1]: Tramo, [b0, b1]: Tramo): P3[] => [
  enPlano(k, valor, a0, b0),
  enPlano(k, valor, a1, b0),
  enPlano(k, valor, a1, b1),
  enPlano(k, valor, a0, b1),
];

/** The rectangle of a plane of the box that can be seen. */
function vistos(c: Cuadro3D, k: Eje, valor: number): [Tramo, Tramo] | null {
  const [i1, i2] = otros(k);
  const { min, max } = c.caja;
  const parte = parteVisible(c, esquinas(k, valor, [min[i1], max[i1]], [min[i2], max[i2]]), 20);
  return parte.length ? [alcance(parte, i1), alcance(parte, i2)] : null;
}

/** Rules the plane in which coordinate k has a value. */
function rejillaPlano(c: Cuadro3D, k: Eje, valor: number, [r1, r2]: [Tramo, Tramo]): void {
  const finas: PtsPx = [];
  const gruesas: PtsPx = [];
  const raya = (a: P3, b: P3, mayor: boolean): void => {
    const [pa, pb] = [c.cam.proyecta(a), c.cam.proyecta(b)];
    // A line with either end behind the eye is dropped whole, not cut. This can happen because the
    // rectangle around the visible part may reach further than that part.
    if (!pa.detras && !pb.detras) (mayor ? gruesas : finas).push([pa.x, pa.y], [pb.x, pb.y], null);
  };
  const menores = c.op.menor && !c.rapido;
  for (const { v, tipo } of marcasDe(c, r1, menores)) {
    raya(enPlano(k, valor, v, r2[0]), enPlano(k, valor, v, r2[1]), tipo === 'mayor');
  }
  for (const { v, tipo } of marcasDe(c, r2, menores)) {
    raya(enPlano(k, valor, r1[0], v), enPlano(k, valor, r1[1], v), tipo === 'mayor');
  }
  const { ctx, tema } = c;
  ctx.lineWidth = 1;
  ctx.lineCap = 'butt';
  // Fine lines go first, so that the heavier ones lie over them where they cross.
  for (const [pts, color] of [[finas, tema.menor] as const, [gruesas, tema.mayor] as const]) {
    pol(ctx, pts);
    ctx.strokeStyle = color;
    ctx.stroke();
  }
}

/** The floor with its veil, and the walls that are wished for. */
export function pintaRejilla(c: Cuadro3D): void {
  const { min, max } = c.caja;
  // On z = 0 where that belongs to the scene, so that it always stands on something.
  const suelo = min[2] <= 0 && max[2] >= 0 ? 0 : min[2];
  const visto = vistos(c, 2, suelo);
  if (visto) {
    const pts = esquinas(2, suelo, ...visto).map((p) => c.cam.proyecta(p));
    // The veil needs all four corners in front of the eye; without it the lines are still ruled.
    if (pts.every((p) => !p.detras))
      rellena(
        c.ctx,
        pts.map((p) => [p.x, p.y]),
        c.tema.suelo,
      );
    rejillaPlano(c, 2, suelo, visto);
  }
  for (const [k, hay] of [[1, c.op.planoXZ] as const, [0, c.op.planoYZ] as const]) {
    // Walls stand at the low end of the box, whatever side the camera looks from.
    const pared = hay && vistos(c, k, min[k]);
    if (pared) rejillaPlano(c, k, min[k], pared);
  }
}
