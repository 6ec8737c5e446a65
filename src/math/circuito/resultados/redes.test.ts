/*
 * Checks the reduction of a network, the grouping of parts that carry one current, and the choice
 * of loops. `red` builds a prepared circuit from bare node pairs, `z` reads impedances out of the
 * ids, and `dicho` flattens a reduction into one line that a table can compare. Only the loop test
 * needs coordinates, because there the drawing decides the outcome.
 */
import { expect, test } from 'vitest';
import { complejo } from '../../../core/numerico/complejo';
import type { Clase } from '../comun/estructura';
import type { Pieza, Topologia } from '../comun/tipos';
import { pieza, VACIO } from '../ecuaciones/azar.prueba';
import type { CircuitoPreparado } from '../ecuaciones/tipos';
import { mallasDe } from './lazos';
import { type Reduccion, type Ref, reduce } from './reduce';
import { corrientesIguales } from './serie';

/**
 * Left out, the kind is 'Y', a part with an impedance.
 */
type Rama = [id: string, na: number, nb: number, k?: Clase];

/** A prepared circuit without a drawing. */
function red(ramas: Rama[]): CircuitoPreparado {
  const nodos = [...new Set(ramas.flatMap(([, a, b]) => [a, b]))].sort();
  // All the parts sit on one point: the reduction looks at nodes, not at places.
  const piezas = ramas.map(([id]) => pieza(id, 'Z', [0, 0], [0, 0]));
  const topo = {
    nodos: nodos.map((n) => ({ n, puntos: [], tierra: n === 0, rotulo: null })),
    piezas: Object.fromEntries(ramas.map(([id, na, nb]) => [id, { na, nb }])),
  } as unknown as Topologia;
  const comp = Object.fromEntries(ramas.map(([id, , , k = 'Y']) => [id, { k }]));
  return { ok: true, topo, piezas, comp, porId: {}, avisos: [], modo: 'ca' };
}

/** Values stand in the ids: L3 is 3i Ω, C3 −3i Ω, anything else its number. */
function z({ id }: Pieza) {
  // The first letter is skipped, so R12 is 12 Ω.
  const x = Number(id.slice(1));
  return id[0] === 'L' ? complejo(0, x) : id[0] === 'C' ? complejo(0, -x) : complejo(x);
}

/**
 * Steps come in the order in which they are written, then the final reference, then the notes:
 * `R2+R3 R1|#0 #1` joins R2 and R3 as step 0, sets R1 beside it as step 1, and ends there.
 */
function dicho(r: Reduccion): string {
  const notas = r.notas.map((n) => ` ${n.id}:${n.porque}`).join('');
  // The explanation in brackets is cut off, so its wording can change without touching the table.
  if (!r.ok) return `${r.porque.split(' (')[0]}${notas}`;
  const ref = (x: Ref): string => ('pieza' in x ? x.pieza : `#${x.paso}`);
  const pasos = r.orden.map((k) => r.pasos[k]!.de.map(ref).join(r.pasos[k]!.tipo === 'serie' ? '+' : '|'));
  return `${[...pasos, ref(r.final)].join(' ')}${notas}`;
}

/**
 * Runs from node 0 to node 1, so those two are the terminals in every row below.
 */
const E: Rama = ['E', 0, 1, 'E'];

// The order of the terms is part of what is checked. In the chain, R1 and R2 join first and the
// result goes to the end of the list; R3 then comes ahead of it and takes in its terms, giving
// `R3+R1+R2` as step 1. Step 0 is absorbed and never written.
test.each<[string, Rama[], string]>([
  ['one part', [['R1', 1, 0]], 'R1'],
  [
    'a chain',
    [
      ['R1', 1, 2],
      ['R2', 2, 3],
      ['R3', 3, 0],
    ],
    'R3+R1+R2 #1',
  ],
  [
    'series in parallel',
    [
      ['R1', 1, 0],
      ['R2', 1, 2],
      ['R3', 2, 0],
    ],
    'R2+R3 R1|#0 #1',
  ],
  [
    'three in parallel',
    [
      ['R1', 1, 0],
      ['R2', 0, 1],
      ['R3', 1, 0],
    ],
    'R1|R2|R3 #0',
  ],
  [
    'a bridge',
    [
      ['R1', 1, 2],
      ['R2', 1, 3],
      ['R3', 2, 3],
      ['R4', 2, 0],
      ['R5', 3, 0],
    ],
    'el circuito no se reduce por serie y paralelo',
  ],
  [
    'a short',
    [
      ['A', 1, 0, 'corto'],
      ['R1', 1, 0],
    ],
    'la fuente queda en cortocircuito',
  ],
  ['an opening', [['M', 1, 0, 'abierto']], 'la fuente no tiene nada conectado entre sus bornes'],
  [
    'a shorted part',
    [
      ['R1', 1, 0],
      ['R2', 1, 2],
      ['S', 1, 2, 'corto'],
    ],
    'R1 R2:corto',
  ],
  [
    'a pair at a dead end',
    [
      ['R1', 1, 0],
      ['R2', 1, 2],
      ['R3', 2, 1],
    ],
    'R1 R2:colgada R3:colgada',
  ],
  [
    'a resonant pair beside a resistor',
    [
      ['R1', 1, 0],
      ['L3', 1, 2],
      ['C3', 2, 1],
      ['R2', 2, 0],
    ],
    'R1 L3:resonancia C3:resonancia R2:colgada',
  ],
  [
    'nothing but resonance',
    [
      ['L3', 1, 0],
      ['C3', 1, 0],
    ],
    'entre los bornes de la fuente no pasa corriente L3:resonancia C3:resonancia',
  ],
  [
    'a pair in series that is a wire',
    [
      ['L3', 1, 2],
      ['C3', 2, 0],
      ['R1', 1, 0],
    ],
    'L3+C3 #0 R1:corto',
  ],
])('%s, seen from the source', (_, ramas, sale) => expect(dicho(reduce(red([E, ...ramas]), 'E', z))).toBe(sale));

test('the impedance of a ladder', () => {
  // R3 and L4 make 3 + 4i; beside 2 Ω that is (6 + 8i)/(5 + 4i) = (62 + 16i)/41, and R1 adds 1.
  const r = reduce(red([E, ['R1', 1, 2], ['R2', 2, 0], ['R3', 2, 3], ['L4', 3, 0]]), 'E', z);
  // 1 + 2·(3 + 4i)/(5 + 4i)
  expect(r.ok && [r.z.re, r.z.im]).toEqual([expect.closeTo(1 + 62 / 41, 12), expect.closeTo(16 / 41, 12)]);
});

test('parts carry one current when they follow each other head to tail', () => {
  // At node 2, a ends and b starts, and the open m does not count as joined. At node 3 both b and
  // c end, so their currents have opposite signs and are not one.
  const igual = corrientesIguales(
    red([
      ['a', 1, 2],
      ['b', 2, 3],
      ['c', 0, 3],
      ['m', 2, 0, 'abierto'],
    ]),
  );
  expect([igual('a') === igual('b'), igual('b') === igual('c')]).toEqual([true, false]);
});

// Both calls use the same four parts and three nodes, so there are 4 − 3 + 1 = 2 loops either way;
// only the way of finding them differs.
test('loops are the faces of the drawing, and those of a tree when lines cross', () => {
  const piezas = [
    pieza('E', 'V', [0, 4], [0, 0]),
    pieza('R1', 'R', [0, 0], [4, 0]),
    pieza('R2', 'R', [4, 4], [4, 0]),
    pieza('R3', 'R', [4, 0], [8, 0]),
  ];
  const cables = [
    {
      id: 'w',
      pts: [
        [8, 0],
        [8, 4],
        [0, 4],
      ] as [number, number][],
    },
  ];
  const nodos = { E: [0, 1], R1: [1, 2], R2: [0, 2], R3: [2, 0] } as const;
  // The drawn parts replace the stubs that `red` placed at the origin, since the faces come from
  // coordinates.
  const P = { ...red(piezas.map(({ id }) => [id, ...nodos[id as 'E']] as Rama)), piezas };
  const lazos = (otros: typeof cables) => {
    const { plano, lazos: suyos } = mallasDe({ ...VACIO, piezas, cables: [...cables, ...otros] }, P);
    return [plano, ...suyos.map((l) => l.map(({ id, signo }) => (signo > 0 ? '+' : '-') + id).join(''))];
  };
  expect(lazos([])).toEqual([true, '+E+R1-R2', '+R2+R3']);
  // The added wire crosses R1 at (2, 0), so the tree is used: from node 0 it reaches 1 by E and 2
  // by R2, and R1 and R3 each close a loop, named first in it.
  expect(
    lazos([
      {
        id: 'x',
        pts: [
          [2, -2],
          [2, 2],
        ],
      },
    ]),
  ).toEqual([false, '+R1-R2+E', '+R3+R2']);
});
