import { coma, escapaXml } from '../../../../core/comun/texto';
import { elemento } from '../../../../core/evaluador/muestra/svg';
import { num } from '../ejecuta/escribe';

type Punto = readonly [number, number];
type Atributos = Readonly<Record<string, string | number>>;

const n = (x: number): string => String(Math.round(x * 10) / 10 + 0);
const puntos = (ps: readonly Punto[]): string => ps.map(([x, y]) => `${n(x)},${n(y)}`).join(' ');

/** A number as the results beside the drawing have it. */
export const cifras = (x: number, cuantas: number): string => coma(num(x, cuantas));

/**
 * A drawing in the colour of the text around it, in both themes. It has no ids: on a sheet those of one drawing would
 * serve for all the others.
 */
export const dibujo = (ancho: number, alto: number, nombre: string, dentro: readonly string[]): string =>
  elemento(
    'svg',
    {
      xmlns: 'http://www.w3.org/2000/svg',
      viewBox: `0 0 ${ancho} ${alto}`,
      width: ancho,
      height: alto,
      role: 'img',
      'aria-label': nombre,
    },
    dentro.join(''),
  );

export const linea = ([x1, y1]: Punto, [x2, y2]: Punto, a: Atributos = {}): string =>
  elemento('line', { x1: n(x1), y1: n(y1), x2: n(x2), y2: n(y2), stroke: 'currentColor', ...a });

export const poligono = (ps: readonly Punto[], a: Atributos = {}): string =>
  elemento('polygon', { points: puntos(ps), fill: 'currentColor', ...a });

export const trazo = (d: string, a: Atributos = {}): string => elemento('path', { d, fill: 'currentColor', ...a });

export const disco = ([x, y]: Punto, r: number, a: Atributos = {}): string =>
  elemento('circle', { cx: n(x), cy: n(y), r, fill: 'currentColor', ...a });

interface Letrero {
  size?: number;
  /** Which end of the text stands at the point. */
  ancla?: 'start' | 'middle' | 'end';
  peso?: number;
  tenue?: number;
}

export const letrero = (
  [x, y]: Punto,
  texto: string,
  { size = 11, ancla = 'middle', peso, tenue }: Letrero = {},
): string =>
  elemento(
    'text',
    {
      x: n(x),
      y: n(y),
      'font-size': size,
      'text-anchor': ancla,
      fill: 'currentColor',
      ...(peso && { 'font-weight': peso }),
      ...(tenue && { 'fill-opacity': tenue }),
    },
    escapaXml(texto),
  );

/** A text that stands off a point in a direction, on the side where it covers nothing. */
export function rotuloHacia([x, y]: Punto, [dx, dy]: Punto, lejos: number, texto: string, o: Letrero = {}): string {
  const largo = Math.hypot(dx, dy) || 1;
  const [ux, uy] = [dx / largo, dy / largo];
  const ancla = ux > 0.35 ? 'start' : ux < -0.35 ? 'end' : 'middle';
  return letrero([x + ux * lejos, y + uy * lejos + 4], texto, { ancla, ...o });
}

const PUNTA = 9;

/** A line that ends in an arrowhead. */
export function flecha(de: Punto, a: Punto, grosor: number, opacidad = 1): string {
  const [dx, dy] = [a[0] - de[0], a[1] - de[1]];
  const largo = Math.hypot(dx, dy);
  if (largo < 1) return disco(a, grosor + 1);
  const [ux, uy] = [dx / largo, dy / largo];
  const punta = Math.min(PUNTA, largo);
  const base: Punto = [a[0] - ux * punta, a[1] - uy * punta];
  const lado = punta * 0.4;
  return (
    linea(de, base, { 'stroke-width': grosor, 'stroke-opacity': opacidad }) +
    poligono([a, [base[0] - uy * lado, base[1] + ux * lado], [base[0] + uy * lado, base[1] - ux * lado]], {
      'fill-opacity': opacidad,
    })
  );
}
