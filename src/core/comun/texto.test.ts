import { expect, test } from 'vitest';
import { coma, escapaXml, menos, numEs, volado } from './texto';

test('number text for people', () => {
  expect(coma('2.5')).toBe('2,5');
  expect(menos('-3')).toBe('−3');
  expect(volado(-12)).toBe('⁻¹²');
  expect(escapaXml('<a b="1">&\'')).toBe('&lt;a b=&quot;1&quot;&gt;&amp;&#39;');
});

test('numbers inside a sentence', () => {
  const casos: [number, number | undefined, string][] = [
    [12.345678, undefined, '12,3457'],
    [-0.5, undefined, '−0,5'],
    [-0, undefined, '0'],
    [2.4e-10, undefined, '2,40000×10⁻¹⁰'],
    [2.4e-10, 2, '2,4×10⁻¹⁰'],
    [1234567, 3, '1,23×10⁶'],
    [-1e-5, 2, '−1,0×10⁻⁵'],
    [Number.NaN, 2, 'indefinido'],
    [Number.NEGATIVE_INFINITY, 2, '−∞'],
  ];
  for (const [x, cifras, texto] of casos) expect(numEs(x, cifras)).toBe(texto);
});
