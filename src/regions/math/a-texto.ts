import { latexToPlain } from '../../core/lenguaje/latex';
import { escapaXml } from '../../kits/dom';
import { cierraParentesis, parteNivel0 } from '../../math/curvas/plot-comando/parentesis';
import { comaEnTexto } from '../../math/formulas/texfmt/coma';
import { fixPlain, prepareLatex } from './lecturas/limpieza';
import { sinSobrantes } from './lecturas/parentesis';
import type { MathRegion } from './region';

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

/** An exact answer as people write it: Eq(y(x), x**2) is y(x) = x^2. */
export function respuestaLlana(texto: string): string {
  const k = texto.search(/\bEq\(/);
  const fin = k < 0 ? -1 : cierraParentesis(texto, k + 2);
  if (fin < 0) return texto.replaceAll('**', '^').replaceAll('*', '·');
  const lados = parteNivel0(texto.slice(k + 3, fin), ',');
  return respuestaLlana(`${texto.slice(0, k)}${lados.join(' = ')}${texto.slice(fin + 1)}`);
}

/** The formula as people read it, with its result and its decimal commas: v·2,5 s = 50 m. */
export const conResultado = (r: MathRegion): string => r.frase ?? comaEnTexto(conSuResultado(r));

function conSuResultado({ latex, lastResult, _symbolic: s, _st: leida }: MathRegion): string {
  const texto = sinSobrantes(textoLlano(latex))
    .replace(/\s*->\s*/g, ' → ')
    .trim();
  const resultado = lastResult?.display?.texto;
  // the unit that was asked for stands in the result
  const pedido = leida && 'unit' in leida && leida.unit ? /\s*=[^=]*$/ : /\s*=\s*$/;
  if (resultado) return `${texto.replace(pedido, '')} = ${resultado}`;
  const exacta = lastResult?.needsSymbolic && s && !s.pending && s.ok ? respuestaLlana(s.dicho ?? s.texto) : '';
  return exacta ? `${texto.replace(/\s*→?$/, '')} → ${exacta}` : texto;
}

/** Replaces the formula by a text that reads the same, result included. */
export function aTexto(r: MathRegion): void {
  const { doc, x, y } = r;
  const entero = conResultado(r);
  doc.history.batch('Convertir a texto', () => {
    doc.remove(r.id);
    doc.add({ type: 'text', x, y, html: `<p>${escapaXml(entero)}</p>` }, { focus: true });
  });
}
