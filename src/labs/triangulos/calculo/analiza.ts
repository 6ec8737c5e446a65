/*
 * Turns three vertices into one record with the sides, angles, area, centres, feet and
 * classification of their triangle. It first measures the sides and rejects coinciding or aligned
 * vertices, because the formulas after that divide by sides and by the area. Angles, area and
 * centres are then built from difference vectors and weighted means of the vertices, and the later
 * values reuse the earlier ones. Tolerances scale with the triangle or with its distance from the
 * origin, except the one for a right angle, which is in degrees.
 */
import type { P2 } from '../../../kits/plano/tipos';
import { cos, enGrados, type Triangulo, VERTICES, type Vertice, type Vertices } from './tipos';

type PorVertice<T> = Record<Vertice, T>;

/** Everything that is known of a triangle. Angles in degrees. */
export interface Analisis extends Triangulo {
  s: number;
  area: number;
  perimetro: number;
  areaSen: number;
  areaBase: number;
  hA: number;
  hB: number;
  hC: number;
  mA: number;
  mB: number;
  mC: number;
  wA: number;
  wB: number;
  wC: number;
  r: number;
  R: number;
  R9: number;
  inc: P2;
  cc: P2;
  G: P2;
  H: P2;
  N: P2;
  OG: number;
  GH: number;
  OH: number;
  /** Where each altitude, median and bisector ends. */
  pies: PorVertice<{ pt: P2 }>;
  medios: PorVertice<P2>;
  bis: PorVertice<P2>;
  /** Ticks on equal sides, arcs in equal angles. */
  marcas: Partial<Record<'a' | 'b' | 'c', number>>;
  arcos: Partial<PorVertice<number>>;
  tipoL: 'equilátero' | 'isósceles' | 'escaleno';
  tipoA: 'rectángulo' | 'obtusángulo' | 'acutángulo';
  lados: [number, number, number];
}

export const distancia = (P: P2, Q: P2): number => Math.hypot(P[0] - Q[0], P[1] - Q[1]);
const resta = (P: P2, Q: P2): P2 => [P[0] - Q[0], P[1] - Q[1]];
const punto = (u: P2, v: P2): number => u[0] * v[0] + u[1] * v[1];
const cruz = (u: P2, v: P2): number => u[0] * v[1] - u[1] * v[0];

/** The weighted mean of some points. */
function mezcla(...partes: readonly (readonly [peso: number, P: P2])[]): P2 {
  // Weights need not add up to 1, since the sum is divided by their total, but that total must not
  // be 0.
  const total = partes.reduce((s, [p]) => s + p, 0);
  const eje = (i: 0 | 1): number => partes.reduce((s, [p, P]) => s + p * P[i], 0) / total;
  return [eje(0), eje(1)];
}

/** The angle at P, exact also where it is nearly 0° or 180°. */
const anguloEn = (P: P2, Q: P2, R: P2): number => {
  // The absolute cross product makes the result independent of the order of Q and R, so it lies
  // between 0° and 180°.
  const [u, v] = [resta(Q, P), resta(R, P)];
  return enGrados(Math.atan2(Math.abs(cruz(u, v)), punto(u, v)));
};

/** The foot of the perpendicular from P on the line through Q and R. */
function pie(P: P2, Q: P2, R: P2): P2 {
  const d = resta(R, Q);
  // The position of the foot along QR: 0 at Q, 1 at R, and outside that range when the foot falls
  // beyond the side, as in an obtuse triangle. Q and R must differ.
  const t = punto(resta(P, Q), d) / punto(d, d);
  return [Q[0] + t * d[0], Q[1] + t * d[1]];
}

/** The centre of the circle through the three, seen from A: far from the origin nothing is lost. */
function circuncentro({ A, B, C }: Vertices): P2 {
  const [u, v] = [resta(B, A), resta(C, A)];
  // D is four times the signed area. Its sign follows the orientation and cancels in the
  // quotients, but aligned points make it 0, so analiza rejects them before calling.
  const [uu, vv, D] = [punto(u, u), punto(v, v), 2 * cruz(u, v)];
  return [A[0] + (v[1] * uu - u[1] * vv) / D, A[1] + (u[0] * vv - v[0] * uu) / D];
}

/**
 * COINCIDE is relative to the largest coordinate or side, PLANA to the longest side squared, IGUAL
 * to the longest side, and RECTO is in degrees.
 */
const [COINCIDE, PLANA, IGUAL, RECTO] = [1e-12, 2e-10, 1e-6, 1e-5];
const EPS = Number.EPSILON;

function iguales({ a, b, c }: Triangulo): Pick<Analisis, 'marcas' | 'arcos' | 'tipoL'> {
  // With a longest side of 10, two sides count as equal when they differ by less than 0.00001.
  const cerca = (x: number, y: number): boolean => Math.abs(x - y) < IGUAL * Math.max(a, b, c);
  if (cerca(a, b) && cerca(b, c)) {
    return { marcas: { a: 1, b: 1, c: 1 }, arcos: { A: 2, B: 2, C: 2 }, tipoL: 'equilátero' };
  }
  // Equal sides face equal angles, so the arcs go to the vertices with the same letters as the
  // ticked sides.
  if (cerca(a, b)) return { marcas: { a: 1, b: 1 }, arcos: { A: 2, B: 2 }, tipoL: 'isósceles' };
  if (cerca(b, c)) return { marcas: { b: 1, c: 1 }, arcos: { B: 2, C: 2 }, tipoL: 'isósceles' };
  if (cerca(a, c)) return { marcas: { a: 1, c: 1 }, arcos: { A: 2, C: 2 }, tipoL: 'isósceles' };
  return { marcas: {}, arcos: {}, tipoL: 'escaleno' };
}

function tipoDe(mayor: number): Analisis['tipoA'] {
  // Tested first, so that 90.000001° is still a right angle and not an obtuse one.
  if (Math.abs(mayor - 90) < RECTO) return 'rectángulo';
  return mayor > 90 ? 'obtusángulo' : 'acutángulo';
}

/** Throws when the vertices are no triangle. */
export function analiza(P: Vertices): Analisis {
  const { A, B, C } = P;
  const [a, b, c] = [distancia(B, C), distancia(A, C), distancia(A, B)];
  const L = Math.max(a, b, c);
  // The largest size that enters the subtractions: rounding errors in the differences grow with
  // it, not with the triangle.
  const lejos = Math.max(L, ...VERTICES.flatMap((V) => P[V].map(Math.abs)));
  // The comparison includes equality: with all three vertices at the origin both sides are 0, and
  // it must still throw.
  if (Math.min(a, b, c) <= COINCIDE * lejos) {
    throw new Error('Dos vértices coinciden: no hay triángulo. Sepáralos.');
  }
  const doble = Math.abs(cruz(resta(B, A), resta(C, A)));
  // The first term is flatness relative to the size; the second covers what rounding leaves in the
  // cross product of a small triangle far from the origin.
  if (doble <= PLANA * L * L + 8 * EPS * lejos * L) {
    throw new Error(
      'Los tres vértices están alineados: el triángulo es degenerado (área cero). Mueve uno de ellos fuera de la recta.',
    );
  }
  const [gA, gB] = [anguloEn(A, B, C), anguloEn(B, A, C)];
  // C is what remains of 180°, so the three angles agree in their sum.
  const t: Triangulo = { a, b, c, A: gA, B: gB, C: 180 - gA - gB };
  // For sides 3, 4 and 5, doble is 12, so s = 6 and area = 6, from which r = 1 and R = 60 / 24 =
  // 2.5.
  const [s, area] = [(a + b + c) / 2, doble / 2];
  // what rounding leaves of a coordinate 0 would be written with all its digits
  const limpio = ([x, y]: P2): P2 => [x, y].map((v) => (Math.abs(v) < 1e-13 * lejos ? 0 : v)) as P2;
  const O = limpio(circuncentro(P));
  const G = limpio(mezcla([1, A], [1, B], [1, C]));
  // Measured from the circumcentre, the orthocentre is the sum of the three vertices, which gives
  // A + B + C − 2·O without intersecting altitudes.
  const H = limpio([A[0] + B[0] + C[0] - 2 * O[0], A[1] + B[1] + C[1] - 2 * O[1]]);
  const pies = { A: { pt: pie(A, B, C) }, B: { pt: pie(B, C, A) }, C: { pt: pie(C, A, B) } };
  // The median to side l, with m and n the other two. For l = 5, m = 4, n = 3 it is √(32 + 18 −
  // 25) / 2 = 2.5.
  const mediana = (l: number, m: number, n: number): number => Math.sqrt(2 * m * m + 2 * n * n - l * l) / 2;
  const R = (a * b * c) / (4 * area);
  return {
    ...t,
    s,
    area,
    perimetro: 2 * s,
    areaSen: (a * b * Math.sin((t.C * Math.PI) / 180)) / 2,
    areaBase: (c * distancia(C, pies.C.pt)) / 2,
    hA: doble / a,
    hB: doble / b,
    hC: doble / c,
    mA: mediana(a, b, c),
    mB: mediana(b, a, c),
    mC: mediana(c, a, b),
    wA: (2 * b * c * cos(t.A / 2)) / (b + c),
    wB: (2 * a * c * cos(t.B / 2)) / (a + c),
    wC: (2 * a * b * cos(t.C / 2)) / (a + b),
    r: area / s,
    R,
    R9: R / 2,
    inc: limpio(mezcla([a, A], [b, B], [c, C])),
    cc: O,
    G,
    H,
    N: limpio(mezcla([1, O], [1, H])),
    OG: distancia(O, G),
    GH: distancia(G, H),
    OH: distancia(O, H),
    pies,
    medios: { A: mezcla([1, B], [1, C]), B: mezcla([1, C], [1, A]), C: mezcla([1, A], [1, B]) },
    bis: { A: mezcla([b, B], [c, C]), B: mezcla([c, C], [a, A]), C: mezcla([a, A], [b, B]) },
    ...iguales(t),
    tipoA: tipoDe(Math.max(t.A, t.B, t.C)),
    lados: [a, b, c].sort((x, y) => x - y) as [number, number, number],
  };
}
