/*
 * Turns a system in three unknowns into a 3D scene. The solution, or failing that the distance of
 * the planes, sets the size of the cube; each equation then becomes a square patch, and the common
 * point or line is laid over them. Everything is sized from that one limit, so the pieces reach
 * beyond the cube together.
 */
import type { Matrices } from '../../math/algebra/matrices';
import { LabRegion, type ResultadoLab } from '../../regions/lab';
import { type Colores, escena } from '../comun';

type Filas = readonly (readonly number[])[];
type P3 = [x: number, y: number, z: number];
type Solucion = ReturnType<typeof Matrices.resolver>;
type Traza = Record<string, unknown>;

const { cif } = LabRegion;

const norma = (v: readonly number[]): number => Math.hypot(...v);
const por = (v: readonly number[], k: number): P3 => v.map((x) => k * x) as P3;
const mas = (...vs: P3[]): P3 => vs.reduce(([a, b, c], [x, y, z]) => [a + x, b + y, c + z]);
const cruz = ([a, b, c]: P3, [x, y, z]: P3): P3 => [b * z - c * y, c * x - a * z, a * y - b * x];

/** How far from 0 a system of lines or planes has to be shown: to its solution, else to the furthest of them. */
export function alcanceDe(A: Filas, b: readonly number[], s: Solucion, aire: number): number {
  // A single solution is kept inside with room to spare: with aire 1.5, a largest coordinate of 5
  // gives 7.5. The floor is 3.
  if (s.tipo === 'unica') return Math.max(3, ...s.x.map((x) => aire * Math.abs(x)));
  // |b| / norm is the distance from the origin. Row 3, 4 with b = 10 lies at 10 / 5 = 2, and 1.6
  // times that is 3.2, so the floor of 5 holds. A zero row counts as 0, which avoids dividing by
  // zero.
  return Math.max(5, ...A.map((f, i) => (norma(f) > 0 ? (1.6 * Math.abs(b[i]!)) / norma(f) : 0)));
}

const ejes = (pts: readonly P3[]): Traza => ({
  x: pts.map((p) => p[0]),
  y: pts.map((p) => p[1]),
  z: pts.map((p) => p[2]),
});

/** An equation as a square of its plane, large enough to reach out of the cube. */
function plano(fila: readonly number[], b: number, i: number, lim: number, color: string): Traza[] {
  const largo = norma(fila);
  // 0 = b has no normal and so no plane to draw.
  if (largo === 0) return [];
  const N = por(fila, 1 / largo);
  const p0 = por(N, b / largo);
  // The helper axis must not be parallel to N, or the cross product would vanish and the next line
  // divide by zero. Hence the change to y once N leans closely along x.
  const w = cruz(N, Math.abs(N[0]) < 0.9 ? [1, 0, 0] : [0, 1, 0]);
  const u = por(w, 1 / norma(w));
  const v = cruz(N, u);
  const L = 2 * (lim + norma(p0));
  const esquinas = [
    [-1, -1],
    [1, -1],
    [1, 1],
    [-1, 1],
  ].map(([q, r]) => mas(p0, por(u, L * q!), por(v, L * r!)));
  // Two triangles, 0-1-2 and 0-2-3, make up the square; each column of the three lists is one
  // triangle.
  const caras = { i: [0, 0], j: [1, 2], k: [2, 3] };
  const aspecto = { color, opacity: 0.42, flatshading: true, name: `ecuación ${i + 1}`, hoverinfo: 'name' };
  return [{ type: 'mesh3d', ...ejes(esquinas), ...caras, ...aspecto }];
}

const coordenadas = (x: readonly number[]): string =>
  `(${x.map((c) => cif(c, 4)).join(x.every(Number.isInteger) ? ', ' : '; ')})`;

function comun(s: Solucion, lim: number, color: string): Traza[] {
  if (s.tipo === 'unica') {
    const marca = { mode: 'markers', marker: { size: 6, color }, name: 'solución', hoverinfo: 'name' };
    return [{ type: 'scatter3d', ...ejes([s.x as P3]), ...marca }];
  }
  // Only a one-dimensional family is a line. For a shared plane or an inconsistent system nothing
  // is added.
  if (s.tipo !== 'infinitas' || s.base.length !== 1) return [];
  const [p, w] = [s.particular as P3, s.base[0] as P3];
  // Long enough for both ends to lie at least 2·lim from the origin, however far away the
  // particular point is.
  const paso = (2 * lim + norma(p)) / norma(w);
  const pts = [-paso, paso].map((t) => mas(p, por(w, t)));
  return [
    {
      type: 'scatter3d',
      mode: 'lines',
      ...ejes(pts),
      line: { color, width: 7 },
      name: 'recta solución',
      hoverinfo: 'name',
    },
  ];
}

/** Each equation as a plane in space, with what all of them share. */
export function planos(A: Filas, b: readonly number[], s: Solucion, T: Colores): ResultadoLab['escena3d'] {
  const lim = alcanceDe(A, b, s, 1.5);
  const tintas = [T.a, T.b, T.c];
  const trazas = A.flatMap((f, i) => plano(f, b[i]!, i, lim, tintas[i % 3]!));
  const rotulos = s.tipo === 'unica' ? [{ en: s.x as P3, texto: coordenadas(s.x), color: T.d }] : [];
  return escena([...trazas, ...comun(s, lim, T.d)], { alcance: [lim, lim, lim], ojo: [1.5, 1.3, 1], rotulos });
}
