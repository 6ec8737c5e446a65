import { leeNumero } from '../../../math/formulas/lectura-llana';

export const vivos = (f: readonly number[]): number[] => f.filter((x) => !Number.isNaN(x));

/** «3 x 10^4» and «2,5 · 10^3» are one number each, with blanks inside. */
const AIRE_DE_POTENCIA = /(?<=\d)\s*[x×·*]\s*(?=10(?:\^|[⁻⁰¹²³⁴-⁹]))/g;
const CALCULADO = /[\^/√π×·*¼½¾⅓⅔!²³⁻⁰¹⁴-⁹]/;

export const sinAireDePotencia = (texto: string): string => texto.replace(AIRE_DE_POTENCIA, '·');

/** A piece of the data: a number with something behind it counts as that number, and 1/3 and 10^-7 are what they say. */
export function numeroDe(pieza: string): number {
  const leido = CALCULADO.test(pieza) ? leeNumero(pieza) : null;
  return leido?.ok ? leido.n : Number.parseFloat(pieza.replace('−', '-'));
}

/** The numbers of a text that its separator parts; what is none is left out. */
export const numerosDe = (texto: string, separador: RegExp): number[] =>
  vivos(sinAireDePotencia(texto).split(separador).filter(Boolean).map(numeroDe));
