import { expect, test } from 'vitest';
import { el } from '../../../kits/dom';
import { cambiaEtiqueta, juntaCeldas } from './rejilla';

function tabla(html: string): HTMLTableElement {
  const t = el('table');
  t.innerHTML = html;
  return t;
}

test('merged cells keep their words, formats and formulas, parted by a blank', () => {
  const FORMULA = '<span class="torv-tex" data-latex="v_0">v</span>';
  const t = tabla(`<tr><td data-f="=1+1">2</td><td><br></td><td><b>uno</b><br>dos<br></td><td>${FORMULA}</td></tr>`);
  const [primera, ...otras] = Array.from(t.rows[0]!.cells);
  juntaCeldas(primera!, otras);
  expect(t.rows[0]!.innerHTML).toBe(`<td>2 <b>uno</b><br>dos ${FORMULA}</td>`);
});

test('cells without words merge into an empty line', () => {
  const t = tabla('<tr><td> </td><td></td></tr>');
  juntaCeldas(t.rows[0]!.cells[0]!, [t.rows[0]!.cells[1]!]);
  expect(t.rows[0]!.innerHTML).toBe('<td><br></td>');
});

test('a data cell becomes a header cell with all that it had', () => {
  const t = tabla('<tr><td class="torv-cell-db" colspan="2" style="color: red;">a<i>b</i></td></tr>');
  expect(cambiaEtiqueta(t.rows[0]!.cells[0]!, 'th')).toBe(t.rows[0]!.cells[0]);
  expect(t.rows[0]!.innerHTML).toBe('<th class="torv-cell-db" colspan="2" style="color: red;">a<i>b</i></th>');
});
