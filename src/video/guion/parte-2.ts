import type { Palabras } from './tipos';

export const PARTE_2: Readonly<Record<number, Palabras>> = {};
