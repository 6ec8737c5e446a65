import { latexToPlain } from '../../core/lenguaje/latex';
import { escapaXml } from '../../kits/dom';
import { fixPlain, prepareLatex } from './limpieza';
import type { RegionFormula } from './tipos';

/** The formula as plain text for people: 2·v^2. What cannot be read stays as LaTeX. */
export function textoLlano(latex: string): string {
  try {
    return fixPlain(latexToPlain(prepareLatex(latex)))
      .replaceAll('unidad_', '')
      .replaceAll('**', '^')
      .replaceAll('*', '·');
  } catch {
    return latex;
  }
}

/** Replaces the formula by a text that reads the same, result included. */
export function aTexto(r: RegionFormula): void {
  const { doc, x, y } = r;
  const resultado = r.lastResult?.display?.texto;
  const texto = textoLlano(r.latex);
  const entero = resultado ? `${texto.replace(/\s*=\s*$/, '')} = ${resultado}` : texto;
  doc.history.batch('Convertir a texto', () => {
    doc.remove(r.id);
    doc.add({ type: 'text', x, y, html: `<p>${escapaXml(entero)}</p>` }, { focus: true });
  });
}
