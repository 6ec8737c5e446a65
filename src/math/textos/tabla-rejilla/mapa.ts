import type { CeldaRejilla, Mapa } from '../../../core/ajenos';
import { mayorDe, menorDe } from '../../../core/comun/mayor';

export type { CeldaRejilla, Mapa };

export type Lado = 'top' | 'right' | 'bottom' | 'left';

/** A rectangle of slots, its last row and column included. */
export interface Zona {
  f0: number;
  c0: number;
  f1: number;
  c1: number;
}

export const LADOS: readonly Lado[] = ['top', 'right', 'bottom', 'left'];
export const OPUESTO: Readonly<Record<Lado, Lado>> = { top: 'bottom', right: 'left', bottom: 'top', left: 'right' };

/** What a saved cell may cover. */
export const MAX_COLS = 40;
export const MAX_FILAS = 200;

const tramo = (n: unknown): number => {
  const entero = Math.trunc(Number(n));
  return Number.isFinite(entero) && entero > 0 ? entero : 1;
};

/** Places the cells of each row, given how many columns and rows each covers. */
export function mapa(filas: readonly (readonly { cs?: unknown; rs?: unknown }[])[]): Mapa {
  const celdas: CeldaRejilla[] = [];
  const ocupa: number[][] = [];
  let cols = 0;
  filas.forEach((fila, i) => {
    const suya = (ocupa[i] ??= []);
    let c = 0;
    fila.forEach((celda, j) => {
      while (suya[c] !== undefined) c++;
      const [cs, rs] = [tramo(celda.cs), tramo(celda.rs)];
      for (let f = i; f < i + rs; f++) {
        const destino = (ocupa[f] ??= []);
        for (let x = c; x < c + cs; x++) destino[x] = celdas.length;
      }
      celdas.push({ i, j, f: i, c, cs, rs });
      c += cs;
      cols = Math.max(cols, c);
    });
  });
  const llena = ocupa.map((fila) => Array.from({ length: cols }, (_, c) => fila[c] ?? -1));
  return { filas: llena.length, cols, celdas, ocupa: llena };
}

export const rango = (desde: number, hasta: number): number[] =>
  Array.from({ length: Math.max(0, hasta - desde) }, (_, i) => desde + i);

/** The cells at these slots, each once; what lies outside the grid and holes are left out. */
function unicas(m: Mapa, lugares: (readonly [f: number, c: number])[]): number[] {
  return [...new Set(lugares.map(([f, c]) => m.ocupa[f]?.[c] ?? -1))].filter((k) => k >= 0);
}

/** The cells that share a side of a cell with it, along that side. */
export function vecinos(m: Mapa, k: number, lado: Lado): number[] {
  const celda = m.celdas[k];
  if (!celda) return [];
  const { f, c, cs, rs } = celda;
  const lugares: Record<Lado, () => (readonly [number, number])[]> = {
    top: () => rango(c, c + cs).map((x) => [f - 1, x]),
    bottom: () => rango(c, c + cs).map((x) => [f + rs, x]),
    left: () => rango(f, f + rs).map((y) => [y, c - 1]),
    right: () => rango(f, f + rs).map((y) => [y, c + cs]),
  };
  return Object.hasOwn(lugares, lado) ? unicas(m, lugares[lado]()).filter((otra) => otra !== k) : [];
}

/** The smallest rectangle around these cells. */
export function zona(m: Mapa, ks: readonly number[]): Zona {
  const celdas = ks.flatMap((k) => m.celdas[k] ?? []);
  return {
    f0: menorDe(celdas.map(({ f }) => f)),
    c0: menorDe(celdas.map(({ c }) => c)),
    f1: mayorDe(celdas.map(({ f, rs }) => f + rs - 1)),
    c1: mayorDe(celdas.map(({ c, cs }) => c + cs - 1)),
  };
}

/** The cells that reach into a rectangle, in reading order. */
export function celdasEn(m: Mapa, { f0, c0, f1, c1 }: Zona): number[] {
  return unicas(
    m,
    rango(f0, f1 + 1).flatMap((f) => rango(c0, c1 + 1).map((c) => [f, c] as const)),
  );
}

/** The cells from one to another, as a rectangle: it grows until no merged cell crosses its edge. */
export function rectangulo(m: Mapa, a: number, b: number): number[] {
  let ks = [a, b];
  for (;;) {
    const mas = celdasEn(m, zona(m, ks));
    if (mas.length === ks.length) return mas;
    ks = mas;
  }
}
