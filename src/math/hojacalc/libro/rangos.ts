import { colLetras, colNum, ref } from './notacion';
import type { Bloque, CeldaCal, HojaCal, Rango, Rectangulo } from './tipos';

const FALTA = 'Falta el rango (por ejemplo B2:B20).';

const CON_HOJA = /^(?:'((?:[^']|'')*)'|([^!'\s][^!]*))!([\s\S]*)$/;
const CELDAS = /^([a-z]{1,3})(\d{1,7})(?::([a-z]{1,3})(\d{1,7}))?$/i;
const COLUMNAS = /^([a-z]{1,3})(?::([a-z]{1,3}))?$/i;

function separaHoja(texto: string): [hoja: string | null, resto: string] {
  const partes = CON_HOJA.exec(texto);
  if (!partes) return [null, texto];
  const [, entreComillas, suelto = '', resto = ''] = partes;
  return [entreComillas?.replaceAll("''", "'") ?? suelto.trim(), resto.trim()];
}

/** Reads «B2:B20», «B2», «B:B», «Hoja1!A1:C5»; anything else is an error in words. */
export function leeRango(texto: string): Rango {
  const limpio = texto.trim();
  if (!limpio) throw new Error(FALTA);
  const [hoja, conMarcas] = separaHoja(limpio);
  const resto = conMarcas.replaceAll('$', '');
  const celdas = CELDAS.exec(resto);
  if (celdas) {
    const [, ca = '', fa, cb = ca, fb = fa] = celdas;
    const [a, b] = [Number(fa) - 1, Number(fb) - 1];
    if (Math.min(a, b) < 0) throw new Error(`Las filas empiezan en 1: «${texto}».`);
    const [c, d] = [colNum(ca), colNum(cb)];
    return { hoja, c0: Math.min(c, d), r0: Math.min(a, b), c1: Math.max(c, d), r1: Math.max(a, b) };
  }
  const columnas = COLUMNAS.exec(resto);
  if (!columnas) throw new Error(`«${texto}» no es un rango: se escribe B2:B20, B2, B:B o Hoja1!A1:C5.`);
  const [, ca = '', cb = ca] = columnas;
  const [c, d] = [colNum(ca), colNum(cb)];
  return { hoja, c0: Math.min(c, d), r0: 0, c1: Math.max(c, d), r1: Number.POSITIVE_INFINITY, columnaEntera: true };
}

// Bare, these would be cut short or read as something else.
const CON_COMILLAS = /^['\s]|[!,;]|\s$/;

const prefijo = (hoja: string | null): string => {
  if (hoja === null) return '';
  return `${CON_COMILLAS.test(hoja) ? `'${hoja.replaceAll("'", "''")}'` : hoja}!`;
};

/** The text that `leeRango` reads back. */
export function rangoTxt({ hoja, c0, r0, c1, r1, columnaEntera }: Rectangulo & Partial<Rango>): string {
  const antes = prefijo(hoja ?? null);
  if (columnaEntera) return `${antes}${colLetras(c0)}:${colLetras(c1)}`;
  const [a, b] = [ref(c0, r0), ref(c1, r1)];
  return antes + (a === b ? a : `${a}:${b}`);
}

const EMPIEZA_RANGO = /^[\s,;]*(?:(?:'(?:[^']|'')*'|[\p{L}_][\p{L}\p{N}_.$ ]*)!)?\$?[a-z]{1,3}/iu;
const ENTRE_COMILLAS = /^\s*'(?:[^']|'')*'!/;

/** Where the list has its next cut, after a sheet's name between apostrophes if it begins with one. */
function corte(texto: string): number {
  const desde = ENTRE_COMILLAS.exec(texto)?.[0].length ?? 0;
  for (let i = desde; i < texto.length; i++) {
    if (/[,;]/.test(texto[i]!) && EMPIEZA_RANGO.test(texto.slice(i + 1))) return i;
  }
  return texto.length;
}

/** Reads «A2:A5, B1:D2». */
export function leeRangos(texto: string): Rango[] {
  const piezas: string[] = [];
  for (let resto = texto; resto; ) {
    const n = corte(resto);
    piezas.push(resto.slice(0, n).replace(/^[\s,;]+|[\s,;]+$/g, ''));
    resto = resto.slice(n + 1);
  }
  const llenas = piezas.filter(Boolean);
  if (llenas.length === 0) throw new Error(FALTA);
  return llenas.map(leeRango);
}

/** What is chosen of a sheet, as far as it is used. */
export interface Elegido extends Rectangulo {
  columnaEntera?: boolean;
}

export const ultimaFila = (hoja: Pick<HojaCal, 'nfil'>, { r1, columnaEntera }: Elegido): number =>
  columnaEntera ? Math.max(0, hoja.nfil - 1) : r1;

/**
 * The cells of several ranges as one block: side by side when they share their rows, one below the other when they share
 * their columns. Null when they do neither.
 */
export function bloqueDe<T = CeldaCal | null>(
  hoja: HojaCal,
  rangos: readonly Elegido[],
  lee: (r: number, c: number) => T = (r, c) => (hoja.celdas[r]?.[c] ?? null) as T,
): Bloque<T> | null {
  const cajas = rangos.map((R) => ({ ...R, r1: ultimaFila(hoja, R) }));
  const [primera] = cajas;
  if (!primera) return null;
  const celdas = ({ r0, r1, c0, c1 }: Rectangulo): T[][] =>
    Array.from({ length: r1 - r0 + 1 }, (_, i) => Array.from({ length: c1 - c0 + 1 }, (__, j) => lee(r0 + i, c0 + j)));
  if (cajas.every((R) => R.r0 === primera.r0 && R.r1 === primera.r1)) {
    const orden = cajas.toSorted((a, b) => a.c0 - b.c0);
    const partes = orden.map(celdas);
    return { celdas: partes[0]!.map((_, i) => partes.flatMap((p) => p[i]!)), r0: primera.r0, c0: orden[0]!.c0 };
  }
  if (cajas.every((R) => R.c0 === primera.c0 && R.c1 === primera.c1)) {
    const orden = cajas.toSorted((a, b) => a.r0 - b.r0);
    return { celdas: orden.flatMap(celdas), r0: orden[0]!.r0, c0: primera.c0 };
  }
  return null;
}
