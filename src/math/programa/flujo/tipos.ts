import type { TarjetaBloque } from '../bloques/tarjetas';

export type Color = TarjetaBloque['color'];
export type Forma = 'ovalo' | 'caja' | 'rombo' | 'hexagono' | 'salida' | 'salto' | 'nota';
export type Punto = [x: number, y: number];

export interface FiguraFlujo {
  /** Of the block, branch or case; "_inicio" and "_fin" at the program's ends. */
  id: string;
  forma: Forma;
  x: number;
  y: number;
  w: number;
  h: number;
  texto: string;
  color: Color;
}

export interface AristaFlujo {
  puntos: Punto[];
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

/** Where the drawing grows while its pieces are put in their places. */
export interface Lienzo {
  nodos: FiguraFlujo[];
  aristas: AristaFlujo[];
}

/**
 * A part of the chart, measured before it is drawn: control comes in at the top of its axis and leaves at the bottom of
 * the same one.
 */
export interface Pieza {
  izq: number;
  der: number;
  alto: number;
  /** Control never leaves its bottom. */
  termina: boolean;
  vacia?: true;
  pinta(lienzo: Lienzo, cx: number, y: number): void;
}
