import { expect, test } from 'vitest';
import { add, div, mul, neg, pow, sub } from './aritmetica';
import { dimEq } from './dimension';
import { factoresDeTexto, textoDeFactores } from './factores';
import { format } from './formato';
import { quantity as q, scalar, UnaUnidad } from './magnitud';
import { parseUnit, REG } from './registro';
import type { Quantity } from './tipos';

const una = (sym: string): Quantity => {
  const u = parseUnit(sym);
  return new UnaUnidad(u.factor, u.dim, u);
};
const escribe = (v: Quantity): string => format(v).texto;

test('computed results are shown in a named unit or in the units the user wrote', () => {
  const casos: [Quantity, string][] = [
    [mul(q(2, 'kg'), q(3, 'm/s^2')), '6 N'],
    [div(q(1, 'kJ'), q(2, 'kg')), '500 J/kg'],
    [mul(scalar(2 * Math.PI), q(50, 'Hz')), '314.159 1/s'],
    [div(q(12, 'V'), q(4, 'kohm')), '0.003 A'],
    [mul(q(10, 'kohm'), q(2, 'uF')), '0.02 s'],
    [div(q(10, 'N'), q(2, 'kg')), '5 m/s²'],
    [div(q(12, 'N'), q(300, 'g')), '40 m/s²'],
    [mul(q(2, 's'), q(3, 'm/s')), '6 m'],
    [mul(q(72, 'km/h'), q(2, 'h')), '144 km'],
    [mul(q(72, 'km/h'), q(10, 's')), '200 m'],
    [mul(q(60, 'km/h'), q(30, 'min')), '30 km'],
    [div(q(340, 'm/s'), q(170, 'Hz')), '2 m'],
    [mul(q(5, 'cm'), q(2, 'm')), '0.1 m²'],
    [mul(q(5, 'cm'), q(3, 'cm')), '15 cm²'],
    [div(q(500, 'km'), q(40, 'L')), '12.5 km/L'],
    [div(q(5, 'm'), q(2, 'km')), '0.0025'],
    [div(q(2, 'mol'), q(500, 'mL')), '4 mol/L'],
    [mul(q(10, 'rad/s'), q(2, 'm')), '20 m/s'],
    [mul(q(60, 'rpm'), q(1 / Math.PI, 'm')), '2 m/s'],
    [div(q(90, 'deg'), q(2, 's')), '45 °/s'],
    [mul(q(20, 'percent'), q(50, 'kg')), '10 kg'],
    [mul(scalar(300), q(20, 'percent')), '60'],
    [mul(scalar(3), q(5, 'kPa')), '15 kPa'],
    [mul(q(2, 'm'), q(3, 'kg')), '6 m·kg'],
    [mul(q(500, 'g'), div(q(9.8, 'm/s^2'), q(4, 'cm'))), '122.5 N/m'],
    [mul(scalar(2), q(25, 'degC')), '596.3 K'],
    // a torque, the energy of a mole of reaction, and the section of a can
    [div(q(50, 'kW'), q(250, 'rad/s')), '200 N·m'],
    [mul(mul(scalar(2), q(96500, 'C/mol')), q(1, 'V')), '193000 J/mol'],
    [div(q(330, 'mL'), q(15, 'cm')), '22 cm²'],
    [div(q(5, 'L'), q(100, 'km')), '0.05 L/km'],
    // the units of the exercise come back from behind J
    [div(mul(q(1, 'atm'), q(6, 'L')), q(2.5, 'L')), '2.4 atm'],
    [div(mul(mul(q(2, 'mol'), q(0.082, 'atm*L/(mol*K)')), q(300, 'K')), q(10, 'L')), '4.92 atm'],
    [div(mul(q(2000, 'W'), q(3, 'h')), q(2, 'kW')), '3 h'],
    [div(mul(mul(q(2, 'g'), q(0.08, 'atm*L/(mol*K)')), q(300, 'K')), mul(q(1, 'atm'), q(2, 'L'))), '24 g/mol'],
    [div(q(101325, 'J'), q(2, 'atm')), '0.5 m³'],
    [div(mul(mul(q(760, 'mmHg'), q(4, 'mL')), q(3, 'K')), mul(q(2, 'atm'), q(3, 'K'))), '2 mL'],
    [div(mul(q(1, 'atm'), q(6, 'L')), q(2, 'm')), '303.975 N'],
    [mul(q(4, 'kcal/(kg*degC)'), mul(q(2, 'kg'), q(3, 'deltaC'))), '24 kcal'],
  ];
  for (const [valor, texto] of casos) expect(escribe(valor)).toBe(texto);
});

test('a unit written after its number keeps its writing', () => {
  const por = (...partes: Quantity[]): Quantity => partes.reduce(mul);
  const casos: [Quantity, string][] = [
    [por(scalar(50), una('Hz')), '50 Hz'],
    [por(scalar(20), una('N'), una('m')), '20 N·m'],
    [mul(scalar(3), por(scalar(20), una('N'), una('m'))), '60 N·m'],
    [mul(q(20, 'N'), q(1, 'm')), '20 J'],
    [div(por(scalar(5), una('kN')), pow(una('m'), 2)), '5 kN/m²'],
    [div(por(scalar(2), una('kg'), scalar(3), una('m')), pow(una('s'), 2)), '6 N'],
    [div(por(scalar(0.082), una('atm'), una('L')), mul(una('mol'), una('K'))), '0.082 atm·L/(mol·K)'],
    [por(scalar(20), una('percent')), '20 %'],
  ];
  for (const [valor, texto] of casos) expect(escribe(valor)).toBe(texto);
});

test('powers', () => {
  const casos: [Quantity, number, string][] = [
    [q(3, 'km/h'), 2, '9 km²/h²'],
    [q(2, 'S'), 2, '4 S²'],
    [q(3, 'm'), 2, '9 m²'],
    [q(2, 'cm^2'), 2, '4 cm⁴'],
    [q(9, 'm^2/s^2'), 0.5, '3 m/s'],
    [q(8, 'm'), 1 / 3, '2 m¹ᐟ³'],
    [scalar(16), 0.25, '2'],
    [q(25, 'degC'), 1, '25 °C'],
  ];
  for (const [base, e, texto] of casos) expect(escribe(pow(base, e))).toBe(texto);
  expect(() => pow(q(8, 'm'), 0.25)).toThrow('exponentes enteros o fraccionarios sencillos (llegó 0,25)');
  expect(() => pow(scalar(2), q(3, 'm'))).toThrow('El exponente no puede tener unidades (3 m [longitud]).');
});

test('sums keep the class, the first unit and no rounding noise', () => {
  expect(sub(add(scalar(0.1), scalar(0.2)), scalar(0.3)).si).toBe(0);
  expect(add(scalar(1e-30), scalar(1e-31)).si).toBeCloseTo(1.1e-30, 40);
  expect(sub(q(1.602e-19, 'C'), q(1.6e-19, 'C')).si).toBeGreaterThan(1.9e-22);
  expect(escribe(add(q(50, 'Hz'), q(10, 'Hz')))).toBe('60 Hz');
  expect(escribe(add(scalar(0), q(5, 'm')))).toBe('5 m');
  expect(escribe(add(scalar(300), q(20, 'percent')))).toBe('300.2');
  expect(escribe(sub(q(100, 'percent'), q(20, 'percent')))).toBe('80 %');
  expect(() => add(q(3, 'm'), q(5, 's'))).toThrow(
    'No se puede sumar 3 m [longitud] con 5 s [tiempo]: son magnitudes de distinta clase.',
  );
  expect(() => div(q(5, 'm'), scalar(0))).toThrow('multiplicado por 0 dé 5.');
});

test('temperatures: absolute ones and differences', () => {
  const casos: [Quantity, string][] = [
    [sub(q(30, 'degC'), q(10, 'degC')), '20 Δ°C'],
    [add(q(30, 'degC'), q(10, 'deltaC')), '40 °C'],
    [add(q(10, 'deltaC'), q(30, 'degC')), '40 °C'],
    [add(q(20, 'degC'), q(5, 'K')), '25 °C'],
    [sub(q(300, 'K'), q(25, 'degC')), '1.85 Δ°C'],
    [sub(q(50, 'degF'), q(32, 'degF')), '18 Δ°F'],
    [neg(q(5, 'degC')), '-5 °C'],
  ];
  for (const [valor, texto] of casos) expect(escribe(valor)).toBe(texto);
  expect(() => add(q(30, 'degC'), q(10, 'degC'))).toThrow('«30 °C + 10 Δ°C»');
  expect(() => add(q(86, 'degF'), q(50, 'degF'))).toThrow('«86 °F + 50 Δ°F»');
  expect(() => sub(q(10, 'deltaC'), q(20, 'degC'))).toThrow('«20 °C − 10 Δ°C»');
  expect(() => add(q(5, 'degC'), scalar(0))).toThrow('distinta clase');
});

test('whatever the units, the number and the unit shown say the value', () => {
  const unidades = [...REG.values()].filter((u) => !u.prefijado);
  let semilla = 7;
  const azar = (): string => {
    semilla = (semilla * 48271) % 2147483647;
    return unidades[semilla % unidades.length]!.sym;
  };
  for (let i = 0; i < 1000; i++) {
    const [a, b, c] = [q(3, azar()), q(7, azar()), q(2, azar())];
    for (const r of [mul(a, b), div(a, b), div(mul(a, b), c), pow(a, 2), pow(div(a, b), 0.5)]) {
      const { valor, unidadCruda } = format(r);
      const u = parseUnit(unidadCruda);
      const dice = `${a.unit?.texto}, ${b.unit?.texto}, ${c.unit?.texto}: ${valor} ${unidadCruda}`;
      expect(u.offset, dice).toBe(0);
      expect(dimEq(u.dim, r.dim, true), dice).toBe(true);
      expect(Math.abs((valor * u.factor) / r.si - 1), dice).toBeLessThan(1e-9);
    }
  }
});

test('unit texts as factors and back', () => {
  expect(factoresDeTexto('J/(kg·K)')).toEqual([
    ['J', 1],
    ['kg', -1],
    ['K', -1],
  ]);
  expect(factoresDeTexto('(m/s²)^2')).toEqual([
    ['m', 2],
    ['s', -4],
  ]);
  for (const malo of ['', '2·m', '(m', 'm^', 'm)', 'm^(2']) expect(factoresDeTexto(malo), malo).toBeNull();
  const textos: [[string, number][], string | null][] = [
    [
      [
        ['kg', 2],
        ['s', -2],
      ],
      'kg^2/s^2',
    ],
    [[['s', -2]], '1/s^2'],
    [
      [
        ['s', 1],
        ['m', 1],
        ['s', -1],
      ],
      'm',
    ],
    [
      [
        ['m', 1],
        ['m', -1],
      ],
      '',
    ],
    [[['m', 0.5]], null],
  ];
  for (const [factores, texto] of textos) expect(textoDeFactores(factores)).toBe(texto);
});
