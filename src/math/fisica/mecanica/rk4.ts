/** Writes the derivatives of a state. */
export type Derivada = (t: number, u: Float64Array, d: Float64Array) => void;

export interface CondicionRk4 {
  /** The event is where this crosses 0. */
  g(t: number, u: Float64Array): number;
  /** 1: only upwards. */
  dir?: 1;
  /** It ends the run. */
  terminal?: true;
  id: string;
  nombre: string;
}

export interface PedidoRk4 {
  F: Derivada;
  u0: readonly number[];
  tf: number;
  /** A state is kept at least every tf/n. */
  n: number;
  hmax: number;
  /** What the exact motion conserves, and its scale. */
  energia?(u: Float64Array): number;
  escalaEnergia?: number;
  eventos?: readonly CondicionRk4[];
}

export interface CorridaRk4 {
  estado(t: number): Float64Array;
  eventos: { t: number; id: string; nombre: string }[];
  /** The state stopped being finite, or any motion at all. */
  explota: boolean;
  /** The largest departure of the energy over its scale. */
  deriva: number;
  hmax: number;
}

/** How often in a run its energy is looked at, and the events that are told. */
const MIRADAS = 2000;
const EVENTOS_MAX = 20_000;

/** One step of the classic method, from u to `sale`. */
function hazPaso(F: Derivada, n: number): (t: number, u: Float64Array, h: number, sale: Float64Array) => void {
  const [k1, k2, k3, k4, v] = [0, 1, 2, 3, 4].map(() => new Float64Array(n)) as [
    Float64Array,
    Float64Array,
    Float64Array,
    Float64Array,
    Float64Array,
  ];
  return (t, u, h, sale) => {
    F(t, u, k1);
    for (let i = 0; i < n; i++) v[i] = u[i]! + (h / 2) * k1[i]!;
    F(t + h / 2, v, k2);
    for (let i = 0; i < n; i++) v[i] = u[i]! + (h / 2) * k2[i]!;
    F(t + h / 2, v, k3);
    for (let i = 0; i < n; i++) v[i] = u[i]! + h * k3[i]!;
    F(t + h, v, k4);
    for (let i = 0; i < n; i++) sale[i] = u[i]! + (h / 6) * (k1[i]! + 2 * (k2[i]! + k3[i]!) + k4[i]!);
  };
}

/** Where g, which changes its sign between 0 and h, is 0: false position, with its stuck end loosened. */
function cruce(g: (s: number) => number, h: number, g0: number, g1: number): number {
  let [a, b, ga, gb, lado] = [0, h, g0, g1, 0];
  for (let i = 0; i < 60 && b - a > 1e-15 * h; i++) {
    const m = (a * gb - b * ga) / (gb - ga);
    const y = g(m);
    if (y === 0 || !(m > a && m < b)) return m;
    if (y > 0 === gb > 0) {
      [b, gb] = [m, y];
      if (lado === 1) ga /= 2;
      lado = 1;
    } else {
      [a, ga] = [m, y];
      if (lado === -1) gb /= 2;
      lado = -1;
    }
  }
  return (a + b) / 2;
}

/**
 * Runge and Kutta's method with one step all the way. Between the states that are kept it goes the same steps again, so
 * that a long run is as exact at any instant as a short one.
 */
export function integraRK4({ F, u0, tf, n, hmax, energia, escalaEnergia = 1, eventos = [] }: PedidoRk4): CorridaRk4 {
  const dim = u0.length;
  const pasos = Math.max(n, Math.ceil(tf / hmax));
  const h = tf / pasos;
  const cada = Math.max(1, Math.floor(pasos / n));
  const mirada = cada * Math.ceil(pasos / cada / MIRADAS);
  const paso = hazPaso(F, dim);
  const guardados = new Float64Array((Math.ceil(pasos / cada) + 1) * dim);
  let u = Float64Array.from(u0);
  let v = new Float64Array(dim);
  const w = new Float64Array(dim);
  guardados.set(u);
  const E0 = energia?.(u) ?? 0;
  const previos = eventos.map((e) => e.g(0, u));
  const hallados: CorridaRk4['eventos'] = [];
  let [deriva, explota, fin] = [0, false, tf];

  const mira = (i: number): void => {
    const t = i * h;
    eventos.forEach((e, j) => {
      const [antes, ahora] = [previos[j]!, e.g(t + h, v)];
      previos[j] = ahora;
      const cruza = antes < 0 ? ahora >= 0 : antes > 0 && ahora <= 0 && e.dir !== 1;
      if (!cruza) return;
      const s = cruce(
        (x) => {
          paso(t, u, x, w);
          return e.g(t + x, w);
        },
        h,
        antes,
        ahora,
      );
      hallados.push({ t: t + s, id: e.id, nombre: e.nombre });
      if (e.terminal) fin = Math.min(fin, t + s);
    });
  };

  for (let i = 0; i < pasos; i++) {
    paso(i * h, u, h, v);
    if (eventos.length && hallados.length < EVENTOS_MAX) mira(i);
    [u, v] = [v, u];
    if ((i + 1) % cada === 0 || i + 1 === pasos) {
      const lugar = Math.ceil((i + 1) / cada) * dim;
      for (let j = 0; j < dim; j++) guardados[lugar + j] = u[j]!;
    }
    if ((i + 1) % mirada === 0 || i + 1 === pasos) {
      if (energia) deriva = Math.max(deriva, Math.abs(energia(u) - E0) / escalaEnergia);
      // With a step that is far too long the energy grows without end: the sines of what follows would take seconds.
      explota = !u.every(Number.isFinite) || !(deriva < 1000);
      if (explota) break;
    }
    if (fin < tf) break;
  }

  return {
    estado(t) {
      const instante = Math.min(Math.max(t, 0), fin);
      const k = Math.min(Math.floor(instante / (cada * h)), Math.ceil(pasos / cada) - 1);
      const x = guardados.slice(k * dim, (k + 1) * dim);
      let i = k * cada;
      for (; (i + 1) * h <= instante; i++) paso(i * h, x, h, x);
      const resto = instante - i * h;
      if (resto > 0) paso(i * h, x, resto, x);
      return x;
    },
    eventos: hallados,
    explota,
    deriva,
    hmax: h,
  };
}
