import type { Palabras } from './tipos';

export const PALABRAS_59: Palabras = ['fa-solid fa-heading'];
