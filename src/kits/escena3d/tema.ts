import { colorEn, type Rgba, rgbaDe, tokenDe } from '../color';
import type { TemaEscena } from './tipos';

type Campo = Exclude<keyof TemaEscena, 'osc' | 'suelo' | 'letra'>;

const TOKENS: Record<Campo, [token: string, claro: string, oscuro: string]> = {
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
export interface TemaLeido {
  clave: string;
  tema: TemaEscena;
  rgba(color: string): Rgba;
}

/** Any element around the scene may carry a theme of its own; paper is white whatever the screen shows. */
const esOscuro = (el: Element, enPapel: boolean): boolean =>
  !enPapel && el.closest<HTMLElement>('[data-theme]')?.dataset.theme === 'dark';

function lee(el: Element, clave: string, osc: boolean): TemaLeido {
  const colores = Object.entries(TOKENS).map(([campo, [token, claro, oscuro]]) => [
    campo,
    tokenDe(el, token) || (osc ? oscuro : claro),
  ]);
  const tema: TemaEscena = {
    ...(Object.fromEntries(colores) as Record<Campo, string>),
    osc,
    suelo: osc ? 'rgba(120,160,220,.045)' : 'rgba(58,96,150,.035)',
    letra: getComputedStyle(el).getPropertyValue('--sans').trim() || LETRA,
  };
  const leidos = new Map<string, Rgba>();
  const rgba = (color: string): Rgba => {
    let leido = leidos.get(color);
    if (!leido) {
      leido = rgbaDe(color) ?? rgbaDe(colorEn(el, color)) ?? rgbaDe(tema.acento) ?? [31, 79, 181, 1];
      leidos.set(color, leido);
    }
    return leido;
  };
  return { clave, tema, rgba };
}

/** The theme of the moment; what was read last while it still holds. */
export function temaDe(el: Element, enPapel: boolean, antes: TemaLeido | null): TemaLeido {
  const osc = esOscuro(el, enPapel);
  const clave = `${osc}${getComputedStyle(el).getPropertyValue('--paper')}`;
  return antes?.clave === clave ? antes : lee(el, clave, osc);
}
