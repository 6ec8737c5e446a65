import { distSegmento } from '../../../kits/plano/geometria';
import type { P2, Ventana } from '../../../kits/plano/tipos';
import { cajaDe } from '../../../kits/plano/vista';
import { polarAComps } from '../base/aritmetica';
import type { Vista } from '../base/modelo';
import { polar } from './polar';
import type { AsaVector, Flecha, MapaPlano } from './tipos';

type Ajuste = Pick<Vista, 'ajuste' | 'ajusteModo' | 'ajusteAng'>;

const limpio = (x: number): number => Number(x.toFixed(10)) + 0;
const aPaso = (x: number, paso: number): number => (paso > 0 ? limpio(Math.round(x / paso) * paso) : x);

/** Components snapped to the view's grid, or to its moduli and angles. */
export function ajusta(comps: readonly number[], { ajuste, ajusteModo, ajusteAng }: Ajuste): number[] {
  if (ajusteModo !== 'polar') return comps.map((c) => aPaso(c, ajuste));
  const { modulo, angulo } = polar(comps);
  // A vector never collapses.
  return angulo === null
    ? [...comps]
    : polarAComps(aPaso(modulo, ajuste) || ajuste || modulo, aPaso(angulo, ajusteAng)).map(limpio);
}

export const ajustaPunto = (p: P2, { ajuste }: Pick<Ajuste, 'ajuste'>): P2 => [
  aPaso(p[0], ajuste),
  aPaso(p[1], ajuste),
];

type Limites = Pick<Vista, 'xmin' | 'xmax' | 'ymin' | 'ymax'>;

/** What shows some vectors and the origin, with air around. */
export function encuadre(
  lista: readonly { desde?: readonly number[] | null; comps?: readonly number[] | null }[],
): Limites {
  const puntos: P2[] = [[0, 0]];
  for (const { desde, comps } of lista) {
    if (!comps) continue;
    const [x, y] = [desde?.[0] ?? 0, desde?.[1] ?? 0];
    puntos.push([x, y], [x + (comps[0] ?? 0), y + (comps[1] ?? 0)]);
  }
  const buenos = puntos.filter((p) => p.every(Number.isFinite));
  const lados = (eje: 0 | 1): [number, number] => {
    const valores = buenos.map((p) => p[eje]);
    let [a, b] = [Math.min(...valores), Math.max(...valores)];
    if (b - a < 1e-9 * Math.max(1e-9, ...valores.map(Math.abs))) [a, b] = [a - 1, b + 1];
    const aire = 0.12 * (b - a);
    return [a - aire, b + aire];
  };
  const [[xmin, xmax], [ymin, ymax]] = [lados(0), lados(1)];
  return { xmin, xmax, ymin, ymax };
}

const LARGO_PUNTA = 12;
const APERTURA = Math.PI / 6;

export interface OpFlecha {
  punta?: number;
  /** Half the opening of the head, in degrees. */
  angulo?: number;
  /** −1: the label on the other side. */
  lado?: 1 | -1;
  separa?: number;
}

/** An arrow in pixels; null when it is too short to have a head. */
export function flecha(
  a: P2,
  b: P2,
  { punta = LARGO_PUNTA, angulo, lado = 1, separa = 8 }: OpFlecha = {},
): Flecha | null {
  const largo = Math.hypot(b[0] - a[0], b[1] - a[1]);
  if (!(largo >= 1)) return null;
  const u: P2 = [(b[0] - a[0]) / largo, (b[1] - a[1]) / largo];
  const abre = angulo === undefined ? APERTURA : (angulo * Math.PI) / 180;
  const lp = Math.min(punta, 0.6 * largo);
  const base: P2 = [b[0] - u[0] * lp * Math.cos(abre), b[1] - u[1] * lp * Math.cos(abre)];
  const w = lp * Math.sin(abre);
  const n: P2 = [u[1] * lado, -u[0] * lado];
  return {
    // The shaft ends at the head's base: further on it would blunt the tip.
    astil: [a, base],
    punta: [b, [base[0] - w * u[1], base[1] + w * u[0]], [base[0] + w * u[1], base[1] - w * u[0]]],
    rotulo: [a[0] + 0.75 * (b[0] - a[0]) + separa * n[0], a[1] + 0.75 * (b[1] - a[1]) + separa * n[1]],
    u,
    n,
    largo,
  };
}

export interface Agarrable {
  id: string;
  a: P2;
  b: P2;
  /** The centre of its label. */
  rot?: P2 | null;
  /** Its tail can be taken hold of. */
  fijo?: boolean;
}

const NIVEL: Record<AsaVector, number> = { punta: 4, rotulo: 3, cola: 2, cuerpo: 1 };

/** What lies under a pointer: tips before labels, tails and bodies, whichever is nearer. */
export function asaBajo(p: P2, lista: readonly Agarrable[], radio = 10): { id: string; asa: AsaVector } | null {
  let mejor: { id: string; asa: AsaVector; d: number } | null = null;
  for (const [k, { id, a, b, rot, fijo }] of lista.entries()) {
    const hasta = (q: P2): number => Math.hypot(p[0] - q[0], p[1] - q[1]);
    const asas: [AsaVector, number][] = [['punta', hasta(b)]];
    if (rot) asas.push(['rotulo', hasta(rot)]);
    if (fijo) asas.push(['cola', hasta(a)]);
    asas.push(['cuerpo', distSegmento(p, a, b) + Math.min(0.6 * radio, 6)]);
    for (const [asa, lejos] of asas) {
      // Of two at the same distance the later one lies on top.
      const d = lejos - k * 1e-6;
      if (d > radio) continue;
      if (!mejor || NIVEL[asa] > NIVEL[mejor.asa] || (NIVEL[asa] === NIVEL[mejor.asa] && d < mejor.d))
        mejor = { id, asa, d };
    }
  }
  return mejor && { id: mejor.id, asa: mejor.asa };
}

/** The frame of a plane of W × H pixels: the overlay falls on the same pixels as the plane below. */
export function mapa(v: Ventana, reglas: boolean, W: number, H: number): MapaPlano {
  const caja = cajaDe(W, H, reglas);
  const sx = (caja.x1 - caja.x0) / (v.x1 - v.x0);
  const sy = (caja.y1 - caja.y0) / (v.y1 - v.y0);
  return {
    caja,
    sx,
    sy,
    X: (x) => caja.x0 + (x - v.x0) * sx,
    Y: (y) => caja.y1 - (y - v.y0) * sy,
    iX: (px) => v.x0 + (px - caja.x0) / sx,
    iY: (py) => v.y0 + (caja.y1 - py) / sy,
  };
}
