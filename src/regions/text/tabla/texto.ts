import type { MapaDom } from '../../../core/ajenos';
import { TablaRejilla, type Zona } from '../../../math/textos/tabla-rejilla';
import { textoPlano } from '../kit/plano';
import { rejillaDe } from '../kit/rejilla';
import { limpiaCuerpo } from '../limpia';
import { type Celda, celdaNueva, ponTramos, tablaDe } from './lugar';

const RE_COMILLAS = /["\n\t]/;

/** A cell as spreadsheets write it: in quotes when it holds more than one line. */
const enTsv = (texto: string): string => (RE_COMILLAS.test(texto) ? `"${texto.replaceAll('"', '""')}"` : texto);

const rangoDe = (a: number, b: number): number[] => Array.from({ length: b - a + 1 }, (_, i) => a + i);

/** The slots of a zone, row by row; each cell of the list stands where it begins. */
function ranuras(m: MapaDom, z: Zona, celdas: ReadonlySet<Celda>): (Celda | null)[][] {
  const empieza = (k: number, f: number, c: number): boolean => m.celdas[k]?.f === f && m.celdas[k]?.c === c;
  return rangoDe(z.f0, z.f1).map((f) =>
    rangoDe(z.c0, z.c1).map((c) => {
      const k = m.ocupa[f]?.[c] ?? -1;
      return k >= 0 && empieza(k, f, c) && celdas.has(m.els[k]!) ? m.els[k]! : null;
    }),
  );
}

function enZona(celdas: readonly Celda[]): { m: MapaDom; z: Zona } | null {
  const tabla = tablaDe(celdas[0] ?? null);
  if (!tabla) return null;
  const m = rejillaDe(tabla);
  const ks = celdas.map((celda) => m.de(celda)).filter((k) => k >= 0);
  return ks.length > 0 ? { m, z: TablaRejilla.zona(m, ks) } : null;
}

/** Cells of one table as text with tabs, for spreadsheets; merged ones leave the slots that they cover free. */
export function tsvDeCeldas(celdas: readonly Celda[]): string {
  const en = enZona(celdas);
  if (!en) return '';
  return ranuras(en.m, en.z, new Set(celdas))
    .map((fila) => fila.map((celda) => (celda ? enTsv(textoPlano(celda).trim()) : '')).join('\t'))
    .join('\n');
}

export const tsvDeTabla = (tabla: HTMLTableElement): string =>
  tsvDeCeldas(Array.from(tabla.rows).flatMap((tr) => Array.from(tr.cells)));

/** The same cells as a table of their own, with their look. */
export function htmlDeCeldas(celdas: readonly Celda[]): string {
  const en = enZona(celdas);
  if (!en) return '';
  const { m, z } = en;
  const elegidas = new Set(celdas);
  const tabla = document.createElement('table');
  tabla.className = tablaDe(celdas[0]!)!.className;
  for (const f of rangoDe(z.f0, z.f1)) {
    const tr = tabla.insertRow();
    for (const k of new Set(m.ocupa[f]!.slice(z.c0, z.c1 + 1))) {
      const celda = m.celdas[k];
      if (celda && celda.f !== f && elegidas.has(m.els[k]!)) continue;
      const copia = celda && elegidas.has(m.els[k]!) ? (m.els[k]!.cloneNode(true) as Celda) : celdaNueva('td');
      if (celda && elegidas.has(m.els[k]!)) ponTramos(copia, celda.cs, celda.rs);
      tr.append(copia);
    }
  }
  const caja = document.createElement('div');
  caja.append(tabla);
  return limpiaCuerpo(caja);
}

const enLf = (texto: string): string => texto.replace(/\r\n?/g, '\n').replace(/\n+$/, '');

/** Text with tabs as rows of cells. A cell in quotes may hold tabs and line ends. */
export function filasDeTsv(texto: string): string[][] {
  const todo = enLf(texto);
  const filas: string[][] = [[]];
  let i = 0;
  while (i <= todo.length) {
    const citada = todo[i] === '"' ? /^"((?:[^"]|"")*)"(?=[\t\n]|$)/.exec(todo.slice(i)) : null;
    const llana = citada ? null : todo.slice(i).search(/[\t\n]/);
    const fin = citada ? i + citada[0].length : llana === -1 ? todo.length : i + llana!;
    filas.at(-1)!.push(citada ? citada[1]!.replaceAll('""', '"') : todo.slice(i, fin));
    if (todo[fin] === '\n') filas.push([]);
    i = fin + 1;
  }
  return filas;
}

const MAX_FILAS = 500;
const MAX_COLS = 40;
const PALABRAS = 6;

/** What parts the cells of a text that looks like a table. */
function separadorDe(texto: string): string | null {
  const primera = texto.slice(0, texto.indexOf('\n'));
  if (primera.includes('\t')) return '\t';
  if (primera.includes(';')) return ';';
  // a decimal comma anywhere rules the comma out
  return /,\s*[^,\s]/.test(primera) && !/\d,\d/.test(texto) ? ',' : null;
}

/** The rows of a plain text that is a table; null for any other text. */
export function tablaDeTexto(texto: string): string[][] | null {
  const todo = enLf(texto);
  const separador = todo.includes('\n') ? separadorDe(todo) : null;
  if (!separador) return null;
  const pela = (celda: string): string => celda.trim().replace(/^"|"$/g, '');
  const filas =
    separador === '\t' ? filasDeTsv(todo) : todo.split('\n').map((linea) => linea.split(separador).map(pela));
  const cols = filas[0]!.length;
  if (filas.length < 2 || filas.length > MAX_FILAS || cols < 2 || cols > MAX_COLS) return null;
  const holgura = separador === '\t' ? 1 : 0;
  if (filas.some((fila) => Math.abs(fila.length - cols) > holgura)) return null;
  const esProsa = (celda: string): boolean => celda.split(/\s+/).length > PALABRAS;
  if (separador !== '\t' && filas.flat().some(esProsa)) return null;
  return filas.map((fila) => Array.from({ length: cols }, (_, c) => (fila[c] ?? '').trim()));
}
