import { limpiaCon } from '../../core/numerico/ruido';
import type { Ventana } from '../../regions/lab';

/** f(t, x, y) */
export type Funcion3 = (t: number, x: number, y: number) => number;

type Jacobiano = [[number, number], [number, number]];

export interface Equilibrio {
  x: number;
  y: number;
  J: Jacobiano;
  tr: number;
  det: number;
  tipo: string;
  /** The derivatives tell nothing of it. */
  degenerado: boolean;
}

const [COLUMNAS, FILAS] = [36, 26];
const CASI_NADA = 1e-9;
const [MAX_ARRANQUES, MAX_VUELTAS, MAX_HALLADOS] = [200, 40, 8];

/** The partial derivatives at t = 0. `lado` is the size of what is looked at. */
function jacobiano(f: Funcion3, g: Funcion3, x: number, y: number, lado = 1): Jacobiano {
  const [ex, ey] = [x, y].map((v) => 1e-5 * Math.max(lado, Math.abs(v))) as [number, number];
  const fila = (q: Funcion3): [number, number] => [
    (q(0, x + ex, y) - q(0, x - ex, y)) / (2 * ex),
    (q(0, x, y + ey) - q(0, x, y - ey)) / (2 * ey),
  ];
  return [fila(f), fila(g)];
}

/** Differences tell a derivative to some nine digits of the largest one: what is less is 0, and what misses a whole number by less is whole. */
const limpio = (J: Jacobiano, s: number): Jacobiano => {
  const ruido = CASI_NADA * Math.max(s, ...J.flat().map(Math.abs));
  return J.map((fila) => fila.map((v) => limpiaCon(v, ruido))) as unknown as Jacobiano;
};

/** What happens round an equilibrium. `s` is the size of the derivatives in the window. */
function clasifica([[a, b], [c, d]]: Jacobiano, s: number): Pick<Equilibrio, 'tr' | 'det' | 'tipo' | 'degenerado'> {
  const [tr, det] = [a + d, a * d - b * c];
  const degenerado = Math.abs(det) <= 1e-7 * s * s;
  const de = (): string => {
    if (degenerado) return 'degenerado (det J ≈ 0): el jacobiano no decide';
    if (det < 0) return 'punto de silla (inestable)';
    if (Math.abs(tr) <= 1e-7 * s) {
      return 'centro o foco: autovalores imaginarios puros, el jacobiano no decide (en un sistema lineal es un centro)';
    }
    if (tr * tr - 4 * det >= 0) return tr < 0 ? 'nodo estable (atrae)' : 'nodo inestable (repele)';
    return tr < 0 ? 'foco estable (espiral que entra)' : 'foco inestable (espiral que sale)';
  };
  return { tr, det, tipo: de(), degenerado };
}

/** Newton's method in two variables; null where it leads nowhere. */
function afina(f: Funcion3, g: Funcion3, x0: number, y0: number, s: number, lado: number): [number, number] | null {
  let [x, y, paso] = [x0, y0, Infinity];
  for (let i = 0; i < MAX_VUELTAS; i++) {
    const [p, q] = [f(0, x, y), g(0, x, y)];
    if (!Number.isFinite(p) || !Number.isFinite(q)) return null;
    if (p === 0 && q === 0) return [x, y];
    const [[a, b], [c, d]] = jacobiano(f, g, x, y, lado);
    const det = a * d - b * c;
    if (!(Math.abs(det) >= 1e-14 * Math.min(1, s * s))) return null;
    const [dx, dy] = [(p * d - q * b) / det, (a * q - c * p) / det];
    x -= dx;
    y -= dy;
    if (!Number.isFinite(x) || !Number.isFinite(y)) return null;
    paso = Math.hypot(dx, dy);
    if (paso < 1e-13 * Math.max(lado, Math.abs(x), Math.abs(y))) break;
  }
  return paso < 1e-7 * lado ? [x, y] : null;
}

/** A node of the grid with f, g and their size there. */
interface Nudo {
  i: number;
  j: number;
  p: number;
  q: number;
  r: number;
}

const cambia = (valores: readonly number[]): boolean => valores.some((v) => v > 0) && valores.some((v) => v < 0);

/**
 * Where to look from: nodes that no neighbour undercuts, and the corners of cells in which both functions change their
 * sign, since two equilibria may lie too near for a node of their own.
 */
function arranques(malla: readonly (readonly Nudo[])[]): Nudo[] {
  const vecinos = [-1, 0, 1].flatMap((a) => [-1, 0, 1].map((b) => [a, b] as const));
  const bajos = malla.flat().filter(({ i, j, r }) => {
    return r < Infinity && vecinos.every(([a, b]) => !((malla[i + a]?.[j + b]?.r ?? Infinity) < r));
  });
  const cruces = malla.slice(1).flatMap((columna, i) =>
    columna.slice(1).flatMap((nudo, j) => {
      const esquinas = [malla[i]![j]!, malla[i]![j + 1]!, malla[i + 1]![j]!, nudo];
      return cambia(esquinas.map(({ p }) => p)) && cambia(esquinas.map(({ q }) => q)) ? esquinas : [];
    }),
  );
  return [...new Set([...bajos.slice(0, MAX_ARRANQUES / 2), ...cruces])].slice(0, MAX_ARRANQUES);
}

/** So many starts are led to the nearest zero, and so many ends far from each other make a line. */
const [SONDAS, EN_FILA, CORRECCIONES] = [6, 4, 30];

/**
 * Two of the places along which f = g = 0, where those are a whole line, as for x′ = y, y′ = −y: there the Jacobian has no
 * inverse, and each start ends at a place of its own.
 */
export function lineaDeEquilibrios(
  f: Funcion3,
  g: Funcion3,
  { x0, x1, y0, y1 }: Ventana,
): [[number, number], [number, number]] | null {
  const lado = Math.max(x1 - x0, y1 - y0);
  const finales: [number, number][] = [];
  for (let i = 0; i < SONDAS ** 2; i++) {
    let x = x0 + ((x1 - x0) * ((i % SONDAS) + 0.57)) / SONDAS;
    let y = y0 + ((y1 - y0) * (Math.floor(i / SONDAS) + 0.43)) / SONDAS;
    const talla = Math.hypot(f(0, x, y), g(0, x, y));
    for (let k = 0; k < CORRECCIONES; k++) {
      const [p, q] = [f(0, x, y), g(0, x, y)];
      const [[a, b], [c, d]] = jacobiano(f, g, x, y, lado);
      // the shortest way to where both would be 0, also with rows that are multiples of each other
      const [ss, st, tt] = [a * a + b * b, a * c + b * d, c * c + d * d];
      const suave = 1e-10 * (ss + tt);
      const det = (ss + suave) * (tt + suave) - st * st;
      const [u, v] = [((tt + suave) * p - st * q) / det, ((ss + suave) * q - st * p) / det];
      x -= a * u + c * v;
      y -= b * u + d * v;
    }
    const [[a, b], [c, d]] = jacobiano(f, g, x, y, lado);
    const plano = Math.abs(a * d - b * c) <= 1e-7 * (a * a + b * b + c * c + d * d);
    const dentro = x >= x0 && x <= x1 && y >= y0 && y <= y1;
    if (!plano || !dentro || !(Math.hypot(f(0, x, y), g(0, x, y)) <= 1e-9 * talla)) continue;
    if (finales.every(([u, v]) => Math.hypot(u - x, v - y) > 0.05 * lado)) {
      const redondo = (z: number): number => (Math.abs(z) < 1e-9 * lado ? 0 : z);
      finales.push([redondo(x), redondo(y)]);
    }
  }
  if (finales.length < EN_FILA) return null;
  finales.sort((s, t) => s[0] - t[0] || s[1] - t[1]);
  return [finales[0]!, finales.at(-1)!];
}

/**
 * The places in a window where f = g = 0 at t = 0, sorted by x and then by y. `sueltos`: without those that the Jacobian
 * leaves open, which are many along a line.
 */
export function equilibrios(f: Funcion3, g: Funcion3, { x0, x1, y0, y1 }: Ventana, sueltos = false): Equilibrio[] {
  const [dx, dy] = [(x1 - x0) / COLUMNAS, (y1 - y0) / FILAS];
  const resto = (x: number, y: number): number => {
    const r = Math.hypot(f(0, x, y), g(0, x, y));
    return Number.isFinite(r) ? r : Infinity;
  };
  const malla = Array.from({ length: COLUMNAS + 1 }, (_, i) =>
    Array.from({ length: FILAS + 1 }, (_, j): Nudo => {
      const [p, q] = [f(0, x0 + i * dx, y0 + j * dy), g(0, x0 + i * dx, y0 + j * dy)];
      const r = Math.hypot(p, q);
      return { i, j, p, q, r: Number.isFinite(r) ? r : Infinity };
    }),
  );
  // beside a pole they are huge, and say nothing of the rest
  const tallas = malla.flatMap((columna) => columna.map(({ r }) => r).filter((r) => r < Infinity));
  const s0 = tallas.sort((a, b) => a - b)[Math.floor(0.9 * tallas.length)];
  if (!s0) return [];
  const s = s0 / Math.max(dx, dy);
  const lado = Math.max(x1 - x0, y1 - y0);
  const hallados: Equilibrio[] = [];
  for (const { i, j } of arranques(malla)) {
    const p = afina(f, g, x0 + i * dx, y0 + j * dy, s, lado);
    if (!p) continue;
    // rounding near an axis is the axis
    const [x, y] = [Math.abs(p[0]) < 1e-12 * (x1 - x0) ? 0 : p[0], Math.abs(p[1]) < 1e-12 * (y1 - y0) ? 0 : p[1]];
    const dentro = Math.abs(x - (x0 + x1) / 2) <= 0.6 * (x1 - x0) && Math.abs(y - (y0 + y1) / 2) <= 0.6 * (y1 - y0);
    if (!dentro || !(resto(x, y) <= 1e-9 * s0)) continue;
    if (hallados.some((e) => Math.hypot(e.x - x, e.y - y) < 1e-6 * (dx + dy))) continue;
    const J = limpio(jacobiano(f, g, x, y, lado), s);
    hallados.push({ x, y, J, ...clasifica(J, s) });
  }
  const vistos = sueltos ? hallados.filter((e) => !e.degenerado) : hallados;
  return vistos.sort((a, b) => a.x - b.x || a.y - b.y).slice(0, MAX_HALLADOS);
}
