import type { P2, Pts, Recuadro, Ventana } from '../../../kits/plano/tipos';
import type { LabRegion, ResultadoLab } from '../../../regions/lab';
import { vistaDe } from '../../comun';

/** What a card's drawing measures, in pixels, as long as there is none; and what its margins take. */
const [ANCHO, ALTO] = [570, 422];
const [LADOS, TECHO] = [58, 36];

export function tamanoDe(lab: LabRegion): [ancho: number, alto: number] {
  const { clientWidth: w = 0, clientHeight: h = 0 } = lab.planoVisto?.el ?? {};
  return w > 2 * LADOS && h > 2 * TECHO ? [w - LADOS, h - TECHO] : [ANCHO, ALTO];
}
const MARGEN = 0.09;

/** A window with its width, and how many pixels a unit of its axis has. */
export interface Escena {
  vista: Ventana;
  iguales: boolean;
  span: number;
  s: number;
  /** The same of its height. */
  sy: number;
}

/** Objects lower than this share of the window are drawn higher than they are: books do it too. */
const [BAJO, SITIO] = [0.05, 2.6];
/** So are those lower than this many pixels, which on a phone would be mere heads of arrows. */
const FLECHA = 40;

/**
 * The window of some points. `alto` is the height of object and image where the drawing may be stretched to show them;
 * under a hand that drags something the scales stay as they were.
 */
export function escenaDe(lab: LabRegion, pts: Pts, alto = 0): Escena {
  const [W, H] = tamanoDe(lab);
  const v = vistaDe(pts, MARGEN);
  // as the plane will widen it
  const unidad = Math.max((v.x1 - v.x0) / W, (v.y1 - v.y0) / H);
  const [cx, cy] = [(v.x0 + v.x1) / 2, (v.y0 + v.y1) / 2];
  const [dx, dy] = [(unidad * W) / 2, (unidad * H) / 2];
  const antes = lab._arrastrando ? lab._res?.iguales : undefined;
  const iguales = !alto || (antes ?? alto >= Math.max(2 * BAJO * dy, FLECHA * unidad));
  const [y0, y1] = iguales ? [cy - dy, cy + dy] : [-SITIO * alto, SITIO * alto];
  return { vista: { x0: cx - dx, x1: cx + dx, y0, y1 }, iguales, span: 2 * dx, s: 1 / unidad, sy: H / (y1 - y0) };
}

/** How much of the height must be filled for equal scales; curved elements would lose their shape without them. */
const [LLENO, LLENO_CURVO] = [0.75, 0.3];

/** The same for a bench from x0 to x1 that is `ymax` high to both sides: its heights are stretched when they are small. */
export function escenaLibre(lab: LabRegion, x0: number, x1: number, ymax: number, curvo = false): Escena {
  const [W, H] = tamanoDe(lab);
  const margen = MARGEN * (x1 - x0);
  const [cx, alto] = [(x0 + x1) / 2, 1.45 * ymax];
  const dx = (x1 - x0) / 2 + margen;
  const antes = lab._arrastrando ? lab._res?.iguales : undefined;
  const iguales = antes ?? alto >= (curvo ? LLENO_CURVO : LLENO) * dx * (H / W);
  const medio = iguales ? Math.max(dx, (alto * W) / H) : dx;
  const dy = iguales ? (medio * H) / W : alto;
  const vista = { x0: cx - medio, x1: cx + medio, y0: -dy, y1: dy };
  return { vista, iguales, span: 2 * medio, s: W / (2 * medio), sy: H / (2 * dy) };
}

/** What lies outside a window, as boxes that labels keep away from. */
export function muros({ x0, x1, y0, y1 }: Ventana): Recuadro[] {
  const [w, h] = [x1 - x0, y1 - y0];
  const [a, b, c, d] = [x0 - w, x1 + w, y0 - h, y1 + h];
  return [
    { x0: a, x1: x0, y0: c, y1: d },
    { x0: x1, x1: b, y0: c, y1: d },
    { x0: a, x1: b, y0: c, y1: y0 },
    { x0: a, x1: b, y0: y1, y1: d },
  ];
}

/** Half the height of a curved element: higher where a ray touches it there, but never half a sphere. */
export const alturaDe = (H: number, R: number, toque: number): number =>
  Number.isFinite(R)
    ? Math.min(Math.max(Math.min(H, 0.6 * Math.abs(R)), 1.06 * toque), 0.98 * Math.abs(R))
    : Math.max(H, 1.06 * toque);

export const masAlto = (pts: readonly (P2 | null | undefined)[]): number =>
  Math.max(0, ...pts.map((p) => (p ? Math.abs(p[1]) : 0)));

export const PLANO: ResultadoLab['opcionesPlano'] = { ejes: false, rejilla: true, menor: false, reglas: true };
