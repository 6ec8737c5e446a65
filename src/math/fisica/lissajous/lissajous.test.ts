/*
 * Checks the Lissajous functions through the object that the module exports. Tables pin single
 * results worked out by hand, while the touches and the ellipse are compared with points of the
 * drawn curve, so that formula and curve must agree. In the long loop `que` labels each assertion,
 * so a failure names its ratio and phase.
 */
import { describe, expect, it } from 'vitest';
import { Lissajous } from '.';

const { elipse, mcd, relacion, tangencias } = Lissajous;
const GRADO = Math.PI / 180;
const largo = ([x, y]: [number, number]) => Math.hypot(x, y);

describe('the ratio of two frequencies', () => {
  // A row lists just the fields it checks. For 1.01 : 2 the near figure is 1 : 2, so df = 2 −
  // 1.01·2 = −0.02 and the shapes come round in 1 / 0.02 = 50 s. √2 lies about 1 % from 7/5, but π
  // is 4.7 % from 3, beyond GIRA_TOL, so its `cerca` is null.
  it.each([
    [2, 3, { caso: 'racional', p: 2, q: 3, s: 1, T: 1, sencilla: true, cerca: null }],
    [0.5, 0.75, { caso: 'racional', p: 2, q: 3, sencilla: true }],
    [1, 1.01, { p: 100, q: 101, sencilla: false, cerca: { p: 1, q: 1, Tforma: expect.closeTo(100, 6) } }],
    [1.01, 2, { cerca: { p: 1, q: 2, df: expect.closeTo(-0.02, 12), Tforma: expect.closeTo(50, 6) } }],
    [1, Math.SQRT2, { caso: 'nocierra', T: null, cerca: { p: 5, q: 7 } }],
    [1, Math.PI, { caso: 'nocierra', cerca: null }],
    [2, 2.9, { p: 20, q: 29, cerca: null }],
    [0, 2, { caso: 'una', T: 0.5 }],
    [0, 0, { caso: 'quieta' }],
    [-1, 2, { caso: 'error' }],
    [1e-12, 1, { caso: 'nocierra', p: null, T: null }],
  ])('%d : %d', (fx, fy, r) => expect(relacion(fx, fy)).toMatchObject(r));
});

describe('touches', () => {
  it('are in the ratio of the frequencies whatever the phase, and lie on the curve', () => {
    for (let p = 1; p <= 16; p++) {
      for (let q = 1; q <= 16; q++) {
        // `relacion` would reduce such a pair, and the counts would no longer be those of this p
        // and q.
        if (mcd(p, q) > 1) continue;
        // 90 / p and 180 / p give whole steps in `abierta`, where the parity of p + q decides;
        // 89.99 and 90.0001 lie just beside an open phase and must stay closed.
        for (const grados of [0, 0.01, 45, 89.99, 90, 90.0001, 137, 180, 90 / p, 180 / p]) {
          const par = { Ax: 4, Ay: 3, fx: p, fy: q, delta: grados * GRADO };
          const t = tangencias(par)!;
          const que = `${p} : ${q}, ${grados}°`;
          expect(t.nHorizontal / t.nVertical, que).toBeCloseTo(q / p, 12);
          // An open figure counts half: 1 : 2 at 90° touches the top once and the right side in
          // one corner, which gives [1, 0.5].
          expect([t.nHorizontal, t.nVertical], que).toEqual(t.abierta ? [q / 2, p / 2] : [q, p]);
          for (const { x, y, t: cuando } of [...t.derecha, ...t.izquierda, ...t.arriba, ...t.abajo]) {
            const [a, b] = Lissajous.punto(par, cuando);
            expect(Math.hypot(a - x, b - y), que).toBeLessThan(1e-9);
          }
        }
      }
    }
  });

  // 2 : 3 at 90° makes N = 2, but 2 − 2 − 3 is odd, so it stays closed.
  it.each([
    [1, 2, 90, true],
    [1, 2, 89.99, false],
    [1, 1, 0, true],
    [2, 3, 90, false],
  ])('%d : %d with %d° is open: %s', (p, q, grados, abierta) =>
    expect(Lissajous.abierta(p, q, grados * GRADO)).toBe(abierta),
  );
});

it('one figure for each pair of amplitudes and phase', () => {
  expect(elipse(4, 3, 90 * GRADO)).toMatchObject({ tipo: 'elipse', a: 4, b: 3, angulo: 0, sentido: 'horario' });
  // A zero phase flattens the figure to a line of half-length √(4² + 3²) = 5.
  expect(elipse(4, 3, 0)).toMatchObject({ tipo: 'recta', a: 5, pendiente: 0.75 });
  expect(elipse(2, 2, -90 * GRADO)).toMatchObject({ tipo: 'circunferencia', a: 2, sentido: 'antihorario' });
  expect(elipse(0, 3, 1)).toMatchObject({ tipo: 'segmento', a: 3, angulo: Math.PI / 2 });
  // The farthest and the nearest point of the curve itself.
  for (const [Ax, Ay, delta] of [
    [2, 2, 0.8],
    [5, 1, 2.5],
    [1, 4, -1.2],
  ] as const) {
    const { a, b, angulo, cortes } = elipse(Ax, Ay, delta)!;
    const pts = Lissajous.muestras({ Ax, Ay, fx: 1, fy: 1, delta }, 0, 1, 20_000);
    const lejos = pts.reduce((p, q) => (largo(p) > largo(q) ? p : q));
    expect(largo(lejos)).toBeCloseTo(a, 6);
    expect(Math.min(...pts.map(largo))).toBeCloseTo(b, 6);
    // The tangent repeats every half turn, so either end of the long axis will do.
    expect(Math.tan(Math.atan2(lejos[1], lejos[0]) - angulo!)).toBeCloseTo(0, 2);
    const { conEjeY, conEjeX } = Lissajous.cortes(pts);
    // The crossings are sorted and lie on both sides of the centre, so the last one is the
    // positive one.
    expect([conEjeY.at(-1), conEjeX.at(-1)]).toEqual([expect.closeTo(cortes.y0, 5), expect.closeTo(cortes.x0, 5)]);
    expect(conEjeY).toHaveLength(2);
  }
});

it('a crossing tells two phases', () => {
  const { desfaseDeCorte } = Lissajous;
  expect(desfaseDeCorte(1.5, 3)).toEqual({ seno: 0.5, grados: expect.closeTo(30, 12), otro: expect.closeTo(150, 12) });
  // A reading a hair above the amplitude is taken as 90°; one 0.3 % above is refused.
  expect(desfaseDeCorte(3.000001, 3)?.grados).toBe(90);
  expect(desfaseDeCorte(3.01, 3)).toBeNull();
});

it('the rest', () => {
  const par = { fx: 3, fy: 1 };
  // 90 · 3 · 1 = 270 pieces; 27 is raised to 64 and 270 000 is cut to 24 000.
  expect([1, 0.1, 1000].map((t) => Lissajous.nMuestras(par, t))).toEqual([270, 64, 24000]);
  expect([Lissajous.fraccion(2.5), Lissajous.fraccion(0)]).toEqual([
    { p: 5, q: 2 },
    { p: 0, q: 1 },
  ]);
  expect([Lissajous.simetria(1, 3), Lissajous.simetria(1, 2), Lissajous.simetria(2, 3)]).toEqual([
    'central',
    'ejeY',
    'ejeX',
  ]);
});
