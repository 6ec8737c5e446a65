export interface OpcionesBiseca {
  /** Stop when the interval is at most this wide; 0 when absent. */
  ancho?: number;
  /** Most halvings; 200 when absent. */
  vueltas?: number;
}

/** Halving comes ever nearer to a zero at 0 and never there: so small beside where it began, it is that one. */
const YA_ES_CERO = 1e-15;

/** A zero of f between a and b by halving; null without a change of sign, or where f is not finite. */
export function biseca(
  f: (x: number) => number,
  a: number,
  b: number,
  { ancho = 0, vueltas = 200 }: OpcionesBiseca = {},
): number | null {
  let [lo, hi] = [a, b];
  let [fLo, fHi] = [f(lo), f(hi)];
  if (!Number.isFinite(fLo) || !Number.isFinite(fHi)) return null;
  if (fLo === 0) return lo;
  if (fHi === 0) return hi;
  if (fLo > 0 === fHi > 0) return null;
  for (let i = 0; i < vueltas && Math.abs(hi - lo) > ancho; i++) {
    const m = lo + (hi - lo) / 2;
    const y = f(m);
    if (!Number.isFinite(y)) return null;
    if (y === 0) {
      lo = hi = m;
      break;
    }
    if (m === lo || m === hi) break;
    if (y > 0 === fLo > 0) [lo, fLo] = [m, y];
    else [hi, fHi] = [m, y];
  }
  const x = lo + (hi - lo) / 2;
  const esCero = a * b < 0 && Math.abs(x) < YA_ES_CERO * Math.abs(b - a) && Math.abs(f(0)) <= Math.abs(f(x));
  return esCero ? 0 : x;
}

/** By how much each sample beside 0 is nearer than the one before, and the nearest in parts of the farthest. */
const [ACERCA, CERCANIA] = [1.5, 1e-6];

/**
 * Between two places with other signs: where f vanishes, if it does, as at a pole and at a jump it does not.
 */
export function raizEntre(f: (x: number) => number, a: number, b: number): number | null {
  const raiz = biseca(f, a, b);
  return raiz !== null && Math.abs(f(raiz)) < Math.min(Math.abs(f(a)), Math.abs(f(b))) / 2 ? raiz : null;
}

/** Zeros between 0 and ±`borde` that samples at even steps of that size pass by: of 3,2 = −log x it is 6·10⁻⁴. */
export function cerosJuntoACero(f: (x: number) => number, borde: number): number[] {
  return [-1, 1].flatMap((signo) => {
    const halladas: number[] = [];
    for (let x = signo * borde; Math.abs(x) > borde * CERCANIA; x /= ACERCA) {
      const [y, otra] = [f(x), f(x / ACERCA)];
      const raiz = y * otra < 0 ? raizEntre(f, x, x / ACERCA) : null;
      if (raiz !== null) halladas.push(raiz);
    }
    return halladas;
  });
}

/** Where |f| is least between a and b, by golden sections: a root that f touches without changing its sign. */
export function aurea(f: (x: number) => number, a: number, b: number, vueltas = 200): number {
  const g = (Math.sqrt(5) - 1) / 2;
  const alto = (x: number) => {
    const y = Math.abs(f(x));
    return Number.isNaN(y) ? Number.POSITIVE_INFINITY : y;
  };
  let [lo, hi] = [a, b];
  let c = hi - g * (hi - lo);
  let d = lo + g * (hi - lo);
  let [fc, fd] = [alto(c), alto(d)];
  for (let i = 0; i < vueltas && hi - lo > 1e-15 * Math.max(Math.abs(lo), Math.abs(hi)); i++) {
    if (fc < fd) {
      [hi, d, fd] = [d, c, fc];
      c = hi - g * (hi - lo);
      fc = alto(c);
    } else {
      [lo, c, fc] = [c, d, fd];
      d = lo + g * (hi - lo);
      fd = alto(d);
    }
  }
  return (lo + hi) / 2;
}
