/*
 * Checks the functions gathered in `Electrostatica` against laws that must hold whatever the
 * charges: the field as the slope of the potential, opposite forces, work along a way, ψ along a
 * line. Small sets with known answers cover the edge cases. Random sets come from a seeded
 * generator, so a run repeats exactly, and lines, levels and null points share the window `CAJA`.
 */
import { describe, expect, test } from 'vitest';
import type { P2, Ventana } from '../../../kits/plano/tipos';
import { type Carga, Electrostatica as E } from '.';

/**
 * Takes microcoulombs and metres: [2, 0, 1] becomes 2e-6 C at (0, 1).
 */
const micro = (...de: [q: number, x: number, y: number][]): Carga[] => de.map(([q, x, y]) => ({ q: q * 1e-6, x, y }));
const CAJA: Ventana = { x0: -3, x1: 3, y0: -2, y1: 2 };

/**
 * The product stays below 2^53, so the integers are exact. A seed of 0 would give 0 for ever; from
 * 3 the first value is 144813 / 2147483647.
 */
function azar(semilla: number): () => number {
  let x = semilla;
  return () => (x = (x * 48271) % 2147483647) / 2147483647;
}

/**
 * Four draws a charge, in the order sign, size, x, y; another order changes the sets of the tests.
 * Sizes are whole, 1 to 9 µC, and the places lie inside `CAJA`.
 */
const alAzar = (n: number, r: () => number): Carga[] =>
  Array.from({ length: n }, () => ({
    q: (r() < 0.5 ? -1 : 1) * Math.ceil(9 * r()) * 1e-6,
    x: 5 * r() - 2.5,
    y: 3 * r() - 1.5,
  }));

describe('field and potential', () => {
  test('the field is how the potential falls', () => {
    const r = azar(3);
    for (let k = 0; k < 50; k++) {
      const set = alAzar(4, r);
      const [x, y] = [6 * r() - 3, 4 * r() - 2];
      const h = 1e-5;
      const c = E.campo(set, x, y);
      // Central difference, the potential behind minus the one ahead, which gives the minus sign
      // of E = −∇V.
      const cae = (dx: number, dy: number): number =>
        (E.potencial(set, x - dx * h, y - dy * h) - E.potencial(set, x + dx * h, y + dy * h)) / (2 * h);
      // The sum of the parts' strengths, since the net field may nearly cancel and a relative
      // error would then blow up.
      const talla = c.partes.reduce((s, p) => s + p.E, 0);
      expect(Math.abs(c.Ex - cae(1, 0)) / talla).toBeLessThan(1e-6);
      expect(Math.abs(c.Ey - cae(0, 1)) / talla).toBeLessThan(1e-6);
    }
  });

  test('what symmetry makes zero is zero, and on a charge nothing is defined', () => {
    const hexagono = Array.from({ length: 6 }, (_, k) => ({
      q: 1e-6,
      x: Math.cos((k * Math.PI) / 3),
      y: Math.sin((k * Math.PI) / 3),
    }));
    // Rounding in the cosines leaves tiny remainders, which `campo` sets to exactly 0.
    expect(E.campo(hexagono, 0, 0)).toMatchObject({ Ex: 0, Ey: 0, E: 0, angulo: Number.NaN, encima: -1 });
    // The set is 2 wide, so the tolerance is 2e-9 and 1e-10 counts as on the charge. A single
    // charge has scale 1, and 1e-8 is outside its 1e-9.
    expect(E.campo(hexagono, 1, 1e-10)).toMatchObject({ encima: 0, V: Number.NaN, E: Number.NaN });
    expect(E.campo(micro([1, 0, 0]), 0, 1e-8).encima).toBe(-1);
  });

  test('forces are equal and opposite, and the energies of all add up twice', () => {
    const set = alAzar(5, azar(8));
    const fuerzas = set.map((_, i) => E.fuerza(set, i));
    const suma = (k: 'Fx' | 'Fy' | 'U'): number => fuerzas.reduce((s, f) => s + f[k], 0);
    expect([suma('Fx'), suma('Fy')]).toEqual([expect.closeTo(0, 9), expect.closeTo(0, 9)]);
    // Each pair is counted from both its charges, hence the half.
    expect(suma('U') / 2 / E.energia(set)!).toBeCloseTo(1, 12);
    const juntas = micro([1, 0, 0], [2, 0, 0], [1, 1, 0]);
    expect(E.fuerza(juntas, 1)).toMatchObject({ encima: 0, F: Number.NaN, pares: [] });
    expect(E.energia(juntas)).toBeNull();
  });

  test('along a way the potential falls by what the field does', () => {
    const set = micro([2, 0, 1], [-1, 1, -1]);
    const p = E.perfil(set, [-2, 0], [2, 0.5], 4000);
    // Trapezoids: `slice(1)` shifts the index, so p[k] is the sample before m.
    const trabajo = p.slice(1).reduce((s, m, k) => s + ((m.Es + p[k]!.Es) / 2) * (m.s - p[k]!.s), 0);
    expect(trabajo / (p[0]!.V - p.at(-1)!.V)).toBeCloseTo(1, 5);
    // With A equal to B the length is 0, and the direction must not divide by it.
    expect(E.perfil(set, [0, 0], [0, 0], 2).map((m) => m.s)).toEqual([0, 0, 0]);
  });
});

describe('field lines', () => {
  test('they end where fields end, as many as the charge asks for', () => {
    const sola = E.lineas(micro([1, 0, 0]), CAJA);
    expect(sola.lineas.map((l) => l.fin)).toEqual(Array(24).fill('caja'));
    const cuentas = (set: Carga[]) => {
      const { lineas, alineadas } = E.lineas(set, CAJA);
      expect(alineadas).toBe(true);
      return set.map((_, i) => [lineas.filter((l) => l.de === i).length, lineas.filter((l) => l.a === i).length]);
    };
    // The larger charge gets 12 angles mirrored about the axis, 24 lines; half of them reach the
    // other, which has half its size.
    expect(cuentas(micro([2, -1, 0], [-1, 1, 0]))).toEqual([
      [24, 0],
      [0, 12],
    ]);
    // Only 8 of the 32 arriving lines start on the positive charge; the rest come from outside.
    expect(cuentas(micro([-3, -1, -0.5], [1, 0, 0], [-1, 1, 0.5]))).toEqual([
      [0, 24],
      [8, 0],
      [0, 8],
    ]);
  });

  test('each runs in the sense of the field; on one axis ψ stays the same', () => {
    const set = micro([3, -1, 0], [-2, 0.5, 0], [1, 1.5, 0]);
    const eje = E.ejeAlineado(set)!;
    for (const { pts, fin } of E.lineas(set, CAJA).lineas) {
      // Leaves out the ends, where `lineas` puts a charge's centre: there `psi` drops that
      // charge's term and jumps.
      const dentro = pts.slice(2, fin === 'carga' ? -3 : -1);
      const valores = dentro.map(([x, y]) => E.psi(set, eje, x, y));
      expect(Math.max(...valores) - Math.min(...valores)).toBeLessThan(3e-9);
      const [a, b] = [dentro[5]!, dentro[6]!];
      const c = E.campo(set, ...a);
      expect(c.Ex * (b[0] - a[0]) + c.Ey * (b[1] - a[1])).toBeGreaterThan(0);
    }
  });

  test('no charge, a weak one, and charges off a line', () => {
    expect(E.lineas(micro([0, 0, 0]), CAJA)).toEqual({
      lineas: [],
      alineadas: false,
      cortadas: 0,
      minimas: [],
      nota: null,
    });
    // A hundredth of 24 lines rounds to 0, so charge 1 gets its single line and is listed in
    // `minimas`.
    const torcidas = E.lineas(micro([100, 0, 0], [1, 1, 0], [-50, 0, 1]), CAJA);
    expect([torcidas.minimas, torcidas.alineadas]).toEqual([[1], false]);
    expect(torcidas.nota).toContain('corte plano');
    // The zero charge is off the line but does not count for the axis.
    expect(E.lineas(micro([1, 0, 0], [0, 1, 1], [-1, 2, 0]), CAJA).nota).toBeNull();
    expect(E.ejeAlineado(micro([1, 0, 0], [1, 1, 1], [1, 3, 3]))).toMatchObject({
      ox: 0,
      ux: expect.closeTo(Math.SQRT1_2, 12),
    });
    expect(E.ejeAlineado(micro([1, 0, 0], [1, 1, 1], [1, 3, 3.01]))).toBeNull();
  });
});

test('points without field are found, up to a few among many charges', () => {
  expect(E.puntosNulos(micro([1, -1, 0], [1, 1, 0]), CAJA)).toEqual([[0, 0]]);
  // 4/r² = 1/(r − 1)² gives r = 2.
  expect(E.puntosNulos(micro([4, 0, 0], [-1, 1, 0]), CAJA)).toEqual([[expect.closeTo(2, 12), 0]]);
  expect(E.puntosNulos(micro([1, 0, 0], [-1, 1, 0]), CAJA)).toEqual([]);
  const r = azar(11);
  let [todos, hallados] = [0, 0];
  for (let k = 0; k < 12; k++) {
    const set = alAzar(12, r);
    const propios = E.puntosNulos(set, CAJA);
    // the same search on 36 windows that together are the box
    const finos: P2[] = [];
    for (let i = 0; i < 36; i++) {
      const [x0, y0] = [-3 + (i % 6), -2 + (Math.floor(i / 6) * 2) / 3];
      for (const p of E.puntosNulos(set, { x0, x1: x0 + 1, y0, y1: y0 + 2 / 3 })) {
        // A point on a shared edge may turn up in two windows, so near twins count once.
        if (!finos.some((q) => Math.hypot(p[0] - q[0], p[1] - q[1]) < 1e-6)) finos.push(p);
      }
    }
    todos += finos.length;
    hallados += propios.length;
  }
  expect(hallados / todos).toBeGreaterThan(0.96);
});

describe('equipotentials', () => {
  test('levels are round and on both sides of a dipole', () => {
    const una = E.niveles(micro([1, 0, 0]), CAJA);
    expect(una.length).toBeGreaterThan(3);
    expect(una[0]).toBeGreaterThan(0);
    const dos = E.niveles(micro([1, -1, 0], [-1, 1, 0]), CAJA);
    // `|| 0` turns −0 into 0, which `toEqual` tells apart.
    expect(dos).toEqual(dos.map((v) => -v || 0).reverse());
    expect(dos).toContain(0);
    for (const v of dos) expect(String(Math.abs(v))).toMatch(/^\d{1,2}0*$/);
  });

  test('the curves lie where the potential is the level', () => {
    const set = micro([2, -1, 0.2], [-1, 1, 0], [1, 1, -1]);
    const lista = E.niveles(set, CAJA);
    for (const { nivel, pts } of E.equipotenciales(set, CAJA, lista, 240, 160)) {
      expect(pts.length % 3).toBe(0);
      for (const p of pts) {
        if (!p) continue;
        const c = E.campo(set, ...p);
        // how far the curve is off, in cells
        expect(Math.abs(c.V - nivel) / c.partes.reduce((s, q) => s + q.E, 0) / 0.025).toBeLessThan(0.2);
      }
    }
  });

  test('a saddle joins the corners on the side of its middle', () => {
    const set = micro([1, -1, -1], [1, 1, 1], [-1, -1, 1], [-1, 1, -1]);
    const celda = { x0: -0.5, x1: 0.5, y0: -0.5, y1: 0.5 };
    const tramos = (nivel: number) => E.equipotenciales(set, celda, [nivel], 1, 1)[0]!.pts;
    const alto = E.potencial(set, 0.5, 0.5);
    // just below the middle the high corners are joined, and each piece cuts off a low one
    for (const [nivel, signo] of [
      [-0.1 * alto, -1],
      [0.1 * alto, 1],
    ] as const) {
      // The sum of the ends points to the corner cut off; x and y differ in sign at the low ones.
      const [a, b] = tramos(nivel) as [P2, P2];
      expect(Math.sign((a[0] + b[0]) * (a[1] + b[1]))).toBe(signo);
    }
  });
});
