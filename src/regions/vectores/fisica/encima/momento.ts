/*
 * Draws what explains a moment: for each applied force its line of action and, where there is one,
 * the lever arm from the pivot to the foot of the perpendicular. The pivot comes after them, so
 * that it lies on top of the lines that meet there, and a curved arrow shows the sense of the sum.
 * Forces are in plane units with y upwards, while the drawing is in pixels with y downwards, hence
 * the changes of sign.
 */
import type { P2 } from '../../../../kits/plano/tipos';
import { partesRotulo } from '../../../../math/vectores/base/nombre';
import { enTema } from '../../../../math/vectores/pulido/color';
import { COLOR } from '../colores';
import type { Cuadro } from '../cuadro';
import { largoDe } from '../fuerzas';
import { busca, enPx, type Lienzo } from '../pinta/lienzo';
import { arco, cubreCaja, disco, figura, raya, rotuloLlano } from '../pinta/trazos';
import { mas } from '../rampa';
import { aplicadas, momentosDe } from '../veredictos';

/**
 * Marks the right angle at the foot with two sides of 8 px, one towards the pivot and one along
 * the force. Foot and pivot must be apart and the force not zero, or the divisions fail; the
 * caller skips both cases.
 */
function angRecto(l: Lienzo, pie: P2, pivote: P2, F: P2): void {
  const largo = Math.hypot(pivote[0] - pie[0], pivote[1] - pie[1]);
  const b: P2 = [(8 * (pivote[0] - pie[0])) / largo, (8 * (pivote[1] - pie[1])) / largo];
  const f: P2 = [(8 * F[0]) / largoDe(F), (-8 * F[1]) / largoDe(F)];
  raya(l, [mas(pie, b), mas(mas(pie, b), f), mas(pie, f)], { color: COLOR.brazo, ancho: 1.1 });
}

/**
 * Draws the support with its apex on the pivot. Its box is added to `l.cajas` and covered as well,
 * before the letter O is written beside it.
 */
export function pivote(l: Lienzo, [x, y]: P2): void {
  const tinta = enTema('#334155', l.papel, 3);
  const triangulo: P2[] = [
    [x, y],
    [x + 11, y + 18],
    [x - 11, y + 18],
  ];
  figura(l, triangulo, tinta, l.papel, 1.5);
  disco(l, [x, y], 3.2, l.papel, tinta, 1);
  const caja = { x0: x - 13, x1: x + 13, y0: y - 4, y1: y + 20 };
  l.cajas.push(caja);
  cubreCaja(l, caja);
  rotuloLlano(l, 'O', '', [x - 18, y + 12], '#334155', 12);
}

/** Which way it turns: nearly a whole turn round the pivot. */
function giro(l: Lienzo, c: P2, antihorario: boolean): void {
  const color = antihorario ? COLOR.anti : COLOR.hor;
  arco(l, c, 30, 40, 320, color, 2.6);
  // The arc runs from 40° to 320°, so an anticlockwise head sits at 320° and a clockwise one at
  // 40°.
  const a = ((antihorario ? 320 : 40) * Math.PI) / 180;
  const radial: P2 = [Math.cos(a), -Math.sin(a)];
  const s = antihorario ? 1 : -1;
  // This is the tangent in the sense of the turn. At 320° anticlockwise it is about (0.64, -0.77),
  // right and up on the screen.
  const avanza: P2 = [-s * Math.sin(a), -s * Math.cos(a)];
  const base = mas(c, radial, 30);
  figura(l, [mas(base, avanza, 9), mas(base, radial, 5), mas(base, radial, -5)], enTema(color, l.papel, 3));
}

/** Lines of action, lever arms, the pivot, and which way all turns. */
export function encimaMomento(l: Lienzo, q: Cuadro): void {
  const r = momentosDe(q);
  const O = enPx(l, (q.fisica.pivote ?? [0, 0]) as P2);
  const fuerzas = aplicadas(q);
  // The moments are matched to the forces by index, so both lists must keep the same order.
  for (const [i, m] of (r.ok ? r.lista : []).entries()) {
    const { en, comps } = fuerzas[i]!;
    const F: P2 = [comps[0]!, comps[1]!];
    const largo = largoDe(F);
    if (!(largo > 0)) continue;
    const u: P2 = [F[0] / largo, -F[1] / largo];
    const [cola, punta] = [enPx(l, en as P2), enPx(l, mas(en as P2, F, q.kF))];
    const accion = { color: 'rgba(71,85,105,0.55)', ancho: 1.1, rayas: [2, 4] };
    raya(l, [mas(cola, u, -60), mas(punta, u, 60)], accion);
    if (!m.pie || m.alineado) continue;
    const pie = enPx(l, m.pie);
    raya(l, [O, pie], { color: COLOR.brazo, ancho: 2.2, rayas: [5, 4] });
    // An arm of 14 px or less has no room for the mark and the letter.
    if (Math.hypot(pie[0] - O[0], pie[1] - O[1]) <= 14) continue;
    angRecto(l, pie, O, F);
    const { sub } = partesRotulo(m.nombre);
    const medio: P2 = [(O[0] + pie[0]) / 2, (O[1] + pie[1]) / 2];
    rotuloLlano(l, 'd', sub, busca(l, medio, 22, 18, 90), COLOR.brazo, 12);
  }
  pivote(l, O);
  if (r.ok && r.sentido !== 'ninguno') giro(l, O, r.sentido === 'antihorario');
}
