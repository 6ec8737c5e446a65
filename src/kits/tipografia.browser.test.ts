import { expect, test } from 'vitest';
import { MACROS_TIPOGRAFIA, seCompone, tex } from './tipografia';

const compone = (latex: string, opciones = {}): HTMLElement => {
  const el = document.createElement('span');
  expect(tex(el, latex, opciones)).toBe(true);
  return el;
};

test('every command of the sheet is known to the typesetter', () => {
  for (const orden of Object.keys(MACROS_TIPOGRAFIA)) {
    expect(compone(`x${orden}{y}`).querySelector('.katex-error, .mord.text[style*="cc0000"]'), orden).toBeNull();
  }
});

test('a formula changes nothing outside itself', () => {
  compone('\\gdef\\sen{X}\\gdef\\nueva{Y}\\sen');
  expect(compone('\\sen').textContent).toContain('sen');
  expect(compone('\\nueva').textContent).not.toContain('Y');
  expect(compone('\\href{https://example.org}{a}').querySelector('a')).toBeNull();
  expect(compone('\\frac{').textContent).toContain('\\frac{');
  expect(compone('\\mia', { macros: { '\\mia': 'z' } }).textContent).toContain('z');
});

test.each([
  ['\\sqrt{', '}', 80],
  ['\\begin{pmatrix}', '\\end{pmatrix}', 60],
])('«%s» nested without end is shown as text: laid out, it would end the page', (abre, cierra, n) => {
  const honda = (veces: number): string => `${abre.repeat(veces)}x${cierra.repeat(veces)}`;
  compone(honda(20));
  const el = document.createElement('span');
  expect([tex(el, honda(n)), el.childElementCount]).toEqual([false, 0]);
});

test('what is longer than anybody reads is shown by its beginning: typeset, it would hold the page', () => {
  const el = document.createElement('span');
  expect([tex(el, 'a'.repeat(30_000)), el.childElementCount, el.textContent!.length < 2000]).toEqual([false, 0, true]);
});

test('a rule is no larger than a sheet', () => {
  const el = compone('\\rule{99999em}{99999em}');
  document.body.replaceChildren(el);
  expect(el.querySelector('.katex-rule')!.getBoundingClientRect().width).toBeLessThan(3000);
});

test('an element that shows the formula already is left as it is', () => {
  const el = compone('x^2');
  const nodo = el.firstChild;
  tex(el, 'x^2');
  expect(el.firstChild).toBe(nodo);
  tex(el, 'x^3');
  expect(el.firstChild).not.toBe(nodo);
  el.textContent = '';
  tex(el, 'x^3');
  expect(el.querySelector('.katex')).not.toBeNull();
  tex(el, null);
  expect(el.textContent?.trim()).toBe('');
});

test('a drawing that is touched up ends like a new one, and what did not change is the same node', () => {
  const filas = (f: string[]): string => `\\begin{bmatrix}${f.join('\\\\')}\\end{bmatrix}`;
  const pasos = [
    filas(['1 & 2', '3 & 4']),
    filas(['1 & 25', '3 & 4']),
    filas(['1 & \\frac{1}{2}', '-3 & 4', '5 & 6']),
    filas(['1', '\\sqrt{x}']),
    'x',
  ];
  const el = document.createElement('span');
  for (const latex of pasos) {
    tex(el, latex, { muda: true, retoca: true });
    expect(el.innerHTML).toBe(compone(latex, { muda: true }).innerHTML);
  }
  tex(el, pasos[0], { muda: true, retoca: true });
  const cuatro = [...el.querySelectorAll('.mord')].at(-1);
  tex(el, pasos[1], { muda: true, retoca: true });
  expect([...el.querySelectorAll('.mord')].at(-1)).toBe(cuatro);
});

test('what cannot be typeset is known before it is shown', () => {
  expect(['\\frac{a}{2}', 'm\\coloneq 5', '\\frac{a', '\\inventada x'].map(seCompone)).toEqual([
    true,
    true,
    false,
    false,
  ]);
});

test.each([
  ['1{,}5\\,\\mathrm{m}', '12{,}75\\,\\mathrm{m}', true],
  ['3\\cdot 10^{3}', '41\\cdot 10^{3}', false],
  ['10^5', '10^12', false],
  ['\\frac{3}{3}', '\\frac{4}{5}', false],
  ['x_{1}^{1}', 'x_{2}^{3}', false],
  ['2\\,\\mathrm{m}', '2\\,\\mathrm{s}', false],
])('«%s» becomes «%s» as if it were typeset anew; only the digits change: %s', (antes, ahora, soloCifras) => {
  const el = document.createElement('span');
  tex(el, antes, { muda: true });
  const nodo = el.firstChild;
  tex(el, ahora, { muda: true });
  const nuevo = document.createElement('span');
  tex(nuevo, ahora, { muda: true });
  expect([el.innerHTML, el.firstChild === nodo]).toEqual([nuevo.innerHTML, soloCifras]);
});
