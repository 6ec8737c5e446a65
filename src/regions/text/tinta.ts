import { PaletaColor } from '../../math/dibujo/paleta-color';
import type { TextRegion } from './region';

const TEMA = 'data-theme';

/** Somebody chose the colour of these words. */
const conColor = (el: HTMLElement, cuerpo: Element): boolean =>
  el !== cuerpo && (!!el.style.color || conColor(el.parentElement!, cuerpo));

/**
 * Words on a fill of a fixed colour are written in the theme that can be read on it, whichever the page has. It is only
 * shown, and never saved.
 */
export function pintaTintas({ cuerpo, style }: TextRegion): void {
  for (const el of cuerpo.querySelectorAll<HTMLElement>(`[style*="background-color"], [${TEMA}]`)) {
    const tinta = style.color || conColor(el, cuerpo) ? null : PaletaColor.contraste(el.style.backgroundColor);
    if (tinta) el.setAttribute(TEMA, PaletaColor.luminancia(tinta)! > 0.5 ? 'dark' : 'light');
    else el.removeAttribute(TEMA);
  }
}
