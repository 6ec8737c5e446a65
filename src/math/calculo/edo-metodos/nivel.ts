import { compruebaVentana } from './malla';
import type { Funcion2, Ventana } from './tipos';

export type Punto = [x: number, y: number];

export interface CurvaNivel {
  c: number;
  pts: Punto[];
}

interface Malla {
  xs: number[];
  ys: number[];
  /** By columns. */
  F: number[][];
}

type Lado = 'B' | 'R' | 'T' | 'L';

/** Which sides of a cell the curve joins, by the corners that are as high as the level. */
const TRAMOS: Record<number, Lado[][]> = {
  1: [['B', 'L']],
  2: [['B', 'R']],
  3: [['L', 'R']],
  4: [['R', 'T']],
  6: [['B', 'T']],
  7: [['L', 'T']],
};
const DOS_ESQUINAS: Lado[][] = [
  ['B', 'L'],
  ['R', 'T'],
];
const OTRAS_DOS: Lado[][] = [
  ['B', 'R'],
  ['L', 'T'],
];

/** The corners run counter-clockwise from the lower left one. */
function tramosDe(p: readonly number[], c: number): Lado[][] {
  const indice = p.reduce((s, v, k) => s + (v >= c ? 2 ** k : 0), 0);
  if (indice !== 5 && indice !== 10) return TRAMOS[Math.min(indice, 15 - indice)] ?? [];
  // A saddle: the middle of the cell decides which corners belong together.
  const alto = p.reduce((s, v) => s + v, 0) / 4 >= c;
  return alto === (indice === 5) ? OTRAS_DOS : DOS_ESQUINAS;
}

/** A side of a cell by the grid node where it starts; both cells that share it name it the same. */
interface Arista {
  clave: string;
  i: number;
  j: number;
  vertical: boolean;
}
function arista(lado: Lado, i: number, j: number): Arista {
  const vertical = lado === 'L' || lado === 'R';
  const [a, b] = [lado === 'R' ? i + 1 : i, lado === 'T' ? j + 1 : j];
  return { clave: `${vertical ? 'v' : 'h'}${a}_${b}`, i: a, j: b, vertical };
}

function cruce({ xs, ys, F }: Malla, { i, j, vertical }: Arista, c: number): Punto {
  const [a, b] = [F[i]![j]!, vertical ? F[i]![j + 1]! : F[i + 1]![j]!];
  const t = a === b ? 0.5 : Math.min(1, Math.max(0, (c - a) / (b - a)));
  const [x, y] = [xs[i]!, ys[j]!];
  return vertical ? [x, y + (ys[j + 1]! - y) * t] : [x + (xs[i + 1]! - x) * t, y];
}

type Segmento = [string, string];

function segmentos(m: Malla, c: number): { lista: Segmento[]; puntos: Map<string, Punto> } {
  const lista: Segmento[] = [];
  const puntos = new Map<string, Punto>();
  for (let i = 0; i + 1 < m.xs.length; i++) {
    for (let j = 0; j + 1 < m.ys.length; j++) {
      const esquinas = [m.F[i]![j]!, m.F[i + 1]![j]!, m.F[i + 1]![j + 1]!, m.F[i]![j + 1]!];
      if (esquinas.some(Number.isNaN)) continue;
      for (const lados of tramosDe(esquinas, c)) {
        const aristas = lados.map((lado) => arista(lado, i, j));
        for (const a of aristas) if (!puntos.has(a.clave)) puntos.set(a.clave, cruce(m, a, c));
        lista.push(aristas.map((a) => a.clave) as Segmento);
      }
    }
  }
  return { lista, puntos };
}

/** Joins segments end to end into polylines of edge names; a closed one repeats its first. */
function encadena(lista: readonly Segmento[]): string[][] {
  const en = new Map<string, number[]>();
  for (const [k, s] of lista.entries()) for (const clave of s) en.set(clave, [...(en.get(clave) ?? []), k]);
  const usados = new Set<number>();
  const sigue = (desde: string): string[] => {
    const camino: string[] = [];
    for (let clave = desde; ; ) {
      const k = en.get(clave)!.find((n) => !usados.has(n));
      if (k === undefined) return camino;
      usados.add(k);
      const [a, b] = lista[k]!;
      clave = a === clave ? b : a;
      camino.push(clave);
    }
  };
  return lista.flatMap(([a, b], k) => {
    if (usados.has(k)) return [];
    usados.add(k);
    const delante = sigue(b);
    return [[...sigue(a).reverse(), a, b, ...delante]];
  });
}

const partes = (n: number | undefined, normal: number): number =>
  n !== undefined && n > 0 ? Math.min(Math.max(1, Math.round(n)), 1000) : normal;

/** The curves F = c in the window, level by level. F is calculated once at each grid node. */
export function curvasNivel(
  F: Funcion2,
  ventana: Ventana,
  niveles: readonly number[],
  nx?: number,
  ny?: number,
): CurvaNivel[] {
  compruebaVentana(ventana);
  const { x0, x1, y0, y1 } = ventana;
  const nodos = (a: number, b: number, n: number) => Array.from({ length: n + 1 }, (_, k) => a + ((b - a) * k) / n);
  const [xs, ys] = [nodos(x0, x1, partes(nx, 80)), nodos(y0, y1, partes(ny, 60))];
  const valor = (x: number, y: number) => {
    const v = F(x, y);
    return Number.isFinite(v) ? v : Number.NaN;
  };
  const malla: Malla = { xs, ys, F: xs.map((x) => ys.map((y) => valor(x, y))) };
  return niveles.filter(Number.isFinite).flatMap((c) => {
    const { lista, puntos } = segmentos(malla, c);
    return encadena(lista).map((claves) => ({ c, pts: claves.map((k) => puntos.get(k)!) }));
  });
}
