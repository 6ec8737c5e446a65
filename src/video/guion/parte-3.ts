import type { Palabras } from './tipos';

export const PARTE_3: Readonly<Record<number, Palabras>> = {};
