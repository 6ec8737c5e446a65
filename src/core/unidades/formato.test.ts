/*
 * Checks how numbers, fractions and quantities become text for the screen and LaTeX. The tests
 * share one pattern: a table of inputs and expected strings, walked by a loop. The earlier ones
 * call the number writers directly; the later ones build quantities with q or scalar and send them
 * through format and natural, or pass unit texts to bonito and unitLatex.
 */
import { expect, test } from 'vitest';
import { bonito, cifras, escribeNumero, format, fraccionDe, ingenieria, natural, unitLatex } from './formato';
import { quantity as q, scalar } from './magnitud';
import type { OpcionesFormato } from './tipos';

test('significant digits at every border', () => {
  const casos: [number, number, string][] = [
    [0, 6, '0'],
    [-0, 6, '0'],
    [Number.POSITIVE_INFINITY, 6, '∞'],
    [Number.NEGATIVE_INFINITY, 6, '−∞'],
    [Number.NaN, 6, 'indefinido'],
    [Math.PI, 6, '3.14159'],
    [-0.25, 6, '-0.25'],
    [123456789, 6, '123456789'],
    [0.0001, 6, '0.0001'],
    [0.000123456, 6, '0.000123456'],
    [9.99e-5, 6, '9.99×10^-5'],
    [9.9999999e-5, 6, '0.0001'],
    [9.9999995, 6, '10'],
    [999999.9999, 6, '1000000'],
    [999999999999999, 6, '999999999999999'],
    [1e15, 6, '1×10^15'],
    [999999999999999.9, 6, '1×10^15'],
    [1.5e16, 6, '1.5×10^16'],
    [9.9999999e20, 6, '1×10^21'],
    [5e-324, 3, '4.94×10^-324'],
    [0.1 + 0.2, 17, '0.3'],
  ];
  // The second argument of expect labels a failure with its input; both zero rows show "0", since
  // String(-0) drops the sign.
  for (const [x, sig, texto] of casos) expect(cifras(x, sig), String(x)).toBe(texto);
  // Number gives NaN for a text like "1×10^5", so this also proves that powers from 10^-4 to 10^14
  // are written as plain decimals.
  for (let e = -4; e < 15; e++) expect(Number(cifras(Number(`1e${e}`), 6))).toBe(Number(`1e${e}`));
});

test('engineering form', () => {
  const casos: [number, string][] = [
    [0, '0'],
    [47, '47'],
    [-4700, '-4.7×10^3'],
    [47000, '47×10^3'],
    [0.0047, '4.7×10^-3'],
    [0.5, '500×10^-3'],
    [999999.7, '1×10^6'],
    [999.9999, '1×10^3'],
    [123456.789, '123.457×10^3'],
    [1e-9, '1×10^-9'],
  ];
  // Rounding comes before the exponent is settled: 999.9999 at six digits is 1000, which must
  // appear as 1×10^3 and not as 1000.
  for (const [x, texto] of casos) expect(ingenieria(x, 6), String(x)).toBe(texto);
  // One significant digit must not turn 470 into 500: the digits of the whole part stay.
  expect(ingenieria(470, 1)).toBe('470');
});

test('fractions are found only where there is one', () => {
  expect(fraccionDe(0.75)).toEqual({ p: 3, q: 4 });
  // The sign travels on the numerator, so q stays positive.
  expect(fraccionDe(-1 / 3)).toEqual({ p: -1, q: 3 });
  for (const x of [Math.SQRT2, Math.PI, 1e-13, 1e13, Number.NaN]) expect(fraccionDe(x), String(x)).toBeNull();
});

test('numbers in the form asked for, as text and as LaTeX', () => {
  const casos: [number, OpcionesFormato, string, string][] = [
    [-0.75, { modo: 'fraccion' }, '-3/4', '-\\frac{3}{4}'],
    [4, { modo: 'fraccion' }, '4', '4'],
    [47000, { modo: 'cientifica' }, '4.7×10^4', '4.7\\times 10^{4}'],
    [47000, { modo: 'ingenieria' }, '47×10^3', '47\\times 10^{3}'],
    [2.5, { dec: 2 }, '2.50', '2.50'],
    [2.5, { dec: 0 }, '3', '3'],
    [-0.001, { dec: 2 }, '0.00', '0.00'],
    [2.5, { dec: null }, '2.5', '2.5'],
    [1e-7, {}, '1×10^-7', '1\\times 10^{-7}'],
  ];
  // toEqual ignores undefined properties but would reject sinFraccion: true, so these rows also
  // prove that no fraction was missed. For -0.001 with two decimals the minus must go, although
  // toFixed alone gives "-0.00".
  for (const [x, opts, texto, latex] of casos) expect(escribeNumero(x, opts)).toEqual({ texto, latex });
  // Without a fraction the number falls back to decimals, and the flag tells the caller so.
  expect(escribeNumero(Math.PI, { modo: 'fraccion' })).toMatchObject({ texto: '3.14159', sinFraccion: true });
});

test('quantities with their unit', () => {
  const casos: [ReturnType<typeof q>, OpcionesFormato, string, string][] = [
    [q(25, 'degC'), {}, '25 °C', '25\\,\\mathrm{^{\\circ}C}'],
    [q(30, 'deg'), {}, '30°', '30\\,\\mathrm{^{\\circ}}'],
    [q(2, 'kohm'), {}, '2 kΩ', '2\\,\\mathrm{k\\Omega}'],
    [q(3, 'uF'), {}, '3 μF', '3\\,\\mathrm{\\mu F}'],
    [q(20, 'm/s'), { unidad: 'km/h' }, '72 km/h', '72\\,\\mathrm{km/h}'],
    [q(20, 'm/s'), { unidad: 's' }, '20 m/s', '20\\,\\mathrm{m/s}'],
    [q(2500, 'm'), { auto: true }, '2.5 km', '2.5\\,\\mathrm{km}'],
    [scalar(0.5), {}, '0.5', '0.5'],
  ];
  // toMatchObject, because format also returns valor, unidad and unidadCruda. Asking for seconds
  // from a speed leaves 20 m/s as it was.
  for (const [valor, opts, texto, latex] of casos) expect(format(valor, opts)).toMatchObject({ texto, latex });
});

test('the natural prefix', () => {
  const casos: [number, string, string][] = [
    [2500, 'm', '2.5 km'],
    [0.05, 'm', '5 cm'],
    [0.0005, 'm', '500 μm'],
    [999999.9999, 'm', '1 Mm'],
    [0.05, 't', '50 kg'],
    [0.0005, 't', '500 g'],
    [5000, 'mm', '5000 mm'],
    [3000, 'degC', '3000 °C'],
    [0, 'm', '0 m'],
    [4700, 'ohm', '4.7 kΩ'],
  ];
  // 0.05 m is both 5 cm and 50 mm; natural returns the first candidate that fits, so the order of
  // PREFIJOS matters here.
  for (const [n, unidad, texto] of casos) expect(format(natural(q(n, unidad))).texto).toBe(texto);
});

test('unit texts for the screen and in LaTeX', () => {
  const casos: [string, string, string][] = [
    ['J/(kg·K)', 'J/(kg·K)', '\\,\\mathrm{J/(kg\\cdot K)}'],
    ['kg·m/s^2', 'kg·m/s²', '\\,\\mathrm{kg\\cdot m/s^{2}}'],
    ['kg/(s^2·A^2)', 'kg/(s²·A²)', '\\,\\mathrm{kg/(s^{2}\\cdot A^{2})}'],
    ['m^(1/2)·s⁻⁴', 'm¹ᐟ²·s⁻⁴', '\\,\\mathrm{m^{1/2}\\cdot s^{-4}}'],
    ['quintal', 'quintal', '\\,\\mathrm{quintal}'],
    ['deltaC', 'Δ°C', '\\,\\mathrm{\\Delta^{\\circ}C}'],
    ['ohm·m', 'Ω·m', '\\,\\mathrm{\\Omega\\cdot m}'],
    ['percent', '%', '\\,\\mathrm{percent}'],
    ['', '', ''],
  ];
  for (const [texto, pantalla, latex] of casos) expect([bonito(texto), unitLatex(texto)]).toEqual([pantalla, latex]);
});
