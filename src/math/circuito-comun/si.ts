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

const EXPONENTES: ReadonlyMap<string, number> = new Map([...PREFIJOS.map(({ p, e }) => [p, e] as const), ['μ', -6]]);

/** The power of ten of a prefix, also for the Greek letter that keyboards write for micro. */
export const exponenteDe = (prefijo: string): number | undefined => EXPONENTES.get(prefijo);

/** The prefix of a power of ten between −12 and 9 in steps of 3. */
export const prefijoDe = (exponente: number): string => PREFIJOS[exponente / 3 + 4]?.p ?? '';
