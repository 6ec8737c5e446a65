import { expect, test } from 'vitest';
import { convert } from './convierte';
import { format } from './formato';
import { quantity } from './magnitud';

test('conversions of the published tables', () => {
  const tabla: [number, string, number, string][] = [
    [1, 'in', 2.54, 'cm'],
    [1, 'mi', 1.609344, 'km'],
    [1, 'ly', 63241.077, 'au'],
    [1, 'pc', 3.2615638, 'ly'],
    [1, 'acre', 4046.8564, 'm^2'],
    [1, 'gal', 3.7854118, 'L'],
    [1, 'bbl', 158.98729, 'L'],
    [1, 'floz', 29.57353, 'mL'],
    [1, 'lb', 453.59237, 'g'],
    [1, 'slug', 14.593903, 'kg'],
    [1, 'u', 1.6605391e-27, 'kg'],
    [1, 'u*(299792458*m/s)^2', 931.4941, 'MeV'],
    [1, 'knot', 1.852, 'km/h'],
    [60, 'mph', 96.56064, 'km/h'],
    [1, 'lbf', 4.4482216, 'N'],
    [1, 'atm', 760, 'torr'],
    [1, 'atm', 14.695949, 'psi'],
    [1, 'inHg', 3.3863886, 'kPa'],
    [1, 'hp', 745.69987, 'W'],
    [1, 'CV', 735.49875, 'W'],
    [1, 'BTU', 1055.0559, 'J'],
    [1, 'kcal', 4.184, 'kJ'],
    [1, 'Eh', 27.211386, 'eV'],
    [1, 'TR', 3.5168528, 'kW'],
    [1, 'Oe', 79.577472, 'A/m'],
    [1, 'Ci', 37, 'GBq'],
    [1, 'fc', 10.76391, 'lx'],
    [1, 'rev', 400, 'grad'],
    [1, 'yr', 365.25, 'd'],
    [1, 'GiB', 1.073741824, 'GB'],
    [100, 'degC', 212, 'degF'],
    [-40, 'degF', -40, 'degC'],
    [0, 'K', -459.67, 'degF'],
    [80, 'degC', 353.15, 'K'],
    [20, 'deltaC', 36, 'deltaF'],
    [30, 'km/L', 70.564375, 'mi/gal'],
    [1, 'J/(kg*K)', 0.23900574, 'cal/(kg*deltaC)'],
    [1, 'Hz', 60, 'rpm'],
    [1, 'Hz', 6.2831853, 'rad/s'],
    [120, 'rpm', 2, 'Hz'],
    [3, '1/s', 3, 'rad/s'],
  ];
  for (const [n, de, m, a] of tabla) {
    const r = convert(quantity(n, de), a).value();
    expect(Math.abs(r - m), `${n} ${de} = ${r} ${a}`).toBeLessThanOrEqual(6e-8 * Math.max(1e-27, Math.abs(m)));
  }
});

test('a difference of temperatures stays one, and other classes are refused', () => {
  expect(format(convert(quantity(20, 'deltaC'), 'degC')).texto).toBe('20 Δ°C');
  expect(format(convert(quantity(20, 'deltaC'), 'degF')).texto).toBe('36 Δ°F');
  expect(() => convert(quantity(2.5, 'm'), 's')).toThrow(
    'No se puede convertir 2,5 m [longitud] a «s» (tiempo): no son de la misma clase.',
  );
  expect(() => convert(quantity(1, 'm'), 'xyz')).toThrow('No conozco la unidad «xyz»');
});
