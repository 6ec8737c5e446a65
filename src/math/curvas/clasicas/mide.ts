import { gaussLegendre } from '../../../core/numerico/cuadratura';
import type { P2 } from '../../../kits/plano/tipos';
import { parametros } from './parametros';
import type { AreaCurva, Curva, CurvaturaCurva, Valores } from './tipos';

type Dados = Readonly<Record<string, unknown>>;

const LADOS = 360;
const finito = ([x, y]: P2): boolean => Number.isFinite(x) && Number.isFinite(y);
const dist = (p: P2, q: P2): number => Math.hypot(q[0] - p[0], q[1] - p[1]);

/** A point of a curve with its parameter. */
export interface Muestra {
  t: number;
  p: P2;
}

/** The curve in pieces, cut where it jumps, ends or goes to infinity. */
export function trozos(c: Curva, dados?: Dados, n = 0): Muestra[][] {
  const p = parametros(c, dados);
  const [t0, t1] = c.rango(p);
  const lados = c.tipo === 'poligonal';
  const N = lados ? (c.pasos ?? LADOS) : Math.max(n, c.pasos ?? 0, 900);
  const todas = Array.from({ length: N + 1 }, (_, i): Muestra => {
    const t = t0 + ((t1 - t0) * i) / N;
    return { t, p: c.f(t, p) };
  });
  const talla = todas.reduce((m, { p: q }) => (finito(q) ? Math.max(m, Math.abs(q[0]), Math.abs(q[1])) : m), 1e-9);
  const lineas: Muestra[][] = [[]];
  todas.forEach((muestra, i) => {
    const { t, p: q } = muestra;
    const previo = lineas.at(-1)!.at(-1)?.p;
    const cortado = i > 0 && !!c.corte?.some((k) => (todas[i - 1]!.t - k) * (t - k) <= 0);
    if (!finito(q) || cortado || (!lados && previo && dist(previo, q) > talla / 2)) lineas.push([]);
    // The place of the cut itself belongs to neither side.
    if (finito(q) && !c.corte?.includes(t)) lineas.at(-1)!.push(muestra);
  });
  return lineas.filter((l) => l.length > 1);
}

/** The same as lines. */
export const muestras = (...que: Parameters<typeof trozos>): P2[][] => trozos(...que).map((l) => l.map(({ p }) => p));

interface Derivadas {
  p: P2;
  /** r′ and r″. */
  v: P2;
  a: P2;
}

function deriva(c: Curva, p: Valores, t: number, h: number): Derivadas {
  const [e, d, m, q, r] = [-2, -1, 0, 1, 2].map((k) => c.f(t + k * h, p)) as [P2, P2, P2, P2, P2];
  const primera = (i: 0 | 1) => (e[i] - 8 * d[i] + 8 * q[i] - r[i]) / (12 * h);
  const segunda = (i: 0 | 1) => (-e[i] + 16 * d[i] - 30 * m[i] + 16 * q[i] - r[i]) / (12 * h * h);
  return { p: m, v: [primera(0), primera(1)], a: [segunda(0), segunda(1)] };
}

/** ∫ g from a to b, in n equal pieces whose ends are never evaluated. */
export function integra(g: (t: number) => number, a: number, b: number, n: number): number {
  const { x, w } = gaussLegendre(8);
  const r = (b - a) / (2 * n);
  let s = 0;
  for (let i = 0; i < n; i++) {
    const m = a + (2 * i + 1) * r;
    for (let j = 0; j < 8; j++) s += w[j]! * g(m + r * x[j]!);
  }
  return s * r;
}

/** How many pieces one of k intervals is measured in. */
const piezas = (a: number, b: number, k: number): number => Math.ceil(Math.max(400 / k, 12 * (b - a)));

export function longitud(c: Curva, dados?: Dados, n?: number): number {
  const p = parametros(c, dados);
  if (c.infinita) return Number.POSITIVE_INFINITY;
  if (c.tipo === 'poligonal') {
    let s = 0;
    for (let k = 0; k < (c.pasos ?? LADOS); k++) s += dist(c.f(k, p), c.f(k + 1, p));
    return s;
  }
  const tramos = c.tramos?.(p) ?? [c.rango(p)];
  return tramos.reduce((total, [a, b]) => {
    const N = n ?? piezas(a, b, tramos.length);
    const h = ((b - a) / N) * 1e-3;
    const rapidez = (t: number): number => {
      const [e, d, q, r] = [c.f(t - 2 * h, p), c.f(t - h, p), c.f(t + h, p), c.f(t + 2 * h, p)];
      const v = Math.hypot(e[0] - 8 * d[0] + 8 * q[0] - r[0], e[1] - 8 * d[1] + 8 * q[1] - r[1]) / (12 * h);
      return Number.isFinite(v) ? v : 0;
    };
    return total + integra(rapidez, a, b, N);
  }, 0);
}

/** Between three vertices or more: what the chain encloses. */
function areaPoligono(c: Curva, p: Valores): number {
  const lista = Array.from({ length: c.pasos ?? LADOS }, (_, k) => c.f(k, p));
  return Math.abs(lista.reduce((s, [x, y], i) => s + x * lista.at(i - 1)![1] - y * lista.at(i - 1)![0], 0)) / 2;
}

/** What the curve goes round in an interval of its parameter, by Green's theorem. */
export function area(c: Curva, dados?: Dados, intervalo?: readonly [number, number], n?: number): number {
  const p = parametros(c, dados);
  if (c.tipo === 'poligonal') return areaPoligono(c, p);
  const [a, b] = intervalo ?? c.rango(p);
  const N = n ?? piezas(a, b, 1);
  const h = ((b - a) / N) * 1e-3;
  const giro = (t: number): number => {
    const { p: q, v } = deriva(c, p, t, h);
    const s = q[0] * v[1] - q[1] * v[0];
    return Number.isFinite(s) ? s : 0;
  };
  return Math.abs(integra(giro, a, b, N)) / 2;
}

/** The area that is enclosed, or why there is none. */
export function areaInfo(c: Curva, dados?: Dados): AreaCurva {
  const p = parametros(c, dados);
  const sinArea = typeof c.sinArea === 'function' ? c.sinArea(p) : c.sinArea;
  if (sinArea) return { valor: null, nota: sinArea };
  if (!c.cerrada(p)) return { valor: null, nota: 'La curva no se cierra: no encierra un área.' };
  const lazos = c.lazos?.(p) ?? [];
  if (lazos.length > 1) {
    const partes = lazos.map((lazo) => area(c, dados, lazo));
    const valor = partes.reduce((s, v) => s + v, 0);
    return { valor, nota: `Suma de los ${lazos.length} lazos, medidos uno a uno.`, partes };
  }
  return { valor: area(c, dados), nota: c.notaArea?.(p) ?? null };
}

/** How the curve moves and turns at t, with the circle that fits it best there. */
export function curvatura(c: Curva, dados: Dados | undefined, t: number): CurvaturaCurva {
  const valores = parametros(c, dados);
  const h = 1e-4;
  const { p, v: r1 } = deriva(c, valores, t, h);
  const v = Math.hypot(...r1);
  // What rounding leaves of a difference between places that far from the origin.
  const ruido = (4 * Number.EPSILON * Math.max(Math.abs(p[0]), Math.abs(p[1]))) / h;
  if (!(v > 1e-12 + ruido)) {
    return {
      p,
      singular: true,
      nota: 'En este punto la velocidad es cero (una cúspide): la tangente y la curvatura no están definidas.',
    };
  }
  // The second derivative loses twice as many digits to rounding, and gets a longer step.
  const { a: r2 } = deriva(c, valores, t, 10 * h);
  const kappa = (r1[0] * r2[1] - r1[1] * r2[0]) / v ** 3;
  const T: P2 = [r1[0] / v, r1[1] / v];
  const N: P2 = [-T[1], T[0]];
  const todo = { p, T, N, kappa, v };
  if (!(Math.abs(kappa) > 1e-10 + ruido / (10 * h * v * v))) {
    return {
      ...todo,
      nota: 'Curvatura cero: en este punto la curva es (casi) recta y el círculo osculador tiene radio infinito.',
    };
  }
  return { ...todo, radio: 1 / Math.abs(kappa), centro: [p[0] + N[0] / kappa, p[1] + N[1] / kappa] };
}
