import { coma } from '../../../core/comun/texto';
import { PX_CM } from '../../../core/medidas';
import type { Lado, Mapa } from './mapa';

export interface Rect {
  left: number;
  right: number;
  top: number;
  bottom: number;
}

/** A line that can be dragged: between columns j - 1 and j, or between rows i - 1 and i. */
export type Frontera = { tipo: 'col'; j: number } | { tipo: 'fila'; i: number };

/** A stretch of the grid where a line exists and is not drawn. */
export type Guia = { tipo: 'h'; i: number; c0: number; c1: number } | { tipo: 'v'; j: number; f0: number; f1: number };

export const ANCHO_MIN = 24;
const TOL = 4;

function mediana(v: number[]): number | null {
  if (v.length === 0) return null;
  const orden = v.toSorted((a, b) => a - b);
  const mitad = orden.length >> 1;
  return orden.length % 2 ? orden[mitad]! : (orden[mitad - 1]! + orden[mitad]!) / 2;
}

/** Gives the missing entries the places that the known ones leave them, in the list itself. */
export function rellena(v: (number | null)[]): number[] {
  const sabidas = v.flatMap((x, i) => (x === null ? [] : [{ i, x }]));
  v.forEach((x, i) => {
    if (x !== null) return;
    const antes = sabidas.findLast((s) => s.i < i);
    const despues = sabidas.find((s) => s.i > i);
    if (antes && despues) v[i] = antes.x + ((despues.x - antes.x) * (i - antes.i)) / (despues.i - antes.i);
    else v[i] = (antes ?? despues)?.x ?? 0;
  });
  return v as number[];
}

/** Where each column and row begins, and the last one ends, from the places of the cells. */
export function fronterasMedidas(m: Mapa, rects: readonly (Rect | null | undefined)[]): { X: number[]; Y: number[] } {
  const x: number[][] = Array.from({ length: m.cols + 1 }, () => []);
  const y: number[][] = Array.from({ length: m.filas + 1 }, () => []);
  m.celdas.forEach(({ f, c, cs, rs }, k) => {
    const r = rects[k];
    if (!r) return;
    x[c]!.push(r.left);
    x[c + cs]!.push(r.right);
    y[f]!.push(r.top);
    y[f + rs]!.push(r.bottom);
  });
  return { X: rellena(x.map(mediana)), Y: rellena(y.map(mediana)) };
}

/** The interval of a list of places that holds a value; -1 outside. The last place belongs to the last interval. */
export function intervalo(v: readonly number[], x: number): number {
  if (v.length < 2 || x < v[0]! || x > v.at(-1)!) return -1;
  const i = v.findLastIndex((inicio) => inicio <= x);
  return Math.min(i, v.length - 2);
}

const dentro = (v: readonly number[], x: number): number => Math.min(v.at(-1)!, Math.max(v[0]!, x));

/** The line under a point; the left and top edges are none, since they would move the table. */
export function fronteraEn(
  m: Mapa,
  X: readonly number[],
  Y: readonly number[],
  x: number,
  y: number,
  tol = TOL,
): Frontera | null {
  if (!m.cols || !m.filas) return null;
  if (Math.abs(x - dentro(X, x)) > tol || Math.abs(y - dentro(Y, y)) > tol) return null;
  const [f, c] = [intervalo(Y, dentro(Y, y)), intervalo(X, dentro(X, x))];
  let mejor: Frontera | null = null;
  let cerca = Number.POSITIVE_INFINITY;
  const prueba = (lejos: number, hay: boolean, frontera: Frontera): void => {
    if (!hay || lejos > tol || lejos >= cerca) return;
    cerca = lejos;
    mejor = frontera;
  };
  for (let j = 1; j <= m.cols; j++) {
    const hay = j === m.cols || m.ocupa[f]?.[j - 1] !== m.ocupa[f]?.[j];
    prueba(Math.abs(x - X[j]!), hay, { tipo: 'col', j });
  }
  for (let i = 1; i <= m.filas; i++) {
    const hay = i === m.filas || m.ocupa[i - 1]?.[c] !== m.ocupa[i]?.[c];
    prueba(Math.abs(y - Y[i]!), hay, { tipo: 'fila', i });
  }
  return mejor;
}

const suma = (v: readonly number[]): number => v.reduce((a, b) => a + b, 0);

/** Column widths after line `j` was dragged by `d`. Between two columns the table keeps its width. */
export function arrastraColumna(
  anchos: readonly number[],
  j: number,
  d: number,
  min = ANCHO_MIN,
  max?: number,
): number[] {
  const v = [...anchos];
  const n = v.length;
  if (!(j >= 1 && j <= n)) return v;
  const izquierda = v[j - 1]!;
  if (j === n) {
    const cabe = max === undefined ? d : Math.min(d, Math.max(0, max - suma(v)));
    v[j - 1] = izquierda + Math.max(cabe, min - izquierda);
    return v;
  }
  const derecha = v[j]!;
  const pasa = Math.max(Math.min(d, derecha - min), min - izquierda);
  if (izquierda + pasa < min || derecha - pasa < min) return v;
  v[j - 1] = izquierda + pasa;
  v[j] = derecha - pasa;
  return v;
}

/** Fits a column to what it wants; the others give or take, and the table keeps its width. */
export function autoajusta(
  anchos: readonly number[],
  c: number,
  quiere: number,
  min = ANCHO_MIN,
): { anchos: number[]; cabe: boolean } {
  const v = [...anchos];
  if (c < 0 || c >= v.length || v.length < 2) return { anchos: v, cabe: v.length === 1 };
  const meta = Math.max(min, quiere);
  const falta = meta - v[c]!;
  if (Math.abs(falta) < 1e-9) return { anchos: v, cabe: true };
  const otras = v.map((w, i) => (i === c ? 0 : falta > 0 ? Math.max(0, w - min) : w));
  const total = suma(otras);
  const toma = falta > 0 ? Math.min(falta, total) : falta;
  const parte = (i: number): number => (total > 0 ? otras[i]! / total : 1 / (v.length - 1));
  return {
    anchos: v.map((w, i) => (i === c ? w + toma : w - toma * parte(i))),
    cabe: falta < 0 || toma >= falta - 1e-6,
  };
}

const centesima = (x: number): number => Math.round(x * 100) / 100;

/** Widths as shares of the table with two decimals, which add up to 100. */
export function porcentajes(anchos: readonly number[]): number[] {
  const total = suma(anchos) || 1;
  const v = anchos.map((w) => centesima((w / total) * 100));
  if (v.length > 0) v[v.length - 1] = centesima(v.at(-1)! + centesima(100 - suma(v)));
  return v;
}

export const anchosDe = (X: readonly number[]): number[] => X.slice(1).map((x, i) => x - X[i]!);

/** A length in centimetres, for the user. */
export const cm = (px: number): string => coma((px / PX_CM).toFixed(1));

/** The stretches of one line of the grid that nobody draws. */
function tramos(largo: number, falta: (i: number) => boolean): [number, number][] {
  const lista: [number, number][] = [];
  for (let i = 0; i < largo; i++) {
    if (!falta(i)) continue;
    const ultimo = lista.at(-1);
    if (ultimo?.[1] === i - 1) ultimo[1] = i;
    else lista.push([i, i]);
  }
  return lista;
}

/** Where the table has a line that is not seen. */
export function guias(
  m: Mapa,
  visible: (k: number, lado: Lado) => boolean,
  tablaVisible: (lado: Lado) => boolean = () => false,
): Guia[] {
  const falta = (a: number, b: number, ladoA: Lado, ladoB: Lado, enBorde: Lado | null): boolean =>
    a !== b &&
    !(a >= 0 && visible(a, ladoA)) &&
    !(b >= 0 && visible(b, ladoB)) &&
    !(enBorde !== null && tablaVisible(enBorde));
  const en = (f: number, c: number): number => m.ocupa[f]?.[c] ?? -1;
  const borde = (i: number, n: number, primero: Lado, ultimo: Lado): Lado | null =>
    i === 0 ? primero : i === n ? ultimo : null;
  const lista: Guia[] = [];
  for (let i = 0; i <= m.filas && m.cols > 0; i++) {
    const lado = borde(i, m.filas, 'top', 'bottom');
    for (const [c0, c1] of tramos(m.cols, (c) => falta(en(i - 1, c), en(i, c), 'bottom', 'top', lado)))
      lista.push({ tipo: 'h', i, c0, c1 });
  }
  for (let j = 0; j <= m.cols && m.cols > 0; j++) {
    const lado = borde(j, m.cols, 'left', 'right');
    for (const [f0, f1] of tramos(m.filas, (f) => falta(en(f, j - 1), en(f, j), 'right', 'left', lado)))
      lista.push({ tipo: 'v', j, f0, f1 });
  }
  return lista;
}
