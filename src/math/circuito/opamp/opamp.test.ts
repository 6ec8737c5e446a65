import { describe, expect, test } from 'vitest';
import { OpAmp as O, type PeticionOpAmp, type PiezasOpAmp } from '.';

const IDEAL = { modo: 'ideal', Vsat: 12 } as const;
const REAL = { modo: 'real', Vsat: 12, GBW: 1e6, SR: 0.5e6 } as const;

const pide = (mas: Partial<PeticionOpAmp>): PeticionOpAmp => ({
  id: 'inversor',
  p: { R1: 1e3, R2: 1e4 },
  op: IDEAL,
  e1: { A: 1, f: 1000 },
  t1: 2e-3,
  ...mas,
});
const pico = (v: Float64Array, desde = 0): number => Math.max(...v.slice(desde).map(Math.abs));
const ultima = (v: Float64Array): number => v.at(-1)!;

test.each<[string, PiezasOpAmp, PeticionOpAmp['op'], string | null]>([
  ['constructor', {}, IDEAL, 'Elige un montaje.'],
  ['inversor', { R1: 0, R2: 1 }, IDEAL, 'R₁ tiene que ser positiva.'],
  ['integrador', { R: 1, C: 1, Rf: 0 }, IDEAL, 'R_f tiene que ser positiva (o «sin R_f»).'],
  ['integrador', { R: 1, C: 1, Rf: Number.POSITIVE_INFINITY }, IDEAL, null],
  ['seguidor', {}, { modo: 'ideal', Vsat: 0 }, 'La tensión de saturación V_sat tiene que ser positiva.'],
  [
    'seguidor',
    {},
    { modo: 'real', Vsat: 1, GBW: 0, SR: 0 },
    'El producto ganancia-ancho de banda (GBW) tiene que ser positivo.',
  ],
  ['seguidor', {}, { modo: 'real', Vsat: 1, GBW: 1, SR: 0 }, 'El slew rate (SR) tiene que ser positivo.'],
])('%s is checked: %#', (id, p, op, error) => {
  expect(O.valida(id, p, op)).toBe(error);
  if (error) expect(() => O.simula(pide({ id, p, op }))).toThrow(error);
});

describe('linear circuits', () => {
  test('the output is what the two golden rules ask for', () => {
    // v₋ = v₊, and no current into the inputs
    const [R1, R2, Rf, v1, v2] = [2200, 4700, 10e3, 0.7, -0.4];
    const casos: [string, number][] = [
      ['seguidor', v1],
      ['inversor', -(v1 / R1) * R2],
      ['noinversor', v1 + (v1 / R1) * R2],
      ['sumador', -(v1 / R1 + v2 / R2) * Rf],
      ['restador', ((v2 * R2) / (R1 + R2)) * (1 + R2 / R1) - (v1 * R2) / R1],
    ];
    for (const [id, vo] of casos) {
      expect(O.salidaIdeal(id, { R1, R2, Rf }, v1, v2), id).toBeCloseTo(vo, 12);
      const s = O.simula(pide({ id, p: { R1, R2, Rf }, e1: { offset: v1 }, e2: { offset: v2 } }));
      expect(ultima(s.vo)).toBeCloseTo(vo, 12);
    }
  });

  test('the supply cuts what passes it', () => {
    const s = O.simula(pide({}));
    expect([pico(s.vo), s.satura]).toEqual([expect.closeTo(10, 3), 0]);
    const cortada = O.simula(pide({ e1: { A: 1.5, f: 1000 } }));
    expect(pico(cortada.vo)).toBe(12);
    // above 12/15 of its amplitude a sine is for 2·acos(0.8)/π of the time
    expect(cortada.satura).toBeCloseTo((2 * Math.acos(0.8)) / Math.PI, 3);
    expect([ultima(s.t), s.t[0]]).toEqual([2e-3, 0]);
  });

  test('a real one falls 3 dB at its bandwidth, and a large signal becomes a ramp', () => {
    const p = { R1: 1e3, R2: 1e3 };
    const f = 500e3;
    const s = O.simula(pide({ p, op: { ...REAL, SR: 1e9 }, e1: { A: 1, f }, t1: 10 / f }));
    expect([s.ruido, s.fc, s.slew]).toEqual([2, f, 0]);
    expect(pico(s.vo, 600)).toBeCloseTo(Math.SQRT1_2, 3);
    expect(O.anchoPotencia(0.5e6, 10)).toBeCloseTo(7957.7, 1);
    const lenta = O.simula(
      pide({ id: 'seguidor', p: {}, op: REAL, e1: { forma: 'cuadrada', A: 5, f: 1e3 }, t1: 4e-6 }),
    );
    expect(ultima(lenta.vo)).toBeCloseTo(2, 6);
    expect(lenta.slew).toBe(1);
  });
});

describe('circuits with a capacitor', () => {
  test('an integrator gives the area, and with R_f stays a slow amplifier, however small R_f is', () => {
    const p = { R: 1e4, C: 1e-7 };
    const s = O.simula(pide({ id: 'integrador', p, e1: { forma: 'cuadrada', A: 1, f: 500 }, t1: 1e-3 }));
    expect(ultima(s.vo)).toBeCloseTo(-1, 9);
    const f = 1;
    const conRf = O.simula(pide({ id: 'integrador', p: { ...p, Rf: 1e3 }, e1: { A: 1, f }, t1: 5 }));
    expect(pico(conRf.vo)).toBeCloseTo(0.1, 6);
    const media = O.simula(pide({ id: 'integrador', p: { ...p, Rf: 1e5 }, e1: { A: 1, f: 50 }, t1: 0.2 }));
    expect(pico(media.vo, 900)).toBeCloseTo(10 / Math.hypot(1, 2 * Math.PI * 50 * 0.01), 2);
  });

  test('a differentiator gives the slope', () => {
    const p = { R: 1e4, C: 1e-7, Rs: 10 };
    const s = O.simula(pide({ id: 'derivador', p, e1: { forma: 'triangular', A: 1, f: 50 }, t1: 0.04 }));
    expect(pico(s.vo)).toBeCloseTo(0.2, 6);
    const f = 3e4;
    const cerca = O.simula(pide({ id: 'derivador', p, e1: { A: 0.01, f }, t1: 20 / f }));
    const w = 2 * Math.PI * f;
    expect(pico(cerca.vo, 600) / ((0.01 * w * 1e-3) / Math.hypot(1, w * 1e-6))).toBeCloseTo(1, 3);
  });
});

describe('circuits with two states', () => {
  test('a trigger turns over only beyond its thresholds', () => {
    const p = { R1: 1e3, R2: 1e4 };
    const { alto, bajo, ancho } = O.umbrales(p, 12, 0);
    expect([alto, bajo, ancho]).toEqual([12 / 11, -12 / 11, 24 / 11].map((x) => expect.closeTo(x, 12)));
    for (const op of [IDEAL, { ...REAL, SR: 1e8 }]) {
      const vueltas = (A: number): number => {
        const { vo } = O.simula(pide({ id: 'schmitt', p, op, e1: { A, f: 1000 }, t1: 3e-3 }));
        return vo.slice(1).filter((v, k) => Math.sign(v) !== Math.sign(vo[k]!)).length;
      };
      expect([vueltas(1), vueltas(3)]).toEqual([0, 5]);
    }
  });

  test('a comparator jumps, or climbs as fast as it can', () => {
    const s = O.simula(pide({ id: 'comparador', p: {} }));
    expect([s.vo[0], s.vo[1], s.satura]).toEqual([-12, 12, 0]);
    const real = O.simula(pide({ id: 'comparador', p: {}, op: REAL, t1: 24e-6 }));
    expect(ultima(real.vo)).toBeCloseTo(0, 6);
  });
});

test('the generator starts each period at 0, or high', () => {
  const g = O.generador({ forma: 'triangular', A: 2, f: 1, offset: 1 });
  expect([0, 0.25, 0.5, 0.75, 1].map(g)).toEqual([1, 3, 1, -1, 1]);
  const c = O.generador({ forma: 'cuadrada', A: 2, f: 1 });
  expect([0, 0.49, 0.5, 1].map(c)).toEqual([2, 2, -2, 2]);
  expect(O.generador({ A: 3, f: 0, offset: 0.5 })(9)).toBe(0.5);
});
