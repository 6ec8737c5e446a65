import type { Palabras } from './tipos';

export const PARTE_8: Readonly<Record<number, Palabras>> = {};
