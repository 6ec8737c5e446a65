import { registra } from '../../torv';
import { conPunto } from './bloque';

const esNumero = (celda: string): boolean => conPunto([celda.replace(/\s/g, '')]) !== null;

/** A line below the marks that was calculated from them. */
const RESUMEN =
  /^(?:(?:nota )?(?:media|promedio)|mediana|moda|(?:sub)?total|suma|m[aá]x(?:imo)?|m[ií]n(?:imo)?|desviaci[oó]n|varianza|rango)\b/i;

/** Whole numbers, each of them once: 1, 2, 3 beside the names, or codes. */
const cuentaNombres = (columna: readonly string[]): boolean =>
  columna.every((c) => /^\d+$/.test(c)) && new Set(columna).size === columna.length;

/** An empty cell, or a line without one. */
const HUECO = /(?:^|[\t\n])[^\S\t\n]*(?=[\t\n]|$)/;

const CABEN = 3;
const enumera = (cosas: readonly string[]): string =>
  cosas.length > CABEN + 1
    ? `${cosas.slice(0, CABEN).join(', ')} y ${cosas.length - CABEN} más`
    : cosas.join(', ').replace(/, ([^,]*)$/, ' y $1');

export interface SoloDatos {
  /** The numbers as they were written, with their tabs and lines. */
  texto: string;
  /** Numbers, and lines without one, that were left out: for the user. Empty when there were only headings and names. */
  fuera: string;
}

/**
 * The numbers of a table that somebody copied with its headings, with the names of the pupils, or with empty cells. Null when
 * the text is no such table, or has nothing but numbers. `deTabla`: it comes from a spreadsheet, also without a tab.
 */
export function soloDatos(texto: string, deTabla = texto.includes('\t')): SoloDatos | null {
  if (!deTabla || !(/\p{L}/u.test(texto) || HUECO.test(texto.replace(/[\r\n]+$/, '')))) return null;
  const filas = texto
    .split(/\r\n?|\n/)
    .map((f) => f.split('\t').map((c) => c.trim()))
    .filter((f) => f.some(Boolean));
  const desde = filas.findIndex((f) => f.some(esNumero));
  const cuerpo = filas.slice(Math.max(0, desde));
  const ancho = cuerpo.reduce((n, f) => Math.max(n, f.length), 0);
  const columnas = Array.from({ length: ancho }, (_, j) => cuerpo.map((f) => f[j] ?? ''));
  const deNumeros = columnas.map((c) => 2 * c.filter(esNumero).length > c.filter(Boolean).length);
  const nombres = columnas.findIndex((c, j) => !deNumeros[j] && c.some(Boolean));
  const datos = deNumeros.flatMap((si, j) => (si ? [j] : []));
  // what stands before the names counts them, when there is something else to take
  const codigos = datos.some((j) => j > nombres) ? datos.filter((j) => j < nombres && cuentaNombres(columnas[j]!)) : [];
  const quedan = datos.filter((j) => !codigos.includes(j));
  const titulo = (j: number): string => {
    const dice = filas[desde - 1]?.[j];
    return dice ? `«${dice}»` : `la columna ${j + 1}`;
  };
  // a date or a number with its unit is no name
  const conCifras = columnas.flatMap((c, j) => (!deNumeros[j] && c.some((t) => /^[-−+]?\d/.test(t)) ? [j] : []));
  const fuera = [...codigos, ...conCifras].sort((a, b) => a - b).map(titulo);
  const lineas = cuerpo.flatMap((f, i) => {
    const quien = f[nombres] ?? '';
    const suyos = quedan.map((j) => f[j] ?? '');
    if (suyos.every(esNumero) && !RESUMEN.test(quien)) return [suyos.join('\t')];
    fuera.push(quien ? `«${quien}»` : `la fila ${desde + i + 1}`);
    return [];
  });
  if (lineas.length * quedan.length < 2) return null;
  const verbo = fuera.length > 1 ? 'Quedaron' : 'Quedó';
  return { texto: lineas.join('\n'), fuera: fuera.length > 0 ? `${verbo} fuera de los datos: ${enumera(fuera)}.` : '' };
}

declare module '../../torv' {
  interface Modulos {
    SoloDatos: typeof soloDatos;
  }
}
registra('SoloDatos', soloDatos);
