import { registra } from '../../../torv';
import { anade } from './anade';
import { escribe } from './escribe';
import { abreMenu } from './menu';
import { dibuja } from './pinta';

/** Operations in a region of vectors: their menu, their drawing, and their solution on the sheet. */
export const VectoresResolver = { abreMenu, anade, dibuja, escribe };

declare module '../../../torv' {
  interface Modulos {
    VectoresResolver: typeof VectoresResolver;
  }
}
registra('VectoresResolver', VectoresResolver);
