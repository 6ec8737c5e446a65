/*
 * Draws a laboratory card from top to bottom and answers where its parts landed. A running height,
 * cy, moves down past each optional row that is present, and the drawing area gets what is left
 * above the hint. Boxes are noted in zonas while the parts are drawn, in the same coordinates as x
 * and y, so the places answered match the picture. The caller's own drawing runs last among the
 * contents, clipped to its area.
 */
import type { Caja, Lienzo, Zonas } from '../tipos';
import { F } from './escenario';
import { box, linea, recorte, rr } from './formas';
import { icono } from './iconos';
import { A, type Paleta } from './paletas';
import { anchoChip, chipRes } from './piezas';
import { con } from './pincel';
import { ancho, txt } from './texto';
import type { Pieza } from './tipos';

export interface OpcionesTarjetaLab {
  a?: number;
  P?: Paleta;
  icono?: string;
  titulo?: string;
  pestanas?: readonly string[];
  activa?: string;
  info?: string;
  campos?: readonly (readonly [rotulo: string, valor: string | number])[];
  resultados?: readonly (readonly [rotulo: string, valor: string | readonly Pieza[]])[];
  /** The result with a frame of copper. */
  marcaRes?: number;
  /**
   * Gets the drawing area in the card's own coordinates, not from 0. It is not called when the
   * area is too low.
   */
  dibujo?: (c: Lienzo, r: Caja, P: Paleta) => void;
  /** The line below the drawing; false for none. */
  pista?: string | false;
}

/**
 * Fields and results keep the order of their lists. Tabs are kept by name, so of two with the same
 * name the later box remains. An optional box is missing when its part was not drawn.
 */
export interface ZonasTarjeta {
  cabecera?: Caja;
  pestana: Zonas;
  info?: Caja;
  campo: Caja[];
  resultado: Caja[];
  plano?: Caja;
}

/**
 * Stands in when pista is undefined or empty; only false takes the line away and gives its 16 of
 * height to the drawing.
 */
const PISTA = 'arrastra: mover · clic + rueda: zoom · regla o botones: escala de un eje · dos dedos: mover y ampliar';

/** A laboratory's card. */
export function tarjetaLab(
  c: Lienzo,
  x: number,
  y: number,
  w: number,
  h: number,
  o: OpcionesTarjetaLab = {},
): ZonasTarjeta {
  const zonas: ZonasTarjeta = { pestana: {}, campo: [], resultado: [] };
  const P = o.P ?? A;
  con(c, o.a, () => {
    box(c, x, y, w, h, { r: 8, fill: P.surface, sombra: 8, sombraColor: 'rgba(20,30,45,.14)' });
    // From here to the matching restore, nothing can spill over the card's round corners.
    c.save();
    rr(c, x, y, w, h, 8);
    c.clip();

    zonas.cabecera = [x, y, w, 36];
    box(c, x + 10, y + 9, 20, 20, { r: 5, fill: P.accentSoft });
    icono(c, o.icono ?? 'fa-solid fa-flask', x + 20, y + 19, 11, P.accent);
    txt(c, o.titulo ?? 'Laboratorio', x + 38, y + 19, { size: 12.5, w: 600, color: P.ink, max: w - 50 });

    let px = x + 14;
    for (const nombre of o.pestanas ?? []) {
      // Measured at weight 500 even for the active tab, which is written at 600, so the tabs keep
      // their places when another one is chosen.
      const tw = ancho(c, nombre, 10.5, 500) + 14;
      const activa = nombre === o.activa;
      zonas.pestana[nombre] = [px, y + 40, tw, 20];
      txt(c, nombre, px + tw / 2, y + 50, {
        size: 10.5,
        w: activa ? 600 : 500,
        color: activa ? P.accent : P.ink2,
        align: 'center',
      });
      if (activa) box(c, px + 3, y + 58, tw - 6, 2, { r: 1, fill: P.accent });
      px += tw;
    }
    linea(c, x, y + 61, x + w, y + 61, { color: P.lineSoft, w: 1, cap: 'butt' });

    // Top of the next part. With no info, fields or results the drawing starts right here.
    let cy = y + 70;
    if (o.info) {
      zonas.info = [x + 10, cy - 2, w - 20, 16];
      icono(c, 'fa-solid fa-circle-info', x + 18, cy + 6, 9, P.ink3);
      txt(c, o.info, x + 28, cy + 6.5, { size: 9.5, w: 400, color: P.ink2, max: w - 40 });
      cy += 18;
    }
    if (o.campos?.length) {
      // The answer is the top of the last row, so one more row step of 26 leads below it: with two
      // rows starting at 88 it is 114, and cy becomes 140.
      cy = campos(c, x, cy, w, o.campos, P, zonas.campo) + 26;
    }
    if (o.resultados?.length) {
      let cx = x + 12;
      for (const [i, [etq, val]] of o.resultados.entries()) {
        const largo = anchoChip(c, etq, val);
        // The first chip stays on its row even if it is wider than the card. With x = 0 and w =
        // 300 the limit is 292: after one chip of 150 the next would end at 318, so it goes back
        // to 12 and 32 lower.
        if (i && cx + largo > x + w - 8) {
          cx = x + 12;
          cy += 32;
        }
        zonas.resultado.push(chipRes(c, etq, val, cx, cy, { P, marca: i === o.marcaRes }));
        cx += largo + 6;
      }
      cy += 34;
    }

    const pie = o.pista === false ? 0 : 16;
    // What remains between cy and the foot. With y = 0, h = 300, no optional rows and the hint
    // present, it is 300 - 10 - 16 - 70 = 204 high.
    const plano: Caja = [x + 10, cy, w - 20, y + h - 10 - pie - cy];
    // At 20 or less the frame, the drawing and the hint are all left out, and zonas.plano stays
    // undefined.
    if (plano[3] > 20) {
      zonas.plano = plano;
      box(c, ...plano, { r: 5, fill: P.paper, stroke: P.lineSoft, lw: 1 });
      if (o.dibujo) recorte(c, plano, () => o.dibujo!(c, plano, P));
      if (pie) {
        txt(c, o.pista || PISTA, x + 14, y + h - 12, { size: 8.5, w: 400, font: F.mono, color: P.ink3, max: w - 28 });
      }
    }
    // The clip ends before the outline is drawn; it would cut off the outer half of that stroke.
    c.restore();
    box(c, x, y, w, h, { r: 8, stroke: P.line, lw: 1 });
  });
  return zonas;
}

/** Fields from left to right, in as many rows as they need; answers the last row's height. */
function campos(
  c: Lienzo,
  x: number,
  y: number,
  w: number,
  lista: NonNullable<OpcionesTarjetaLab['campos']>,
  P: Paleta,
  zonas: Caja[],
): number {
  // One style for measuring and for writing, so that the box fits its value.
  const mono = { size: 10.5, w: 400, font: F.mono };
  let cx = x + 12;
  let cy = y;
  for (const [i, [rotulo, valor]] of lista.entries()) {
    const anchoRotulo = ancho(c, rotulo, 9, 500);
    const anchoValor = ancho(c, valor, mono.size, mono.w, mono.font);
    if (i && cx + anchoRotulo + anchoValor + 14 > x + w - 8) {
      cx = x + 12;
      cy += 26;
    }
    // At least 40 wide, so a short value still looks like a field; a longer one gets 7 on both
    // sides.
    const hueco = Math.max(40, anchoValor + 14);
    txt(c, rotulo, cx, cy + 9, { size: 9, w: 500, color: P.ink2 });
    const vx = cx + anchoRotulo + 5;
    box(c, vx, cy, hueco, 18, { r: 4, fill: P.surface, stroke: P.line, lw: 1 });
    txt(c, valor, vx + 7, cy + 9.5, { ...mono, color: P.ink });
    // Covers the label as well as the box of the value.
    zonas.push([cx, cy, anchoRotulo + 5 + hueco, 18]);
    cx += anchoRotulo + 5 + hueco + 16;
  }
  return cy;
}
