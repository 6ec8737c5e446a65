/** What a band of a resistor can say: a digit, the power of ten, the tolerance or the drift with temperature. */
export type PapelBanda = 'cifra' | 'mult' | 'tol' | 'tc';

export interface ColorResistencia {
  id: string;
  nombre: string;
  /** The colour as an adjective, where it has another word: a band of oro is dorada. */
  adjetivo?: string;
  digito?: number;
  mult?: number;
  /** In percent. */
  tol?: number;
  /** In ppm/K. */
  tc?: number;
  /** What the band is painted with; a missing one has none. */
  css?: string;
}

/** The colour code of IEC 60062, edition of 2016. The first ten are the digits in their order. */
export const COLORES_RESISTENCIA: readonly ColorResistencia[] = [
  { id: 'negro', nombre: 'negro', digito: 0, mult: 1, tc: 250, css: '#1b1b1b' },
  { id: 'marron', nombre: 'marrón', digito: 1, mult: 10, tol: 1, tc: 100, css: '#7a4419' },
  { id: 'rojo', nombre: 'rojo', digito: 2, mult: 100, tol: 2, tc: 50, css: '#d0222a' },
  { id: 'naranja', nombre: 'naranja', digito: 3, mult: 1e3, tol: 0.05, tc: 15, css: '#ef7d14' },
  { id: 'amarillo', nombre: 'amarillo', digito: 4, mult: 1e4, tol: 0.02, tc: 25, css: '#f5d21f' },
  { id: 'verde', nombre: 'verde', digito: 5, mult: 1e5, tol: 0.5, tc: 20, css: '#2a8f3c' },
  { id: 'azul', nombre: 'azul', digito: 6, mult: 1e6, tol: 0.25, tc: 10, css: '#2358c4' },
  { id: 'violeta', nombre: 'violeta', digito: 7, mult: 1e7, tol: 0.1, tc: 5, css: '#8a3fb0' },
  { id: 'gris', nombre: 'gris', digito: 8, mult: 1e8, tol: 0.01, tc: 1, css: '#8b8f94' },
  { id: 'blanco', nombre: 'blanco', digito: 9, mult: 1e9, css: '#fafafa' },
  { id: 'dorado', nombre: 'oro', adjetivo: 'dorado', mult: 0.1, tol: 5, css: '#c9a227' },
  { id: 'plateado', nombre: 'plata', adjetivo: 'plateado', mult: 0.01, tol: 10, css: '#b8bfc6' },
  { id: 'rosa', nombre: 'rosa', mult: 0.001, css: '#ee8fb1' },
  { id: 'ninguna', nombre: 'sin banda', tol: 20 },
];

const CAMPO = { cifra: 'digito', mult: 'mult', tol: 'tol', tc: 'tc' } as const;

/** What a colour says in a band of this kind; undefined where it cannot stand. */
export const diceColor = (c: ColorResistencia, papel: PapelBanda): number | undefined => c[CAMPO[papel]];

const DOS_CIFRAS = [
  1, 1.1, 1.2, 1.3, 1.5, 1.6, 1.8, 2, 2.2, 2.4, 2.7, 3, 3.3, 3.6, 3.9, 4.3, 4.7, 5.1, 5.6, 6.2, 6.8, 7.5, 8.2, 9.1,
];

const cada = (valores: readonly number[], paso: number): number[] => valores.filter((_, k) => k % paso === 0);

/** From E48 on the values are the powers of ten, evenly spaced, to two decimals. */
const TRES_CIFRAS = Array.from({ length: 96 }, (_, k) => Number((10 ** (k / 96)).toFixed(2)));

/** One decade of the standard values of IEC 60063. */
export const SERIES_E = {
  E6: cada(DOS_CIFRAS, 4),
  E12: cada(DOS_CIFRAS, 2),
  E24: DOS_CIFRAS,
  E48: cada(TRES_CIFRAS, 2),
  E96: TRES_CIFRAS,
} as const satisfies Record<string, readonly number[]>;
export type SerieE = keyof typeof SERIES_E;

/** The tolerance, in percent, with which the parts of a series are made. */
export const TOL_SERIE: Readonly<Record<SerieE, number>> = { E6: 20, E12: 10, E24: 5, E48: 2, E96: 1 };
