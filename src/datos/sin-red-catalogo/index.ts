import { registra } from '../../torv';

export interface ArchivoSinRed {
  /** Full address, also the key in the cache. */
  url: string;
  bytes: number;
  /** Expected digest: "sha384-" and its base64 text. */
  sri: string;
}

export interface GrupoSinRed {
  id: string;
  obligatorio: boolean;
  archivos: ArchivoSinRed[];
  /** Names of the runtime's packages that the files provide. */
  paquetes?: string[];
}

export interface CatalogoSinRed {
  /** The runtime's folder, from which the algebra engine starts. */
  base: string;
  /** Public address of the runtime's optional packages (numpy, pandas …) of this very version. */
  paquetes: string;
  grupos: GrupoSinRed[];
}

interface PythonArmado {
  carpeta: string;
  paquetes: string;
  archivos: { nombre: string; bytes: number; sri: string }[];
}

// Written in by the build; null, or not there at all, when the runtime was not assembled.
declare const TORV_PYTHON: PythonArmado | null | undefined;

/** The catalogue for a page at this address, or null when the program carries no runtime. */
export function catalogoDe(armado: PythonArmado | null | undefined, pagina: string): CatalogoSinRed | null {
  if (!armado) return null;
  const base = new URL(armado.carpeta, pagina).href;
  const archivos = armado.archivos.map(({ nombre, bytes, sri }) => ({ url: base + nombre, bytes, sri }));
  const esMemoria = ({ url }: ArchivoSinRed): boolean => url.endsWith('/memoria.bin');
  const memoria = archivos.filter(esMemoria);
  return {
    base,
    paquetes: armado.paquetes,
    grupos: [
      { id: 'nucleo', obligatorio: true, archivos: archivos.filter((a) => !esMemoria(a)) },
      ...(memoria.length ? [{ id: 'memoria', obligatorio: false, archivos: memoria }] : []),
    ],
  };
}

export const SIN_RED_CATALOGO = catalogoDe(
  typeof TORV_PYTHON === 'undefined' ? null : TORV_PYTHON,
  globalThis.document?.baseURI ?? 'http://localhost/',
);

declare module '../../torv' {
  interface Modulos {
    SIN_RED_CATALOGO: typeof SIN_RED_CATALOGO;
  }
}
registra('SIN_RED_CATALOGO', SIN_RED_CATALOGO);
