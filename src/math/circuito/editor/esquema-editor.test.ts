/*
 * Runs the editor's gestures on small fixed drawings and on seeded random ones, then compares the
 * result with the drawing before. The usual measure is `firma`, a text of which terminals, grounds
 * and labels are joined: a gesture may lay its wires anew, but that text must stay the same. Where
 * the exact path matters, wires are compared point by point after `limpia` has dropped what adds
 * nothing. Gestures return models, so one drawing can serve several checks.
 */
import { describe, expect, test } from 'vitest';
import type { Elegida, ModeloCircuito, P2 } from '../comun/tipos';
import { sanea } from '../modelo';
import { cerca, copia, enCaja, estira, firma, gira, invierte, limpia, lugares, mueve, pega, refleja, ruta } from '.';

/**
 * `más` is spread last, so it can replace the defaults: `{ tipo: 'V' }` makes a battery out of
 * what would be a resistor.
 */
const R = (id: string, a: P2, b: P2, más: object = {}) => ({ id, tipo: 'R', a, b, valor: '1 Ω', rotulo: id, ...más });
const cable = (id: string, ...pts: P2[]) => ({ id, pts });
const modelo = (m: object): ModeloCircuito => sanea(m);
const de = (k: Elegida['k'], ...ids: string[]): Elegida[] => ids.map((id) => ({ k, id }));
/**
 * Wires are read after `limpia`, so positions such as `[2]` count the cleaned wires, not those
 * that the gesture left.
 */
const cables = (m: ModeloCircuito) => limpia(m).cables.map((c) => c.pts);

/** A battery on the left, R1 on top, R2 on the right, and the ground below. */
const lazo = modelo({
  piezas: [R('p1', [0, 6], [0, 2], { tipo: 'V' }), R('p2', [3, 0], [7, 0]), R('p3', [10, 2], [10, 6])],
  cables: [
    cable('c1', [0, 2], [0, 0], [3, 0]),
    cable('c2', [7, 0], [10, 0], [10, 2]),
    cable('c3', [10, 6], [10, 8], [0, 8], [0, 6]),
  ],
  tierras: [{ id: 't1', p: [5, 8] }],
});

describe('what hangs from a part follows it', () => {
  test('up, along its wire and back', () => {
    const arriba = mueve(lazo, de('pieza', 'p2'), [0, -2]);
    expect(cables(arriba).slice(0, 2)).toEqual([
      [
        [3, -2],
        [0, -2],
        [0, 2],
      ],
      [
        [7, -2],
        [10, -2],
        [10, 2],
      ],
    ]);
    // The route is that of `lazo` again, but the first wire now runs from p2 to p1, so its points
    // are expected in the opposite order.
    expect(cables(mueve(arriba, de('pieza', 'p2'), [0, 2]))).toEqual([
      [
        [3, 0],
        [0, 0],
        [0, 2],
      ],
      [
        [7, 0],
        [10, 0],
        [10, 2],
      ],
      [
        [10, 6],
        [10, 8],
        [0, 8],
        [0, 6],
      ],
    ]);
  });

  test('a part on a rail slides along it, and a stub grows when it leaves', () => {
    const rieles = modelo({
      piezas: [R('p1', [0, 0], [0, 4]), R('p2', [4, 0], [4, 4]), R('p3', [8, 0], [8, 4])],
      cables: [cable('c1', [0, 0], [8, 0]), cable('c2', [0, 4], [8, 4])],
    });
    // At x = 5 both terminals still lie on the rails, and a terminal joins a wire that passes
    // under it, so no wire has to change.
    expect(cables(mueve(rieles, de('pieza', 'p2'), [1, 0]))).toEqual(cables(rieles));
    const bajada = mueve(rieles, de('pieza', 'p2'), [0, 1]);
    expect(cables(bajada)[2]).toEqual([
      [4, 1],
      [4, 0],
    ]);
    expect(firma(bajada)).toBe(firma(rieles));
  });

  test('a branch slides along the rails that it hangs from, and a wire with nothing left goes', () => {
    const m = modelo({
      piezas: [R('p1', [0, 2], [0, 6]), R('p2', [6, 2], [6, 6])],
      cables: [
        cable('c1', [0, 2], [0, 0], [12, 0]),
        cable('c2', [0, 6], [0, 8], [12, 8]),
        cable('c3', [6, 0], [6, 2]),
        cable('c4', [6, 6], [6, 8]),
      ],
    });
    // Both stubs go from x = 6 to x = 8 whole: their far ends slide along the rails instead of
    // leaving a bend behind.
    const corrida = mueve(m, de('pieza', 'p2'), [2, 0]);
    expect(cables(corrida).slice(2)).toEqual([
      [
        [8, 2],
        [8, 0],
      ],
      [
        [8, 6],
        [8, 8],
      ],
    ]);
    // Two cells down, terminal b goes from [6, 6] to [6, 8], right on the lower rail. c4 has no
    // length left, so three of the four wires remain, with the same nets.
    const abajo = mueve(m, de('pieza', 'p2'), [0, 2]);
    expect([cables(abajo).length, firma(abajo)]).toEqual([3, firma(m)]);
  });

  test('a wire grows where two parts touched, and goes when they touch again', () => {
    const juntas = modelo({ piezas: [R('p1', [0, 0], [4, 0]), R('p2', [4, 0], [8, 0])] });
    // The parts were joined only by sharing [4, 0]. Once p2 leaves, that contact needs a wire of
    // its own, from the new terminal to the old point.
    const abajo = mueve(juntas, de('pieza', 'p2'), [0, 2]);
    expect(cables(abajo)).toEqual([
      [
        [4, 2],
        [4, 0],
      ],
    ]);
    expect(cables(mueve(abajo, de('pieza', 'p2'), [0, -2]))).toEqual([]);
  });

  test('a ring of parts drawn end to end stays closed', () => {
    const anillo = modelo({
      piezas: [
        R('p1', [0, 4], [0, 0], { tipo: 'V' }),
        R('p2', [0, 0], [4, 0]),
        R('p3', [4, 0], [4, 4]),
        R('p4', [4, 4], [0, 4]),
        R('p5', [4, 0], [8, 0]),
      ],
      tierras: [{ id: 't1', p: [0, 4] }],
    });
    const pasos: P2[] = [
      [0, -2],
      [2, 0],
      [-3, 1],
      [9, 7],
    ];
    for (const sel of [['p1'], ['p2'], ['p3'], ['p4'], ['p2', 'p3'], ['p3', 'p5']]) {
      for (const paso of pasos) {
        const m = mueve(anillo, de('pieza', ...sel), paso);
        // The selection and the step stand on both sides of the comparison only so that a failure
        // shows which of the 24 cases broke.
        expect([sel, paso, firma(m)]).toEqual([sel, paso, firma(anillo)]);
      }
    }
    for (const id of ['p2', 'p4', 'p5']) {
      // Turning p2 about [2, 0] puts its terminals at [2, -2] and [2, 2], so both corners of the
      // ring come apart and must be tied again.
      expect([id, firma(gira(anillo, de('pieza', id), 1))]).toEqual([id, firma(anillo)]);
    }
    // p2 starts 4 long. 2 is the shortest allowed, and 6 carries the terminal past the corner at
    // [4, 0], over p5.
    for (const x of [2, 3, 6]) expect([x, firma(estira(anillo, 'p2', 'b', [x, 0]))]).toEqual([x, firma(anillo)]);
    expect(firma(mueve(anillo, de('tierra', 't1'), [0, 2]))).toBe(firma(anillo));
  });

  test('a wire that is dragged stays tied to its parts', () => {
    const m = mueve(lazo, de('cable', 'c3'), [0, 1]);
    expect(firma(m)).toBe(firma(lazo));
    // The bottom run goes from y = 8 to y = 9, so its left corner is now [0, 9]. The signature
    // above also covers the ground, which stays tied although the wire left it.
    expect(cables(m)[2]).toContainEqual([0, 9]);
  });

  test('a wire between two parts goes with them, and round what it would touch there', () => {
    const m = modelo({
      piezas: [R('p1', [0, 4], [4, 4]), R('p2', [12, 4], [16, 4]), R('p3', [8, 5], [8, 7])],
      cables: [cable('c1', [4, 4], [4, 3], [12, 3], [12, 4])],
    });
    // Carried as it is, the wire would run along y = 5 and through [8, 5], a terminal of p3, which
    // would join its net. It has to take another way.
    expect(firma(mueve(m, de('pieza', 'p1', 'p2'), [0, 2]))).toBe(firma(m));
  });

  test('a stretched part keeps its side and its wires', () => {
    // Only x counts for a horizontal part. The pointer is 12 cells behind terminal a, so the
    // length is held at 2 and b stops at 3 + 2 = 5 instead of changing sides.
    const m = estira(lazo, 'p2', 'b', [-9, 5]);
    expect([m.piezas[1]!.b, firma(m)]).toEqual([[5, 0], firma(lazo)]);
  });
});

/** A small repeatable dice. */
const dado = (semilla: number) => {
  let s = semilla;
  return (n: number): number => {
    // `Math.imul` keeps the low 32 bits of the product and `>>> 0` makes the sum unsigned, so the
    // division below gives a number from 0 up to, but not including, 1.
    s = (Math.imul(s, 1664525) + 1013904223) >>> 0;
    return Math.floor((s / 2 ** 32) * n);
  };
};

/** Parts scattered so that none touches another, joined by routes. */
function alAzar(semilla: number): ModeloCircuito {
  // The order of the calls to `d` is part of the drawing: one call more or less changes all that
  // follows for the same seed.
  const d = dado(semilla);
  const piezas = Array.from({ length: 8 }, (_, i) => {
    // Cells are 9 apart. A part starts at most 2 into its cell and is at most 4 long, so it ends
    // by 6 and cannot reach the next one.
    const [x, y] = [(i % 4) * 9 + d(3), Math.floor(i / 4) * 9 + d(3)];
    return R(`p${i + 1}`, [x, y], d(2) ? [x + 2 + d(3), y] : [x, y + 2 + d(3)]);
  });
  let m = modelo({
    piezas,
    tierras: [{ id: 't1', p: [15, 22] }],
    rotulos: [{ id: 'n1', p: piezas[0]!.a, texto: 'a' }],
  });
  for (let i = 0; i < 10; i++) {
    const [una, otra] = [m.piezas[d(8)]!, m.piezas[d(8)]!];
    // Each route is sought on the drawing with the earlier wires in it. One try in nine, on
    // average, aims at the ground; a try that picks the same part twice, or finds no way, adds
    // nothing.
    const pts = una === otra ? null : ruta(m, d(2) ? una.a : una.b, d(9) ? (d(2) ? otra.a : otra.b) : [15, 22]);
    if (pts && pts.length > 1) m = { ...m, cables: [...m.cables, { id: `c${i + 1}`, pts }] };
  }
  return m;
}

/** Far from everything else, so that nothing is put on anything. */
const LEJOS: P2[] = [
  [0, 40],
  [60, 0],
  [-45, -3],
  [51, 47],
];

test('what is carried away joins and loses nothing, whatever the drawing', () => {
  const malas: string[] = [];
  // among the later ones, several wires change places at once
  for (const s of [...Array(150).keys(), 605, 1183, 1331, 1435, 1591, 1976]) {
    const m = alAzar(s);
    const d = dado(s + 999);
    // `d` is called only for parts and wires, each taken with a chance of one in four. Grounds and
    // labels stay, so their ties must stretch.
    const sel = [...lugares(m)].filter(({ k }) => (k === 'pieza' || k === 'cable') && d(4) === 0);
    const n = mueve(m, sel, LEJOS[d(4)]!);
    const limpio = limpia(n);
    // Checked before and after cleaning, so a join lost by the gesture is not confused with one
    // lost by `limpia`.
    if (firma(n) !== firma(m) || firma(limpio) !== firma(m)) malas.push(`${s}: ${sel.map((x) => x.id)}`);
    // A leg that changes both x and y is slanted, and wires may run only along the grid.
    if (n.cables.some((c) => c.pts.some((p, k) => k > 0 && p[0] !== c.pts[k - 1]![0] && p[1] !== c.pts[k - 1]![1]))) {
      malas.push(`${s}: oblicuo`);
    }
  }
  // Failures are gathered and compared at the end, so one run names every seed that went wrong and
  // what was selected.
  expect(malas).toEqual([]);
});

test('wires put on what they hang from leave nothing untied', () => {
  const m = modelo({
    piezas: [R('p1', [4, 0], [0, 0]), R('p2', [0, -1], [0, 3])],
    cables: [
      cable('c1', [4, 0], [4, 4]),
      cable('c2', [0, 4], [4, 4]),
      cable('c3', [0, 3], [0, 4]),
      cable('c4', [0, -1], [0, 0]),
    ],
    tierras: [{ id: 't1', p: [0, 4] }],
  });
  const redes = firma(limpia(mueve(m, de('cable', 'c1', 'c2', 'c3'), [0, -5]))).split(' | ');
  for (const red of firma(m).split(' | ')) {
    // The moved wires land on [0, -1], a terminal of p2, so nets may merge and equal signatures
    // cannot be asked for. Each old net must still be found whole within one of the new.
    expect(redes.some((r) => red.split(' ').every((ref) => r.split(' ').includes(ref)))).toBe(true);
  }
});

describe('turning and mirroring', () => {
  test('four quarter turns, or one and its opposite, bring everything back', () => {
    for (let s = 1; s <= 100; s++) {
      const d = dado(s);
      const suelta = (i: number) => R(`p${i}`, [d(9), 10 * i + d(9)], [20 + d(9), 0]);
      const piezas = [1, 2, 3]
        .slice(d(3))
        .map(suelta)
        .map((p) => ({ ...p, b: [p.b[0], p.a[1]] }));
      const m = modelo({ piezas });
      const todas = de('pieza', ...m.piezas.map((p) => p.id));
      const una = gira(m, todas, 1);
      // Odd lengths are the hard case. A part from x = 0 to 21 has its middle at 10.5, rounded to
      // 10; once turned, its middle in y is also half a cell off and is rounded back to the same
      // centre, so the opposite turn restores it exactly.
      expect(gira(una, todas, -1).piezas).toEqual(m.piezas);
      expect(gira(gira(gira(una, todas, 1), todas, 1), todas, 1).piezas).toEqual(m.piezas);
    }
  });

  test('clockwise about the middle of the box, with the label', () => {
    const m = modelo({ piezas: [R('p1', [0, 0], [4, 0], { etq: { dx: 1, dy: 0 } }), R('p2', [0, 2], [4, 2])] });
    const [p] = gira(m, de('pieza', 'p1', 'p2'), 1).piezas;
    // The box is 4 by 2 with its middle at [2, 1], so [0, 0] goes to [3, -1]. The label's zero
    // must not come out as -0, which `toEqual` tells from 0.
    expect([p!.a, p!.b, p!.etq]).toEqual([[3, -1], [3, 3], { dx: 0, dy: 1 }]);
  });

  test('a part alone turns its symbol over; a group is mirrored with all its sides', () => {
    const m = modelo({
      piezas: [R('p1', [0, 0], [4, 0]), R('p2', [6, 0], [6, 4])],
      lazos: [{ id: 'm1', c: [3, 2], r: 1, sentido: 'horario' }],
      tensiones: [{ id: 'u1', pieza: 'p1', texto: 'V', lado: 1 }],
    });
    const [solo] = refleja(m, de('pieza', 'p1'), 'h').piezas;
    expect(solo).toEqual({ ...m.piezas[0], espejo: true });
    // The three share a box whose x limits add up to 6, so x becomes 6 - x. The voltage mark is
    // not selected, but changes sides with its part.
    const n = refleja(m, [...de('pieza', 'p1', 'p2'), ...de('lazo', 'm1')], 'h');
    expect(n.piezas.map((p) => [p.a, p.lado])).toEqual([
      [[6, 0], -1],
      [[0, 0], -1],
    ]);
    expect([n.lazos[0]!.sentido, n.lazos[0]!.c, n.tensiones[0]!.lado]).toEqual(['antihorario', [3, 2], -1]);
    expect(invierte(invierte(m, 'p1'), 'p1')).toEqual(m);
  });
});

test('a copy brings the wires between, and no source obeys the part that it was copied from', () => {
  const m = modelo({
    piezas: [
      R('p1', [0, 0], [4, 0]),
      R('p2', [8, 0], [12, 0]),
      R('p3', [16, 0], [20, 0], { tipo: 'VCVS', control: 'p1' }),
    ],
    cables: [cable('c1', [4, 0], [8, 0]), cable('c2', [12, 0], [16, 0]), cable('c3', [6, 0], [6, 4], [0, 4], [0, 0])],
    tensiones: [{ id: 'u1', pieza: 'p1', texto: 'V' }],
  });
  const r = copia(m, de('pieza', 'p1', 'p2'));
  // c3 comes along because it hangs from c1 and ends on p1; c2 stays behind because it leads to
  // p3, which is not copied.
  expect([r.cables.map((c) => c.id), r.tensiones.length]).toEqual([['c1', 'c3'], 1]);
  const { modelo: n, sel } = pega(m, copia(m, de('pieza', 'p1', 'p3')), [0, 8]);
  expect(n.piezas.slice(3).map((p) => [p.id, p.control])).toEqual([
    ['p4', undefined],
    ['p5', 'p4'],
  ]);
  expect([sel, n.tensiones[1]!.pieza]).toEqual([de('pieza', 'p4', 'p5'), 'p4']);
  // Copied without p1, the source is left with an empty `control`; copied with it, as above, it
  // obeys the new p4.
  expect(pega(m, copia(m, de('pieza', 'p3')), [0, 8]).modelo.piezas[3]!.control).toBe('');
});

test('cleaning leaves the corners, and the half turns that join something', () => {
  const m = modelo({
    piezas: [R('p1', [2, 0], [2, -4]), R('p2', [0, 0], [0, -4])],
    cables: [
      cable('c1', [0, 0], [2, 0], [1, 0]),
      cable('c2', [0, 5], [0, 5], [1, 5], [4, 5], [3, 5], [3, 9]),
      cable('c3', [7, 7], [7, 7]),
    ],
  });
  // c1 keeps its half turn at [2, 0] because p1 has a terminal there. c2 turns back at [4, 5],
  // where nothing joins, so it loses that spur along with its repeated and straight points. c3 is
  // a single point and goes.
  expect(limpia(m).cables.map((c) => c.pts)).toEqual([
    [
      [0, 0],
      [2, 0],
      [1, 0],
    ],
    [
      [0, 5],
      [3, 5],
      [3, 9],
    ],
  ]);
});

describe('routes', () => {
  test('go around a part, cross wires at right angles and never turn on them', () => {
    const m = modelo({ piezas: [R('p1', [4, -2], [4, 2])], cables: [cable('c1', [6, -9], [6, 9])] });
    const pts = ruta(m, [0, 0], [9, 0])!;
    const nueva = modelo({ ...m, cables: [...m.cables, { id: 'c2', pts }] });
    expect(firma(nueva)).toBe(firma(m));
    // An end or bend at x = 6 would join c1, while a leg that passes straight over it joins
    // nothing.
    expect(pts.every(([x]) => x !== 6)).toBe(true);
  });

  test('there is none into a closed room, nor across a drawing without end', () => {
    const muros = [R('p1', [0, 0], [4, 0]), R('p2', [4, 0], [4, 4]), R('p3', [4, 4], [0, 4]), R('p4', [0, 4], [0, 0])];
    expect(ruta(modelo({ piezas: muros }), [9, 9], [2, 2])).toBeNull();
    // Nothing stands in the way here, only distance: null also means that the search gave up, not
    // just that the way is closed.
    expect(ruta(modelo({ piezas: [R('p1', [-900, 900], [-896, 900])] }), [0, 0], [900, -900])).toBeNull();
    expect(ruta(lazo, [1, 1], [1, 1])).toEqual([[1, 1]]);
  });
});

test('the nearest thing to join, and what a box holds', () => {
  expect(cerca(lazo, [0.3, 2.1], 0.34)).toMatchObject({ tipo: 'borne', pieza: 'p1', borne: 'b' });
  // The ground at [5, 8] is about 0.41 away, beyond the reach of 0.34, but the wire is only 0.1
  // away. The point returned is on the grid, not the nearest one on the wire.
  expect(cerca(lazo, [4.6, 8.1], 0.34)).toMatchObject({ tipo: 'cable', cable: 'c3', p: [5, 8] });
  expect(cerca(lazo, [5, 4], 0.34)).toBeNull();
  // The corners may come in any order, and a part that just touches the border is held; with 6.9
  // below, terminal b is outside and the part is not.
  expect(enCaja(lazo, [7, 1, 3, -1])).toEqual(de('pieza', 'p2'));
  expect(enCaja(lazo, [6.9, 1, 3, -1])).toEqual([]);
});
