import type { Palabras } from './tipos';

export const PARTE_10: Readonly<Record<number, Palabras>> = {};
