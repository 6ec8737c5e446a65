/**
 * Builds the five regular solids once, when the module loads, from raw vertices and one direction
 * per face. Vertices are brought to the unit sphere, each face takes those that reach farthest in
 * its direction, and edges are counted from the finished faces. The small vector functions serve
 * this work and the projection alike. Faces refer to vertices by index, so the order of a vertex
 * list must not change once its faces are made.
 */
export type V3 = [x: number, y: number, z: number];

export interface SolidoPlatonico {
  id: string;
  nombre: string;
  /** On the sphere of radius 1. */
  vertices: V3[];
  /** Vertex indices, counter-clockwise seen from outside. */
  caras: number[][];
  /**
   * V, A and C count vertices, edges and faces.
   */
  V: number;
  A: number;
  C: number;
  lados: number;
  /** What a face is called. */
  cara: string;
  /**
   * The `id` of the solid whose vertices lie where this one has its faces.
   */
  dual: string;
  /** Schläfli's. */
  simbolo: string;
}

export const PHI = (1 + Math.sqrt(5)) / 2;

export const punto = (a: V3, b: V3): number => a[0] * b[0] + a[1] * b[1] + a[2] * b[2];
export const cruz = (a: V3, b: V3): V3 => [
  a[1] * b[2] - a[2] * b[1],
  a[2] * b[0] - a[0] * b[2],
  a[0] * b[1] - a[1] * b[0],
];
export const resta = (a: V3, b: V3): V3 => [a[0] - b[0], a[1] - b[1], a[2] - b[2]];
/**
 * A vector of length zero comes back as it is, which avoids dividing by zero.
 */
export function unidad(v: V3): V3 {
  const largo = Math.hypot(...v);
  return largo > 0 ? [v[0] / largo, v[1] / largo, v[2] / largo] : v;
}

/** Every combination of signs of the coordinates that are not zero. */
function signos(v: V3): V3[] {
  // Zeros are left out because changing their sign would repeat points: [1, 0, 0] gives 2 points,
  // not 8.
  const vivas = [0, 1, 2].filter((i) => v[i] !== 0);
  return Array.from({ length: 2 ** vivas.length }, (_, m) => {
    const w: V3 = [...v];
    // Bit j of `m` says whether the j-th coordinate that is not zero changes sign.
    for (const [j, i] of vivas.entries()) if ((m >> j) & 1) w[i] = -w[i]!;
    return w;
  });
}

/**
 * Rotations of the three places, not all six orders: [0, 1, PHI] with its signs gives 3 · 4 = 12
 * vertices.
 */
const ciclicas = ([a, b, c]: V3): V3[] => [
  [a, b, c],
  [c, a, b],
  [b, c, a],
];
const deCiclo = (v: V3): V3[] => ciclicas(v).flatMap(signos);

/**
 * Four corners of a cube, no two of them joined by a cube's edge.
 */
const TETRAEDRO: V3[] = [
  [1, 1, 1],
  [1, -1, -1],
  [-1, 1, -1],
  [-1, -1, 1],
];
const CUBO = signos([1, 1, 1]);
const OCTAEDRO = deCiclo([1, 0, 0]);
const ICOSAEDRO = deCiclo([0, 1, PHI]);
// Turned so that its faces look where the icosahedron has its vertices.
const DODECAEDRO = [...CUBO, ...deCiclo([1 / PHI, 0, PHI])];

/** The vertices that reach farthest in a direction, in order round it. */
function cara(vertices: V3[], direccion: V3, lados: number): number[] {
  const d = unidad(direccion);
  // The direction must be that of a face's middle: then its corners share the greatest height and
  // come first.
  const lejos = vertices.map((v, i) => ({ i, alto: punto(v, d) })).sort((a, b) => b.alto - a.alto);
  const elegidos = lejos.slice(0, lados).map(({ i }) => i);
  const centro = [0, 1, 2].map((k) => elegidos.reduce((s, i) => s + vertices[i]![k]!, 0) / lados) as V3;
  // The helper axis must not be nearly parallel to `d`, or the cross product would shrink towards
  // zero.
  const u = unidad(cruz(d, Math.abs(d[0]) < 0.9 ? [1, 0, 0] : [0, 1, 0]));
  // `u`, `w` and `d` form a right-handed set, so growing angles run counter-clockwise seen from
  // outside.
  const w = cruz(d, u);
  const angulo = (i: number): number => {
    const r = resta(vertices[i]!, centro);
    return Math.atan2(punto(r, w), punto(r, u));
  };
  return elegidos.sort((a, b) => angulo(a) - angulo(b));
}

/**
 * The last corner joins the first: [4, 7, 9] gives 4–7, 7–9 and 9–4.
 */
export const ladosDe = (c: readonly number[]): [number, number][] => c.map((v, i) => [v, c[(i + 1) % c.length]!]);
/**
 * The smaller index goes first, so 7–4 and 4–7 are both "4-7".
 */
export const claveArista = (a: number, b: number): string => `${Math.min(a, b)}-${Math.max(a, b)}`;

type Ficha = Pick<SolidoPlatonico, 'id' | 'nombre' | 'cara' | 'dual' | 'simbolo' | 'lados'>;

function arma(ficha: Ficha, crudos: V3[], direcciones: V3[]): SolidoPlatonico {
  const vertices = crudos.map(unidad);
  const caras = direcciones.map((d) => cara(vertices, d, ficha.lados));
  // Neighbouring faces name the same edge twice; the set keeps one.
  const aristas = new Set(caras.flatMap((c) => ladosDe(c).map(([a, b]) => claveArista(a, b))));
  const { id, nombre, lados, cara: nombreCara, dual, simbolo } = ficha;
  const cuentas = { V: vertices.length, A: aristas.size, C: caras.length };
  return { id, nombre, vertices, caras, ...cuentas, lados, cara: nombreCara, dual, simbolo };
}

/**
 * Face directions are the vertices of the dual solid. The tetrahedron is its own dual, turned
 * round, hence the negated vertices.
 */
export const SOLIDOS: readonly SolidoPlatonico[] = [
  arma(
    { id: 'tetraedro', nombre: 'Tetraedro', cara: 'triángulo', dual: 'tetraedro', simbolo: '{3,3}', lados: 3 },
    TETRAEDRO,
    TETRAEDRO.map(([x, y, z]) => [-x, -y, -z]),
  ),
  arma(
    { id: 'cubo', nombre: 'Cubo (hexaedro)', cara: 'cuadrado', dual: 'octaedro', simbolo: '{4,3}', lados: 4 },
    CUBO,
    OCTAEDRO,
  ),
  arma(
    { id: 'octaedro', nombre: 'Octaedro', cara: 'triángulo', dual: 'cubo', simbolo: '{3,4}', lados: 3 },
    OCTAEDRO,
    CUBO,
  ),
  arma(
    { id: 'dodecaedro', nombre: 'Dodecaedro', cara: 'pentágono', dual: 'icosaedro', simbolo: '{5,3}', lados: 5 },
    DODECAEDRO,
    ICOSAEDRO,
  ),
  arma(
    { id: 'icosaedro', nombre: 'Icosaedro', cara: 'triángulo', dual: 'dodecaedro', simbolo: '{3,5}', lados: 3 },
    ICOSAEDRO,
    DODECAEDRO,
  ),
];

export const solido = (id: unknown): SolidoPlatonico | null => SOLIDOS.find((s) => s.id === id) ?? null;
