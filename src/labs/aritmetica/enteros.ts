import { TexFmt } from '../../math/formulas/texfmt';

/** A prime with its exponent. */
export type Potencia = readonly [primo: number, exponente: number];

export interface Factores {
  /** By ascending primes; none for 1. */
  f: Potencia[];
  /** The divisions by hand: what is left, the prime, and the quotient. */
  pasos: [m: number, p: number, q: number][];
}

/** A whole number from 1 to 10¹² by its primes. */
export function factoriza(n: number): Factores {
  const r: Factores = { f: [], pasos: [] };
  let m = n;
  const divide = (p: number): void => {
    let veces = 0;
    for (; m % p === 0; m /= p) {
      r.pasos.push([m, p, m / p]);
      veces++;
    }
    if (veces) r.f.push([p, veces]);
  };
  for (let p = 2; p * p <= m; p += p === 2 ? 1 : 2) divide(p);
  if (m > 1) divide(m);
  return r;
}

/** Every divisor of a factorised number, ascending. */
export const divisoresDe = (f: readonly Potencia[]): number[] =>
  f
    .reduce((lista, [p, e]) => Array.from({ length: e + 1 }, (_, k) => lista.map((d) => d * p ** k)).flat(), [1])
    .sort((a, b) => a - b);

export interface Criba {
  /** By number: the smallest prime that divides it, 0 for a prime. */
  menor: number[];
  /** Each pass with the numbers that it was the first to cross out. */
  rondas: [p: number, tachados: number][];
}

/** The sieve of Eratosthenes up to n. */
export function criba(n: number): Criba {
  const menor = new Array<number>(n + 1).fill(0);
  const rondas: Criba['rondas'] = [];
  for (let p = 2; p * p <= n; p++) {
    if (menor[p]) continue;
    let tachados = 0;
    for (let k = p * p; k <= n; k += p) {
      if (menor[k]) continue;
      menor[k] = p;
      tachados++;
    }
    rondas.push([p, tachados]);
  }
  return { menor, rondas };
}

/** A whole number with all its digits. */
export const big = (x: number | bigint): string => TexFmt.txt(BigInt(x));
export const bigTex = (x: number | bigint): string => TexFmt.num(BigInt(x));

/** «2³·3²·5»; 1 for no factor. */
export const facTex = (f: readonly Potencia[]): string =>
  f.map(([p, e]) => (e > 1 ? `${bigTex(p)}^{${e}}` : bigTex(p))).join(' \\cdot ') || '1';

/** A table in a formula, with a rule under its heading. */
export const tablaTex = (columnas: string, cab: readonly string[], filas: readonly (readonly string[])[]): string =>
  `\\begin{array}{${columnas}}${[cab.join(' & '), ...filas.map((f) => f.join(' & '))].join(' \\\\ ').replace(' \\\\ ', ' \\\\ \\hline ')}\\end{array}`;
