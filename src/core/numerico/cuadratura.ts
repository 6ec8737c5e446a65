export type Funcion = (x: number) => number;

/** Nodes, ascending, and weights on [−1, 1]. */
export interface Regla {
  readonly x: readonly number[];
  readonly w: readonly number[];
}

/** P_n(x), its derivative, and the weight that belongs to x where it is a zero of P_n. */
function legendre(n: number, x: number): { p: number; dp: number; w: number } {
  let [p0, p1] = [1, x];
  let suma = 0.5;
  for (let k = 1; k < n; k++) {
    suma += (k + 0.5) * p1 * p1;
    [p0, p1] = [p1, ((2 * k + 1) * x * p1 - k * p0) / (k + 1)];
  }
  return { p: p1, dp: (n * (p0 - x * p1)) / ((1 - x) * (1 + x)), w: 1 / suma };
}

function reglaLegendre(n: number): Regla {
  const x = new Array<number>(n).fill(0);
  const w = new Array<number>(n).fill(0);
  for (let i = 0; i < n / 2; i++) {
    let z = 2 * i + 1 === n ? 0 : Math.cos((Math.PI * (i + 0.75)) / (n + 0.5));
    for (let vuelta = 0; vuelta < 10 && z; vuelta++) {
      const { p, dp } = legendre(n, z);
      z -= p / dp;
      if (Math.abs(p / dp) < Number.EPSILON) break;
    }
    [x[i], x[n - 1 - i]] = [0 - z, z];
    w[i] = w[n - 1 - i] = legendre(n, z).w;
  }
  return { x, w };
}

const reglas = new Map<number, Regla>();

/** The n-point Gauss-Legendre rule. Kept, since callers ask for the same n again and again. */
export function gaussLegendre(n: number): Regla {
  let regla = reglas.get(n);
  if (!regla) reglas.set(n, (regla = reglaLegendre(n)));
  return regla;
}

const PIEZAS_GAUSS = 8;
const TOPE_GAUSS = 8000;

/**
 * A smooth function with few places: pieces by Gauss's rule, halved where the halves disagree. `talla` is the integral of
 * |f|. Null when it takes too many.
 */
export function porGauss(f: Funcion, a: number, b: number, tol = 1e-10): { valor: number; talla: number } | null {
  const { x, w } = gaussLegendre(16);
  let puntos = 0;
  const suma = (c: number, d: number): { c: number; d: number; valor: number; talla: number } => {
    puntos += x.length;
    const h = (d - c) / 2;
    const y = x.map((xk, k) => w[k]! * f(c + h * (1 + xk)));
    const talla = Math.abs(h) * y.reduce((s, v) => s + Math.abs(v), 0);
    return { c, d, valor: h * y.reduce((s, v) => s + v, 0), talla };
  };
  const paso = (b - a) / PIEZAS_GAUSS;
  const primeras = Array.from({ length: PIEZAS_GAUSS }, (_, k) => suma(a + k * paso, a + (k + 1) * paso));
  let meta = primeras.reduce((s, p) => s + p.talla, 0);
  for (;;) {
    const total = { valor: 0, talla: 0 };
    const pila = [...primeras];
    for (let p = pila.pop(); p; p = pila.pop()) {
      if (p.talla <= tol * meta) {
        total.valor += p.valor;
        total.talla += p.talla;
        continue;
      }
      const m = (p.c + p.d) / 2;
      const [izq, der] = [suma(p.c, m), suma(m, p.d)];
      if (puntos > TOPE_GAUSS) return null;
      if (Math.abs(izq.valor + der.valor - p.valor) <= (tol / 10) * meta) {
        total.valor += izq.valor + der.valor;
        total.talla += izq.talla + der.talla;
      } else pila.push(izq, der);
    }
    // A narrow peak in a wide piece: the first look took it for much more than it is.
    if (total.talla >= meta / 8) return total;
    meta = total.talla;
  }
}

/** Composite Simpson with n intervals, raised to an even number from 2 on; NaN where f is not finite at a node. */
export function simpson(f: Funcion, a: number, b: number, n = 2): number {
  if (a === b) return 0;
  const redondo = Math.max(2, Math.round(n) || 2);
  const m = redondo + (redondo % 2);
  const h = (b - a) / m;
  let s = 0;
  for (let i = 0; i <= m; i++) {
    const y = f(i === m ? b : a + i * h);
    if (!Number.isFinite(y)) return Number.NaN;
    s += y * (i === 0 || i === m ? 1 : i % 2 ? 4 : 2);
  }
  return (s * h) / 3;
}

const PRUEBA = 0.3819660112501051;
/** What each of five values at equal distances counts at that place. */
const PESOS = [0, 1, 2, 3, 4].map((i) =>
  [0, 1, 2, 3, 4].reduce((p, j) => (j === i ? p : (p * (4 * PRUEBA - j)) / (i - j)), 1),
);

/**
 * Whether the curve through five values of f at equal distances misses it in between by so much area. On a function with
 * steps, as ⌊x²⌋, Simpson's two estimates may agree by chance.
 */
export function aEscalones(f: Funcion, a: number, b: number, y: readonly number[], area: number): boolean {
  const esperado = y.reduce((s, v, k) => s + v * PESOS[k]!, 0);
  return Math.abs((f(a + PRUEBA * (b - a)) - esperado) * (b - a)) > area;
}

/** An interval with the values at its ends and middle, and Simpson's estimate. */
interface Tramo {
  a: number;
  b: number;
  fa: number;
  fm: number;
  fb: number;
  s: number;
}
const tramo = (a: number, b: number, fa: number, fm: number, fb: number): Tramo => {
  return { a, b, fa, fm, fb, s: ((b - a) / 6) * (fa + 4 * fm + fb) };
};

/** Unequal pieces, so that a periodic integrand does not show the same value at every first point. */
const CORTES = [0, 0.2113, 0.4871, 0.7393, 1];
const PROFUNDIDAD = 30;
const TOPE_PUNTOS = 200_000;

/**
 * Adaptive Simpson, to a tolerance relative to the integral of |f|. NaN where f is not finite at a point, where the
 * integral does not settle (a pole inside), and when the work passes a bound.
 */
export function adaptativa(f: Funcion, a: number, b: number, tol = 1e-10): number {
  if (a === b) return 0;
  if (!Number.isFinite(f(a) + f((a + b) / 2) + f(b))) return Number.NaN;
  const x = CORTES.map((c) => (c === 1 ? b : a + c * (b - a)));
  const y = x.map(f);
  const tramos = y.slice(1).map((fb, i) => tramo(x[i]!, x[i + 1]!, y[i]!, f((x[i]! + x[i + 1]!) / 2), fb));
  const talla = tramos.reduce(
    (s, t) => s + (Math.abs(t.b - t.a) / 6) * (Math.abs(t.fa) + 4 * Math.abs(t.fm) + Math.abs(t.fb)),
    0,
  );
  const meta = (tol > 0 ? tol : 1e-10) * (talla || Number.MIN_VALUE);
  let puntos = 0;
  const refina = (t: Tramo, error: number, resto: number): number => {
    puntos += 2;
    const m = (t.a + t.b) / 2;
    const izq = tramo(t.a, m, t.fa, f((t.a + m) / 2), t.fm);
    const der = tramo(m, t.b, t.fm, f((m + t.b) / 2), t.fb);
    const dif = izq.s + der.s - t.s;
    if (!Number.isFinite(dif) || puntos > TOPE_PUNTOS) return Number.NaN;
    const y = [t.fa, izq.fm, t.fm, der.fm, t.fb];
    const bien = Math.abs(dif) <= 15 * error && (resto === 0 || !aEscalones(f, t.a, t.b, y, 1000 * error));
    if (bien) return izq.s + der.s + dif / 15;
    if (resto === 0) return Math.abs(dif) > 1e-6 * talla ? Number.NaN : izq.s + der.s;
    const s = refina(izq, error / 2, resto - 1);
    return Number.isNaN(s) ? s : s + refina(der, error / 2, resto - 1);
  };
  return tramos.reduce((s, t) => (Number.isNaN(s) ? s : s + refina(t, meta / 4, PROFUNDIDAD)), 0);
}

/** Beyond this the nodes lie within 10⁻³⁰⁰ of the ends. */
const T_MAX = 6;
const SONDEO = Array.from({ length: 49 }, (_, i) => (i * T_MAX) / 24 - T_MAX);

/** A node of the double exponential rule: its place, its distances to both ends, and its weight. */
type Nodo = (t: number) => { x: number; desdeA: number; hastaB: number; w: number };

const u = (t: number): number => (Math.PI / 2) * Math.sinh(t);
const du = (t: number): number => (Math.PI / 2) * Math.cosh(t);
const INF = Number.POSITIVE_INFINITY;

/** `escala` is the size of x where the integrand of an infinite interval lives. */
function nodos(a: number, b: number, escala: number): Nodo {
  if (a > -INF && b < INF) {
    return (t) => {
      const e = Math.exp(-2 * Math.abs(u(t)));
      const lejos = (b - a) / (1 + e);
      const cerca = lejos * e;
      const [desdeA, hastaB] = t < 0 ? [cerca, lejos] : [lejos, cerca];
      return { x: t < 0 ? a + cerca : b - cerca, desdeA, hastaB, w: (2 * du(t) * cerca) / (1 + e) };
    };
  }
  if (a === -INF && b === INF) {
    return (t) => ({ x: escala * Math.sinh(u(t)), desdeA: INF, hastaB: INF, w: escala * Math.cosh(u(t)) * du(t) });
  }
  return (t) => {
    const d = escala * Math.exp(u(t));
    const [x, desdeA, hastaB] = b === INF ? [a + d, d, INF] : [b - d, INF, d];
    return { x, desdeA, hastaB, w: d * du(t) };
  };
}

/** How far from its peak towards one side the integrand g has to be summed; null where that is cut short. */
function borde(g: Funcion, pico: number, talla: number, lado: 1 | -1): number | null {
  const fuera = SONDEO.filter((t) => (t - pico) * lado > 0).sort((s, t) => (s - t) * lado);
  const valores = fuera.map(g);
  const roto = valores.findIndex((y) => !Number.isFinite(y));
  const sanos = roto < 0 ? valores : valores.slice(0, roto);
  const ultimo = sanos.findLastIndex((y) => Math.abs(y) > 1e-18 * talla);
  if (ultimo + 1 < sanos.length) return fuera[ultimo + 1]!;
  if (roto < 0) return Math.abs(valores.at(-1) ?? talla) > 1e-9 * talla ? null : fuera.at(-1)!;
  // At the very end x may round to the singular point, or a factor may overflow: sum up to there.
  let [bien, mal] = [fuera[roto - 1] ?? pico, fuera[roto]!];
  for (let i = 0; i < 30; i++) {
    const m = (bien + mal) / 2;
    if (Number.isFinite(g(m))) bien = m;
    else mal = m;
  }
  return Math.abs(g(bien)) > 1e-6 * talla ? null : bien;
}

type Integrando = (x: number, desdeA: number, hastaB: number) => number;

/** f in the variable t, centred on where it lives whatever its scale, and the peak there. */
function centra(f: Integrando, a: number, b: number): { g: Funcion; pico: number } {
  const finito = a > -INF && b < INF;
  let escala = 1;
  for (let vuelta = 0; ; vuelta++) {
    const nodo = nodos(a, b, escala);
    const g = (t: number): number => {
      const { x, desdeA, hastaB, w } = nodo(t);
      return w === 0 ? 0 : f(x, desdeA, hastaB) * w;
    };
    const tallas = SONDEO.map((t) => Math.abs(g(t)));
    const pico = SONDEO[tallas.indexOf(Math.max(...tallas.filter(Number.isFinite)))] ?? 0;
    if (finito || vuelta === 2) return { g, pico };
    const { x, desdeA, hastaB } = nodo(pico);
    escala = Math.min(desdeA, hastaB, a === -INF && b === INF ? Math.abs(x) || 1 : INF);
  }
}

/**
 * ∫ f from a to b, either of which may be infinite, by the double exponential rule with n intervals: for integrands
 * that are singular at an end or have a long tail. f also gets its distances to a and to b, exact where x itself
 * has run out of digits. NaN where f is not finite inside or the integral does not converge at an end.
 */
export function dobleExp(f: Integrando, a: number, b: number, n = 96): number {
  if (a > b) return -dobleExp((x, da, db) => f(x, db, da), b, a, n);
  if (a === b) return 0;
  const { g, pico } = centra(f, a, b);
  const talla = Math.abs(g(pico));
  if (talla === 0) return 0;
  const [t0, t1] = [borde(g, pico, talla, -1), borde(g, pico, talla, 1)];
  if (t0 === null || t1 === null) return Number.NaN;
  const h = (t1 - t0) / n;
  let s = 0;
  for (let k = 0; k <= n; k++) s += g(t0 + k * h);
  return s * h;
}
