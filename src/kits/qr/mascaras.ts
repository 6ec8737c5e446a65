import type { Simbolo } from './datos';

/** Where each mask turns a module of data round; i is its row, j its column. */
export const MASCARAS: readonly ((i: number, j: number) => boolean)[] = [
  (i, j) => (i + j) % 2 === 0,
  (i) => i % 2 === 0,
  (_, j) => j % 3 === 0,
  (i, j) => (i + j) % 3 === 0,
  (i, j) => ((i >> 1) + Math.floor(j / 3)) % 2 === 0,
  (i, j) => ((i * j) % 2) + ((i * j) % 3) === 0,
  (i, j) => (((i * j) % 2) + ((i * j) % 3)) % 2 === 0,
  (i, j) => (((i + j) % 2) + ((i * j) % 3)) % 2 === 0,
];

export function enmascara({ n, celdas, fijas }: Simbolo, mascara: number): void {
  const vuelve = MASCARAS[mascara]!;
  for (let i = 0, k = 0; i < n; i++) {
    for (let j = 0; j < n; j++, k++) if (!fijas[k] && vuelve(i, j)) celdas[k]! ^= 1;
  }
}

const BUSCADOR_TRAS_CLARAS = 0b0000_1011101;
const BUSCADOR_ANTE_CLARAS = 0b1011101_0000;

/** One row or column: runs of a colour, and what a reader could take for a finder. */
function penalizaLinea(celdas: Uint8Array, n: number, desde: number, paso: number): number {
  let puntos = 0;
  let tramo = 0;
  let antes = -1;
  let vistas = 0;
  for (let k = 0, en = desde; k < n; k++, en += paso) {
    const celda = celdas[en]!;
    tramo = celda === antes ? tramo + 1 : 1;
    antes = celda;
    // a run of five counts 3, each further module one more
    if (tramo >= 5) puntos += tramo === 5 ? 3 : 1;
    vistas = ((vistas << 1) | celda) & 0x7fff;
    if (k < 10) continue;
    const once = vistas & 0x7ff;
    // with light modules on both sides it counted when its last one was seen
    const yaContado = k >= 14 && vistas === BUSCADOR_ANTE_CLARAS;
    if (once === BUSCADOR_TRAS_CLARAS || (once === BUSCADOR_ANTE_CLARAS && !yaContado)) puntos += 40;
  }
  return puntos;
}

/** How hard a symbol is to read: the less the better. */
export function penaliza({ n, celdas }: Pick<Simbolo, 'n' | 'celdas'>): number {
  let puntos = 0;
  let oscuras = 0;
  for (let i = 0; i < n; i++) {
    puntos += penalizaLinea(celdas, n, i * n, 1) + penalizaLinea(celdas, n, i, n);
    for (let k = i * n; k < (i + 1) * n; k++) {
      const celda = celdas[k]!;
      oscuras += celda;
      const cuadro = i > 0 && k > i * n;
      if (cuadro && celda === celdas[k - 1] && celda === celdas[k - n] && celda === celdas[k - n - 1]) puntos += 3;
    }
  }
  return puntos + 10 * Math.floor(Math.abs((100 * oscuras) / (n * n) - 50) / 5);
}
