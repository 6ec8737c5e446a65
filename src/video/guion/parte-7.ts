import type { Palabras } from './tipos';

export const PARTE_7: Readonly<Record<number, Palabras>> = {};
