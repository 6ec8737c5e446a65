import { principio } from '../../core/comun/texto';
import type { RegionRecord } from '../../core/documento/tipos';
import { comoTexto } from '../../core/hoja';
import { medida } from '../../math/documentos/imagen/medida';

export interface DatosImagen {
  /** The picture itself, as a data address; empty when there is none. */
  src: string;
  /** What it shows, for who cannot see it. */
  alt: string;
  /** Its own size in px, which gives the proportion. */
  nw: number;
  nh: number;
}

const MAX_ALT = 1000;
/** Widest picture in a new box. */
const ANCHO = 360;
/** An icon can still be grasped. */
const MINIMO = 48;
/** What the box has more than the picture: air and border on both sides. */
export const RELLENO = 8;

const esImagen = (src: unknown): src is string => typeof src === 'string' && src.startsWith('data:image/');

export function leeImagen(r: RegionRecord): DatosImagen {
  const [nw, nh] = [medida(r.nw), medida(r.nh)];
  return {
    src: esImagen(r.src) ? r.src : '',
    alt: principio(comoTexto(r.alt), MAX_ALT),
    nw: nw && nh ? nw : medida(r.w) || ANCHO,
    nh: nw && nh ? nh : medida(r.h) || (ANCHO * 3) / 4,
  };
}

/** The box of a new picture. A strip gets no box that is pages long around a line of a few pixels. */
export function cajaNueva({ nw, nh }: DatosImagen, pagina: number): { w: number; h: number } {
  const w = Math.max(MINIMO, Math.round(nw * Math.min(1, ANCHO / nw)) + RELLENO);
  const h = Math.round(((w - RELLENO) * nh) / nw) + RELLENO;
  return { w, h: h > pagina ? Math.min(h, nh + RELLENO) : h };
}
