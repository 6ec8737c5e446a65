import { VIDEO_PARTES } from '../../datos/partes-video';
import type { Beat, CapituloGuion } from '../tipos';
import { PARTE_1 } from './parte-1';
import { PARTE_2 } from './parte-2';
import { PARTE_3 } from './parte-3';
import { PARTE_4 } from './parte-4';
import { PARTE_5 } from './parte-5';
import { PARTE_6 } from './parte-6';
import { PARTE_7 } from './parte-7';
import { PARTE_8 } from './parte-8';
import { PARTE_9 } from './parte-9';
import { PARTE_10 } from './parte-10';
import type { Palabras } from './tipos';

const PALABRAS: Readonly<Record<number, Palabras>> = {
  ...PARTE_1,
  ...PARTE_2,
  ...PARTE_3,
  ...PARTE_4,
  ...PARTE_5,
  ...PARTE_6,
  ...PARTE_7,
  ...PARTE_8,
  ...PARTE_9,
  ...PARTE_10,
};

const beat = (b: string | Beat): Beat => (typeof b === 'string' ? { t: b } : b);

/** Every word of the film, in the order of its chapters. */
export const GUION: readonly CapituloGuion[] = VIDEO_PARTES.flatMap(({ capitulos }) => capitulos).map((ch, i) => {
  const [icono, ...beats] = PALABRAS[i + 1]!;
  return { ch, icono, beats: beats.map(beat) };
});
