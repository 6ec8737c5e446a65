import { desenvuelve } from '../limpia';
import { conEstilo } from './atomos';

/** What the format commands put on spans. */
const HEREDABLES = [
  'color',
  'font-family',
  'font-size',
  'font-weight',
  'font-style',
  'font-variant-caps',
  'font-variant-numeric',
  'line-height',
  'text-align',
  'text-indent',
  'white-space',
] as const;
/** The paper itself, or nothing: a background is not handed down. */
const SIN_FONDO = /^(?:var\(--paper\)|transparent|rgba\(0, 0, 0, 0\))$/;

function sobrantes(el: HTMLElement): string[] {
  const puestas = Array.from(el.style);
  const suyas = HEREDABLES.filter((p) => puestas.includes(p));
  const fondo = SIN_FONDO.test(el.style.backgroundColor) ? ['background-color'] : [];
  if (suyas.length === 0) return fondo;
  const [propio, padre] = [getComputedStyle(el), getComputedStyle(el.parentElement!)];
  return [...suyas.filter((p) => propio.getPropertyValue(p) === padre.getPropertyValue(p)), ...fondo];
}

/**
 * Takes from spans the style that they would have without it. `sinDesenvolver`: empty spans stay, since moving nodes
 * would move the caret of who is typing.
 */
export function quitaHeredados(raiz: Element, sinDesenvolver = false): void {
  const spans = conEstilo(raiz).filter((el) => el.localName === 'span');
  // All is read before anything is written: in turns, each reading would lay out the page again.
  const sobra = spans.map((s): [HTMLElement, string[]] => [s, sobrantes(s)]);
  for (const [span, propiedades] of sobra) {
    for (const p of propiedades) span.style.removeProperty(p);
    if (span.style.length === 0) span.removeAttribute('style');
    if (!sinDesenvolver && span.attributes.length === 0) desenvuelve(span);
  }
}
