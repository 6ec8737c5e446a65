import { registra } from '../../../torv';
import { airy, B_SINC1, J0, J1, J11, J12, J13, sinc, U_ANILLO1 } from './bessel';
import { imagenPantalla } from './pantalla';
import { patronCirc, patronRect } from './patrones';
import { tono } from './tono';

export type { ImagenPantalla, PeticionPantalla } from './pantalla';
export type { Patron, PatronCirc, PatronRect } from './patrones';

/** Light through a rectangle or a round hole, and the screen on which it falls. */
export const Difraccion2D = {
  J0,
  J1,
  airy,
  sinc,
  patronRect,
  patronCirc,
  tono,
  imagenPantalla,
  J11,
  J12,
  J13,
  U_ANILLO1,
  B_SINC1,
};

declare module '../../../torv' {
  interface Modulos {
    Difraccion2D: typeof Difraccion2D;
  }
}
registra('Difraccion2D', Difraccion2D);
