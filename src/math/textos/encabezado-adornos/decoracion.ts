/*
 * Turns a design's id and a band's size into one SVG string: it checks the size, builds the
 * Contexto, lets the design draw on it and wraps the result.
 */
import type { Lugar } from '../../../core/ajenos';
import { valida } from './color';
import { contexto, type Margenes } from './contexto';
import { el } from './elementos';
import { POR_ID } from './registro';

/**
 * What is not a number becomes 0 and so fails the check of the least size.
 */
const entero = (v: number): number => Math.round(Number(v)) || 0;

/** The ornament of a band as the text of one SVG; empty when there is none, or no room for it. */
export function decoracion(
  id: string,
  lugar: Lugar,
  ancho: number,
  alto: number,
  color: unknown,
  margenes?: Margenes,
): string {
  const diseno = POR_ID.get(id);
  const [W, H] = [entero(ancho), entero(alto)];
  if (!diseno || W < 120 || W > 20_000 || H < 20 || H > 2000) return '';
  const pie = lugar === 'pie';
  const c = contexto(diseno, pie, { W, H, col: valida(color), margenes });
  // Drawing fills c.defs as a side effect, so it has to come before the defs are joined below.
  const dibujo = diseno.dibuja(c);
  if (!dibujo) return '';
  // The matrix sends y to H - y: in a band 96 high, what was drawn at 10 lands at 86.
  const cuerpo = pie && diseno.espejo ? `<g transform="matrix(1 0 0 -1 0 ${H})">${dibujo}</g>` : dibujo;
  return el(
    'svg',
    {
      xmlns: 'http://www.w3.org/2000/svg',
      width: W,
      height: H,
      viewBox: `0 0 ${W} ${H}`,
      preserveAspectRatio: 'none',
      'aria-hidden': 'true',
    },
    (c.defs.length > 0 ? `<defs>${c.defs.join('')}</defs>` : '') + cuerpo,
  );
}
