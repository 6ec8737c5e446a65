import { colorEn, rgbaDe } from '../color';
import { lector, leeTokens, type Tokens } from '../dibujo/tema';
import type { Tema } from './tipos';

const TOKENS: Tokens<Exclude<keyof Tema, 'oscuro'>> = {
  papel: ['--paper', '#FFFDF7', '#0F1A28'],
  menor: ['--grid', 'rgba(90,140,210,.11)', 'rgba(215,226,236,.07)'],
  mayor: ['--grid-major', 'rgba(70,110,180,.24)', 'rgba(215,226,236,.16)'],
  eje: ['--ink', '#1F2A37', '#D7E2EC'],
  texto: ['--ink', '#1F2A37', '#D7E2EC'],
  halo: ['--paper', '#FFFDF7', '#0F1A28'],
  reglaTxt: ['--ink-3', '#4B5A6B', '#B9C6D3'],
  acento: ['--accent', '#1F4FB5', '#6EA0F5'],
};

/** The colours of a plane's place, and its reader of other colours. */
export interface Colores {
  tema: Tema;
  /** For the colours of objects, which may be tokens of the page and names; what is no colour takes the accent. */
  tinta(color: string): string;
}

export function leeColores(lugar: Element, oscuro: boolean): Colores {
  const tema: Tema = { ...leeTokens(lugar, TOKENS, oscuro), oscuro };
  // Written out already, a colour goes into a picture as its owner wrote it.
  return { tema, tinta: lector((color) => (rgbaDe(color) ? color : colorEn(lugar, color) || tema.acento)) };
}
