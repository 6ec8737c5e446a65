/*
 * Tests the figures of a pair of vectors, a subtraction that almost cancels, and the agreement
 * between two routes to the same operation: opera on the written values and calcula on named
 * vectors. The inputs lean towards extremes of size and near-parallel pairs, where rounding or
 * underflow could change the answer.
 */
import { expect, test } from 'vitest';
import '../../../core/evaluador';
import { calcula } from '../resultados/calcula';
import type { ResultadoVectores } from '../resultados/tipos';
import type { Vector } from './modelo';
import { opera } from './operaciones';
import { pareja, proyecta, type Relacion, total } from './pareja';

// Each row gives the two vectors, their relation, dot product, cross product and angle in degrees.
// In the row with 1e-200 the products would be near 1e-400, below the smallest double, so they are
// 0 while the relation stays oblique at 45°.
test.each<[number[], number[], Relacion, number, number[], number | null]>([
  [[3, 4], [2, 1], 'oblicuos', 10, [0, 0, -5], 26.565051177078],
  [[1, 2, 3], [4, 5, 6], 'oblicuos', 32, [-3, 6, -3], 12.9331544919],
  [[0.1, 0.3], [0.3, 0.9], 'paralelos', 0.3, [0, 0, 0], 0],
  [[8.3, 8.196], [-29.05, -28.686], 'antiparalelos', -476.225456, [0, 0, 0], 180],
  [[0.1, 0.3], [-0.9, 0.3], 'perpendiculares', 0, [0, 0, 0.3], 90],
  // a small component beside a large one was typed, and is no rounding
  [[1e-7, 1, 0], [0, 1e6, 1e-7], 'oblicuos', 1e6, [1e-7, -1e-14, 0.1], 5.7295779513e-6],
  [[1e-200, 0], [1e-200, 1e-200], 'oblicuos', 0, [0, 0, 0], 45],
  [[0, 0], [1, 2], 'nulo', 0, [0, 0, 0], null],
])('%j and %j are %s', (a, b, relacion, punto, cruz, angulo) => {
  const p = pareja(a, b);
  expect([p.relacion, p.angulo === null]).toEqual([relacion, angulo === null]);
  // The number of decimals follows the size of x, so the tolerance is relative: 32 is compared to
  // 8 decimals and 1e-7 to 16. Zero must match exactly, as it has no logarithm.
  const cerca = (x: number) => (x === 0 ? 0 : expect.closeTo(x, 9 - Math.floor(Math.log10(Math.abs(x)))));
  expect(p.punto).toEqual(cerca(punto));
  expect(p.cruz).toEqual(cruz.map(cerca));
  if (angulo) expect(p.angulo).toBeCloseTo(angulo, 9);
});

test('a difference of nearly equal vectors has the length that the law of cosines gives', () => {
  const t = total(
    [
      [1, 1e-10],
      [1, 0],
    ],
    -1,
  );
  expect([t.comps, t.dentro]).toEqual([[0, 1e-10], true]);
  // Divided by the expected length because a modulus of 0 would pass an absolute comparison with
  // 1e-10. Squared, 1e-10 is lost beside 1, so a plain law of cosines would lose it.
  expect(t.coseno!.modulo / 1e-10).toBeCloseTo(1, 5);
  expect(proyecta([3, 4], [2, 0])).toEqual({ escalar: 3, proy: [3, 0], perp: [0, 4], resto: 0 });
});

/**
 * A failed result gives its error text, so the comparison fails with the reason in view. A dot
 * product is read from escalar and a cross product from its z component alone, since the pairs
 * here are plane.
 */
const valorDe = (r: ResultadoVectores): unknown => {
  if (!r.ok) return r.error;
  if (r.tipo === 'punto') return r.datos.escalar;
  if (r.tipo === 'cruz') return r.datos.comps[2];
  return 'comps' in r.datos && r.datos.comps;
};

/** The steps on the board and those beside the drawing, of the same two vectors. */
test.each([
  ['suma', '[0; 0]', '[3; 4] N'],
  ['suma', '[1; 1e-13]', '[1; 0]'],
  ['resta', '[3; 4] km', '[500; 1000] m'],
  ['equilibrante', '10 N∠37°', '25 N∠127°'],
  ['cruz', '[1; 1e-13]', '[1; 0]'],
  ['cruz', '[3; 4] N', '[2; 1] m'],
  ['punto', '[1e-13; 1]', '[1; 0]'],
  ['punto', '5000 N∠37°', '8000 m∠127°'],
] as const)('both explain the same %s of %s and %s', (tipo, a, b) => {
  const vectores = [a, b].map((valor, i): Vector => {
    // The ids must be A and B, the names by which the operation given to calcula refers to its
    // arguments.
    const id = 'AB'[i]!;
    return {
      id,
      nombre: id,
      valor,
      desde: null,
      color: '',
      ver: { rotulo: true, valor: false, componentes: false },
      deHoja: false,
    };
  });
  const uno = opera(tipo, [a, b]);
  const otro = calcula({ id: 'o', tipo, args: ['A', 'B'], color: '' }, { vectores });
  const { valores, valor, unidad } = uno as { valores?: number[]; valor?: number; unidad?: string };
  // opera gives a list in valores for vector results and a single number in valor for the rest;
  // both are in the unit named beside them, so the units are compared too.
  expect([valorDe(otro), otro.ok && otro.unidad]).toEqual([valores ?? valor, unidad]);
});
