/*
 * Works out two displacements and their sum once, when the module loads, and draws them on a
 * plane. The sum with its construction and the angle between the vectors each have their own
 * progress value, while the two vectors are drawn regardless of either. Labels are placed by plane
 * coordinates plus an offset in pixels.
 */
import { linea } from '../../kit/formas';
import { con } from '../../kit/pincel';
import { txt } from '../../kit/texto';
import type { Pieza } from '../../kit/tipos';
import type { Caja, Lienzo, Punto } from '../../tipos';
import { ang, COL, coma, GR, rot } from './comun';
import { arco, planoVec, vec } from './plano';

const polar = (r: number, th: number): Punto => [r * Math.cos(th * GR), r * Math.sin(th * GR)];

/** Two displacements in kilometres and their sum. */
export const [A1, B1] = [polar(25, -45), polar(40, 60)];
/**
 * About (17.7, -17.7) plus (20, 34.6) gives (37.7, 17.0), so the length is near 41.3 and the
 * direction near 24.2°.
 */
export const R: Punto = [A1[0] + B1[0], A1[1] + B1[1]];
export const MODULO = coma(Math.hypot(...R));
export const ANGULO = `${coma(ang(...R))}°`;

const km = (s: string): Pieza[] => [{ v: s }, { u: '(km)' }];

/**
 * That walk on its plane, as far as its sum and the angle between the two are there. Sixty kilometres of height hold it
 * all.
 */
export function caminata(
  c: Lienzo,
  r: Caja,
  suma: number,
  entre: number,
  { x0 = -42, x1 = 168 }: { x0?: number; x1?: number } = {},
): void {
  const E = planoVec(c, r, {
    ...{ x0, x1, yc: 6.2, paso: 5, cada: 4, menor: 5 },
    ...{ posO: 'arriba', rotX: km('x'), rotY: km('y') },
  });
  // The offsets are in pixels of the frame, so a positive dy moves down although the plane's y
  // grows upwards.
  const en = ([x, y]: Punto, dx = 0, dy = 0): Punto => [E.X(x) + dx, E.Y(y) + dy];
  con(c, suma, () => {
    // The copy of the second vector starts at the tip of the first and ends 12 pixels short of the
    // sum, leaving room for the arrowhead of the result.
    vec(c, E, A1, R, COL.B, { dash: [6, 4], a: 0.85, punta: 8, w: 1.8, p: suma, antes: 12 * suma });
    const [px, py] = en(A1);
    linea(c, px, py, px + 46, py, { color: COL.ref, w: 1, dash: [4, 3], cap: 'butt' });
    arco(c, [px, py], 0, 60, 20, '60°', COL.arco, { tam: 10.5, sep: 11 });
    const medio: Punto = [A1[0] + 0.62 * B1[0], A1[1] + 0.62 * B1[1]];
    rot(c, 'B_1', ...en(medio, 8, 2), COL.B, { tam: 12, a: 0.6 });
    vec(c, E, [0, 0], R, COL.res, { w: 2.8, p: suma });
    arco(c, en([0, 0]), 0, ang(...R), 30);
    txt(c, ANGULO, ...en([0, 0], 72, -9), { size: 10.5, w: 600, color: COL.res, align: 'center' });
    rot(c, 'R', ...en(R, 6, -2), COL.res);
  });
  con(c, entre, () => {
    arco(c, en([0, 0]), -45, 60, 44);
    // These are pixels, not kilometres; the sign of y is turned below because the canvas counts
    // downwards.
    const [x, y] = polar(60, -25);
    txt(c, '105°', ...en([0, 0], x, 2 - y), { size: 11, w: 600, color: COL.arco, align: 'center' });
  });
  vec(c, E, [0, 0], A1, COL.A);
  vec(c, E, [0, 0], B1, COL.B);
  const vale = (n: string): { valor: Pieza[]; tam: number } => ({ valor: [{ n }, { u: 'km' }], tam: 12 });
  rot(c, 'A_1', ...en(A1, 10, 14), COL.A, vale('25'));
  rot(c, 'B_1', ...en(B1, 10, 13), COL.B, vale('40'));
}
