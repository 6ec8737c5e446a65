import { el } from '../../kits/dom';
import { fueraDelPapel } from '../base/piezas';
import type { CodeRegion } from './region';

/**
 * The lines of the program in place of its editor, which makes them anew and with them the room at a page's end, and whose
 * numbers stand elsewhere in a picture of the page.
 */
export function lineasDePapel(r: CodeRegion): (() => void) | undefined {
  if (!r.codigo().trim() && !r.data.outputs) return fueraDelPapel(r.el!);
  const lineas = r.editor?.renglones() ?? r.data.code.split('\n').map((l) => [l]);
  const editor = r.el?.querySelector('.torv-py-editor');
  if (!editor) return undefined;
  const lista = el(
    'ol',
    { class: 'torv-py-papel' },
    // an empty line is as high as the others
    lineas.map((l) => el('li', null, l.some(Boolean) ? l : ' ')),
  );
  editor.before(lista);
  return () => lista.remove();
}
