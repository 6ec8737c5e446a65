/*
 * Converts colours, measures their contrast and lightens those that a dark paper would swallow.
 * `enTema` returns a colour untouched on light paper; otherwise `aclara` raises its lightness,
 * then its opacity, until `contraste` reaches the minimum. Results are kept in `hechos`.
 */
import { luminancia, razon, rgbaDe, rgbDeHsl } from '../../../kits/color';

/** Red, green and blue (0 to 255) as hue in degrees, saturation and lightness from 0 to 1. */
export function aHsl([r, g, b]: readonly number[]): [h: number, s: number, l: number] {
  const canales = [r!, g!, b!].map((c) => c / 255) as [number, number, number];
  const [max, min] = [Math.max(...canales), Math.min(...canales)];
  const [d, l] = [max - min, (max + min) / 2];
  if (d === 0) return [0, 0, l];
  const k = canales.indexOf(max);
  // Sectors start at 0°, 120° or 240° by the largest channel: [12, 200, 99] gives ((99 − 12) / 188
  // + 2) · 60 ≈ 147.8°. Magenta gives −60°, hence the turn added below.
  const h = ((canales[(k + 1) % 3]! - canales[(k + 2) % 3]!) / d + 2 * k) * 60;
  return [(h + 360) % 360, d / (1 - Math.abs(2 * l - 1)), l];
}

export const deHsl = (h: number, s: number, l: number): [number, number, number] =>
  rgbDeHsl(h, s * 100, l * 100).map(Math.round) as [number, number, number];

/**
 * An unreadable colour counts as light, so drawings keep their colours.
 */
export const esOscuro = (color: string): boolean => (luminancia(color) ?? 1) < 0.18;

const sobre = (c: readonly number[], fondo: readonly number[]): string => {
  const a = c[3] ?? 1;
  const [r, g, b] = [0, 1, 2].map((i) => Math.round(c[i]! * a + fondo[i]! * (1 - a)));
  return `rgb(${r}, ${g}, ${b})`;
};

/** From 1 to 21; a translucent colour lies over the other one. */
export function contraste(a: string, b: string): number {
  const [ca, cb] = [rgbaDe(a), rgbaDe(b)];
  return ca && cb ? razon(sobre(ca, cb), b) : 0;
}

const escribe = ([r, g, b]: readonly number[], a: number): string =>
  a < 0.999
    ? `rgba(${r}, ${g}, ${b}, ${Number(a.toFixed(3))})`
    : `#${[r, g, b].map((c) => c!.toString(16).padStart(2, '0')).join('')}`;

function aclara(color: string, fondo: string, minimo: number): string {
  const rgba = rgbaDe(color);
  if (!rgba || !rgbaDe(fondo) || contraste(color, fondo) >= minimo) return color;
  const [h, s, l0] = aHsl(rgba);
  let a = rgba[3];
  // Hue and saturation stay fixed. An opacity of 0.2 is tried at 0.2, 0.5 and 0.8; then white at
  // full opacity is the last resort.
  for (let vuelta = 0; vuelta < 3; vuelta++) {
    for (let l = l0; l <= 1.0001; l += 0.01) {
      const nuevo = escribe(deHsl(h, s, Math.min(1, l)), a);
      if (contraste(nuevo, fondo) >= minimo) return nuevo;
    }
    a = Math.min(1, a + 0.3);
  }
  return escribe([255, 255, 255], a);
}

const hechos = new Map<string, string>();

/** A drawing's colour as it reads on a paper: lighter on a dark one, itself on a light one. */
export function enTema(color: string, fondo: string, minimo = 4.5): string {
  if (!esOscuro(fondo)) return color;
  // Zero, negative or NaN minimums share the default's cache entry.
  const pedido = minimo > 0 ? minimo : 4.5;
  const clave = `${color}|${fondo}|${pedido}`;
  let nuevo = hechos.get(clave);
  if (nuevo === undefined) {
    nuevo = aclara(color, fondo, pedido);
    hechos.set(clave, nuevo);
  }
  return nuevo;
}
