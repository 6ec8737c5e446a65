import { biseca } from '../../../core/numerico/ceros';
import type { P2 } from '../../../kits/plano/tipos';
import type { Funcion, Muestreo } from './explicita';

export type ClaseNotable = 'cero' | 'máx' | 'mín' | 'infl';
export interface Notable {
  clase: ClaseNotable;
  en: P2;
}

/** More marks than these say nothing. */
const TOPE = { ceros: 24, extremos: 16, inflexiones: 12, cortes: 12 };
/** Differences below this part of the values are rounding. */
const RUIDO = 1e-12;

const cambia = (a: number, b: number): boolean => a < 0 !== b < 0;

function ceros(f: Funcion, { xs, ys, saltos }: Muestreo): Notable[] {
  const hallados: Notable[] = [];
  for (let i = 0; i < xs.length && hallados.length < TOPE.ceros; i++) {
    const [a, b] = [ys[i]!, ys[i + 1] ?? Number.NaN];
    // A stretch that lies on the axis has no zero of its own, and where the curve only touches it stands its top or bottom.
    const suelto = a === 0 && ys[i - 1] !== 0 && b !== 0 && !(ys[i - 1]! * b > 0);
    let x: number | null = suelto ? xs[i]! : null;
    if (a !== 0 && b !== 0 && cambia(a, b) && !saltos[i] && !Number.isNaN(a + b)) x = biseca(f, xs[i]!, xs[i + 1]!);
    if (x !== null) hallados.push({ clase: 'cero', en: [x, 0] });
  }
  return hallados;
}

/** The vertex near a place, by parabolas ever narrower. */
function vertice(f: Funcion, x0: number, y0: number, paso: number): P2 {
  let [x, y, h] = [x0, y0, paso];
  for (let k = 0; k < 3; k++, h /= 8) {
    const [a, c] = [f(x - h), f(x + h)];
    const d = a - 2 * y + c;
    const mueve = (h * (c - a)) / (2 * d);
    if (!(Math.abs(mueve) <= h)) break;
    const nueva = f(x - mueve);
    if (!Number.isFinite(nueva)) break;
    [x, y] = [x - mueve, nueva];
  }
  return [x, y];
}

/** The place between two where a function with one turn is highest, or lowest: a corner has no parabola. */
function cima(f: Funcion, x0: number, x1: number, signo: 1 | -1): P2 {
  const aurea = (Math.sqrt(5) - 1) / 2;
  let [a, b] = [x0, x1];
  for (let k = 0; k < 60; k++) {
    const [p, q] = [b - aurea * (b - a), a + aurea * (b - a)];
    if (signo * f(p) > signo * f(q)) b = q;
    else a = p;
  }
  return [(a + b) / 2, f((a + b) / 2)];
}

function extremos(f: Funcion, { xs, ys, saltos }: Muestreo): Notable[] {
  const hallados: Notable[] = [];
  const paso = (xs[1] ?? 0) - xs[0]!;
  for (let i = 1; i + 1 < xs.length && hallados.length < TOPE.extremos; i++) {
    const [a, b] = [ys[i - 1]!, ys[i]!];
    const nada = RUIDO * Math.max(Math.abs(a), Math.abs(b));
    const igual = (y: number | undefined): boolean => y !== undefined && Math.abs(y - b) <= nada;
    if (igual(a)) continue;
    // The top may lie between two equal samples, up to their rounding; a flat stretch has none.
    const j = igual(ys[i + 1]) ? i + 2 : i + 1;
    const c = ys[j] ?? Number.NaN;
    const sube = b > a && b > c;
    if ((!sube && !(b < a && b < c)) || igual(c) || saltos[i - 1] || saltos[i] || saltos[j - 1]) continue;
    const medio = (xs[i]! + xs[j - 1]!) / 2;
    const alto = f(medio);
    const liso = vertice(f, medio, Number.isFinite(alto) ? alto : b, paso);
    const pico = cima(f, xs[i - 1]!, xs[j]!, sube ? 1 : -1);
    const gana = (pico[1] - liso[1]) * (sube ? 1 : -1) > 1e-9 * Math.abs(b - a);
    hallados.push({ clase: sube ? 'máx' : 'mín', en: gana ? pico : liso });
  }
  return hallados;
}

/** Where f changes its bend between two samples. Their own distance is too coarse for four digits, a tiny one is rounding. */
function dobla(f: Funcion, x0: number, x1: number): number | null {
  const h = (x1 - x0) / 8;
  return biseca((x) => f(x - h) - 2 * f(x) + f(x + h), x0, x1, { ancho: h / 1e4 });
}

function inflexiones(f: Funcion, { xs, ys, saltos }: Muestreo): Notable[] {
  const hallados: Notable[] = [];
  let previa = Number.NaN;
  for (let i = 1; i + 1 < xs.length && hallados.length < TOPE.inflexiones; i++) {
    const [a, b, c] = [ys[i - 1]!, ys[i]!, ys[i + 1]!];
    const d = saltos[i - 1] || saltos[i] ? Number.NaN : a - 2 * b + c;
    const nada = RUIDO * Math.max(Math.abs(a), Math.abs(b), Math.abs(c));
    // A straight stretch bends nowhere.
    if (Math.abs(d) <= nada) continue;
    if (cambia(previa, d) && !Number.isNaN(previa + d)) {
      const x = dobla(f, xs[i - 1]!, xs[i]!) ?? xs[i]! - ((xs[i]! - xs[i - 1]!) * d) / (d - previa);
      const y = f(x);
      if (Number.isFinite(y)) hallados.push({ clase: 'infl', en: [x, y] });
    }
    previa = d;
  }
  return hallados;
}

/** Zeros, tops, bottoms and inflections of a sampled curve, in this order. */
export const notables = (f: Funcion, m: Muestreo): Notable[] => [
  ...ceros(f, m),
  ...extremos(f, m),
  ...inflexiones(f, m),
];

/** Zeros at which a curve begins or ends, as √(x − 1) does at 1; x·ln x has no value at 0. */
export const cerosDeBorde = (f: Funcion, { xs, pts }: Muestreo): Notable[] => {
  // round places, as round as the window is wide
  const cifra = Math.floor(Math.log10(xs[1]! - xs[0]!)) - 4;
  return pts.flatMap((p, i): Notable[] => {
    const [antes, despues] = [pts[i - 1], pts[i + 1]];
    const junto = antes ?? despues;
    if (!p || !junto || (antes && despues) || xs.includes(p[0])) return [];
    let [dentro, fuera] = [p[0], p[0] - 1e-3 * (junto[0] - p[0])];
    if (!Number.isNaN(f(fuera))) return [];
    for (let k = 0; k < 40; k++) {
      const medio = (dentro + fuera) / 2;
      if (Number.isNaN(f(medio))) fuera = medio;
      else dentro = medio;
    }
    const llano = Number(`${Math.round(dentro / 10 ** cifra)}e${cifra}`);
    const x = Math.abs(llano - dentro) < 1e-4 * 10 ** cifra ? llano : dentro;
    return Math.abs(f(x)) < 1e-4 * Math.abs(junto[1]) ? [{ clase: 'cero', en: [x, 0] }] : [];
  });
};

/** How far one curve lies above another at each place. The same line written in two ways differs by rounding alone. */
function separa(ys: readonly number[], otras: readonly number[]): number[] {
  const alto = (i: number): number => Math.max(Math.abs(ys[i] ?? 0), Math.abs(otras[i] ?? 0)) || 0;
  return ys.map((y, i) => {
    const d = y - otras[i]!;
    // beside a zero the heights themselves are small, and what was rounded is not
    return Math.abs(d) <= RUIDO * Math.max(alto(i - 1), alto(i), alto(i + 1)) ? 0 : d;
  });
}

/** Where two curves cross; a jump over the other one is no crossing. */
export function cortes(f: Funcion, m: Muestreo, g: Funcion, n: Muestreo): P2[] {
  const mismas = n.xs.length === m.xs.length && n.xs[0] === m.xs[0];
  const otras = mismas ? n.ys : m.xs.map(g);
  const resta = (x: number): number => f(x) - g(x);
  const separadas = separa(m.ys, otras);
  const hallados: P2[] = [];
  for (let i = 0; i < m.xs.length && hallados.length < TOPE.cortes; i++) {
    const [a, b] = [separadas[i]!, separadas[i + 1] ?? Number.NaN];
    let x: number | null = null;
    if (a === 0 && b !== 0 && separadas[i - 1] !== 0) x = m.xs[i]!;
    else if (a !== 0 && b !== 0 && !Number.isNaN(a + b) && cambia(a, b) && !m.saltos[i] && !(mismas && n.saltos[i])) {
      x = biseca(resta, m.xs[i]!, m.xs[i + 1]!);
    }
    const y = x === null ? Number.NaN : f(x);
    if (x !== null && Math.abs(resta(x)) <= 1e-6 * Math.max(1e-9, Math.abs(y), Math.abs(a), Math.abs(b))) {
      hallados.push([x, y]);
    }
  }
  return hallados;
}
