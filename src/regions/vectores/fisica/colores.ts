import type { Veredicto } from '../../../math/fisica/fuerzas/veredicto';

/** A colour for each role. All can be read as text on white. */
export const COLOR = {
  /** Weights. */
  w: '#1f4fb5',
  /** Tensions: the first or only one, and the second. */
  T: '#b45309',
  T2: '#be185d',
  N: '#0a7b5c',
  f: '#a1201f',
  /** Applied forces. */
  F: '#7c3aed',
  /** Of a weight, along the turned axes. */
  comp: '#64748b',
  /** The velocity that results. */
  res: '#0e7490',
  /** Lever arms. */
  brazo: '#7c3aed',
  anti: '#0a7b5c',
  hor: '#a1201f',
} as const;

interface Placa {
  fondo: string;
  borde: string;
  letra: string;
}

export const VEREDICTO: Readonly<Record<Veredicto['color'], Placa>> = {
  verde: { fondo: '#ecfdf3', borde: '#2e7d32', letra: '#1b5e20' },
  ambar: { fondo: '#fffbeb', borde: '#b45309', letra: '#92400e' },
  rojo: { fondo: '#fef2f2', borde: '#c62828', letra: '#991b1b' },
  gris: { fondo: '#f8fafc', borde: '#64748b', letra: '#334155' },
  cian: { fondo: '#ecfeff', borde: '#0e7490', letra: '#155e75' },
};
