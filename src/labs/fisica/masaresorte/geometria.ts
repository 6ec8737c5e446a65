import { acota } from '../../../kits/comun';
import type { P2 } from '../../../kits/plano/tipos';

/** A mass and its springs in metres, drawn at the scale U. x is measured from the equilibrium. */
export interface GeoResorte {
  U: number;
  /** The drawn natural length of the springs together. */
  Ln: number;
  bw: number;
  hb: number;
  /** How far the weight stretches them. */
  dl: number;
  colgado: boolean;
  res: string;
  /** On a table: the wall, and the heights of springs and damper. Hanging: the centre at rest, and their abscissas. */
  xw: number;
  ys: number[];
  yb: number;
  ye: number;
  xs: number[];
  xb: number;
  centro(x: number): P2;
}

export function geoResorte(U: number, dl: number, colgado: boolean, res: string, conB: boolean): GeoResorte {
  const [Ln, bw, hb] = [2.6 * U, 0.8 * U, 0.62 * U];
  const ye = -(Ln + dl) - hb / 2;
  const dos = res === 'paralelo';
  const alturas = dos ? (conB ? [0.22, 0.52] : [0.3, 0.7]) : [conB ? 0.36 : 0.5];
  const lados = dos ? (conB ? [-0.32, 0.02] : [-0.25, 0.25]) : [conB ? -0.18 : 0];
  return {
    U,
    Ln,
    bw,
    hb,
    dl,
    colgado,
    res,
    xw: -Ln - bw / 2,
    ys: alturas.map((y) => y * hb),
    yb: 0.82 * hb,
    ye,
    xs: lados.map((x) => x * bw),
    xb: 0.3 * bw,
    centro: (x) => (colgado ? [0, ye - x] : [x, hb / 2]),
  };
}

type Amortiguador = Record<'cilindro' | 'fondo' | 'vastago' | 'piston', P2[]>;

/** A damper from a fixed point to a moving one, whose piston never leaves its cylinder. `Leq`: their distance at rest. */
export function amortiguador(a: P2, b: P2, Ln: number, Leq: number, ancho: number, vertical: boolean): Amortiguador {
  const d: P2 = vertical ? [0, Math.sign(b[1] - a[1]) || -1] : [Math.sign(b[0] - a[0]) || 1, 0];
  const w = ancho / 2;
  const en = (largo: number, lado = 0): P2 => [a[0] + d[0] * largo - d[1] * lado, a[1] + d[1] * largo + d[0] * lado];
  const [fondo, boca] = [0.08 * Ln, 0.45 * Ln];
  const lejos = Math.hypot(b[0] - a[0], b[1] - a[1]);
  const dp = acota(lejos - (Leq - 0.27 * Ln), 0.1 * Ln, 0.43 * Ln);
  return {
    cilindro: [en(boca, w), en(fondo, w), en(fondo, -w), en(boca, -w)],
    fondo: [a, en(fondo)],
    vastago: [en(dp), b],
    piston: [en(dp, 0.8 * w), en(dp, -0.8 * w)],
  };
}
