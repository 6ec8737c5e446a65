/*
 * Draws the pieces of a scene about working without a network: a tablet, a coloured dialog button,
 * a file icon and a list of things to keep. Each painter works straight on the canvas from its
 * arguments, with opacity applied through con, and keeps nothing between calls. Except for
 * documento, they answer with boxes worked out apart from the opacity, so a caller can use those
 * positions even while the piece is faded out. tableta gives the area into which other things can
 * then be painted.
 */
import { box, circulo } from '../../kit/formas';
import { icono } from '../../kit/iconos';
import { A, C } from '../../kit/paletas';
import { con } from '../../kit/pincel';
import { ancho, txt } from '../../kit/texto';
import { logo } from '../../kit/ventana';
import { poli } from '../../pintores/poli';
import type { Caja, Lienzo } from '../../tipos';

/** A tablet in airplane mode; answers its screen. */
export function tableta(c: Lienzo, x: number, y: number, w: number, h: number, a: number): Caja {
  // The frame is 16 wide on every side. This box includes the status strip, so content must start
  // at least 22 below its top to leave the strip visible.
  const pantalla: Caja = [x + 16, y + 16, w - 32, h - 32];
  const [sx, sy, sw] = pantalla;
  con(c, a, () => {
    const marco = { fill: '#05090E', stroke: '#27333F', lw: 2, sombra: 30, sombraColor: 'rgba(0,0,0,.6)' };
    box(c, x, y, w, h, { r: 26, ...marco });
    circulo(c, x + w - 8, y + h / 2, 3, { fill: '#27333F' });
    box(c, ...pantalla, { r: 6, fill: A.ground });
    box(c, sx, sy, sw, 22, { r: 6, fill: '#16202B' });
    const letra = { size: 11, w: 600 };
    txt(c, '9:41', sx + 14, sy + 11.5, { ...letra, color: '#E6EDF5' });
    icono(c, 'fa-solid fa-plane', sx + sw - 94, sy + 11, 11, C.cobre);
    txt(c, 'Modo avión', sx + sw - 82, sy + 11.5, { ...letra, color: C.cobre });
  });
  return pantalla;
}

/** A dialog's button in a colour of its own. */
export function botonColor(
  c: Lienzo,
  s: string,
  x: number,
  y: number,
  o: { a?: number; color?: string; icono?: string } = {},
): Caja {
  // Room for the icon, which also moves the label. With a text of 60 the button is 96.5 wide and
  // the label is centred at 56.5, so it ends 10 before the right edge.
  const delIcono = o.icono ? 16.5 : 0;
  const caja: Caja = [x, y, ancho(c, s, 10.5, 600) + 20 + delIcono, 24];
  con(c, o.a, () => {
    box(c, ...caja, { r: 5, fill: A.surface, stroke: o.color ?? A.line, lw: 1 });
    icono(c, o.icono, x + 15.25, y + 12, 11.5, o.color ?? A.ink);
    const letra = { size: 10.5, w: 600, color: o.color ?? A.ink, align: 'center' } as const;
    txt(c, s, x + (caja[2] + delIcono) / 2, y + 12.5, letra);
  });
  return caja;
}

/** A file of the program with its name below it. */
export function documento(
  c: Lienzo,
  x: number,
  y: number,
  s: number,
  nombre: string,
  a: number,
  o: { borde?: string; vacio?: boolean; aTxt?: number; sub?: string; colorSub?: string } = {},
): void {
  con(c, a, () => {
    // Half the width, half the height and the cut corner: at s = 1 the sheet is 54 by 70, centred
    // on x, y.
    const [w, h, d] = [27 * s, 35 * s, 14 * s];
    const hoja = [
      [x - w, y - h],
      [x + w - d, y - h],
      [x + w, y - h + d],
      [x + w, y + h],
      [x - w, y + h],
    ] as const;
    poli(c, hoja, { fill: '#F4F6F8', stroke: o.borde ?? '#9AA7B5', lw: 2 });
    const doblez = [
      [x + w - d, y - h],
      [x + w - d, y - h + d],
      [x + w, y - h + d],
    ] as const;
    poli(c, doblez, { fill: '#CBD3DC' });
    con(c, o.vacio ? 0.35 : 1, () => logo(c, x, y, 26 * s));
    // The name has an opacity of its own within that of the sheet, so it can come in later.
    con(c, o.aTxt, () => {
      txt(c, nombre, x, y + h + 18, { size: 16, w: 600, color: C.ink, align: 'center' });
      if (o.sub) txt(c, o.sub, x, y + h + 40, { size: 15, w: 500, color: o.colorSub ?? C.mut, align: 'center' });
    });
  });
}

/**
 * The state sets the checkbox: 'si' is ticked in the accent colour, 'gris' is ticked in grey, and
 * 'no' is empty.
 */
export type FilaSinRed = readonly [titulo: string, dice: string, estado: 'si' | 'no' | 'gris'];

/** What the dialog offers to keep; rows that are `hechas` say so. */
export function listaSinRed(
  c: Lienzo,
  bx: number,
  ly: number,
  bw: number,
  filas: readonly FilaSinRed[],
  hecha: (i: number) => boolean,
  a: number,
): Caja[] {
  return filas.map(([titulo, dice, estado], i): Caja => {
    const fy = ly + 6 + 38 * i;
    con(c, a, () => {
      const puesta = estado !== 'no';
      const relleno = puesta
        ? { fill: estado === 'gris' ? A.lineStrong : A.accent }
        : { fill: A.surface, stroke: A.lineStrong, lw: 1 };
      box(c, bx + 12, fy + 5, 11, 11, { r: 2, ...relleno });
      if (puesta) icono(c, 'fa-solid fa-check', bx + 17.5, fy + 10.5, 7, '#ffffff');
      txt(c, titulo, bx + 32, fy + 11, { size: 10.5, w: 600, color: A.ink });
      // The text ends at least 128 before the right edge, which leaves the pill up to 116 besides
      // its margin of 12.
      txt(c, dice, bx + 32, fy + 26, { size: 9, w: 400, color: A.ink2, max: bw - 160 });
      // An unticked row reads «sin guardar» even if hecha answers true for it.
      const lista = puesta && hecha(i);
      const s = lista ? 'guardado' : 'sin guardar';
      const w = ancho(c, s, 9, 500) + 16;
      // Placed from the right edge, so that the pill keeps its end when its word changes length.
      const px = bx + bw - 12 - w;
      box(c, px, fy + 9, w, 16, { r: 8, fill: lista ? A.okSoft : A.sunk });
      txt(c, s, px + 8, fy + 17.5, { size: 9, w: 500, color: lista ? A.ok : A.ink3 });
    });
    // Rows are 38 apart and their boxes 34 high, so neighbouring boxes never touch.
    return [bx + 4, fy, bw - 8, 34];
  });
}
