import { volado } from '../../../core/comun/texto';
import { BLOQUES } from '../limpia';
import { SITIO } from './atomos';

const ATOMOS: [clase: string, texto: (datos: DOMStringMap) => string][] = [
  ['torv-tex', ({ latex = '' }) => `$${latex}$`],
  ['torv-chk', ({ done }) => (done === '1' ? '[x] ' : '[ ] ')],
  ['torv-vivo', ({ txt, expr = '' }) => txt || `{${expr}}`],
];

function fin({ localName }: Element): string {
  if (localName === 'td' || localName === 'th') return '\t';
  return BLOQUES.has(localName) || localName === 'tr' ? '\n' : '';
}

/** 10⁸, and no 108. The letters of 1.er stay on the line. */
const enAlto = (dentro: string): string => {
  if (/^[\d+\-−]*$/.test(dentro)) return volado(dentro);
  return /^[\d+\-−]/.test(dentro) ? `^(${dentro})` : dentro;
};

function texto(nodo: Node): string {
  if (nodo.nodeType === Node.TEXT_NODE) return (nodo as Text).data.replaceAll(SITIO, '');
  if (!(nodo instanceof HTMLElement)) return '';
  if (nodo.localName === 'br') return '\n';
  const atomo = ATOMOS.find(([clase]) => nodo.classList.contains(clase));
  if (atomo) return atomo[1](nodo.dataset);
  const dentro = Array.from(nodo.childNodes, texto).join('');
  return nodo.localName === 'sup' ? enAlto(dentro) : dentro + fin(nodo);
}

/** Rich text as plain text: formulas as LaTeX between dollar signs, cells parted by tabs. */
export const textoPlano = (raiz: Element): string =>
  Array.from(raiz.childNodes, texto)
    .join('')
    .replaceAll('\t\n', '\n')
    .replace(/\n{3,}/g, '\n\n');
