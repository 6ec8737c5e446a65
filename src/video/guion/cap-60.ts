import type { Palabras } from './tipos';

export const PALABRAS_60: Palabras = ['fa-solid fa-font'];
