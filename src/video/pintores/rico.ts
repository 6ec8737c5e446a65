/*
 * Everything here that writes a name or title goes through one text routine, which cuts the string
 * at its asterisks, measures the pieces and paints them one after another. Because that routine
 * answers the width even at zero opacity, the veil behind a label is measured with it before the
 * label is painted. Forces, axis titles and panels reuse it, while the playback bar paints plain
 * text and returns its geometry.
 */
import { coma } from '../../core/comun/texto';
import { ejes, type OpcionesEjes } from '../kit/ejes';
import { F } from '../kit/escenario';
import { box, circulo, flecha, vidrio } from '../kit/formas';
import { icono } from '../kit/iconos';
import { A, C, type Paleta } from '../kit/paletas';
import { con } from '../kit/pincel';
import { ancho, txt } from '../kit/texto';
import { clamp, seg } from '../kit/tiempo';
import type { Dominio, MapaEjes } from '../kit/tipos';
import type { Caja, Lienzo } from '../tipos';

export interface OpcionesRico {
  a?: number;
  size?: number;
  w?: number;
  font?: string;
  color?: string;
  align?: 'left' | 'center' | 'right';
}

/** A text whose variables, between asterisks, are italic; answers its width, also when nothing is seen of it. */
export function rico(c: Lienzo, s: string, x: number, y: number, o: OpcionesRico = {}): number {
  const { size = 11, w = 600, font = F.sans } = o;
  // Pieces at odd positions were between asterisks: "a *b* c" gives "a ", "b" and " c", with only
  // "b" in italics. An asterisk left open makes the rest italic.
  const trozos = s.split('*').map((t, i) => ({ t, style: i % 2 ? 'italic' : undefined }));
  // An italic piece gets one extra pixel, so its slant does not touch what follows. Empty pieces,
  // as when the string begins with an asterisk, take no room.
  const anchos = trozos.map(({ t, style }) => (t ? ancho(c, t, size, w, font, style) + (style ? 1 : 0) : 0));
  const total = anchos.reduce((suma, n) => suma + n, 0);
  let cx = x - (o.align === 'center' ? total / 2 : o.align === 'right' ? total : 0);
  for (const [i, { t, style }] of trozos.entries()) {
    if (t) txt(c, t, cx, y, { size, w, font, style, color: o.color ?? C.ink, a: o.a });
    cx += anchos[i]!;
  }
  return total;
}

/** Axes whose titles may hold variables. */
export function ejesRicos(c: Lienzo, r: Caja, dom: Dominio, o: OpcionesEjes = {}): MapaEjes {
  // The titles are withheld from the plain axes because they are written below with their
  // variables in italics.
  const E = ejes(c, r, dom, { ...o, rotX: null, rotY: null });
  const tam = o.tam ?? (o.claro ? 11 : 14);
  // The titles come in only over the last part of the axes' progress, from 0.7 to 1.
  const letra = { size: tam + 2, w: 500, color: o.claro ? A.ink2 : C.mut, a: (o.a ?? 1) * seg(o.p ?? 1, 0.7, 1) };
  // Follows the axis at zero, or the nearest end of the domain when zero is outside it: 5 for a
  // domain from 5 to 10.
  const ejeX = E.Y(clamp(0, ...dom.y));
  if (o.rotX) rico(c, o.rotX, r[0] + r[2], ejeX - tam - 2, { ...letra, align: 'right' });
  if (o.rotY) rico(c, o.rotY, E.X(clamp(0, ...dom.x)) + 10, r[1] + 4, letra);
  return E;
}

/** Paper behind a text, so that what runs under it does not disturb. */
function velo(c: Lienzo, s: string, x: number, y: number, fondo: string, o: OpcionesRico): void {
  const size = o.size ?? 11;
  // A pass at zero opacity, made only for the width; it must use the same size, weight and font as
  // the visible text, or the veil will not fit.
  const largo = rico(c, s, 0, 0, { ...o, a: 0 });
  const x0 = x - (o.align === 'center' ? largo / 2 : o.align === 'right' ? largo : 0);
  box(c, x0 - 3, y - 0.62 * size, largo + 6, 1.3 * size, { r: 3, fill: fondo, a: 0.88 * (o.a ?? 1) });
}

/** A label on a veil of paper. */
export function rotuloRico(
  c: Lienzo,
  s: string,
  x: number,
  y: number,
  color: string,
  P: Paleta,
  o: OpcionesRico = {},
): void {
  // The colour comes after the options and so wins over any colour in them, while the weight of
  // 700 is just a default.
  const letra = { w: 700, ...o, color };
  velo(c, s, x, y, P.paper, letra);
  rico(c, s, x, y, letra);
}

export interface OpcionesFuerza extends OpcionesRico {
  dash?: readonly number[];
  dx?: number;
  dy?: number;
  fondo?: string;
  /** Width of the arrow. */
  lw?: number;
}

/** A force with its name. */
export function fuerza(
  c: Lienzo,
  x1: number,
  y1: number,
  x2: number,
  y2: number,
  color: string,
  nombre: string,
  o: OpcionesFuerza = {},
): void {
  // An arrow shorter than 2 pixels has no usable direction, so its name is left out with it.
  if (Math.hypot(x2 - x1, y2 - y1) < 2) return;
  con(c, o.a, () => {
    flecha(c, x1, y1, x2, y2, { color, w: o.lw ?? 2.4, punta: 10, dash: o.dash });
    if (!nombre) return;
    // No opacity is passed on here, since the enclosing con already receives it.
    const letra = { size: o.size ?? 11, align: o.align ?? 'center', color } as const;
    const [tx, ty] = [x2 + (o.dx ?? 0), y2 + (o.dy ?? 0)];
    if (o.fondo) velo(c, nombre, tx, ty, o.fondo, letra);
    rico(c, nombre, tx, ty, letra);
  });
}

/** The bar that plays a laboratory's motion. */
export function barra(
  c: Lienzo,
  x: number,
  y: number,
  w: number,
  P: Paleta,
  o: { play?: boolean; f?: number; vel?: string } = {},
): { play: Caja; mango: readonly [number, number]; sx: number; sw: number } {
  // The track leaves 80 for the two buttons on the left and 66 for the speed box on the right: a
  // bar 400 wide has a track of 254.
  const [sx, sw] = [x + 80, w - 146];
  const f = clamp(o.f ?? 0, 0, 1);
  const boton = { r: 4, fill: P.surface, lw: 1 };
  box(c, x, y, w, 30, { r: 5, fill: P.surface, stroke: P.lineSoft, lw: 1 });
  box(c, x + 8, y + 5, 26, 20, { ...boton, stroke: o.play ? P.accent : P.line });
  icono(c, o.play ? 'fa-solid fa-pause' : 'fa-solid fa-play', x + 21, y + 15, 10, P.accent);
  box(c, x + 40, y + 5, 26, 20, { ...boton, stroke: P.line });
  icono(c, 'fa-solid fa-rotate-left', x + 53, y + 15, 10, P.ink2);
  box(c, sx, y + 13, sw, 4, { r: 2, fill: P.lineSoft });
  // At least 4 pixels are filled, so the rounded end keeps its shape at the start.
  box(c, sx, y + 13, Math.max(4, sw * f), 4, { r: 2, fill: P.accent });
  circulo(c, sx + sw * f, y + 15, 6.5, { fill: P.accent });
  box(c, x + w - 56, y + 5, 48, 20, { ...boton, stroke: P.line });
  txt(c, o.vel ?? '1×', x + w - 48, y + 15.5, { size: 9.5, w: 400, font: F.mono, color: P.ink });
  icono(c, 'fa-solid fa-chevron-down', x + w - 18, y + 15, 8, P.ink3);
  // The handle is at sx + sw * f, so a caller can find the place of any other fraction from sx and
  // sw.
  return { play: [x + 8, y + 5, 26, 20], mango: [sx + sw * f, y + 15], sx, sw };
}

/** A small panel with a title, and what is drawn in it. */
export function mini(
  c: Lienzo,
  x: number,
  y: number,
  w: number,
  h: number,
  titulo: string,
  a: number,
  pinta: (x: number, y: number, w: number, h: number) => void,
): void {
  con(c, a, () => {
    vidrio(c, x, y, w, h);
    rico(c, titulo, x + 14, y + 17, { size: 16 });
    // The callback gets the whole panel, title strip included, and must keep clear of the title
    // itself.
    pinta(x, y, w, h);
  });
}

/** A number with so many figures, as people here write it. */
export const cif = (x: number, n: number): string => coma(Number(x.toPrecision(n)).toString().replace('-', '−'));
