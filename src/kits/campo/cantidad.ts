import { esSustancia, sinNombresDe } from '../sustancias';
import { UNIDADES_DE_LETRA } from '../unidades-de-letra';
import { esUnidad, tieneValor } from './sabidas';

/**
 * What a quantity is, for whoever has to know it while somebody types: a number in any form (2,5, 10^-3, ½, one in
 * parentheses), and behind it units in any form: typed or chosen, with powers, products and strokes, °C, kΩ.
 */
export interface Final {
  /** The units in which the piece ends, «m^2» with its power. */
  unidades: readonly Unidad[];
  /** What stands right before them. */
  antes: 'nada' | 'numero' | 'nombre';
}

export interface Unidad {
  /** As the table of units reads it. */
  texto: string;
  /** Typed in letters that have a value on the sheet. */
  conValor: boolean;
}

/** Chosen from the list: a unit whatever its letters mean elsewhere. */
const ELEGIDA = '!';

const PASOS: readonly [RegExp, string | ((...partes: string[]) => string)][] = [
  // «1,19 g/cm³·37 %» measures what it did without its part
  [/\\(?:cdot|times)\s*(?:\d|\{,\}|\.)+(?:\\,)*\\%/g, ' '],
  [/\{,\}/g, '.'],
  [/\\degree\s*/g, ' °'],
  [/\\Omega\s*/g, 'Ω'],
  [/\\mu\s*/g, 'μ'],
  [/\\mathrm\s*\{([^{}]*)\}/g, (_, dentro = '') => ` ${dentro.replace(/[\p{L}°]+/gu, `${ELEGIDA}$&`)}`],
  [/\\right\)\s*\^(?:\{-?\d+\}|\d)/g, ' '],
  [/\^\{([^{}]*)\}/g, '^$1 '],
  [/\\(?:[,;!]|(?:frac|left|right|cdot|times)(?![a-zA-Z]))/g, ' '],
  [/\\[a-zA-Z]+/g, ' ? '],
  [/[{}()/]/g, ' '],
];
const PIEZAS = /[\d.]+(?:\^-?\d+)?|!?[\p{L}°]+\d?(?:\^-?\d+)?|\S/gu;
const UNIDAD = /^(!?)([\p{L}°]+)(?:\^?(-?\d+))?$/u;

/** «N», «km», «°C»; of the units with one letter, those that few mean as a name. */
const pareceUnidad = (letras: string): boolean =>
  /^[a-zA-Z]$/.test(letras) ? UNIDADES_DE_LETRA.has(letras) : esUnidad(letras);

function unidadDe(pieza: string): Unidad | null {
  const [, elegida, letras = '', potencia] = UNIDAD.exec(pieza) ?? [];
  if (!letras || !(elegida ? esUnidad(letras) : pareceUnidad(letras))) return null;
  return { texto: potencia ? `${letras}^${potencia}` : letras, conValor: !elegida && tieneValor(letras) };
}

/** How a piece of a formula ends, in LaTeX. */
export function finalDe(latex: string): Final {
  const medido = sinNombresDe(latex, (nombre) => esSustancia(nombre, !tieneValor(nombre)));
  const piezas = PASOS.reduce((t, [re, por]) => t.replace(re, por as string), medido).match(PIEZAS) ?? [];
  const unidades: Unidad[] = [];
  for (let pieza = piezas.pop(); pieza; pieza = piezas.pop()) {
    const unidad = unidadDe(pieza);
    if (!unidad) return { unidades, antes: /^[\d.]/.test(pieza) ? 'numero' : 'nombre' };
    unidades.unshift(unidad);
  }
  return { unidades, antes: 'nada' };
}

/** «30 m³», «6·10³ J», «(80 °C − 20 °C)», by its last value. */
export const esCantidad = ({ unidades, antes }: Final): boolean => unidades.length > 0 && antes === 'numero';

/** The figures of a number, with its comma. */
const CIFRA = String.raw`\d|\.|\{,\}`;
export const CIFRAS = `(?:${CIFRA})+`;
const DE_DIEZ = String.raw`10\^(?:\d|\{-?\d+\})`;
const FRACCION = String.raw`\\frac(?:\d\d|\{\d+\}\{\d+\})`;
const ENCERRADO = String.raw`\\left\((?:${CIFRA}|${FRACCION}|[+-]|\\cdot\s*)+\\right\)`;
const NUMERO = new RegExp(
  `^(?:${CIFRAS}(?:\\\\(?:cdot|times)\\s*${DE_DIEZ}|\\^[23])?|${DE_DIEZ}|(?:${CIFRAS})?${FRACCION}|${ENCERRADO})$`,
);

/** A number alone: in figures, with its power of ten, 1,75², ½, (2 + ½). */
export const esNumero = (latex: string): boolean => NUMERO.test(latex);
