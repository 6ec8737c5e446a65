import { el } from '../../kits/dom';
import type { CodeRegion } from './region';

/** Programs as long as a page: the editor makes its lines anew, and with them the room at a page's end. */
const LARGO = 36;

/** The lines of a long program, in place of its editor. */
export function lineasDePapel(r: CodeRegion): (() => void) | undefined {
  const lineas = r.editor?.renglones() ?? r.data.code.split('\n').map((l) => [l]);
  const editor = r.el?.querySelector('.torv-py-editor');
  if (!editor || lineas.length < LARGO) return undefined;
  const lista = el(
    'ol',
    { class: 'torv-py-papel' },
    // an empty line is as high as the others
    lineas.map((l) => el('li', null, l.some(Boolean) ? l : ' ')),
  );
  editor.before(lista);
  return () => lista.remove();
}
