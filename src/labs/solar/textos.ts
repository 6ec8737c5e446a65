import { comaTex } from '../../kits/comun';
import { type CuerpoSolar, SistemaSolar } from '../../math/fisica/sistema-solar';
import { LabRegion } from '../../regions/lab';

const { UA } = SistemaSolar;
const { cif } = LabRegion;

const CIFRAS = 5;

/** For formulas in which a mass stands beside a radius: always five digits and a power of ten. */
export function texNum(x: number): string {
  const [mantisa = '', orden] = x.toExponential(CIFRAS - 1).split('e');
  const escrita = comaTex(mantisa);
  const e = Number(orden);
  return e === 0 ? escrita : `${escrita} \\times 10^{${e}}`;
}

/** The word behind a number that is written already, which may have been rounded to 1. */
export const anios = (escrito: string): string => (escrito === '1' ? 'año' : 'años');

/** The count as it was at a date, where it is still changing. */
export const lunasDe = (c: CuerpoSolar): string => c.lunasTxt?.trim() || String(c.lunas);

export const esLuna = (c: CuerpoSolar): boolean => c.padre !== null && c.padre !== 'Sol';

/** A distance as one speaks of it: round the Sun in astronomical units. */
export const distancia = (m: number, c: CuerpoSolar, cifras: number): string =>
  c.padre === 'Sol' ? `${cif(m / UA, cifras)} UA` : `${cif(m / 1000, cifras)} km`;
