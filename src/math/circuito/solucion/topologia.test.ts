/*
 * Draws wires, parts, grounds and labels on a grid and checks which points become one node, how
 * nodes are numbered, and what the user is warned about or stopped by. The junction cases compare
 * geometria, which finds the points, with topologia, which gives the terminals their nodes.
 * Warnings leave the circuit usable, while an entry in _errores makes resuelve refuse it. The
 * tables at the end check papel on its own.
 */
import { describe, expect, test } from 'vitest';
import { D, dimMul } from '../../../core/unidades/dimension';
import type { P2 } from '../comun/tipos';
import { geometria } from './geometria';
import { papel } from './papel';
import { topologia } from './topologia';

type Puntos = readonly P2[];
const cables = (...todos: Puntos[]) => todos.map((pts, k) => ({ id: `c${k + 1}`, pts: [...pts] }));
/**
 * The extra fields come last so that they can replace the defaults, and the cast lets a case build
 * a part that the types would forbid, such as one of an unknown type.
 */
const pieza = (id: string, a: P2, b: P2, más: object = {}) =>
  ({ id, tipo: 'R', a, b, valor: '', rotulo: id, lado: 1, ...más }) as never;
const tierra = (...p: P2): { id: string; p: P2 } => ({ id: `t${p}`, p });
const rotulo = (texto: string, ...p: P2) => ({ id: texto, p, texto });

const VERTICAL: Puntos = [
  [2, 0],
  [2, 4],
];
const HORIZONTAL: Puntos = [
  [0, 2],
  [4, 2],
];

describe('what joins on a drawing', () => {
  // The wires meet at (2, 2) in the first four cases, and only a bend or an end there joins them;
  // a middle point in line with its neighbours counts as a plain crossing. In the last, (1, 2)
  // lies on the slanted wire because its points satisfy y = 2x.
  test.each<[string, Puntos, Puntos, P2[]]>([
    ['a plain crossing does not', VERTICAL, HORIZONTAL, []],
    [
      'nor does a point on a straight stretch',
      VERTICAL,
      [
        [0, 2],
        [2, 2],
        [4, 2],
      ],
      [],
    ],
    [
      'a bend on the crossing does',
      VERTICAL,
      [
        [0, 2],
        [2, 2],
        [4, 1],
      ],
      [[2, 2]],
    ],
    [
      'an end on another wire does',
      VERTICAL,
      [
        [0, 2],
        [2, 2],
      ],
      [[2, 2]],
    ],
    [
      'an oblique wire passes through a terminal',
      [
        [0, 0],
        [4, 8],
      ],
      [
        [1, 2],
        [1, 0],
      ],
      [[1, 2]],
    ],
  ])('%s', (_, uno, otro, puntosUnion) => {
    // A part hangs from the first point of each wire, so equal na nodes mean that the wires are
    // joined. The far terminals and the ground sit at x = 9, which lets the filter below drop any
    // junction found there.
    const m = {
      cables: cables(uno, otro),
      piezas: [pieza('r', uno[0]!, [9, uno[0]![1]]), pieza('s', otro[0]!, [9, otro[0]![1]])],
      tierras: [tierra(9, 0)],
    };
    expect(geometria(m).puntosUnion.filter(([x]) => x !== 9)).toEqual(puntosUnion);
    const { piezas } = topologia(m);
    expect(piezas.r!.na === piezas.s!.na).toBe(puntosUnion.length > 0);
  });

  // The two grounds make node 0 although no wire links them. The rest are numbered from top to
  // bottom: the wire at y = 0 is 1, the terminal at (8, 2) is 2 and the one at (0, 9) is 3, even
  // though it lies further left. The blank label is ignored, and sharing the name A does not merge
  // nodes 1 and 2.
  test('grounds are one node, the others are numbered as one reads, and labels only name', () => {
    const t = topologia({
      cables: cables([
        [0, 0],
        [4, 0],
      ]),
      piezas: [pieza('r1', [4, 0], [4, 4]), pieza('r2', [8, 2], [8, 6]), pieza('r3', [0, 0], [0, 9])],
      tierras: [tierra(4, 4), tierra(8, 6)],
      rotulos: [rotulo('A', 2, 0), rotulo(' ', 0, 0), rotulo('B', 4, 0), rotulo('A', 8, 2)],
    });
    expect(t.nodos.map(({ n, tierra, rotulo }) => [n, tierra, rotulo])).toEqual([
      [0, true, null],
      [1, false, 'A'],
      [2, false, 'A'],
      [3, false, null],
    ]);
    expect({ ...t.piezas }).toEqual({ r1: { na: 1, nb: 0 }, r2: { na: 2, nb: 0 }, r3: { na: 1, nb: 3 } });
    expect(t.errores).toEqual([]);
    // The a terminal of r2 carries a label and is still reported as unconnected, since a label is
    // no connection.
    expect(t.avisos).toEqual([
      'Un mismo nodo tiene dos nombres: «A» y «B». Se usa «A».',
      'El nombre «A» está en dos nodos distintos (1 y 2). Un rótulo no une nada: si son el mismo nodo, únalos con un cable.',
      'El borne a de la resistencia r2 no está conectado a nada: por esa pieza no pasa corriente.',
      'El borne b de la resistencia r3 no está conectado a nada: por esa pieza no pasa corriente.',
    ]);
  });

  // The two long wires cross without joining and touch no part, and c3 has no length. Both
  // terminals of r and s are on grounds, hence in one node: that is only a warning, whereas two
  // terminals at the same point stop the circuit.
  test('what does nothing is told', () => {
    const { avisos } = topologia({
      cables: cables(VERTICAL, HORIZONTAL, [
        [9, 9],
        [9, 9],
      ]),
      piezas: [pieza('r', [6, 0], [8, 0]), pieza('s', [6, 0], [8, 0])],
      tierras: [tierra(6, 0), tierra(8, 0)],
      rotulos: [rotulo('X', 2, 2), rotulo('Y', 7, 7)],
    });
    // Comparing the first 40 characters fixes the order and subject of the warnings without tying
    // the test to their full wording.
    expect(avisos.map((a) => a.slice(0, 40))).toEqual([
      'El cable c3 no tiene ningún tramo (sus p',
      'El rótulo «X» está sobre un cruce de cab',
      'El cable c1 no toca ninguna pieza ni tie',
      'El cable c2 no toca ninguna pieza ni tie',
      'El rótulo «Y» no está sobre ningún cable',
      'La resistencia r tiene sus dos bornes en',
      'La resistencia s tiene sus dos bornes en',
    ]);
  });
});

describe('what stops a circuit', () => {
  const R = pieza('r', [0, 0], [4, 0]);
  // Each change is spread over a base circuit of R and one ground and replaces whole lists, which
  // is why R is repeated in the rows that add a part. «toString» and «constructor» are names that
  // plain objects inherit, so a careless lookup would take them for a known type or an existing
  // part. The point (1e9, 0) has whole coordinates and is still refused: the grid has a limit.
  test.each<[string, object, string[]]>([
    ['El circuito no tiene tierra', { tierras: [] }, []],
    [
      'El cable c1 tiene un punto que no es de la rejilla',
      {
        cables: cables([
          [0, 0],
          [1e9, 0],
        ]),
      },
      ['c1'],
    ],
    ['Hay una pieza sin identificador', { piezas: [R, pieza('', [0, 0], [1, 0])] }, []],
    ['Dos piezas se llaman igual por dentro (r)', { piezas: [R, R] }, ['r']],
    [
      'La pieza q es de un tipo que este programa no conoce («toString»)',
      { piezas: [R, pieza('q', [0, 0], [1, 0], { tipo: 'toString' })] },
      ['q'],
    ],
    ['La resistencia q tiene un borne fuera', { piezas: [R, pieza('q', [0, 0.5], [1, 0])] }, ['q']],
    ['La resistencia q tiene sus dos bornes en el mismo punto', { piezas: [R, pieza('q', [1, 0], [1, 0])] }, ['q']],
    [
      'La fuente dependiente q no dice qué pieza la controla. Elija la pieza cuya corriente',
      { piezas: [R, pieza('q', [0, 0], [1, 0], { tipo: 'CCCS' })] },
      ['q'],
    ],
    [
      'La fuente dependiente q está controlada por sí misma',
      { piezas: [R, pieza('q', [0, 0], [1, 0], { tipo: 'VCVS', control: 'q' })] },
      ['q'],
    ],
    [
      'La fuente dependiente q está controlada por una pieza que ya no está en el circuito (constructor)',
      { piezas: [R, pieza('q', [0, 0], [1, 0], { tipo: 'VCVS', control: 'constructor' })] },
      ['q'],
    ],
  ])('%s', (error, cambio, donde) => {
    const { _errores } = topologia({ piezas: [R], tierras: [tierra(0, 0)], ...cambio });
    // One fault must give one error, so that a bad part does not set off further complaints; the
    // repeated R, for example, is reported once.
    expect(_errores).toHaveLength(1);
    expect(_errores[0]!.error).toContain(error);
    expect(_errores[0]!.donde).toEqual(donde);
  });
});

// A switch takes no role from its value, so even a mass gives null and not an error.
test.each([
  ['L', D.henry, 'L'],
  ['L', D.ohm, 'Z'],
  ['SW', D.masa, null],
  ['VCCS', D.siemens, 'g'],
])('the value of a %s', (tipo, dim, esperado) => expect(papel(tipo, dim)).toEqual({ papel: esperado }));

// The first and last rows match only a fragment of the message. The first stands for a resistance
// written with a capital K, where the kelvin has to be named instead of calling the unit unknown.
test.each([
  [
    'R',
    dimMul(D.ohm, D.temperatura),
    'está en kelvin por ohmio (la K mayúscula es el kelvin; el prefijo kilo es la k minúscula)',
  ],
  ['R', D.volt, 'Una resistencia se mide en ohmios (Ω), y este valor está en voltios. Revise la unidad que escribió.'],
  ['valueOf', D.volt, 'Este programa no conoce piezas de tipo «valueOf».'],
])('no value for a %s', (tipo, dim, error) =>
  expect(papel(tipo, dim)).toEqual({ error: expect.stringContaining(error) }),
);
