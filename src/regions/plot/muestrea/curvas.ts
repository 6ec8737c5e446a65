import type { PiezaGrafica } from '../../../core/ajenos';
import type { P2, Pts } from '../../../kits/plano/tipos';
import {
  asintotas,
  cerosDeBorde,
  type Funcion,
  implicita,
  type Muestreo,
  muestreo,
  type Notable,
  notables,
} from '../../../math/curvas/funciones';
import type { Cruzable } from '../../../math/curvas/funciones/cruces';
import { numero } from '../../../math/curvas/plot-comando/numero';
import type { Obra } from './obra';

const N_MUESTRAS = 720;
const N_PARAM = 900;

/** An explicit curve that others cross or that a point moves along. */
export interface Explicita {
  obra: Obra;
  f: Funcion;
  m: Muestreo;
}

/** The samples of f over part of the window; on a logarithmic axis they stand closer to the left. */
function sobre(o: Obra, f: Funcion, x0: number, x1: number, n: number): Muestreo {
  if (!o.logx || !(x0 > 0)) return muestreo(f, x0, x1, n, o.alto);
  const m = muestreo((u) => f(10 ** u), Math.log10(x0), Math.log10(x1), n, o.alto);
  return { ...m, xs: m.xs.map((u) => 10 ** u), pts: m.pts.map((p) => p && [10 ** p[0], p[1]]) };
}

/** A curve that is no function of x: its points, and what is 0 on it. */
export interface Trazada extends Cruzable {
  obra: Obra;
}

/** A straight line that was drawn in another way: others cross it as they cross any function. */
export const comoExplicita = (o: Obra, f: Funcion): Explicita => ({
  obra: o,
  f,
  m: muestreo(f, o.D.x0, o.D.x1, N_MUESTRAS, o.alto),
});

/** Between the limits that the curve has, as far as they can be seen. */
function tramo({ t }: Obra, a: number, b: number): [number, number] {
  return [Math.max(a, t.t0 ?? a), Math.min(b, t.t1 ?? b)];
}

export function fx(o: Obra): Explicita | null {
  const { t, D, serie } = o;
  const s = o.sonda(t.expr);
  if (!s) return null;
  const [a, b] = tramo(o, D.x0, D.x1);
  if (!(b > a)) return null;
  const m = sobre(o, s.en, a, b, o.cuantos(s, t.n || N_MUESTRAS, (a + b) / 2));
  if (m.pts.some((p) => p)) {
    if (t.relleno) o.pon(...bajo(m.pts));
    o.pon({ f: 'linea', pts: m.pts, rotula: true });
  }
  serie.xs = m.xs;
  serie.ys = m.ys;
  // a number of points that somebody asked for is what is marked: those of a value table
  const pedidos = (): (P2 | null)[] => m.xs.map((x, i) => (Number.isNaN(m.ys[i]!) ? null : [x, m.ys[i]!]));
  o.marcas(t.n > 0 ? pedidos : m.pts, t.n > 0);
  o.cierra(s);
  if (t.asintotas) ponAsintotas(o, s.en, m);
  if (t.notables) ponNotables(o, [...cerosDeBorde(s.en, m), ...notables(s.en, m)]);
  return { obra: o, f: s.en, m };
}

/** The areas between a curve and the x axis. */
function bajo(pts: Pts): { f: 'area'; pts: Pts; leyenda: false }[] {
  const areas: P2[][] = [[]];
  for (const p of pts) {
    if (p) areas.at(-1)!.push(p);
    else areas.push([]);
  }
  return areas
    .filter((a) => a.length > 1)
    .map((a) => ({ f: 'area', pts: [[a[0]![0], 0], ...a, [a.at(-1)![0], 0]], leyenda: false }));
}

/** The same lying down. What follows the window takes no part in choosing it. */
export function gy(o: Obra): Trazada | null {
  const { t, D } = o;
  const s = o.sonda(t.expr);
  if (!s) return null;
  const [a, b] = tramo(o, D.y0, D.y1);
  if (!(b > a)) return null;
  const m = muestreo(s.en, a, b, o.cuantos(s, t.n || N_MUESTRAS, (a + b) / 2), o.ancho);
  const pts = m.pts.map((p): P2 | null => p && [p[1], p[0]]);
  if (pts.some((p) => p)) o.pon({ f: 'linea', pts, rotula: true, leyenda: false });
  o.marcas(pts);
  o.cierra(s);
  return { obra: o, pts, en: (x, y) => x - s.en(y) };
}

/** Points over a parameter; the line breaks where a coordinate has no value or jumps to the other side. */
function recorrida(o: Obra, en: (t: number) => P2, n: number): Pts {
  const [a, b] = [o.t.t0 ?? 0, o.t.t1 ?? 2 * Math.PI];
  const lejos = 12 * Math.max(o.ancho, o.alto);
  const pts: Pts = [];
  let antes: P2 | null = null;
  for (let k = 0; k < n; k++) {
    const p = en(a + ((b - a) * k) / (n - 1));
    if (!Number.isFinite(p[0] + p[1])) {
      pts.push(null);
      antes = null;
      continue;
    }
    const salta = antes?.some((v, i) => Math.abs(p[i]! - v) > lejos && Math.sign(v) !== Math.sign(p[i]!));
    if (salta) pts.push(null);
    pts.push(p);
    antes = p;
  }
  return pts;
}

function ponRecorrida(o: Obra, pts: Pts): void {
  if (!pts.some((p) => p)) return;
  if (o.t.relleno) o.pon({ f: 'area', pts: pts.filter((p) => p), leyenda: false });
  o.pon({ f: 'linea', pts, rotula: true });
  o.marcas(pts);
}

export function param(o: Obra): null {
  const [x, y] = [o.sonda(o.t.expr), o.sonda(o.t.expr2)];
  if (!x || !y) return null;
  const n = o.cuantos(x, o.t.n || N_PARAM, o.t.t0 ?? 0);
  ponRecorrida(
    o,
    recorrida(o, (t) => [x.en(t), y.en(t)], n),
  );
  o.cierra(y);
  o.cierra(x);
  return null;
}

export function polar(o: Obra): null {
  const r = o.sonda(o.t.expr);
  if (!r) return null;
  const en = (a: number): P2 => {
    const d = r.en(a);
    return [d * Math.cos(a), d * Math.sin(a)];
  };
  ponRecorrida(o, recorrida(o, en, o.cuantos(r, o.t.n || N_PARAM, o.t.t0 ?? 0)));
  o.cierra(r);
  return null;
}

/** Places off each other's lines and off the axes. */
const SITIOS: readonly P2[] = [
  [7.3, -4.1],
  [-5.9, 2.7],
];

/** A straight line as a function: others cross 2x + 3y = 6 as they cross y = 2 − 2x/3. */
function comoRecta(en: (x: number, y: number) => number): Funcion | null {
  const c = en(0, 0);
  const [a, b] = [en(1, 0) - c, en(0, 1) - c];
  const talla = Math.abs(a) + Math.abs(b) + Math.abs(c);
  const esRecta = SITIOS.every(([x, y]) => Math.abs(en(x, y) - (a * x + b * y + c)) <= 1e-9 * talla);
  return esRecta && b !== 0 ? (x) => -(a * x + c) / b : null;
}

export function ecuacion(o: Obra): Explicita | Trazada | null {
  const s = o.sondaImplicita(o.t.expr);
  if (!s) return null;
  const medio = [(o.D.x0 + o.D.x1) / 2, (o.D.y0 + o.D.y1) / 2] as const;
  const caben = o.cuantos(s, 5000, ...medio);
  const base = caben < 5000 ? Math.max(8, Math.floor(Math.sqrt(caben / 2))) : undefined;
  const lineas = implicita(s.en, o.D, base);
  // one line with breaks: it is picked, named and restyled as one
  const pts = lineas.flatMap((l, k): Pts => (k ? [null, ...l] : l));
  if (pts.length) o.pon({ f: 'linea', pts, rotula: true, leyenda: false });
  else if (!s.err && !s.tipoMal) o.serie.aviso ??= 'Ningún punto de esta ventana cumple la ecuación.';
  o.cierra(s);
  const f = comoRecta(s.en);
  return f ? comoExplicita(o, f) : { obra: o, pts, en: s.en };
}

/** The end of a branch, as it was typed or read; `omision` where it has none. */
export const extremoDe = (v: number | string, omision: number): number => {
  const n = typeof v === 'number' ? v : numero(v);
  return n !== null && Number.isFinite(n) ? n : omision;
};

export function trozos(o: Obra): null {
  for (const pieza of o.t.piezas) unTrozo(o, pieza);
  return null;
}

function unTrozo(o: Obra, { expr, a: desde, b: hasta, ia, ib }: PiezaGrafica): void {
  const { D, t } = o;
  const s = o.sonda(expr);
  if (!s) return;
  const [a, b] = [extremoDe(desde, D.x0), extremoDe(hasta, D.x1)];
  if (!(b > a)) {
    o.serie.aviso = 'Un intervalo va al revés: «desde» debe ser menor que «hasta».';
    return;
  }
  const [va, vb] = [Math.max(a, D.x0), Math.min(b, D.x1)];
  if (vb > va) {
    const parte = Math.max(0.05, (vb - va) / Math.max(1e-12, o.ancho));
    const n = Math.max(20, Math.min(1500, Math.round((t.n > 0 ? t.n : N_MUESTRAS) * parte)));
    const { pts } = sobre(o, s.en, va, vb, o.cuantos(s, n, (va + vb) / 2));
    if (pts.some((p) => p)) o.pon({ f: 'linea', pts, rotula: false });
  }
  for (const [x, dentro, escrito] of [
    [a, ia !== false, desde],
    [b, ib !== false, hasta],
  ] as const) {
    // a branch without an end goes on beyond the window
    if (Number.isNaN(extremoDe(escrito, Number.NaN))) continue;
    const y = x >= D.x0 && x <= D.x1 ? s.en(x) : Number.NaN;
    if (Number.isFinite(y)) o.pon({ f: 'puntos', pts: [[x, y]], simbolo: dentro ? 'circle' : 'circle-open', radio: 5 });
  }
  o.cierra(s);
}

// --- marks ---------------------------------------------------------------------------------------------------------

/** Marks nearer than this, in parts of the window, are one; of those a little farther only the first has its label. */
const [MISMO, CERCA] = [
  [0.015, 0.02],
  [0.05, 0.05],
] as const;

function ponNotables(o: Obra, lista: readonly Notable[]): void {
  const puestos: P2[] = [];
  const [W, H] = [Math.abs(o.ancho) || 1, Math.abs(o.alto) || 1];
  for (const { clase, en } of lista) {
    if (!(en[1] >= o.D.y0 && en[1] <= o.D.y1)) continue;
    const hay = ([dx, dy]: readonly [number, number]): boolean =>
      puestos.some(([x, y]) => Math.abs(x - en[0]) / W < dx && Math.abs(y - en[1]) / H < dy);
    if (hay(MISMO)) continue;
    const solo = !hay(CERCA);
    puestos.push(en);
    o.pon({ f: 'puntos', pts: [en], simbolo: 'circle', radio: 4.6, apoyo: 'accent', leyenda: false });
    if (solo) ponRotulo(o, en, `${clase} (${o.x(en[0])}; ${o.y(en[1])})`, 'accent', clase === 'mín' ? -1 : 1);
  }
}

/** The name of a point, above it or below, where there is room. */
export function ponRotulo(o: Obra, [x, y]: P2, txt: string, apoyo: 'accent' | 'ok', lado: 1 | -1 = 1): void {
  const de: P2 = [x, y - lado * 0.02 * o.alto];
  o.pon({ f: 'texto', x, y, txt, apoyo, colocar: 'punta', de, leyenda: false });
}

/** So much of the width a name takes. */
const NOMBRE = 0.2;

/** Near the right end a name stands at the left of its line. */
const aLaIzquierda = (o: Obra, x: number): boolean => x > o.D.x1 - NOMBRE * o.ancho;

/** The name of a line, beside it. */
function nombra(o: Obra, [x, y]: P2, txt: string): void {
  const izquierda = aLaIzquierda(o, x);
  const junto = x + (izquierda ? -0.01 : 0.01) * o.ancho;
  o.pon({ f: 'texto', x: junto, y, txt, apoyo: 'ink', leyenda: false, ...(izquierda && { align: 'right' }) });
}

/** The names of more upright lines would lie on each other. */
const CON_NOMBRE = 20;

function ponAsintotas(o: Obra, f: Funcion, m: Muestreo): void {
  const { D } = o;
  const { verticales, rectas } = asintotas(f, m);
  const linea = (pts: P2[]): void =>
    o.pon({ f: 'linea', pts, rotula: false, grosor: 1.2, estilo: 'dash', apoyo: 'ink', leyenda: false });
  const nombres: { x: number; abajo: boolean; fila: number }[] = [];
  /** From the end of the plot inwards, the first row where no other name reaches this one. */
  const filaDe = (linea: number, abajo: boolean): number => {
    const x = linea - (aLaIzquierda(o, linea) ? NOMBRE * o.ancho : 0);
    const cerca = nombres.filter((otro) => otro.abajo === abajo && Math.abs(otro.x - x) < NOMBRE * o.ancho);
    let fila = 0;
    while (cerca.some((otro) => otro.fila === fila)) fila++;
    nombres.push({ x, abajo, fila });
    return fila;
  };
  for (const x of verticales) {
    linea([
      [x, D.y0 - o.alto],
      [x, D.y1 + o.alto],
    ]);
    // on its right the curve goes down or up: the name stands at the other end
    const abajo = !(f(x + 0.04 * o.ancho) < D.y0 + 0.4 * o.alto);
    if (verticales.length > CON_NOMBRE) continue;
    const dentro = (0.06 + 0.07 * filaDe(x, abajo)) * o.alto;
    nombra(o, [x, abajo ? D.y0 + dentro : D.y1 - dentro], `x = ${o.x(x)}`);
  }
  for (const { m: pendiente, n } of rectas) {
    linea([D.x0 - o.ancho, D.x1 + o.ancho].map((x): P2 => [x, pendiente * x + n]));
    if (pendiente !== 0) continue;
    // off the line, and off the curve that comes to it
    const x = D.x0 + 0.03 * o.ancho;
    nombra(o, [x, n + (f(x) > n ? -0.04 : 0.04) * o.alto], `y = ${o.y(n)}`);
  }
}
