import type { P2 } from '../../kits/plano/tipos';
import type { Eje, Funcion, Variable } from '../../math/calculo/revolucion';
import type { ResultadoLab } from '../../regions/lab';

/** An axis with the texts that name it. */
export type EjeGiro = Eje & { nombre: string; tex: string };

/** What the drawing is made of, without calculating anything again. */
export interface ModeloRevolucion {
  f: Funcion;
  g: Funcion | null;
  a: number;
  b: number;
  eje: EjeGiro;
  variable: Variable;
  /** How far the solid is open, in degrees, and where the slice is. */
  th: number;
  tc: number;
  corte: 'seccion' | 'banda' | 'ninguno';
  etiqueta: 'disco' | 'arandela' | 'capa' | 'tira' | 'centroide';
  centroide?: P2;
  /** The skin alone: there is no region. */
  soloPiel?: boolean;
  fTxt: string;
  gTxt: string;
}

export interface ResultadoRevolucion extends ResultadoLab {
  modelo?: ModeloRevolucion;
  /** The drawing is framed when this is another. */
  clave3d?: string;
}
