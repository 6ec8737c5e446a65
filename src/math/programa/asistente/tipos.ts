/*
 * Describes a recipe as a form and the function that turns its answers, stored under the k of each
 * field, into program text with optional trial values.
 */
import type { TarjetaBloque } from '../bloques/tarjetas';

export interface CampoReceta {
  k: string;
  etiqueta: string;
  opciones?: readonly string[];
  /** A box of several lines. */
  lineas?: true;
  /**
   * Without it the field starts with the first of opciones, or empty.
   */
  ejemplo?: string;
  ayuda?: string;
}

export type ValoresReceta = Record<string, string>;

export interface ResultadoReceta {
  nombre: string;
  params: string[];
  codigo: string;
  prueba?: Record<string, string>;
  funcion?: true;
}

export interface Receta {
  id: string;
  titulo: string;
  icono: string;
  color: TarjetaBloque['color'];
  pregunta: string;
  campos: readonly CampoReceta[];
  /** Throws what is missing or wrong. */
  crea(v: ValoresReceta): ResultadoReceta;
}
