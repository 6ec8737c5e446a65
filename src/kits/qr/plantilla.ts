import { type Simbolo, vacio } from './datos';
import { centros, type NivelQR } from './tablas';

function pon({ n, celdas, fijas }: Simbolo, i: number, j: number, oscura: boolean | number): void {
  celdas[i * n + j] = oscura ? 1 : 0;
  fijas[i * n + j] = 1;
}

/** Rings round a centre, dark but for one; what falls off the symbol is left out. */
function anillos(s: Simbolo, ci: number, cj: number, radio: number, claros: readonly number[]): void {
  for (let i = Math.max(0, ci - radio); i <= Math.min(s.n - 1, ci + radio); i++) {
    for (let j = Math.max(0, cj - radio); j <= Math.min(s.n - 1, cj + radio); j++) {
      pon(s, i, j, !claros.includes(Math.max(Math.abs(i - ci), Math.abs(j - cj))));
    }
  }
}

/** What the error correcting code of the two notes adds behind a value. */
function conResto(valor: number, divisor: number, bits: number): number {
  let resto = valor;
  for (let i = 0; i < bits; i++) resto = (resto << 1) ^ ((resto >> (bits - 1)) * divisor);
  return (valor << bits) | resto;
}

function ponVersion(s: Simbolo, version: number): void {
  if (version < 7) return;
  const bits = conResto(version, 0x1f25, 12);
  for (let k = 0; k < 18; k++) {
    const [lejos, cerca] = [s.n - 11 + (k % 3), Math.floor(k / 3)];
    pon(s, lejos, cerca, (bits >> k) & 1);
    pon(s, cerca, lejos, (bits >> k) & 1);
  }
}

const BITS_NIVEL: Record<NivelQR, number> = { L: 1, M: 0, Q: 3, H: 2 };

/** Writes level and mask, twice, and the module that is always dark. */
export function ponFormato(s: Simbolo, nivel: NivelQR, mascara: number): void {
  const bits = conResto((BITS_NIVEL[nivel] << 3) | mascara, 0x537, 10) ^ 0x5412;
  for (let k = 0; k < 15; k++) {
    const bit = (bits >> k) & 1;
    // round the first finder, past the timing patterns; then beside the other two
    if (k < 8) pon(s, k < 6 ? k : k + 1, 8, bit);
    else pon(s, 8, k === 8 ? 7 : 14 - k, bit);
    if (k < 8) pon(s, 8, s.n - 1 - k, bit);
    else pon(s, s.n - 15 + k, 8, bit);
  }
  pon(s, s.n - 8, 8, 1);
}

/** A symbol with all its fixed patterns. The places of level and mask are kept free. */
export function plantilla(version: number): Simbolo {
  const s = vacio(version);
  for (const [i, j] of [
    [3, 3],
    [3, s.n - 4],
    [s.n - 4, 3],
  ] as const) {
    anillos(s, i, j, 4, [2, 4]);
  }
  const ejes = centros(version);
  for (const i of ejes) for (const j of ejes) if (!s.fijas[i * s.n + j]) anillos(s, i, j, 2, [1]);
  for (let k = 8; k < s.n - 8; k++) {
    pon(s, 6, k, k % 2 === 0);
    pon(s, k, 6, k % 2 === 0);
  }
  ponVersion(s, version);
  ponFormato(s, 'M', 0);
  return s;
}

/** Places the codewords in pairs of columns, from the right, up and down by turns. */
export function ponDatos(s: Simbolo, datos: Uint8Array): void {
  let bit = 0;
  let sube = true;
  for (let derecha = s.n - 1; derecha > 0; derecha -= 2, sube = !sube) {
    if (derecha === 6) derecha = 5;
    for (let k = 0; k < s.n; k++) {
      const i = sube ? s.n - 1 - k : k;
      for (const j of [derecha, derecha - 1]) {
        const donde = i * s.n + j;
        if (s.fijas[donde]) continue;
        s.celdas[donde] = ((datos[bit >> 3] ?? 0) >> (7 - (bit & 7))) & 1;
        bit++;
      }
    }
  }
}
