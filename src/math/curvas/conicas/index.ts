import { registra } from '../../../torv';
import { polar, polarTipo } from './polar';

export type * from './tipos';

/** Conics by their general equation, elements, five points; their tangents, drawing and LaTeX. */
export const Conicas = { polar, polarTipo };

declare module '../../../torv' {
  interface Modulos {
    Conicas: typeof Conicas;
  }
}
registra('Conicas', Conicas);
