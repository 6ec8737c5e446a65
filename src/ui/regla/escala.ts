import { PX_CM } from '../../core/medidas';

export interface Marca {
  /** Along the band, in screen pixels. */
  p: number;
  /** A number instead of a tick. */
  numero?: number;
  largo: number;
  alfa: number;
}

export interface Tramo {
  /** Where the paper starts and ends, and where the count starts. */
  ini: number;
  fin: number;
  cero: number;
  zoom: number;
  /** Length of the band that can be seen. */
  largo: number;
  vertical: boolean;
}

const LEGIBLE = { horizontal: 18, vertical: 13 };
/** A line nearer to its neighbour than this would run through a number. */
const MINIMO = { horizontal: 7, vertical: 4 };

/** Numbers stand every so many centimetres, so that they can be read. */
export function cadaCuantos(zoom: number, vertical: boolean): number {
  const sitio = vertical ? LEGIBLE.vertical : LEGIBLE.horizontal;
  return [1, 2, 5].find((n) => n * PX_CM * zoom >= sitio) ?? 10;
}

function marca(k: number, n: number, q: number, vertical: boolean): Omit<Marca, 'p'> | null {
  const minimo = vertical ? MINIMO.vertical : MINIMO.horizontal;
  if (k === 0) return vertical ? null : { largo: 6, alfa: 0.85 };
  if (k % (4 * n) === 0) return { numero: Math.abs(k / 4), largo: 0, alfa: 1 };
  if (k % 4 === 0) return { largo: 8, alfa: 0.85 };
  if (k % 2 === 0) return 2 * q >= minimo ? { largo: 6, alfa: 0.85 } : null;
  return q >= minimo ? { largo: 3, alfa: 0.5 } : null;
}

/** Quarters, halves and whole centimetres of the paper's extent that can be seen, counted from the margin. */
export function marcas({ ini, fin, cero, zoom, largo, vertical }: Tramo): Marca[] {
  const q = (PX_CM * zoom) / 4;
  const n = cadaCuantos(zoom, vertical);
  const lista: Marca[] = [];
  const desde = Math.max(ini - 0.5, 0);
  const hasta = Math.min(fin + 0.5, largo);
  for (let k = Math.ceil((desde - cero) / q); cero + k * q <= hasta; k++) {
    const m = marca(k, n, q, vertical);
    if (m) lista.push({ p: cero + k * q, ...m });
  }
  return lista;
}
