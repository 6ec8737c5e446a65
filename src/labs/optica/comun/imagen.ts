import type { ChipLab, PasoLab } from '../../../regions/lab';
import { LabRegion } from '../../../regions/lab';
import { comparadasTex } from '../../comun';

const { cif, cifTex } = LabRegion;

/** Beside the focal length: an object nearer to F, C or 2F than this stands there. */
const EN = 1e-9;

/** Where the object stands: beyond 2f, at 2f, between 2f and f, at f, or nearer. */
export type Lugar = 'lejos' | 'doble' | 'entre' | 'foco' | 'cerca';

export function lugarDe(p: number, f: number): Lugar {
  const cerca = EN * Math.abs(f);
  if (p > 2 * f + cerca) return 'lejos';
  if (Math.abs(p - 2 * f) <= cerca) return 'doble';
  if (p > f + cerca) return 'entre';
  return Math.abs(p - f) <= cerca ? 'foco' : 'cerca';
}

/** An image: how far it is (above 0 when it is real), and how much larger. */
export interface Imagen {
  q: number;
  m: number;
  h: number;
}

/** The image of 1/p + 1/q = 1/f; infinitely far with the object at the focus. */
export function imagenDe(p: number, h: number, f: number): Imagen {
  if (lugarDe(p, f) === 'foco') return { q: Infinity, m: Number.NaN, h: Number.NaN };
  const q = (p * f) / (p - f);
  return { q, m: -q / p, h: (-q / p) * h };
}

/** «real, invertida y menor». */
export function naturaleza({ q, m }: Imagen): string {
  if (!Number.isFinite(q)) return 'en el infinito';
  const a = Math.abs(m);
  const talla = Math.abs(a - 1) < 1e-9 ? 'del mismo tamaño' : a > 1 ? 'mayor' : 'menor';
  return `${q > 0 ? 'real' : 'virtual'}, ${m < 0 ? 'invertida' : 'derecha'} y ${talla}`;
}

export const fichasImagen = (I: Imagen, caso: string): ChipLab[] => [
  { rot: 'caso', txt: caso, clase: 'ancho' },
  { rot: 'imagen', txt: naturaleza(I), clase: 'ok' },
  { rot: 'distancia q', txt: Number.isFinite(I.q) ? `${cif(I.q, 5)} cm` : '∞' },
  { rot: 'aumento m', txt: Number.isFinite(I.m) ? cif(I.m, 5) : '—' },
  { rot: 'altura h′', txt: Number.isFinite(I.h) ? `${cif(I.h, 5)} cm` : '—' },
];

/** A number behind a sign. */
export const entre = (x: number, n = 5): string => (x < 0 ? `(${cifTex(x, n)})` : cifTex(x, n));

export const pasoEcuacion = (p: number, f: number, { q }: Imagen, donde: string): PasoLab => {
  // beside the focus both with the digits that tell them apart
  const [enF, enP] = f > 0 ? comparadasTex(f, p, 5) : [entre(f), cifTex(p, 5)];
  return {
    tex: `\\frac{1}{q} = \\frac{1}{f} - \\frac{1}{p} = \\frac{1}{${enF}} - \\frac{1}{${enP}} \\;\\Rightarrow\\; q = ${Number.isFinite(q) ? `${cifTex(q, 5)}\\ \\text{cm}` : '\\infty'}`,
    nota: donde,
  };
};

export const pasoAumento = (p: number, h: number, { q, m, h: hi }: Imagen): PasoLab[] =>
  Number.isFinite(q)
    ? [
        {
          tex: `m = -\\frac{q}{p} = -\\frac{${cifTex(q, 5)}}{${cifTex(p, 5)}} = ${cifTex(m, 5)},\\quad h' = m\\,h = ${entre(m)} \\cdot ${entre(h)} = ${cifTex(hi, 5)}\\ \\text{cm}`,
          nota: `${m < 0 ? 'm < 0: invertida' : 'm > 0: derecha'}; ${Math.abs(Math.abs(m) - 1) < 1e-9 ? '|m| = 1: del mismo tamaño' : Math.abs(m) > 1 ? '|m| > 1: mayor que el objeto' : '|m| < 1: menor que el objeto'}.`,
        },
      ]
    : [];
