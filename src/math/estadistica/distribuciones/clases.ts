const MAX_CLASES = 25;

/** Frequency classes of one width, closed on the left; the last one also on the right. */
export interface Clases {
  min: number;
  max: number;
  /** Width of a class. */
  w: number;
  /** Number of classes. */
  n: number;
  frec: number[];
}

/** Data in classes; null for fewer than two numbers, or when all are equal. Without k, Sturges' rule. */
export function clases(datos: readonly unknown[], k?: unknown): Clases | null {
  const x = datos.filter((v): v is number => typeof v === 'number' && Number.isFinite(v));
  if (x.length < 2) return null;
  const min = x.reduce((a, b) => Math.min(a, b));
  const max = x.reduce((a, b) => Math.max(a, b));
  if (max - min <= 1e-12 * Math.max(Math.abs(min), Math.abs(max))) return null;
  const pedidas = Math.round(Number(k));
  const n = Math.min(pedidas >= 1 ? pedidas : Math.ceil(1 + 3.322 * Math.log10(x.length)), MAX_CLASES);
  const w = (max - min) / n;
  const frec = Array<number>(n).fill(0);
  // A value on a border belongs to the class it opens, also when rounding leaves it a hair below.
  for (const v of x) frec[Math.min(n - 1, Math.max(0, Math.floor((v - min) / w + 1e-9)))]!++;
  return { min, max, w, n, frec };
}

/** The middle of each class. */
export const marcas = (c: Clases): number[] => c.frec.map((_, i) => c.min + (i + 0.5) * c.w);

/** The running totals of the counts. */
export function acumuladas(c: Clases): number[] {
  let s = 0;
  return c.frec.map((f) => (s += f));
}
