import { expect, test } from 'vitest';
import { soloEcuacion, unaEcuacion } from './ecuacion';

const mat = (latex: string): string =>
  `<span><math><semantics><mi>x</mi><annotation encoding="application/x-tex">${latex}</annotation></semantics></math></span>`;

test.each([
  [mat('{\\displaystyle a &lt;b^{2}}'), 'a <b^{2}', 'a <b^{2}'],
  [`<p>La ley ${mat('F=ma')} dice</p>`, 'F=ma', null],
  [mat('a') + mat('b'), null, null],
  ['<img src="x" onerror="alert(1)"><p>x²</p>', null, null],
])('the equation of %s', (html, una, sola) => expect([unaEcuacion(html), soloEcuacion(html)]).toEqual([una, sola]));

test('a page made to be read for ever is read at once', { timeout: 4000 }, () => {
  expect(unaEcuacion('<annotation encoding="application/x-tex">'.repeat(100_000))).toBeNull();
  expect(unaEcuacion('<!--[if gte msEquation 12]>'.repeat(100_000))).toBeNull();
});
