import { tokenDe } from '../color';
import { el } from '../dom';

/** The colours of a kind of drawing: each a token of the page, and what it is where the page has none. */
export type Tokens<C extends string> = Readonly<Record<C, readonly [token: string, claro: string, oscuro: string]>>;

/** The colours of a place: any element around it may carry a theme of its own. */
export const leeTokens = <C extends string>(lugar: Element, tokens: Tokens<C>, oscuro: boolean): Record<C, string> =>
  Object.fromEntries(
    Object.entries<Tokens<C>[C]>(tokens).map(([campo, [token, claro, noche]]) => [
      campo,
      tokenDe(lugar, token) || (oscuro ? noche : claro),
    ]),
  ) as Record<C, string>;

/** What was read of a place, and of which theme and paper. */
export type Leido<T> = T & { clave: string };

/** The colours of the moment; what was read last while theme and paper hold. Paper is white whatever the screen shows. */
export function temaAlDia<T>(
  lugar: Element,
  enPapel: boolean,
  antes: Leido<T> | null,
  lee: (lugar: Element, oscuro: boolean) => T,
): Leido<T> {
  const oscuro = !enPapel && lugar.closest<HTMLElement>('[data-theme]')?.dataset.theme === 'dark';
  const clave = `${oscuro}${getComputedStyle(lugar).getPropertyValue('--paper')}`;
  return antes?.clave === clave ? antes : { ...lee(lugar, oscuro), clave };
}

/** Lends a place inside the drawing that has the colours of white paper, for as long as `hazlo` takes. */
export function enClaro<T>(dibujo: Element, hazlo: (claro: Element) => T): T {
  const claro = el('i', { 'data-theme': 'light', hidden: true });
  dibujo.append(claro);
  try {
    return hazlo(claro);
  } finally {
    claro.remove();
  }
}

/** A reader of colours that reads each only once. */
export function lector<T>(lee: (color: string) => T): (color: string) => T {
  const leidos = new Map<string, T>();
  return (color) => {
    if (!leidos.has(color)) leidos.set(color, lee(color));
    return leidos.get(color)!;
  };
}
