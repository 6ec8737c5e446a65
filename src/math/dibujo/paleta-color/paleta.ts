import { hexDe, rgbDeHsl } from '../../../kits/color';

/** A colour "#rrggbb" and its name. */
export type Entrada = [color: string, nombre: string];

export const TONOS: readonly (readonly [nombre: string, grados: number])[] = [
  ['Rojo', 2],
  ['Naranja', 24],
  ['Ámbar', 40],
  ['Amarillo', 50],
  ['Lima', 82],
  ['Verde', 132],
  ['Esmeralda', 158],
  ['Cian', 188],
  ['Azul', 212],
  ['Índigo', 238],
  ['Violeta', 272],
  ['Rosa', 330],
];

/** Lightest first. Saturation is lower at both ends, where a full one would glare or turn to mud. */
export const NIVELES: readonly (readonly [palabra: string, luz: number, saturacion: number])[] = [
  ['muy claro', 86, 62],
  ['claro', 72, 68],
  ['', 55, 65],
  ['oscuro', 40, 62],
  ['muy oscuro', 26, 55],
];

export const GRISES: readonly (readonly [nombre: string, luz: number])[] = [
  ['Blanco', 100],
  ['Gris 5', 95],
  ['Gris 15', 85],
  ['Gris 30', 70],
  ['Gris 45', 55],
  ['Gris 60', 40],
  ['Gris 72', 28],
  ['Gris 82', 18],
  ['Gris 92', 8],
  ['Negro', 0],
];

/** Hue in degrees, saturation and lightness in per cent. */
export const hslHex = (h: number, s: number, l: number): string => hexDe(rgbDeHsl(h, s, l));

/** One row for each level, one entry for each hue. */
export const tonos = (): Entrada[][] =>
  NIVELES.map(([palabra, luz, saturacion]) =>
    TONOS.map(([nombre, grados]) => [hslHex(grados, saturacion, luz), palabra ? `${nombre} ${palabra}` : nombre]),
  );

export const grises = (): Entrada[][] => [GRISES.map(([nombre, luz]) => [hslHex(0, 0, luz), nombre])];
