/*
 * Paints one frame of the film. dibuja asks ubica which scene and sentence belong to the time,
 * fits the fixed stage into the surface, and lays down background, scene, footer and, if wanted,
 * the subtitle, in that order. After the scaling, coordinates are stage units, whatever the
 * surface measures. Subtitles are cut by trozosSub both for measuring and for drawing, so the two
 * must agree on cut and letter sizes.
 */
import { acota } from '../../kits/comun';
import { ALTO, ANCHO, F } from '../kit/escenario';
import { fondo } from '../kit/fondo';
import { box } from '../kit/formas';
import { letra } from '../kit/letras';
import { C } from '../kit/paletas';
import { txt } from '../kit/texto';
import { type Lugar, ubica } from '../linea';
import type { EscenaLinea, Lienzo } from '../tipos';

export interface Trozo {
  s: string;
  sub: boolean;
}

/** A subtitle cut at its subscripts: v_1 is a v and a small 1. */
export function trozosSub(texto: string): Trozo[] {
  const salen: Trozo[] = [];
  let fin = 0;
  // For "v_1 = 3" the match starts at 0 and fin becomes 0 + 1 + 1 + 1 = 3, which gives "v", a
  // small "1" and " = 3". The underscore itself is in no piece.
  for (const { index, 1: base, 2: bajo } of texto.matchAll(/([\p{L}\p{Nd})\]])_([\p{L}\p{Nd}]+)/gu)) {
    salen.push({ s: texto.slice(fin, index) + base!, sub: false }, { s: bajo!, sub: true });
    fin = index + base!.length + 1 + bajo!.length;
  }
  salen.push({ s: texto.slice(fin), sub: false });
  // A text that ends in its subscript leaves an empty tail, dropped here.
  return salen.filter(({ s }) => s);
}

const ANCHO_SUB = 1060;
const PIE_SUB = 684;
const RENGLON = 34;

function anchoTrozos(c: Lienzo, trozos: readonly Trozo[]): number {
  return trozos.reduce((suma, { s, sub }) => {
    // The font has to be set before measuring, with the sizes subtitulos draws in, or the centring
    // drifts.
    c.font = letra({ size: sub ? 18 : 26, w: 500 });
    return suma + c.measureText(s).width;
  }, 0);
}

function subtitulos(c: Lienzo, texto: string): void {
  const renglones: string[] = [];
  for (const palabra of texto.split(' ')) {
    // A word joins the last line while the line still fits; a single word wider than ANCHO_SUB
    // gets a line to itself and is not broken.
    const junta = renglones.length ? `${renglones.at(-1)} ${palabra}` : palabra;
    if (renglones.length && anchoTrozos(c, trozosSub(junta)) <= ANCHO_SUB) renglones[renglones.length - 1] = junta;
    else renglones.push(palabra);
  }
  const anchos = renglones.map((uno) => anchoTrozos(c, trozosSub(uno)));
  const w = Math.max(...anchos) + 40;
  const h = RENGLON * renglones.length + 18;
  // The foot stays at PIE_SUB and the box grows upwards: two lines give h = 86, a top at 598 and
  // baselines at 624 and 658.
  box(c, (ANCHO - w) / 2, PIE_SUB - h, w, h, { r: 12, fill: 'rgba(5,9,14,.80)' });
  for (const [i, uno] of renglones.entries()) {
    let x = (ANCHO - anchos[i]!) / 2;
    for (const trozo of trozosSub(uno)) {
      const { s, sub } = trozo;
      txt(c, s, x, PIE_SUB - h + 26 + RENGLON * i + (sub ? 7 : 0), { size: sub ? 18 : 26, w: 500, color: '#ffffff' });
      x += anchoTrozos(c, [trozo]);
    }
  }
}

const MARCA = 'Torvaly · hoja de trabajo científica';
const FUNDIDO = 0.35;

function pie(c: Lienzo, { i, escena }: Lugar, capitulos: number, hecho: number): void {
  c.save();
  c.globalAlpha *= 0.9;
  const letras = { size: 14, w: 500, color: C.mut, font: F.sans };
  txt(c, `${i + 1}/${capitulos} · ${escena.ch}`, 1240, 703, { ...letras, align: 'right' });
  txt(c, MARCA, 40, 703, letras);
  if (hecho > 0) box(c, 0, 717, ANCHO * hecho, 3, { r: 0, grad: ['#1F4FB5', C.cobre], gradH: true });
  c.restore();
}

export interface Film {
  escenas: readonly EscenaLinea[];
  total: number;
}

/** Draws the frame of a time on a surface of any size. */
export function dibuja(
  c: Lienzo,
  film: Film,
  t: number,
  w: number,
  h: number,
  o: { subtitulos?: boolean } = {},
): Lugar {
  const lugar = ubica(film, t);
  const { escena, lt, beat } = lugar;
  const e = Math.min(w / ANCHO, h / ALTO);
  c.save();
  // Drops whatever transform the caller left, so that the background colour reaches the edges,
  // margins beside the stage included.
  c.setTransform(1, 0, 0, 1, 0, 0);
  c.fillStyle = C.bg;
  c.fillRect(0, 0, w, h);
  c.translate((w - ANCHO * e) / 2, (h - ALTO * e) / 2);
  c.scale(e, e);
  c.beginPath();
  c.rect(0, 0, ANCHO, ALTO);
  c.clip();
  fondo(c, t);
  c.save();
  // the last picture stays: the film ends on its farewell, not on an empty frame
  const queda = lugar.i === film.escenas.length - 1 ? FUNDIDO : escena.dur - lt;
  // With lt = 0.07 the opacity is 0.2; it falls the same way over the last 0.35 of a scene.
  c.globalAlpha = acota(Math.min(lt, queda) / FUNDIDO, 0, 1);
  try {
    escena.draw(c, lt / escena.dur, escena.k, lt);
  } catch (error) {
    console.error('[video tutorial]', escena.ch, error);
  }
  // Ends the scene's fade, so footer and subtitle keep their own opacity.
  c.restore();
  pie(c, lugar, film.escenas.length, t / film.total);
  const frase = escena.beats[beat];
  if (o.subtitulos && frase) subtitulos(c, frase.t);
  c.restore();
  return lugar;
}
