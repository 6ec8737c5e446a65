import type { Palabras } from './tipos';

export const PALABRAS_63: Palabras = ['fa-solid fa-hand'];
