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

/** Read anyhow, every accent of such a file would be lost, and saving it would make that last. */
function enUtf8(bytes: ArrayBuffer): string {
  try {
    return new TextDecoder('utf-8', { fatal: true }).decode(bytes);
  } catch {
    throw new Error(
      'El archivo no está en UTF-8, como se guardan las hojas: otro programa lo cambió, o está dañado. Abre una copia anterior.',
    );
  }
}

/** Reads a chosen file; fails with a sentence for the user. */
export async function readFile(file: File | null | undefined): Promise<HojaLimpia> {
  if (!file) throw new Error('No se eligió ningún archivo.');
  if (file.size > MAX_BYTES) throw new Error('El archivo es demasiado grande (más de 50 MB).');
  if (file.size === 0) throw new Error(ARCHIVO_VACIO);
  let bytes: ArrayBuffer;
  try {
    bytes = await file.arrayBuffer();
  } catch {
    throw new Error('No se pudo leer el archivo.');
  }
  return valida(enUtf8(bytes));
}
