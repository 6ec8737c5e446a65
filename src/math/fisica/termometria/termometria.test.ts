/*
 * Tests the thermometry object through its public entry: reading typed text, converting between
 * scales, inventing one, and marking a thermometer. Expected values are written out by hand, and
 * refusals are checked by their message. Absolute zero comes back throughout as the limit that
 * conversions, ranges and the slider must respect.
 */
import { describe, expect, test } from 'vitest';
import { Termometria as T } from '.';

/**
 * Within 5e-10, which absorbs the rounding of floating point.
 */
const cerca = (x: number) => expect.closeTo(x, 9);

test.each<[string, number, string | null]>([
  ['36,6', 36.6, null],
  ['−40', -40, null],
  ['98.6 °F', 98.6, 'F'],
  ['300K', 300, 'K'],
  ['1e3', 1000, null],
  [',5', 0.5, null],
  ['-.5e-1', -0.05, null],
  ['1\u202f000 ºC', 1000, 'C'],
  ['80 °Ré', 80, 'Re'],
  ['80 re', 80, 'Re'],
  ['500 °R', 500, 'R'],
])('%s is read', (texto, valor, escala) => expect(T.lee(texto)).toEqual({ valor, escala }));

// toThrow with a string looks for it inside the message, so a fragment is enough in the tables
// below.
test.each([
  ['36,6.1', 'En «36,6.1» hay coma y punto a la vez: no sé cuál es el decimal. Escribe solo uno (36,6 o 36.6).'],
  ['1.000.5', '«1.000.5» tiene más de un separador decimal. Escribe un solo número, por ejemplo 36,6.'],
  ['36,', 'No entiendo «36,». Escribe un número, por ejemplo 36,6 o −40 (puedes poner la escala detrás: 98,6 °F).'],
  ['5 °X', 'No conozco la escala «°X» en «5 °X». Usa °C, °F, K, °R (Rankine) o °Ré (Réaumur).'],
  ['1e999', '«1e999» no es un número finito.'],
])('%s is refused', (texto, mensaje) => expect(() => T.lee(texto)).toThrow(mensaje));

describe('scales', () => {
  test('known temperatures, there and back', () => {
    const tabla: Record<string, [number, number, number]> = {
      C: [-273.15, 0, 100],
      F: [-459.67, 32, 212],
      K: [0, 273.15, 373.15],
      R: [0, 491.67, 671.67],
      Re: [-218.52, 0, 80],
    };
    for (const [id, lecturas] of Object.entries(tabla)) {
      // k picks the reading that belongs to c: absolute zero, melting ice and boiling water, in
      // that order.
      for (const [k, c] of [-273.15, 0, 100].entries()) {
        expect(T.deCelsius(c, id)).toBeCloseTo(lecturas[k]!, 9);
        expect(T.aCelsius(lecturas[k]!, id)).toBeCloseTo(c, 9);
      }
      expect(T.ESCALAS[id as 'C'].cero).toBe(lecturas[0]);
    }
    // ten digits of absolute zero are absolute zero
    expect(T.aCelsius(-273.1500001, 'C')).toBe(-273.15);
  });

  test.each<[number, string, string]>([
    [-1, 'K', '−1 K no existe: está por debajo del cero absoluto (0 K). No hay nada más frío que 0 K.'],
    [
      -500,
      'F',
      '−500 °F no existe: está por debajo del cero absoluto (0 K = −459,67 °F). No hay nada más frío que 0 K.',
    ],
    [Number.NaN, 'C', 'Escribe un número finito.'],
    [1e308, 'C', 'demasiado grande'],
  ])('%s %s is no temperature', (v, id, mensaje) => expect(() => T.aCelsius(v, id)).toThrow(mensaje));

  // Only the fields named in a row are compared. For F and Re the crossing is −32 · 25 / (45 − 20)
  // = −32 °C, which Réaumur reads as −32 · 0.8 = −25.6.
  test.each<[string, string, object]>([
    ['C', 'F', { existe: true, c: cerca(-40), valor: cerca(-40) }],
    ['C', 'Re', { existe: true, c: cerca(0), valor: 0 }],
    ['F', 'K', { c: cerca(301.4375), valor: cerca(574.5875) }],
    ['F', 'Re', { c: cerca(-32), valor: cerca(-25.6) }],
    ['K', 'R', { existe: true, c: -273.15, valor: 0 }],
    ['C', 'R', { existe: false, c: cerca(-614.5875) }],
    ['F', 'R', { paralelas: true, existe: false, c: null, valor: null }],
  ])('%s and %s meet', (i, j, donde) => expect(T.coincidencia(i, j)).toMatchObject(donde));
});

test('a scale of one’s own', () => {
  const f = T.escalaInventada(0, 32, 100, 212);
  expect([f.a, f.b, f.cero, f.conCelsius.c, f.deC(37), f.aC(98.6)]).toEqual(
    [1.8, 32, -459.67, -40, 98.6, 37].map(cerca),
  );
  expect(T.escalaInventada(0, 0, 100, 100).conCelsius).toEqual({
    paralelas: true,
    identicas: true,
    existe: false,
    c: null,
  });
  // A scale that runs backwards: a = −1 and b = 100, so absolute zero reads 373.15 and must
  // convert back exactly.
  const baja = T.escalaInventada(0, 100, 100, 0);
  expect([baja.a, baja.aC(baja.cero)]).toEqual([-1, -273.15]);
  // (−500 − 32) / 1.8 = −295.56 °C, which is below the limit.
  expect(() => f.aC(-500)).toThrow(
    'corresponde a −295,5555556 °C, por debajo del cero absoluto (que en ella vale −459,67).',
  );
  expect(() => T.escalaInventada(20, 1, 20, 2)).toThrow('la MISMA temperatura (20 °C)');
  expect(() => T.escalaInventada(20, 1, 30, 1)).toThrow('valen lo mismo en la escala nueva (1)');
  expect(() => T.escalaInventada(20, Number.NaN, 30, 1)).toThrow('necesitan sus dos números');
  expect(() => T.escalaInventada(-300, 1, 30, 2)).toThrow('−300 °C no existe');
});

describe('marks', () => {
  test('numbers have room, and ticks divide what is between them', () => {
    // With 2 px per unit, 30 px are 15 units, rounded up to 20; a quarter of that is 5 units or 10
    // px. In the third case tenths of 10 would stand 3 px apart, under the minimum of 4, so fifths
    // are taken.
    expect([T.pasosMarcas(2, 30), T.pasosMarcas(0.5, 26), T.pasosMarcas(3, 26)]).toEqual([
      { mayor: 20, menor: 5, partes: 4 },
      { mayor: 100, menor: 10, partes: 10 },
      { mayor: 10, menor: 2, partes: 5 },
    ]);
    const quince = T.marcas(-3, 12, 5, 1);
    expect(quince.map((m) => m.v)).toEqual([-3, -2, -1, 0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12]);
    expect(quince.filter((m) => m.mayor).map((m) => m.v)).toEqual([0, 5, 10]);
    // 3 · 0.1 is 0.30000000000000004 in floating point; the tick must come out rounded.
    expect(T.marcas(0, 1, 0.5, 0.1)[3]!.v).toBe(0.3);
    // No ticks when there would be more than 4000, when the ends are reversed, or when the step is
    // 0.
    expect([T.marcas(0, 1e9, 1, 1), T.marcas(1, 0, 1, 1), T.marcas(0, 1, 1, 0)]).toEqual([[], [], []]);
  });

  test('the range always holds the temperature, with room around it', () => {
    // 'constructor' is inherited by every plain object but is no mode: it must fall back to auto,
    // not be looked up on the prototype.
    for (const modo of [...Object.keys(T.RANGOS), 'constructor']) {
      for (const c of [-273.15, -200, -5, 0, 36.6, 99, 400, 5500, 1e6]) {
        const { lo, hi, ampliado } = T.rango(modo, c);
        expect(lo >= -273.15 && lo <= c && c <= hi, `${modo} ${c}`).toBe(true);
        const fijo = Object.entries(T.RANGOS).find(([clave]) => clave === modo && clave !== 'auto')?.[1];
        expect(ampliado).toBe(!!fijo && (c < fijo[0] || c > fijo[1]));
      }
    }
    // −250 is 23.15 above absolute zero, less than 8 % of the 300 degrees shown (24), so the lower
    // end drops to it. The upper end stays, as 0 is far from both.
    expect(T.amplia(-250, 50, 0)).toEqual([-273.15, 50]);
  });

  test('the slider rises from absolute zero to 6000 °C', () => {
    const todas = Array.from({ length: 1001 }, (_, s) => T.deslizadorAC(s));
    // Neighbouring places may give the same temperature, because it is rounded to steps; it must
    // just never fall.
    expect(todas.every((c, k) => !k || c >= todas[k - 1]!)).toBe(true);
    expect([todas[0], todas[1000], T.deslizadorAC(-5), T.deslizadorAC(2000)]).toEqual([-273.15, 6000, -273.15, 6000]);
  });
});
