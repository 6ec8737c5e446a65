import type { Palabras } from './tipos';

export const PARTE_4: Readonly<Record<number, Palabras>> = {};
