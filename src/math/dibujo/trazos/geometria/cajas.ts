import type { AlgunTrazo, Trazo, TrazoDe } from '../../../../core/ajenos';
import type { P2 } from '../../../../kits/plano/tipos';
import { altoTexto, anchoTexto } from '../etiqueta';
import { conocido } from '../limpia';
import { detL, type L2, linealDe } from './lineal';

/** Left, top, right, bottom. */
export type Marco = [x0: number, y0: number, x1: number, y1: number];

/** A stroke's transform: its linear part, about a fixed point. */
export interface Matriz extends L2 {
  cx: number;
  cy: number;
}

const VUELTA = 2 * Math.PI;

const vacio = (): Marco => [Infinity, Infinity, -Infinity, -Infinity];

function ensancha(m: Marco, [x, y]: P2, dx = 0, dy = dx): void {
  m[0] = Math.min(m[0], x - dx);
  m[1] = Math.min(m[1], y - dy);
  m[2] = Math.max(m[2], x + dx);
  m[3] = Math.max(m[3], y + dy);
}

/** The same for many points: freehand lines have thousands, and all of a drawing are measured at once. */
function ensanchaTodos(m: Marco, pts: readonly P2[], d = 0): void {
  let [x0, y0, x1, y1] = m;
  for (const p of pts) {
    const [x, y] = [p[0], p[1]];
    if (x - d < x0) x0 = x - d;
    if (x + d > x1) x1 = x + d;
    if (y - d < y0) y0 = y - d;
    if (y + d > y1) y1 = y + d;
  }
  [m[0], m[1], m[2], m[3]] = [x0, y0, x1, y1];
}

/** How far the arc runs, in its own sense. */
export function barrido({ a0, a1, anti }: Pick<TrazoDe<'arco'>, 'a0' | 'a1' | 'anti'>): number {
  const d = a1 - a0;
  if (Math.abs(d) >= VUELTA && d < 0 === anti) return anti ? -VUELTA : VUELTA;
  const vuelta = ((d % VUELTA) + VUELTA) % VUELTA;
  return anti && vuelta > 0 ? vuelta - VUELTA : vuelta;
}

/** Half width and half height of what is drawn about a middle. */
function medios(t: TrazoDe<'emoji' | 'texto' | 'elipse' | 'solido' | 'circ' | 'arco'>): P2 {
  if (t.t === 'emoji') return [t.s / 2, t.s / 2];
  if (t.t === 'texto') return [anchoTexto(t.txt, t.tam, t.negrita) / 2, altoTexto(t.tam) / 2];
  return t.t === 'elipse' ? [t.rx, t.ry] : [t.r, t.r];
}

function mideBase(t: Trazo): Marco | null {
  const m = vacio();
  if (t.t === 'trazo' || t.t === 'poli') ensanchaTodos(m, t.pts);
  else if (t.t === 'seg') ensanchaTodos(m, extremos(t));
  else if (t.t === 'grupo') ensanchaTodos(m, t.hijos.flatMap(puntosVista));
  else ensancha(m, t.o, ...medios(t));
  if (m[0] > m[2]) return null;
  if (m[2] - m[0] < 1) [m[0], m[2]] = [m[0] - 0.5, m[2] + 0.5];
  if (m[3] - m[1] < 1) [m[1], m[3]] = [m[1] - 0.5, m[3] + 0.5];
  return m;
}

/** Strokes are never changed in place: what was measured once stays true. */
const bases = new WeakMap<object, Marco | null>();
const pintadas = new WeakMap<object, Marco | null>();

function recuerda(memoria: WeakMap<object, Marco | null>, t: Trazo, mide: (t: Trazo) => Marco | null): Marco | null {
  let m = memoria.get(t);
  if (m === undefined) memoria.set(t, (m = mide(t)));
  return m;
}

/** The box of a stroke before its transform, without the width of its line. Its middle stays where it is. */
export const cajaBase = (t: AlgunTrazo): Marco | null => (conocido(t) ? recuerda(bases, t, mideBase) : null);

export const centroDe = (m: Marco): P2 => [(m[0] + m[2]) / 2, (m[1] + m[3]) / 2];
const esquinasDe = ([x0, y0, x1, y1]: Marco): P2[] => [
  [x0, y0],
  [x1, y0],
  [x1, y1],
  [x0, y1],
];

export const extremos = ({ p }: TrazoDe<'seg'>): [P2, P2] => [
  [p[0], p[1]],
  [p[2], p[3]],
];

export function matrizXF(t: AlgunTrazo): Matriz | null {
  const base = conocido(t) && t.xf ? cajaBase(t) : null;
  if (!base || !conocido(t)) return null;
  const [cx, cy] = centroDe(base);
  return { ...linealDe(t.xf!), cx, cy };
}

export const aplica = ({ a, b, c, d, cx, cy }: Matriz, [x, y]: P2): P2 => [
  cx + a * (x - cx) + c * (y - cy),
  cy + b * (x - cx) + d * (y - cy),
];

export function aplicaXF(t: AlgunTrazo, p: P2, M = matrizXF(t)): P2 {
  return M ? aplica(M, p) : p;
}

/** The point of the stroke before its transform that is seen at p. */
export function desaplicaXF(t: AlgunTrazo, p: P2): P2 {
  const M = matrizXF(t);
  if (!M) return p;
  const [x, y] = [p[0] - M.cx, p[1] - M.cy];
  const det = detL(M);
  return [M.cx + (M.d * x - M.c * y) / det, M.cy + (M.a * y - M.b * x) / det];
}

const ronda = ([x, y]: P2, rx: number, ry: number, a0: number, giro: number, pasos: number): P2[] =>
  Array.from({ length: pasos }, (_, k) => {
    const a = a0 + giro * k;
    return [x + rx * Math.cos(a), y + ry * Math.sin(a)];
  });

/** Outline of a stroke that is no group, before its transform. */
function contorno(t: Exclude<Trazo, { t: 'grupo' }>): P2[] {
  if (t.t === 'trazo' || t.t === 'poli') return t.pts;
  if (t.t === 'seg') return extremos(t);
  if (t.t === 'arco') return ronda(t.o, t.r, t.r, t.a0, barrido(t) / 48, 49);
  if (t.xf && (t.t === 'elipse' || t.t === 'circ')) return ronda(t.o, ...medios(t), 0, Math.PI / 32, 64);
  return esquinasDe(cajaBase(t)!);
}

export function puntosHoja(t: Exclude<Trazo, { t: 'grupo' }>): P2[] {
  const M = matrizXF(t);
  return M ? contorno(t).map((p) => aplica(M, p)) : contorno(t);
}

/** What is seen: outlines, and labels apart, for these stay upright in a group that turns. */
export interface Vista {
  pts: P2[];
  /** Where the middle of each label is shown, and at what scale. */
  txt: { c: P2; s: number; t: TrazoDe<'texto'> }[];
}

export function vista(t: AlgunTrazo): Vista {
  if (!conocido(t)) return { pts: [], txt: [] };
  if (t.t === 'texto') return { pts: [], txt: [{ c: t.o, s: 1, t }] };
  if (t.t !== 'grupo') return { pts: puntosHoja(t), txt: [] };
  const partes = t.hijos.map(vista);
  const [pts, txt] = [partes.flatMap((v) => v.pts), partes.flatMap((v) => v.txt)];
  const M = matrizXF(t);
  if (!M) return { pts, txt };
  const k = Math.sqrt(Math.abs(detL(M)));
  return { pts: pts.map((p) => aplica(M, p)), txt: txt.map((e) => ({ ...e, c: aplica(M, e.c), s: e.s * k })) };
}

export function puntosVista(t: AlgunTrazo): P2[] {
  const { pts, txt } = vista(t);
  const rotulos = txt.flatMap(({ c, s, t: texto }) =>
    puntosHoja(texto).map(([x, y]): P2 => [c[0] + s * (x - texto.o[0]), c[1] + s * (y - texto.o[1])]),
  );
  return [...pts, ...rotulos];
}

/** The widest line of what a stroke is made of. */
function grosorMax(t: AlgunTrazo): number {
  if (!conocido(t)) return 0;
  if (t.t === 'grupo') return t.hijos.reduce((g, h) => Math.max(g, grosorMax(h)), 0);
  return 'g' in t ? t.g : 0;
}

function midePintada(t: Trazo): Marco | null {
  const m = vacio();
  const margen = grosorMax(t) / 2 + 1;
  if (t.t === 'grupo' || t.t === 'texto') ensanchaTodos(m, puntosVista(t), margen);
  else if (t.t === 'trazo' || t.t === 'poli' || t.t === 'seg') ensanchaTodos(m, puntosHoja(t), margen);
  else if (t.xf) for (const p of esquinasDe(cajaBase(t)!)) ensancha(m, aplicaXF(t, p), margen);
  else {
    const [rx, ry] = medios(t);
    ensancha(m, t.o, rx + margen, ry + margen);
  }
  return m[0] > m[2] ? null : m;
}

/** The box of all that a stroke paints. */
export const cajaPintada = (t: AlgunTrazo): Marco | null => (conocido(t) ? recuerda(pintadas, t, midePintada) : null);

/** The box of what a list of strokes paints; null when it shows nothing. */
export function cajaDe(trazos: readonly AlgunTrazo[]): Marco | null {
  const m = vacio();
  for (const t of trazos) {
    const suya = cajaPintada(t);
    if (!suya) continue;
    m[0] = Math.min(m[0], suya[0]);
    m[1] = Math.min(m[1], suya[1]);
    m[2] = Math.max(m[2], suya[2]);
    m[3] = Math.max(m[3], suya[3]);
  }
  return m[0] > m[2] ? null : m;
}
