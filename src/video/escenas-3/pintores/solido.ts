import { flecha, linea } from '../../kit/formas';
import { formula } from '../../kit/formula';
import { C } from '../../kit/paletas';
import { con } from '../../kit/pincel';
import { poli } from '../../pintores/poli';
import type { Lienzo, Punto } from '../../tipos';

/** A point of space on the frame, and how near it is. */
export type P3 = (x: number, y: number, z: number) => readonly [X: number, Y: number, cerca: number];

/** A camera: x to the right, z up, y into the depth. */
export function cam(cx: number, cy: number, s: number, a1: number, a2: number): P3 {
  const [c1, s1, c2, s2] = [Math.cos(a1), Math.sin(a1), Math.cos(a2), Math.sin(a2)];
  return (x, y, z) => {
    const xr = x * c1 + y * s1;
    const yr = -x * s1 + y * c1;
    return [cx + s * xr, cy - s * (z * c2 + yr * s2), z * s2 - yr * c2];
  };
}

const plana = ([x, y]: readonly [number, number, number]): Punto => [x, y];

/** What y = √x sweeps when it turns about its axis by an angle. */
export function solido(c: Lienzo, p3: P3, th: number, o: { a?: number } = {}): void {
  if (th <= 0.001) return;
  const NF = Math.max(1, Math.ceil((40 * th) / (2 * Math.PI)));
  const en = (x: number, f: number) => p3(x, -Math.sqrt(x) * Math.sin(f), Math.sqrt(x) * Math.cos(f));
  const angulo = (j: number): number => (th * j) / NF;
  const X = Array.from({ length: 17 }, (_, i) => 4 * (i / 16) ** 1.5);
  const malla = X.map((x) => Array.from({ length: NF + 1 }, (_, j) => en(x, angulo(j))));
  const caras: { pts: (readonly [number, number, number])[]; luz: number }[] = [];
  for (let i = 0; i < 16; i++) {
    for (let j = 0; j < NF; j++) {
      caras.push({
        pts: [malla[i]![j]!, malla[i + 1]![j]!, malla[i + 1]![j + 1]!, malla[i]![j + 1]!],
        luz: 0.5 + 0.5 * Math.cos((angulo(j) + angulo(j + 1)) / 2 - 0.9),
      });
    }
  }
  caras.push({ pts: [p3(4, 0, 0), ...malla[16]!], luz: 0.35 });
  const hondo = ({ pts }: (typeof caras)[number]): number => pts.reduce((suma, p) => suma + p[2], 0) / pts.length;
  con(c, o.a, () => {
    for (const { pts, luz } of caras.map((cara) => ({ ...cara, d: hondo(cara) })).sort((a, b) => a.d - b.d)) {
      poli(c, pts.map(plana), {
        fill: `rgba(110,160,245,${0.1 + 0.26 * luz})`,
        stroke: 'rgba(141,180,250,.5)',
        lw: 0.7,
      });
    }
  });
}

/** The flat region under y = √x, turned by an angle. */
export function region3d(
  c: Lienzo,
  p3: P3,
  f: number,
  o: { fill?: string; stroke?: string; a?: number; n?: number; lw?: number } = {},
): void {
  const n = o.n ?? 40;
  const borde = Array.from({ length: n + 1 }, (_, i) => {
    const x = (4 * i) / n;
    return p3(x, -Math.sqrt(x) * Math.sin(f), Math.sqrt(x) * Math.cos(f));
  });
  poli(c, [p3(0, 0, 0), ...borde, p3(4, 0, 0)].map(plana), {
    fill: o.fill ?? 'rgba(110,160,245,.30)',
    stroke: o.stroke ?? C.acentoHi,
    lw: o.lw ?? 2,
    a: o.a,
  });
}

export function ejes3d(c: Lienzo, p3: P3, a: number, o: { colorX?: string } = {}): void {
  con(c, a, () => {
    const une = (de: ReturnType<P3>, hasta: ReturnType<P3>) => [de[0], de[1], hasta[0], hasta[1]] as const;
    const finX = p3(4.9, 0, 0);
    const finY = p3(0, 0, 2.6);
    const cero = p3(0, 0, 0);
    flecha(c, ...une(p3(-0.4, 0, 0), finX), { color: o.colorX ?? C.eje, w: 2, punta: 10 });
    linea(c, ...une(p3(0, 0, -2.1), cero), { color: C.eje, w: 1.5, a: 0.6 });
    flecha(c, ...une(cero, finY), { color: C.eje, w: 1.5, punta: 10 });
    formula(c, [{ v: 'x' }], finX[0] + 6, finX[1] + 18, { tam: 20, color: C.mut });
    formula(c, [{ v: 'y' }], finY[0] + 8, finY[1] + 8, { tam: 20, color: C.mut });
  });
}
