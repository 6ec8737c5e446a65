import type { P2 } from '../../kits/plano/tipos';
import type { ObjetoPlano } from '../../regions/lab';
import { area } from '../comun';

export interface Circulo {
  c: P2;
  r: number;
}

export interface Rectangulo {
  x0: number;
  x1: number;
  y0: number;
  y1: number;
}

/** Where a border runs at each height. */
type Borde = (y: number) => number;

/** Heights at which two circles cross. */
function cruces(p: Circulo, q: Circulo): number[] {
  const [dx, dy] = [q.c[0] - p.c[0], q.c[1] - p.c[1]];
  const d = Math.hypot(dx, dy);
  if (d === 0 || d >= p.r + q.r || d <= Math.abs(p.r - q.r)) return [];
  const a = (d * d + p.r * p.r - q.r * q.r) / (2 * d);
  const h = Math.sqrt(p.r * p.r - a * a);
  return [1, -1].map((lado) => p.c[1] + (a * dy + lado * h * dx) / d);
}

/** The heights between which no border begins, ends or meets another. */
function alturas(circulos: readonly Circulo[], { y0, y1 }: Rectangulo): number[] {
  const todas = circulos.flatMap((p, i) => [
    p.c[1] - p.r,
    p.c[1] + p.r,
    ...circulos.slice(i + 1).flatMap((q) => cruces(p, q)),
  ]);
  const dentro = todas.filter((y) => y > y0 && y < y1).sort((a, b) => a - b);
  return [y0, ...dentro, y1].filter((y, i, ys) => i === 0 || y - ys[i - 1]! > 1e-9);
}

const lado =
  ({ c: [cx, cy], r }: Circulo, signo: number): Borde =>
  (y) =>
    cx + signo * Math.sqrt(Math.max(0, r * r - (y - cy) ** 2));

/** The borders that a height meets, from left to right. */
function bordesEn(y: number, circulos: readonly Circulo[], { x0, x1 }: Rectangulo): Borde[] {
  const suyos = circulos
    .filter(({ c, r }) => Math.abs(y - c[1]) < r)
    .flatMap((c) => [lado(c, -1), lado(c, 1)])
    .filter((b) => b(y) > x0 && b(y) < x1);
  return [() => x0, ...suyos.sort((a, b) => a(y) - b(y)), () => x1];
}

const enCirculo = (x: number, y: number, { c, r }: Circulo): boolean => Math.hypot(x - c[0], y - c[1]) < r;

/** Which stretches of a height belong to a region, as the borders at their two ends. */
export function tramosEn(
  y: number,
  vale: (dentro: boolean[]) => boolean,
  circulos: readonly Circulo[],
  rect: Rectangulo,
): [desde: Borde, hasta: Borde][] {
  const bordes = bordesEn(y, circulos, rect);
  const tramos: [Borde, Borde][] = [];
  let abierto: Borde | null = null;
  for (const [i, b] of bordes.entries()) {
    const sigue = bordes[i + 1];
    const x = sigue && (b(y) + sigue(y)) / 2;
    const entra = x !== undefined && vale(circulos.map((c) => enCirculo(x, y, c)));
    if (entra) abierto ??= b;
    else if (abierto) {
      tramos.push([abierto, b]);
      abierto = null;
    }
  }
  return tramos;
}

const PASOS = 24;

/** Heights that crowd at both ends, where circles turn fastest. */
const entre = (a: number, b: number): number[] =>
  Array.from({ length: PASOS + 1 }, (_, i) => a + ((b - a) * (1 - Math.cos((Math.PI * i) / PASOS))) / 2);

/** The places of a rectangle where something holds that depends on the circles they lie in, as filled areas. */
export function sombrea(
  vale: (dentro: boolean[]) => boolean,
  circulos: readonly Circulo[],
  rect: Rectangulo,
  color: string,
): ObjetoPlano[] {
  const ys = alturas(circulos, rect);
  return ys.slice(1).flatMap((arriba, k) => {
    const abajo = ys[k]!;
    const alturas = entre(abajo, arriba);
    return tramosEn((abajo + arriba) / 2, vale, circulos, rect).map(([izquierda, derecha], j) => {
      const ida = alturas.map((y): P2 => [izquierda(y), y]);
      const vuelta = alturas.map((y): P2 => [derecha(y), y]).reverse();
      // the edge closes the seam between two areas, one above the other
      const suyo = { fill: color, borde: true, leyenda: false, encuadrar: false };
      return area(`som${k}_${j}`, [...ida, ...vuelta], color, { ...suyo, grupo: 'som', nombre: 'región sombreada' });
    });
  });
}
