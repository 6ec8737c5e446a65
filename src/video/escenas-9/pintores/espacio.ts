import { coma } from '../../../math/fisica/fuerzas/numeros';
import { linea } from '../../kit/formas';
import { formula } from '../../kit/formula';
import { A } from '../../kit/paletas';
import { con, pluma } from '../../kit/pincel';
import { txt } from '../../kit/texto';
import { COL, GR } from '../../pintores/vectores/comun';
import type { Lienzo, Punto } from '../../tipos';

export type P3 = readonly [x: number, y: number, z: number];

/** Where a point of space stands on the frame. `D` is the direction to the eye, the same for all. */
export type Camara = ((p: P3) => Punto) & { readonly D: P3 };

const por = (a: P3, b: P3): number => a[0] * b[0] + a[1] * b[1] + a[2] * b[2];
const menos = (a: P3, b: P3): P3 => [a[0] - b[0], a[1] - b[1], a[2] - b[2]];
export const mas = (a: P3, b: P3): P3 => [a[0] + b[0], a[1] + b[1], a[2] + b[2]];
export const cruz = (a: P3, b: P3): P3 => [
  a[1] * b[2] - a[2] * b[1],
  a[2] * b[0] - a[0] * b[2],
  a[0] * b[1] - a[1] * b[0],
];
export const largo = (a: P3): number => Math.hypot(...a);

/** A parallel view: azimuth and elevation of the eye in degrees, z upwards. */
export function camara(
  cx: number,
  cy: number,
  s: number,
  azimut: number,
  elevacion: number,
  o: { pan?: Punto; centro?: P3 } = {},
): Camara {
  const [ca, sa, ce, se] = [
    Math.cos(azimut * GR),
    Math.sin(azimut * GR),
    Math.cos(elevacion * GR),
    Math.sin(elevacion * GR),
  ];
  const [R, U]: [P3, P3] = [
    [-sa, ca, 0],
    [-se * ca, -se * sa, ce],
  ];
  const [dx, dy] = o.pan ?? [0, 0];
  const en = (p: P3): Punto => {
    const q = menos(p, o.centro ?? [0, 0, 0]);
    return [cx + dx + s * por(q, R), cy + dy - s * por(q, U)];
  };
  return Object.assign(en, { D: [ce * ca, ce * sa, se] as const });
}

/** A thin arrow whose tip is a cone. */
export function flecha3d(
  c: Lienzo,
  P: Camara,
  cola: P3,
  punta: P3,
  color: string,
  o: { a?: number; p?: number; punta?: number; w?: number } = {},
): void {
  const p = Math.min(1, o.p ?? 1);
  const v = menos(punta, cola);
  const [x0, y0] = P(cola);
  const [x1, y1] = P(mas(cola, [v[0] * p, v[1] * p, v[2] * p]));
  const l = Math.hypot(x1 - x0, y1 - y0);
  if (!(p > 0 && l >= 2)) return;
  const [ux, uy] = [(x1 - x0) / l, (y1 - y0) / l];
  const pico = Math.min(o.punta ?? 14, 0.45 * l);
  const r = 0.3 * pico;
  const frente = Math.abs(por(v, P.D)) / largo(v);
  const [bx, by] = [x1 - ux * pico, y1 - uy * pico];
  con(c, o.a, () => {
    linea(c, x0, y0, bx, by, { color, w: o.w ?? 2 });
    c.fillStyle = color;
    c.beginPath();
    c.moveTo(x1, y1);
    c.lineTo(bx - uy * r, by + ux * r);
    c.lineTo(bx + uy * r, by - ux * r);
    c.closePath();
    c.fill();
    c.beginPath();
    c.ellipse(bx, by, Math.max(0.6, r * frente), r, Math.atan2(uy, ux), 0, 2 * Math.PI);
    c.fill();
    const brillo = { color: '#ffffff', w: 1, a: 0.35 };
    linea(c, x1 - 2 * ux, y1 - 2 * uy, bx - uy * 0.45 * r, by + ux * 0.45 * r, brillo);
  });
}

type Tramo = readonly [de: number, a: number];

export interface OpcionesEspacio {
  r: readonly [x: Tramo, y: Tramo, z: Tramo];
  /** The axes that carry numbers. */
  numeros?: string;
  /** Moves the letter of an axis. */
  lado?: Readonly<Record<string, Punto>>;
}

const EJES = ['x', 'y', 'z'] as const;
const CADA = 5;

const enEje = (i: number, v: number): P3 => [i === 0 ? v : 0, i === 1 ? v : 0, i === 2 ? v : 0];
const enteros = ([de, a]: Tramo): number[] =>
  Array.from({ length: Math.floor(a) - Math.ceil(de) + 1 }, (_, i) => Math.ceil(de) + i);

/** Across an axis: along the floor's lines, unless they lie along the axis on the frame. */
function traviesa(P: Camara, i: number, [ax, ay]: Punto): Punto {
  if (i === 2) return [1, 0];
  const [o, q] = [P([0, 0, 0]), P(enEje(1 - i, 1))];
  const d: Punto = [q[0] - o[0], q[1] - o[1]];
  const l = Math.hypot(...d);
  if (l > 1e-6 && Math.abs(ax * d[1] - ay * d[0]) / l >= Math.sin(25 * GR)) return [d[0] / l, d[1] / l];
  return [-ay, ax];
}

function eje(c: Lienzo, P: Camara, i: number, o: OpcionesEspacio): void {
  const [de, a] = o.r[i]!;
  const color = COL.ejes[i]!;
  const letra = EJES[i]!;
  const [p0, p1] = [P(enEje(i, de)), P(enEje(i, a + 0.6))];
  const l = Math.hypot(p1[0] - p0[0], p1[1] - p0[1]);
  // seen from its end it says nothing
  if (l < 6) return;
  const u: Punto = [(p1[0] - p0[0]) / l, (p1[1] - p0[1]) / l];
  linea(c, ...p0, p1[0] - 6 * u[0], p1[1] - 6 * u[1], { color, w: 1.5 });
  const desde = a + 0.6 - Math.min(1, 23 / l) * (a + 0.6 - de);
  flecha3d(c, P, enEje(i, desde), enEje(i, a + 0.6), color, { w: 1.5, punta: 10 });
  const [dx, dy] = o.lado?.[letra] ?? [6, 4];
  formula(c, [{ v: letra }], p1[0] + dx, p1[1] + dy, { tam: 13, color });

  const [tx, ty] = traviesa(P, i, u);
  for (const v of enteros([de, a])) {
    const [x, y] = P(enEje(i, v));
    if (!v || Math.hypot(p1[0] - x, p1[1] - y) < 14) continue;
    const mayor = v % CADA === 0;
    const m = mayor ? 4 : 1.8;
    linea(c, x - m * tx, y - m * ty, x + m * tx, y + m * ty, { color, w: mayor ? 1.4 : 1, cap: 'butt' });
    if (!mayor || !o.numeros?.includes(letra)) continue;
    const s = { size: 9, w: 400, color: A.ink3 };
    if (i === 2) txt(c, coma(v, 0), x - 8, y, { ...s, align: 'right' });
    else txt(c, coma(v, 0), x + 10 * tx - (i ? 0 : 2), y + 10 * ty + 4, { ...s, align: 'center' });
  }
}

/** The floor with its lines, and the three axes. */
export function espacio(c: Lienzo, P: Camara, o: OpcionesEspacio): void {
  const [rx, ry] = o.r;
  con(c, 1, () => {
    pluma(c, { color: 'rgba(58,96,150,.16)', w: 1 });
    c.beginPath();
    const une = (a: P3, b: P3): void => {
      c.moveTo(...P(a));
      c.lineTo(...P(b));
    };
    for (const x of enteros(rx)) une([x, ry[0], 0], [x, ry[1], 0]);
    for (const y of enteros(ry)) une([rx[0], y, 0], [rx[1], y, 0]);
    c.stroke();
  });
  for (const i of [0, 1, 2]) eje(c, P, i, o);
}
