import { GUION } from './guion';
import type { Dibuja, EscenaVideo } from './tipos';

/** A chapter's drawing with its words. Chapters are numbered from 1. */
export function escena(n: number, o: { draw: Dibuja; borrador?: boolean }): EscenaVideo {
  return { ...(GUION[n - 1] ?? { ch: `Capítulo ${n}`, icono: '', beats: [] }), ...o, n };
}
