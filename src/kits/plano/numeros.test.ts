/*
 * Fixes the exact texts, decimal comma included, that values take on plain and logarithmic axes
 * and in the pointer read-out. Tables pin single cases, while one test checks that ticks next to
 * each other stay distinct.
 */
import { expect, test } from 'vitest';
import { numeroEje, numeroLog, pasoDeLectura } from './numeros';

test.each<[number, number, string]>([
  [2, 0.5, '2'],
  [0.25, 0.25, '0,25'],
  [-0.3, 0.1, '-0,3'],
  [1e-17, 0.1, '0'],
  [2e-10, 1e-10, '2,00e-10'],
  [200000, 100000, '2,00e+5'],
  [101300, 100, '1,013e+5'],
  [101350, 50, '1,0135e+5'],
  [0.00002, 0.00001, '2,00e-5'],
  [1.0000001, 1e-7, '1,0000001'],
  [1.234567891, 0.0251327412, '1,234568'],
  [Number.NaN, 1, ''],
])('%f on an axis with steps of %f reads %s', (v, paso, texto) => expect(numeroEje(v, paso)).toBe(texto));

test('neighbours on an axis never read the same', () => {
  for (const [desde, paso] of [
    [101000, 100],
    [1e11, 1000],
    [-3.0000001, 1e-8],
    [2e-7, 1e-9],
  ] as const) {
    // Eight ticks in a row: 101000 with step 100 gives 1,010e+5, 1,011e+5 and so on, which takes
    // three decimals.
    const textos = Array.from({ length: 8 }, (_, i) => numeroEje(desde + i * paso, paso));
    expect(new Set(textos).size, textos.join(' ')).toBe(8);
  }
});

test.each<[number, number, string]>([
  [Math.log10(2000), 3, '2 k'],
  [3, 3, '1 k'],
  [-0.30103, 3, '0,5'],
  [2, 3, '100'],
  [6.5, 4, '3,162 M'],
  [9, 3, '1 G'],
  [-10, 3, '10⁻¹⁰'],
  [-6.69897, 3, '2·10⁻⁷'],
  [-4, 3, '0,0001'],
  [12, 3, '10¹²'],
  [400, 3, ''],
])('10 to the %f with %d digits reads %s', (v, cifras, texto) => expect(numeroLog(v, cifras)).toBe(texto));

test('the read-out tells neighbouring pixels apart without more digits than that', () => {
  // A span of 10 over 400 gives 0.025, taken down to the step 0.01, hence two decimals.
  expect(numeroEje(1.23456789, pasoDeLectura(10))).toBe('1,23');
});
