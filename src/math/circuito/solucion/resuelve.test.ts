/*
 * Runs small circuits, written as lists of branches, through maqueta and resuelve and checks the
 * answers against values worked out by hand. Parts are called p1, p2 and so on in the order of the
 * list, and those names index the results. The first group expects solutions; the second expects a
 * refusal, with its explanation and the parts to point at.
 */
import { describe, expect, test } from 'vitest';
import type { ResultadoCircuito } from '../comun/tipos';
import { maqueta, type Rama } from './maqueta.prueba';
import { resuelve } from './resuelve';

/**
 * The value of w picks the analysis: null means direct current, while 0 still means alternating,
 * which is how the missing-frequency error is reached.
 */
const resuelto = (ramas: Rama[], w: number | null = null, convenio: 'pico' | 'eficaz' = 'pico'): ResultadoCircuito => {
  const { m, valores } = maqueta(ramas);
  return resuelve(m, valores, { modo: w === null ? 'cc' : 'ca', w, convenio });
};
const bueno = (...que: Parameters<typeof resuelto>) => {
  const r = resuelto(...que);
  if (!r.ok) throw new Error(r.error);
  return r;
};
const re = (x: number) => ({ re: x, im: 0 });

describe('textbook circuits', () => {
  // Currents and voltages are taken from a to b. The source runs from 0 to 1 with its + at 1, so
  // its voltage is 0 − 10 = −10 V; with 10/2000 = 5 mA its power is −0.05 W, negative because it
  // delivers.
  test('a divider: signs of currents, voltages and powers', () => {
    const r = bueno([
      ['V', 0, 1, 10],
      ['R', 1, 2, 1000],
      ['R', 2, 0, 1000],
    ]);
    expect(r.V).toEqual({ 0: re(0), 1: re(10), 2: re(5) });
    expect(r.I.p3).toEqual(re(0.005));
    expect(r.Vp.p1).toEqual(re(-10));
    expect(r.S.p1!.re).toBeCloseTo(-0.05, 15);
  });

  // At ω = 1000 the capacitor is −1000j Ω, so the total is 1100 − 1000j, of modulus 1486.6:
  // 10/1486.6 = 6.727 mA, leading by atan(1000/1100) = 42.27°. Peak values halve the power and
  // effective ones do not, hence the factor 2.
  test('a series circuit of alternating current, with its power in both conventions', () => {
    const ramas: Rama[] = [
      ['sV', 0, 1, 10],
      ['R', 1, 2, 1000],
      ['C', 2, 3, 1e-6],
      ['Z', 3, 0, 100],
    ];
    const { I, S } = bueno(ramas, 1000);
    expect(Math.hypot(I.p2!.re, I.p2!.im)).toBeCloseTo(6.727e-3, 6);
    expect((Math.atan2(I.p4!.im, I.p4!.re) * 180) / Math.PI).toBeCloseTo(42.27, 2);
    expect(S.p2!.im).toBe(0);
    expect(S.p3!.re).toBe(0);
    expect(bueno(ramas, 1000, 'eficaz').S.p2!.re).toBeCloseTo(2 * S.p2!.re, 15);
  });

  // One ampere through 2 Ω makes p2 a control of 2 V and 1 A. With gain 3, the voltage sources set
  // node 2 to 3·2 = 6 V and 3·1 = 3 V; the current sources push 6 A and 3 A through 10 Ω, giving
  // 60 V and 30 V.
  test('dependent sources follow the voltage V(a) − V(b) and the current from a to b', () => {
    const manda = (tipo: Rama[0], g: number): number => {
      const r = bueno([
        ['I', 0, 1, 1],
        ['R', 1, 0, 2],
        [tipo, 0, 2, g, { control: 'p2' }],
        ['R', 2, 0, 10],
      ]);
      return r.V[2]!.re;
    };
    expect([manda('VCVS', 3), manda('VCCS', 3), manda('CCVS', 3), manda('CCCS', 3)]).toEqual([6, 60, 3, 30]);
  });

  // The capacitor passes no direct current, so node 2 stays at 10 V. The closed switch and the
  // ammeter lead 10 V to 5 Ω, which is 2 A; «Cerrado » also shows that capitals and outer spaces
  // do not matter. The last source is controlled by the current of the voltmeter, which has no
  // unknown in the equations and counts as zero.
  test('meters, switches, and what conducts nothing', () => {
    const r = bueno([
      ['V', 0, 1, 10],
      ['R', 1, 2, 100],
      ['C', 2, 0, 1e-6],
      ['Vm', 2, 0],
      ['SW', 1, 3, null, { valor: 'Cerrado ' }],
      ['A', 3, 4],
      ['R', 4, 0, 5],
      ['SW', 1, 0, null, { valor: 'abierto' }],
      ['CCVS', 0, 5, 3, { control: 'p4' }],
      ['R', 5, 0, 1],
    ]);
    expect([r.I.p3, r.Vp.p3, r.Vp.p4]).toEqual([re(0), re(10), re(10)]);
    expect([r.I.p6, r.Vp.p5, r.I.p8, r.S.p8, r.Vp.p8]).toEqual([re(2), re(0), re(0), re(0), re(10)]);
    expect(r.V[5]).toEqual(re(0));
  });

  // Both arms divide in the same ratio, so p6 sees no voltage. Factors such as 1.1 make the
  // products inexact, and the exact comparison with zero holds only because resuelve clears what
  // lies within its rounding bound.
  test('a balanced bridge carries exactly nothing', () => {
    for (const [a, b, k] of [
      [3, 7, 1.1],
      [330, 470, 10],
      [0.1, 1e6, 3],
      [1e-3, 12, 0.7],
    ] as const) {
      const r = bueno([
        ['V', 0, 3, 10],
        ['R', 3, 1, a],
        ['R', 1, 0, b],
        ['R', 3, 2, a * k],
        ['R', 2, 0, b * k],
        ['R', 1, 2, 50],
      ]);
      expect(r.I.p6).toEqual(re(0));
    }
  });
});

const ARRIBA: Rama = ['V', 0, 1, 10];
const suelto = { rotulo: '' };

describe('a circuit without solution says why, at its parts', () => {
  // Each row gives a fragment of the message, the branches, the parts to mark and perhaps ω. In
  // the resonance ωL = 10⁶·10⁻³ and 1/(ωC) = 1/(10⁶·10⁻⁹) are both 1000 Ω and cancel. In the last
  // row the source draws 0.5·V(p2), exactly what the 2 Ω resistor brings, so node 2 is left
  // without an equation of its own.
  test.each<[string, Rama[], string[], (number | null)?]>([
    [
      'La pila V₁ queda en cortocircuito por la pieza A₂ (amperímetro), ya que un amperímetro ideal es un cable: una fuente de tensión ideal',
      [ARRIBA, ['A', 1, 0]],
      ['p1', 'p2'],
    ],
    [
      'Las fuentes de tensión V₁ y V₂ forman un lazo sin ninguna resistencia: la ley',
      [ARRIBA, ['V', 0, 1, 5]],
      ['p1', 'p2'],
    ],
    [
      'Las piezas A₂ y SW₃ forman un lazo cerrado sin ninguna resistencia, ya que',
      [ARRIBA, ['A', 1, 2], ['SW', 1, 2, null, { valor: 'cerrado' }], ['R', 2, 0, 1]],
      ['p2', 'p3'],
    ],
    [
      'La parte de los nodos 2 y 3 solo está unida al resto por la pieza C₂ (condensador) y la pieza C₄ (condensador), ya que en continua un condensador no deja pasar corriente: no tiene ningún camino a tierra y sus tensiones no están definidas. En continua eso',
      [ARRIBA, ['C', 1, 2, 1], ['R', 2, 3, 1], ['C', 3, 0, 1]],
      ['p2', 'p4'],
    ],
    ['La fuente de corriente I₁ es el único camino entre el nodo 1 y el resto', [['I', 0, 1, 1]], ['p1']],
    ['Hay una parte del circuito sin tierra y sin unir al resto: la resistencia R₂', [ARRIBA, ['R', 2, 3, 1]], ['p2']],
    [
      'La fuente de tensión sV₁ es alterna, y el análisis está en continua',
      [
        ['sV', 0, 1, 1],
        ['R', 1, 0, 1],
      ],
      ['p1'],
    ],
    ['La impedancia Z₂ vale un número complejo', [ARRIBA, ['Z', 1, 0, { re: 3, im: 4, papel: 'Z' }]], ['p2']],
    ['La bobina L₂ está dada en ohmios', [ARRIBA, ['L', 1, 0, { re: 3, im: 0, papel: 'Z' }]], ['p2']],
    ['La resistencia sin nombre no tiene un valor', [ARRIBA, ['R', 1, 0, null, suelto]], ['p2']],
    ['La pieza SW₂ (interruptor) no dice si está', [ARRIBA, ['SW', 1, 0, null, { valor: 'on' }]], ['p2']],
    ['En alterna hace falta la frecuencia', [ARRIBA, ['R', 1, 0, 1]], [], 0],
    [
      'Las impedancias de la bobina L₂ y la pieza C₃ (condensador) se anulan entre sí: es una resonancia',
      [ARRIBA, ['L', 1, 2, 1e-3], ['C', 2, 0, 1e-9], ['R', 1, 0, 5]],
      ['p2', 'p3'],
      1e6,
    ],
    ['la fuente dependiente VCCS₃ anula', [ARRIBA, ['R', 1, 2, 2], ['VCCS', 2, 0, 0.5, { control: 'p2' }]], ['p3']],
  ])('%s', (error, ramas, donde, w = null) => {
    const r = resuelto(ramas, w);
    expect(r).toMatchObject({ ok: false, donde });
    expect(r.ok || r.error).toContain(error);
  });
});
