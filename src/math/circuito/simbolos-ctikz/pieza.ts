/*
 * Turns a part between two terminals into SVG, and tells where its label went. pieza asks for the
 * frame and the symbol first and returns an error value when either is missing; then it settles
 * the label's text and place, and writes everything into one group. Geometry stays in grid units
 * until it is written, when it is multiplied by paso, while letter sizes and the label's returned
 * box are in pixels. The helpers for the label's text, place and box are exported so that voltage
 * marks can keep clear of it.
 */
import { escapaXml } from '../../../core/comun/texto';
import type { P2, Pieza, ValorPieza } from '../comun/tipos';
import { type CuerpoPieza, cuerpoDe, type PiezaDibujada, type PrimitivaCuerpo, tipoCuerpo } from './cuerpos';
import { type LetreroLibro, letreroDe, type OpcionesLetrero, type PiezaConLetrero } from './letrero';
import { geometria, type MarcoPieza } from './marco';
import { ACENTO, G_CABLE, G_CUERPO, LETRA, PT, RLEN, SEP, TINTA } from './medidas';
import {
  type Ancla,
  type BaseTexto,
  linea,
  marca,
  type OpcionesDibujo,
  opcionesDe,
  type Pluma,
  puntos,
  type SitioTexto,
  signoSvg,
  textoEn,
} from './svg';
import { anchoTexto, textoSvg } from './texto';

export interface OpcionesTexto extends OpcionesLetrero {
  leido?: ValorPieza | null;
}

const verDe = (p: Partial<Pieza>): 'ambos' | 'rotulo' | 'valor' | 'nada' => p.ver ?? 'ambos';
const etqDe = (p: Partial<Pieza>): P2 => [p.etq?.dx ?? 0, p.etq?.dy ?? 0];

/** The label of a part, without what the part hides. */
export function partesTexto(
  p: PiezaConLetrero & Partial<Pieza>,
  valorTexto?: string | null,
  { leido, ...opc }: OpcionesTexto = {},
): LetreroLibro {
  // The argument valorTexto replaces the one in opc even when it is undefined, so a caller that
  // has it among its options must pass it separately too, as pieza does.
  const l = letreroDe(p, leido, { ...opc, valorTexto });
  const ver = verDe(p);
  // A «libre» label has its text in rot, which therefore stays even when only the value is asked
  // for; «nada» alone hides it.
  const todo = l.modo === 'libre' && ver !== 'nada';
  const rot = todo || ver === 'ambos' || ver === 'rotulo' ? l.rot : '';
  const val = ver === 'ambos' || ver === 'valor' ? l.val : '';
  const algo = !!(rot || val);
  // Emphasis and warning belong to visible text: a label hidden in full is neither marked as out
  // of step nor carries a notice.
  return { ...l, rot, val, negrita: l.negrita && !!rot, desfasado: algo && l.desfasado, aviso: algo ? l.aviso : '' };
}

const enLinea = ({ rot, val }: LetreroLibro): string => [rot, val].filter(Boolean).join(' = ');

/** The same label in one line. */
export const textoDe = (p: PiezaDibujada, valorTexto?: string | null, opc?: OpcionesTexto): string =>
  enLinea(partesTexto(p, valorTexto, opc));

/** The corner or side of a text that looks back along an outward normal. */
export function anclaDe(nx: number, ny: number): { ancla: Ancla; vbase: BaseTexto } {
  // With y downwards, a normal of (0.7, −0.7) points up and to the right, so the text's lower left
  // corner goes at the point. Up to 0.4 a component counts as none: (0.3, −0.95) gives a text
  // centred above.
  const ancla = nx > 0.4 ? 'start' : nx < -0.4 ? 'end' : 'middle';
  if (Math.abs(ny) <= 0.4) return { ancla, vbase: 'medio' };
  return { ancla, vbase: ny < 0 ? 'abajo' : 'arriba' };
}

export interface SitioRotulo extends SitioTexto {
  lado: 1 | -1;
  /** From the axis, before the shift by hand. */
  dist: number;
  etq: P2;
  /** LaTeX places it there by itself. */
  natural: boolean;
}

/**
 * The label stands off the middle of the part, at the symbol's usual edge or, if something sticks
 * out further on that side, beyond it. With an edge of 0.3 and a reach of 0.5, dist is 0.5 + SEP
 * and natural is false.
 */
const lugarDe = (p: PiezaDibujada, g: MarcoPieza, cuerpo: CuerpoPieza): SitioRotulo => {
  const lado = p.lado === -1 ? -1 : 1;
  const [borde, alcance] = lado > 0 ? [cuerpo.arriba, cuerpo.fuera[0]] : [cuerpo.abajo, cuerpo.fuera[1]];
  // The tolerance keeps rounding from turning two equal distances into a clash.
  const choca = alcance > borde + 1e-9;
  const dist = (choca ? alcance : borde) + SEP;
  const [x, y] = g.en(0, lado * dist);
  const etq = etqDe(p);
  // The shift by hand is added last, so dist and the anchor remain those of the unshifted place.
  return {
    x: x + etq[0],
    y: y + etq[1],
    ...anclaDe(g.n[0] * lado, g.n[1] * lado),
    lado,
    dist,
    etq,
    natural: !choca && !etq[0] && !etq[1],
  };
};

/** Where the label of a part goes, in grid units; null without a symbol. */
export function posRotulo(p: PiezaDibujada): SitioRotulo | null {
  const g = geometria(p);
  const cuerpo = cuerpoDe(p, g);
  return g && cuerpo ? lugarDe(p, g, cuerpo) : null;
}

/**
 * Carries no unit of its own: pieza fills it in pixels, the voltage marks in grid units.
 */
export interface Caja {
  x: number;
  y: number;
  w: number;
  h: number;
}

/** The box of a text at its place. */
export const cajaDe = (x: number, y: number, ancla: Ancla, vbase: BaseTexto, w: number, h: number): Caja => ({
  x: x - (ancla === 'start' ? 0 : ancla === 'end' ? w : w / 2),
  y: y - (vbase === 'arriba' ? 0 : vbase === 'abajo' ? h : h / 2),
  w,
  h,
});

const grosorDe = (c: string): number => (c === 'cuerpo' ? G_CUERPO : c === 'signo' ? 0.6 * G_CABLE : G_CABLE);

/**
 * Only positions go through the frame. Signs and letters therefore stay upright when the part is
 * turned, while lines and outlines turn with it.
 */
function primSvg(pr: PrimitivaCuerpo, g: MarcoPieza, pluma: Pluma): string {
  const { paso, grosor } = pluma;
  if (pr.t === 'sg') return signoSvg(g.en(pr.u, pr.v), pr.s, pr.signo, TINTA, pluma);
  if (pr.t === 'tx') {
    // Follows the part's own size and not pluma.letra: a part with half the usual rlen gets
    // letters of 0.31 * LETRA, whatever the size of the labels.
    const letra = (0.62 * LETRA * paso * g.rlen) / RLEN;
    const [x, y] = g.en(pr.u, pr.v);
    const sitio: SitioTexto = { x, y, ancla: 'middle', vbase: 'medio' };
    return textoEn(sitio, pr.s, letra, TINTA, paso, { class: 'torv-cir-letra', 'font-weight': 'bold' });
  }
  const trazo = { class: `torv-cir-${pr.c}`, stroke: TINTA, 'stroke-width': grosorDe(pr.c) * paso * grosor };
  if (pr.t === 'o') {
    const [cx, cy] = g.en(pr.u, pr.v);
    return marca('circle', { cx: cx * paso, cy: cy * paso, r: pr.r * paso, fill: 'none', ...trazo });
  }
  const points = puntos(
    pr.p.map(([u, v]) => g.en(u, v)),
    paso,
  );
  if (pr.t === 'l') {
    return marca('polyline', { points, fill: 'none', ...trazo, 'stroke-linejoin': pr.zigzag ? 'bevel' : 'round' });
  }
  return marca('polygon', { points, fill: pr.t === 'f' ? TINTA : 'none', ...trazo, 'stroke-linejoin': 'miter' });
}

export interface RotuloDibujado {
  /** In pixels. */
  x: number;
  y: number;
  ancla: Ancla;
  vbase: BaseTexto;
  /**
   * In one line, joined with « = », even when the label is drawn in two.
   */
  texto: string;
  /**
   * The shift by hand, in grid units, and already included in x and y.
   */
  dx: number;
  dy: number;
  natural: boolean;
  /** In pixels; null without text. */
  caja: Caja | null;
  aviso: string;
  desfasado: boolean;
}

export interface OpcionesPieza extends OpcionesDibujo, OpcionesTexto {
  sinToque?: boolean;
  seleccionada?: boolean;
  /**
   * Leaves the label out of the drawing only; rotulo still reports its text, place and box.
   */
  sinRotulo?: boolean;
  /** Its label takes two lines: the name, and below it the value. */
  apilado?: boolean;
}

/** From one line of a label to the next, in heights of its letters. */
const RENGLON = 1.2;

function rotuloSvg(
  p: PiezaDibujada,
  partes: LetreroLibro,
  sitio: SitioRotulo,
  caja: Caja,
  pluma: Pluma,
  apilado: boolean,
): string {
  const { paso, letra } = pluma;
  const { rot, val, negrita, desfasado, aviso } = partes;
  const nombre = textoSvg(rot, letra, { negrita });
  const valor =
    textoSvg(val, letra) +
    (desfasado ? marca('tspan', { class: 'torv-cir-ojo', fill: ACENTO, 'font-weight': 'bold' }, ' ⚠') : '');
  // The place is in grid units and the line step in pixels, hence the division by paso.
  const en = (contenido: string, renglon = 0): string =>
    textoEn({ ...sitio, y: sitio.y + (renglon * RENGLON * letra) / paso }, contenido, letra, TINTA, paso, {
      class: 'torv-cir-rotulo',
    });
  // marca escapes attributes but not contents, so the notice is escaped here. The unfilled
  // rectangle still takes the pointer, which makes the gaps between letters respond as well.
  return marca(
    'g',
    { class: `torv-cir-etq${desfasado ? ' torv-cir-desfasado' : ''}`, 'data-k': 'etq', 'data-id': p.id },
    (desfasado ? marca('title', {}, escapaXml(aviso)) : '') +
      marca('rect', { x: caja.x, y: caja.y, width: caja.w, height: caja.h, fill: 'none', 'pointer-events': 'all' }) +
      (apilado ? en(nombre, -0.5) + en(valor, 0.5) : en(nombre + (rot && val ? ' = ' : '') + valor)),
  );
}

function halo(g: MarcoPieza, { ancho, fuera }: CuerpoPieza, { paso }: Pluma): string {
  const [w, arriba, abajo] = [ancho / 2 + 0.18, fuera[0] + 0.18, -(fuera[1] + 0.18)];
  // In order around the body, so that the outline doesn't cross itself. fuera[1] is a distance,
  // and is negated to fall on the lower side.
  const esquinas = [g.en(-w, arriba), g.en(w, arriba), g.en(w, abajo), g.en(-w, abajo)];
  return marca('polygon', {
    class: 'torv-cir-halo',
    points: puntos(esquinas, paso),
    fill: 'none',
    stroke: ACENTO,
    'stroke-width': Math.max(1, 1.2 * PT * paso),
    'stroke-dasharray': `${(0.15 * paso).toFixed(2)} ${(0.1 * paso).toFixed(2)}`,
  });
}

export type PiezaSvg = { svg: string; rotulo: RotuloDibujado } | { svg: ''; rotulo: null; error: string };

/** A whole part: where it is touched, its leads, its symbol and its label, each in a group that tells whose it is. */
export function pieza(p: PiezaDibujada, opc: OpcionesPieza = {}): PiezaSvg {
  const g = geometria(p);
  if (!g) return { svg: '', rotulo: null, error: 'La pieza necesita dos bornes distintos en la rejilla.' };
  const cuerpo = cuerpoDe(p, g);
  if (!cuerpo) return { svg: '', rotulo: null, error: `No conozco el tipo de pieza «${String(p.tipo)}».` };
  const pluma = opcionesDe(opc);
  const { paso, grosor, letra } = pluma;

  const partes = partesTexto(p, opc.valorTexto, opc);
  const texto = enLinea(partes);
  const sitio = lugarDe(p, g, cuerpo);
  const [x, y] = [sitio.x * paso, sitio.y * paso];
  // With only a name or only a value there is nothing to stack, and the label stays in one line.
  const apilado = !!opc.apilado && !!partes.rot && !!partes.val;
  const largo = apilado ? Math.max(anchoTexto(partes.rot), anchoTexto(partes.val)) : anchoTexto(texto);
  // Widths are in ems, and 0.9 makes room for the warning sign. With 12 pixel letters, the height
  // is 13.8 for one line and 28.2 for two.
  const ancho = (largo + (partes.desfasado ? 0.9 : 0)) * letra;
  const alto = (apilado ? 1.15 + RENGLON : 1.15) * letra;
  const caja = texto ? cajaDe(x, y, sitio.ancla, sitio.vbase, ancho, alto) : null;

  const cable = (desde: P2, hasta: P2): string =>
    linea([desde, hasta], TINTA, G_CABLE * paso * grosor, paso, { class: 'torv-cir-cable' });
  // Invisible, yet its stroke takes the pointer: a strip 0.9 units wide, easier to hit than the
  // thin lines.
  const toque = { class: 'torv-cir-toque', 'stroke-opacity': 0, 'pointer-events': 'stroke' };
  // Painted in this order, so the touch strip lies beneath everything and the label's rectangle,
  // coming last, gets the pointer first where they overlap.
  const svg = [
    opc.sinToque ? '' : linea([p.a, p.b], TINTA, 0.9 * paso, paso, toque),
    opc.seleccionada ? halo(g, cuerpo, pluma) : '',
    cable(p.a, g.en(-cuerpo.ancho / 2, 0)),
    cable(g.en(cuerpo.ancho / 2, 0), p.b),
    ...cuerpo.prims.map((pr) => primSvg(pr, g, pluma)),
    caja && !opc.sinRotulo ? rotuloSvg(p, partes, sitio, caja, pluma, apilado) : '',
  ];
  const clases = [
    'torv-cir-pieza',
    `torv-cir-${tipoCuerpo(p)}`,
    opc.seleccionada && 'torv-cir-sel',
    p.espejo && 'torv-cir-espejo',
  ];
  const { ancla, vbase, natural, etq } = sitio;
  const { aviso, desfasado } = partes;
  return {
    svg: marca('g', { class: clases.filter(Boolean).join(' '), 'data-pieza': p.id, 'data-tipo': p.tipo }, svg.join('')),
    rotulo: { x, y, ancla, vbase, texto, dx: etq[0], dy: etq[1], natural, caja, aviso, desfasado },
  };
}
