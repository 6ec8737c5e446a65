/*
 * Maps lesson numbers 58 to 63 to word lists imported from one module each, so a key must match
 * its import's number.
 */
import { PALABRAS_58 } from './cap-58';
import { PALABRAS_59 } from './cap-59';
import { PALABRAS_60 } from './cap-60';
import { PALABRAS_61 } from './cap-61';
import { PALABRAS_62 } from './cap-62';
import { PALABRAS_63 } from './cap-63';
import type { Palabras } from './tipos';

export const PARTE_10: Readonly<Record<number, Palabras>> = {
  58: PALABRAS_58,
  59: PALABRAS_59,
  60: PALABRAS_60,
  61: PALABRAS_61,
  62: PALABRAS_62,
  63: PALABRAS_63,
};
