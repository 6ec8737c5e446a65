import { rgbaDe } from '../../../kits/color';

/** New vectors take them in turn. Each can be read as text on white; cyan is left to results. */
export const CICLO = ['#1f4fb5', '#b45309', '#0a7b5c', '#a1201f', '#7c3aed', '#be185d', '#64748b', '#8a6100'] as const;

/** The colours offered for a vector. */
export const PALETA = [...CICLO, '#0e7490', '#16202b'] as const;

/** A colour that may stand in a drawing. Addresses, and whatever else a file may bring, are none. */
export const colorDe = (c: unknown, def: string): string =>
  typeof c === 'string' && c !== 'transparent' && rgbaDe(c) ? c.trim() : def;
