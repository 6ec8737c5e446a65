import { acota } from '../../../kits/comun';
import { flecha } from '../../kit/formas';
import { formula } from '../../kit/formula';
import { A } from '../../kit/paletas';
import { con, pluma } from '../../kit/pincel';
import { lerp } from '../../kit/tiempo';
import type { Lienzo } from '../../tipos';

type P3 = readonly [number, number, number];

/** From deep blue through light to copper, by height. */
const TONOS: readonly P3[] = [
  [31, 79, 181],
  [110, 160, 245],
  [236, 240, 246],
  [240, 178, 122],
  [199, 108, 40],
];

function tono(t: number, luz: number): string {
  const en = acota(t, 0, 1) * (TONOS.length - 1);
  const i = Math.min(TONOS.length - 2, Math.floor(en));
  const rgb = TONOS[i]!.map((v, k) => Math.round(lerp(v, TONOS[i + 1]![k]!, en - i) * luz));
  return `rgb(${rgb.join(',')})`;
}

export interface OpcionesSuperficie {
  n?: number;
  R?: number;
  /** Stretches the heights; `hz` raises the surface from flat. */
  kz?: number;
  hz?: number;
  a?: number;
  colorCaja?: string;
  malla?: string;
  colorEje?: string;
}

/** A surface over a square, lit from the upper left, with its floor and axes. */
export function superficie(
  c: Lienzo,
  cx: number,
  cy: number,
  s: number,
  phi: number,
  el: number,
  f: (x: number, y: number) => number,
  o: OpcionesSuperficie = {},
): void {
  const { n = 26, R = 3, kz = 1.5, hz = 1 } = o;
  const [cp, sp, ce, se] = [Math.cos(phi), Math.sin(phi), Math.cos(el), Math.sin(el)];
  const pon = ([x, y, z]: P3): P3 => {
    const xr = x * cp - y * sp;
    const yr = x * sp + y * cp;
    return [cx + s * xr, cy - s * (yr * se + z * kz * ce), yr * ce - z * kz * se];
  };
  con(c, o.a, () => {
    const suelo = [
      [-R, -R],
      [R, -R],
      [R, R],
      [-R, R],
    ].map(([x, y]) => pon([x!, y!, -1.25]));
    pluma(c, { color: o.colorCaja ?? A.lineStrong, w: 1 });
    c.beginPath();
    for (const [x, y] of suelo) c.lineTo(x, y);
    c.closePath();
    c.stroke();

    const lado = n + 1;
    // flat lists: a frame of the film has no time for thousands of small ones
    const z = new Float64Array(lado * lado);
    const vistos = new Float64Array(3 * lado * lado);
    for (let i = 0; i < lado; i++) {
      for (let j = 0; j < lado; j++) {
        const [x, y] = [-R + (2 * R * i) / n, -R + (2 * R * j) / n];
        const k = i * lado + j;
        z[k] = f(x, y) * hz;
        vistos.set(pon([x, y, z[k]!]), 3 * k);
      }
    }
    const paso = (2 * R) / n;
    const celdas: { q: readonly number[]; d: number; color: string }[] = [];
    for (let i = 0; i < n; i++) {
      for (let j = 0; j < n; j++) {
        const k = i * lado + j;
        const q = [k, k + lado, k + lado + 1, k + 1] as const;
        const [z0, z1, z2, z3] = [z[q[0]]!, z[q[1]]!, z[q[2]]!, z[q[3]]!];
        // the diagonals are (1, 1) and (−1, 1) steps long
        const [du, dv] = [(z2 - z0) * kz, (z3 - z1) * kz];
        const [nx, ny, nz] = [dv - du, -du - dv, 2 * paso];
        const luz = 0.62 + 0.38 * Math.max(0, (-0.4 * nx - 0.3 * ny + 0.87 * nz) / Math.hypot(nx, ny, nz));
        const d = vistos[3 * q[0] + 2]! + vistos[3 * q[1] + 2]! + vistos[3 * q[2] + 2]! + vistos[3 * q[3] + 2]!;
        celdas.push({ q, d, color: tono(((z0 + z1 + z2 + z3) / 4 / Math.max(hz, 0.05) + 1) / 2, luz) });
      }
    }
    celdas.sort((a, b) => b.d - a.d);
    pluma(c, { color: o.malla ?? 'rgba(22,32,43,.35)', w: 0.7 });
    for (const { q, color } of celdas) {
      c.beginPath();
      for (const k of q) c.lineTo(vistos[3 * k]!, vistos[3 * k + 1]!);
      c.closePath();
      c.fillStyle = color;
      c.fill();
      c.stroke();
    }

    const color = o.colorEje ?? A.optEje;
    const [x0, y0] = pon([-R, -R, -1.25]);
    for (const [letra, fin] of [
      ['x', [R, -R, -1.25]],
      ['y', [-R, R, -1.25]],
      ['z', [-R, -R, 1.35]],
    ] as const) {
      const [x1, y1] = pon(fin);
      flecha(c, x0, y0, x1, y1, { color, w: 1.4, punta: 8 });
      formula(c, [{ v: letra }], x1 + 0.06 * (x1 - x0), y1 + 0.06 * (y1 - y0) + 5, { tam: 14, color, align: 'center' });
    }
  });
}
