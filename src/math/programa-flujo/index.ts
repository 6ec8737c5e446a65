import { registra } from '../../torv';
import type { TarjetaBloque } from '../programa/tarjetas';
import type { ArbolPrograma } from '../programa/tipos';

export interface FiguraFlujo {
  /** Of the block, branch or case; "_inicio" and "_fin" at the program's ends. */
  id: string;
  forma: 'ovalo' | 'caja' | 'rombo' | 'hexagono' | 'salida' | 'salto' | 'nota';
  x: number;
  y: number;
  w: number;
  h: number;
  texto: string;
  color: TarjetaBloque['color'];
}

export interface AristaFlujo {
  puntos: [x: number, y: number][];
  rotulo: string;
  /** It ends in an arrow head. */
  flecha: boolean;
}

export interface Diagrama {
  ancho: number;
  alto: number;
  nodos: FiguraFlujo[];
  aristas: AristaFlujo[];
}

export const ProgramaFlujo = {
  diagrama: (_prog: ArbolPrograma): Diagrama => ({ ancho: 0, alto: 0, nodos: [], aristas: [] }),
};

declare module '../../torv' {
  interface Modulos {
    ProgramaFlujo: typeof ProgramaFlujo;
  }
}
registra('ProgramaFlujo', ProgramaFlujo);
