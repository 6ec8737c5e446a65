import { SIGNOS } from '../symbol/tabla';

/** Pieces of tall brackets and others that a formula draws with the Symbol font, from each code on. */
const PIEZAS: readonly (readonly [desde: number, signos: string])[] = [
  [0x60, '‾'],
  [0xa0, '\u00a0'],
  [0xbd, '⏐⎯'],
  [0xe1, '\u3008'],
  [0xe6, '⎛⎜⎝⎡⎢⎣⎧⎨⎩⎪'],
  [0xf1, '\u3009'],
  [0xf4, '⎮'],
  [0xf6, '⎞⎟⎠⎤⎥⎦⎫⎬⎭'],
];

/** What the Symbol font draws for each byte. */
export const SYMBOL: ReadonlyMap<number, string> = new Map([
  ...[...SIGNOS].flatMap(([tecla, signo]): [number, string][] => (signo ? [[tecla.charCodeAt(0), signo]] : [])),
  ...PIEZAS.flatMap(([desde, signos]) => [...signos].map((signo, i): [number, string] => [desde + i, signo])),
]);

/** The further signs of equation programs. The others of this font are not known for sure. */
const MT_EXTRA: ReadonlyMap<number, string> = new Map([
  [0x22, '″'],
  [0x26, '∓'],
  [0x27, '′'],
  [0x2d, '−'],
  [0x2e, '.'],
  [0x30, '°'],
  [0x3c, '⊲'],
  [0x3d, '='],
  [0x3e, '⊳'],
  [0x4c, '⋯'],
  [0x4d, '⋮'],
  [0x4e, '⋱'],
  [0x4f, '⋰'],
  [0x51, '∷'],
  [0x68, 'ℏ'],
  [0x6c, 'ℓ'],
]);

/** Windows-1252 from 0x80 to 0x9F; a blank stands for itself. */
const WINDOWS = '€ ‚ƒ„…†‡ˆ‰Š‹Œ Ž  ‘’“”•–—˜™š›œ žŸ';

/** Character sets of a font that name a code page of their own. */
const PAGINAS: ReadonlyMap<number, string> = new Map([
  [161, 'windows-1253'],
  [162, 'windows-1254'],
  [204, 'windows-1251'],
  [238, 'windows-1250'],
]);

/** The character that a font draws for a byte. `juego`: the font's character set. */
export function letra(fuente: string | undefined, byte: number, problemas: string[], juego = 0): string {
  const suya = String.fromCharCode(byte);
  const nombre = fuente?.toLowerCase();
  if (nombre === 'symbol') return SYMBOL.get(byte) ?? suya;
  if (nombre === 'mt extra') {
    const signo = MT_EXTRA.get(byte);
    if (!signo) problemas.push(`un signo de la letra MT Extra (código ${byte})`);
    return signo ?? '?';
  }
  const pagina = PAGINAS.get(juego);
  if (pagina) return new TextDecoder(pagina).decode(Uint8Array.of(byte));
  const deWindows = byte >= 0x80 && byte < 0xa0 ? WINDOWS[byte - 0x80]! : ' ';
  return deWindows === ' ' ? suya : deWindows;
}
