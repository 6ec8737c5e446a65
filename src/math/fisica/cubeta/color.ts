/*
 * Paints two fields of the same grid into RGBA rasters: the height as lit water, the mean
 * intensity as flat colour. Each painter builds its colour table on first use and keeps it in the
 * module, so later frames only look colours up. The caller provides the raster, which is
 * overwritten and returned.
 */
import type { RejillaCubeta } from './tipos';

/**
 * Stops must be listed by rising value, because the search takes the first one that reaches v.
 */
type Parada = readonly [valor: number, r: number, g: number, b: number];

/** Violet troughs and golden crests; what stands still is dark. */
export const PAL_AGUA: readonly Parada[] = [
  [-1.3, 26, 4, 44],
  [-0.7, 88, 18, 120],
  [-0.2, 40, 14, 56],
  [0.2, 64, 38, 22],
  [0.7, 214, 140, 32],
  [1.3, 255, 246, 214],
];

export const PAL_INT: readonly Parada[] = [
  [0, 0, 0, 4],
  [0.2, 40, 11, 84],
  [0.4, 120, 28, 109],
  [0.6, 199, 60, 76],
  [0.8, 247, 137, 21],
  [1, 252, 255, 164],
];

/** A palette as n colours from one value to another, three bytes each. */
export function tablaColor(paleta: readonly Parada[], n: number, v0: number, v1: number): Uint8ClampedArray {
  const tabla = new Uint8ClampedArray(3 * n);
  for (let i = 0; i < n; i++) {
    // Both ends are included, so n must be at least 2.
    const v = v0 + ((v1 - v0) * i) / (n - 1);
    // Skipping stop 0 guarantees a stop before the one found. Past the last stop the search gives
    // −1, and the final pair is used.
    const hasta = paleta.findIndex((p, j) => j > 0 && v <= p[0]);
    const [a, b] = paleta.slice(hasta < 0 ? -2 : hasta - 1) as [Parada, Parada];
    const x = Math.min(1, Math.max(0, (v - a[0]) / (b[0] - a[0])));
    // Eases in and out, so the colour has no kink at a stop: x = 0.25 gives 0.156.
    const f = x * x * (3 - 2 * x);
    for (const c of [1, 2, 3] as const) tabla[3 * i + c - 1] = a[c] + (b[c] - a[c]) * f;
  }
  return tabla;
}

let agua: Uint8ClampedArray | undefined;
let luz: Uint8ClampedArray | undefined;

const unitario = (x: number, y: number, z: number): readonly [number, number, number] => {
  const n = Math.hypot(x, y, z);
  return [x / n, y / n, z / n];
};
/** Light from the upper left, and halfway from it to the eye above. */
const [LX, LY, LZ] = unitario(-0.46, -0.52, 0.72);
/**
 * The eye looks straight down, (0, 0, 1); adding it to the light and normalising gives the
 * direction of strongest glint.
 */
const [HX, HY, HZ] = unitario(LX, LY, LZ + 1);
const PENDIENTE = 1.4;
const CAUSTICAS = 0.5;

/** The field as a lit surface of water, into a raster of four bytes a cell. */
export function pintaAgua({ gx, gy }: RejillaCubeta, E: Float32Array, rgba: Uint8ClampedArray): Uint8ClampedArray {
  const tabla = (agua ??= tablaColor(PAL_AGUA, 512, -1.3, 1.3));
  for (let j = 0, c = 0; j < gy; j++) {
    // At a border the missing neighbour is replaced by the cell itself, which keeps reads inside
    // the grid.
    const arriba = j ? -gx : 0;
    const abajo = j < gy - 1 ? gx : 0;
    for (let i = 0; i < gx; i++, c++) {
      const e = E[c]!;
      const der = E[i < gx - 1 ? c + 1 : c]!;
      const izq = E[i ? c - 1 : c]!;
      const aba = E[c + abajo]!;
      const arr = E[c + arriba]!;
      const sx = (der - izq) * 0.5 * PENDIENTE;
      const sy = (aba - arr) * 0.5 * PENDIENTE;
      // Normalises the surface normal (−sx, −sy, 1), used by both products below.
      const nn = 1 / Math.sqrt(1 + sx * sx + sy * sy);
      const difusa = Math.max(0, (LZ - sx * LX - sy * LY) * nn);
      const brillo = Math.max(0, (HZ - sx * HX - sy * HY) * nn);
      const b2 = brillo * brillo;
      const b4 = b2 * b2;
      const b8 = b4 * b4;
      const b16 = b8 * b8;
      // The 32nd power by repeated squaring, which narrows the glint to a small spot.
      const sp = b16 * b16;
      // Positive only where the cell stands above the mean of its four neighbours, so crests gain
      // light and troughs lose none.
      const caustica = Math.max(0, 4 * e - der - izq - aba - arr) * CAUSTICAS;
      // Maps −1.3…1.3 to entries of the 512-colour table, three bytes each: e = 0 gives entry 255,
      // offset 765. The limits hold higher waves at the end colours.
      const li = 3 * Math.min(511, Math.max(0, Math.trunc((e + 1.3) * 196.2)));
      const sombra = 0.3 + 0.95 * difusa;
      const o = 4 * c;
      // Sums above 255 are clamped by the array itself.
      rgba[o] = tabla[li]! * sombra + 205 * sp + 255 * caustica;
      rgba[o + 1] = tabla[li + 1]! * sombra + 196 * sp + 205 * caustica;
      rgba[o + 2] = tabla[li + 2]! * sombra + 180 * sp + 120 * caustica;
      rgba[o + 3] = 255;
    }
  }
  return rgba;
}

/** The mean intensity, flat. */
export function pintaIntensidad(_: RejillaCubeta, I: Float32Array, rgba: Uint8ClampedArray): Uint8ClampedArray {
  const tabla = (luz ??= tablaColor(PAL_INT, 256, 0, 1));
  // The brightest cell sets the scale, up to 1.2, so one strong peak cannot darken the rest; a
  // field of zeros divides by 1.
  const tope =
    Math.min(
      I.reduce((m, v) => Math.max(m, v), 0),
      1.2,
    ) || 1;
  for (let c = 0; c < I.length; c++) {
    // The exponent lifts dim areas: a quarter of the top reaches entry 110, not 63.
    const li = 3 * Math.trunc(Math.min(1, I[c]! / tope) ** 0.6 * 255);
    const o = 4 * c;
    rgba[o] = tabla[li]!;
    rgba[o + 1] = tabla[li + 1]!;
    rgba[o + 2] = tabla[li + 2]!;
    rgba[o + 3] = 255;
  }
  return rgba;
}
