import { type Rgba, rgbaDe } from '../../../kits/color';

const N = '[\\d.]+';
const JUNTA = '\\s*,?\\s*';
const ALFA = `\\s*(?:[,/]\\s*${N}%?\\s*)?`;

/**
 * The colours that may stand in saved text: theme colours, codes and what browsers write in their place. Letters count
 * as they are. The length is bounded first, since a long row of digits could be split in countless ways.
 */
export const RE_COLOR = new RegExp(
  `^(?=.{1,60}$)(?:${[
    'var\\(--[a-z0-9-]{1,24}\\)',
    '#(?:[0-9a-fA-F]{3,4}|[0-9a-fA-F]{6}|[0-9a-fA-F]{8})',
    `rgba?\\(\\s*${N}${JUNTA}${N}%?${JUNTA}${N}%?${ALFA}\\)`,
    `hsla?\\(\\s*${N}(?:deg)?${JUNTA}${N}%${JUNTA}${N}%${ALFA}\\)`,
    'transparent',
    'currentColor',
  ].join('|')})$`,
);

/** What the user typed as "#rrggbb"; null when it is no code of three or six digits. */
export function normalizaHex(texto: unknown): string | null {
  const cifras = /^#?([0-9a-f]{3}|[0-9a-f]{6})$/i.exec(String(texto ?? '').trim())?.[1]?.toLowerCase();
  return cifras ? `#${cifras.length === 3 ? cifras.replace(/./g, '$&$&') : cifras}` : null;
}

const RE_CANALES = /^rgba?\(\s*[\d.]+\s*[\s,]\s*[\d.]+\s*[\s,]\s*[\d.]+\s*[),/]/i;

/** A code, typed or not, or the form that browsers write; null for anything else, which follows the theme or means nothing. */
export function concreto(color: string): Rgba | null {
  const hex = normalizaHex(color);
  return hex || RE_CANALES.test(color) ? rgbaDe(hex ?? color) : null;
}

/** The three channels of a concrete colour. */
export function rgbDe(color: string): [number, number, number] | null {
  const rgba = concreto(color);
  return rgba && [rgba[0], rgba[1], rgba[2]];
}
