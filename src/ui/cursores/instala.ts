import { DIBUJOS } from './dibujos';
import { css } from './valor';

const variable = (nombre: string): string =>
  `--torv-cur-${nombre.replace(/[A-Z]/g, (letra) => `-${letra.toLowerCase()}`)}`;

/** Publishes every pointer as a style variable of the document, for the style sheets. Says which way it took. */
export function instala(documento?: Document | null): 'adoptada' | 'estilo' | '' {
  if (!documento) return '';
  const valores = Object.keys(DIBUJOS).map((nombre) => [variable(nombre), css(nombre)] as const);
  try {
    const hoja = new CSSStyleSheet();
    hoja.replaceSync(`:root{${valores.map(([nombre, valor]) => `${nombre}:${valor};`).join('')}}`);
    documento.adoptedStyleSheets = [...documento.adoptedStyleSheets, hoja];
    return 'adoptada';
  } catch {
    // an older browser: the root's own style takes them
  }
  try {
    for (const [nombre, valor] of valores) documento.documentElement.style.setProperty(nombre, valor);
    return 'estilo';
  } catch {
    return '';
  }
}
