import type { CellObject, WorkBook, WorkSheet } from '@e965/xlsx';
import { corta } from '../../../core/hoja/copia';
import { revisaTamano } from './desplegado';
import { motivoDeLibreria } from './entero';
import { medidas, sinCola } from './filas';
import { claveFmt } from './formato';
import { decodifica, deRegistros, leeCsv } from './lee-csv';
import { celda, formatoDeCodigo, type Libreria } from './libreria';
import { EXT, extDe, LIM, MAX_BYTES, MAX_FORMATOS, MEGA } from './limites';
import { type CeldaLeida, leeLlanas, type Partes } from './llanas';
import type { CeldaCal, FormatoCelda, HojaCal, Libro } from './tipos';
import { daPorLimpio } from './valida';

export const noEsHoja = (nombre: string): string =>
  `«${nombre}» no es una hoja de cálculo (se abren .xlsx, .xls, .ods y .csv).`;

type FilaLib = (CeldaLeida | undefined)[] | undefined;

const esNuestra = (c: CeldaLeida | undefined): c is CeldaCal => Array.isArray(c);

const llena = (c: NonNullable<FilaLib>[number]): boolean =>
  esNuestra(c) || (!!c && (c.f !== undefined || (c.t !== 'z' && c.v !== undefined)));

/** Files also keep cells that only have a look: the sheet ends where its content does. */
function usadas(filas: FilaLib[]): { nf: number; nc: number } {
  let [nf, nc] = [0, 0];
  filas.forEach((fila, r) => {
    const c = fila?.findLastIndex(llena) ?? -1;
    if (c < 0) return;
    nf = r + 1;
    nc = Math.max(nc, c + 1);
  });
  return { nf, nc };
}

interface Cuenta {
  celdas: number;
  avisos: string[];
}

function leeHoja(nombre: string, cruda: WorkSheet | undefined, cuenta: Cuenta): HojaCal {
  const filas = (cruda?.['!data'] ?? []) as FilaLib[];
  const { nf, nc } = usadas(filas);
  const [nfil, ncol] = [Math.min(nf, LIM.filas), Math.min(nc, LIM.cols)];
  if (nfil < nf || ncol < nc) {
    cuenta.avisos.push(`«${nombre}» es muy grande: se leen ${nfil} filas y ${ncol} columnas.`);
  }
  const celdas: (CeldaCal | null)[][] = [];
  const fmt: Record<string, FormatoCelda> = {};
  const formatos = new Map<unknown, FormatoCelda | null>();
  let conFormato = 0;
  const lee = (cruda: CeldaLeida | undefined, r: number, c: number): CeldaCal | null => {
    const nueva = esNuestra(cruda) ? cruda : celda(cruda);
    if (!nueva) return null;
    cuenta.celdas++;
    const z = esNuestra(cruda) ? undefined : cruda?.z;
    if (z === undefined || z === 'General' || conFormato >= MAX_FORMATOS) return nueva;
    if (!formatos.has(z)) formatos.set(z, formatoDeCodigo(z));
    const formato = nueva[0] === 'n' || nueva[0] === 'f' ? formatos.get(z) : null;
    if (formato) {
      fmt[claveFmt(r, c)] = formato;
      conFormato++;
    }
    return nueva;
  };
  for (let r = 0; r < nfil && cuenta.celdas <= LIM.celdas; r++) {
    const fila: (CeldaCal | null)[] = [];
    const largo = Math.min(ncol, filas[r]?.length ?? 0);
    for (let c = 0; c < largo; c++) fila.push(lee(filas[r]![c], r, c));
    celdas.push(sinCola(fila));
  }
  return { nombre: nombre || 'Hoja', ...medidas(celdas), ...(conFormato > 0 && { fmt }) };
}

/** The library's workbook as ours; what was cut is told in `avisos`. */
function deLibro({ SheetNames, Sheets }: WorkBook): Libro {
  const cuenta: Cuenta = { celdas: 0, avisos: [] };
  if (SheetNames.length > LIM.hojas) {
    cuenta.avisos.push(`El libro tiene ${SheetNames.length} hojas: se leen las ${LIM.hojas} primeras.`);
  }
  const hojas = SheetNames.slice(0, LIM.hojas).map((nombre) => leeHoja(corta(nombre, 80), Sheets[nombre], cuenta));
  if (cuenta.celdas > LIM.celdas) cuenta.avisos.push(`Demasiadas celdas: se leyeron las primeras ${LIM.celdas}.`);
  return daPorLimpio({ hojas, avisos: cuenta.avisos });
}

/** Workbooks are full of bytes that are no letters; of texts only those in UTF-16 have any. */
const esTexto = (bytes: Uint8Array): boolean =>
  !bytes.subarray(0, 4096).some((b) => b < 9) || (bytes[0]! > 0xfd && bytes[0]! + bytes[1]! === 0x1fd);

/** Texts with a form of their own, in which numbers are told from words: SYLK, DIF, and a workbook as XML. */
const CON_FORMA = /^\s*(?:ID;|TABLE\r?\n|(?:<\?(?:xml|mso)[^>]*>\s*)+<(?:\w+:)?(?:Workbook|document))/i;

/**
 * School platforms call a table of a web page, or plain text, .xls. Its numbers are read as those of any text: the library
 * would take 7,5 for 75. Null for a real workbook.
 */
function leeTexto(lib: Libreria, bytes: Uint8Array, archivo: string): Libro | null {
  if (!esTexto(bytes)) return null;
  const texto = decodifica(bytes);
  if (CON_FORMA.test(texto)) return null;
  if (!/<(?:html|table|tr)[\s>]/i.test(texto)) return leeCsv(bytes, archivo);
  const { SheetNames, Sheets } = lib.read(texto, { type: 'string', dense: true, raw: true });
  const hojas = SheetNames.slice(0, LIM.hojas).map((nombre) => {
    const filas = (Sheets[nombre]?.['!data'] ?? []) as FilaLib[];
    const registros = Array.from(filas, (fila) =>
      Array.from(fila ?? [], (c) => String((c as CellObject | undefined)?.v ?? '')),
    );
    return deRegistros(registros, nombre, ';');
  });
  return { hojas: hojas.flatMap((h) => h.hojas), avisos: hojas.flatMap((h) => h.avisos ?? []) };
}

function conLibreria(lib: Libreria, bytes: Uint8Array, nombre: string, partes?: Partes | null): WorkBook {
  const lee = (de: Uint8Array): WorkBook =>
    lib.read(de, {
      type: 'array',
      dense: true,
      cellDates: true,
      UTC: true,
      cellNF: true,
      cellHTML: false,
      sheetStubs: true,
    });
  try {
    return (partes && leeLlanas(lib, partes, lee)) ?? lee(bytes);
  } catch (error) {
    throw motivoDeLibreria(error, nombre);
  }
}

/** A spreadsheet file of any kind, faster with its parts where it is an archive of them. Throws in words. */
export function leeArchivo(lib: Libreria, bytes: Uint8Array, nombre: string, partes?: Partes | null): Libro {
  const ext = extDe(nombre);
  if (!EXT.includes(ext)) throw new Error(noEsHoja(nombre));
  if (bytes.length > MAX_BYTES) {
    throw new Error(`El archivo pesa ${Math.round(bytes.length / MEGA)} MB: el máximo es 15 MB.`);
  }
  if (ext === 'csv' || ext === 'txt') return leeCsv(bytes, nombre);
  revisaTamano(bytes);
  const deTexto = leeTexto(lib, bytes, nombre);
  if (deTexto) return deTexto;
  const libro = deLibro(conLibreria(lib, bytes, nombre, partes));
  if (libro.hojas.length === 0) throw new Error(`«${nombre}» no tiene hojas que leer.`);
  return libro;
}
