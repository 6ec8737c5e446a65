import type { Palabras } from './tipos';

export const PALABRAS_62: Palabras = ['fa-solid fa-code'];
