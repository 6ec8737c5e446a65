import type { TrazoGrafica, VistaGrafica } from '../../core/ajenos';
import type { Ambito, Contexto } from '../../core/evaluador/contexto';
import type { Hoja } from '../../math/formulas/lectura-llana';

export interface OpcionesPlot {
  titulo: string;
  rejilla: boolean;
  menor: boolean;
  ejes: boolean;
  reglas: boolean;
  leyenda: boolean;
  /** Names written on the curves. */
  rotulos: boolean;
  /** The grid of angles and distances. */
  polar: boolean;
  /** Marks where the curves cross. */
  intersec: boolean;
  xlab: string;
  ylab: string;
  /** V_R1 is V with a subscript. */
  subindices?: boolean;
  /** The title of the y axis says its unit already. */
  yConUnidad?: boolean;
  rotulosColocados?: boolean;
}

/** The point that the user moves along a curve. */
export interface Marcador {
  trace: number;
  x: number;
  tangente?: boolean;
  normal?: boolean;
  /** False: without the slope. */
  derivada?: boolean;
}

export interface DatosPlot {
  traces: TrazoGrafica[];
  view: VistaGrafica;
  opts: OpcionesPlot;
  marker: Marcador | null;
}

/** Where and with what a plot is computed. */
export interface Lugar {
  ambito: Ambito;
  ctx: Contexto;
  hoja: Hoja;
}
