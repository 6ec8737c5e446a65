import { margenes, regla } from './estado';

/** Where the paper and its margins lie, in screen pixels from the visible corner of the canvas. */
export interface Geo {
  z: number;
  /** The whole paper, in paper pixels. */
  W: number;
  H: number;
  ox: number;
  oy: number;
  /** Margins in paper pixels: left, right, top, bottom. */
  mi: number;
  md: number;
  ms: number;
  mf: number;
  c0: number;
  c1: number;
  r0: number;
  r1: number;
  /** Width between the margins, in paper pixels. */
  anchoUtil: number;
}

export function geo(): Geo | null {
  const { hoja } = regla;
  if (!hoja?.els.canvas || !hoja.els.paper) return null;
  const vista = hoja.els.canvas.getBoundingClientRect();
  const papel = hoja.els.paper.getBoundingClientRect();
  const z = hoja.zoom;
  const W = hoja._W ?? 816;
  const H = hoja._H ?? 1056;
  const { izqPx: mi, derPx: md, arribaPx: ms, abajoPx: mf } = margenes();
  const ox = papel.left - vista.left;
  const oy = papel.top - vista.top;
  return {
    z,
    W,
    H,
    ox,
    oy,
    mi,
    md,
    ms,
    mf,
    c0: ox + mi * z,
    c1: ox + (W - md) * z,
    r0: oy + ms * z,
    r1: oy + (H - mf) * z,
    anchoUtil: Math.max(24, W - mi - md),
  };
}
