import type { P2 } from '../../../kits/plano/tipos';
import { n2 } from '../pinta/camino';

/** Small signs in the handles: the text of a path round a middle. */
export type Icono = (x: number, y: number, r: number) => string;

const linea = (pts: P2[], cierra = ''): string => `M${pts.map(([a, b]) => `${n2(a)} ${n2(b)}`).join('L')}${cierra}`;

export const iconoGiro: Icono = (x, y, r) => {
  const punto = (a: number): P2 => [x + r * Math.cos(a * Math.PI), y + r * Math.sin(a * Math.PI)];
  const [ini, p] = [punto(-0.85), punto(0.35)];
  const f = 0.55 * r;
  const arco = `M${n2(ini[0])} ${n2(ini[1])}A${n2(r)} ${n2(r)} 0 1 1 ${n2(p[0])} ${n2(p[1])}`;
  return arco + linea([[p[0] + f, p[1] - 0.2 * f], p, [p[0] + 0.1 * f, p[1] + f]]);
};

export const iconoMover: Icono = (x, y, r) => {
  const f = 0.35 * r;
  const puntas = [
    [1, 0],
    [-1, 0],
    [0, 1],
    [0, -1],
  ].map(([i, j]) => {
    const [px, py] = [x + i! * r, y + j! * r];
    const [bx, by] = [px - i! * f, py - j! * f];
    return linea([
      [bx + j! * f, by + i! * f],
      [px, py],
      [bx - j! * f, by - i! * f],
    ]);
  });
  return (
    linea([
      [x - r, y],
      [x + r, y],
    ]) +
    linea([
      [x, y - r],
      [x, y + r],
    ]) +
    puntas.join('')
  );
};

/** An axis, and on both sides of it a triangle that looks away. `gira`: top and bottom instead of left and right. */
const espejo =
  (gira: boolean): Icono =>
  (x, y, r) => {
    const [g, h] = [0.34 * r, 0.5 * r];
    const en = (a: number, b: number): P2 => (gira ? [x + b, y + a] : [x + a, y + b]);
    const lado = (s: number): string => linea([en(s * g, -h), en(s * r, 0), en(s * g, h)], 'Z');
    return linea([en(0, -r), en(0, r)]) + lado(-1) + lado(1);
  };
export const iconoEspejoH = espejo(false);
export const iconoEspejoV = espejo(true);

const cuadro = (x: number, y: number, lado: number): string =>
  linea(
    [
      [x, y],
      [x + lado, y],
      [x + lado, y + lado],
      [x, y + lado],
    ],
    'Z',
  );

export const iconoAgrupar: Icono = (x, y, r) =>
  cuadro(x - r, y - r, 2 * r) +
  cuadro(x - 0.8 * r, y - 0.8 * r, 1.6 * r) +
  cuadro(x - 0.62 * r, y - 0.62 * r, 0.42 * r * 1.25) +
  cuadro(x + 0.1 * r, y + 0.1 * r, 0.42 * r * 1.25);

export const iconoDesagrupar: Icono = (x, y, r) =>
  cuadro(x - 0.95 * r, y - 0.95 * r, 0.75 * r) + cuadro(x + 0.2 * r, y + 0.2 * r, 0.75 * r);
