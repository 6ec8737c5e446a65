import { colorEn, rgbaDe, tokenDe } from '../color';
import type { Tema } from './tipos';

type Campo = Exclude<keyof Tema, 'oscuro'>;

const TOKENS: Record<Campo, [token: string, claro: string, oscuro: string]> = {
  papel: ['--paper', '#FFFDF7', '#0F1A28'],
  menor: ['--grid', 'rgba(90,140,210,.11)', 'rgba(215,226,236,.07)'],
  mayor: ['--grid-major', 'rgba(70,110,180,.24)', 'rgba(215,226,236,.16)'],
  eje: ['--ink', '#1F2A37', '#D7E2EC'],
  texto: ['--ink', '#1F2A37', '#D7E2EC'],
  halo: ['--paper', '#FFFDF7', '#0F1A28'],
  regla: ['--chassis-2', 'rgba(255,255,255,.80)', 'rgba(23,36,54,.86)'],
  reglaTxt: ['--ink-3', '#4B5A6B', '#B9C6D3'],
  acento: ['--accent', '#1F4FB5', '#6EA0F5'],
};

/** The colours of the place where a plane stands: any element around it may carry a theme of its own. */
export function leeTema(el: Element, oscuro: boolean): Tema {
  const colores = Object.entries(TOKENS).map(([campo, [token, claro, noche]]) => [
    campo,
    tokenDe(el, token) || (oscuro ? noche : claro),
  ]);
  return { ...(Object.fromEntries(colores) as Record<Campo, string>), oscuro };
}

/** Whether the dark colours hold at an element. Paper is white whatever the screen shows. */
export const esOscuro = (el: Element, enPapel: boolean): boolean =>
  !enPapel && el.closest<HTMLElement>('[data-theme]')?.dataset.theme === 'dark';

/** Reads the colours of objects, which may be tokens of the page and names; what is no colour takes the accent. */
export function lectorDeColores(el: Element, tema: Tema): (color: string) => string {
  const leidos = new Map<string, string>();
  return (color) => {
    let leido = leidos.get(color);
    if (leido === undefined) {
      // Written out already, it goes into a picture as its owner wrote it.
      leido = rgbaDe(color) ? color : colorEn(el, color) || tema.acento;
      leidos.set(color, leido);
    }
    return leido;
  };
}
