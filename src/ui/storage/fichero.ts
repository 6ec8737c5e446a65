import type { Documento, HojaLimpia } from '../../core/documento';
import { ARCHIVO_VACIO, valida } from '../../core/hoja';
import { descarga } from '../../kits/dom';
import { slug } from './nombres';
import { pesaMas } from './pesadas';
import { saveNamed } from './recientes';

/** Larger files are not opened. */
export const MAX_BYTES = 50 * 1024 * 1024;

/** Beyond it nobody reads the file by eye, and a line for each cell of a workbook would make it three times as long. */
const LEGIBLE = 1e6;

/** The file text of a sheet. */
export function textoDeHoja(doc: Documento): string {
  const hoja = doc.serialize();
  return JSON.stringify(hoja, null, pesaMas(hoja, LEGIBLE) ? 0 : 1);
}

/** Offers the sheet as a file, and keeps a copy of it here. */
export function download(doc: Documento, sesion?: string): Promise<boolean> {
  descarga(`${slug(doc.title)}.torv`, new Blob([textoDeHoja(doc)], { type: 'application/json' }));
  return saveNamed(doc, sesion);
}

/** Reads a chosen file; fails with a sentence for the user. */
export async function readFile(file: File | null | undefined): Promise<HojaLimpia> {
  if (!file) throw new Error('No se eligió ningún archivo.');
  if (file.size > MAX_BYTES) throw new Error('El archivo es demasiado grande (más de 50 MB).');
  if (file.size === 0) throw new Error(ARCHIVO_VACIO);
  let texto: string;
  try {
    texto = await file.text();
  } catch {
    throw new Error('No se pudo leer el archivo.');
  }
  return valida(texto);
}
