import { expect, test } from 'vitest';
import { resumenDeHoja } from './resumen';

test('texts and formulas in reading order, cut at a word', () => {
  const hoja = {
    regions: [
      { type: 'math', y: 90, latex: 'a=1' },
      { type: 'text', y: 10, html: '<p>Caída libre</p><p>en la <b>Luna</b><img src=x onerror=alert(1)></p>' },
      { type: 'plot', y: 0 },
    ],
  };
  expect(resumenDeHoja(hoja)).toBe('Caída libre en la Luna · a=1');
  expect(resumenDeHoja(hoja, 13)).toBe('Caída libre…');
});
