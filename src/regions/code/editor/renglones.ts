import { pythonLanguage } from '@codemirror/lang-python';
import { highlightCode } from '@lezer/highlight';
import { el } from '../../../kits/dom';
import { colores } from './tema';

/** The lines of a program in the editor's colours, without an editor. */
export function renglones(codigo: string): (string | HTMLElement)[][] {
  const lineas: (string | HTMLElement)[][] = [[]];
  highlightCode(
    codigo,
    pythonLanguage.parser.parse(codigo),
    colores,
    (texto, clases) => lineas.at(-1)!.push(clases ? el('span', { class: clases }, texto) : texto),
    () => lineas.push([]),
  );
  return lineas;
}
