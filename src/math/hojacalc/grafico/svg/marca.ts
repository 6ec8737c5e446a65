import { escapaXml } from '../../../../core/comun/texto';
import { elemento } from '../../../../core/evaluador/muestra/svg';

/** Series and sectors take them in turn. */
export const COLORES: readonly string[] = [
  '#3b6fd4',
  '#e07b24',
  '#1d9a57',
  '#c0392b',
  '#7e57c2',
  '#00a3b4',
  '#d4a017',
  '#6d4c41',
  '#d6457b',
  '#5b7083',
];

/** The same hues lighter and darker by turns: a printer without colours tells them apart too. */
const TONOS: readonly string[] = [
  '#2c60c7',
  '#e9a162',
  '#1d9d58',
  '#82261d',
  '#a98fd6',
  '#008491',
  '#eaba3d',
  '#453029',
  '#e58aac',
  '#485968',
];

/** A drawing as it goes on paper. */
export const enTonos = (dibujo: string): string =>
  COLORES.reduce((texto, color, i) => texto.replaceAll(`"${color}"`, `"${TONOS[i]}"`), dibujo);

export const colorDe = (k: number): string => COLORES[k % COLORES.length]!;

type Atributos = Record<string, string | number>;

/** An element as text; `dentro` is markup already. */
export function marca(nombre: string, atributos: Atributos, dentro = ''): string {
  const escritos = Object.entries(atributos).map(([k, v]) => [k, typeof v === 'number' ? px(v) : v]);
  return elemento(nombre, Object.fromEntries(escritos), dentro);
}

/** Tenths of a pixel are enough, and keep the text short. */
export const px = (v: number): string => String(Math.round(v * 100) / 100);

/** What the pointer reads on a mark. */
export const rotulo = (texto: string): string => `<title>${escapaXml(texto)}</title>`;

/** Text in the colour of what surrounds the drawing. */
export const letra = (x: number, y: number, texto: string, atributos: Atributos = {}): string =>
  marca('text', { x, y, fill: 'currentColor', 'font-size': 11, ...atributos }, escapaXml(texto));

/** The order in which marks appear. */
export const turno = (i: number): string => `--i:${i}`;
