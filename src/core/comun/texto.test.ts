import { expect, test } from 'vitest';
import { coma, escapaXml, menos, volado } from './texto';

test('number text for people', () => {
  expect(coma('2.5')).toBe('2,5');
  expect(menos('-3')).toBe('−3');
  expect(volado(-12)).toBe('⁻¹²');
  expect(escapaXml('<a b="1">&\'')).toBe('&#60;a b=&#34;1&#34;&#62;&#38;&#39;');
});
