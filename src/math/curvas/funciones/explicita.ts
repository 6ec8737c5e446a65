import type { P2, Pts } from '../../../kits/plano/tipos';

export type Funcion = (x: number) => number;

/** A curve y = f(x) over a grid. */
export interface Muestreo {
  xs: number[];
  /** NaN where there is no value. */
  ys: number[];
  /** `saltos[i]`: between the samples i and i + 1 the curve jumps, or runs to infinity. */
  saltos: boolean[];
  /** What is drawn: the grid, finer where the curve bends, up to the edges of its domain. */
  pts: Pts;
}

/** Halvings that tell a steep stretch from a jump, and that look for the edge of a domain. */
const MITADES = 8;
/** A step this many times those beside it may be a jump. */
const BRUSCO = 4;
/** How far a sample may lie off the line between its neighbours, in heights of the window, and how often it is halved. */
const FLECHA = 0.004;
const HONDURA = 4;

/** A side of a jump, or the place beside it when that point is alone, such as the ½ of a step. */
function orilla(f: Funcion, [x, y]: P2, paso: number): P2 {
  const junto = f(x + paso);
  const suelto = Math.abs(f(x + 2 * paso) - junto) * BRUSCO < Math.abs(junto - y);
  return suelto ? [x + paso, junto] : [x, y];
}

/**
 * The two sides of a jump or a pole between two samples, close to it; null where the curve only is steep: there halving
 * the stretch brings the sides together.
 */
function salto(f: Funcion, x0: number, x1: number, y0: number, y1: number): [P2, P2] | null {
  const inicial = Math.abs(y1 - y0);
  let [a, b, ya, yb] = [x0, x1, y0, y1];
  for (let k = 0; k < MITADES; k++) {
    const m = a + (b - a) / 2;
    const y = f(m);
    const lados: [P2, P2] = [
      [a, ya],
      [b, yb],
    ];
    if (!Number.isFinite(y)) return lados;
    if (Math.abs(y - ya) > Math.abs(yb - y)) [b, yb] = [m, y];
    else [a, ya] = [m, y];
  }
  if (Math.abs(yb - ya) <= inicial / 4) return null;
  const hueco = b - a;
  return [a > x0 ? orilla(f, [a, ya], -hueco) : [a, ya], b < x1 ? orilla(f, [b, yb], hueco) : [b, yb]];
}

/** The last place with a value between one that has it and one that has none. */
function borde(f: Funcion, dentro: number, fuera: number): P2 | null {
  let [a, b] = [dentro, fuera];
  let y = Number.NaN;
  for (let k = 0; k < 2 * MITADES; k++) {
    const m = a + (b - a) / 2;
    const ym = f(m);
    if (Number.isFinite(ym)) [a, y] = [m, ym];
    else b = m;
  }
  return Number.isFinite(y) ? [a, y] : null;
}

// This one and the next run for every sample of every curve while a value is dragged: no arrays for pairs in them.
function esSospechoso(ys: readonly number[], i: number): boolean {
  const a = ys[i]!;
  const b = ys[i + 1]!;
  const alto = Math.abs(b - a);
  if (alto === 0) return false;
  if (a < 0 !== b < 0) return true;
  const antes = i > 0 ? Math.abs(a - ys[i - 1]!) : 0;
  const despues = i + 2 < ys.length ? Math.abs(ys[i + 2]! - b) : 0;
  if (alto <= 1e-9 * Math.max(Math.abs(a), Math.abs(b))) return false;
  if (!(alto <= BRUSCO * Math.max(antes, despues))) return true;
  // a sample on the jump itself, such as the ½ of a step, makes two steps of it
  const menos = i > 1 ? Math.abs(ys[i - 1]! - ys[i - 2]!) : 0;
  const mas = i + 3 < ys.length ? Math.abs(ys[i + 3]! - ys[i + 2]!) : 0;
  return alto > BRUSCO * Math.max(antes, mas) || alto > BRUSCO * Math.max(menos, despues);
}

/** How far the curve lies off the straight line around a stretch. */
function dobla(ys: readonly number[], i: number): number {
  const a = ys[i]!;
  const b = ys[i + 1]!;
  const antes = i > 0 ? Math.abs(ys[i - 1]! - 2 * a + b) : 0;
  const despues = i + 2 < ys.length ? Math.abs(a - 2 * b + ys[i + 2]!) : 0;
  // beside a place without value nothing is known
  return Math.max(antes || 0, despues || 0);
}

/** More points where the curve bends, so that a narrow peak is no triangle. */
function afina(f: Funcion, a: P2, b: P2, flecha: number, hondura: number, pts: Pts): void {
  const x = a[0] + (b[0] - a[0]) / 2;
  const y = f(x);
  if (!Number.isFinite(y)) return;
  const m: P2 = [x, y];
  if (hondura > 1 && Math.abs(y - (a[1] + b[1]) / 2) > flecha) {
    afina(f, a, m, flecha, hondura - 1, pts);
    pts.push(m);
    afina(f, m, b, flecha, hondura - 1, pts);
  } else pts.push(m);
}

/** Samples f at n places from x0 to x1. `alto` is the height of the window, which says what bends can be seen. */
export function muestreo(f: Funcion, x0: number, x1: number, n: number, alto: number): Muestreo {
  const xs = new Array<number>(n);
  const ys = new Array<number>(n);
  const paso = (x1 - x0) / (n - 1);
  for (let i = 0; i < n; i++) {
    const x = i === n - 1 ? x1 : x0 + paso * i;
    const y = f(x);
    xs[i] = x;
    ys[i] = Number.isFinite(y) ? y : Number.NaN;
  }
  const saltos = Array<boolean>(n).fill(false);
  const pts: Pts = [];
  const flecha = FLECHA * Math.abs(alto);
  for (let i = 0; i < n; i++) {
    const x = xs[i]!;
    const y = ys[i]!;
    if (Number.isNaN(y)) {
      if (pts.length && pts.at(-1)) pts.push(null);
      if (!Number.isNaN(ys[i + 1] ?? Number.NaN)) {
        const b = borde(f, xs[i + 1]!, x);
        if (b) pts.push(b);
      }
      continue;
    }
    pts.push([x, y]);
    const siguiente = ys[i + 1];
    if (siguiente === undefined) continue;
    if (Number.isNaN(siguiente)) {
      const b = borde(f, x, xs[i + 1]!);
      if (b) pts.push(b);
      continue;
    }
    const lados = esSospechoso(ys, i) ? salto(f, x, xs[i + 1]!, y, siguiente) : null;
    if (lados) {
      saltos[i] = true;
      pts.push(lados[0], null, lados[1]);
    } else if (dobla(ys, i) > flecha) afina(f, [x, y], [xs[i + 1]!, siguiente], flecha / 4, HONDURA, pts);
  }
  return { xs, ys, saltos, pts };
}
