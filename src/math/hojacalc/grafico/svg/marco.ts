import { abrevia } from '../../../../core/comun/texto';
import { type Escala, num } from '../escala';
import type { Datos } from '../tipos';
import { letra, marca, px } from './marca';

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

/** Signs of a category below its band, and the angle at which names stand that have no room side by side. */
const MAX_NOMBRE = 14;
const CAIDA = 45;

const largoDe = (nombres: readonly string[]): number =>
  Math.min(
    MAX_NOMBRE,
    nombres.reduce((n, nombre) => Math.max(n, nombre.length), 0),
  ) * ANCHO_LETRA;

const aprietan = (nombres: readonly string[], { x0, x1 }: Caja): boolean =>
  largoDe(nombres) + 6 > bandas(nombres, x0, x1).ancho;

/** The rectangle that is left for the data when the names of the categories need more height. */
export function conNombres(nombres: readonly string[], caja: Caja): Caja {
  if (!aprietan(nombres, caja)) return caja;
  const alto = largoDe(nombres) * Math.sin((CAIDA * Math.PI) / 180);
  return { ...caja, y1: Math.max((caja.y0 + caja.y1) / 2, caja.y1 - alto) };
}

export function rotulosDeBandas(nombres: readonly string[], caja: Caja): string {
  const { ancho, centro } = bandas(nombres, caja.x0, caja.x1);
  const cortos = nombres.map((n) => abrevia(n, MAX_NOMBRE));
  const y = caja.y1 + 15;
  if (!aprietan(nombres, caja))
    return cortos.map((n, i) => letra(centro(i), y, n, { 'text-anchor': 'middle' })).join('');
  const salto = cada(ancho, 13);
  return cortos
    .map((n, i) => {
      const x = centro(i) + 4;
      return i % salto
        ? ''
        : letra(x, y - 2, n, { 'text-anchor': 'end', transform: `rotate(${-CAIDA} ${px(x)} ${px(y - 2)})` });
    })
    .join('');
}

/** Below the marks of the axis; `pie`: the rectangle as it was before names took part of it. */
export const nombreX = (nombre: string, { x0, x1, y1 }: Caja, pie = y1): string =>
  letra((x0 + x1) / 2, pie + 31, abrevia(nombre, 60), { 'text-anchor': 'middle', opacity: 0.75 });

/** Beside the upright axis, when all that is drawn is one series. */
export function nombreY({ series }: Datos, { y0, y1 }: Caja): string {
  const [unica, otra] = series;
  if (!unica || otra) return '';
  const y = (y0 + y1) / 2;
  const nombre = abrevia(unica.nombre, Math.floor((y1 - y0) / ANCHO_LETRA));
  return letra(12, y, nombre, { 'text-anchor': 'middle', opacity: 0.75, transform: `rotate(-90 12 ${px(y)})` });
}

/** The line at zero, from which bars and areas grow. */
export const cero = (x1: number, y1: number, x2: number, y2: number): string =>
  marca('line', { x1, y1, x2, y2, stroke: 'currentColor', 'stroke-opacity': 0.55 });
