import { grafemas } from '../../../core/comun/texto';
import * as grupos from '../../../core/evaluador/funciones/grupos';

/** The most that a list shows. */
export const TOPE = 300;

type Lista = readonly string[];

/** The first groups that come, as elements. */
function toma(lista: Lista, indices: Iterable<number[]>, tope: number): string[][] {
  const r: string[][] = [];
  if (tope < 1) return r;
  for (const grupo of indices) {
    r.push(grupo.map((i) => lista[i]!));
    if (r.length >= tope) break;
  }
  return r;
}

/** The groups of r elements in the order of the list, at most `tope`. */
export const variaciones = (lista: Lista, r: number, tope = Number.POSITIVE_INFINITY): string[][] =>
  toma(lista, grupos.variaciones(lista.length, r), tope);
export const varRep = (lista: Lista, r: number, tope = Number.POSITIVE_INFINITY): string[][] =>
  toma(lista, grupos.variaciones(lista.length, r, true), tope);
export const combinaciones = (lista: Lista, r: number, tope = Number.POSITIVE_INFINITY): string[][] =>
  toma(lista, grupos.combinaciones(lista.length, r, false), tope);
export const combRep = (lista: Lista, r: number, tope = Number.POSITIVE_INFINITY): string[][] =>
  toma(lista, grupos.combinaciones(lista.length, r, true), tope);

type Orden = (a: string, b: string) => number;
const llano: Orden = (a, b) => (a < b ? -1 : 1);

/** What there is in a list, sorted, and how often. */
function cuenta(lista: Lista, orden: Orden): { distintos: string[]; veces: number[] } {
  const distintos = [...new Set(lista)].sort(orden);
  return { distintos, veces: distintos.map((e) => lista.filter((x) => x === e).length) };
}

/** The different orders of all the elements, equal ones not told apart. */
export function permDistintas(lista: Lista, tope = TOPE, orden = llano): string[][] {
  const { distintos, veces } = cuenta(lista, orden);
  return toma(distintos, grupos.permutaciones(veces), tope);
}

/** The same round a table, where turning it changes nothing. */
export function rondasMulti(lista: Lista, tope = TOPE): string[][] {
  const { distintos, veces } = cuenta(lista, llano);
  return toma(distintos, grupos.rondas(veces), tope);
}

/** The order that follows in the alphabet, in place; false after the last one. */
export function siguientePerm(a: number[]): boolean {
  const i = a.findLastIndex((v, k) => k + 1 < a.length && v < a[k + 1]!);
  if (i < 0) return false;
  const j = a.findLastIndex((v) => v > a[i]!);
  [a[i], a[j]] = [a[j]!, a[i]!];
  a.splice(i + 1, a.length, ...a.slice(i + 1).reverse());
  return true;
}

/** Whether none of its turns comes earlier in the alphabet. */
export function esCanonica(s: readonly number[]): boolean {
  return s.every((_, giro) => {
    const k = s.findIndex((v, i) => v !== s[(i + giro) % s.length]);
    return k < 0 || s[k]! < s[(k + giro) % s.length]!;
  });
}

/** The necklaces of r beads of n colours, one for each way to turn them: each is made from the one before. */
export function collares(n: number, r: number, tope = TOPE): number[][] {
  const lista: number[][] = [];
  const a = new Array<number>(r).fill(0);
  for (let periodo = 1; lista.length < tope; ) {
    if (r % periodo === 0) lista.push([...a]);
    const i = a.findLastIndex((v) => v < n - 1);
    if (i < 0) break;
    a[i]!++;
    for (let k = i + 1; k < r; k++) a[k] = a[k - i - 1]!;
    periodo = i + 1;
  }
  return lista;
}

/** «a, b, c», «abc» or 🍎🍌: what the user typed, one by one. */
export function elementosDe(texto: string): string[] {
  const t = texto.trim().normalize('NFC');
  return /[\s,;]/.test(t) ? t.split(/[\s,;]+/).filter(Boolean) : grafemas(t);
}
