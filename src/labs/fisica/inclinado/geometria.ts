import type { P2, Ventana } from '../../../kits/plano/tipos';
import { PlanoInclinado } from '../../../math/fisica/plano-inclinado';

/** Where the wheel and the hanging mass are. */
export interface Polea {
  /** Radius and centre of the wheel. */
  rp: number;
  Pc: P2;
  /** Width and height of the mass. */
  w2: number;
  h2: number;
  /** How high the plane stands over the floor. */
  hM: number;
  /** From the wheel's centre down to the top of the mass: at the start, and at least. */
  d0: number;
  dmin: number;
  /** The abscissa of the rope. */
  x: number;
}

/** A plane and its block in metres, with the foot at the origin. */
export interface GeoPlano {
  L: number;
  th: number;
  /** Up the plane, and away from it. */
  u: P2;
  n: P2;
  /** Length and height of the block. */
  b: number;
  hb: number;
  /** The top corner. */
  C: P2;
  cuna: P2[];
  centro(s: number): P2;
  contacto(s: number): P2;
  esquinas(s: number): [P2, P2, P2, P2];
  polea?: Polea;
}

/** p + a·u + b·v */
export const suma = (p: P2, a: number, u: P2, b = 0, v: P2 = [0, 0]): P2 => [
  p[0] + a * u[0] + b * v[0],
  p[1] + a * u[1] + b * v[1],
];

/** The wheel stands beyond the top, as far as the mass needs to hang clear of the plane's back. */
function geoPolea(L: number, u: P2, n: P2, C: P2, e: number, hb: number): Polea {
  const [rp, w2, h2] = [0.075 * L, 0.07 * L, 0.08 * L];
  const sobre = hb / 2 - rp;
  const falta = C[0] + e + 0.008 * L + w2 / 2 - rp - (C[0] + sobre * n[0]);
  const lejos = u[0] > 1e-9 ? Math.max(0.01 * L, falta / u[0]) : 0.01 * L;
  const Pc = suma(C, lejos, u, sobre, n);
  const dmin = rp + 0.02 * L;
  return { rp, w2, h2, hM: L, Pc, dmin, d0: Math.max(0.25 * L, dmin + 0.05 * L), x: Pc[0] + rp };
}

export function geoPlano(L: number, th: number, conPolea = false): GeoPlano {
  const [sen, cos] = PlanoInclinado.senCos(th);
  const [u, n]: [P2, P2] = [
    [cos, sen],
    [0 - sen, cos],
  ];
  const [b, hb, e] = [0.18 * L, 0.13 * L, 0.035 * L];
  const C = suma([0, 0], L + b, u);
  const centro = (s: number): P2 => suma([0, 0], b / 2 + s, u, hb / 2, n);
  const esquina = (s: number, du: 1 | -1, dn: 1 | -1): P2 => suma(centro(s), (du * b) / 2, u, (dn * hb) / 2, n);
  return {
    L,
    th,
    u,
    n,
    b,
    hb,
    C,
    cuna: [[0, 0], C, [C[0] + e, C[1]], [C[0] + e, 0]],
    centro,
    contacto: (s) => suma([0, 0], b / 2 + s, u),
    esquinas: (s) => [esquina(s, -1, -1), esquina(s, 1, -1), esquina(s, 1, 1), esquina(s, -1, 1)],
    ...(conPolea && { polea: geoPolea(L, u, n, C, e, hb) }),
  };
}

/** Angles of one window: while the top is dragged a little, it stays. */
const SECTOR = 5;

/** A window that holds the plane at every angle of its sector, with room for the arrows. */
export function vistaPlano(L: number, th: number, conPolea: boolean): Ventana {
  const desde = SECTOR * Math.min(90 / SECTOR, Math.floor(th / SECTOR));
  const [g0, g1] = [geoPlano(L, desde, conPolea), geoPlano(L, Math.min(90, desde + SECTOR), conPolea)];
  const vista = {
    x0: -0.45 * L,
    x1: Math.max(g0.C[0], g1.C[0]) + 0.485 * L,
    y0: -0.42 * L,
    y1: Math.max(g0.C[1], g1.C[1]) + 0.36 * L,
  };
  const [p0, p1] = [g0.polea, g1.polea];
  if (!p0 || !p1) return vista;
  return {
    x0: vista.x0,
    x1: Math.max(vista.x1, Math.max(p0.x, p1.x) + 0.25 * L),
    y0: -p0.hM - 0.06 * L,
    y1: Math.max(vista.y1, Math.max(p0.Pc[1], p1.Pc[1]) + 0.3 * L),
  };
}
