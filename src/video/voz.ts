import { claveDeVoz } from './linea';
import type { Beat, Clip } from './tipos';

/**
 * Recordings by the sentence that they say: the file under `assets/video_voz/` and its seconds. None ship: the browser's
 * own voice speaks.
 */
const CLIPS: Readonly<Record<string, Clip>> = {};

export const clipDe = (beat: Beat, clips = CLIPS): Clip | undefined => {
  const clave = claveDeVoz(beat);
  return Object.hasOwn(clips, clave) ? clips[clave] : undefined;
};
