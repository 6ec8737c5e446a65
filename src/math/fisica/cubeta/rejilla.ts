import type { Ventana } from '../../../kits/plano/tipos';
import type { Fuente, RejillaCubeta } from './tipos';

const CELDAS_MAX = 4e6;
/** Of the field that is painted, on the visual scale. */
const GANANCIA = 1.25;

/** How high a circular wave is at a distance: its energy spreads over a longer and longer circle. */
export const amplitud = (r: number, lam: number): number => 1 / Math.sqrt(Math.max(r, lam / 4) / lam);

/** The number at a place of a list as if it were sorted; the list is left half sorted. */
function enOrden(a: Float32Array, k: number): number {
  let [lo, hi] = [0, a.length - 1];
  while (lo < hi) {
    const pivote = a[(lo + hi) >> 1]!;
    let [i, j] = [lo, hi];
    while (i <= j) {
      while (a[i]! < pivote) i++;
      while (a[j]! > pivote) j--;
      if (i > j) break;
      const v = a[i]!;
      a[i++] = a[j]!;
      a[j--] = v;
    }
    if (k <= j) hi = j;
    else if (k >= i) lo = i;
    else break;
  }
  return a[k]!;
}

const esNumero = (v: unknown): v is number => typeof v === 'number' && Number.isFinite(v);

interface Tanque {
  fuentes: readonly Fuente[];
  lam: number;
  region: Ventana;
  gx: number;
  gy: number;
}

function falta({ fuentes, lam, region, gx, gy }: Tanque): string | null {
  if (!(esNumero(lam) && lam > 0)) return 'La longitud de onda tiene que ser un número positivo.';
  if (!(region && region.x1 > region.x0 && region.y1 > region.y0)) return 'La región del tanque no es válida.';
  if (!(gx >= 2 && gy >= 2 && gx * gy <= CELDAS_MAX)) return 'La rejilla no es válida.';
  const sanas = fuentes.length > 0 && fuentes.every((f) => esNumero(f.x) && esNumero(f.y));
  return sanas ? null : 'Falta la posición de las fuentes.';
}

/** Entries of a table for each wave, and at most: of more waves no cell shows anything. */
const [POR_ONDA, TABLA_MAX] = [512, 1e6];

/**
 * The wave of a source of height 1 at equal steps of the distance: real part, imaginary part and height of each, one after
 * the other. Cells look it up: trigonometry costs more.
 */
function ondaHasta(lejos: number, lam: number): { tabla: Float32Array; porUnidad: number } {
  const entradas = Math.min(TABLA_MAX, Math.ceil((POR_ONDA * lejos) / lam) + 2);
  const paso = Math.max(lam / POR_ONDA, lejos / (entradas - 2));
  const k = (2 * Math.PI) / lam;
  const tabla = new Float32Array(3 * entradas);
  for (let i = 0; i < entradas; i++) {
    const r = i * paso;
    const a = amplitud(r, lam);
    tabla[3 * i] = a * Math.cos(k * r);
    tabla[3 * i + 1] = a * Math.sin(k * r);
    tabla[3 * i + 2] = a;
  }
  return { tabla, porUnidad: 1 / paso };
}

/** The waves of some sources over a tank, ready to be painted at any instant. */
export function prepara(p: Tanque): RejillaCubeta | { error: string } {
  const tanque = { ...p, fuentes: p.fuentes ?? [], gx: Math.round(p.gx), gy: Math.round(p.gy) };
  const error = falta(tanque);
  if (error) return { error };
  const { fuentes, lam, region, gx, gy } = tanque;
  const [dx, dy] = [(region.x1 - region.x0) / gx, (region.y1 - region.y0) / gy];
  const xs = Float64Array.from({ length: gx }, (_, i) => region.x0 + (i + 0.5) * dx);
  const ys = Float64Array.from({ length: gy }, (_, j) => region.y1 - (j + 0.5) * dy);
  const n = gx * gy;
  const sumas = new Float32Array(n);
  const lejos = Math.max(
    ...fuentes.flatMap(({ x, y }) =>
      [region.x0, region.x1].flatMap((X) => [region.y0, region.y1].map((Y) => Math.hypot(X - x, Y - y))),
    ),
  );
  const { tabla, porUnidad } = ondaHasta(lejos, lam);
  const Cs = fuentes.map(({ x, y, A }) => {
    const [Cr, Ci] = [new Float32Array(n), new Float32Array(n)];
    const fuerza = esNumero(A) ? A : 1;
    const altura = Math.abs(fuerza);
    for (let j = 0, c = 0; j < gy; j++) {
      const v2 = (ys[j]! - y) ** 2;
      for (let i = 0; i < gx; i++, c++) {
        const u = xs[i]! - x;
        const lugar = Math.sqrt(u * u + v2) * porUnidad;
        const antes = Math.trunc(lugar);
        const parte = lugar - antes;
        const e = 3 * antes;
        const [re, im] = [tabla[e]!, tabla[e + 1]!];
        Cr[c] = fuerza * (re + parte * (tabla[e + 3]! - re));
        Ci[c] = fuerza * (im + parte * (tabla[e + 4]! - im));
        sumas[c]! += altura * tabla[e + 2]!;
      }
    }
    return { Cr, Ci };
  });
  const p90 = enOrden(sumas, Math.floor(0.9 * (n - 1)));
  return { gx, gy, xs, ys, Cs, esc: p90 > 0 ? 1 / p90 : 1, lam, region: { ...region } };
}

/** The height of the water in every cell, at a phase of the wave. */
export function campo(
  { gx, gy, Cs, esc }: RejillaCubeta,
  fases: readonly number[],
  th: number,
  E: Float32Array = new Float32Array(gx * gy),
): Float32Array {
  Cs.forEach(({ Cr, Ci }, q) => {
    const fi = (fases[q] ?? 0) - th;
    const [c, s] = [GANANCIA * esc * Math.cos(fi), GANANCIA * esc * Math.sin(fi)];
    if (q === 0) for (let i = 0; i < E.length; i++) E[i] = Cr[i]! * c - Ci[i]! * s;
    else for (let i = 0; i < E.length; i++) E[i]! += Cr[i]! * c - Ci[i]! * s;
  });
  return E;
}

/** The mean intensity in one cell, on no scale. */
function intensidadEn(
  { Cs }: RejillaCubeta,
  giros: readonly [c: number, s: number][],
  coh: boolean,
  i: number,
): number {
  let [re, im, suma] = [0, 0, 0];
  for (let q = 0; q < Cs.length; q++) {
    const [Cr, Ci] = [Cs[q]!.Cr[i]!, Cs[q]!.Ci[i]!];
    const [c, s] = giros[q]!;
    re += Cr * c - Ci * s;
    im += Cr * s + Ci * c;
    suma += Cr * Cr + Ci * Ci;
  }
  return coh ? re * re + im * im : suma;
}

const girosDe = ({ Cs }: RejillaCubeta, fases: readonly number[]): [number, number][] =>
  Cs.map((_, q) => [Math.cos(fases[q] ?? 0), Math.sin(fases[q] ?? 0)]);

/** The mean intensity in every cell: that of sources whose phases jump has no fringes. */
export function intensidad(
  G: RejillaCubeta,
  fases: readonly number[],
  coh: boolean,
  I: Float32Array = new Float32Array(G.gx * G.gy),
): Float32Array {
  const giros = girosDe(G, fases);
  for (let i = 0; i < I.length; i++) I[i] = intensidadEn(G, giros, coh, i) * G.esc * G.esc;
  return I;
}

/** The mean of the squared field down one column, which a screen there would show after a long time. */
export function teorico(G: RejillaCubeta, fases: readonly number[], coh: boolean, columna: number): Float64Array {
  const giros = girosDe(G, fases);
  const k = (GANANCIA * G.esc) ** 2 / 2;
  return Float64Array.from({ length: G.gy }, (_, j) => k * intensidadEn(G, giros, coh, j * G.gx + columna));
}
