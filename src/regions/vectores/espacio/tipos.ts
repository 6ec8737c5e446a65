import type { ObjetoEscena, P3 } from '../../../kits/escena3d/tipos';
import type { LecturaBuena, Vector } from '../../../math/vectores/base/modelo';
import type { RotuloOperacion } from '../../../math/vectores/resultados/tipos';

export type { P3 };

/** A vector as it stands in the scene, in the unit that all of its magnitude share. */
export interface Dibujado {
  id: string;
  v: Vector;
  r: LecturaBuena;
  cola: P3;
  comps: P3;
  punta: P3;
  nulo: boolean;
  /** Own unit ÷ that unit. */
  f: number;
}

/** What is painted over the scene, by places of the world. `clave` is the label's, under which it may be moved. */
export type PedidoTexto =
  | { tipo: 'vector'; g: Dibujado }
  | { tipo: 'lado'; de: P3; a: P3; clave: string; texto: string; color: string }
  | { tipo: 'angulo'; centro: P3; medio: P3; arco: P3[]; clave: string; texto: string; color: string }
  | { tipo: 'rotulo'; de: P3; a: P3; clave: string; rotulo: RotuloOperacion; color: string; papel?: string }
  | { tipo: 'texto'; p: P3; clave: string; texto: string; color: string; fuerte?: boolean }
  /** «A × B», and below it at which scale it is drawn. */
  | { tipo: 'producto'; de: P3; a: P3; clave: string; nA: string; nB: string; color: string; extra: string }
  /** «de A hacia B». */
  | { tipo: 'giro'; p: P3; clave: string; nA: string; nB: string; color: string }
  /** A flat head, over a dashed copy or an arc. */
  | { tipo: 'punta'; de: P3; a: P3; color: string; chica: boolean }
  | { tipo: 'sombra'; p: P3 };

/** Two vectors whose relation is told over the scene. */
export interface Pareja {
  A: P3;
  B: P3;
  nA: string;
  nB: string;
}

/** All that one state of the model shows. */
export interface Construido {
  objs: ObjetoEscena[];
  geo: Dibujado[];
  textos: PedidoTexto[];
  avisos: string[];
  errores: { id: string; error: string }[];
  pareja: Pareja | null;
}

/** What lies under the pointer; a label is found by its key. */
export interface Asa {
  id: string;
  asa: 'punta' | 'cola' | 'cuerpo' | 'rotulo';
  clave: string;
}
