import type { Funcion, Muestreo } from './explicita';

export interface Asintotas {
  verticales: number[];
  /** y = m·x + b, with m 0 for a horizontal one. */
  rectas: { m: number; b: number }[];
}

const MAX = 20;
/** Values this many times those a step away run to infinity. */
const CRECE = 50;

/** The pole between two samples: where the function is largest. Null when it stays bounded. */
function polo(f: Funcion, x0: number, x1: number): number | null {
  let [a, b] = [x0, x1];
  const alto = (x: number): number => {
    const y = Math.abs(f(x));
    return Number.isNaN(y) ? Number.POSITIVE_INFINITY : y;
  };
  // from the higher side: a jump that starts at 0 is no pole
  const inicial = Math.max(1e-12, alto(a), alto(b));
  for (let k = 0; k < 60; k++) {
    const [p, q] = [a + (b - a) / 3, b - (b - a) / 3];
    const [fp, fq] = [alto(p), alto(q)];
    if (!Number.isFinite(fp)) return p;
    if (!Number.isFinite(fq)) return q;
    if (fp > fq) b = q;
    else a = p;
  }
  const m = (a + b) / 2;
  return alto(m) > CRECE * inicial ? m : null;
}

/** The edge of a domain, when the function does not settle towards it: ln x at 0, but not √x. */
function bordeSinFin(f: Funcion, dentro: number, fuera: number): number | null {
  let [a, b] = [dentro, fuera];
  for (let k = 0; k < 60 && a !== b; k++) {
    const m = a + (b - a) / 2;
    if (Number.isFinite(f(m))) a = m;
    else b = m;
  }
  const hacia = (dentro - b) * 1e-3;
  const [lejos, medio, cerca] = [1, 1e-3, 1e-6].map((parte) => f(b + hacia * parte)) as [number, number, number];
  const crece = Math.abs(cerca - medio);
  return crece > 1e-3 && crece > Math.abs(medio - lejos) / 2 ? b : null;
}

function verticales(f: Funcion, { xs, ys, saltos }: Muestreo): number[] {
  const halladas: number[] = [];
  const anota = (x: number | null): void => {
    const cerca = xs[1]! - xs[0]!;
    if (x !== null && !halladas.some((h) => Math.abs(h - x) < cerca)) halladas.push(x);
  };
  for (let i = 0; i + 1 < xs.length && halladas.length < MAX; i++) {
    const [a, b] = [ys[i]!, ys[i + 1]!];
    if (saltos[i]) anota(polo(f, xs[i]!, xs[i + 1]!));
    else if (Number.isNaN(a) !== Number.isNaN(b)) {
      const [dentro, fuera] = Number.isNaN(a) ? [xs[i + 1]!, xs[i]!] : [xs[i]!, xs[i + 1]!];
      anota(bordeSinFin(f, dentro, fuera));
    }
    // 1/x² grows on both sides of its pole
    else if (
      Math.abs(a) > CRECE * Math.abs(ys[i - 3] ?? Infinity) &&
      Math.abs(a) > CRECE * Math.abs(ys[i + 4] ?? Infinity)
    )
      anota(polo(f, xs[i - 1]!, xs[i + 2]!));
  }
  return halladas;
}

/** The line that f nears far out on one side. */
function recta(f: Funcion, lado: 1 | -1): { m: number; b: number } | null {
  const [x1, x2, x3] = [1e4, 1e5, 1e6].map((x) => lado * x) as [number, number, number];
  const [y1, y2, y3] = [f(x1), f(x2), f(x3)];
  const [m1, m2] = [(y2 - y1) / (x2 - x1), (y3 - y2) / (x3 - x2)];
  const m = Math.abs(m2) < 1e-4 ? 0 : Number(m2.toPrecision(5));
  const [b2, b3] = [y2 - m * x2, y3 - m * x3];
  const seAsienta =
    Math.abs(b3 - b2) <= 1e-3 * Math.max(1, Math.abs(b3)) && Math.abs(m1 - m2) <= 1e-3 * Math.max(1, Math.abs(m2));
  return seAsienta ? { m, b: lejos(b2, b3) } : null;
}

/** Where a value goes on to that was b2, and b3 ten times farther out. A small one may be all that is left of 1/x. */
function lejos(b2: number, b3: number): number {
  if (Math.abs(b3) >= 1e-3) return Number(b3.toPrecision(4));
  return Math.abs(b3) <= 2 * Math.abs(b3 - b2) ? 0 : Number(((10 * b3 - b2) / 9).toPrecision(4));
}

/** The power of ten in which a curve's values are of ordinary size. */
function escalaDe({ ys }: Muestreo): number {
  const tallas = Float64Array.from(ys, Math.abs).filter((y) => y > 0 && y < Number.POSITIVE_INFINITY);
  const media = tallas.sort()[tallas.length >> 1] ?? 1;
  return media < 1e-3 || media > 1e4 ? 10 ** Math.floor(Math.log10(media)) : 1;
}

const esRecta = (f: Funcion, { m, b }: { m: number; b: number }): boolean =>
  [0.37, 1.91, -2.73].every((x) => Math.abs(f(x) - m * x - b) < 1e-9);

/** The lines that a sampled curve nears without end. */
export function asintotas(f: Funcion, muestras: Muestreo): Asintotas {
  const escala = escalaDe(muestras);
  const g: Funcion = escala === 1 ? f : (x) => f(x) / escala;
  const lados = [recta(g, 1), recta(g, -1)]
    .filter((r) => r !== null)
    .filter((r) => !esRecta(g, r))
    .map(({ m, b }) => ({ m: Number((m * escala).toPrecision(5)), b: Number((b * escala).toPrecision(4)) }));
  const rectas = lados.filter((r, i) => i === 0 || r.m !== lados[0]!.m || r.b !== lados[0]!.b);
  return { verticales: verticales(f, muestras), rectas };
}
