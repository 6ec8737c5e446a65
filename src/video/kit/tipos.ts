import type { Caja, Lienzo, Punto, Zonas } from '../tipos';
import type { Paleta } from './paletas';

/** A piece of a formula; what it is decides how it is set. */
export type Pieza =
  | { v: string }
  | { vec: string }
  | { griega: string }
  | { n: string | number }
  | { t: string }
  | { f: string }
  | { p: string }
  | { u: string }
  | { op: string }
  | { sup: readonly Pieza[] }
  | { sub: readonly Pieza[] }
  | { frac: readonly [readonly Pieza[], readonly Pieza[]] }
  | { raiz: readonly Pieza[] };

/** From data to places of the frame. */
export interface MapaEjes {
  X(x: number): number;
  Y(y: number): number;
  r: Caja;
  dom: Dominio;
}
export interface Dominio {
  x: readonly [number, number];
  y: readonly [number, number];
}

export interface CajasFormula {
  /** One for each piece. */
  cajas: Caja[];
  caja: Caja;
  w: number;
}

/** Draws what stands in a part of the program's window. */
export type PintaZona = (c: Lienzo, r: Caja, P: Paleta, z: Ventana) => void;

export interface OpcionesVentana {
  a?: number;
  P?: Paleta;
  /** The open tab of the ribbon, and the button of it that is held. */
  pestana?: string;
  marcar?: string;
  /** The tab «Texto» is there, as while a text is chosen. */
  conTexto?: boolean;
  titulo?: string;
  estado?: string;
  /** How large the sheet is seen, in percent. */
  zoom?: number;
  lateral?: 'Variables' | 'Símbolos' | false | PintaZona;
  variables?: readonly (readonly [nombre: string, valor: string, a?: number])[];
  motores?: { sympy?: 'gris' | 'verde' };
  /** Draw instead of the ribbon's buttons, and on the paper. */
  cinta?: PintaZona;
  papel?: PintaZona;
}

/** Where things stand in a drawn window. */
export interface Ventana {
  P: Paleta;
  /** A point of the paper, counted in steps of its grid. */
  papel(i: number, j: number): Punto;
  papelRect: Caja;
  /** The sheet's whole area, paper and desk. */
  hoja: Caja;
  lateral?: Caja;
  /** Where the last group of a ribbon of one's own ends. */
  cintaFin?: number;
  pestana: Zonas;
  grupo: Zonas;
  cintaBoton: Zonas;
  /** The window's own buttons, such as `exportar`. */
  boton: Zonas;
}
