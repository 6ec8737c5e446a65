import { SYMBOL } from '../wmf/letras';
import { avisa } from './avisos';
import type { Lectura } from './tipos';

/** Signs of the Wingdings font that people put in their texts. */
const WINGDINGS: ReadonlyMap<number, string> = new Map([
  [0x21, '✏'],
  [0x28, '☎'],
  [0x4a, '☺'],
  [0x4c, '☹'],
  [0x6c, '●'],
  [0x6e, '■'],
  [0x6f, '□'],
  [0x71, '❑'],
  [0x75, '◆'],
  [0x76, '❖'],
  [0x9f, '•'],
  [0xa1, '○'],
  [0xa7, '▪'],
  [0xa8, '◻'],
  [0xd8, '➢'],
  [0xdf, '←'],
  [0xe0, '→'],
  [0xe1, '↑'],
  [0xe2, '↓'],
  [0xe8, '➔'],
  [0xf3, '⇔'],
  [0xfb, '✗'],
  [0xfc, '✓'],
  [0xfd, '☒'],
  [0xfe, '☑'],
]);

/** Fonts of signs put them from here on. */
const BASE = 0xf000;

/** A character of a font of signs; «?» when nobody here knows it. */
export function signo(l: Lectura, fuente: string, codigo: number): string {
  const byte = codigo >= BASE ? codigo - BASE : codigo;
  const nombre = fuente.toLowerCase();
  const conocido = (nombre === 'symbol' ? SYMBOL : nombre === 'wingdings' ? WINGDINGS : undefined)?.get(byte);
  if (!conocido) avisa(l, 'simbolo');
  return conocido ?? '?';
}

/** Text whose font puts signs in a private range, which no other font shows. */
export const sinPrivados = (l: Lectura, texto: string, fuente: string): string =>
  texto.replace(/[\uf020-\uf0ff]/g, (c) => signo(l, fuente, c.charCodeAt(0)));
