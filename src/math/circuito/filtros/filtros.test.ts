/*
 * Checks the filter functions against results obtained by another route. Transfer functions are
 * compared with the circuit solver, run on the same network drawn as branches between nodes.
 * Cut-offs, peaks and notches are compared with the textbook formulas, and phases and waveforms
 * with their limits or closed solutions. The cases share one set of part values and change only
 * what they need, so a new default there shifts the numbers written into several expectations.
 */
import { describe, expect, test } from 'vitest';
import { type Complejo, entre, modulo, resta } from '../../../core/numerico/complejo';
import { maqueta, type Rama } from '../solucion/maqueta.prueba';
import { resuelve } from '../solucion/resuelve';
import { Filtros as F, type RedFiltro, type ValoresFiltro } from '.';
import { respuesta } from './bode';

/**
 * RC is 1 ms, which puts the RC corner at 159.1549 Hz; R/(2πL) gives 15915 Hz and 1/(2π√(LC))
 * gives 1591.55 Hz.
 */
const v: ValoresFiltro = { R: 1000, L: 0.01, C: 1e-6, K: 1.5 };

describe('transfer functions', () => {
  /** The network as branches between nodes: 1 the source, 2 behind its resistance. */
  function ramas(red: RedFiltro, x: ValoresFiltro, Rs: number, RL: number): [Rama[], salida: number] {
    const lista: Rama[] = [
      ['sV', 0, 1, 1],
      ['R', 1, 2, Rs],
    ];
    // The end of the line so far and the last number handed out are kept apart, because an LC
    // branch uses up a node that the line never stops at.
    let [aqui, nodo] = [2, 2];
    const pon = (que: string, a: number, b: number): void => {
      if (que === 'LC') {
        const medio = ++nodo;
        lista.push(['L', a, medio, x.L!], ['C', medio, b, x.C!]);
      } else lista.push([que as 'R', a, b, x[que as 'R']!]);
    };
    // Walked from input to output, the opposite direction to the ladder calculation under test. A
    // shunt branch leaves the line where it is; a series one moves it on.
    for (const [como, que] of red.ramas!) {
      if (como === 'deriva') pon(que, aqui, 0);
      else {
        const desde = aqui;
        // The far node takes its number before the branch is placed. For a series LC from node 2
        // the line ends at 3 and the joint between coil and capacitor becomes 4.
        aqui = ++nodo;
        pon(que, desde, aqui);
      }
    }
    lista.push(['R', aqui, 0, RL]);
    return [lista, aqui];
  }

  // The output is divided by node 1, ahead of the source resistance, so the drop across that
  // resistance counts as part of the transfer function.
  const porNudos = (lista: Rama[], salida: number, f: number): Complejo => {
    const { m, valores } = maqueta(lista);
    const r = resuelve(m, valores, { modo: 'ca', w: 2 * Math.PI * f, convenio: 'pico' });
    if (!r.ok) throw new Error(r.error);
    return entre(r.V[salida]!, r.V[1]!);
  };

  // Drawn by hand because this network has no list of branches. Node 3 joins the two resistors and
  // has 2C to ground, node 5 joins the two capacitors and has R/2 to ground, and node 4 is the
  // output.
  const DOBLE_T = (Rs: number, RL: number): [Rama[], number] => [
    [
      ['sV', 0, 1, 1],
      ['R', 1, 2, Rs],
      ['R', 2, 3, v.R!],
      ['R', 3, 4, v.R!],
      ['C', 3, 0, 2 * v.C!],
      ['C', 2, 5, v.C!],
      ['C', 5, 4, v.C!],
      ['R', 5, 0, v.R! / 2],
      ['R', 4, 0, RL],
    ],
    4,
  ];

  // The Sallen-Key is left out: it has no branches to draw, and its formula takes no account of
  // source or load.
  test.each(Object.entries(F.REDES).filter(([id]) => id !== 'sallen'))(
    '%s agrees with the solver of drawn circuits',
    (id, red) => {
      // Both are finite and not zero, so the terms for source and load take part in every
      // comparison.
      const [Rs, RL] = [50, 3300];
      const h = F.transferencia(id, { ...v, Rs, RL });
      const [lista, salida] = id === 'twinT' ? DOBLE_T(Rs, RL) : ramas(red, v, Rs, RL);
      for (let k = 0; k < 10; k++) {
        // From about 5 Hz to 158 kHz in half decades. No point falls exactly on a notch, where the
        // relative error would divide by zero.
        const f = 10 ** (0.7 + 0.5 * k);
        const otra = porNudos(lista, salida, f);
        expect(modulo(resta(respuesta(h, f), otra)) / modulo(otra), `${f} Hz`).toBeLessThan(1e-8);
      }
    },
  );

  // An inherited property name such as constructor must not pass for a network. With L and C both
  // 0 only L is reported, since the keys are tried in the order in which the network lists them.
  test.each<[string, ValoresFiltro, string | null]>([
    ['constructor', v, 'Elige una red.'],
    ['rlcBP', { ...v, L: 0, C: 0 }, 'La inductancia L tiene que ser positiva.'],
    ['sallen', { ...v, K: 0.5 }, 'En el Sallen-Key no inversor la ganancia K = 1 + R_b/R_a es como poco 1.'],
    ['rcLP', { ...v, Rs: -1 }, 'La resistencia de la fuente R_s no puede ser negativa (0 = fuente ideal).'],
    ['rcLP', { ...v, RL: 0 }, 'La resistencia de carga R_L tiene que ser positiva (o «sin carga»).'],
    ['rcLP', { ...v, RL: Number.POSITIVE_INFINITY }, null],
  ])('%s %#', (id, valores, error) => expect(F.valida(id, valores)).toBe(error));
});

describe('measures', () => {
  // First-order networks have only fc and the others only f0; either one serves as the centre of
  // the ten decades that are searched.
  const mide = (id: string, valores: ValoresFiltro) => {
    const { fc, f0 } = F.formulas(id, valores);
    return F.medidas(id, F.transferencia(id, valores), fc ?? f0!, valores);
  };

  test('the cut-off is where the formula says, and a load moves it', () => {
    for (const id of ['rcLP', 'rcHP', 'rlLP', 'rlHP']) {
      const m = mide(id, v);
      expect(m.paso, id).toBeCloseTo(0, 9);
      expect(m.cortes.map((f) => f / F.formulas(id, v).fc!)).toEqual([expect.closeTo(1, 9)]);
      expect([m.fPico, m.fMin]).toEqual([null, null]);
    }
    // A load equal to R halves the output, 20·log10(1/2) = −6.02 dB, and the capacitor now sees
    // R/2, which doubles the cut-off to 318.31 Hz.
    const m = mide('rcLP', { ...v, RL: v.R });
    expect(m.paso).toBeCloseTo(-6.0206, 4);
    expect(m.cortes[0]).toBeCloseTo(2 * 159.1549, 3);
  });

  // The search has 200 points per decade, about 1.2 % from one to the next. With R = 0.5 the band
  // has Q = 100/0.5 = 200 and is only 0.5 % wide, so it can lie wholly between two points.
  test('thin bands and notches have both their cut-offs', () => {
    for (const [id, R] of [
      ['rlcBP', 100],
      ['rlcBP', 0.5],
      ['rlcBR', 1],
      ['rlcBR', 0.01],
      ['twinT', 1000],
    ] as const) {
      const con = { ...v, R };
      const { f0, Q } = F.formulas(id, con);
      const { cortes, fPico, fMin, profundidad } = mide(id, con);
      expect((fPico ?? fMin)! / f0!, `${id} ${R}`).toBeCloseTo(1, 7);
      expect(cortes).toHaveLength(2);
      expect((cortes[1]! - cortes[0]!) / (f0! / Q!)).toBeCloseTo(1, 5);
      if (fMin) expect(profundidad).toBe(Number.NEGATIVE_INFINITY);
    }
    // Here Q = 100 and the width is 15.9 Hz; the edges lie at f₀·(√(1 + 1/4Q²) ∓ 1/2Q), not quite
    // symmetrical about 1591.55 Hz.
    expect(mide('rlcBR', { ...v, R: 1 }).cortes.map((f) => Math.round(10 * f) / 10)).toEqual([1583.6, 1599.5]);
  });

  test('a resonance above what passes', () => {
    // Q = 5: the peak is Q/√(1 − 1/4Q²) at f₀·√(1 − 1/2Q²)
    const K = 3 - 1 / 5;
    const m = mide('sallen', { ...v, K });
    expect(m.fPico! / 159.1549).toBeCloseTo(Math.sqrt(1 - 1 / 50), 5);
    expect(F.formulas('sallen', { ...v, K: 3 }).Q).toBeNull();
    // Q = 1/(3 − 1.5) = 0.67 is below 1/√2, so the gain never rises above its value at low
    // frequency.
    expect(mide('sallen', { ...v, K: 1.5 }).fPico).toBeNull();
    // Without any resistance the gain grows without limit at f₀. Below f₀ it stays above the pass
    // level, so the only cut-off is on the far side, at f₀·√(1 + √2).
    const sinPerdidas = mide('lcLP', v);
    expect(sinPerdidas.fPico! / F.formulas('lcLP', v).f0!).toBeCloseTo(1, 6);
    expect(sinPerdidas.cortes).toHaveLength(1);
  });
});

describe('Bode diagram', () => {
  // Gives 2n + 1 points from f/10 to 10f, evenly spaced in the logarithm, with f itself exactly in
  // the middle.
  const alrededor = (f: number, n: number): number[] =>
    Array.from({ length: 2 * n + 1 }, (_, k) => f * 10 ** ((k - n) / n));

  test('a notch jumps by half a turn, whether a sample meets it or not', () => {
    for (const R of [1000, 2200, 4700, 330]) {
      for (const C of [1e-6, 2.2e-9, 4.7e-8]) {
        const f0 = F.formulas('twinT', { R, C }).f0!;
        // The first grid has a sample on the notch; the second is shifted by 0.1 %, far less than
        // its step of 2.3 %, so the notch falls between two samples.
        for (const f of [f0, f0 * 1.001]) {
          const b = F.bode(F.transferencia('twinT', { R, C }), alrededor(f, 100));
          expect(b.saltos, `${R} ${C}`).toHaveLength(1);
          const i = b.saltos[0]!;
          // An entry of saltos is the index just after the jump. The limit is under 180 because
          // the rest of the phase also moves between the two samples.
          expect(Math.abs(b.fase[i]! - b.fase[i - 1]!)).toBeGreaterThan(170);
          expect(b.fase.every(Number.isFinite)).toBe(true);
        }
      }
    }
  });

  test('the phase starts by what lies at frequency 0 and never turns back a whole turn', () => {
    // The points at 1e-3 and 1e9 Hz, added below, lie so far out that the phase has reached its
    // limits. Each factor s in the numerator starts it 90° higher, and the third-order network
    // must end at −270 and not at the equivalent 90.
    const fs = alrededor(1591.5, 400);
    for (const [id, inicio, fin] of [
      ['rcLP', 0, -90],
      ['rcHP', 90, 0],
      ['lcHP', 180, 0],
      ['piLP', 0, -270],
    ] as const) {
      const h = F.transferencia(id, { ...v, Rs: 60, RL: 60 });
      const { fase, saltos } = F.bode(h, [1e-3, ...fs, 1e9]);
      expect([fase[0], fase.at(-1)], id).toEqual([inicio, fin].map((x) => expect.closeTo(x, 0)));
      expect(saltos).toEqual([]);
    }
  });
});

test('a square wave through a low-pass is what its equation gives', () => {
  const h = F.transferencia('rcLP', v);
  const f = 400;
  // With 2001 the sum runs over the odd harmonics up to that order; the few decimals asked for
  // below leave room for those cut off.
  const s = F.senal(h, 'cuadrada', 2, f, 2001);
  // in the steady state the output runs from −x to x in half a period: x = A·tanh(T/4τ)
  const x = 2 * Math.tanh(1 / (4 * f * 1e-3));
  expect(s.salida(0)).toBeCloseTo(-x, 3);
  // A fifth of the period is still inside the first half, where the output climbs from −x towards
  // 2.
  const t = 0.2 / f;
  expect(s.salida(t)).toBeCloseTo(2 - (2 + x) * Math.exp(-t / 1e-3), 4);
  expect(F.senal(h, 'cuadrada', 1, f, 1).entrada(1 / (4 * f))).toBeCloseTo(4 / Math.PI, 12);
  expect(F.senal(h, 'seno', 3, 159.15494309, 5).armonicos).toEqual([
    { k: 1, a: 3, m: expect.closeTo(Math.SQRT1_2, 8), fi: expect.closeTo(-Math.PI / 4, 8) },
  ]);
});
