import { hexDe, rgbaDe } from './lee';

let lienzo: CanvasRenderingContext2D | null = null;
const NINGUNO = '#010203';

/** What a browser makes of any colour that it knows: a name, a mixture, another colour space. */
function resuelve(color: string): string {
  lienzo ??= document.createElement('canvas').getContext('2d');
  if (!lienzo) return '';
  lienzo.fillStyle = NINGUNO;
  lienzo.fillStyle = color;
  return String(lienzo.fillStyle);
}

/**
 * What a token such as "--ink" is on an element, as "#rrggbb" ("#rrggbbaa" when it lets something through); also one that
 * is mixed from others. Empty when the element knows no such colour.
 */
export function tokenDe(elemento: Element, token: string): string {
  const valor = getComputedStyle(elemento).getPropertyValue(token).trim();
  return valor && hexLeido(valor);
}

function hexLeido(color: string): string {
  const leido = rgbaDe(color) ?? rgbaDe(resuelve(color));
  const hex = leido ? hexDe(leido) : '';
  return hex === NINGUNO ? '' : hex;
}

/** As `tokenDe`, for any colour that a drawing may have been given: "var(--accent)", "red". */
export function colorEn(elemento: Element, color: string): string {
  const token = /^\s*var\(\s*(--[\w-]+)/.exec(color)?.[1];
  return token ? tokenDe(elemento, token) : hexLeido(color);
}
