import type { IdApp } from './apps';

/** What an object of a construction is worth: a number, or the place of a point. */
export type ValorGgb = number | [x: number, y: number];

/** What the sheet says to the page in which GeoGebra runs… */
export type AlVisor =
  | { tipo: 'abre'; app: IdApp | 'material'; ggb: string | null; material: string | null; ancho: number; alto: number }
  | { tipo: 'tam'; ancho: number; alto: number }
  | { tipo: 'pide'; n: number }
  | { tipo: 'fija'; nombre: string; valor: ValorGgb };

/** …and what that page says to the sheet. */
export type DelVisor =
  | { tipo: 'hola' }
  | { tipo: 'listo'; app: string; n: number }
  | { tipo: 'valores'; v: Record<string, ValorGgb> }
  | { tipo: 'cambio' }
  | { tipo: 'estado'; n: number; ggb: string | null; png: string | null }
  | { tipo: 'aviso' | 'error' | 'sin-red'; msg: string };

/** Every message of this conversation carries it. */
export const MARCA = 'ggb';

export const esPunto = (v: unknown): v is [number, number] =>
  Array.isArray(v) && v.length === 2 && v.every((n) => Number.isFinite(n));
