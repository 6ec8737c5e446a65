import { comoCampo } from '../../math/formulas/lectura-llana/como-campo';
import { elementoDe } from './kit/atomos';
import type { TextRegion } from './region';

const LETRAS: [RegExp, string][] = [
  // after a per cent sign the rest of a formula is a comment
  [/(?<!\\)[%#&]/g, '\\$&'],
  [/\*/g, '\\cdot '],
  // d^2/dx^2 (x^3), as a formula that became a text says it
  [/(?<!\p{L})d(\^\d)?\/d(\p{L}\1)(?=[ (]|\\,)/gu, '\\frac{d$1}{d$2}'],
];

const MARCAS: Record<string, string> = { sup: '^', sub: '_' };

/** The LaTeX of a text: its formulas as they are, the rest as it would be typed. */
function latexDe(raiz: Node): string {
  if (raiz instanceof Text) {
    const llano = raiz.data.replace(/[\u200B\u00A0]/g, (c) => (c === '\u00A0' ? ' ' : ''));
    return LETRAS.reduce((t, [de, a]) => t.replace(de, a), comoCampo(llano.replaceAll(':=', '\\coloneq ')));
  }
  const el = elementoDe(raiz);
  if (!(el instanceof HTMLElement)) return '';
  if (el.classList.contains('torv-tex')) return el.dataset.latex ?? '';
  if (el.classList.contains('torv-vivo')) return el.dataset.expr ?? '';
  const dentro = Array.from(el.childNodes, latexDe).join('');
  const marca = dentro.trim() && MARCAS[el.localName];
  return marca ? `${marca}{${dentro}}` : dentro;
}

/** A formula takes the place of the text. */
export function aFormula(r: TextRegion): void {
  const { doc, x, y } = r;
  const latex = latexDe(r.cuerpo).trim();
  doc.history.batch('Convertir a fórmula', () => {
    doc.remove(r.id);
    doc.add({ type: 'math', x, y, latex }, { focus: true });
  });
}
