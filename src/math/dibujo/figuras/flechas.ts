import type { P2 } from '../../../kits/plano/tipos';

interface Cabeza {
  /** Where the shaft meets it. */
  base: P2;
  pts: P2[];
}

/** The end of a line, on the nearest of the eight directions when it is to be regular. */
export function extremo(x0: number, y0: number, x1: number, y1: number, regular = false): P2 {
  if (!regular) return [x1, y1];
  const largo = Math.hypot(x1 - x0, y1 - y0);
  const a = (Math.round(Math.atan2(y1 - y0, x1 - x0) / (Math.PI / 4)) * Math.PI) / 4;
  return [x0 + largo * Math.cos(a), y0 + largo * Math.sin(a)];
}

function cabeza([x, y]: P2, [dx, dy]: P2, w: number): Cabeza {
  const [bx, by, lado] = [x - w * dx, y - w * dy, 0.42 * w];
  return {
    base: [bx, by],
    pts: [
      [x, y],
      [bx - lado * dy, by + lado * dx],
      [bx + lado * dy, by - lado * dx],
    ],
  };
}

type Args = [x0: number, y0: number, x1: number, y1: number, ancho?: number, regular?: boolean];

/** How long the head is, and where the arrow looks; null for an arrow without length. */
function medida(a: P2, b: P2, ancho = 14): { w: number; u: P2 } | null {
  const largo = Math.hypot(b[0] - a[0], b[1] - a[1]);
  if (largo < 1e-6) return null;
  return { w: Math.max(4, Math.min(ancho, 0.6 * largo)), u: [(b[0] - a[0]) / largo, (b[1] - a[1]) / largo] };
}

export function flecha(...[x0, y0, x1, y1, ancho, regular]: Args): { astil: [P2, P2]; punta: P2[]; fin?: P2 } {
  const [ini, fin]: [P2, P2] = [[x0, y0], extremo(x0, y0, x1, y1, regular)];
  const m = medida(ini, fin, ancho);
  if (!m) return { astil: [ini, fin], punta: [] };
  const { base, pts } = cabeza(fin, m.u, m.w);
  return { astil: [ini, base], punta: pts, fin };
}

export function flechaDoble(...[x0, y0, x1, y1, ancho, regular]: Args): { astil: [P2, P2]; puntas: P2[][] } {
  const [ini, fin]: [P2, P2] = [[x0, y0], extremo(x0, y0, x1, y1, regular)];
  const m = medida(ini, fin, ancho);
  if (!m) return { astil: [ini, fin], puntas: [] };
  // two heads must fit on the line
  const w = Math.min(m.w, 0.45 * Math.hypot(fin[0] - ini[0], fin[1] - ini[1]));
  const [atras, delante] = [cabeza(ini, [-m.u[0], -m.u[1]], w), cabeza(fin, m.u, w)];
  return { astil: [atras.base, delante.base], puntas: [atras.pts, delante.pts] };
}
