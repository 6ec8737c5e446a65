/*
 * Draws the small icons of the align and distribute buttons as SVG rectangles. Only the horizontal
 * versions are written out; the vertical ones come from swapping the axes of each rectangle.
 */
import type { Alineacion, Reparto } from '../../core/servicios';
import { svg } from '../../kits/dom';

type Rect = [x: number, y: number, w: number, h: number];

/**
 * Mirrors over the diagonal: [3, 7, 4, 10] becomes [7, 3, 10, 4].
 */
const gira = ([x, y, w, h]: Rect): Rect => [y, x, h, w];

/** Boxes and the thin lines that they are set against, on a grid of 24. */
function dibujo(cajas: Rect[], lineas: Rect[], girado: boolean): SVGSVGElement {
  const pieza = (opacidad: number) => (r: Rect) => {
    const [x, y, width, height] = girado ? gira(r) : r;
    // The corner radius is capped at half the shorter side, so thin lines get 0.75 and boxes 1.
    return svg('rect', { x, y, width, height, rx: Math.min(1, width / 2, height / 2), opacity: opacidad });
  };
  return svg(
    'svg',
    { viewBox: '0 0 24 24', width: 20, height: 20, fill: 'currentColor', 'aria-hidden': 'true' },
    cajas.map(pieza(0.55)),
    lineas.map(pieza(1)),
  );
}

/**
 * Centred on x: `linea(12)` covers 11.25 to 12.75.
 */
const linea = (x: number): Rect => [x - 0.75, 3, 1.5, 18];
/**
 * The boxes are 13 and 8 wide, so starts of 5 and 10 both end at 18.
 */
const pareja = (x1: number, x2: number): Rect[] => [
  [x1, 5.5, 13, 5],
  [x2, 13.5, 8, 5],
];
const ALINEAR: Record<string, [Rect[], Rect[]]> = {
  ini: [pareja(6, 6), [linea(3.5)]],
  centro: [pareja(5.5, 8), [linea(12)]],
  fin: [pareja(5, 10), [linea(20.5)]],
};
const PARTE: Record<Alineacion, [string, boolean]> = {
  left: ['ini', false],
  centerx: ['centro', false],
  right: ['fin', false],
  top: ['ini', true],
  centery: ['centro', true],
  bottom: ['fin', true],
};

export function iconoAlinear(clase: Alineacion): SVGSVGElement {
  const [parte, girado] = PARTE[clase];
  return dibujo(...ALINEAR[parte]!, girado);
}

const TRES: Rect[] = [
  [3, 7, 4, 10],
  [10, 7, 4, 10],
  [17, 7, 4, 10],
];
const HUECOS: Rect[] = [
  [7.5, 11.25, 2, 1.5],
  [14.5, 11.25, 2, 1.5],
];
/**
 * The lines fall on the starts, centres or ends of the three boxes: 3, 5 and 7 for the first.
 */
const REPARTIR: Record<Reparto, Rect[]> = {
  inicio: [linea(3), linea(10), linea(17)],
  centro: [linea(5), linea(12), linea(19)],
  espacio: HUECOS,
  fin: [linea(7), linea(14), linea(21)],
  fijo: [[7.5, 3, 2, 18]],
};

export const iconoRepartir = (eje: 'x' | 'y', modo: Reparto): SVGSVGElement =>
  dibujo(TRES, REPARTIR[modo], eje === 'y');
