import { coma } from './comun/texto';

/** Pixels of the paper per centimetre, at 96 per inch. */
export const PX_CM = 96 / 2.54;

/** A length of the paper for people: 816 → "21,59 cm". */
export const cm = (px: number): string => `${coma(String(Math.round((px / PX_CM) * 100) / 100))} cm`;
