import type { Lienzo } from '../tipos';

/** Draws with an opacity of its own within that of what is around it, and leaves the surface as it was. */
export function con(c: Lienzo, a: number | undefined, pinta: () => void): void {
  const opacidad = a ?? 1;
  // anything else would leave the opacity of the drawing before
  if (!(opacidad > 0)) return;
  c.save();
  try {
    c.globalAlpha *= Math.min(1, opacidad);
    pinta();
  } finally {
    c.restore();
  }
}

/** How many pixels a unit of the drawing takes. A blur is told in pixels. */
export const escala = (c: Lienzo): number => {
  const { a, b } = c.getTransform();
  return Math.hypot(a, b);
};

/** What is stroked or written next glows. */
export function brilla(c: Lienzo, color: string, radio: number): void {
  c.shadowColor = color;
  c.shadowBlur = radio * escala(c);
}

export interface Trazado {
  a?: number;
  color?: string;
  /** Width of the line. */
  w?: number;
  dash?: readonly number[];
  glow?: number;
}

/** Sets a line's colour, width, dashes and glow. */
export function pluma(c: Lienzo, { color, w, dash, glow }: Trazado, cabos: CanvasLineCap = 'round'): void {
  if (color) c.strokeStyle = color;
  if (w) c.lineWidth = w;
  c.lineCap = cabos;
  c.lineJoin = 'round';
  if (dash) c.setLineDash(dash as number[]);
  if (glow) brilla(c, color ?? String(c.strokeStyle), glow);
}
