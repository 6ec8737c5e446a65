import { expect, test } from 'vitest';
import { el } from '../../../kits/dom';
import { cambiaEtiqueta, juntaCeldas, quitaFilasVacias, rejillaDe } from './rejilla';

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

test.each([
  [
    'merged cells',
    '<tr><td rowspan="2">a</td><td>b</td></tr><tr><td>c</td></tr>',
    [
      [0, 1],
      [0, 2],
    ],
  ],
  [
    'a header cell ends with its header',
    '<thead><tr><th rowspan="2">a</th><th>b</th></tr></thead><tbody><tr><td>c</td><td>d</td></tr></tbody>',
    [
      [0, 1],
      [2, 3],
    ],
  ],
  ['tables in cells', '<tr><td><table><tr><td>x</td></tr></table></td><td>b</td></tr>', [[0, 1]]],
  ['nothing', '', []],
  [
    'spans that nobody wrote',
    `<tr>${'<td colspan="900" rowspan="200"></td>'.repeat(2)}</tr>${'<tr></tr>'.repeat(200)}`,
    null,
  ],
])('the grid of %s', (_, html, ocupa) => {
  const t = tabla(html);
  const m = rejillaDe(t);
  if (ocupa) expect(m.ocupa).toEqual(ocupa);
  else expect([m.cols, m.filas]).toEqual([2, 201]);
  expect(m.els.map((celda) => m.de(celda))).toEqual(m.els.map((_celda, k) => k));
  expect(m.de(t)).toBe(-1);
});

test('rows without cells go, and what reached into them gets shorter', () => {
  const t = tabla('<tr><td rowspan="3">a</td><td>b</td></tr><tr></tr><tr><td>c</td></tr><tr></tr>');
  quitaFilasVacias(t);
  expect(t.rows).toHaveLength(2);
  expect(t.rows[0]!.cells[0]!.rowSpan).toBe(2);
});
