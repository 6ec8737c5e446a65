import { hexDe, luminancia as luz, razon, rgbaDe, rgbDeHsl } from '../../../kits/color';
import { normalizaHex } from '../../dibujo/paleta-color';
import { MINIMO } from './tablas';

/** A colour as "#rrggbb", or null. */
export const hex6 = (v: unknown): string | null => (typeof v === 'string' ? normalizaHex(v) : null);

const canales = (c: string): [number, number, number] => {
  const [r, g, b] = rgbaDe(c) ?? [0, 0, 0];
  return [r, g, b];
};

/** So much of the first colour, from 0 to 1, and the rest of the second. */
export function mezcla(a: string, b: string, t: number): string {
  const [de, con] = [canales(a), canales(b)];
  return hexDe(de.map((v, i) => t * v + (1 - t) * con[i]!));
}

export const luminancia = (c: string): number => luz(c) ?? 0;
export const contraste = (a: string, b: string): number => razon(a, b);
export const hsl = (h: number, s: number, l: number): string => hexDe(rgbDeHsl(h, s, l));

/** The hue in degrees; 0 for a grey. */
export function tono(c: string): number {
  const [r, g, b] = canales(c);
  const max = Math.max(r, g, b);
  const croma = max - Math.min(r, g, b);
  if (croma === 0) return 0;
  if (max === r) return (60 * ((g - b) / croma) + 360) % 360;
  return max === g ? 60 * ((b - r) / croma + 2) : 60 * ((r - g) / croma + 4);
}

/** The colour as browsers of every age read it with an opacity. */
export const rgba = (c: string, alfa: number): string => `rgba(${canales(c).join(', ')}, ${alfa})`;

export interface Legible {
  color: string;
  ajustado: boolean;
  contraste: number;
}

export const TINTA = '#1b2330';

/** The wished letter colour, moved towards black or white until it can be read on every ground. */
export function legible(pref: unknown, fondos: readonly unknown[]): Legible {
  const color = hex6(pref) ?? TINTA;
  const grounds = fondos.flatMap((f) => hex6(f) ?? []);
  const peor = (c: string): number => Math.min(21, ...grounds.map((f) => contraste(c, f)));
  if (peor(color) >= MINIMO || grounds.length === 0) return { color, ajustado: false, contraste: peor(color) };
  const meta = peor('#000000') >= peor('#ffffff') ? '#000000' : '#ffffff';
  for (let t = 1; t <= 10; t++) {
    const prueba = mezcla(meta, color, t / 10);
    if (peor(prueba) >= MINIMO) return { color: prueba, ajustado: true, contraste: peor(prueba) };
  }
  return { color: meta, ajustado: true, contraste: peor(meta) };
}
