export interface Prefijo {
  p: string;
  /** Its power of ten. */
  e: number;
  nombre: string;
}

/** The prefixes that values of parts are written with, ascending. */
export const PREFIJOS: readonly Prefijo[] = [
  { p: 'p', e: -12, nombre: 'pico' },
  { p: 'n', e: -9, nombre: 'nano' },
  { p: 'µ', e: -6, nombre: 'micro' },
  { p: 'm', e: -3, nombre: 'mili' },
  { p: '', e: 0, nombre: '' },
  { p: 'k', e: 3, nombre: 'kilo' },
  { p: 'M', e: 6, nombre: 'mega' },
  { p: 'G', e: 9, nombre: 'giga' },
];

const EXPONENTES: ReadonlyMap<string, number> = new Map([
  ...PREFIJOS.map(({ p, e }) => [p, e] as const),
  ['μ', -6],
  ['u', -6],
]);

/** The power of ten of a prefix, also for what keyboards write for micro. */
export const exponenteDe = (prefijo: string): number | undefined => EXPONENTES.get(prefijo);

/** The prefix of a power of ten between −12 and 9 in steps of 3. */
export const prefijoDe = (exponente: number): string => PREFIJOS[exponente / 3 + 4]?.p ?? '';

/** A number as written, with a decimal point, and the prefix before its unit. */
export interface Cantidad {
  num: string;
  pref: string;
}

const cuatro = (x: number): number => Number(x.toPrecision(4));

/** The shortest decimal form, without an exponent. */
export const decimal = (x: number): string => {
  const corto = String(x + 0);
  return corto.includes('e') ? x.toFixed(20).replace(/\.?0+$/, '') : corto;
};

/** The power of ten, in steps of 3, whose prefix suits a value. A logarithm would miss some of them by a rounding. */
export function potenciaDe(x: number): number {
  const [, exponente] = x.toExponential().split('e');
  return Math.min(9, Math.max(-12, 3 * Math.floor(Number(exponente) / 3)));
}

/** The prefix and the number before it that suit a value. */
export function escalado(x: number): { m: number; e: number } {
  if (Math.abs(x) < 1e-15) return { m: 0, e: 0 };
  const e = potenciaDe(x);
  const m = cuatro(x / 10 ** e);
  return Math.abs(m) >= 1000 && e < 9 ? { m: cuatro(x / 10 ** (e + 3)), e: e + 3 } : { m, e };
}

/** A number with four digits and its prefix; null for one that is not finite. */
export function ingenieria(x: number): Cantidad | null {
  if (!Number.isFinite(x)) return null;
  const { m, e } = escalado(x);
  return { num: decimal(m), pref: prefijoDe(e) };
}
