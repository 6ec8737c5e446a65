import { expect, test } from 'vitest';
import { numeroEje, numeroLog, pasoDeLectura } from './numeros';

test.each<[number, number, string]>([
  [2, 0.5, '2'],
  [0.25, 0.25, '0,25'],
  [-0.3, 0.1, '-0,3'],
  [1e-17, 0.1, '0'],
  [2e-10, 1e-10, '2·10⁻¹⁰'],
  [200000, 100000, '200\u202f000'],
  [-3e6, 1e6, '-3·10⁶'],
  [1e6, 5e5, '10⁶'],
  [1013000, 1000, '1,013·10⁶'],
  [9000, 1000, '9000'],
  [101350.5, 0.5, '101\u202f350,5'],
  [0.00002, 0.00001, '2·10⁻⁵'],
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
  expect(numeroEje(1.23456789, pasoDeLectura(10))).toBe('1,23');
});
