import { armaNoLineal, type Familia, marquardt } from './marquardt';
import { media } from './momentos';
import type { Lista, Modelo } from './tipos';

const F: Familia = {
  f: (x, [A, w, fi, C]) => A! * Math.sin(w! * x + fi!) + C!,
  df: (x, [A, w, fi]) => {
    const c = A! * Math.cos(w! * x + fi!);
    return [Math.sin(w! * x + fi!), c * x, c, 1];
  },
};

/** Points times frequencies: the most work a sweep may take. */
const TRABAJO = 4e7;

interface Barrido {
  desde: number;
  paso: number;
  cuantas: number;
}

/**
 * From half a turn in the whole range up to the sampling limit, in steps of an eighth of a turn over the range: a
 * wave is narrower than any fixed number of steps when there are many points.
 */
function barridoDe(x: Lista): Barrido | string {
  const orden = [...x].sort((a, b) => a - b);
  const huecos = orden.flatMap((v, i) => (i && v > orden[i - 1]! ? [v - orden[i - 1]!] : [])).sort((a, b) => a - b);
  if (!huecos.length) return 'Todos los valores de x son iguales.';
  const ancho = orden.at(-1)! - orden[0]!;
  const desde = Math.PI / ancho;
  const hasta = Math.min(Math.PI / huecos[huecos.length >> 1]!, (Math.PI * (x.length - 1)) / ancho);
  if (!(hasta > desde * (1 + 1e-12))) {
    return 'Con este muestreo no se puede resolver ningún ciclo: los puntos están demasiado separados para lo que dura un periodo.';
  }
  const finura = Math.min(Math.PI / 4 / ancho, (hasta - desde) / 600);
  const cuantas = Math.min(Math.ceil((hasta - desde) / finura), Math.floor(TRABAJO / x.length));
  return { desde, paso: finura, cuantas };
}

/** P, Q of the best y ≈ P·sin + Q·cos + C for given sines and cosines, and how much of y it explains. */
function explica(s: Float64Array, c: Float64Array, y: Lista): { P: number; Q: number; explicado: number } {
  const n = y.length;
  let [S, C, ss, cc, sc, sy, cy] = [0, 0, 0, 0, 0, 0, 0];
  for (let i = 0; i < n; i++) {
    const [a, b, v] = [s[i]!, c[i]!, y[i]!];
    S += a;
    C += b;
    ss += a * a;
    cc += b * b;
    sc += a * b;
    sy += a * v;
    cy += b * v;
  }
  ss -= (S * S) / n;
  cc -= (C * C) / n;
  sc -= (S * C) / n;
  const det = ss * cc - sc * sc;
  if (!(det > 1e-9 * ss * cc)) return { P: 0, Q: 0, explicado: 0 };
  const [P, Q] = [(sy * cc - cy * sc) / det, (cy * ss - sy * sc) / det];
  return { P, Q, explicado: P * sy + Q * cy };
}

/** The frequency of the sweep that explains most of y; angles advance by a fixed turn instead of new sines. */
function barre(x: Lista, y: Lista, { desde, paso, cuantas }: Barrido): number[] | null {
  const s = Float64Array.from(x, (v) => Math.sin(desde * v));
  const c = Float64Array.from(x, (v) => Math.cos(desde * v));
  const ds = Float64Array.from(x, (v) => Math.sin(paso * v));
  const dc = Float64Array.from(x, (v) => Math.cos(paso * v));
  let mejor: number[] | null = null;
  let tope = 0;
  for (let k = 0; k <= cuantas; k++) {
    const { P, Q, explicado } = explica(s, c, y);
    if (explicado > tope) {
      tope = explicado;
      mejor = [Math.hypot(P, Q), desde + k * paso, Math.atan2(Q, P), 0];
    }
    for (let i = 0; i < s.length; i++) {
      const a = s[i]! * dc[i]! + c[i]! * ds[i]!;
      c[i] = c[i]! * dc[i]! - s[i]! * ds[i]!;
      s[i] = a;
    }
  }
  return mejor;
}

export const sinusoidal: Modelo = {
  nombre: 'sinusoidal',
  minPuntos: 5,
  valida: () => null,
  ajusta(x, y) {
    const barrido = barridoDe(x);
    if (typeof barrido === 'string') return { error: barrido };
    // Counted from their means: with x in years the phase at 0 would lose its digits.
    const [mx, my] = [media(x), media(y)];
    const [xs, ys] = [x.map((v) => v - mx), y.map((v) => v - my)];
    const inicio = barre(xs, ys, barrido);
    if (!inicio) return { error: 'No se encontró ninguna frecuencia que ajuste estos datos.' };
    const wMax = barrido.desde + barrido.paso * barrido.cuantas;
    const fino = marquardt(xs, ys, F, inicio);
    const [A, w, fi, C] = (fino.ok && Math.abs(fino.th[1]!) <= 1.05 * wMax ? fino.th : inicio) as [
      number,
      number,
      number,
      number,
    ];
    const fase = fi - w * mx + (A < 0 ? Math.PI : 0);
    const th = [Math.abs(A), w, Math.atan2(Math.sin(fase), Math.cos(fase)), C + my];
    return Object.assign(armaNoLineal(x, y, th, F, ['A', '\\omega', '\\varphi', 'C']), { wMax });
  },
};
