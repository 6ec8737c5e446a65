/** What an equation object holds. `sel` numbers templates as version 3 does. */
export type NodoMtef =
  | Renglon
  | Caracter
  | Plantilla
  | Pila
  | { t: 'matriz'; filas: number; cols: number; celdas: Casilla[] }
  | { t: 'tam'; nivel: Nivel };

export type Nivel = 'normal' | 'indice' | 'indice2' | 'simbolo' | 'subsimbolo';

export interface Renglon {
  t: 'renglon';
  items: NodoMtef[];
  /** An empty place. */
  nulo?: true;
}

export interface Caracter {
  t: 'car';
  /** Name of its typeface style. */
  cara: string;
  codigo: number;
  nivel: Nivel;
  adornos: number[];
  /** Made smaller by hand, without a template that says why. */
  menor: boolean;
}

export interface Plantilla {
  t: 'tmpl';
  sel: number;
  variante: number;
  /** Which sides of a fence there are. */
  lados: [izquierdo: boolean, derecho: boolean];
  ranuras: NodoMtef[];
}

export interface Pila {
  t: 'pila';
  halign: number;
  lineas: Casilla[];
}

/** What may fill a place of a template, a table or a pile. */
export type Casilla = Renglon | Pila;

export const esCasilla = (n: NodoMtef): n is Casilla => n.t === 'renglon' || n.t === 'pila';

/** By the record that sets it, from 10 on. */
export const NIVELES: readonly Nivel[] = ['normal', 'indice', 'indice2', 'simbolo', 'subsimbolo'];

const CARAS = new Map([
  [1, 'texto'],
  [2, 'funcion'],
  [3, 'variable'],
  [4, 'griega'],
  [5, 'griegaMayuscula'],
  [6, 'simbolo'],
  [7, 'vector'],
  [8, 'numero'],
  [11, 'extra'],
  [22, 'expandir'],
  [23, 'marca'],
  [24, 'espacio'],
]);

/** Styles whose characters are places in the Symbol font. */
export const EN_SYMBOL: ReadonlySet<string> = new Set(['griega', 'griegaMayuscula', 'simbolo']);

export const caraDe = (byte: number): string =>
  byte < 128 ? 'explicita' : (CARAS.get(byte - 128) ?? `cara${byte - 128}`);
