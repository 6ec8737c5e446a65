import { hexDe, rgbaDe } from './lee';

/** Relative luminance, from 0 (black) to 1 (white), as accessibility rules define it; null when it cannot be read. */
export function luminancia(color: string): number | null {
  const rgba = rgbaDe(color);
  if (!rgba) return null;
  const [r, g, b] = rgba.slice(0, 3).map((c) => {
    const v = c / 255;
    return v <= 0.03928 ? v / 12.92 : ((v + 0.055) / 1.055) ** 2.4;
  }) as [number, number, number];
  return 0.2126 * r + 0.7152 * g + 0.0722 * b;
}

/** How well two colours are told apart, from 1 to 21; 0 when one cannot be read. */
export function razon(a: string, b: string): number {
  const [la, lb] = [luminancia(a), luminancia(b)];
  return la === null || lb === null ? 0 : (Math.max(la, lb) + 0.05) / (Math.min(la, lb) + 0.05);
}

/** The colour with so much opacity (0 to 1), in the place of its own. One that cannot be read comes back as it is. */
export function hexA(color: string, alfa: number): string {
  const rgba = rgbaDe(color);
  return rgba ? hexDe([rgba[0], rgba[1], rgba[2], alfa]) : color;
}
