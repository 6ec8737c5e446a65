import type { Direccion } from '../../core/documento/tipos';
import type { GeometriaVentana, RegistroVentana } from '../../core/paneles';
import { acota } from '../../kits/comun';
import type { Tamano } from '../../kits/dom';

const MIN_W = 240;
const MIN_H = 160;
const NATURAL = { w: 360, h: 440 };
const BORDE = 8;
/** What must stay of a window's head on the screen, to take hold of: sideways, beside the buttons at its end, and down. */
const ASOMA = 80;
const BOTONES = 88;
const CABEZA = 40;

/** Where a new window opens: just left of the side bar. */
export const nueva = (pantalla: Tamano, lateral: number): RegistroVentana => ({
  x: Math.round(Math.max(BORDE, pantalla.w - lateral - NATURAL.w - 24)),
  y: Math.round(Math.max(60, pantalla.h * 0.18)),
  ...NATURAL,
});

/** The corner of a window that moves, kept within reach. */
export const mueveA = (x: number, y: number, w: number, pantalla: Tamano): { x: number; y: number } => ({
  x: acota(Math.round(x), ASOMA + BOTONES - w, pantalla.w - ASOMA),
  y: acota(Math.round(y), 0, pantalla.h - CABEZA),
});

/** What a window shows of its record on this screen. */
export function visible(r: RegistroVentana, pantalla: Tamano): GeometriaVentana {
  if (r.max) {
    const [w, h] = [pantalla.w - 2 * BORDE, pantalla.h - 2 * BORDE];
    return { x: BORDE, y: BORDE, w: Math.max(MIN_W, w), h: Math.max(MIN_H, h) };
  }
  const w = Math.max(MIN_W, Math.min(r.w, pantalla.w - 20));
  const h = Math.max(MIN_H, Math.min(r.h, pantalla.h - 20));
  return { ...mueveA(r.x, r.y, w, pantalla), w, h };
}

/** A window whose side or corner was dragged: the opposite one stays where it was. */
export function estira(g: GeometriaVentana, lado: Direccion, dx: number, dy: number): GeometriaVentana {
  let { x, y, w, h } = g;
  if (lado.includes('e')) w = Math.max(MIN_W, g.w + dx);
  if (lado.includes('s')) h = Math.max(MIN_H, g.h + dy);
  if (lado.includes('w')) {
    w = Math.max(MIN_W, g.w - dx);
    x = g.x + g.w - w;
  }
  if (lado.includes('n')) {
    h = Math.min(Math.max(MIN_H, g.h - dy), g.y + g.h);
    y = g.y + g.h - h;
  }
  return { x: Math.round(x), y: Math.round(y), w: Math.round(w), h: Math.round(h) };
}

/** The record maximised, or as it was before. */
export function maximiza(r: RegistroVentana, on: boolean): RegistroVentana {
  const { antes, max: _, ...suya } = r;
  if (!on) return { ...suya, ...antes };
  return { ...suya, max: true, antes: { x: r.x, y: r.y, w: r.w, h: r.h } };
}
