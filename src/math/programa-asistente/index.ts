import type { TarjetaBloque } from '../programa/tarjetas';
import type { ArbolPrograma } from '../programa/tipos';

export interface CampoReceta {
  k: string;
  etiqueta: string;
  opciones?: readonly string[];
  /** A box of several lines. */
  lineas?: true;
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

declare module '../../torv' {
  interface Modulos {
    ProgramaAsistente: {
      RECETAS: readonly Receta[];
      /** The example value of every field, in a new record. */
      ejemplos(id: string): ValoresReceta;
      crea(id: string, v: ValoresReceta): ResultadoReceta;
      programa(id: string, v: ValoresReceta): { prog: ArbolPrograma; prueba: Record<string, string> };
    };
  }
}
