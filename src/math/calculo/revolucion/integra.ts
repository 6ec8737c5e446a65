import type { Funcion, Integral, Opciones } from './tipos';

/** Of the 15-point Gauss-Kronrod rule, from the outermost node to the centre. Every second one is of Gauss's 7. */
const XGK = [
  0.9914553711208126, 0.9491079123427585, 0.8648644233597691, 0.7415311855993945, 0.5860872354676911,
  0.4058451513773972, 0.2077849550078985, 0,
];
const WGK = [
  0.022935322010529224, 0.06309209262997856, 0.10479001032225019, 0.14065325971552592, 0.1690047266392679,
  0.19035057806478542, 0.20443294007529889, 0.20948214108472782,
];
const WG = [0.1294849661688697, 0.27970539148927664, 0.3818300505051189, 0.4179591836734694];

export interface Regla {
  k: number;
  g: number;
  /** The integral of |f|: beside it one sees what an error means. */
  talla: number;
  /** The first place where f gave no number, which counts as 0. */
  malo: number | null;
}

export function gk15(f: Funcion, a: number, b: number): Regla {
  const [c, h] = [(a + b) / 2, (b - a) / 2];
  let [k, g, talla, malo]: [number, number, number, number | null] = [0, 0, 0, null];
  const en = (x: number): number => {
    const y = f(x);
    if (Number.isFinite(y)) return y;
    malo ??= x;
    return 0;
  };
  for (let j = 0; j < 8; j++) {
    const d = h * XGK[j]!;
    const [p, q] = j === 7 ? [en(c), 0] : [en(c - d), en(c + d)];
    const y = p + q;
    k += WGK[j]! * y;
    talla += WGK[j]! * (Math.abs(p) + Math.abs(q));
    if (j % 2) g += WG[(j - 1) / 2]! * y;
  }
  return { k: k * h, g: g * h, talla: talla * Math.abs(h), malo };
}

interface Trozo {
  a: number;
  b: number;
  v: number;
  e: number;
  talla: number;
}

const suma = (lista: readonly Trozo[], k: 'v' | 'e' | 'talla'): number => lista.reduce((s, t) => s + t[k], 0);

/** ∫ f from a to b, halving where the two rules disagree most. */
export function integra(f: Funcion, a: number, b: number, op: Opciones = {}): Integral {
  if (typeof f !== 'function') throw new Error('Hace falta una función que integrar.');
  if (!Number.isFinite(a) || !Number.isFinite(b)) throw new Error('Los extremos del intervalo tienen que ser números.');
  if (a === b) return { valor: 0, error: 0, intervalos: 0, indefinida: null, convergio: true, vacio: true };
  const { tol = 1e-11, maxIntervalos = 400 } = op;
  let indefinida: number | null = null;
  const trozo = (c: number, d: number): Trozo => {
    const { k, g, talla, malo } = gk15(f, c, d);
    indefinida ??= malo;
    return { a: c, b: d, v: k, e: Math.abs(k - g), talla };
  };
  const lista = [trozo(Math.min(a, b), Math.max(a, b))];
  const ancho = Math.min(1, Math.abs(b - a));
  for (;;) {
    const [valor, error] = [suma(lista, 'v'), suma(lista, 'e')];
    // What cancels out is measured by its size, and so is a solid of a few micrometres.
    const convergio = error <= tol * Math.max(Math.min(1, suma(lista, 'talla')), Math.abs(valor));
    const peor = lista.reduce((m, t, i) => (t.e > lista[m]!.e ? i : m), 0);
    const { a: c, b: d, e } = lista[peor]!;
    if (convergio || lista.length >= maxIntervalos || !(e > 0) || d - c < 1e-14 * Math.max(ancho, Math.abs(c))) {
      const total = { valor: b < a ? -valor : valor, error, intervalos: lista.length, indefinida, convergio };
      return convergio ? total : { ...total, atasco: (c + d) / 2 };
    }
    const m = (c + d) / 2;
    lista.splice(peor, 1, trozo(c, m), trozo(m, d));
  }
}

/** Whether |f| grows without end towards e, seen from the side s. */
function crece(f: Funcion, e: number, s: 1 | -1, w: number): boolean {
  const [lejos, medio, cerca] = [1e-3, 1e-6, 1e-9].map((d) => Math.abs(f(e + s * w * d))) as [number, number, number];
  if (Number.isNaN(lejos + medio + cerca)) return false;
  if (cerca === Number.POSITIVE_INFINITY) return true;
  return lejos < medio && medio < cerca && cerca - medio >= 0.8 * (medio - lejos) && cerca >= 2 * lejos;
}

export type Impropia = { diverge: 1 | -1 } | { valor: number; error: number; intervalos: number };

/** Pieces that go towards the end e, each a hundredth of the one before, and what follows after them. */
function cola(f: Funcion, e: number, s: 1 | -1, d0: number, op: Opciones): Impropia | null {
  const trozos = [0, 1, 2, 3, 4, 5].map((k) => {
    const d = d0 * 100 ** -k;
    return integra(f, ...(s === 1 ? ([e + d / 100, e + d] as const) : ([e - d, e - d / 100] as const)), op);
  });
  const v = trozos.map((t) => t.valor);
  if (!v.every(Number.isFinite)) return { diverge: 1 };
  const [pp, p, u] = v.slice(3) as [number, number, number];
  const valor = v.reduce((a, b) => a + b, 0);
  const intervalos = trozos.reduce((n, t) => n + t.intervalos, 0);
  if (Math.abs(u) <= 1e-13 * Math.max(Math.abs(valor), 1e-300)) return { valor, error: 0, intervalos };
  const [r, previa] = [u / p, p / pp];
  const dif = Math.abs(r - previa);
  const geometrica = r > 0 && ((r < 0.9 && dif < 0.15) || (Math.max(r, previa) < 0.999 && dif < (1 - r) / 10));
  if (geometrica) {
    const resto = (u * r) / (1 - r);
    // As sure as the ratio is steady.
    return { valor: valor + resto, error: Math.abs(resto) * Math.min(0.1, dif / (r * (1 - r))), intervalos };
  }
  return r >= 0.9 && previa >= 0.9 ? { diverge: u > 0 ? 1 : -1 } : null;
}

/** The integral over a piece at whose ends f grows without bound; null where that is not so or cannot be told. */
export function impropiaEnExtremos(f: Funcion, a: number, b: number, op: Opciones = {}): Impropia | null {
  const w = b - a;
  const lados = ([1, -1] as const).filter((s) => crece(f, s === 1 ? a : b, s, w));
  if (!lados.length) return null;
  const d0 = w / 4;
  const centro = integra(f, lados.includes(1) ? a + d0 : a, lados.includes(-1) ? b - d0 : b, op);
  const total = { valor: centro.valor, error: centro.error, intervalos: centro.intervalos };
  for (const s of lados) {
    const parte = cola(f, s === 1 ? a : b, s, d0, op);
    if (!parte || 'diverge' in parte) return parte;
    total.valor += parte.valor;
    total.error += parte.error;
    total.intervalos += parte.intervalos;
  }
  return total;
}

/** An integral that has no end on one side of p, a pole between a and b. */
function polo(f: Funcion, a: number, b: number, p: number, op: Opciones): Impropia | null {
  if (!(p > a && p < b)) return null;
  const lados = [impropiaEnExtremos(f, a, p, op), impropiaEnExtremos(f, p, b, op)];
  return lados.find((l) => l && 'diverge' in l) ?? null;
}

/** The places of an interval where it is cut: its ends, and the nodes that stand apart from them and each other. */
function cortes(lo: number, hi: number, nodos: readonly number[]): number[] {
  const d = (hi - lo) * 1e-9;
  const lista = [lo];
  for (const x of nodos.filter(Number.isFinite).sort((p, q) => p - q)) {
    if (x > lo + d && x < hi - d && x > lista.at(-1)! + d) lista.push(x);
  }
  return [...lista, hi];
}

/** ∫ f from a to b, piece by piece between the nodes; ±∞ where it diverges. */
export function integraTramos(
  f: Funcion,
  a: number,
  b: number,
  nodos: readonly number[] = [],
  op: Opciones = {},
): Integral {
  const sentido = b < a ? -1 : 1;
  const tramos = cortes(Math.min(a, b), Math.max(a, b), nodos);
  const total = { valor: 0, error: 0, intervalos: 0, convergio: true };
  let [indefinida, diverge, impropia]: [number | null, 0 | 1 | -1, boolean] = [null, 0, false];
  for (let i = 1; i < tramos.length; i++) {
    const [c, d] = [tramos[i - 1]!, tramos[i]!];
    const t = integra(f, c, d, op);
    indefinida ??= t.indefinida;
    const otra = t.convergio ? null : (impropiaEnExtremos(f, c, d, op) ?? polo(f, c, d, t.atasco!, op));
    if (otra && 'diverge' in otra) {
      diverge ||= otra.diverge;
      total.valor += otra.diverge * Number.POSITIVE_INFINITY;
      total.intervalos += t.intervalos;
      continue;
    }
    impropia ||= !!otra;
    total.valor += otra?.valor ?? t.valor;
    total.error += otra?.error ?? t.error;
    total.intervalos += t.intervalos + (otra?.intervalos ?? 0);
    total.convergio &&= t.convergio || !!otra;
  }
  return {
    ...total,
    valor: sentido * total.valor,
    error: diverge ? Number.NaN : total.error,
    indefinida,
    tramos,
    diverge: (sentido * diverge + 0) as 0 | 1 | -1,
    impropia,
  };
}
