/*
 * Checks the mechanics models against physics rather than stored curves. Each motion in a table is
 * paired with its force law, and numerical derivatives of its states must agree with the
 * velocities and accelerations it reports. The later groups pin down events, periods, energies,
 * arrivals and refusals, mostly with inputs chosen so that the answers can be worked out by hand.
 * Every model is built by a call on Mecanica from plain numbers, so the tests share only constants
 * and may run in any order.
 */
import { describe, expect, it } from 'vitest';
import { Mecanica, type Modelo } from '.';
import { phi, psi } from './numerico';

/**
 * These names are taken out of Math so that the laws below read like formulas; cos also serves as
 * the function whose zero is sought at the end.
 */
const { PI, hypot, cos } = Math;
/**
 * Gravity for the cases compared by tolerance or by ratio; cases with hand-made results mostly use
 * g = 10 instead, which gives round instants and heights.
 */
const G = 9.8;

/**
 * Takes a whole state and returns the accelerations that the forces demand there. Only the keys it
 * returns are compared, so a law may leave out an axis, as the one for almost no air does.
 */
type Ley = (e: Record<string, number>) => Record<string, number>;

/**
 * Every motion with the law that it must obey: its accelerations, calculated from the state alone. With them agree the
 * derivatives of the positions and the velocities, taken numerically.
 */
const MOVIMIENTOS: [string, Modelo<unknown>, Ley][] = [
  ['mru', Mecanica.mru({ x0: 1, v: -3, tf: 4 }), () => ({ ax: 0 })],
  ['mrua', Mecanica.mrua({ x0: 1, v0: 3, a: -2, tf: 4 }), () => ({ ax: -2 })],
  ['tiro', Mecanica.tiro({ y0: 2, vx0: 5, vy0: 9, g: G, m: 2 }), () => ({ ax: 0, ay: -G })],
  [
    'tiro con aire',
    Mecanica.tiro({ y0: 2, vx0: 5, vy0: 9, g: G, m: 2, b: 0.7 }),
    ({ vx, vy }) => ({ ax: -0.35 * vx!, ay: -G - 0.35 * vy! }),
  ],
  [
    'casi sin aire',
    Mecanica.tiro({ y0: 2, vx0: 5, vy0: 9, g: G, m: 2, b: 1e-9 }),
    ({ vy }) => ({ ay: -G - 5e-10 * vy! }),
  ],
  [
    'circular',
    Mecanica.circular({ R: 2, w0: 3, alfa: -1, th0: 0.4, tf: 5 }),
    ({ x, y, w }) => ({ ax: y! / 1 - w! * w! * x!, ay: -x! / 1 - w! * w! * y! }),
  ],
  ...(
    [
      { b: 0 },
      { b: 0.8 },
      { b: 4 },
      { b: 1e5 },
      { b: 0.5, F0: 3, wf: 1.5 },
      { b: 0, F0: 3, wf: 2 },
      { b: 0, F0: -3, wf: 0 },
    ] as const
  ).map((q): [string, Modelo<unknown>, Ley] => {
    // The cast gives all rows one shape, and the defaults stand in for a missing force, so one law
    // serves free and driven cases alike.
    const { b, F0 = 0, wf = 0 } = q as { b: number; F0?: number; wf?: number };
    // With m = 1 the law needs no division by the mass. The row q is spread last, so its b, F0 and
    // wf are the ones the model gets.
    return [
      `oscilador ${JSON.stringify(q)}`,
      Mecanica.oscilador({ m: 1, k: 4, x0: 0.3, v0: b > 10 ? 0 : -0.2, tf: 6, ...q }),
      ({ t, x, vx }) => ({ ax: F0 * cos(wf * t!) - 4 * x! - b * vx! }),
    ];
  }),
  [
    'péndulo',
    Mecanica.pendulo({ L: 0.7, th0: 2, w0: 1, g: G, m: 1, tf: 10 }),
    // The pull of the rod, along it, and the weight.
    ({ x, y, tension }) => ({ ax: (-tension! * x!) / 0.7, ay: (-tension! * y!) / 0.7 - G }),
  ],
  [
    'rueda',
    Mecanica.cicloideRueda({ R: 1, d: 1.5, v: -2, tf: 8 }),
    ({ x, y, xc }) => ({ ax: 4 * (xc! - x!), ay: 4 * (1 - y!) }),
  ],
];

// The table runs through one generic check; a new motion needs only a row with its name, its model
// and its law.
describe.each(MOVIMIENTOS)('%s', (_, mod, ley) => {
  it('obeys its law at any instant', () => {
    // The step scales with the duration, so short and long motions are differentiated equally
    // finely.
    const h = mod.tf * 1e-5;
    for (let i = 1; i < 40; i++) {
      // Runs from 1.3/41 to 39.3/41 of the duration, so t − h and t + h both stay inside it. The
      // 0.3 keeps the instants off round fractions, where symmetry could hide an error.
      const t = (mod.tf * (i + 0.3)) / 41;
      const e = mod.estado(t);
      const [antes, luego] = [mod.estado(t - h), mod.estado(t + h)];
      // Errors are taken relative to the size of the acceleration or velocity, but never to less
      // than 1, so a body that is almost at rest does not inflate them.
      const talla = Math.max(1, hypot(e.ax, e.ay), hypot(e.vx, e.vy));
      // A central difference: its error falls with h², where a one-sided one would fall only with
      // h.
      const deriva = (k: string) => (luego[k]! - antes[k]!) / (2 * h);
      // Position is checked against velocity and velocity against acceleration, which ties the
      // three together. Motions on a line pass the y part with zeros.
      for (const c of ['x', 'y']) {
        expect(Math.abs(deriva(c) - e[`v${c}`]!) / talla).toBeLessThan(1e-6);
        expect(Math.abs(deriva(`v${c}`) - e[`a${c}`]!) / talla).toBeLessThan(1e-6);
      }
      // No differencing is involved here, so the bound is a thousand times tighter than above. The
      // key is passed as the message to name the component that failed.
      for (const [k, v] of Object.entries(ley(e))) expect(Math.abs(v - e[k]!) / talla, k).toBeLessThan(1e-9);
    }
  });
});

describe('samples', () => {
  // Rises for 10/10 = 1 s to a height of 5 and lands at 2 s. Its energy is 2·(10² + 10²)/2 = 200
  // throughout.
  const tiro = Mecanica.tiro({ y0: 0, vx0: 10, vy0: 10, g: 10, m: 2 });

  it('hold the instants of events, and the energy of a throw', () => {
    // Three intervals give 0, 2/3, 4/3 and 2; the top at t = 1 falls between them and is inserted
    // in its place.
    const m = tiro.muestras(3);
    expect(m.t).toEqual([0, 2 / 3, 1, 4 / 3, 2]);
    expect(m.y![2]).toBe(5);
    expect(m.Em!.every((E) => Math.abs(E - 200) < 1e-9)).toBe(true);
    // A column and a single query must give the identical number, since both go through the same
    // energy function.
    expect(m.Em![2]).toBe(tiro.energiaEn(1).Em);
    // The default is 400 intervals, hence 401 instants. The top at t = 1 coincides with a grid
    // point and is merged, not added.
    expect(tiro.muestras().t).toHaveLength(401);
    // A column exists only if the states carry that quantity; a throw has no angle.
    expect(m.th).toBeUndefined();
  });

  // NaN rather than 0, so that an unknown energy cannot be mistaken for a body at rest.
  it('have no energy without a mass', () => expect(Mecanica.mru({ x0: 0, v: 1, tf: 1 }).energiaEn(0).Em).toBeNaN());
});

describe('what happens on the way', () => {
  // Pairs of name and instant, rounded to nine decimals so that instants found by calculation can
  // be compared with plain literals.
  const nombres = (m: Modelo<unknown>) => m.eventos.map((e) => [e.nombre, Math.round(e.t * 1e9) / 1e9]);

  it('a body that stops stays or turns back', () => {
    // The speed reaches zero at 5/2 = 2.5 s, after 25/4 = 6.25 m. Frozen there, the final speed is
    // 0 and the path grows no more.
    const queda = Mecanica.mrua({ x0: 0, v0: 5, a: -2, tf: 4, alDetenerse: 'queda' });
    expect(queda.datos).toMatchObject({ td: 2.5, xd: 6.25, vf: 0, recorrido: 6.25, congela: true });
    // The same body going on ends at 5·4 − 4² = 4 with speed 5 − 8 = −3. Its path is 6.25 out and
    // 2.25 back, 8.5 in all, while its displacement is only 4.
    const sigue = Mecanica.mrua({ x0: 0, v0: 5, a: -2, tf: 4 });
    expect(sigue.datos).toMatchObject({ xf: 4, vf: -3, recorrido: 8.5, desplazamiento: 4, congela: false });
    expect(nombres(sigue)).toEqual([['se detiene y da la vuelta', 2.5]]);
  });

  it('a throw comes down where it must', () => {
    const m = Mecanica.tiro({ y0: 0, vx0: 10, vy0: 10, g: 10, m: 1 });
    expect(m.datos).toMatchObject({ tVuelo: 2, yMax: 5, alcance: 20, anguloSuelo: -45 });
    // Thrown downwards from a height. toBe compares with Object.is, so the landing must give
    // exactly 0, and even −0 would fail.
    const otro = Mecanica.tiro({ y0: 20, vx0: 0, vy0: -5, g: G, m: 1 });
    expect(otro.estado(otro.tf).y).toBe(0);
    // The fall settles at m·g/b = 19.6 m/s, but this body starts downwards at 50, so the air slows
    // it and the notice must say so. The landing is held to a tolerance here instead of an exact
    // zero.
    const aire = Mecanica.tiro({ y0: 100, vx0: 30, vy0: -50, g: G, m: 1, b: 0.5 });
    expect(Math.abs(aire.estado(aire.tf).y)).toBeLessThan(1e-11);
    expect(aire.avisos[0]).toContain('MÁS RÁPIDO');
  });

  it('every passage through the start is found, in the order of time', () => {
    // One turn per second, so the passages fall on whole seconds; the one at the very end of the
    // duration counts too.
    const w0 = 2 * PI;
    expect(nombres(Mecanica.circular({ R: 1, w0, tf: 3 }))).toEqual([
      ['Δθ = 1·2π', 1],
      ['Δθ = 2·2π', 2],
      ['Δθ = 3·2π', 3],
    ]);
    // The angle turned is −2πt + πt²/2: −2π at t = 2, where the rate is also zero, 0 again at t =
    // 4, and 2π at 2 + √8 ≈ 4.828. Two events share t = 2, and their order is part of what is
    // checked.
    const vuelve = Mecanica.circular({ R: 1, w0: -w0, alfa: PI, tf: 5 });
    expect(nombres(vuelve)).toEqual([
      ['Δθ = -1·2π', 2],
      ['se detiene y gira al revés', 2],
      ['vuelve al punto de partida', 4],
      ['Δθ = 1·2π', 4.828427125],
    ]);
    // At t = 5 the net angle is 2.5π, or 1.25 turns. The path adds one turn backwards and 2.25
    // forwards, 3.25 in all.
    const { vueltasNetas, vueltasRecorridas } = vuelve.datos;
    expect([vueltasNetas, vueltasRecorridas]).toEqual([expect.closeTo(1.25, 12), expect.closeTo(3.25, 12)]);
    // An absurd rate must not fill the memory: the list stops at 2000 events, still starting with
    // the first turn, and one notice goes with it.
    const rapido = Mecanica.circular({ R: 1, w0: -1e20, tf: 1 });
    expect([rapido.eventos.length, rapido.eventos[0]!.n, rapido.avisos.length]).toEqual([2000, -1, 1]);
  });
});

describe('oscillators', () => {
  it('are continuous across the critical damping, and start where they are told', () => {
    // For m = 1 and k = 4 the critical damping is 2·√4 = 4, so 3.9 and 4.1 lie on either side of
    // it.
    const con = (b: number) => Mecanica.oscilador({ m: 1, k: 4, b, x0: 0.1, v0: 0.3, F0: 1, wf: 3, tf: 9 });
    const critico = con(4);
    expect([con(3.9).datos.regimen, critico.datos.regimen, con(4.1).datos.regimen]).toEqual([
      'sub',
      'critico',
      'sobre',
    ]);
    // So near the critical value the formulas on both sides tend to divide small numbers by small
    // numbers; the positions must still agree to 11 decimals.
    for (const b of [4 - 1e-12, 4 + 1e-12]) expect(con(b).estado(5).x).toBeCloseTo(critico.estado(5).x, 11);
    // The match is exact, not approximate: the start must come back as it was given, without
    // rounding from adding the free and forced parts.
    expect(critico.estado(0)).toMatchObject({ x: 0.1, vx: 0.3 });
  });

  it('know resonance', () => {
    // The natural rate is √(4/1) = 2, equal to that of the force, and b defaults to 0. No steady
    // amplitude exists then, so X is 0 and XRes is null.
    const r = Mecanica.oscilador({ m: 1, k: 4, F0: 1, wf: 2, tf: 9 });
    expect(r.datos).toMatchObject({ resonancia: true, X: 0, wRes: 2, XRes: null });
    expect(r.avisos[0]).toContain('CRECE sin límite');
    // The root of 2 equals the rate of the force, so the denominator must be a true zero and the
    // quotient infinite, not merely large.
    expect(Mecanica.amplitudForzada(1, 2, 0, 1, Math.SQRT2)).toBe(Number.POSITIVE_INFINITY);
    // With damping, a force at the natural rate lags by exactly a quarter cycle, since k − m·wf²
    // vanishes.
    const d = Mecanica.oscilador({ m: 1, k: 4, b: 0.2, F0: 1, wf: 2, tf: 9 }).datos;
    expect(d.delta).toBeCloseTo(PI / 2, 12);
    // A rate 0.1 % to either side must give less, which shows that wRes is a maximum: here √(4 −
    // 0.02) ≈ 1.995, just under 2.
    for (const w of [0.999, 1.001]) expect(Mecanica.amplitudForzada(1, 4, 0.2, 1, d.wRes! * w)).toBeLessThan(d.XRes!);
  });
});

describe('pendulums', () => {
  // Each row has a starting angle, a starting rate and the ratio of the true period to that of
  // tiny swings. In the last, 10²/2 = 50 exceeds 2·9.8, so the pendulum goes over the top and
  // turns round and round.
  it.each([
    [PI / 2, 0, 1.180340599016096],
    [3.1, 0, 3.348496445571],
    [1e-6, 0, 1],
    [0, 10, 0.3531504452944],
  ])('from %d rad with %d rad/s: the measured period is the exact one', (th0, w0, cociente) => {
    // The duration holds several periods even of the slow swing from 3.1 rad, so a period can be
    // measured in the run and set against the formula.
    const { datos } = Mecanica.pendulo({ L: 1, th0, w0, g: G, m: 1, tf: 40 });
    expect(datos.cociente).toBeCloseTo(cociente, 8);
    expect(datos.Tmedido! / datos.T).toBeCloseTo(1, 9);
    expect(datos.deriva).toBeLessThan(1e-10);
  });

  it('one that stands upright has no period; one of 90° pulls at nothing at its highest', () => {
    // Balanced upright at rest it would take forever to fall, hence an infinite period and one
    // notice.
    const arriba = Mecanica.pendulo({ L: 1, th0: PI, g: G, m: 1, tf: 4 });
    expect([arriba.datos.tipo, arriba.datos.T, arriba.avisos.length]).toEqual([
      'separatriz',
      Number.POSITIVE_INFINITY,
      1,
    ]);
    // At 90° the bob is momentarily still and its weight is square to the rod, so nothing pulls
    // along it; the result must be exactly 0.
    expect(Mecanica.pendulo({ L: 1, th0: PI / 2, g: G, m: 1, tf: 4 }).datos.tensionMin).toBe(0);
  });

  it('a double one swings in its modes, and keeps its energy when it tumbles', () => {
    const p = { m1: 1, m2: 2, L1: 1, L2: 0.6, g: G, tf: 20 };
    // Each mode gives a period and a ratio of the second angle to the first.
    const { modos } = Mecanica.pendDoble({ ...p, th1: 1 }).datos;
    for (const { T, forma } of modos) {
      // Started in the shape of one mode, both angles must be back after that mode's period. The
      // swing is kept at 1e-5 because modes hold only for small angles.
      const e = Mecanica.pendDoble({ ...p, th1: 1e-5, th2: 1e-5 * forma }).estado(T);
      expect([e.th! * 1e5, (e.th2! * 1e5) / forma]).toEqual([expect.closeTo(1, 6), expect.closeTo(1, 6)]);
    }
    // Large angles in opposite directions give a tumbling motion without a simple formula, so
    // conserved energy serves as the test.
    const loco = Mecanica.pendDoble({ ...p, th1: 2.5, th2: -2 });
    const E = loco.muestras(500).Em!;
    expect((Math.max(...E) - Math.min(...E)) / loco.datos.E0).toBeLessThan(1e-8);
    // The forces on the lower bob: its weight, and a pull along its own rod.
    const { ax, ay, x, y, x1, y1 } = loco.estado(7.3);
    // Acceleration minus gravity must be parallel to the rod, so their cross product vanishes.
    // This checks the equations of motion themselves, which constant energy alone would not prove.
    expect((ax * (y - y1!) - (ay + G) * (x - x1!)) / G).toBeCloseTo(0, 9);
  });

  it('coupled ones hand over their energy', () => {
    // Only the first one is displaced, so the energy begins there and wanders over through the
    // spring.
    const m = Mecanica.acoplados({ m: 1, L: 1, k: 1, l: 0.5, g: G, tf: 60, th1: 0.02 });
    const { E1, E2 } = m.estado(m.datos.tCambio);
    // E2 is checked to one decimal only, a looser bound than the one for E1, which must have
    // almost vanished.
    expect([E1! / m.datos.E0, E2! / m.datos.E0]).toEqual([expect.closeTo(0, 2), expect.closeTo(1, 1)]);
    // For a swing this small, th and xlin must stay within half a hundredth of the starting 0.02.
    expect(m.estado(30).th! / 0.02).toBeCloseTo(m.estado(30).xlin! / 0.02, 2);
    // Without a spring nothing passes over, so the exchange takes infinitely long.
    expect(Mecanica.acoplados({ m: 1, L: 1, k: 0, l: 1, g: G, tf: 1, th1: 1 }).datos.tCambio).toBe(
      Number.POSITIVE_INFINITY,
    );
  });

  // The number of steps is capped, so a long duration makes them coarser; the energy error that
  // results must reach the user.
  it('a very long run ends in time, and says what it costs', () =>
    expect(Mecanica.pendulo({ L: 1, th0: 1, g: G, m: 1, tf: 1e6 }).avisos[0]).toMatch(/error de energía de \d+ %/));

  it('the modes of a light bob under a heavy one keep their digits', () => {
    // With equal lengths the shapes are ±√((m1 + m2)/m2), about ±1e6. The two rates almost
    // coincide here, so a careless difference between them would lose the digits.
    const [lento, rapido] = Mecanica.pendDoble({ m1: 1e12, m2: 1, L1: 1, L2: 1, g: G, th1: 1, tf: 1e-3 }).datos.modos;
    expect([lento.forma / 1e6, rapido.forma / 1e6]).toEqual([expect.closeTo(1, 9), expect.closeTo(-1, 9)]);
  });
});

describe('waves', () => {
  it('stand still at their nodes', () => {
    // On a string of length 1 with speed 6 the fundamental is 6/2 = 3, and the third harmonic
    // three times that, 9.
    const o = Mecanica.ondaTransversal({ tipo: 'estacionaria', A: 0.1, L: 1, n: 3, v: 6 });
    expect(o).toMatchObject({ f: 9, f1: 3, nodos: [0, 1 / 3, 2 / 3, 1] });
    // The nodes must give zero, not rounding noise; the absolute value only removes the sign of a
    // −0.
    expect(o.nodos.map((x) => Math.abs(o.y(x, 0.37)))).toEqual([0, 0, 0, 0]);
  });

  it('carry their crests and their compressions along', () => {
    // The crests sit where πx = π/2 at first. A quarter of a second at speed 2 moves them 0.5 to
    // the left, from 0.5 to 0.
    const o = Mecanica.ondaTransversal({ A: 0.1, lambda: 2, f: 1, sentido: -1 });
    expect([o.crestas(0, 0, 5), o.crestas(0.25, 0, 5)]).toEqual([
      [0.5, 2.5, 4.5],
      [0, 2, 4],
    ]);
    // At t = 0 the phase is πx, so particles crowd at odd places and thin out at even ones, ends
    // of the range included.
    const s = Mecanica.ondaLongitudinal({ A: 0.1, lambda: 2, f: 1 });
    expect([s.compresiones(0, 0, 5), s.rarefacciones(0, 0, 5)]).toEqual([
      [1, 3, 5],
      [0, 2, 4],
    ]);
    expect(s.dsdx(1, 0)).toBeCloseTo(-0.1 * PI, 12);
  });
});

describe('Doppler', () => {
  it('hears each front when it has come that far, at the frequency at which they arrive', () => {
    // A source slower than sound, one faster than sound that passes by, and a fixed source with a
    // moving observer.
    const casos = [
      { vs: 34, xs0: -60, vo: -20, yo: 7 },
      { vs: -600, xs0: 900, vo: 15, yo: 30 },
      { vs: 0, vo: 200, xs0: 5, yo: 0 },
    ];
    for (const caso of casos) {
      const d = Mecanica.doppler({ c: 340, f: 400, tf: 4, ...caso });
      // One arrival in fifty is enough, and starting at the twentieth avoids the first fronts.
      for (const { te, t } of d.datos.llegadas.filter((_, i) => i % 50 === 20)) {
        // From the source at the moment of emission to the observer at the moment of arrival;
        // sound must cover exactly this in t − te.
        const lejos = hypot(caso.vo * t - caso.xs0 - caso.vs * te, caso.yo);
        expect(340 * (t - te)).toBeCloseTo(lejos, 8);
        // Behind a supersonic source several fronts can be heard at once, so the one under test is
        // picked by its instant of emission.
        const oida = d.oidas(t).find((o) => Math.abs(o.te - te) < 1e-9)!;
        // The same sound a moment later: how much time of the source passes in one of the observer.
        const luego = d.oidas(t + 1e-6).reduce((a, b) => (Math.abs(a.te - te) < Math.abs(b.te - te) ? a : b));
        expect(oida.f / 400).toBeCloseTo((luego.te - oida.te) / 1e-6, 2);
      }
    }
  });

  it('at the source itself nothing changes, and before the first front there is silence', () => {
    // Source and observer default to the same place at rest, where a distance of zero must not
    // spoil the frequency.
    expect(Mecanica.doppler({ c: 340, f: 4, tf: 5 }).estado(1).fo).toBe(4);
    // The first front needs 340/340 = 1 s to arrive, so 0.9 and 1.1 lie on either side of it.
    const lejos = Mecanica.doppler({ c: 340, f: 4, tf: 5, yo: 340 });
    expect([lejos.estado(0.9).fo, lejos.estado(1.1).fo]).toEqual([Number.NaN, 4]);
  });

  it('draws some of many fronts, and may hold which', () => {
    const d = Mecanica.doppler({ c: 340, f: 100, tf: 5 });
    // Fronts 0 to 99 exist by then. At most 40 may be drawn, so one in three is kept: 0, 3, … 99,
    // which are 34.
    expect(d.frentes(0.99, 40)).toMatchObject({ paso: 3, frentes: { length: 34 } });
    // A step that is passed in is held, so the same fronts stay drawn from one instant to the next
    // instead of flickering.
    expect(d.frentes(0.5, 40, 10).frentes.map((x) => x.n)).toEqual([0, 10, 20, 30, 40, 50]);
  });
});

describe('cycloids', () => {
  it('win every race', () => {
    // From an ordinary ramp to an almost flat and an almost vertical one, where formulas for the
    // cycloid lose digits most easily.
    for (const [xB, h] of [
      [3, 1],
      [0.1, 1],
      [1e9, 1],
      [2, 1e6],
    ] as const) {
      const c = Mecanica.braquistocrona({ xB, h, g: G });
      expect(c.orden.map((x) => x.id)).toEqual(['cicloide', 'circulo', 'recta']);
      // Compares a time measured by calculation with the one reported, for the second curve.
      expect(c.curvas[1].Tmedido! / c.curvas[1].T).toBeCloseTo(1, 10);
      for (const { pos, T, rapidez } of c.curvas) {
        // Asked a hair after the arrival, the position must still be the end point and not run
        // past it or become NaN.
        const [x, y] = pos(T * (1 + 1e-9));
        // All curves end at (xB, −h) with the same speed, since without friction only the drop
        // matters.
        expect([x / xB, y / h, rapidez(T) / c.datos.vB]).toEqual([1, -1, 1].map((v) => expect.closeTo(v, 5)));
        // Energy on the way.
        expect(rapidez(T / 3) ** 2 / (-2 * G * pos(T / 3)[1])).toBeCloseTo(1, 6);
      }
    }
  });

  it('bring all balls down at once; a round bowl does not', () => {
    const c = Mecanica.tautocrona({ r: 1, g: G, alturas: [0.5, 1, 2] });
    // Whatever its height, each ball is at the lowest point (πr, −2r) at the common time T.
    for (const b of c.bolas) expect(b.pos(c.T)).toEqual([expect.closeTo(PI, 9), expect.closeTo(-2, 9)]);
    // Heights are counted from the bottom at y = −2, so 0.5 starts at −1.5 and 2 at the cusp, y =
    // 0.
    expect(c.bolas.map((b) => b.pos(0)[1])).toEqual([-1.5, -1, 0].map((y) => expect.closeTo(y, 12)));
    // A quarter of the period of a pendulum as long as the bowl's radius.
    const th0 = Math.acos(1 - 2 / 4);
    // The ball at height 2 in a bowl of radius 4 starts at acos(1 − 2/4) = 60°, so its fall is a
    // quarter of a large swing, not of a tiny one.
    const cuarto = Mecanica.pendulo({ L: 4, th0, g: G, m: 1, tf: 1 }).datos.T / 4;
    expect(c.bolas[2]!.llegaCirculo).toBeCloseTo(cuarto, 12);
  });
});

// Each call is wrapped in a function so that it fails inside the expectation, and the text need
// only be part of the message. Several rows sit just past a limit: 3.2 rad is over π, 1.6 over
// π/2, and 300 s at 1000 Hz make 300001 fronts with the one at t = 0.
it.each<[() => unknown, string]>([
  [() => Mecanica.mru({ x0: 0, v: 1, tf: Number.NaN }), '«duración»'],
  [() => Mecanica.mru({ x0: 0, v: 1, tf: 0 }), 'La duración'],
  [() => Mecanica.tiro({ y0: 0, vx0: 1, vy0: 0, g: G, m: 1 }), 'Empieza en el suelo'],
  [() => Mecanica.oscilador({ m: 1, k: 1, tf: 1 }), 'Está en reposo'],
  [() => Mecanica.pendulo({ L: 1, th0: 3.2, g: G, m: 1, tf: 1 }), 'entre −180° y 180°'],
  [() => Mecanica.acoplados({ m: 1, L: 1, k: 1, l: 1, g: G, tf: 1, th1: 1.6 }), 'entre −90° y 90°'],
  [() => Mecanica.acoplados({ m: 1, L: 1, k: 1, l: 1, g: G, tf: 60, w1: 1e12 }), 'acorta la duración'],
  [() => Mecanica.ondaTransversal({ tipo: 'estacionaria', A: 1, L: 1, n: 2.5, v: 1 }), 'número entero'],
  [() => Mecanica.ondaTransversal({ tipo: 'estacionaria', A: 1, L: 1, n: 1e9, v: 1 }), 'hasta 1000'],
  [() => Mecanica.ondaLongitudinal({ A: 1, lambda: 2, f: 1 }), 'A < λ/2π = 0,318 m'],
  [() => Mecanica.doppler({ c: 340, f: 1000, tf: 300 }), 'Demasiados frentes (300001)'],
  [() => Mecanica.doppler({ c: 340, f: 1, tf: 3, vs: -340 }), 'la barrera del sonido'],
  [() => Mecanica.tautocrona({ r: 1, g: G, alturas: [2.1] }), '2r = 2 m'],
  [() => Mecanica.tautocrona({ r: 1, g: G }), 'entre una y seis'],
])('%s is refused: %s', (f, mensaje) => expect(f).toThrow(mensaje));

describe('numbers', () => {
  it('roots', () => {
    // The cosine changes sign between 1 and 2 but not between 0 and 1, where NaN tells that no
    // root was bracketed.
    expect(Mecanica.raiz(cos, 1, 2)).toBeCloseTo(PI / 2, 15);
    expect(Mecanica.raiz(cos, 0, 1)).toBeNaN();
    expect(Mecanica.raicesCuadratica(1, 2, 1)).toEqual([-1, -1]);
    expect(Mecanica.raicesCuadratica(0, 0, 3)).toEqual([]);
    // The textbook formula would subtract two numbers near 1e8 and lose the small root; dividing c
    // by the large one keeps it.
    expect(Mecanica.raicesCuadratica(1, 1e8, 1)[1]).toBeCloseTo(-1e-8, 20);
  });

  it('the kernels of the air are the same on both sides of their seams', () => {
    // At zero both formulas would be 0/0, so these are the limits.
    expect([phi(0), psi(0)]).toEqual([0.5, 1]);
    // Just below 0.1 the series is used and from 0.1 on the closed form; a jump between them would
    // show here.
    expect(phi(0.1 - 1e-16) / phi(0.1)).toBeCloseTo(1, 13);
    expect(phi(2)).toBeCloseTo((Math.exp(-2) + 1) / 4, 15);
  });
});
