import type { Palabras } from './tipos';

export const PALABRAS_58: Palabras = ['fa-solid fa-square-poll-horizontal'];
