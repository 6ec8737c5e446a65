import { campoFormulaDe } from '../dom';

const CURSOR = ':is(.ML__caret, .ML__text-caret, .ML__latex-caret)';
const APAGADO = 'torv-apagado';
/** How long the caret is seen, and how long not. */
const MEDIO_MS = 525;

/**
 * The caret of formula fields goes and comes by a clock, and its colour with the focus. The field's own way is an
 * animation, for which the browser makes 60 frames a second, also when the field has lost the focus; css/safari.css has
 * one more reason. All fields share their style sheets.
 */
export function curaParpadeo(campo: Element): void {
  const hojas = campo.shadowRoot?.adoptedStyleSheets ?? [];
  for (const regla of hojas.flatMap((hoja) => [...hoja.cssRules])) {
    if (!(regla instanceof CSSStyleRule)) continue;
    if (regla.style.animationName === 'ML__caret-blink') regla.style.animation = 'none';
    // a root and the brackets around the caret have its colour only while the field has the focus
    if (regla.selectorText.startsWith('.ML__contains-caret'))
      regla.selectorText = regla.selectorText.replace(/^|, */g, '$&.ML__focused ');
  }
  hojas.at(-1)?.insertRule(`.${APAGADO}${CURSOR}::after { visibility: hidden !important }`);

  let antes: Element | null = null;
  let reloj: ReturnType<typeof setInterval> | undefined;
  const late = (): void => {
    const cursor = campoFormulaDe(document.activeElement)?.shadowRoot?.querySelector(CURSOR) ?? null;
    // each key draws a new one, which is seen at first
    if (cursor === antes) cursor?.classList.toggle(APAGADO);
    antes = cursor;
  };
  document.addEventListener('focusin', ({ target }) => {
    clearInterval(reloj);
    if (campoFormulaDe(target)) reloj = setInterval(late, MEDIO_MS);
  });
}
