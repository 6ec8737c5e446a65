import { escapaXml } from '../../../core/comun/texto';
import { quitaDelims, trozosLatex } from './trozos';

/** The HTML of a formula inside a text, in display style when asked. Whoever shows it typesets it. */
export function texHTML(latex: string, display?: boolean | string): string {
  const t = escapaXml(latex);
  const bloque = display === true || display === 'block' ? ' data-display="block"' : '';
  return `<span class="torv-tex" data-latex="${t}"${bloque}>${t}</span>`;
}

const enLineas = (texto: string): string => escapaXml(texto).replace(/\r\n?|\n/g, '<br>');

/** A line that ended in a formula would leave no place for the caret. */
const LUGAR = '&nbsp;';

/** Plain text as HTML that may be inserted: its lines, and its formulas between dollar signs. */
export function htmlDeTexto(texto: string): string {
  const trozos = trozosLatex(texto);
  if (!trozos) return enLineas(texto);
  const html = trozos.map(({ tex, t }) => {
    const latex = tex ? quitaDelims(t) : '';
    return tex ? latex && texHTML(latex) : enLineas(t);
  });
  return html.join('') + (trozos.at(-1)!.tex && html.at(-1) ? LUGAR : '');
}
