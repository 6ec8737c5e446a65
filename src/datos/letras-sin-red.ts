import type { GrupoSinRed } from './sin-red-catalogo';

/** The files of the font list, in a folder that carries their version. */
export interface LetrasSueltas {
  carpeta: string;
  archivos: { nombre: string; bytes: number; sri: string }[];
}

// Written in by the build.
declare const TORV_LETRAS: LetrasSueltas | undefined;

/** What a class without network needs to have every font; null where the program is not built. */
export function letrasSinRed(pagina: string): GrupoSinRed | null {
  if (typeof TORV_LETRAS === 'undefined') return null;
  const { carpeta, archivos } = TORV_LETRAS;
  const url = (nombre: string): string => new URL(carpeta + nombre, pagina).href;
  return {
    id: 'letras',
    obligatorio: false,
    archivos: archivos.map(({ nombre, bytes, sri }) => ({ url: url(nombre), bytes, sri })),
  };
}
