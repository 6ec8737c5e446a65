/*
 * Turns the bytes of a delimited text into a workbook with one sheet. They are decoded and split
 * into records first, and one number convention is settled from the records before any field is
 * read, so that no cell is judged alone. Fields that can be read two ways are counted in one
 * shared record of doubts, which becomes a single notice at the end. Tables from web pages join
 * halfway, as records already split.
 */
import { corta } from '../../../core/hoja/copia';
import { AMBIGUO, type Convenio, convenioCsv, esCodigo, numeroCsv, registrosCsv, separadorCsv } from './csv';
import { celdaEscrita } from './fechas';
import { anchoDe, medidas, sinCola } from './filas';
import { LIM } from './limites';
import { ref } from './notacion';
import { celdaPorcentaje } from './porcentaje';
import type { CeldaCal, Libro } from './tipos';

/** UTF-8, or UTF-16 when its mark says so; what is neither comes from an older program. */
export function decodifica(bytes: Uint8Array): string {
  const [a, b] = bytes;
  if (a === 0xff && b === 0xfe) return new TextDecoder('utf-16le').decode(bytes);
  if (a === 0xfe && b === 0xff) return new TextDecoder('utf-16be').decode(bytes);
  // With `fatal` a byte that is not UTF-8 throws instead of turning into a replacement sign, and
  // that is what leads to windows-1252.
  try {
    return new TextDecoder('utf-8', { fatal: true }).decode(bytes);
  } catch {
    return new TextDecoder('windows-1252').decode(bytes);
  }
}

interface Dudas {
  n: number;
  primera: string;
}

function celdaCsv(
  campo: string,
  { decimal, seguro, mesPrimero }: Convenio,
  dudas: Dudas,
  sitio: () => string,
): CeldaCal | null {
  if (!campo) return null;
  const lee = (cifras: string): number | null => numeroCsv(cifras, decimal, !seguro);
  const n = esCodigo(campo) ? null : lee(campo);
  // It goes on showing as it was written.
  if (n !== null) return String(n) === campo ? ['n', n] : ['n', n, campo.trim()];
  if (!seguro && AMBIGUO.test(campo)) {
    // `sitio` is a function so that the reference is built only for the first doubt, the one that
    // the notice shows.
    if (dudas.n === 0) dudas.primera = `${sitio()} = «${campo.trim()}»`;
    dudas.n++;
  }
  return celdaPorcentaje(campo, lee) ?? celdaEscrita(campo, { mesPrimero }) ?? ['s', corta(campo, LIM.texto)];
}

function avisoDudas({ n, primera }: Dudas, { mezcla }: Convenio): string {
  const quien = n === 1 ? `Un valor (${primera}) se puede` : `${n} valores (como ${primera}) se pueden`;
  const porque = mezcla
    ? 'el archivo mezcla la coma y el punto decimal'
    : 'el archivo no tiene otro número que diga cuál';
  return `${quien} leer de dos maneras —¿mil doscientos cincuenta o uno coma veinticinco?— y ${porque}: ${n === 1 ? 'se dejó' : 'se dejaron'} como TEXTO. Si son números, escríbelos en la celda sin separador de miles.`;
}

const nombreHoja = (archivo: string): string => {
  // The folder goes first and then the last extension: `notas/mayo.v2.csv` gives `mayo.v2`, and
  // `.csv` alone leaves nothing, hence `Datos`.
  const base = archivo.replace(/^.*[\\/]/, '').replace(/\.[^.]*$/, '');
  return corta(base, 80) || 'Datos';
};

/** Reads one sheet of records. The numbers are read here, with the convention that the whole of it shows. */
export function deRegistros(registros: readonly (readonly string[])[], nombre: string, sep: string): Libro {
  const convenio = convenioCsv(registros.slice(0, 5000), sep);
  const avisos: string[] = [];
  const ancho = anchoDe(registros);
  if (registros.length > LIM.filas || ancho > LIM.cols) {
    const [f, c] = [Math.min(registros.length, LIM.filas), Math.min(ancho, LIM.cols)];
    avisos.push(`«${nombre}» es muy grande: se leen ${f} filas y ${c} columnas.`);
  }
  const dudas: Dudas = { n: 0, primera: '' };
  let cuenta = 0;
  const celdas: (CeldaCal | null)[][] = [];
  for (const registro of registros.slice(0, LIM.filas)) {
    // The limit is looked at between rows, so the row that passes it is kept whole: from 500,000
    // cells one more row may add up to 256.
    if (cuenta > LIM.celdas) break;
    const r = celdas.length;
    const fila = registro.slice(0, LIM.cols).map((campo, c) => celdaCsv(campo, convenio, dudas, () => ref(c, r)));
    for (const celda of fila) if (celda) cuenta++;
    celdas.push(sinCola(fila));
  }
  if (cuenta > LIM.celdas) avisos.push(`Demasiadas celdas: se leyeron las primeras ${LIM.celdas}.`);
  if (dudas.n > 0) avisos.push(avisoDudas(dudas, convenio));
  return { hojas: [{ nombre, ...medidas(celdas) }], avisos };
}

/** Reads a text of records. */
export function leeCsv(bytes: Uint8Array, archivo: string): Libro {
  const texto = decodifica(bytes).replace(/^sep=.\r?\n/, '');
  const sep = separadorCsv(texto);
  // One record beyond the limit is asked for, so that `deRegistros` can tell a longer text: 20,001
  // records bring the notice, 20,000 do not.
  return deRegistros(registrosCsv(texto, sep, LIM.filas + 1), nombreHoja(archivo), sep);
}
