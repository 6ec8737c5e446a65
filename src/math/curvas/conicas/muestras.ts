import type { P2, Ventana } from '../../../kits/plano/tipos';
import { aOriginal } from './analiza';
import type { AnalisisConica, Recta } from './tipos';

const VISTA: Ventana = { x0: -10, x1: 10, y0: -10, y1: 10 };
const diagonal = (v: Ventana): number => Math.hypot(v.x1 - v.x0, v.y1 - v.y0);
const medio = (v: Ventana): P2 => [(v.x0 + v.x1) / 2, (v.y0 + v.y1) / 2];

/** The part of a line that crosses the window with room to spare; nothing for a = b = 0. */
export function segmentoRecta({ a, b, c }: Recta, vista: Ventana = VISTA): P2[] {
  const n = Math.hypot(a, b);
  if (!(n > 0)) return [];
  const [x, y] = medio(vista);
  const d = (a * x + b * y + c) / n;
  const L = 2 * diagonal(vista);
  const [px, py] = [x - (d * a) / n, y - (d * b) / n];
  return [-L, L].map((k) => [px - (k * b) / n, py + (k * a) / n]);
}

/** Halvings of one step where the curve bends in sight. */
const HONDO = 10;

/** f at n equal steps, and at more places where the window shows so little of the curve that corners would be seen. */
function traza(f: (u: number) => P2, u0: number, u1: number, n: number, vista: Ventana): P2[] {
  const D = diagonal(vista);
  const [cx, cy] = medio(vista);
  const lista: P2[] = [];
  const afina = (a: number, p: P2, b: number, q: P2, resto: number): void => {
    const m = (a + b) / 2;
    const r = f(m);
    const desvio = Math.hypot(r[0] - (p[0] + q[0]) / 2, r[1] - (p[1] + q[1]) / 2);
    const largo = Math.hypot(q[0] - p[0], q[1] - p[1]);
    const aVista = Math.hypot(r[0] - cx, r[1] - cy) <= D + largo;
    if (!resto || !aVista || !(desvio > D / 2000)) return;
    afina(a, p, m, r, resto - 1);
    lista.push(r);
    afina(m, r, b, q, resto - 1);
  };
  let [u, p] = [u0, f(u0)];
  lista.push(p);
  for (let i = 1; i <= n; i++) {
    const v = u0 + ((u1 - u0) * i) / n;
    const q = f(v);
    afina(u, p, v, q, HONDO);
    lista.push(q);
    [u, p] = [v, q];
  }
  return lista;
}

/** A conic as lines for a window, which it leaves where it has no end. One point alone is an isolated point. */
export function muestras(R: AnalisisConica, vista: Ventana = VISTA, n = 240): P2[][] {
  const l = R.local;
  if (!l) {
    const rectas = (R.rectas ?? []).map((r) => segmentoRecta(r, vista)).filter((s) => s.length);
    return rectas.length || R.tipo !== 'punto' || !R.centro ? rectas : [[R.centro]];
  }
  const [x, y] = medio(vista);
  const [ox, oy] = R.centro ?? R.vertice!;
  const lejos = 2 * diagonal(vista) + Math.hypot(x - ox, y - oy);
  if (!('x0' in l)) {
    const { h, k, p, enX } = l;
    const fin = Math.min(lejos, Math.sqrt(4 * Math.abs(p) * lejos));
    const en = (s: number): P2 => {
      const [U, W] = [h + s, k + (s * s) / (4 * p)];
      return enX ? aOriginal(l, U, W) : aOriginal(l, W, U);
    };
    return [traza(en, -fin, fin, n, vista)];
  }
  const [a, b] = [R.a!, R.b!];
  const en = (X: number, Y: number): P2 => (l.eje ? aOriginal(l, Y, X) : aOriginal(l, X, Y));
  if (R.tipo !== 'hiperbola') {
    return [traza((u) => en(a * Math.cos(u), b * Math.sin(u)), 0, 2 * Math.PI, n, vista)];
  }
  const fin = Math.max(Math.acosh(2), Math.min(Math.acosh(Math.max(1, lejos / a)), Math.asinh(lejos / b)));
  return [1, -1].map((s) => traza((u) => en(s * a * Math.cosh(u), b * Math.sinh(u)), -fin, fin, n, vista));
}
