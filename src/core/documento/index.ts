import { registra } from '../../torv';
import { Document } from './documento';
import { History } from './historia';
import type { ClaseRegion } from './tipos';

export type * from './contenido';
export { AGUANTA, Document } from './documento';
export { History } from './historia';
export { azar36, nuevoId, RE_NOMBRE } from './identidad';
export { leeRegistro } from './lectura';
export { nombreTipo, tituloTipo } from './nombres';
export type { RegionEnEspera } from './pendientes';
export type * from './tarjeta';
export * from './tipos';

declare module '../../torv' {
  interface Modulos {
    Document: typeof Document;
    History: typeof History;
    /** The boxes that stand for regions that cannot be shown; the region layer provides them. */
    RegionPendiente: ClaseRegion;
    RegionDesconocida: ClaseRegion;
  }
}
registra('Document', Document);
registra('History', History);
