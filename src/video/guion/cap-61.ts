import type { Palabras } from './tipos';

export const PALABRAS_61: Palabras = ['fa-solid fa-book'];
