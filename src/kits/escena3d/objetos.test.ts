/*
 * Runs small hand-made scenes through completing, drawability, framing and the palette's grouping,
 * and compares the results with values worked out by hand.
 */
import { expect, it } from 'vitest';
import { candidatosPaleta } from './entradas';
import { cambioDeMarco, completa, marcoDe, seDibuja } from './objetos';
import type { ObjetoEscena, P3 } from './tipos';

/**
 * The cast lets a test leave out the id.
 */
const punto = (p: P3, resto: Partial<ObjetoEscena> = {}): ObjetoEscena =>
  ({ tipo: 'punto', p, ...resto }) as ObjetoEscena;
const siempre = (): boolean => true;

it('what comes without an id gets one, and a surface is sampled once', () => {
  // Counts each call of f, the throwing ones too, since the count rises before the throw.
  let veces = 0;
  const f = (u: number, v: number): P3 => {
    veces++;
    if (u === 2) throw new Error('division');
    return [u, v, u * v];
  };
  // Three values of u by two of v make six calls. The row at u = 2 throws and becomes holes, not
  // an error.
  const superficie: ObjetoEscena = { tipo: 'superficie', u: [0, 1, 2], v: [0, 1], f };
  const lista = [
    { tipo: 'vector', a: [1, 0, 0] },
    null,
    { tipo: 'vector', id: '', a: [1, 0, 0] },
    superficie,
    punto([0, 0, 0]),
  ];
  // The null entry is dropped, and an empty id counts as none. Numbers run per kind, so the second
  // vector gets #2.
  expect(completa(lista as ObjetoEscena[]).map((o) => o.id)).toEqual([
    'vector#1',
    'vector#2',
    'superficie#1',
    'punto#1',
  ]);
  // The mesh now sits on the object itself, so completing it again leaves the count at 6.
  completa([superficie]);
  expect(veces).toBe(6);
  expect(superficie.malla).toEqual([
    [
      [0, 0, 0],
      [0, 1, 0],
    ],
    [
      [1, 0, 0],
      [1, 1, 1],
    ],
    [null, null],
  ]);
});

it.each([
  [{ tipo: 'vector', a: [1, 2, 3] }, true],
  [{ tipo: 'vector', a: [1, Number.NaN, 3] }, false],
  [{ tipo: 'vector', a: [1, 2, 3], de: [0, 0] }, false],
  [{ tipo: 'linea', pts: [[0, 0, 0], null, [1, 1, 1]] }, true],
  [
    {
      tipo: 'poligono',
      pts: [
        [0, 0, 0],
        [1, 1, 1],
      ],
    },
    false,
  ],
  [{ tipo: 'superficie', malla: [[[0, 0, 0]]] }, false],
  [{ tipo: 'arco', de: [1, 0, 0] }, false],
  [
    {
      pts: [
        [0, 0, 0],
        [1, 1, 1],
      ],
    },
    false,
  ],
])('%j can be drawn: %s', (o, si) => expect(seDibuja(o as unknown as ObjetoEscena)).toBe(si));

it('framing counts what is seen, and what asks for room', () => {
  const objs = [
    punto([2, 0, 0]),
    punto([0, 9, 0], { encuadrar: false }),
    punto([0, 0, 4], { visible: false, encuadrar: true }),
  ];
  // The second point is visible but opts out; the third is hidden but opts in. So x reaches 2, z
  // reaches 4, and y = 9 is ignored.
  const { caja, puntos } = marcoDe(objs, (o) => o.visible !== false);
  // The margin is 6 % of the extent: 2 + 0.12 and 4 + 0.24.
  expect([caja.max[0], caja.max[2]]).toEqual([expect.closeTo(2.12), expect.closeTo(4.24)]);
  expect(caja.max[1]).toBeLessThan(4);
  expect(puntos).toContainEqual([caja.min[0], 0, 0]);
  const de = (r: number) => marcoDe([punto([r, r, r])], siempre).caja;
  // No earlier box always reframes. A growth of 1 % stays under the limit of 2 % of the old
  // radius, 5 % exceeds it.
  expect([cambioDeMarco(null, de(1)), cambioDeMarco(de(1), de(1.01)), cambioDeMarco(de(1), de(1.05))]).toEqual([
    true,
    false,
    true,
  ]);
});

it('the palette names groups by their first object and counts the unnamed', () => {
  const cara = (grupo?: string) => ({ tipo: 'poligono', id: `c${Math.random()}`, pts: [], grupo }) as ObjetoEscena;
  const arco = { tipo: 'arco', id: 'a', nombre: '47°', etiqueta: 'Ángulo' } as ObjetoEscena;
  const cuerpo = [
    { tipo: 'linea', id: 'l', pts: [], grupo: 'G', nombre: 'Cuerpo' } as ObjetoEscena,
    cara('G'),
    cara('G'),
  ];
  // Faces without a group stay separate and are numbered; the three of G merge under the name of
  // the line, which comes first. The arc goes by its etiqueta rather than its nombre, and the one
  // that is not seleccionable is left out.
  const entradas = candidatosPaleta([cara(), arco, ...cuerpo, cara(), { ...arco, id: 'no', seleccionable: false }]);
  expect(entradas.map((e) => [e.nombre, e.ids.length, e.propio])).toEqual([
    ['polígono 1', 1, false],
    ['Ángulo', 1, true],
    ['Cuerpo', 3, true],
    ['polígono 2', 1, false],
  ]);
});
