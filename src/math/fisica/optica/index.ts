/*
 * Gathers the functions that read, follow and sum up an optical bench into the one object Optica,
 * and registers it as a module under that same name. The registration runs when this module is
 * imported, and the types go out beside it.
 */
import { registra } from '../../../torv';
import { cadena } from './cadena';
import { equivalente } from './equivalente';
import { etapa } from './etapa';
import { leeElemento, leeMontaje } from './lee';
import { rayosNotables, trazaRayos } from './rayos';

export type { Cadena, ImagenFinal, PantallaAlcanzada, PasoLuz } from './cadena';
export type { SistemaEquivalente } from './equivalente';
export type { Etapa } from './etapa';
export type { ElementoLeido } from './lee';
export type { Rayo, RayoTrazado } from './rayos';
export type { Dioptrio, ElementoOptico, Espejo, Lente, ObjetoEtapa, ObjetoOptico, Pantalla, Sentido } from './tipos';

/** An optical bench near its axis: lenses, mirrors, surfaces and screens, with the images that they make. */
export const Optica = { leeElemento, leeMontaje, etapa, cadena, trazaRayos, rayosNotables, equivalente };

declare module '../../../torv' {
  interface Modulos {
    /**
     * The key repeats the name given to registra below.
     */
    Optica: typeof Optica;
  }
}
registra('Optica', Optica);
