import type { P2, PedidoRotulo, Pts } from '../../../kits/plano/tipos';
import { medio, unit } from './cajas';

/** Between the anchor (tip or arc) and the border of its label. */
export const HUECO = 6;

/** Degrees around a tip: outside, nearest to the arrow's direction first; then backwards. */
const GIROS_AFUERA = [0, -25, 25, -50, 50, -75, 75, -95, 95];
const GIROS_ATRAS = [-120, 120, -145, 145, 180];
/** In between, where those are taken: still beside the tip. */
const GIROS_FINOS = [-12, 12, -37, 37, -62, 62, -85, 85, -107, 107, -132, 132, -162, 162];
const EXTRA = [0, 8, 18, 32, 50];
/** For labels that a leader line joins to their tip. */
const EXTRA_LEJOS = [70, 95, 125, 160];
/** Of an angle of 60° or more, and how many of the distances are near its arc. */
const [COSENO_ANCHO, CERCA] = [0.5, 3];
const LADO_ANG = [0, 4, -4, 8, -8, 14, -14, 21, -21, 29, -29, 38, -38, 52, -52, 68, -68];

/** Around a point: right above, right below, left above, left below, then straight. */
const GIROS_PUNTO = [-45, 45, -135, 135, -90, 0, 90, 180];
/** Along a segment, from its middle, as shares of its length. */
const CORRIDAS = [0, 0.17, -0.17, 0.32, -0.32];
/** Along a curve, back from its end, in pixels. */
const VUELTAS = [0, 28, 60, 100, 150, 210, 285, 380];

export type TipoPedido = PedidoRotulo['tipo'];
type De<T extends TipoPedido> = Extract<PedidoRotulo, { tipo: T }>;

/**
 * The places where a label may go, best first; the first is its default place. Each is worked out when it is asked for:
 * a label that stays where it was needs two of them.
 */
export interface Sitios {
  n: number;
  /** For an angle: so many of them lie on its bisector. */
  nBisectriz?: number;
  en(i: number): P2;
}

export const ancho = (p: PedidoRotulo): number => p.w || 20;
export const alto = (p: PedidoRotulo): number => p.h || 16;

/** The point of the drawing that a label belongs to. */
export function anclaDe(p: PedidoRotulo): P2 {
  switch (p.tipo) {
    case 'punta':
      return p.punta;
    case 'angulo':
      return p.centro;
    case 'lado':
      return [(p.a[0] + p.b[0]) / 2, (p.a[1] + p.b[1]) / 2];
    case 'punto':
      return p.p;
    case 'curva':
      return p.pts.findLast((q) => q !== null) ?? [0, 0];
  }
}

function gira([x, y]: P2, grados: number): P2 {
  const t = (grados * Math.PI) / 180;
  const [c, s] = [Math.cos(t), Math.sin(t)];
  return [x * c - y * s, x * s + y * c];
}

/** The centre of a w × h box in direction v from p, whose nearest point to p lies at distance D. */
function aDistancia(p: P2, v: P2, w: number, h: number, D: number): P2 {
  const [ux, uy] = [Math.abs(v[0]), Math.abs(v[1])];
  // Straight ahead the nearest point lies on a side of the box, at a slant it is a corner.
  const porX = (D + w / 2) / ux;
  const porY = (D + h / 2) / uy;
  let s = porX;
  if (!(porX * uy <= h / 2)) {
    const m = medio(v, w, h);
    s = porY * ux <= w / 2 ? porY : m + Math.sqrt(Math.max(0, m * m + D * D - (w * w + h * h) / 4));
  }
  return [p[0] + v[0] * s, p[1] + v[1] * s];
}

/** Every direction at the first distance, then every one at the next. */
function alrededor(p: P2, e: P2, giros: readonly number[], lejos: readonly number[], w: number, h: number): Sitios {
  return {
    n: giros.length * lejos.length,
    en: (i) => aDistancia(p, gira(e, giros[i % giros.length]!), w, h, HUECO + lejos[Math.floor(i / giros.length)]!),
  };
}

const seguidos = (a: Sitios, b: Sitios): Sitios => ({
  n: a.n + b.n,
  en: (i) => (i < a.n ? a.en(i) : b.en(i - a.n)),
});

/** The last stretch of a run, from its start; names stand there, and the rest of a long curve is never looked at. */
function cola(pts: Pts, largo: number): { p: P2[]; hasta: number[] } {
  const p: P2[] = [];
  const desdeElFin: number[] = [];
  for (let i = pts.length - 1; i >= 0 && (desdeElFin.at(-1) ?? 0) < largo; i--) {
    const q = pts[i];
    if (!q) continue;
    const antes = p.at(-1);
    desdeElFin.push(antes ? desdeElFin.at(-1)! + Math.hypot(q[0] - antes[0], q[1] - antes[1]) : 0);
    p.push(q);
  }
  const total = desdeElFin.at(-1) ?? 0;
  return { p: p.reverse(), hasta: desdeElFin.reverse().map((d) => total - d) };
}

function deCurva(pedido: De<'curva'>, w: number, h: number): Sitios {
  const { p: pts, hasta } = cola(pedido.pts, VUELTAS.at(-1)! + w + h);
  const total = hasta.at(-1) ?? 0;
  const en = (s: number): { p: P2; t: P2 } => {
    if (pts.length < 2) return { p: pts[0] ?? [0, 0], t: [1, 0] };
    // From the end, where names stand.
    const i = Math.min(pts.length - 1, Math.max(1, hasta.findLastIndex((l) => l < s) + 1));
    const [a, b] = [pts[i - 1]!, pts[i]!];
    const largo = hasta[i]! - hasta[i - 1]!;
    const f = Math.min(1, Math.max(0, (s - hasta[i - 1]!) / Math.max(largo, 1e-9)));
    return { p: [a[0] + (b[0] - a[0]) * f, a[1] + (b[1] - a[1]) * f], t: unit([b[0] - a[0], b[1] - a[1]], [1, 0]) };
  };
  // Where a curve leaves the picture its name ends a little before.
  const fin = total - medio(en(total).t, w, h) - 4;
  return {
    n: VUELTAS.length * 4,
    en: (i) => {
      const { p, t } = en(Math.max(0, fin - VUELTAS[Math.floor(i / 2) % VUELTAS.length]!));
      const arriba: P2 = t[0] >= 0 ? [t[1], -t[0]] : [-t[1], t[0]];
      const lado = (i % 2 === 0 ? 1 : -1) * (medio(arriba, w, h) + (i < VUELTAS.length * 2 ? 3 : 12));
      return [p[0] + arriba[0] * lado, p[1] + arriba[1] * lado];
    },
  };
}

function deLado({ a, b }: De<'lado'>, w: number, h: number): Sitios {
  const u = unit([b[0] - a[0], b[1] - a[1]], [1, 0]);
  // Above it, or to the right of an upright one.
  const n: P2 = u[0] > 1e-6 || (Math.abs(u[0]) <= 1e-6 && u[1] > 0) ? [u[1], -u[0]] : [-u[1], u[0]];
  const lejos = [0, 8, 18];
  const porVuelta = CORRIDAS.length * 2;
  return {
    n: porVuelta * lejos.length,
    en: (i) => {
      const f = 0.5 + CORRIDAS[Math.floor((i % porVuelta) / 2)]!;
      const d = (i % 2 === 0 ? 1 : -1) * (medio(n, w, h) + HUECO - 2 + lejos[Math.floor(i / porVuelta)]!);
      return [a[0] + (b[0] - a[0]) * f + n[0] * d, a[1] + (b[1] - a[1]) * f + n[1] * d];
    },
  };
}

/** Whether an arc spans enough for a label that stands beside its middle to be still inside the angle. */
function esAncho({ centro, arco }: De<'angulo'>): boolean {
  const [a, b] = [arco?.[0], arco?.at(-1)].map((p) => p && unit([p[0] - centro[0], p[1] - centro[1]]));
  return !!a && !!b && a[0] * b[0] + a[1] * b[1] < COSENO_ANCHO;
}

function deAngulo(pedido: De<'angulo'>, w: number, h: number): Sitios {
  const { centro, u, radio } = pedido;
  const e = unit(u);
  const ancho = esAncho(pedido);
  // in a narrow angle only what is far out is still inside it; in a wide one that looks like nobody's
  const nBisectriz = ancho ? CERCA : EXTRA.length;
  const lados = LADO_ANG.length - 1;
  return {
    n: nBisectriz + lados * EXTRA.length,
    nBisectriz,
    en: (i) => {
      const k = i - nBisectriz;
      const [iLado, iExtra] =
        k < 0
          ? [0, i]
          : ancho
            ? [1 + (k % lados), Math.floor(k / lados)]
            : [1 + Math.floor(k / EXTRA.length), k % EXTRA.length];
      const [x, y] = aDistancia(centro, e, w, h, radio + HUECO + EXTRA[iExtra]!);
      const lado = LADO_ANG[iLado]!;
      return [x - e[1] * lado, y + e[0] * lado];
    },
  };
}

/** The places for a label. They follow from its shape and size alone, so a place has the same number in every frame. */
export function sitios(pedido: PedidoRotulo): Sitios {
  const w = ancho(pedido);
  const h = alto(pedido);
  switch (pedido.tipo) {
    case 'punta': {
      const { punta, cola } = pedido;
      const e = unit([punta[0] - cola[0], punta[1] - cola[1]]);
      const usuales = [...GIROS_AFUERA, ...GIROS_ATRAS];
      const cerca = alrededor(punta, e, [...usuales, ...GIROS_FINOS], [0], w, h);
      const lejos = [4, ...EXTRA.slice(1), ...(pedido.lejos ? EXTRA_LEJOS : [])];
      return seguidos(cerca, alrededor(punta, e, [...usuales, ...GIROS_FINOS], lejos, w, h));
    }
    case 'angulo':
      return deAngulo(pedido, w, h);
    case 'lado':
      return deLado(pedido, w, h);
    case 'curva':
      return deCurva(pedido, w, h);
    case 'punto': {
      const { p, enSitio, deCanto, radio = 0 } = pedido;
      // beside the corners of the box that keeps a disc free
      const fuera = Math.max(0, (radio + 1) * Math.SQRT2 + 0.5 - HUECO);
      const lejos = (deCanto ? EXTRA : EXTRA.slice(0, 3)).map((d) => d + fuera);
      const cerca = alrededor(p, [1, 0], GIROS_PUNTO, lejos, w, h);
      return enSitio ? seguidos({ n: 1, en: () => p }, cerca) : cerca;
    }
  }
}
