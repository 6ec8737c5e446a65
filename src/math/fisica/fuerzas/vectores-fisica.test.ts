import { expect, test } from 'vitest';
import { VectoresFisica as F } from '.';
import type { FuerzaEquilibrio } from './equilibrio';

/** The values of these keys, numbers to four decimals. */
const de = (r: object, ...claves: string[]): unknown[] =>
  claves.map((c) => {
    const v = (r as Record<string, unknown>)[c];
    const corto = (x: unknown): unknown => (typeof x === 'number' ? Number(x.toFixed(4)) + 0 : x);
    return Array.isArray(v) ? v.map(corto) : corto(v);
  });

const cables = (...dirs: number[]): FuerzaEquilibrio[] =>
  dirs.map((dir, i) => ({ nombre: `T_${i + 1}`, incognita: 'modulo', dir }));

test.each([
  // The traffic light of every textbook, also with loads far from 1 N.
  [[0, -122], [143, 53], 'unica', [73.4214, 97.4335], 0],
  [[0, -122e9], [143, 53], 'unica', [73421433037.6, 97433532217.6], 0],
  [[0, -1e-11], [0], 'incompatible', [], 0],
  [[0, -100], [90, 0], 'unica', [100, 0], 0],
  [[0, -100], [0, 180], 'incompatible', [], 0],
  [[0, -100], [45, 90, 135], 'hiperestatico', [], 0],
  [[0, 100], [45, 135], 'unica', [-70.7107, -70.7107], 2],
] as [[number, number], number[], string, number[], number][])(
  'a load %j on ropes at %j: %s',
  (comps, dirs, estado, valores, avisos) => {
    const r = F.equilibrio([{ nombre: 'w', comps }, ...cables(...dirs)]);
    if (!r.ok) throw new Error(r.error);
    expect([r.estado, r.avisos.length, !r.porque]).toEqual([estado, avisos, estado === 'unica']);
    for (const [i, v] of valores.entries()) expect(r.incognitas[i]!.valor / (v || 1)).toBeCloseTo(Number(!!v), 5);
  },
);

test('a hinge and a cable hold a beam: forces and moments together', () => {
  const r = F.equilibrio(
    [
      { nombre: 'w', comps: [0, -300], en: [2, 0] },
      { nombre: 'T', incognita: 'modulo', dir: 150, en: [4, 0] },
      { nombre: 'R_A', incognita: 'ambas', en: [0, 0] },
    ],
    { pivote: [0, 0] },
  );
  if (!r.ok) throw new Error(r.error);
  expect(r.incognitas.map((i) => [i.nombre, Math.round(i.valor * 100) / 100])).toEqual([
    ['T', 300],
    ['R_Ax', 259.81],
    ['R_Ay', 150],
  ]);
  expect(Math.hypot(...r.suma, r.momento!)).toBeLessThan(1e-9);
  expect(F.equilibrio([{ nombre: 'w', comps: [0, -1] }])).toMatchObject({ ok: false });
});

test('Lamy: each force is to the sine of the angle between the others', () => {
  const T = [73.421433, 97.433532];
  const f = [143, 53].map((g, i) => F.dirDe(g).map((c) => c * T[i]!));
  const r = F.lamy([0, -122], f[0]!, f[1]!);
  expect(de(r, 'iguales', 'angulos')).toEqual([true, [90, 143, 127]]);
  expect(F.lamy([1, 0], [-2, 0], [0, 3])).toMatchObject({ ok: true, iguales: false });
  expect(F.lamy([1, 0], [0, 0], [0, 3]).ok).toBe(false);
});

const caja = (theta: number, resto = {}) =>
  F.rozamientoCuerpo({ theta, muS: 0.45, muK: 0.3, masa: 25, fuerzas: [[0, -245]], ...resto });
const piso = { muS: 0.5, muK: 0.4, masa: 10 };

test.each([
  [caja(20), 'SE QUEDA', 83.7949, 230.2247, 0, 83.7949],
  [caja(30), 'RESBALA', 122.5, 212.1762, 2.3539, 63.6529],
  [caja(30, { fuerzas: [{ comps: [0, -245] }] }), 'RESBALA', 122.5, 212.1762, 2.3539, 63.6529],
  [caja(30, { haciaIzquierda: true }), 'RESBALA', 122.5, 212.1762, 2.3539, 63.6529],
  [caja(30, { masa: null }), 'RESBALA', 122.5, 212.1762, null, 63.6529],
  [
    caja(0, {
      ...piso,
      fuerzas: [
        [0, -98],
        [50, 0],
      ],
    }),
    'RESBALA',
    -50,
    98,
    -1.08,
    39.2,
  ],
  [
    caja(0, {
      ...piso,
      fuerzas: [
        [0, -98],
        [49, 0],
      ],
    }),
    'EN EL LÍMITE',
    -49,
    98,
    0,
    49,
  ],
  [
    caja(0, {
      muS: null,
      fuerzas: [
        [0, -98],
        [10, 0],
      ],
    }),
    'SE QUEDA',
    -10,
    98,
    0,
    10,
  ],
  [
    caja(0, {
      fuerzas: [
        [0, -98],
        [10, 120],
      ],
    }),
    'RESBALA',
    -10,
    0,
    -0.4,
    0,
  ],
])('a body on a surface %#: %s', (r, veredicto, motriz, N, aceleracion, f) => {
  expect(de(r, 'veredicto', 'motriz', 'N', 'aceleracion', 'f')).toEqual([veredicto, motriz, N, aceleracion, f]);
});

test('friction and normal close the polygon of what stays, on either side', () => {
  for (const haciaIzquierda of [false, true]) {
    const r = caja(20, { haciaIzquierda });
    if (!r.ok) throw new Error(r.error);
    const [x, y] = [0, 1].map((i) => r.suma[i]! + r.normal[i]! + r.rozamiento[i]!);
    expect(Math.hypot(x!, y!)).toBeLessThan(1e-9);
    expect(Math.sign(r.rozamiento[0])).toBe(haciaIzquierda ? -1 : 1);
  }
  expect([caja(90).ok, caja(20, { muS: -1 }).ok]).toEqual([false, false]);
});

test.each([
  // Held, sliding up and down, and exactly balanced although sin 30° is a hair under ½.
  [{ m1: 4, theta1: 30, m2: 1, theta2: 90, muS: 0.3, muK: 0.2 }, 'quieto', 0, 9.8],
  [{ m1: 2, theta1: 30, m2: 3, theta2: 90, muS: 0.2, muK: 0.1 }, 'desliza', 3.5805, 18.6584],
  [{ m1: 5, theta1: 53, m2: 5, theta2: 37, muS: 0.1 }, 'desliza', -0.2782, 34.7932],
  [{ m1: 2, theta1: 30, m2: 1, theta2: 90 }, 'limite', 0, 9.8],
  [{ m1: 5, theta1: 30, m2: 5, theta2: 30, muS: 0.5 }, 'quieto', 0, null],
  [{ m1: 5, theta1: 0, m2: 1, theta2: 90, muS: 0.3 }, 'quieto', 0, 9.8],
])('two blocks on a rope: %j', (datos, estado, aceleracion, tension) => {
  const r = F.planoDoble(datos);
  expect(de(r, 'estado', 'aceleracion', 'tension')).toEqual([estado, aceleracion, tension]);
  if (r.ok && r.tensionPorEl1 !== undefined) expect(r.tensionPorEl1).toBeCloseTo(r.tension!, 9);
});

test('what statics cannot tell of two blocks is a range, and no number', () => {
  const r = F.planoDoble({ m1: 5, theta1: 30, m2: 5, theta2: 30, muS: 0.5 });
  expect(de(r, 'roz1', 'f2', 'intervaloT')).toEqual([null, null, [3.2824, 45.7176]]);
  expect(r).toMatchObject({ porqueT: expect.stringContaining('entre 3,28 N y 45,72 N') });
  expect(F.planoDoble({ m1: 1, m2: 1, theta1: 90, theta2: 90 }).ok).toBe(false);
});

test('moments have their sign, arm and foot', () => {
  expect(de(F.momento([2, 0], [0, 5]), 'M', 'sentido', 'brazo', 'pie')).toEqual([10, 'antihorario', 2, [2, 0]]);
  expect(de(F.momento([2, 0], [4, 0]), 'M', 'sentido', 'alineado')).toEqual([0, 'ninguno', true]);
  expect(de(F.momento([1, 2, -1], [2, -3, 4]), 'M', 'modulo')).toEqual([[5, -6, -7], 10.4881]);
  const lista = [
    { nombre: 'F_1', en: [2, 0], comps: [0, 3] },
    { nombre: 'F_2', en: [3, 0], comps: [0, -2] },
  ];
  expect(F.momentos(lista)).toMatchObject({ total: 0, equilibrio: true });
  expect(F.momentos(lista, [1, 0])).toMatchObject({ total: -1, sentido: 'horario' });
  expect(F.momentos([{ nombre: 'F_3', comps: [0, 1] }])).toEqual({
    ok: false,
    error: 'F_3: El momento necesita el punto de aplicación y la fuerza.',
  });
});

test('bearings, and displacements added by them', () => {
  const rumbos = [63.434949, 0, 90, 180, 270, -45].map((g) => F.rumboDe(g).texto);
  expect(rumbos).toEqual(['N 26,57° E', 'E', 'N', 'O', 'S', 'S 45° E']);
  expect([120, 341.004].map((g) => F.desdeEje(g).texto)).toEqual(['60° al N del O', '19° al S del E']);
  const r = F.rumbos(['170 km a 22° al N del E', '230 km a 48° al S del E']);
  expect(de(r, 'unidad', 'modulo', 'azimut')).toEqual(['km', 329.4632, 108.9959]);
  expect(F.rumbos(['3 km al N', '[1; 2] N'])).toMatchObject({ ok: false });
});

test('a boat and a river', () => {
  const r = F.velocidadRelativa([0, 4], [3, 0], { ancho: 100 });
  expect(r).toMatchObject({ rapidez: 5, rumbo: { texto: 'N 36,87° E' }, cruce: { tiempo: 25, arrastre: 75 } });
  expect(de((r as { recta: object }).recta, 'aguasArriba', 'rapidez')).toEqual([48.5904, 2.6458]);
  expect(F.velocidadRelativa([0, 2], [3, 0])).toMatchObject({ recta: { posible: false } });
  const alo = F.dirDe(30);
  expect(
    F.velocidadRelativa(
      alo.map((c) => 7 * c),
      alo.map((c) => 3 * c),
      { ancho: 10 },
    ),
  ).not.toHaveProperty('cruce');
});

test.each([
  [
    [
      [0, -100],
      [60, 50],
      [-60, 50],
    ],
    'verde',
    'EQUILIBRIO · ΣF = 0',
  ],
  [
    [
      [0, -100],
      [60, 51],
      [-60, 50],
    ],
    'ambar',
    'CASI · falta 1 N para cerrar',
  ],
  [
    [
      [0, -100],
      [60, 50.0012],
      [-60, 50],
    ],
    'ambar',
    'CASI · falta 0,0012 N para cerrar',
  ],
  [
    [
      [0, -100],
      [60, 55],
      [-60, 50],
    ],
    'rojo',
    'NO HAY EQUILIBRIO · |ΣF| = 5 N',
  ],
  [[], 'gris', 'Sin fuerzas'],
] as [[number, number][], string, string][])('the verdict on %j is %s', (fuerzas, color, texto) => {
  expect(F.veredicto(fuerzas, { unidad: 'N' })).toMatchObject({ color, texto });
});

test('a dragged force snaps to what closes the drawing', () => {
  expect(F.iman([3, 98], [[0, -100]], 5)).toEqual([0, 100]);
  expect(F.iman([3, 98], [[0, -100]], 3)).toBeNull();
  expect(
    F.iman(
      [0, 0.1],
      [
        [1, 0],
        [-1, 0],
      ],
      3,
    ),
  ).toBeNull();
});
