import { abrevia } from '../../../../core/comun/texto';
import { type Escala, num } from '../escala';
import { letra, marca } from './marca';

/** The rectangle of the data. */
export interface Caja {
  x0: number;
  x1: number;
  y0: number;
  y1: number;
}

const LEYENDA = 118;
export const ANCHO_LETRA = 6.2;

/** What is left for the data after the title, the axes and the legend. */
export function cajaDe(W: number, H: number, { titulo, leyenda }: { titulo: string; leyenda: boolean }): Caja {
  return { x0: 54, x1: W - (leyenda ? LEYENDA + 14 : 24), y0: titulo ? 34 : 14, y1: H - 38 };
}

const malla = (x1: number, y1: number, x2: number, y2: number): string =>
  marca('line', { x1, y1, x2, y2, stroke: 'currentColor', 'stroke-opacity': 0.16 });

export type Lugar = (v: number) => number;

/** Places along an axis of numbers. */
export const enEje = ({ lo, hi }: Escala, desde: number, hasta: number): Lugar => {
  const k = (hasta - desde) / (hi - lo);
  return (v) => desde + (v - lo) * k;
};

/** Marks that would touch each other are left out. */
const cada = (hueco: number, ancho: number): number => Math.max(1, Math.ceil(ancho / Math.max(1, hueco)));

export function ejeY(escala: Escala, { x0, x1, y0, y1 }: Caja): { y: Lugar; dibujo: string } {
  const y = enEje(escala, y1, y0);
  const marcas = escala.ticks.map(
    (t) => malla(x0, y(t), x1, y(t)) + letra(x0 - 6, y(t) + 4, num(t), { 'text-anchor': 'end' }),
  );
  return { y, dibujo: marcas.join('') };
}

export function ejeX(escala: Escala, { x0, x1, y0, y1 }: Caja): { x: Lugar; dibujo: string } {
  const x = enEje(escala, x0, x1);
  const textos = escala.ticks.map(num);
  const salto = cada(
    (x1 - x0) / Math.max(1, textos.length - 1),
    Math.max(...textos.map((t) => t.length)) * ANCHO_LETRA + 6,
  );
  const marcas = escala.ticks.map(
    (t, i) =>
      malla(x(t), y0, x(t), y1) + (i % salto ? '' : letra(x(t), y1 + 15, textos[i]!, { 'text-anchor': 'middle' })),
  );
  return { x, dibujo: marcas.join('') };
}

/** An axis of categories, each in the middle of its band. */
export function bandas(
  nombres: readonly string[],
  desde: number,
  hasta: number,
): { ancho: number; centro: Lugar; desde: Lugar } {
  const ancho = (hasta - desde) / Math.max(1, nombres.length);
  return { ancho, centro: (i) => desde + (i + 0.5) * ancho, desde: (i) => desde + i * ancho };
}

export function rotulosDeBandas(nombres: readonly string[], { x0, x1, y1 }: Caja): string {
  const { ancho, centro } = bandas(nombres, x0, x1);
  const cortos = nombres.map((n) => abrevia(n, 14));
  const salto = cada(ancho, Math.max(0, ...cortos.map((n) => n.length)) * ANCHO_LETRA + 6);
  return cortos.map((n, i) => (i % salto ? '' : letra(centro(i), y1 + 15, n, { 'text-anchor': 'middle' }))).join('');
}

export const nombreX = (nombre: string, { x0, x1, y1 }: Caja): string =>
  letra((x0 + x1) / 2, y1 + 31, abrevia(nombre, 60), { 'text-anchor': 'middle', opacity: 0.75 });

/** The line at zero, from which bars and areas grow. */
export const cero = (x1: number, y1: number, x2: number, y2: number): string =>
  marca('line', { x1, y1, x2, y2, stroke: 'currentColor', 'stroke-opacity': 0.55 });
