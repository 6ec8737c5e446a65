/*
 * Writes the words of the picture, from a single line up to labels, keys, cards and lists. They
 * all end in txt, which handles alignment, squeezing, typing and raised runs. Widths come from
 * anchoDe, measured with the type settings used for writing, because boxes and line breaks depend
 * on them. Helpers that answer a width or height let the caller place the next thing beside or
 * below. Movement comes purely from the arguments, such as u or p, so the same values give the
 * same frame.
 */
import type { Lienzo } from '../tipos';
import { ESCENARIO, F, LETRA } from './escenario';
import { box, circulo, linea, vidrio } from './formas';
import { icono } from './iconos';
import { anchoDe, corridas, type Letra, pon } from './letras';
import { C } from './paletas';
import { brilla, con } from './pincel';
import { lerp, seg } from './tiempo';

export interface OpcionesTexto extends Letra {
  a?: number;
  color?: string;
  align?: CanvasTextAlign;
  base?: CanvasTextBaseline;
  /** The text is squeezed to this width. */
  max?: number;
  glow?: number;
  glowColor?: string;
  /** How much of it is typed. */
  p?: number;
}

/** Width of a line in the typeface. */
export const ancho = (
  c: Lienzo,
  s: string | number,
  size?: number,
  w?: number,
  font?: string,
  style?: string,
): number => anchoDe(c, String(s), { size, w, font, style });

/** One line of text: what all words of the film are written with. */
export function txt(c: Lienzo, texto: string | number, x: number, y: number, o: OpcionesTexto = {}): void {
  let s = String(texto);
  // At p = 0.5 a text of five characters shows two. The cut comes before measuring, so centred
  // text stays centred on what is typed so far.
  if (o.p !== undefined && o.p < 1) s = s.slice(0, Math.floor(s.length * Math.max(0, o.p)));
  if (!s) return;
  con(c, o.a, () => {
    const color = o.color ?? C.ink;
    c.fillStyle = color;
    // Runs are placed one after another from their left edges, so the canvas has to align left;
    // the wanted alignment is made by the translate below.
    c.textAlign = 'left';
    c.textBaseline = o.base ?? 'middle';
    if (o.glow) brilla(c, o.glowColor ?? color, o.glow);
    const piezas = corridas(s);
    const simple = piezas.length === 1 && !piezas[0]!.sube;
    // Plain text from the left with no max needs no width, so measuring is skipped. The 0 does no
    // harm: it is multiplied by a lado of 0 and cannot exceed a limit.
    const w = simple && !o.max && (o.align ?? 'left') === 'left' ? 0 : anchoDe(c, s, o);
    // Narrows but does not widen: 200 in a max of 150 gives 0.75. A max of 0 counts as no limit.
    const aprieta = o.max && w > o.max ? o.max / w : 1;
    const lado = o.align === 'center' ? 0.5 : o.align === 'right' || o.align === 'end' ? 1 : 0;
    // Alignment goes by the squeezed width. Centred at 100, the text of 200 squeezed by 0.75
    // starts at 25 and ends at 175. The move comes before the scale, which would otherwise shrink
    // the shift too.
    c.translate(x - lado * w * aprieta, y);
    if (aprieta < 1) c.scale(aprieta, 1);
    let dx = 0;
    for (const una of piezas) {
      pon(c, o, una);
      // The rise is a share of the type size, and up is negative: 0.4 at size 20 lifts a run by 8.
      c.fillText(una.s, dx, -una.sube * (o.size ?? 18));
      if (!simple) dx += c.measureText(una.s).width;
    }
  });
}

/** Words in lines of a width. */
export function lineas(c: Lienzo, s: string, maxW: number, l: Letra): string[] {
  // Fills lines greedily and breaks at spaces only. A word wider than maxW gets a line to itself
  // and is not split. An empty string still gives one empty line, so parrafo answers the height of
  // one line for it.
  const salen: string[] = [];
  for (const palabra of s.split(' ')) {
    const junta = salen.length ? `${salen.at(-1)} ${palabra}` : palabra;
    // The joined line is measured whole, with its space, instead of adding up the widths of words.
    if (salen.length && anchoDe(c, junta, l) <= maxW) salen[salen.length - 1] = junta;
    else salen.push(palabra);
  }
  return salen;
}

/** Text in lines; answers its height. */
export function parrafo(
  c: Lienzo,
  s: string,
  x: number,
  y: number,
  maxW: number,
  o: OpcionesTexto & { lh?: number } = {},
): number {
  // Defaults are settled before measuring, so lines are broken with the same size and weight they
  // are drawn in.
  const con18 = { ...o, size: o.size ?? 18, w: o.w ?? 500 };
  const lh = o.lh ?? 1.38 * con18.size;
  const todas = lineas(c, s, maxW, con18);
  // y belongs to the first line, by default its middle and not the top of the paragraph. A p in
  // the options types all lines at the same time. At size 18 lines are 24.84 apart.
  for (const [i, una] of todas.entries()) txt(c, una, x, y + i * lh, con18);
  return todas.length * lh;
}

/**
 * x is the left end unless center or right is set; center wins when both are.
 */
export interface OpcionesPastilla extends OpcionesTexto {
  fill?: string;
  stroke?: string;
  lw?: number;
  icono?: string;
  colorIcono?: string;
  center?: boolean;
  right?: boolean;
}

/** A label with round ends; answers its width. */
export function pill(c: Lienzo, s: string, x: number, y: number, o: OpcionesPastilla = {}): number {
  const size = o.size ?? 20;
  const w = o.w ?? 600;
  const delIcono = o.icono ? size + 6 : 0;
  // 13 of padding at both ends, plus room for the icon. It is measured on the whole text, so the
  // label keeps its width while p is still typing.
  const largo = anchoDe(c, s, { ...o, size, w }) + 26 + delIcono;
  const alto = size + 16;
  const x0 = o.center ? x - largo / 2 : o.right ? x - largo : x;
  con(c, o.a, () => {
    const { fill = 'rgba(110,160,245,.14)', stroke = C.acento, lw = 2 } = o;
    box(c, x0, y - alto / 2, largo, alto, { r: alto / 2, fill, stroke, lw });
    if (o.icono) icono(c, o.icono, x0 + 13 + size / 2, y, size * 0.92, o.colorIcono ?? o.color ?? C.ink);
    // The opacity already went to con, hence a: 1, and x0 already holds the alignment, hence
    // 'left'. Both must come after the spread of o to override it.
    txt(c, s, x0 + 13 + delIcono, y + 1, { ...o, size, w, a: 1, align: 'left', color: o.color ?? C.ink });
  });
  return largo;
}

/** A label that a line joins to what it speaks of; answers its width. */
export function etiqueta(
  c: Lienzo,
  s: string,
  tx: number,
  ty: number,
  ax: number | null,
  ay: number | null,
  a = 1,
  color: string = C.acento,
  o: OpcionesPastilla & { colorTxt?: string } = {},
): number | undefined {
  // Written as a negation so that NaN stops here too. A hidden label answers undefined instead of
  // a width.
  if (!(a > 0)) return undefined;
  let largo = 0;
  con(c, a, () => {
    // The line needs both coordinates. It goes first because it runs to (tx, ty), where the nearly
    // opaque label then covers its end.
    if (ax !== null && ay !== null) {
      linea(c, ax, ay, tx, ty, { color, w: 2 });
      circulo(c, ax, ay, 5, { fill: color });
    }
    largo = pill(c, s, tx, ty, {
      ...o,
      a: 1,
      size: o.size ?? LETRA.rotulo,
      fill: 'rgba(11,17,24,.94)',
      stroke: color,
      colorIcono: color,
      color: o.colorTxt ?? C.ink,
    });
  });
  return largo;
}

const TECLA = { size: 18, w: 600, font: F.mono };

/**
 * The minimum equals the height of a key, so one with a single letter comes out square. Shared by
 * tecla and teclas, whose spacing relies on both getting the same width.
 */
const anchoTecla = (c: Lienzo, s: string): number => Math.max(44, anchoDe(c, s, TECLA) + 24);

/** A key of the keyboard around a point; answers its width. */
export function tecla(c: Lienzo, s: string, x: number, y: number, a = 1, o: { press?: boolean } = {}): number {
  const largo = anchoTecla(c, s);
  con(c, a, () => {
    const x0 = x - largo / 2;
    box(c, x0, y - 22, largo, 44, { r: 8, fill: '#f4f6f8', sombra: 6 });
    // A darker strip along the lower edge gives the key its thickness; the letter sits 2 higher to
    // make up for it.
    box(c, x0, y + 16, largo, 6, { r: 3, fill: '#cbd3dc' });
    txt(c, s, x, y - 2, { ...TECLA, color: '#16202b', align: 'center' });
    if (o.press) box(c, x0 - 4, y - 26, largo + 8, 52, { r: 10, stroke: C.cobre, lw: 3 });
  });
  return largo;
}

/** Keys held together, from left to right; answers their width. */
export function teclas(
  c: Lienzo,
  lista: readonly string[],
  x: number,
  y: number,
  a = 1,
  o: { press?: boolean } = {},
): number {
  // x is the left end here, while tecla wants a middle. Two keys of 44 are centred at x + 22 and x
  // + 90, with the plus at x + 56, and the answer is 112. An empty list answers 0.
  let dx = 0;
  for (const [i, una] of lista.entries()) {
    if (i) {
      txt(c, '+', x + dx + 12, y, { size: 22, color: C.mut, align: 'center', a });
      dx += 24;
    }
    const largo = anchoTecla(c, una);
    tecla(c, una, x + dx + largo / 2, y, a, o);
    dx += largo;
  }
  return dx;
}

/** A card with an icon, a title and a line below it. */
export function ficha(
  c: Lienzo,
  x: number,
  y: number,
  w: number,
  h: number,
  ic: string,
  t: string,
  s: string | null | undefined,
  col: string = C.acento,
  a = 1,
  o: { activa?: boolean; ico?: number; size?: number; sub?: number } = {},
): void {
  con(c, a, () => {
    vidrio(c, x, y, w, h, { stroke: o.activa ? col : C.linea, lw: o.activa ? 2.5 : 1.5 });
    // Keeps at least 10 free above and below the icon's square: a card 60 high gets one of 40.
    const r = Math.min(h - 20, o.ico ?? 48);
    const medio = y + h / 2;
    box(c, x + 14, medio - r / 2, r, r, { r: 12, fill: col, a: 0.18 });
    icono(c, ic, x + 14 + r / 2, medio, 0.55 * r, col);
    // Text starts at 28 + r, so this leaves 12 free at the right edge.
    const max = w - r - 40;
    // Without a second line the title moves to the middle of the card.
    txt(c, t, x + 28 + r, s ? medio - 11 : medio, { size: o.size ?? 19, w: 600, max });
    if (s) txt(c, s, x + 28 + r, medio + 13, { size: o.sub ?? 15, w: 500, color: C.mut, max });
  });
}

/** A list whose lines come one after the other between two moments. */
export function puntos(
  c: Lienzo,
  items: readonly (readonly [icono: string, texto: string, color?: string])[],
  x: number,
  y: number,
  u: number,
  desde: number,
  hasta: number,
  o: { a?: number; lh?: number; size?: number; max?: number } = {},
): void {
  const n = items.length;
  for (const [i, [ic, texto, color = C.acento]] of items.entries()) {
    // Arrivals are spread evenly, and a line takes 60 % of its share. With four lines between 0
    // and 1, the first comes from 0 to 0.15, the second from 0.25 to 0.4, and the last is there at
    // 0.9.
    const llega = seg(u, lerp(desde, hasta, i / n), lerp(desde, hasta, (i + 0.6) / n));
    con(c, llega * (o.a ?? 1), () => {
      // A line rises by 10 into its place while it fades in.
      const cy = y + i * (o.lh ?? 44) + (1 - llega) * 10;
      box(c, x, cy - 16, 32, 32, { r: 9, fill: color, a: 0.2 });
      icono(c, ic, x + 16, cy, 17, color);
      txt(c, texto, x + 46, cy, { size: o.size ?? 19, w: 500, max: o.max ?? 520 });
    });
  }
}

/** The head of a chapter: its icon, its part and its name. */
export function titulo(
  c: Lienzo,
  arriba: string,
  nombre: string,
  u: number,
  o: { icono?: string; a?: number } = {},
): void {
  const { x, y, h, w } = ESCENARIO.titulo;
  // The head arrives during the first 3 % of u, fading in while it slides 12 to the right.
  const llega = seg(u, 0, 0.03);
  con(c, llega * (o.a ?? 1), () => {
    const dx = (1 - llega) * -12;
    // Without an icon the words begin at the left edge and gain its width.
    const hueco = o.icono ? h + 6 : 0;
    if (o.icono) {
      box(c, x + dx, y + 6, h - 12, h - 12, { r: 16, fill: C.acento, a: 0.16 });
      icono(c, o.icono, x + dx + (h - 12) / 2, y + h / 2, 32, C.acentoHi);
    }
    txt(c, arriba, x + dx + hueco, y + 18, { size: 17, w: 600, color: C.cobre, max: w - hueco });
    txt(c, nombre, x + dx + hueco, y + 50, { size: LETRA.titulo, w: 600, max: w - hueco });
  });
}

/** A whole number while it counts up. */
export const contador = (n: number, p: number): string => String(Math.round(n * Math.min(1, Math.max(0, p))));
