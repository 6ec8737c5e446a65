import type { Punto, ServiciosApp } from './servicios';

/** The program in which something was copied. */
export type OrigenPegado = 'word' | 'docs' | 'excel' | 'sheets' | 'libreoffice' | 'web' | null;

/** What a clipboard brings. */
export interface Contenido {
  img: Blob | null;
  html: string;
  txt: string;
  origen: OrigenPegado;
}

/** A line of «Pegado especial». */
export interface ManeraPegar {
  rotulo: string;
  explica: string;
  /** Fits what came; "mejor" proposes it before the others. */
  sirve(c: Contenido): boolean | 'mejor';
  pega(c: Contenido, app: ServiciosApp): unknown;
}

/** What a module does with what is pasted on the sheet. Each answers whether it took it. */
export interface Pegado {
  /** Lower is asked first. */
  orden: number;
  /** Asked before a picture or a text is made of it. */
  contenido?(c: Contenido, app: ServiciosApp): boolean;
  /** A plain text, before it becomes a formula or a paragraph. */
  texto?(texto: string, app: ServiciosApp): boolean;
  manera?: ManeraPegar;
}

/** A kind of file that a module brings to the sheet when it is dropped or pasted. */
export interface LectorArchivo {
  /** File names that it takes. */
  nombre: RegExp;
  /** Its media type, for files without a telling name. */
  tipo?: string;
  /** What the detector of files calls its kind: it opens such a file also under another name. */
  clase?: string;
  /** Asked for each file, for readers whose module may be missing. */
  hay?(): boolean;
  /** Puts what the file holds on the sheet and tells; a failure is an error with a sentence for the user. */
  abre(file: File, app: ServiciosApp, punto: Punto): Promise<unknown>;
}

const pegados: Pegado[] = [];
const lectores: LectorArchivo[] = [];

export function registraPegado(pegado: Pegado): void {
  pegados.push(pegado);
  pegados.sort((a, b) => a.orden - b.orden);
}

/** Whoever takes part in pasting, in the order in which they are asked. */
export const pegadosEnOrden = (): readonly Pegado[] => pegados;

export const registraLector = (lector: LectorArchivo): void => void lectores.push(lector);

/** Who reads a file, among those that are there. */
export const lectorDe = ({ name, type }: Pick<File, 'name' | 'type'>): LectorArchivo | undefined =>
  lectores.find((l) => (l.nombre.test(name) || (l.tipo !== undefined && l.tipo === type)) && (l.hay?.() ?? true));

/** Who reads a kind of content. */
export const lectorDeClase = (clase: string): LectorArchivo | undefined =>
  lectores.find((l) => l.clase === clase && (l.hay?.() ?? true));
