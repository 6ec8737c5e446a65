import { acota } from '../../../kits/comun';
import type { P2 } from '../../../kits/plano/tipos';
import { MED } from './medidas';

/** A small arrow: how long, how wide, and how deep its notch as a fraction of the length. */
export interface Tamano {
  largo: number;
  ancho: number;
  muesca?: number;
}

/** The small arrow that suits a line of this width. */
export function tamanoSentido(grosor: number): Tamano {
  const g = acota(grosor || 2, 1, 6);
  return { largo: 5.4 + 1.8 * g, ancho: 4 + 1.5 * g };
}

/** The corners of a small arrow centred on a point: tip, wing, notch, wing. */
export function flechita(x: number, y: number, ux: number, uy: number, t: Tamano = tamanoSentido(2)): P2[] {
  const medio = t.largo / 2;
  const ala = t.ancho / 2;
  const fondo = t.largo * (0.5 - (t.muesca ?? MED.sentidoMuesca));
  const [px, py] = [x - ux * medio, y - uy * medio];
  return [
    [x + ux * medio, y + uy * medio],
    [px - uy * ala, py + ux * ala],
    [x - ux * fondo, y - uy * fondo],
    [px + uy * ala, py - ux * ala],
  ];
}

/** The head of a dart: how long, how wide, how far its notch lies from the tip, and the shaft that suits it. */
export interface CabezaDardo {
  largo: number;
  ancho: number;
  muesca: number;
  astil: number;
}

/** The head for a line of width `g` on an arrow of length `L`, never longer than `tope`. */
export function cabezaDardo(g: number, L: number, tope = Number.POSITIVE_INFINITY): CabezaDardo {
  const grosor = g > 0 ? g : 2;
  const largo = Math.min(9 + 1.9 * grosor, tope > 0 ? tope : Number.POSITIVE_INFINITY, L);
  const ancho = Math.min(4.6 + 1.7 * grosor, 0.74 * largo);
  return { largo, ancho, muesca: 0.74 * largo, astil: Math.min(grosor, 0.55 * ancho) };
}

/** An arrow with a notched head; too short for one, it is a point at its foot. */
export type Dardo =
  | { punto: true; L: number; pie: P2 }
  | {
      punto: false;
      L: number;
      pie: P2;
      /** Its unit direction. */
      u: P2;
      largo: number;
      ancho: number;
      muesca: P2;
      astil: number;
      /** Tip, wing, notch, wing. */
      cabeza: P2[];
      /** Where the shaft stops; null when the head is all there is. */
      finAstil: P2 | null;
      /** A dot at the foot. */
      radioPie: number;
      /** The edge of a hollow head. */
      filo: number;
    };

/** The dart from foot a to tip b for a line of width `g`. */
export function dardo(a: P2, b: P2, g: number, o: { hueca?: boolean; tope?: number } = {}): Dardo {
  const L = Math.hypot(b[0] - a[0], b[1] - a[1]);
  if (!(L >= 2)) return { punto: true, L: L || 0, pie: a };
  const u: P2 = [(b[0] - a[0]) / L, (b[1] - a[1]) / L];
  const k = cabezaDardo(g, L, o.tope);
  const atras = (d: number): P2 => [b[0] - u[0] * d, b[1] - u[1] * d];
  // A hollow head any narrower reads as a smudge.
  const ala = Math.max(k.ancho, o.hueca ? Math.min(5.6, 1.1 * k.largo) : 0) / 2;
  const muesca = atras(k.muesca);
  const [qx, qy] = atras(k.largo);
  return {
    punto: false,
    L,
    pie: a,
    u,
    largo: k.largo,
    ancho: 2 * ala,
    muesca,
    astil: k.astil,
    cabeza: [b, [qx - u[1] * ala, qy + u[0] * ala], muesca, [qx + u[1] * ala, qy - u[0] * ala]],
    // A little under the head: no gap shows, and nothing pokes through the tip.
    finAstil: L - k.muesca > 0.75 ? atras(k.muesca - 0.6) : null,
    radioPie: Math.max(1.7, 0.8 * k.astil),
    filo: acota(0.2 * k.ancho, 1.1, 1.5),
  };
}
