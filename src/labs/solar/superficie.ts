import { type CuerpoSolar, SistemaSolar } from '../../math/fisica/sistema-solar';

const { G, por } = SistemaSolar;

export const TIERRA = por('Tierra')!;

/** Days in a year, in every conversion here. */
export const ANIO = 365.25;

/** In km, where the pressure is 1 bar: the ground of those who have none. */
export const R_ECUATORIAL_1BAR: Readonly<Record<string, number>> = {
  Júpiter: 71_492,
  Saturno: 60_268,
  Urano: 25_559,
  Neptuno: 24_764,
};

export const esGigante = (c: CuerpoSolar): boolean => c.nombre in R_ECUATORIAL_1BAR;

/** In m. The giants turn so fast that they are flat: their equator is 2 to 3 % further out than the mean radius. */
export const radioSup = (c: CuerpoSolar): number => {
  const km = R_ECUATORIAL_1BAR[c.nombre];
  return km === undefined ? c.radio : km * 1000;
};

/** Gravity (m/s²), escape speed (m/s), and how high who jumps h on the Earth would jump there. */
export const gSup = (c: CuerpoSolar): number => (G * c.masa) / radioSup(c) ** 2;
export const escSup = (c: CuerpoSolar): number => Math.sqrt((2 * G * c.masa) / radioSup(c));
export const saltoSup = (h: number, c: CuerpoSolar): number => (h * gSup(TIERRA)) / gSup(c);
