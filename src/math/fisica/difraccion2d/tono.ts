const GAMMA = 2.2;
/** From how much light on a byte is reached: a power for each pixel would take longer than the picture. */
const LIMITES = Float64Array.from({ length: 257 }, (_, b) =>
  b === 0 ? 0 : b > 255 ? Number.POSITIVE_INFINITY : ((b - 0.5) / 255) ** GAMMA,
);
const PASOS = 4096;
const DESDE = Uint8Array.from({ length: PASOS + 1 }, (_, k) => Math.floor(255 * (k / PASOS) ** (1 / GAMMA) + 0.5));

/** Linear light from 0 to 1 as a byte. */
function byte(c: number): number {
  if (!(c > 0)) return 0;
  if (c >= 1) return 255;
  let b = DESDE[Math.floor(c * PASOS)]!;
  while (c >= LIMITES[b + 1]!) b++;
  return b;
}

/** Writes a pixel. Light beyond what a screen can show keeps its hue at first and then turns white. */
export function pinta(r: number, g: number, b: number, bytes: Uint8ClampedArray, en: number): void {
  const m = Math.max(r, g, b);
  const entre = Math.max(m, 1);
  const blanco = m > 1 ? (m - 1) / m : 0;
  bytes[en] = byte(r / entre + (1 - r / entre) * blanco);
  bytes[en + 1] = byte(g / entre + (1 - g / entre) * blanco);
  bytes[en + 2] = byte(b / entre + (1 - b / entre) * blanco);
  bytes[en + 3] = 255;
}

/** The displayed colour of linear light. */
export function tono(r: number, g: number, b: number): [number, number, number] {
  const uno = new Uint8ClampedArray(4);
  pinta(r, g, b, uno, 0);
  return [uno[0]!, uno[1]!, uno[2]!];
}
