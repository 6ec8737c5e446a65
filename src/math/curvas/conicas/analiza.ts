import type { P2 } from '../../../kits/plano/tipos';
import { numTex } from './escribe';
import { type Invariantes, invariantes } from './invariantes';
import type { AnalisisConica, Coeficientes, LocalCentrada, LocalParabola, Recta } from './tipos';

const GRADOS = 180 / Math.PI;

type Vector = P2;

const VACIO = { focos: [], vertices: [], covertices: [], directrices: [], asintotas: [] };

/** A point of the conic's own frame, on the plane. */
export function aOriginal(l: LocalCentrada | LocalParabola, X: number, Y: number): P2 {
  const [x0, y0] = 'x0' in l ? [l.x0, l.y0] : [0, 0];
  const [co, si] = [Math.cos(l.theta), Math.sin(l.theta)];
  return [x0 + X * co - Y * si, y0 + X * si + Y * co];
}

/** What rounding left of a 0, beside numbers of that size. */
const pule = (v: number, talla: number): number => (Math.abs(v) <= 1e-14 * talla ? 0 : v);

/** The line through a point with that normal. */
function recta([a, b]: Vector, [x, y]: P2): Recta {
  const [p, q] = [pule(a, Math.abs(b)), pule(b, Math.abs(a))];
  return { a: p, b: q, c: 0 - pule(p * x + q * y, Math.abs(p * x) + Math.abs(q * y)) };
}

const mueve = ([x, y]: P2, [u, v]: Vector, k: number): P2 => [
  pule(x + k * u, Math.abs(x) + Math.abs(k)),
  pule(y + k * v, Math.abs(y) + Math.abs(k)),
];
const par = (p: P2, d: Vector, k: number): P2[] => [mueve(p, d, -k), mueve(p, d, k)];

/** The axes of a frame turned by theta. */
const ejesDe = (theta: number): { X: Vector; Y: Vector } => {
  const [co, si] = [Math.cos(theta), Math.sin(theta)];
  return { X: [co, si], Y: [-si, co] };
};

const sobre = (letra: string, v: number): string => {
  const den = numTex(v);
  return den === '1' ? `${letra}^2` : `\\dfrac{${letra}^2}{${den}}`;
};

/** The acute angle that removes the xy term, and the coefficients of X² and Y² in the frame turned by it. */
function gira({ A, B, C }: Coeficientes, det: number): { theta: number; LX: number; LY: number; dif: number } {
  const dif = Math.hypot(A - C, B);
  if (B === 0) return { theta: 0, LX: A, LY: C, dif };
  const signo = Math.sign(B);
  const theta = Math.atan2(signo * B, signo * (A - C)) / 2;
  // The larger one from the sum, the other from the product: neither loses digits.
  const mayor = (A + C + (A + C < 0 ? -dif : dif)) / 2;
  const menor = det / (4 * mayor);
  return mayor >= menor === signo > 0 ? { theta, LX: mayor, LY: menor, dif } : { theta, LX: menor, LY: mayor, dif };
}

/** Two lines through a point, along ±√|LY| X ± √|LX| Y: what a hyperbola approaches, or a pair of lines. */
function cruz(centro: P2, theta: number, LX: number, LY: number): Recta[] {
  const { X, Y } = ejesDe(theta);
  const [u, v] = [Math.sqrt(Math.abs(LX)), Math.sqrt(Math.abs(LY))];
  const k = Math.max(u, v);
  return [-1, 1].map((s) => recta([(u * X[0] + s * v * Y[0]) / k, (u * X[1] + s * v * Y[1]) / k], centro));
}

function centrada(c: Coeficientes, { det, centro, valor }: Invariantes): AnalisisConica {
  const { theta, LX, LY, dif } = gira(c, det);
  const giro = { grados: theta * GRADOS };
  const comun = { ...VACIO, centro, giro };
  if (valor === 0) {
    if (det > 0) return { ...comun, tipo: 'punto', nombre: 'un solo punto', degenerada: true };
    const rectas = cruz(centro, theta, LX, LY);
    return { ...comun, tipo: 'secantes', nombre: 'dos rectas que se cortan', degenerada: true, rectas };
  }
  // X²/PX + Y²/PY = 1
  const [PX, PY] = [-valor / LX, -valor / LY];
  if (PX < 0 && PY < 0) {
    return { ...comun, tipo: 'vacia', nombre: 'vacía: ningún punto real la cumple', degenerada: true };
  }
  const hiperbola = det < 0;
  const eje = hiperbola ? PX < 0 : PY > PX;
  const [a2, b2] = eje ? [PY, Math.abs(PX)] : [PX, Math.abs(PY)];
  const [a, b] = [Math.sqrt(a2), Math.sqrt(b2)];
  const local: LocalCentrada = { theta, x0: centro[0], y0: centro[1], eje };
  const propia = { ...comun, degenerada: false, a, b, a2, b2, local };
  if (!hiperbola && dif <= 1e-12 * Math.abs(LX)) {
    return {
      ...propia,
      tipo: 'circunferencia',
      nombre: 'circunferencia',
      canonicaTex: `X^2 + Y^2 = ${numTex(a2)}`,
      a: a,
      b: a,
      b2: a2,
      c: 0,
      e: 0,
      ladoRecto: 2 * a,
    };
  }
  const ejes = ejesDe(theta);
  const [u, v] = eje ? [ejes.Y, ejes.X] : [ejes.X, ejes.Y];
  // a² ∓ b² without the difference of two numbers that may be almost equal.
  const cc = Math.sqrt(Math.abs((4 * valor * dif) / det));
  const signo = hiperbola ? '-' : '+';
  const [TX, TY] = [sobre('X', Math.abs(PX)), sobre('Y', Math.abs(PY))];
  return {
    ...propia,
    tipo: hiperbola ? 'hiperbola' : 'elipse',
    nombre: hiperbola ? (Math.abs(a2 - b2) <= 1e-12 * a2 ? 'hipérbola equilátera' : 'hipérbola') : 'elipse',
    canonicaTex: `${hiperbola && eje ? `${TY} - ${TX}` : `${TX} ${signo} ${TY}`} = 1`,
    c: cc,
    e: cc / a,
    ladoRecto: (2 * b2) / a,
    focos: par(centro, u, cc),
    vertices: par(centro, u, a),
    covertices: hiperbola ? [] : par(centro, v, b),
    directrices: par(centro, u, a2 / cc).map((p) => recta(u, p)),
    asintotas: hiperbola ? cruz(centro, theta, LX, LY) : [],
    ejes: [recta(v, centro), recta(u, centro)],
  };
}

/** A conic whose quadratic part is the square of one direction: a parabola, or parallel lines. */
function sinCentro(c: Coeficientes, { delta, sep }: Invariantes): AnalisisConica {
  const { A, B, C, D, E, F } = c;
  const L = A + C;
  const fi = Math.atan2(Math.sqrt(Math.abs(C)), Math.sqrt(Math.abs(A)));
  const enX = B === 0 ? A !== 0 : B > 0 === L > 0;
  const theta = B === 0 ? 0 : enX ? fi : Math.PI / 2 - fi;
  const { X, Y } = ejesDe(theta);
  // `n` along the squared variable, `m` along the axis.
  const [n, m] = enX ? [X, Y] : [Y, X];
  const h = pule(-(D * n[0] + E * n[1]) / (2 * L), (Math.abs(D) + Math.abs(E)) / Math.abs(L));
  const giro = { grados: theta * GRADOS };
  const comun = { ...VACIO, centro: null, giro };
  const en = (a: number, b: number): P2 => [a * n[0] + b * m[0], a * n[1] + b * m[1]];
  if (delta === 0) {
    if (sep < 0) return { ...comun, tipo: 'vacia', nombre: 'vacía: ningún punto real la cumple', degenerada: true };
    const media = Math.sqrt(sep) / (2 * Math.abs(L));
    const lugares = media > 0 ? [h - media, h + media] : [h];
    const rectas = lugares.map((x) => recta(n, en(pule(x, Math.abs(h) + media), 0)));
    const doble = media === 0;
    return {
      ...comun,
      tipo: doble ? 'doble' : 'paralelas',
      nombre: doble ? 'una recta doble' : 'dos rectas paralelas',
      degenerada: true,
      rectas,
    };
  }
  // L·(U − h)² + G·(W − k) = 0
  const G = Math.sqrt(-delta / L) * Math.sign(D * m[0] + E * m[1]);
  const p = -G / (4 * L);
  const k = pule((L * h * h - F) / G, Math.abs((L * h * h) / G) + Math.abs(F / G));
  const vertice = mueve(en(h, 0), m, k);
  const cuatro = numTex(4 * p);
  const factor = cuatro === '1' ? '' : cuatro === '-1' ? '-' : cuatro;
  return {
    ...comun,
    tipo: 'parabola',
    nombre: 'parábola',
    degenerada: false,
    canonicaTex: enX ? `X^2 = ${factor}Y` : `Y^2 = ${factor}X`,
    vertice,
    p,
    e: 1,
    ladoRecto: Math.abs(4 * p),
    focos: [mueve(vertice, m, p)],
    vertices: [vertice],
    directrices: [recta(m, mueve(vertice, m, -p))],
    ejes: [recta(n, vertice)],
    local: { theta, h, k, p, enX },
  };
}

function sinCuadrados({ D, E, F }: Coeficientes): AnalisisConica {
  const comun = { ...VACIO, tipo: 'noConica', degenerada: false, giro: { grados: 0 } } as const;
  if (D || E)
    return { ...comun, nombre: 'una recta (no hay términos de segundo grado)', rectas: [{ a: D, b: E, c: F }] };
  return { ...comun, nombre: F ? 'ningún punto la cumple (no es una cónica)' : 'todo el plano (no es una cónica)' };
}

/** The type of a conic and all its elements. */
export function analiza(c: Coeficientes): AnalisisConica {
  if (!c.A && !c.B && !c.C) return sinCuadrados(c);
  const inv = invariantes(c);
  return inv.det === 0 ? sinCentro(c, inv) : centrada(c, inv);
}
