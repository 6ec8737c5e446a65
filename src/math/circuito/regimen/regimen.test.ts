/*
 * Checks the closed formulas for direct and alternating current against two independent
 * references: a numerical integration of the circuit equations and the solver of drawn circuits.
 * Limiting cases without a reference, such as no resistance, no frequency or exact resonance, are
 * compared with values known beforehand. Both groups share one coil and one capacitor, so their
 * natural frequency of about 1592 Hz and their critical resistance run through most of the
 * numbers.
 */
import { describe, expect, test } from 'vitest';
import { modulo } from '../../../core/numerico/complejo';
import { maqueta, type Rama } from '../solucion/maqueta.prueba';
import { resuelve } from '../solucion/resuelve';
import { Circuitos as C, type Regimen, type SerieAC } from '.';
import { parametros } from './regimen';

/** The equations of the circuit, step by step. */
function porPasos(R: number, L: number, c: number, V: (t: number) => number, q0: number, i0: number, tf: number) {
  // The state is charge and current. What the source has left after resistor and capacitor drives
  // the coil, so L must not be 0.
  const f = (t: number, [q, i]: [number, number]): [number, number] => [i, (V(t) - R * i - q / c) / L];
  // With tf = 5e-4 a step is 25 ns. The fastest rate tried there, about 99000 per second at 5·Rc,
  // then changes by only 0.0025 a step, which keeps the integration stable.
  const n = 20_000;
  const h = tf / n;
  let y: [number, number] = [q0, i0];
  // Starts from the y of the current step, so y may be replaced only once all four slopes are
  // known.
  const mas = (a: [number, number], k: number): [number, number] => [y[0] + k * a[0], y[1] + k * a[1]];
  for (let j = 0; j < n; j++) {
    const t = j * h;
    const k1 = f(t, y);
    const k2 = f(t + h / 2, mas(k1, h / 2));
    const k3 = f(t + h / 2, mas(k2, h / 2));
    const k4 = f(t + h, mas(k3, h));
    // Classic fourth-order Runge-Kutta: the two slopes at mid-step count double.
    y = [0, 1].map((s) => y[s]! + (h * (k1[s]! + 2 * k2[s]! + 2 * k3[s]! + k4[s]!)) / 6) as [number, number];
  }
  return { q: y[0], i: y[1] };
}

/**
 * An absolute tolerance, usable inside toEqual and toMatchObject.
 */
const cerca = (x: number) => expect.closeTo(x, 12);

const L = 0.01;
const cap = 1e-6;
/**
 * 200 Ω: there R/(2L) and 1/√(LC) are both 10⁴ per second.
 */
const Rc = 2 * Math.sqrt(L / cap);

describe('direct current', () => {
  test.each<[Regimen['tipo'], number]>([
    ['libre', 0],
    ['sub', 20],
    ['critico', Rc],
    ['sobre', 5 * Rc],
  ])('%s follows the equations of the circuit', (tipo, R) => {
    // Less than one natural period (0.63 ms), so the transient is still well alive when compared.
    const tf = 5e-4;
    const r = C.rlcDC(R, L, cap, 10, 3e-6, -0.02, tf);
    const otra = porPasos(R, L, cap, () => 10, 3e-6, -0.02, tf);
    expect(r.p.tipo).toBe(tipo);
    // Compared as a ratio because charges are around 1e-5 C, where an absolute tolerance of eight
    // decimals would say little.
    expect(r.q / otra.q).toBeCloseTo(1, 8);
    expect(r.i / otra.i).toBeCloseTo(1, 8);
    expect(r.VR + r.VL + r.VC).toBeCloseTo(10, 10);
  });

  test('the critical resistance is known by its twelve digits, not by six', () => {
    for (const [l, c] of [
      [0.47, 1e-4],
      [3.3e-3, 2.2e-7],
      [1, 1],
      [1e-6, 4.7e-11],
    ] as const) {
      // Rounding to twelve digits moves the value by at most 5e-12 of itself, far inside the 1e-9
      // that counts as critical; a shift of 2e-6 lies far outside.
      const critica = 2 * Math.sqrt(l / c);
      expect(parametros(Number(critica.toPrecision(12)), l, c).tipo).toBe('critico');
      expect(parametros(critica * (1 + 2e-6), l, c).tipo).toBe('sobre');
      expect(parametros(critica * (1 - 2e-6), l, c).tipo).toBe('sub');
    }
  });

  test('nothing overflows long after the start, and what is at rest stays there', () => {
    // Here α is 5e8 per second: after 1 s the plain product would be 0 times infinity, which is
    // NaN.
    const { E, F } = C.modos(parametros(1e6, 1e-3, 1e-6), 1);
    expect([Number.isFinite(E), Number.isFinite(F)]).toEqual([true, true]);
    // The capacitor starts with its final charge C·V and no current, so there is no transient to
    // add.
    expect(C.rlcDC(50, L, cap, 10, 10 * cap, 0, 0.3)).toMatchObject({
      i: cerca(0),
      VC: cerca(10),
      Wf: cerca(0),
      WR: cerca(0),
    });
  });

  test('half of what charges a capacitor becomes heat, whatever the resistance', () => {
    for (const R of [1, 1e6]) {
      // After 60 time constants e⁻⁶⁰ is left, nothing at this precision. Dividing by C·V² turns
      // the energies into 0.5 stored, 0.5 as heat and 1 given.
      const r = C.rcDC(R, cap, 10, 0, 60 * R * cap);
      expect([r.UC, r.WR, r.Wf].map((x) => x / (cap * 100))).toEqual([0.5, 0.5, 1].map(cerca));
    }
  });

  test('a coil: current, charge and energy, also without resistance', () => {
    // The time is exactly one time constant, L/R = 5 ms, hence the e⁻¹.
    const r = C.rlDC(100, 0.5, 10, 0, 0.005);
    expect(r.i).toBeCloseTo(0.1 * (1 - Math.exp(-1)), 12);
    expect(r.q).toBeCloseTo(0.1 * 0.005 * Math.exp(-1), 12);
    // A tiny resistance takes the general formula and 0 takes its own branch; the two must join
    // smoothly.
    const casi = C.rlDC(1e-5, 0.5, 10, 0.2, 0.005);
    const sin = C.rlDC(0, 0.5, 10, 0.2, 0.005);
    expect([sin.i / casi.i, sin.q / casi.q, sin.WR]).toEqual([1, 1, 0].map((x) => expect.closeTo(x, 6)));
  });

  test('how long a transient is worth showing', () => {
    expect(C.ventana('rc', 1000, 0, 1e-6).t).toBeCloseTo(0.007, 12);
    const T = 2 * Math.PI * Math.sqrt(L * cap);
    expect(C.ventana('rlc', 0, L, cap)).toEqual({ t: expect.closeTo(6 * T, 12), completa: false });
    // At 0.1 Ω α is 5, so dying out would take 7/5 = 1.4 s; the limit of twelve oscillations,
    // about 7.5 ms, wins and the transient is not complete.
    expect(C.ventana('rlc', 0.1, L, cap)).toEqual({ t: expect.closeTo(12 * T, 8), completa: false });
    for (const R of [30, Rc, 9 * Rc]) {
      const { t, completa } = C.ventana('rlc', R, L, cap);
      expect(completa).toBe(true);
      // The critical case sets the bound: after nine time constants (1 + 9)·e⁻⁹ is left, about
      // 0.012 V of 10 V.
      expect(Math.abs(C.rlcDC(R, L, cap, 10, 0, 0, t).VC - 10)).toBeLessThan(0.015);
    }
  });
});

describe('alternating current', () => {
  const porNudos = (ramas: Rama[], f: number) => {
    const { m, valores } = maqueta(ramas);
    // Peak values are asked for because the closed formulas take V0 as an amplitude. Results are
    // read as p1, p2 and so on, in the order of the branches.
    const r = resuelve(m, valores, { modo: 'ca', w: 2 * Math.PI * f, convenio: 'pico' });
    if (!r.ok) throw new Error(r.error);
    return r;
  };
  // From about 3 Hz to 100 kHz, on both sides of the resonance.
  const FRECUENCIAS = Array.from({ length: 10 }, (_, k) => 10 ** (0.5 + 0.5 * k));

  test('series and parallel circuits agree with the solver of drawn ones', () => {
    for (const f of FRECUENCIAS) {
      const s = C.serieAC(33, L, cap, 10, f);
      const r = porNudos(
        [
          ['sV', 0, 1, 10],
          ['R', 1, 2, 33],
          ['L', 2, 3, L],
          ['C', 3, 0, cap],
        ],
        f,
      );
      expect(modulo(r.I.p2!) / s.I0!).toBeCloseTo(1, 9);
      expect(modulo(r.Vp.p4!) / s.VC0!).toBeCloseTo(1, 9);
      // Only the resistor uses active power, so its share equals that of the whole circuit.
      expect(r.S.p2!.re / s.P!).toBeCloseTo(1, 9);
      const p = C.paraleloAC(500, L, cap, 10, f, 8);
      // The coil's own 8 Ω is drawn as a separate resistor in series with it, through node 2.
      const q = porNudos(
        [
          ['sV', 0, 1, 10],
          ['R', 1, 0, 500],
          ['L', 1, 2, L],
          ['R', 2, 0, 8],
          ['C', 1, 0, cap],
        ],
        f,
      );
      expect(modulo(q.I.p1!) / p.I0!).toBeCloseTo(1, 9);
      // The branches come as R, L, C; p4 is skipped because it carries the same current as p3.
      expect(p.ramas.map((b, k) => b.I0! / modulo(q.I[['p2', 'p3', 'p5'][k]!]!))).toEqual(
        [1, 1, 1].map((x) => expect.closeTo(x, 9)),
      );
      expect(p.ramas[1]!.fase).toBeCloseTo(Math.atan2(q.I.p3!.im, q.I.p3!.re), 9);
    }
  });

  test('resonances without loss are told as such for usual parts, also when typed with twelve digits', () => {
    for (const l of [0.47, 1e-3, 2.2e-3, 0.1, 3.3e-6]) {
      for (const c of [1e-4, 1e-6, 2.2e-7, 4.7e-9, 6.8e-5]) {
        // Twelve digits leave a small remainder of reactance, which has to count as none; 0.01 %
        // off resonance must already be an ordinary case.
        const f = Number((1 / (2 * Math.PI * Math.sqrt(l * c))).toPrecision(12));
        expect(C.serieAC(0, l, c, 10, f)).toMatchObject({ caso: 'corto', I0: null });
        expect(C.paraleloAC(0, l, c, 10, f)).toMatchObject({ caso: 'abierto', Z: null, I0: 0 });
        expect(C.serieAC(0, l, c, 10, f * 1.0001).caso).toBeNull();
      }
    }
  });

  test('without frequency: a capacitor opens, an ideal coil is a wire', () => {
    expect(C.serieAC(5, 1, 1e-6, 10, 0)).toMatchObject({ caso: 'abierto', phi: -Math.PI / 2, VC0: 10, XC: null });
    expect(C.paraleloAC(5, 1, 1e-6, 10, 0)).toMatchObject({ caso: 'corto', Z: 0, I0: null });
    // 10 V across 5 Ω gives 2 A, the coil without resistance has no finite current, and the
    // capacitor carries none.
    expect(C.paraleloAC(5, 1, 1e-6, 10, 0).ramas.map((r) => r.I0)).toEqual([2, null, 0]);
    // 1/(LC) is 1e6 but (RL/L)² is 4e6, so the squared resonance frequency comes out negative.
    expect(C.paraleloAC(1e3, 0.01, 1e-4, 10, 50, 20)).toMatchObject({ sinResonancia: true, fr: null });
    expect(C.serieAC(5, 0, null, 10, 50)).toMatchObject({ I0: 2, C: null, p: null, VC0: 0 });
  });

  test('a circuit switched on starts from nothing and follows its equations', () => {
    const s: SerieAC = C.serieAC(40, L, cap, 10, 900);
    const inicio = C.serieInstante(s, 0, true);
    expect([inicio.q, inicio.i]).toEqual([expect.closeTo(0, 15), expect.closeTo(0, 15)]);
    // With α = 2000 about 3 % of the transient's envelope is still there, so the comparison covers
    // it too.
    const t = 1.7e-3;
    const otra = porPasos(40, L, cap, (x) => 10 * Math.sin(s.w * x), 0, 0, t);
    const r = C.serieInstante(s, t, true);
    expect([r.q! / otra.q, r.i! / otra.i]).toEqual([expect.closeTo(1, 7), expect.closeTo(1, 7)]);
    expect(r.VR! + r.VL! + r.VC!).toBeCloseTo(r.v, 9);
    // By 0.1 s the transient has shrunk by e⁻²⁰⁰, and both ways of counting must give the same
    // current.
    const tarde = [true, false].map((arranque) => C.serieInstante(s, 0.1, arranque).i!);
    expect(tarde[0]).toBeCloseTo(tarde[1]!, 12);
  });
});
