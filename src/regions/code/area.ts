/*
 * Provides a plain textarea for a cell's program: typing goes to the cell through _cambia, Tab
 * indents, Escape leaves the cell, and the height follows the number of lines.
 */
import { el, escribeEnCampo } from '../../kits/dom';
import type { CeldaDelEditor } from './tipos';

const SANGRIA = '    ';

function alTeclear(area: HTMLTextAreaElement, celda: CeldaDelEditor, ev: KeyboardEvent): void {
  if (ev.isComposing || ev.ctrlKey || ev.metaKey || ev.altKey) return;
  // Shift+Tab reaches the bare return below, so it can still move the focus backwards.
  if (ev.key === 'Tab' && !ev.shiftKey) escribeEnCampo(area, SANGRIA);
  else if (ev.key === 'Escape') celda.sal();
  else return;
  ev.preventDefault();
  ev.stopPropagation();
}

const ajusta = (area: HTMLTextAreaElement): void => void (area.rows = area.value.split('\n').length);

/** The plain field for the program: until the code editor is there, and without it. */
export function creaArea(celda: CeldaDelEditor): HTMLTextAreaElement {
  const area = el('textarea', {
    class: 'torv-py-area',
    'aria-label': 'Código Python',
    spellcheck: 'false',
    autocomplete: 'off',
    value: celda.code,
    oninput: () => {
      ajusta(area);
      celda._cambia(area.value);
    },
    onkeydown: (ev) => alTeclear(area, celda, ev),
  });
  ajusta(area);
  return area;
}

export function ponEnArea(area: HTMLTextAreaElement, texto: string): void {
  if (area.value === texto) return;
  // Setting value from code fires no input event: the rows must be adjusted by hand, and _cambia
  // is not called.
  area.value = texto;
  ajusta(area);
}
