import { acota } from '../../../kits/comun';
import { deHWB, deLab, deOKLab, dePolar, ESPACIOS, type Tres } from './espacios';

export interface ColorRgb {
  r: number;
  g: number;
  b: number;
  a: number;
  /** It did not fit into sRGB, and was clipped. */
  fuera: boolean;
}

const NUMERO = /^([+-]?(?:\d+(?:\.\d*)?|\.\d+)(?:e[+-]?\d+)?)([a-z%]*)$/i;

/** A number or a percentage; `cien` is what 100 % stands for. Null for anything else. */
function numCss(t: string, cien: number): number | null {
  if (t.toLowerCase() === 'none') return 0;
  const [, n, unidad] = NUMERO.exec(t) ?? [];
  if (n === undefined || (unidad && unidad !== '%')) return null;
  return unidad ? (Number(n) / 100) * cien : Number(n);
}

const VUELTA: Readonly<Record<string, number>> = { '': 1, deg: 1, rad: 180 / Math.PI, grad: 0.9, turn: 360 };

/** An angle in degrees. */
function anguloCss(t: string): number | null {
  if (t.toLowerCase() === 'none') return 0;
  const [, n, unidad = ''] = NUMERO.exec(t) ?? [];
  const por = VUELTA[unidad.toLowerCase()];
  return n === undefined || por === undefined ? null : Number(n) * por;
}

type Lectura = (t: string) => number | null;

const de =
  (cien: number): Lectura =>
  (t) =>
    numCss(t, cien);

/** By function: how its three parts are read, and what they are in sRGB. */
const FUNCIONES: Readonly<Record<string, readonly [Lectura, Lectura, Lectura, (c: Tres) => Tres]>> = {
  lab: [de(100), de(125), de(125), deLab],
  oklab: [de(1), de(0.4), de(0.4), deOKLab],
  lch: [de(100), de(150), anguloCss, (c) => deLab(dePolar(c))],
  oklch: [de(1), de(0.4), anguloCss, (c) => deOKLab(dePolar(c))],
  hwb: [anguloCss, de(1), de(1), deHWB],
};

const FUNCION = /^\s*(color|lab|lch|oklab|oklch|hwb)\(([^()]*)\)\s*$/i;

function componentes(nombre: string, partes: string[]): Tres | null {
  const espacio = nombre === 'color' ? ESPACIOS.get(partes.shift()?.toLowerCase() ?? '') : undefined;
  const [a, b, c, convierte] = espacio ? ([de(1), de(1), de(1), espacio] as const) : (FUNCIONES[nombre] ?? []);
  if (!a || !b || !c || !convierte || partes.length !== 3) return null;
  const leidos = [a(partes[0]!), b(partes[1]!), c(partes[2]!)];
  return leidos.includes(null) ? null : convierte(leidos as unknown as Tres);
}

/** Half a step of 8 bits: values worked out to six digits go past the edge by less. */
const HOLGURA = 0.5 / 255;

/** One function of the newer colours as 8-bit sRGB; null when it is none, or cannot be read without a browser. */
export function colorCssARgb(texto: string): ColorRgb | null {
  const [, nombre, dentro] = FUNCION.exec(texto) ?? [];
  if (!nombre) return null;
  const [cuerpo = '', alfa, ...mas] = dentro!.trim().split('/');
  const a = alfa === undefined ? 1 : numCss(alfa.trim(), 1);
  if (a === null || mas.length > 0) return null;
  const rgb = componentes(nombre.toLowerCase(), cuerpo.split(/[\s,]+/).filter(Boolean));
  if (!rgb || ![...rgb, a].every(Number.isFinite)) return null;
  const [r, g, b] = rgb.map((x) => Math.round(acota(x, 0, 1) * 255)) as [number, number, number];
  return { r, g, b, a: acota(a, 0, 1), fuera: rgb.some((x) => x < -HOLGURA || x > 1 + HOLGURA) };
}

export function rgbTexto({ r, g, b, a }: Omit<ColorRgb, 'fuera'>): string {
  const alfa = Math.round(a * 1e4) / 1e4;
  return alfa >= 1 ? `rgb(${r}, ${g}, ${b})` : `rgba(${r}, ${g}, ${b}, ${alfa})`;
}
