import { hexDe, luminancia as luz, razon, rgbaDe, rgbDeHsl } from '../../../kits/color';

export const BLANCO = '#FFFFFF';
export const OSCURO = '#22262C';
export const NEGRO = '#000000';
const AZUL = '#3A6096';
/** Gold, coral and teal. */
export const FIESTA = ['#F2C14E', '#E76F51', '#2A9D8F'] as const;

/** Just above what accessibility rules ask of ordinary text. */
export const UMBRAL = 4.6;

const RE_HEX = /^#[0-9a-f]{6}$/i;

export const valida = (c: unknown): string => (typeof c === 'string' && RE_HEX.test(c) ? c.toUpperCase() : AZUL);

const canales = (c: string): number[] => rgbaDe(c)!.slice(0, 3);
const escribe = (rgb: readonly number[]): string => hexDe(rgb).toUpperCase();

/** `b` painted over `a` with so much opacity. */
export function mezcla(a: string, b: string, t: number): string {
  const otros = canales(b);
  return escribe(canales(a).map((v, k) => v + (otros[k]! - v) * t));
}

export const aclara = (c: string, t: number): string => mezcla(c, BLANCO, t);
export const oscurece = (c: string, t: number): string => mezcla(c, NEGRO, t);
export const profundo = (c: string): string => oscurece(c, 0.62);

/** The hue turned by some degrees, from red towards yellow and green. */
export function gira(c: string, grados: number): string {
  const [r, g, b] = canales(c).map((v) => v / 255) as [number, number, number];
  const max = Math.max(r, g, b);
  const croma = max - Math.min(r, g, b);
  if (croma === 0) return c;
  const sexto = max === r ? (g - b) / croma : max === g ? (b - r) / croma + 2 : (r - g) / croma + 4;
  const l = max - croma / 2;
  return escribe(rgbDeHsl(sexto * 60 + grados, (croma / (1 - Math.abs(2 * l - 1))) * 100, l * 100));
}

/** The second tone of designs with several; the other way an amber would turn lime green. */
export const vecino = (c: string): string => gira(c, -35);

export const luminancia = (c: string): number => luz(c) ?? 0;

/** How well two colours are told apart, from 1 to 21; 1 when one is no colour. */
export const contraste = (a: string, b: string): number => (RE_HEX.test(a) && RE_HEX.test(b) ? razon(a, b) : 1);

/** White letters would not be read on it. */
export const claro = (c: string): boolean => contraste(BLANCO, c) < UMBRAL;

/** The colour of light of a wavelength in nm, from 380 to `fin`, where the last red is gone. */
export function colorLambda(nm: number, fin = 750): string {
  const crudo =
    nm < 440
      ? [(440 - nm) / 60, 0, 1]
      : nm < 490
        ? [0, (nm - 440) / 50, 1]
        : nm < 510
          ? [0, 1, (510 - nm) / 20]
          : nm < 580
            ? [(nm - 510) / 70, 1, 0]
            : nm < 645
              ? [1, (645 - nm) / 65, 0]
              : [1, 0, 0];
  const fuerza = nm < 420 ? 0.3 + (0.7 * (nm - 380)) / 40 : nm > 700 ? 0.3 + (0.7 * (fin - nm)) / (fin - 700) : 1;
  return escribe(crudo.map((v) => (v > 0 ? 255 * (v * fuerza) ** 0.8 : 0)));
}
