import type { Palabras } from './tipos';

export const PARTE_5: Readonly<Record<number, Palabras>> = {};
