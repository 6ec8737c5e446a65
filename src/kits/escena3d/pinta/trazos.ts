import { hexDe } from '../../color';
import { anchoDeTrozos, conSubindices, escribeTrozos } from '../../plano/pintor/letra';
import type { Cuadro3D, ObjetoEscena, RayaEscena } from '../tipos';

/** A place on the canvas. */
export type Px = [x: number, y: number];
export type PtsPx = (Px | null)[];

/** Flat ends, or long dashed lines would cost most of a frame. */
export const DASH: Partial<Record<RayaEscena, number[]>> = {
  dash: [8, 5],
  dot: [2, 4],
  dashdot: [9, 4, 2, 4],
};

const NADA: number[] = [];

/** A colour from its channels, as far as they can be, with an opacity. */
export const css = ([r, g, b]: readonly number[], a = 1): string => hexDe([r!, g!, b!, a]);

/** The same colour, deeper. */
export const tinta = ([r, g, b]: readonly number[], f: number, a = 1): string => css([r! * f, g! * f, b! * f], a);

const presente = (p: Px | null | undefined): p is Px => !!p && Number.isFinite(p[0]) && Number.isFinite(p[1]);

/** Begins a path through points; one that is missing lifts the pen. */
export function pol(ctx: CanvasRenderingContext2D, pts: PtsPx, cierra = false): void {
  ctx.beginPath();
  let abierto = false;
  for (const p of pts) {
    if (!presente(p)) abierto = false;
    else if (abierto) ctx.lineTo(p[0], p[1]);
    else {
      ctx.moveTo(p[0], p[1]);
      abierto = true;
    }
  }
  if (cierra) ctx.closePath();
}

export function traza(
  ctx: CanvasRenderingContext2D,
  pts: PtsPx,
  color: string,
  ancho: number,
  raya: number[] = NADA,
  cierra = false,
  cabo: CanvasLineCap = raya.length ? 'butt' : 'round',
): void {
  pol(ctx, pts, cierra);
  ctx.strokeStyle = color;
  ctx.lineWidth = ancho;
  ctx.lineJoin = 'round';
  ctx.lineCap = cabo;
  const f = Math.max(1, 0.55 * ancho);
  ctx.setLineDash(raya.map((l) => l * f));
  ctx.stroke();
  ctx.setLineDash(NADA);
}

export function rellena(ctx: CanvasRenderingContext2D, pts: PtsPx, color: string | CanvasGradient): void {
  pol(ctx, pts, true);
  ctx.fillStyle = color;
  ctx.fill();
}

export function disco(ctx: CanvasRenderingContext2D, [x, y]: Px, r: number, color: string | CanvasGradient): void {
  ctx.beginPath();
  ctx.arc(x, y, r, 0, 2 * Math.PI);
  ctx.fillStyle = color;
  ctx.fill();
}

/** Marks what is chosen, under it and along its outline. */
export function realce(c: Cuadro3D, o: ObjetoEscena, pts: PtsPx, cierra = false): void {
  if (c.esSel(o)) traza(c.ctx, pts, css(c.rgba(c.tema.acento), 0.3), c.estiloDe(o).grosor + 8, NADA, cierra);
}

export interface OpcionesLetra {
  color?: string;
  size?: number;
  bold?: boolean;
  italic?: boolean;
  align?: CanvasTextAlign;
  base?: CanvasTextBaseline;
  /** False writes without one. */
  halo?: false | string;
  anchoHalo?: number;
}

export const fuente = (c: Cuadro3D, size: number, bold = false, italic = false): string =>
  `${italic ? 'italic ' : ''}${bold ? 600 : 500} ${size}px ${c.tema.letra}`;

/** How wide a text is written. */
export function anchoDeLetra(c: Cuadro3D, texto: string, size: number, bold = false, italic = false): number {
  const trozos = conSubindices(texto, true) ?? [{ t: texto, sub: false }];
  return anchoDeTrozos(c.ctx, trozos, { size, fuente: (tam) => fuente(c, tam, bold, italic) });
}

/** Every text of a scene stands on a halo: it may fall on the grid or on a line. */
export function letra(c: Cuadro3D, x: number, y: number, texto: string | undefined, o: OpcionesLetra = {}): void {
  if (!texto || !Number.isFinite(x) || !Number.isFinite(y)) return;
  const { ctx, tema } = c;
  const { size = 11 } = o;
  ctx.font = fuente(c, size, o.bold, o.italic);
  ctx.textAlign = o.align ?? 'center';
  ctx.textBaseline = o.base ?? 'middle';
  if (o.halo !== false) {
    ctx.lineJoin = 'round';
    ctx.miterLimit = 2;
    ctx.strokeStyle = o.halo ?? tema.halo;
    ctx.lineWidth = o.anchoHalo ?? 3.4;
  }
  ctx.fillStyle = o.color ?? tema.texto;
  const trozos = conSubindices(texto, true);
  const [halo, align] = [o.halo !== false, ctx.textAlign];
  if (trozos) {
    escribeTrozos(ctx, x, y, trozos, { size, align, halo, fuente: (tam) => fuente(c, tam, o.bold, o.italic) });
    return;
  }
  if (halo) ctx.strokeText(texto, x, y);
  ctx.fillText(texto, x, y);
}
