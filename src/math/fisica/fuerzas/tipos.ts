import type { P2 } from '../../../kits/plano/tipos';
import type { PlantillaFisica } from './plantillas';

/** What a set-up computes. */
export type TipoFisica = 'equilibrio' | 'rozamiento' | 'momento' | 'relativa' | 'cadena';

/** The physics set-up of a vectors region; keys stand in this order, and absent ones keep their defaults. */
export interface Fisica {
  plantilla: PlantillaFisica;
  /** The scene, the free-body diagram or the polygon of forces. */
  vista: 'escena' | 'dcl' | 'poligono';
  verSuma?: true;
  verR?: true;
  /** A dragged force snaps to equilibrium. */
  iman: boolean;
  /** Axes along the incline. */
  ejes?: true;
  /** The incline rises to the left. */
  izquierda?: true;
  /** Degrees, 0 to 75: the incline; of two planes, the left one. */
  theta?: number;
  /** In m/s²; 9.8 when absent. */
  g?: number;
  /** Width of the river, in units of the plane. */
  ancho?: number;
  /** Friction at rest and in motion; an absent one is not known. */
  mu?: { s?: number; k?: number };
  /** Ids of vectors whose modulus is looked for. */
  incognitas?: string[];
  pivote?: P2;
  /** From where to where the bar reaches along x. */
  barra?: P2;
  /** Unit of positions; metres when absent. */
  unidadPos?: string;
  /** The right plane of two. */
  theta2?: number;
  /** Units of force drawn as one unit of the plane; absent: chosen by the drawing. */
  escalaF?: number;
  /** Where the summit or the pulley's corner of a rope set-up stands. */
  ancla?: P2;
}
