import { latexToPlain } from '../../core/lenguaje/latex';
import { escapaXml } from '../../kits/dom';
import { fixPlain, prepareLatex } from './limpieza';
import { sinSobrantes } from './parentesis';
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

/** The formula as people read it, with its result: v·2 s = 40 m. */
export function conResultado({ latex, lastResult, _symbolic: s }: RegionFormula): string {
  const texto = sinSobrantes(textoLlano(latex))
    .replace(/\s*->\s*/g, ' → ')
    .trim();
  const resultado = lastResult?.display?.texto;
  if (resultado) return `${texto.replace(/\s*=\s*$/, '')} = ${resultado}`;
  const exacta = lastResult?.needsSymbolic && s && !s.pending && s.ok ? s.texto : '';
  return exacta ? `${texto.replace(/\s*→?$/, '')} → ${exacta}` : texto;
}

/** Replaces the formula by a text that reads the same, result included. */
export function aTexto(r: RegionFormula): void {
  const { doc, x, y } = r;
  const entero = conResultado(r);
  doc.history.batch('Convertir a texto', () => {
    doc.remove(r.id);
    doc.add({ type: 'text', x, y, html: `<p>${escapaXml(entero)}</p>` }, { focus: true });
  });
}
