import { frecuenciasAltas } from './espectro';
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

/** Points times frequencies: a longer sweep only looks at the lowest ones and at the peaks of the spectrum. */
const TRABAJO = 4e6;
const MAS_BAJAS = 200;
const FRECUENCIAS_MAX = 4e5;

interface Barrido {
  desde: number;
  hasta: number;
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
  const cuantas = Math.min(Math.ceil((hasta - desde) / finura), FRECUENCIAS_MAX);
  return { desde, hasta: Math.min(hasta, desde + cuantas * finura), paso: finura, cuantas };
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

interface Onda {
  th: number[];
  explicado: number;
}

const onda = (w: number, s: Float64Array, c: Float64Array, y: Lista): Onda => {
  const { P, Q, explicado } = explica(s, c, y);
  return { th: [Math.hypot(P, Q), w, Math.atan2(Q, P), 0], explicado };
};

/** The frequency of the sweep that explains most of y; angles advance by a fixed turn instead of new sines. */
function barre(x: Lista, y: Lista, { desde, paso }: Barrido, cuantas: number): Onda {
  const s = Float64Array.from(x, (v) => Math.sin(desde * v));
  const c = Float64Array.from(x, (v) => Math.cos(desde * v));
  const ds = Float64Array.from(x, (v) => Math.sin(paso * v));
  const dc = Float64Array.from(x, (v) => Math.cos(paso * v));
  let mejor: Onda = { th: [], explicado: 0 };
  for (let k = 0; k <= cuantas; k++) {
    const otra = onda(desde + k * paso, s, c, y);
    if (otra.explicado > mejor.explicado) mejor = otra;
    for (let i = 0; i < s.length; i++) {
      const a = s[i]! * dc[i]! + c[i]! * ds[i]!;
      c[i] = c[i]! * dc[i]! - s[i]! * ds[i]!;
      s[i] = a;
    }
  }
  return mejor;
}

/** The wave that explains most of y, before it is refined; null when none explains anything. */
function busca(x: Lista, y: Lista, b: Barrido): number[] | null {
  const entero = x.length * b.cuantas <= TRABAJO;
  let mejor = barre(x, y, b, entero ? b.cuantas : MAS_BAJAS);
  for (const w of entero ? [] : frecuenciasAltas(x, y, b.paso, Math.floor(b.hasta / b.paso))) {
    const [s, c] = [Float64Array.from(x, (v) => Math.sin(w * v)), Float64Array.from(x, (v) => Math.cos(w * v))];
    const otra = onda(w, s, c, y);
    if (otra.explicado > mejor.explicado) mejor = otra;
  }
  return mejor.explicado > 0 ? mejor.th : null;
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
    const inicio = busca(xs, ys, barrido);
    if (!inicio) return { error: 'No se encontró ninguna frecuencia que ajuste estos datos.' };
    const wMax = barrido.hasta;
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
