/** How much of a code may be unreadable: about 7, 15, 25 and 30 %. */
export type NivelQR = 'L' | 'M' | 'Q' | 'H';

export const VERSION_MAXIMA = 40;

/** Codewords of correction in each block, from version 1 on. */
const POR_BLOQUE: Record<NivelQR, readonly number[]> = {
  L: [
    7, 10, 15, 20, 26, 18, 20, 24, 30, 18, 20, 24, 26, 30, 22, 24, 28, 30, 28, 28, 28, 28, 30, 30, 26, 28, 30, 30, 30,
    30, 30, 30, 30, 30, 30, 30, 30, 30, 30, 30,
  ],
  M: [
    10, 16, 26, 18, 24, 16, 18, 22, 22, 26, 30, 22, 22, 24, 24, 28, 28, 26, 26, 26, 26, 28, 28, 28, 28, 28, 28, 28, 28,
    28, 28, 28, 28, 28, 28, 28, 28, 28, 28, 28,
  ],
  Q: [
    13, 22, 18, 26, 18, 24, 18, 22, 20, 24, 28, 26, 24, 20, 30, 24, 28, 28, 26, 30, 28, 30, 30, 30, 30, 28, 30, 30, 30,
    30, 30, 30, 30, 30, 30, 30, 30, 30, 30, 30,
  ],
  H: [
    17, 28, 22, 16, 22, 28, 26, 26, 24, 28, 24, 28, 22, 24, 24, 30, 28, 28, 26, 28, 30, 24, 30, 30, 30, 30, 30, 30, 30,
    30, 30, 30, 30, 30, 30, 30, 30, 30, 30, 30,
  ],
};

/** Blocks that the data are cut into, from version 1 on. */
const BLOQUES: Record<NivelQR, readonly number[]> = {
  L: [
    1, 1, 1, 1, 1, 2, 2, 2, 2, 4, 4, 4, 4, 4, 6, 6, 6, 6, 7, 8, 8, 9, 9, 10, 12, 12, 12, 13, 14, 15, 16, 17, 18, 19, 19,
    20, 21, 22, 24, 25,
  ],
  M: [
    1, 1, 1, 2, 2, 4, 4, 4, 5, 5, 5, 8, 9, 9, 10, 10, 11, 13, 14, 16, 17, 17, 18, 20, 21, 23, 25, 26, 28, 29, 31, 33,
    35, 37, 38, 40, 43, 45, 47, 49,
  ],
  Q: [
    1, 1, 2, 2, 4, 4, 6, 6, 8, 8, 8, 10, 12, 16, 12, 17, 16, 18, 21, 20, 23, 23, 25, 27, 29, 34, 34, 35, 38, 40, 43, 45,
    48, 51, 53, 56, 59, 62, 65, 68,
  ],
  H: [
    1, 1, 2, 4, 4, 4, 5, 6, 8, 8, 11, 11, 16, 16, 18, 16, 19, 21, 25, 25, 25, 34, 30, 32, 35, 37, 40, 42, 45, 48, 51,
    54, 57, 60, 63, 66, 70, 74, 77, 81,
  ],
};

export interface Reparto {
  /** Codewords of data in the whole symbol. */
  datos: number;
  bloques: number;
  /** Codewords of correction in each block. */
  correccion: number;
}

const alineaciones = (version: number): number => (version === 1 ? 0 : Math.floor(version / 7) + 2);

/** Modules that no fixed pattern takes. */
function libres(version: number): number {
  const todos = (16 * version + 128) * version + 64;
  const n = alineaciones(version);
  return n === 0 ? todos : todos - ((25 * n - 10) * n - 55) - (version >= 7 ? 36 : 0);
}

export function reparto(version: number, nivel: NivelQR): Reparto {
  const correccion = POR_BLOQUE[nivel][version - 1]!;
  const bloques = BLOQUES[nivel][version - 1]!;
  return { datos: Math.floor(libres(version) / 8) - correccion * bloques, bloques, correccion };
}

export const ladoDe = (version: number): number => 4 * version + 17;

/** Rows, and columns, on which the alignment patterns have their centres. */
export function centros(version: number): number[] {
  const n = alineaciones(version);
  if (n === 0) return [];
  const paso = version === 32 ? 26 : 2 * Math.ceil((4 * version + 4) / (2 * n - 2));
  const ultimo = ladoDe(version) - 7;
  return [6, ...Array.from({ length: n - 1 }, (_, i) => ultimo - paso * (n - 2 - i))];
}
