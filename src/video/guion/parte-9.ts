import type { Palabras } from './tipos';

export const PARTE_9: Readonly<Record<number, Palabras>> = {};
