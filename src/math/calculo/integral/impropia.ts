type F = (x: number) => number;

/** How an integral towards a singular point ends. */
export type Cola = { tipo: 'converge'; valor: number } | { tipo: 'diverge'; signo: 1 | -1 } | { tipo: 'duda' };

const CIEN = Math.log(100);
const PANELES = 64;

/**
 * The integral of f on the side `sigma` of s, cut into K pieces that are a hundred times nearer each: the first one from d0
 * to d0/100. In the logarithm of the distance the singularity is smooth.
 */
export function trozosHacia(f: F, s: number, sigma: 1 | -1, d0: number, K: number): number[] {
  const h = CIEN / PANELES;
  return Array.from({ length: K }, (_, k) => {
    const t0 = Math.log(d0) - (k + 1) * CIEN;
    let suma = 0;
    for (let i = 0; i <= PANELES; i++) {
      const x = s + sigma * Math.exp(t0 + i * h);
      // the distance as the doubles have it: right next to s it is not the one that was asked for
      suma += f(x) * Math.abs(x - s) * (i === 0 || i === PANELES ? 1 : i % 2 ? 4 : 2);
    }
    return (suma * h) / 3;
  });
}

/** Ratios of one progression differ by less than this share of what they lack to 1. */
const CONSTANTE = 0.1;

/**
 * Whether pieces that come ever nearer add up to something: they do when they die out like a geometric progression, and
 * don't when they don't die out at all. What does so ever more slowly, as those of 1/(x·ln x), is left in doubt.
 */
export function colaDe(I: readonly number[]): Cola {
  const mal = I.find((x) => !Number.isFinite(x));
  if (mal !== undefined) return Number.isNaN(mal) ? { tipo: 'duda' } : { tipo: 'diverge', signo: mal > 0 ? 1 : -1 };
  const S = I.reduce((s, x) => s + x, 0);
  const [q, p, u] = I.slice(-3) as [number, number, number];
  if (Math.abs(u) <= 1e-13 * Math.max(Math.abs(S), Math.abs(I[0]!))) return { tipo: 'converge', valor: S };
  const [r, r2] = [u / p, p / q];
  if (r > 0 && r < 0.9999 && Math.abs(r - r2) < CONSTANTE * (1 - r)) {
    return { tipo: 'converge', valor: S + (u * r) / (1 - r) };
  }
  return r >= 0.9999 && r2 >= 0.9999 ? { tipo: 'diverge', signo: u > 0 ? 1 : -1 } : { tipo: 'duda' };
}
