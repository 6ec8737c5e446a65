import { expect, test } from 'vitest';
import '../../../css/index.css';
import { el } from '../../../kits/dom';
import { tex } from '../../../kits/tipografia';
import '../estilo.css';
import { enunciados, formula } from './formula';

/** What can be seen: the signs and the room that they take. */
function seVe(nodo: HTMLElement): unknown {
  document.body.replaceChildren(nodo);
  const { width, height } = nodo.getBoundingClientRect();
  return [nodo.textContent, width.toFixed(1), height.toFixed(1)];
}

function compuesta(latex: string): unknown {
  const nodo = el('span');
  tex(nodo, latex, { muda: true });
  return seVe(nodo);
}

test.each([
  ['\\frac{1{,}25 + 3}{12} = \\sqrt{7^2}', '\\frac{48{,}1 + 19}{5} = \\sqrt{6^2}', true],
  [
    'F_{1} = \\frac{1}{4\\pi\\varepsilon_0}\\frac{1{,}2\\cdot 3}{\\sqrt{1{,}2^2 + 3^2}}',
    'F_{1} = \\frac{1}{4\\pi\\varepsilon_0}\\frac{2{,}5\\cdot 31}{\\sqrt{2{,}5^2 + 31^2}}',
    true,
  ],
  ['12\\,345 - \\text{−}3', '6\\,789 - \\text{−}41', true],
  // each is another formula, not another number
  ['x^2', 'x^23', false],
  ['\\frac12', '\\frac34', false],
  ['3 + x', '3 - x', false],
  ['\\hspace{2em}x', '\\hspace{3em}x', false],
])('%s, and then %s', (antes, despues, enSuSitio) => {
  const nodo = el('span');
  formula(nodo, antes);
  const hijo = nodo.firstChild;
  formula(nodo, despues);
  expect(seVe(nodo)).toEqual(compuesta(despues));
  expect(nodo.firstChild === hijo).toBe(enSuSitio);
  formula(nodo, antes);
  expect(seVe(nodo)).toEqual(compuesta(antes));
});

test.each([
  ['a = 1,\\quad b = 2;\\qquad c', ['a = 1,', ' b = 2;', ' c']],
  // one statement, however wide its blanks
  ['F_1 \\quad \\Rightarrow \\quad M', null],
  ['\\left(1 \\quad 2\\right) \\text{a \\quad b}', null],
  ['\\begin{matrix} 1 & 2 \\\\ 3 \\quad & 4 \\end{matrix}', null],
  ['a \\quad b \\\\ c', null],
])('what stands side by side in %s', (latex, trozos) => {
  const salen = enunciados(latex);
  if (trozos) expect(salen).toEqual(trozos);
  else expect(salen).toHaveLength(1);
});

test('a statement that does not fit goes to the next line whole, and its numbers change in place', () => {
  const nodo = el('div', { class: 'torv-lab-paso', style: { width: '200px' } });
  document.body.replaceChildren(nodo);
  formula(nodo, 'a = r\\cos t = 3{,}5;\\quad b = r\\sin t = 4', true);
  const [uno, dos] = nodo.querySelectorAll('.torv-lab-enunciados > span');
  expect(dos!.getBoundingClientRect().top).toBeGreaterThan(uno!.getBoundingClientRect().bottom - 4);
  formula(nodo, 'a = r\\cos t = 2{,}5;\\quad b = r\\sin t = 61', true);
  expect(dos!.isConnected).toBe(true);
  expect(dos!.textContent).toMatch(/61$/);
});
