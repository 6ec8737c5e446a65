import { Symbol as LetraSymbol } from '../../../math/documentos/symbol';
import { LETRA_MATEMATICA, LETRA_SYMBOL } from '../letra-symbol';
import { ATOMO, elementoDe } from './atomos';

/** Whether the Symbol font draws the letters of an element; one without a font of its own is as what is around it. */
export function enSymbol(el: HTMLElement, fuera: boolean): boolean {
  const familia = el.style?.fontFamily.trim();
  return familia ? familia === LETRA_SYMBOL : fuera;
}

/** Whether a place of a text is drawn by the Symbol font. */
export function enLetraSymbol(nodo: Node, raiz: Element): boolean {
  const el = elementoDe(nodo)?.closest<HTMLElement>('[style*="font-family"]');
  return !!el && raiz.contains(el) && enSymbol(el, false);
}

/** Makes what the Symbol font shows real characters, which every font and program has. Answers how many texts changed. */
export function symbolDeVerdad(raiz: Node, dentro = false): number {
  let cambiados = 0;
  for (const nodo of raiz.childNodes) {
    if (nodo instanceof HTMLElement) {
      if (nodo.matches(ATOMO)) continue;
      const suyo = enSymbol(nodo, dentro);
      if (nodo.style.fontFamily && suyo) nodo.style.fontFamily = LETRA_MATEMATICA;
      cambiados += symbolDeVerdad(nodo, suyo);
    } else if (dentro && nodo instanceof Text) {
      const texto = LetraSymbol.deLetra(nodo.data);
      if (texto === nodo.data) continue;
      // it keeps the ranges of others, which a new text would end
      nodo.replaceData(0, nodo.length, texto);
      cambiados++;
    }
  }
  return cambiados;
}
