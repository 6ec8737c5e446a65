import type { Palabras } from './tipos';

export const PARTE_6: Readonly<Record<number, Palabras>> = {};
