/** A potential on an interval, and the grid on which it is solved. */
export interface Pozo {
  V: (x: number) => number;
  a: number;
  b: number;
  /** Intervals of the grid. */
  N: number;
  /** 2m/ħ² in the caller's units: ψ″ = −c·(E − V)·ψ. */
  c: number;
}

export interface Red {
  N: number;
  c: number;
  h: number;
  xs: number[];
  Vs: number[];
  /** Whether the potential has a pole at its first and its last point. */
  polos: [boolean, boolean];
}

const N_MIN = 16;
const N_MAX = 100_000;
/** h²·c·(V − E) from which ψ is left out: from 12 on Numerov's divisor turns negative and invents nodes. */
const MURO = 6;

/** Steps whose square, in units of the well, is beyond these leave no digits to search a level with. */
const [PASO_MIN, PASO_MAX] = [1e-280, 1e280];

function comprueba({ a, b, N, c }: Pozo): void {
  if (!(a < b && Number.isFinite(b - a))) throw new Error('El pozo tiene que ir de un número a otro mayor.');
  if (!(Number.isInteger(N) && N >= N_MIN && N <= N_MAX)) {
    throw new Error(`La malla tiene que tener entre ${N_MIN} y ${N_MAX} partes.`);
  }
  if (!(c > 0 && Number.isFinite(c))) throw new Error('La constante 2m/ħ² tiene que ser un número positivo.');
  const paso = c * ((b - a) / N) ** 2;
  if (!(paso > PASO_MIN && paso < PASO_MAX)) throw new Error('El pozo es demasiado ancho o demasiado estrecho.');
}

/** Where in [a, b] the potential jumps; null when it only climbs. */
function salto(V: Pozo['V'], a: number, b: number): number | null {
  let [lo, hi, vLo, vHi] = [a, b, V(a), V(b)];
  const alto = Math.abs(vHi - vLo);
  for (let i = 0; i < 30; i++) {
    const m = (lo + hi) / 2;
    const vm = V(m);
    if (Math.abs(vm - vLo) > Math.abs(vHi - vm)) [hi, vHi] = [m, vm];
    else [lo, vLo] = [m, vm];
  }
  return Math.abs(vHi - vLo) > alto / 2 ? lo : null;
}

/** A wall between two grid points would count as standing halfway: the point beside it takes the mean of its cell. */
function asientaSaltos(V: Pozo['V'], xs: number[], Vs: number[]): void {
  const d = Vs.slice(1).map((v, k) => Math.abs(v - Vs[k]!));
  const sospechosos = d.flatMap((y, k) =>
    Number.isFinite(y) && y > 3 * ((d[k - 1] ?? 0) + (d[k + 1] ?? 0)) ? [k] : [],
  );
  for (const k of sospechosos) {
    const donde = salto(V, xs[k]!, xs[k + 1]!);
    if (donde === null) continue;
    const parte = (donde - xs[k]!) / (xs[k + 1]! - xs[k]!) - 0.5;
    Vs[parte < 0 ? k : k + 1]! += parte * (Vs[k]! - Vs[k + 1]!);
  }
}

export function tiende(pozo: Pozo): Red {
  comprueba(pozo);
  const { V, a, b, N, c } = pozo;
  const xs = Array.from({ length: N + 1 }, (_, i) => (i === N ? b : a + ((b - a) * i) / N));
  const Vs = xs.map(V);
  const polos: Red['polos'] = [!Number.isFinite(Vs[0]), !Number.isFinite(Vs[N])];
  if (polos[0]) Vs[0] = Vs[1]!;
  if (polos[1]) Vs[N] = Vs[N - 1]!;
  const mal = Vs.findIndex((v) => !(v > Number.NEGATIVE_INFINITY));
  if (mal >= 0) throw new Error(`El potencial no se pudo calcular en x = ${Number(xs[mal]!.toPrecision(6))}.`);
  if (!Vs.some(Number.isFinite)) throw new Error('El potencial es infinito en todo el pozo.');
  asientaSaltos(V, xs, Vs);
  return { N, c, h: (b - a) / N, xs, Vs, polos };
}

const cuadrado = (r: Red, k: number, E: number): number => r.h * r.h * r.c * (E - r.Vs[k]!);

/** h²q/12 of Numerov's method; a wall inside the window is only as high as the grid can bear. */
export const peso = (r: Red, k: number, E: number): number => Math.max(cuadrado(r, k, E), -MURO) / 12;

/** The indices between which ψ is integrated at this energy: up to the first point inside each wall. */
export function ventana(r: Red, E: number): [lo: number, hi: number] {
  let [lo, hi] = [0, r.N];
  while (lo < hi && cuadrado(r, lo + 1, E) <= -MURO) lo++;
  while (hi > lo && cuadrado(r, hi - 1, E) <= -MURO) hi--;
  return hi - lo < 2 ? [0, r.N] : [lo, hi];
}
