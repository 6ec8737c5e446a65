/*
 * Draws devices as canvas shapes, with screens inset from the body by fixed margins. telefono
 * clips to its screen and lets the caller paint it, while aparato paints miniHoja in its own and
 * returns the screen's box, so that the caller can attach things to it.
 */
import { box, recorte } from '../../kit/formas';
import { C } from '../../kit/paletas';
import { con } from '../../kit/pincel';
import type { Caja, Lienzo } from '../../tipos';
import { miniHoja } from './hojas';

const CUERPO = { fill: C.bg2, stroke: C.linea, lw: 2.5 } as const;

/** A phone whose screen somebody draws. */
export function telefono(c: Lienzo, [x, y, w, h]: Caja, a: number, pinta: (pantalla: Caja) => void): void {
  con(c, a, () => {
    box(c, x, y, w, h, { ...CUERPO, r: 24, sombra: 26 });
    box(c, x + w / 2 - 18, y + 9, 36, 5, { r: 2.5, fill: C.linea });
    // A body of 210 by 420 leaves a screen of 192 by 378.
    const pantalla: Caja = [x + 9, y + 22, w - 18, h - 42];
    c.save();
    c.beginPath();
    c.roundRect(...(pantalla as [number, number, number, number]), 10);
    c.clip();
    pinta(pantalla);
    c.restore();
    box(c, x + w / 2 - 22, y + h - 13, 44, 4, { r: 2, fill: C.linea });
  });
}

const APARATOS = {
  pc: { w: 224, h: 140, dy: -74, r: 8, mx: 8, my: 8 },
  tableta: { w: 224, h: 152, dy: -76, r: 16, mx: 12, my: 10 },
  celular: { w: 92, h: 172, dy: -86, r: 16, mx: 7, my: 16 },
} as const;

/** A device that shows the sheet. */
export function aparato(
  c: Lienzo,
  tipo: keyof typeof APARATOS,
  cx: number,
  cy: number,
  a: number,
  lleno: number,
): Caja {
  const { w, h, dy, r, mx, my } = APARATOS[tipo];
  // For the pc the top is 74 above cy and the height 140, so the body ends at cy + 66, where the
  // stand begins.
  const [x, y] = [cx - w / 2, cy + dy];
  const pantalla: Caja = [x + mx, y + my, w - 2 * mx, h - 2 * my];
  con(c, a, () => {
    if (tipo === 'pc') {
      box(c, cx - 14, cy + 66, 28, 18, { r: 0, fill: C.linea });
      box(c, cx - 52, cy + 82, 104, 7, { r: 3, fill: C.linea });
    }
    box(c, x, y, w, h, { ...CUERPO, r, sombra: 20 });
    box(c, ...pantalla, { r: 4, fill: C.bg });
    if (lleno > 0) recorte(c, pantalla, () => miniHoja(c, pantalla, lleno));
  });
  return pantalla;
}
