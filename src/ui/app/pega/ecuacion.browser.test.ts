import { expect, test } from 'vitest';
import '../../../arranque/motores';
import { unaEcuacion } from './ecuacion';

const mat = (latex: string): string =>
  `<span><math><semantics><mi>x</mi><annotation encoding="application/x-tex">${latex}</annotation></semantics></math></span>`;

test.each([
  [mat('{\\displaystyle a &lt;b^{2}}'), 'a <b^{2}'],
  [`<p>La ley ${mat('F=ma')} dice</p>`, 'F=ma'],
  ['<!--[if gte msEquation 12]><m:oMath><m:r>9,8</m:r></m:oMath><![endif]-->', '9.8'],
  [mat('a') + mat('b'), null],
  ['<img src="x" onerror="alert(1)"><p>x²</p>', null],
])('the equation of %s', async (html, una) => expect(await unaEcuacion(html)).toBe(una));
