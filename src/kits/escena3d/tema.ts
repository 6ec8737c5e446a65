/*
 * Gathers the colours and the typeface of a scene from the styles of its element, with fallbacks
 * for light and dark, and pairs them with a function that reads other colours in that same place.
 */
import { colorEn, type Rgba, rgbaDe } from '../color';
import { lector, leeTokens, type Tokens } from '../dibujo/tema';
import type { TemaEscena } from './tipos';

/**
 * Style property, then the fallback for light and for dark. The excluded keys are filled in by
 * `leeColores`.
 */
const TOKENS: Tokens<Exclude<keyof TemaEscena, 'osc' | 'suelo' | 'letra'>> = {
  papel: ['--paper', '#FCFCFA', '#151C25'],
  menor: ['--grid', 'rgba(58,96,150,.13)', 'rgba(120,160,220,.13)'],
  mayor: ['--grid-major', 'rgba(58,96,150,.22)', 'rgba(120,160,220,.22)'],
  eje: ['--ink-2', '#3F4E5F', '#B6C3D1'],
  texto: ['--ink', '#16202B', '#E6EDF5'],
  tenue: ['--ink-3', '#5E7085', '#8797A9'],
  halo: ['--paper', '#FCFCFA', '#151C25'],
  linea: ['--line', '#CBD3DC', '#27333F'],
  fuerte: ['--line-strong', '#9AA7B5', '#4A5A6C'],
  acento: ['--accent', '#1F4FB5', '#6EA0F5'],
  mal: ['--bad', '#B8322A', '#B8322A'],
};

const LETRA = "'IBM Plex Sans', system-ui, sans-serif";

/** The colours of a scene's place, and its reader of other colours. */
export interface Colores {
  tema: TemaEscena;
  rgba(color: string): Rgba;
}

export function leeColores(lugar: Element, osc: boolean): Colores {
  const tema: TemaEscena = {
    ...leeTokens(lugar, TOKENS, osc),
    osc,
    suelo: osc ? 'rgba(120,160,220,.045)' : 'rgba(58,96,150,.035)',
    letra: getComputedStyle(lugar).getPropertyValue('--sans').trim() || LETRA,
  };
  // Tried as written, then as the element resolves it, and at last as the accent, which therefore
  // has to be readable.
  return { tema, rgba: lector((color) => rgbaDe(color) ?? rgbaDe(colorEn(lugar, color)) ?? rgbaDe(tema.acento)!) };
}
