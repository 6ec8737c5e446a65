import { CELDA_ELEGIDA, CSS_AJENO, CSS_OK, MAX_CLASES, PARTES, RE_CLASE } from './tablas';

const MAX_VALOR = 40;
const PELIGRO = /url\(|expression|javascript:|@import|\/\*/i;

/** The classes that may be saved, the first of them only. */
export const limpiaClases = (clases: string | null): string =>
  (clases ?? '')
    .split(/\s+/)
    .filter((c) => c !== CELDA_ELEGIDA && RE_CLASE.test(c))
    .slice(0, MAX_CLASES)
    .join(' ');

function admite(propiedad: string, valor: string, externo: boolean): boolean {
  if (externo && CSS_AJENO.has(propiedad)) return false;
  return valor !== '' && valor.length <= MAX_VALOR && !PELIGRO.test(valor) && !!CSS_OK.get(propiedad)?.test(valor);
}

/** The declarations of an element that may be saved, as `property:value;` without blanks. */
export function limpiaEstilo(el: Element, externo = false): string {
  if (!el.hasAttribute('style')) return '';
  const { style } = el as HTMLElement;
  const propiedades = new Set(Array.from(style, (p) => PARTES.get(p) ?? p));
  let limpio = '';
  for (const propiedad of propiedades) {
    const valor = style.getPropertyValue(propiedad).trim();
    if (admite(propiedad, valor, externo)) limpio += `${propiedad}:${valor};`;
  }
  return limpio;
}
