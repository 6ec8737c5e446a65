/*
 * Draws the small pictures for the border menus on a grid of 20 by 20 units. Each one picks
 * segments from a shared set, gives them a strong or a faint stroke and wraps them in one drawing.
 * The strokes use the colour of the surrounding text, so the pictures follow the theme.
 */
import { svg } from '../../kits/dom';
import type { Diagonal } from '../../math/textos/tabla-rejilla';

type Recta = readonly [x1: number, y1: number, x2: number, y2: number];

/**
 * The sides lie 2 units inside the drawing, so a stroke of width 2 is not cut off at the edge.
 */
const LINEAS: Record<string, Recta> = {
  T: [2, 2, 18, 2],
  R: [18, 2, 18, 18],
  B: [2, 18, 18, 18],
  L: [2, 2, 2, 18],
  H: [2, 10, 18, 10],
  V: [10, 2, 10, 18],
};

interface Trazo {
  ancho: number;
  opacidad?: number;
  trazos?: string;
}

const FUERTE: Trazo = { ancho: 2 };
const TENUE: Trazo = { ancho: 0.6, opacidad: 0.5, trazos: '1.5 1.5' };

const raya = ([x1, y1, x2, y2]: Recta, { ancho, opacidad, trazos }: Trazo): SVGElement =>
  svg('line', { x1, y1, x2, y2, 'stroke-width': ancho, opacity: opacidad, 'stroke-dasharray': trazos });

const dibujo = (...rayas: SVGElement[]): SVGElement =>
  svg(
    'svg',
    { viewBox: '0 0 20 20', width: 18, height: 18, fill: 'none', stroke: 'currentColor', 'aria-hidden': 'true' },
    rayas,
  );

/** The lines that a preset of borders draws; `clave` names them by their letters. */
export function icono(clave: string): SVGElement {
  // Goes before the search by letters, which would find L, B and R in this word and draw three
  // sides.
  if (clave === 'LIBRO') {
    const reglas = [
      [3, 2.2],
      [8, 1.2],
      [17, 2.2],
    ] as const;
    return dibujo(...reglas.map(([y, ancho]) => raya([2, y, 18, y], { ancho })));
  }
  // With the key TB the top and the bottom come out strong and the other four lines faint.
  return dibujo(...Object.entries(LINEAS).map(([letra, r]) => raya(r, clave.includes(letra) ? FUERTE : TENUE)));
}

export function iconoDiagonal(dir: Diagonal): SVGElement {
  const lados = ['T', 'R', 'B', 'L'].map((letra) => raya(LINEAS[letra]!, TENUE));
  // The y axis points down, so 3,3 to 17,17 falls from the top left corner and the other one rises
  // from the bottom left.
  return dibujo(...lados, raya(dir === 'db' ? [3, 3, 17, 17] : [3, 17, 17, 3], FUERTE));
}

export const iconoGuias = (): SVGElement =>
  dibujo(...Object.values(LINEAS).map((r) => raya(r, { ancho: 1.2, trazos: '1.6 1.6' })));
