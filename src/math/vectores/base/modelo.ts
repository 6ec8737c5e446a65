import type { Fisica } from '../../fisica/fuerzas/tipos';
import type { Corrimiento } from '../rotulos';

/** A vector of a region. Its text is the truth: components are read from it anew each time. */
export interface Vector {
  /** "v1", "v2"… */
  id: string;
  /** The sheet's name for it, as typed: F_1, F_{1}, θ_1. */
  nombre: string;
  /** As the user wrote it. */
  valor: string;
  /** The point of application, or null for a free vector. */
  desde: number[] | null;
  color: string;
  ver: { rotulo: boolean; valor: boolean; componentes: boolean; angulo?: boolean };
  /** The sheet defines it: it is drawn here and writes nothing. */
  deHoja: boolean;
  /** Where the tail of a free vector is drawn; absent at the origin. */
  pos?: number[];
  /** Not drawn, yet it still defines its name. */
  oculto?: true;
  grosor?: number;
  trazo?: string;
  /** Where the user moved its name, and its other labels by key. */
  etq?: Corrimiento;
  rotulos?: Record<string, Corrimiento>;
}

export const TIPOS_OPERACION = [
  'suma',
  'resta',
  'escalar',
  'equilibrante',
  'componentes',
  'punto',
  'proyeccion',
  'angulo',
  'cruz',
  'mixto',
  'unitario',
  'ecuacion',
  'independencia',
  'cambioBase',
  'recta',
  'plano',
  'interseccion',
  'distancia',
] as const;

export type TipoOperacion = (typeof TIPOS_OPERACION)[number];

/** Those that are drawn with the angle between their two vectors. */
export const DE_ANGULO: ReadonlySet<TipoOperacion> = new Set(['punto', 'proyeccion', 'angulo']);

/** A point: its coordinates, a text such as "(1; 0; 2)", or the id of a vector whose tip it is. */
export type PuntoOperacion = number[] | string;

/** An operation between vectors of a region. Only what the user chose is kept; its result is computed anew. */
export interface OperacionVector {
  /** "o1", "o2"… */
  id: string;
  tipo: TipoOperacion;
  /** Ids of vectors in order; of `escalar` the factor stands first. */
  args: (string | number)[];
  /** The result's name in the sheet; empty or absent: the operation's own. */
  nombre?: string;
  color: string;
  /** How a sum is drawn. */
  metodo?: 'puntaCola' | 'paralelogramo' | 'componentes';
  /** How components are drawn. */
  estilo?: 'triangulo' | 'paralelogramo' | 'proyeccion';
  /** Of `ecuacion`: a number or the name of a scalar for each vector. */
  coef?: (string | number)[];
  /** Of lines and planes. */
  punto?: PuntoOperacion;
  puntos?: PuntoOperacion[];
  /** Of `interseccion` and `distancia`: the k of n·r = k, or a point of the plane. */
  constante?: string | number;
  puntoPlano?: PuntoOperacion;
  /** Where the user moved its labels, by the place of each in the drawing's list. */
  rotulos?: Record<string, Corrimiento>;
}

/** How the plane is shown. */
export interface Vista {
  xmin: number;
  xmax: number;
  ymin: number;
  ymax: number;
  rejilla: boolean;
  /** Only false hides the minor grid. */
  menor?: boolean;
  ejes: boolean;
  /** Both axes have the same scale. */
  iguales: boolean;
  /** Dragged components snap to multiples of it; 0 is free. */
  ajuste: number;
  /** "polar": modulus and angle snap instead. */
  ajusteModo: 'xy' | 'polar';
  /** Degrees. */
  ajusteAng: number;
  /** New vectors are written in it. */
  unidadEje: string;
}

/** The camera of the space view; absent numbers are chosen by the scene. */
export interface Camara {
  azimut?: number;
  elevacion?: number;
  zoom?: number;
  escala?: number;
  distancia?: number;
  panX?: number;
  panY?: number;
  centro?: [number, number, number];
  tipo: 'perspectiva' | 'ortografica';
}

/** All that a vectors region saves. */
export interface Modelo {
  modo: '2d' | '3d';
  vectores: Vector[];
  operaciones: OperacionVector[];
  vista: Vista;
  vista3d?: Camara;
  /** Null: no physics. */
  fisica: Fisica | null;
  /** Null: the table of vectors is unfolded. */
  tabla: unknown;
}

/** What a vector's text says, in the unit in which it is written, never in SI. */
export type Lectura =
  | {
      ok: true;
      forma: string;
      comps: number[];
      unidad: string;
      modulo: number;
      /** Degrees from 0 to 360; null for the null vector. */
      angulo: number | null;
      cuadrante: string;
      avisos: string[];
      /** Its text reads names of the sheet. */
      deHoja: boolean;
      legible: string;
      /** A plane vector taken into space with z = 0. */
      delPlano?: true;
      /** Why its name cannot stand in the sheet. */
      nombreMalo?: string;
    }
  | { ok: false; forma: string; error: string; avisos: string[]; nombreMalo?: string };

export type LecturaBuena = Extract<Lectura, { ok: true }>;
