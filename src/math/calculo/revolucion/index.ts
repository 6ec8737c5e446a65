import { registra } from '../../../torv';
import { fr, frNum, frPor, frSuma } from './fracciones';

export type * from './tipos';

/** Volumes and areas of solids of revolution. */
export const Revolucion = { fr, frNum, frPor, frSuma };

declare module '../../../torv' {
  interface Modulos {
    Revolucion: typeof Revolucion;
  }
}
registra('Revolucion', Revolucion);
