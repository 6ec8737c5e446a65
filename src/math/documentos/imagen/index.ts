/*
 * Gathers the picture helpers into one object and registers it under the name Imagen, while the
 * re-exports serve importers that want the functions one by one.
 */
import { registra } from '../../../torv';
import { importa, MAX_LADO, recortaSrc } from './importa';
import { bordesUtiles } from './recorte';

export { importa, MAX_LADO, recortaSrc } from './importa';
export { medida } from './medida';
export { bordesUtiles, convieneRecortar } from './recorte';

/** Pictures on their way into a sheet. */
export const Imagen = { importa, recortaSrc, bordesUtiles, MAX_LADO };

declare module '../../../torv' {
  interface Modulos {
    Imagen: typeof Imagen;
  }
}
registra('Imagen', Imagen);
