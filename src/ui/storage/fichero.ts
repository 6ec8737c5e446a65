import type { Documento, HojaLimpia } from '../../core/documento';
import { ARCHIVO_VACIO, traeLimpieza, valida } from '../../core/hoja';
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

/** What stands in a file, whatever program wrote it last; `dudosa`: some of its letters may be lost. */
function decodifica(bytes: ArrayBuffer): { texto: string; dudosa: boolean } {
  const [a = 0, b = 0] = new Uint8Array(bytes);
  const ancha =
    (a === 0xff && b === 0xfe) || b === 0 ? 'utf-16le' : (a === 0xfe && b === 0xff) || a === 0 ? 'utf-16be' : null;
  if (ancha) return { texto: new TextDecoder(ancha).decode(bytes), dudosa: false };
  try {
    return { texto: new TextDecoder('utf-8', { fatal: true }).decode(bytes), dudosa: false };
  } catch {
    const texto = new TextDecoder().decode(bytes);
    // none of its accents is written as in a sheet: another program wrote all of it in its own letters
    const ajena = !/[^\0-\x7F\uFFFD]/.test(texto);
    return { texto: ajena ? new TextDecoder('windows-1252').decode(bytes) : texto, dudosa: true };
  }
}

/** A disk that failed while it was written leaves zeros at the end. */
function sinCeros(texto: string): string {
  let fin = texto.length;
  while (texto.charCodeAt(fin - 1) === 0) fin--;
  return texto.slice(0, fin);
}

/** Reads the text of a file or a copy on disk. Of a damaged one comes what is still whole. */
export async function leeTexto(escrito: string, { dudosa = false } = {}): Promise<HojaLimpia> {
  const texto = sinCeros(escrito);
  await traeLimpieza(texto);
  let motivo: unknown = new Error(
    'El archivo no está en UTF-8, como se guardan las hojas: otro programa lo cambió, o está dañado. Abre una copia anterior.',
  );
  try {
    if (!dudosa) return valida(texto);
  } catch (error) {
    motivo = error;
  }
  const { rescata } = await import('../../core/hoja/rescate');
  const resto = rescata(texto);
  const hoja = resto && valida(resto);
  if (!hoja?.regions.length) throw motivo;
  return { ...hoja, danada: true, omitidas: Math.max(1, hoja.omitidas) };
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
  const { texto, dudosa } = decodifica(bytes);
  return leeTexto(texto, { dudosa });
}
