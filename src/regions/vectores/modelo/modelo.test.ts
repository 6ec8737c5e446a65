/*
 * Checks how saved data become a clean model: `sanea` for the whole, `saneaFisica` for the
 * physics, `escalarOk` for factors and `nuevoVector` for additions. The inputs are damaged on
 * purpose, and the expected values show what is repaired, what is dropped and what is told.
 */
import { expect, test } from 'vitest';
import { saneaFisica } from './fisica';
import { nuevoVector } from './nuevo';
import { escalarOk } from './piezas';
import { sanea } from './sanea';

const con = (datos: Record<string, unknown>) => sanea(datos);

test('the ribbon’s near-empty records are complete models', () => {
  expect(con({})).toMatchObject({ modo: '2d', vectores: [], operaciones: [], fisica: null, tabla: null });
  expect(con({ modo: '3d' }).vista).toMatchObject({ xmin: -8, xmax: 8, ajuste: 1, iguales: true });
});

test('a cleaned model stays as it is, byte for byte, and shares nothing with its source', () => {
  const sucio = {
    vectores: [
      { nombre: 'F_1', valor: '[3, 4] N', pos: [1, 2], color: 'url(https://x.example/a)', etq: { dx: 900, dy: 0 } },
      { id: 'v1', nombre: 'w', valor: '2', desde: [0, 0], grosor: 4, trazo: 'rayas', ver: { angulo: true } },
      'nada',
    ],
    operaciones: [
      {
        id: 'o1',
        tipo: 'suma',
        args: ['v1', 'v2'],
        estilo: 'triangulo',
        punto: [0, 1],
        rotulos: { 0: { dx: 3, dy: 0 } },
      },
      { id: 'o1', tipo: 'escalar', args: ['k_1', 'v1'] },
      { tipo: 'suma', args: ['v1', 'v9'] },
      { tipo: 'magia', args: [] },
    ],
    vista: { xmin: 5, xmax: -5, ymin: -1, ymax: 1 },
    fisica: { plantilla: 'plano', theta: '30', incognitas: ['v2', 'v2', 'v7'] },
  };
  const limpio = con(sucio);
  // Cleaning twice must give the same text, key order included.
  expect(JSON.stringify(con(limpio as never))).toBe(JSON.stringify(limpio));
  const [a, b] = limpio.vectores;
  // The first vector has no id and gets `v2`, as the second already holds `v1`. Its colour is an
  // address and yields to the first of the cycle; `dx` comes down from 900 to 200.
  expect([a!.id, b!.id, a!.color, a!.etq]).toEqual(['v1', 'v2', '#1f4fb5', { dx: 200, dy: 0 }]);
  expect(b).toMatchObject({ grosor: 4, trazo: 'rayas', ver: { rotulo: true, angulo: true } });
  // The repeated `o1` becomes `o2`. The sum with the missing `v9` and the unknown type are gone.
  expect(limpio.operaciones.map((o) => [o.id, o.args])).toEqual([
    ['o1', ['v1', 'v2']],
    ['o2', ['k_1', 'v1']],
  ]);
  // The reversed x range returns to the default, the text '30' becomes a number, and of the
  // unknowns only `v2` exists, once.
  expect([limpio.vista.xmin, limpio.fisica!.theta, limpio.fisica!.incognitas]).toEqual([-8, 30, ['v2']]);
  expect(a!.pos).not.toBe((sucio.vectores[0] as { pos: number[] }).pos);
});

test('what a file loses is told', () => {
  const avisos: string[] = [];
  sanea({ vectores: Array.from({ length: 101 }, () => ({})), operaciones: [{ tipo: 'suma', args: ['x'] }] }, (t) =>
    avisos.push(t),
  );
  expect(avisos).toEqual([expect.stringMatching(/101 vectores/), expect.stringMatching(/faltan/)]);
});

test('physics drops what does not fit', () => {
  const f = (o: object) => saneaFisica(o)!;
  // 80 is too steep, a scale must be above 0 and a bar must run upwards. The unit is cut to 8
  // characters and then trimmed, which leaves 'metros'.
  expect(f({ theta: 80, escalaF: 0, barra: [5, 2], unidadPos: ' metros largos' })).toEqual({
    plantilla: 'libre',
    vista: 'escena',
    iman: true,
    unidadPos: 'metros',
  });
  // A null angle is kept as 0, while a null `g` is dropped.
  expect(f({ iman: false, mu: { s: 0.4 }, g: null, theta: null })).toEqual({
    plantilla: 'libre',
    vista: 'escena',
    iman: false,
    theta: 0,
    mu: { s: 0.4 },
  });
  expect([saneaFisica(null), saneaFisica([]), saneaFisica('x')]).toEqual([null, null, null]);
});

test('scalars, and new vectors', () => {
  // '2e3' is neither a plain number nor a name, and 25 letters are one too many.
  expect([2.5, '−2,5', '1/3', ' k_1 ', 'θ_{2}', '2e3', 'x'.repeat(25), Infinity].map(escalarOk)).toEqual([
    2.5,
    '−2,5',
    '1/3',
    'k_1',
    'θ_{2}',
    null,
    null,
    null,
  ]);
  const vectores = [{ id: 'v1' }, { id: 'v3' }] as never;
  expect(nuevoVector({ vectores }, { pos: [0, 0] })).toMatchObject({ id: 'v2', desde: null });
  expect('pos' in nuevoVector({ vectores }, { pos: [1, 0], desde: [0, 0] })).toBe(false);
});
