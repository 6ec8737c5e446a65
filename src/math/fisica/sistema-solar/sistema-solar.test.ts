/*
 * Checks the solar data against physics, and then the functions built on it. Periods are worked
 * out again from axes and masses, densities are compared with a table, and names must lead back to
 * their own body. The last tests cover gravity, the search by typed text and the geometry of the
 * orbit.
 */
import { describe, expect, test } from 'vitest';
import { SistemaSolar as S } from '.';

/**
 * The `!` hides a null: a name that is not in the table fails only where its fields are read.
 */
const de = (nombre: string) => S.por(nombre)!;

describe('the data', () => {
  test('axes, periods and masses agree by the law of gravitation', () => {
    for (const c of [...S.PLANETAS, ...S.ENANOS, ...S.LUNAS]) {
      const masas = de(c.padre!).masa + c.masa;
      // Kepler's third law with both masses: the axis goes in as metres and T comes out in
      // seconds, hence the 86 400 below. The period is compared by its size, so a negative one
      // passes too.
      const T = 2 * Math.PI * Math.sqrt(c.semieje ** 3 / (S.G * masas));
      expect(Math.abs(T / 86_400 / Math.abs(c.periodo) - 1), c.nombre).toBeLessThan(0.006);
    }
    for (const c of S.PLANETAS) {
      expect(Math.abs(S.periodoKepler(c.semieje / S.UA) / (c.periodo / 365.25) - 1), c.nombre).toBeLessThan(0.0007);
    }
  });

  test('densities are those of rock, ice and gas', () => {
    const tabla: [string, number][] = [
      ['Mercurio', 5429],
      ['Venus', 5243],
      ['Tierra', 5513],
      ['Marte', 3934],
      ['Júpiter', 1326],
      ['Saturno', 687],
      ['Urano', 1270],
      ['Neptuno', 1638],
      ['Luna', 3344],
      ['Plutón', 1854],
    ];
    for (const [nombre, rho] of tabla) expect(S.densidad(de(nombre)) / rho, nombre).toBeCloseTo(1, 2);
    for (const c of S.CUERPOS) expect(S.densidad(c) > 650 && S.densidad(c) < 5600, c.nombre).toBe(true);
  });

  test('each body stands once, under its own name', () => {
    expect(new Set(S.CUERPOS.map((c) => c.nombre)).size).toBe(S.CUERPOS.length);
    // por returns the first match, so this also fails when two names differ only in their accents.
    expect(S.CUERPOS.every((c) => de(c.nombre) === c && (c.padre === null || de(c.padre)))).toBe(true);
    expect(S.PLANETAS.map((c) => c.semieje)).toEqual(S.PLANETAS.map((c) => c.semieje).sort((a, b) => a - b));
  });
});

test('gravity, weight and jumps', () => {
  const g = ['Tierra', 'Júpiter', 'Saturno', 'Luna'].map((n) => S.gravedad(de(n)));
  expect(g).toEqual([9.82, 25.92, 11.19, 1.62].map((x) => expect.closeTo(x, 2)));
  expect(S.escape(de('Tierra')) / 11_186).toBeCloseTo(1, 3);
  // Halving g is exact in binary, so the jump on the Earth gives back 0.5 itself and needs no
  // tolerance.
  expect([S.peso(70, de('Luna')), S.salto(0.5, de('Tierra'))]).toEqual([expect.closeTo(113.7, 0), 0.5]);
  expect([S.periodoKepler(4), S.semiejeKepler(8)]).toEqual([8, 4]);
});

test.each([
  ['titan', 'Titán'],
  ['IO', 'Ío'],
  ['ura', 'Urano'],
  [' júp', 'Júpiter'],
])('«%s» is found', (texto, nombre) => expect(S.busca(texto).nombre).toBe(nombre));

test.each([
  ['  ', 'Escribe un cuerpo: Tierra, Júpiter, Luna, Titán…'],
  ['ma', '«ma» puede ser Marte, Makemake.'],
  ['Vulcano', 'No tengo datos de «Vulcano». Los que hay son: Sol, Mercurio, Venus'],
])('«%s» is refused', (texto, mensaje) => expect(() => S.busca(texto)).toThrow(mensaje));

test('the orbit has the central body in its focus, and the position runs on it', () => {
  const c = de('Mercurio');
  const o = S.elipse(c);
  // Asking for 0 steps falls back to 180, and the starting point is repeated at the end: 181
  // points.
  expect([o.length, S.elipse(c, 0).length, S.elipse(c, 200).length]).toEqual([181, 181, 201]);
  expect(o[0]![0] / S.perihelio(c)).toBeCloseTo(1, 12);
  // Point 90 of 180 steps is half a turn, where x = −a(1 + e).
  expect(-o[90]![0] / S.afelio(c)).toBeCloseTo(1, 12);
  // the distances to both foci add up to the axis
  const otro = -2 * c.semieje * c.excentricidad;
  const suma = ([x, y]: [number, number]): number => (Math.hypot(x, y) + Math.hypot(x - otro, y)) / (2 * c.semieje);
  for (const p of [...o, S.posicion(c, 13), S.posicion(c, -400)]) expect(suma(p)).toBeCloseTo(1, 12);
  const [x, y] = S.posicion(c, c.periodo / 4);
  expect([x / c.semieje, y > 0]).toEqual([expect.closeTo(0, 12), true]);
});
