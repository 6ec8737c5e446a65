/** Colours of newer style sheets as `rgb()`, which everything that paints or reads a picture knows. */

import { colorCssARgb, rgbTexto } from './lee';

export { type ColorRgb, colorCssARgb, rgbTexto } from './lee';

const RARO = '(?<![\\w-])(?:color|lab|lch|oklab|oklch|hwb|color-mix|light-dark)\\(';
const RE_RARO = new RegExp(RARO, 'i');

export const tieneColorRaro = (valor: string): boolean => RE_RARO.test(valor);

/** The properties whose computed values hold colours. */
export const PROPS_CON_COLOR: readonly string[] = [
  'color',
  'background-color',
  'background-image',
  'border-top-color',
  'border-right-color',
  'border-bottom-color',
  'border-left-color',
  'box-shadow',
  'text-shadow',
  'text-decoration-color',
  '-webkit-text-stroke-color',
  'list-style-image',
];

/** What a property gets when a colour of it cannot be read; the others are then transparent. */
export const SIN_COLOR: Readonly<Record<string, string>> = {
  color: 'rgb(0, 0, 0)',
  'background-image': 'none',
  'box-shadow': 'none',
  'text-shadow': 'none',
  'list-style-image': 'none',
};

/** Asks the browser for one colour; null when it does not know it either. */
export type Sonda = (texto: string) => string | null;

export interface Cambiado {
  valor: string;
  cambios: number;
  /** The functions that nobody could read. */
  fallos: string[];
}

function cierre(valor: string, desde: number): number {
  let hondo = 0;
  for (let i = desde; i < valor.length; i++) {
    if (valor[i] === '(') hondo++;
    else if (valor[i] === ')' && --hondo === 0) return i;
  }
  return -1;
}

function pregunta(sonda: Sonda | undefined, texto: string): string | null {
  try {
    return sonda?.(texto) ?? null;
  } catch {
    return null;
  }
}

function enRgb(texto: string, sonda?: Sonda): string | null {
  const leido = colorCssARgb(texto);
  if (leido && !leido.fuera) return rgbTexto(leido);
  // the browser shows a colour outside sRGB otherwise than clipped
  return pregunta(sonda, texto) ?? (leido && rgbTexto(leido));
}

/** A computed value with each of its newer colours as `rgb()`. */
export function cambiaColoresCss(valor: string, sonda?: Sonda): Cambiado {
  const busca = new RegExp(RARO, 'gi');
  const fallos: string[] = [];
  let cambios = 0;
  let hecho = 0;
  let nuevo = '';
  for (let m = busca.exec(valor); m; m = busca.exec(valor)) {
    const fin = cierre(valor, m.index);
    if (fin < 0) {
      fallos.push(valor.slice(m.index));
      break;
    }
    const funcion = valor.slice(m.index, fin + 1);
    const rgb = enRgb(funcion, sonda);
    if (rgb === null) fallos.push(funcion);
    else cambios++;
    nuevo += valor.slice(hecho, m.index) + (rgb ?? funcion);
    hecho = fin + 1;
    busca.lastIndex = hecho;
  }
  return { valor: nuevo + valor.slice(hecho), cambios, fallos };
}
