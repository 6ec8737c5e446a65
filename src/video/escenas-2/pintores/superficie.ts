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

export function tono(t: number, luz: number): string {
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

    const en = (i: number): number => -R + (2 * R * i) / n;
    const puntos = Array.from({ length: n + 1 }, (_, i) =>
      Array.from({ length: n + 1 }, (__, j): P3 => [en(i), en(j), f(en(i), en(j)) * hz]),
    );
    const celdas: { q: P3[]; d: number; color: string }[] = [];
    for (let i = 0; i < n; i++) {
      for (let j = 0; j < n; j++) {
        const q = [puntos[i]![j]!, puntos[i + 1]![j]!, puntos[i + 1]![j + 1]!, puntos[i]![j + 1]!];
        const vistos = q.map(pon);
        const zm = q.reduce((suma, p) => suma + p[2], 0) / 4;
        const [U, V] = [
          [q[2]![0] - q[0]![0], q[2]![1] - q[0]![1], (q[2]![2] - q[0]![2]) * kz],
          [q[3]![0] - q[1]![0], q[3]![1] - q[1]![1], (q[3]![2] - q[1]![2]) * kz],
        ] as const;
        let N = [U[1]! * V[2]! - U[2]! * V[1]!, U[2]! * V[0]! - U[0]! * V[2]!, U[0]! * V[1]! - U[1]! * V[0]!];
        if (N[2]! < 0) N = N.map((x) => -x);
        const largo = Math.hypot(...N) || 1;
        const luz = 0.62 + 0.38 * Math.max(0, (-0.4 * N[0]! - 0.3 * N[1]! + 0.87 * N[2]!) / largo);
        const d = vistos.reduce((suma, p) => suma + p[2], 0);
        celdas.push({ q: vistos, d, color: tono((zm / Math.max(hz, 0.05) + 1) / 2, luz) });
      }
    }
    celdas.sort((a, b) => b.d - a.d);
    pluma(c, { color: o.malla ?? 'rgba(22,32,43,.35)', w: 0.7 });
    for (const { q, color } of celdas) {
      c.beginPath();
      for (const [x, y] of q) c.lineTo(x, y);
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
