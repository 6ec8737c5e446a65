/*
 * Gathers the icon functions in one object, then registers and types it.
 */
import { registra } from '../../torv';
import { contactos, html, svg, tiene } from './iconos';

export const Iconos = { svg, tiene, html, contactos };

declare module '../../torv' {
  interface Modulos {
    Iconos: typeof Iconos;
  }
}
registra('Iconos', Iconos);
