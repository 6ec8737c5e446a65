/*
 * Places the corners of regular polygons, stars and gears on the ellipse that fills a dragged box,
 * and gives polygons their names and measures. The builders first bound the count and turn the
 * drag into a box, then place points by angle and by distance from the middle. Nothing is kept
 * between calls.
 */
import type { P2 } from '../../../kits/plano/tipos';
import { type CajaArrastre, caja, GRADO } from './caja';

/**
 * Cuts off decimals, then holds the count in range; NaN and 0 become the minimum. With limits 3
 * and 60, 4.9 gives 4 and 100 gives 60.
 */
const cuenta = (n: number, min: number, max: number): number => Math.min(max, Math.max(min, Math.trunc(n) || min));

/** A point of the ellipse in the box, nearer to its middle by a factor; 0° is straight up. */
const enElipse = ({ cx, cy, w, h }: CajaArrastre, grados: number, k = 1): P2 => {
  // Since y grows downwards, taking off 90 puts 0° at the top, and growing angles run clockwise.
  const a = (grados - 90) * GRADO;
  return [cx + (w / 2) * k * Math.cos(a), cy + (h / 2) * k * Math.sin(a)];
};

type Arrastre = [x0: number, y0: number, x1: number, y1: number, regular?: boolean];

/**
 * `giro` is in radians and is turned into degrees before the corners are spaced. Four sides
 * without a turn stand at 0°, 90°, 180° and 270°: on a corner.
 */
export function poligonoRegular(n: number, ...resto: [...Arrastre, giro?: number]): P2[] {
  const [x0, y0, x1, y1, regular, giro = 0] = resto;
  const [lados, b] = [cuenta(n, 3, 60), caja(x0, y0, x1, y1, regular)];
  return Array.from({ length: lados }, (_, i) => enElipse(b, giro / GRADO + (360 * i) / lados));
}

export function estrella(puntas: number, ...resto: [...Arrastre, hundido?: number]): P2[] {
  const [x0, y0, x1, y1, regular, hundido = 0.42] = resto;
  const [n, b] = [cuenta(puntas, 3, 30), caja(x0, y0, x1, y1, regular)];
  const dentro = Math.min(0.95, Math.max(0.05, hundido));
  // Even places are tips, odd ones hollows. Five tips make ten points 36° apart.
  return Array.from({ length: 2 * n }, (_, i) => enElipse(b, (180 * i) / n, i % 2 ? dentro : 1));
}

/** How deep the gaps of a gear reach. */
const PIE = 0.78;
/** A tooth: where its corners stand, as parts of its step, and how far out. */
const DIENTE: readonly P2[] = [
  [0, PIE],
  [0.15, 1],
  [0.45, 1],
  [0.6, PIE],
];

/**
 * Eight teeth have a step of 45°, so the first has its corners at 0°, 6.75°, 20.25° and 27°; the
 * gap runs on to 45°.
 */
export function engranaje(n: number, ...[x0, y0, x1, y1, regular]: Arrastre): P2[] {
  const [dientes, b] = [cuenta(n, 6, 40), caja(x0, y0, x1, y1, regular)];
  const paso = 360 / dientes;
  return Array.from({ length: dientes }, (_, i) => DIENTE.map(([a, k]) => enElipse(b, (i + a) * paso, k))).flat();
}

const NOMBRES: Record<number, string> = {
  3: 'Triángulo',
  4: 'Cuadrado',
  5: 'Pentágono',
  6: 'Hexágono',
  7: 'Heptágono',
  8: 'Octógono',
  9: 'Eneágono',
  10: 'Decágono',
  11: 'Endecágono',
  12: 'Dodecágono',
  13: 'Tridecágono',
  14: 'Tetradecágono',
  15: 'Pentadecágono',
  16: 'Hexadecágono',
  17: 'Heptadecágono',
  18: 'Octadecágono',
  19: 'Eneadecágono',
  20: 'Icoságono',
  30: 'Triacontágono',
  40: 'Tetracontágono',
  50: 'Pentacontágono',
  60: 'Hexacontágono',
};

export const nombrePoligono = (lados: number): string => NOMBRES[lados] ?? `Polígono de ${lados} lados`;

export interface MedidasPoligono {
  interior: number;
  central: number;
  sumaInteriores: number;
  lado: number;
  apotema: number;
  diagonales: number;
  perimetro: number;
  area: number;
}

/** Angles in degrees; lengths for the circle of radius R through the corners. */
export function medidasPoligono(lados: number, radio: number): MedidasPoligono {
  // A radius of 0 or NaN counts as 1. Six sides and radius 1 give a side of 1, 9 diagonals and an
  // area of about 2.598.
  const [n, R] = [Math.max(3, Math.trunc(lados) || 3), radio || 1];
  const lado = 2 * R * Math.sin(Math.PI / n);
  return {
    interior: (180 * (n - 2)) / n,
    central: 360 / n,
    sumaInteriores: 180 * (n - 2),
    lado,
    apotema: R * Math.cos(Math.PI / n),
    diagonales: (n * (n - 3)) / 2,
    perimetro: n * lado,
    area: (n / 2) * R ** 2 * Math.sin((2 * Math.PI) / n),
  };
}
