/** 1/(4πε₀) in N·m²/C², CODATA 2018. */
export const K = 8.9875517923e9;

/** In coulombs and metres. */
export interface Carga {
  q: number;
  x: number;
  y: number;
}

/** What one charge adds at a point. */
export interface Parte {
  /** The charge's place in its set. */
  i: number;
  Ex: number;
  Ey: number;
  E: number;
  V: number;
  r: number;
}

export interface Campo {
  Ex: number;
  Ey: number;
  E: number;
  V: number;
  /** In degrees; NaN where there is no field. */
  angulo: number;
  /** The charge on which the point lies, where nothing else is defined; −1 when there is none. */
  encima: number;
  partes: Parte[];
}

export interface Fuerza {
  encima: number;
  Fx: number;
  Fy: number;
  F: number;
  angulo: number;
  pares: { j: number; Fx: number; Fy: number; F: number; r: number }[];
  /** The energy of this charge in the potential of the others. */
  U: number;
}

const GRADOS = 180 / Math.PI;
/** Beside the size of the set: nearer than this to a charge is on it. */
const ENCIMA = 1e-9;
/** Beside the sum of the absolute values: what is smaller is zero by symmetry. */
const RESTO = 1e-10;

/** The size of a set; tolerances go by it. */
export function escalaDe(cargas: readonly Carga[]): number {
  const ancho = (v: readonly number[]): number => Math.max(...v) - Math.min(...v);
  return cargas.length ? Math.max(ancho(cargas.map((c) => c.x)), ancho(cargas.map((c) => c.y))) || 1 : 1;
}

const anguloDe = (x: number, y: number): number => (x || y ? Math.atan2(y, x) * GRADOS : Number.NaN);

/** Field and potential at a point, and what each charge adds to them. */
export function campo(
  cargas: readonly Carga[],
  x: number,
  y: number,
  o: { excluye?: number; escala?: number } = {},
): Campo {
  const cerca = ENCIMA * (o.escala ?? escalaDe(cargas));
  const partes: Parte[] = [];
  const total = { Ex: 0, Ey: 0, V: 0 };
  const talla = { Ex: 0, Ey: 0, V: 0 };
  for (const [i, c] of cargas.entries()) {
    if (i === o.excluye) continue;
    const [dx, dy] = [x - c.x, y - c.y];
    const r = Math.hypot(dx, dy);
    if (r < cerca) {
      const nada = Number.NaN;
      return { Ex: nada, Ey: nada, E: nada, V: nada, angulo: nada, encima: i, partes };
    }
    const V = (K * c.q) / r;
    const parte = { i, Ex: (V * dx) / (r * r), Ey: (V * dy) / (r * r), E: Math.abs(V) / r, V, r };
    for (const k of ['Ex', 'Ey', 'V'] as const) {
      total[k] += parte[k];
      talla[k] += Math.abs(parte[k]);
    }
    partes.push(parte);
  }
  const limpio = (k: 'Ex' | 'Ey' | 'V'): number => (Math.abs(total[k]) < RESTO * talla[k] ? 0 : total[k]);
  const [Ex, Ey] = [limpio('Ex'), limpio('Ey')];
  return { Ex, Ey, E: Math.hypot(Ex, Ey), V: limpio('V'), angulo: anguloDe(Ex, Ey), encima: -1, partes };
}

export const potencial = (cargas: readonly Carga[], x: number, y: number): number => campo(cargas, x, y).V;

/** What the other charges do to one. */
export function fuerza(cargas: readonly Carga[], i: number): Fuerza {
  const { q, x, y } = cargas[i]!;
  const c = campo(cargas, x, y, { excluye: i });
  const pares = c.encima < 0 ? c.partes : [];
  const [Fx, Fy] = [q * c.Ex, q * c.Ey];
  return {
    encima: c.encima,
    Fx,
    Fy,
    F: Math.hypot(Fx, Fy),
    angulo: anguloDe(Fx, Fy),
    pares: pares.map((p) => ({ j: p.i, Fx: q * p.Ex, Fy: q * p.Ey, F: Math.abs(q) * p.E, r: p.r })),
    U: q * c.V,
  };
}

/** What it took to bring the charges together; null when two are at one place. */
export function energia(cargas: readonly Carga[]): number | null {
  let U = 0;
  for (const [i, a] of cargas.entries()) {
    for (const b of cargas.slice(i + 1)) {
      const r = Math.hypot(a.x - b.x, a.y - b.y);
      if (!(r > 0)) return null;
      U += (K * a.q * b.q) / r;
    }
  }
  return U;
}

export interface MuestraPerfil {
  /** From A, in m. */
  s: number;
  V: number;
  /** The part of the field along the way. */
  Es: number;
}

/** Potential and field on the way from A to B, in n steps. */
export function perfil(
  cargas: readonly Carga[],
  A: readonly [number, number],
  B: readonly [number, number],
  n: number,
): MuestraPerfil[] {
  const L = Math.hypot(B[0] - A[0], B[1] - A[1]);
  const [ux, uy] = [(B[0] - A[0]) / (L || 1), (B[1] - A[1]) / (L || 1)];
  const escala = escalaDe(cargas);
  return Array.from({ length: n + 1 }, (_, k) => {
    const s = (L * k) / n;
    const c = campo(cargas, A[0] + s * ux, A[1] + s * uy, { escala });
    return { s, V: c.V, Es: c.Ex * ux + c.Ey * uy };
  });
}
