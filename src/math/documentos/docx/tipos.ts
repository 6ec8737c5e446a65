import type { ImagenImportada } from '../../../core/ajenos';

export type ClaveCuenta =
  'parrafos' | 'titulos' | 'tablas' | 'ecuaciones' | 'imagenes' | 'mathtype' | 'mathtypeFormulas' | 'enlaces';

/** What a crop cuts off at each side, as a share of the picture. */
export interface Recorte {
  izq: number;
  arr: number;
  der: number;
  aba: number;
}

export interface BloqueImagen {
  tipo: 'imagen';
  /** Its place in the package. */
  ruta: string;
  mime: string;
  /** As the document shows it, in px; 0 when it does not say. */
  ancho: number;
  alto: number;
  /** The picture of an equation object, and its number among them. */
  mathtype: boolean;
  numero?: number;
  /** The browser can draw it. */
  dibujable: boolean;
  /** A drawing that was converted. */
  svg?: string;
  recorte?: Recorte;
  /** Ready for the sheet. */
  img?: ImagenImportada;
}

export type BloqueDocx = { tipo: 'html'; html: string } | BloqueImagen;

/** What a document holds, in its order, and what of it cannot come. */
export interface LecturaDocx {
  bloques: BloqueDocx[];
  cuenta: Record<ClaveCuenta, number>;
  /** Kinds of things that stay behind. */
  avisos: string[];
  /** What was not understood in its equations. */
  problemas: string[];
}

export interface Relacion {
  destino: string;
  externo: boolean;
}

export interface Estilo {
  /** Level of a heading, from 1. */
  titulo?: number;
  /** List to which its paragraphs belong. */
  numero?: string;
  nivel?: number;
}

export interface NivelLista {
  fmt: string;
  inicio: number;
}

/** One document on its way. */
export interface Lectura {
  /** The main part, to which the places of its elements belong. */
  fuente: string;
  rels: Map<string, Relacion>;
  estilos: Map<string, Estilo>;
  /** By id and level. */
  listas: Map<string, NivelLista[]>;
  /** The last number given in each list, by level. */
  numeros: Map<string, number[]>;
  /** Parts that are looked into. */
  bin: Map<string, Uint8Array>;
  /** What was made of some of them, however often the document names them. */
  hecho: Map<string, unknown>;
  cuenta: Record<ClaveCuenta, number>;
  /** By kind, each once. */
  avisos: Map<string, string>;
  problemas: string[];
}
