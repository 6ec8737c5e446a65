import { escapaXml } from '../../../core/comun/texto';
import { seCompone } from '../../../kits/tipografia';
import { texHTML } from '../../textos/html';
import { OmmlLatex } from '../omml';
import { avisa } from './avisos';
import type { Lectura } from './tipos';
import { dentro, type Nodo, textoDe } from './xml';

/** The markup of an equation without what its author deleted under tracked changes. */
function sinBorrados(l: Lectura, n: Nodo): string {
  const borrados = [...dentro(n, 'w:del'), ...dentro(n, 'w:moveFrom')].sort((a, b) => a.i0 - b.i0);
  if (borrados.length === 0) return l.fuente.slice(n.i0, n.i1);
  avisa(l, 'cambios');
  let [queda, i] = ['', n.i0];
  for (const { i0, i1 } of borrados) {
    if (i0 < i) continue;
    queda += l.fuente.slice(i, i0);
    i = i1;
  }
  return queda + l.fuente.slice(i, n.i1);
}

/** An equation as a formula of the text. One that nobody can typeset leaves its characters, and is told. */
export function ecuacion(l: Lectura, n: Nodo): string {
  const { latex, display, problemas } = OmmlLatex.convierte(sinBorrados(l, n));
  if (!latex) {
    l.problemas.push(problemas[0] ?? 'una ecuación vacía');
    return '';
  }
  l.problemas.push(...problemas);
  if (!seCompone(latex)) {
    l.problemas.push('una ecuación que no se puede escribir como fórmula');
    return `<b>[ecuación sin convertir: ${escapaXml(textoDe(n).trim())} ?]</b>`;
  }
  l.cuenta.ecuaciones++;
  return texHTML(latex, display || n.n === 'm:oMathPara');
}
