import { describe, expect, test } from 'vitest';
import { Gases as G, type Molecula } from '.';

const cerca = (x: number) => expect.closeTo(x, 9);
const atm = 101_325;

describe('laws', () => {
  test('the four quantities of a gas follow from one another', () => {
    const gas = { n: 2, T: 300, V: 0.05, P: (2 * G.R * 300) / 0.05 };
    for (const k of ['P', 'V', 'T', 'n'] as const) {
      expect(G.ideal(k, { ...gas, [k]: undefined }) / gas[k]).toBeCloseTo(1, 12);
    }
    expect(G.ideal('P', { n: 1, T: 273.15, V: 0.022413969 }) / atm).toBeCloseTo(1, 6);
    expect(G.moles(gas.P, gas.V, gas.T)).toBeCloseTo(2, 12);
  });

  test.each<[string, object, { P: number; V: number; T: number }]>([
    ['boyle', { V: 5 }, { P: 2, V: 5, T: 300 }],
    ['charles', { T: 600 }, { P: 1, V: 20, T: 600 }],
    ['gay', { T: 600 }, { P: 2, V: 10, T: 600 }],
    ['general', { V: 5, T: 600 }, { P: 4, V: 5, T: 600 }],
  ])('%s', (ley, libre, fin) => expect(G.aplica(ley, { P: 1, V: 10, T: 300 }, libre)).toEqual(fin));

  test.each<[() => unknown, string]>([
    [() => G.aplica('charles', { P: 1, V: 1, T: 300 }, {}), 'Falta la temperatura final.'],
    [() => G.aplica('boyle', { P: 1, V: 1, T: 300 }, { V: null }), 'Falta el volumen final.'],
    [() => G.aplica('boyle', { P: 1, V: 1, T: 300 }, { V: 0 }), 'El volumen final tiene que ser positivo.'],
    [() => G.aplica('boyle', { P: 1, V: 1, T: 300 }, { V: 1e-320 }), 'No cabe la presión final'],
    [() => G.aplica('boyle', { P: -1, V: 1, T: 300 }, { V: 1 }), 'La presión inicial tiene que ser positiva'],
    [() => G.aplica('constructor', { P: 1, V: 1, T: 300 }, {}), 'No conozco la ley «constructor».'],
    [() => G.ideal('P', { n: 1, T: 0, V: 1 }), '0 K son −273,15 °C'],
    [() => G.ideal('P', { n: 1, T: 300 }), 'Falta el volumen.'],
    [() => G.ideal('x', {}), 'No sé despejar «x»: elige P, V, T o n.'],
  ])('refused: %#', (que, mensaje) => expect(que).toThrow(mensaje));

  test('units', () => {
    expect([G.aPa(760, 'mmHg') / atm, G.aPa(760, 'torr') / atm, G.aPa(14.695948775, 'psi') / atm]).toEqual(
      [1, 1, 1].map((x) => expect.closeTo(x, 6)),
    );
    for (const u of Object.keys(G.PRESION)) expect(G.dePa(G.aPa(3, u), u)).toBeCloseTo(3, 12);
    for (const u of Object.keys(G.VOLUMEN)) expect(G.deM3(G.aM3(3, u), u)).toBeCloseTo(3, 12);
    expect([G.aK(20, 'C'), G.aK(212, 'F'), G.deK(373.15, 'F'), G.deK(300, 'K')]).toEqual(
      [293.15, 373.15, 212, 300].map(cerca),
    );
  });

  test('the line through measurements', () => {
    expect(G.regresion([1, 2, 3], [2, 4, 6])).toEqual({ m: 2, b: 0, r2: 1, n: 3 });
    expect(G.regresion([1, 2, 3], [5, 5, 5])).toMatchObject({ m: 0, r2: 1 });
    expect([G.regresion([1], [2]), G.regresion([300, 26.85 + 273.15], [1, 2])]).toEqual([null, null]);
  });
});

describe('molecules', () => {
  test('they are as fast as in a gas, and the same for the same seed', () => {
    const ms = G.iniciaMoleculas(20_000, 1.5);
    expect(ms.slice(0, 50)).toEqual(G.iniciaMoleculas(50, 1.5));
    const v2 = ms.map((m) => m.vx ** 2 + m.vy ** 2);
    expect(v2.reduce((s, x) => s + x, 0) / v2.length).toBeCloseTo(1, 1);
    expect(Math.max(...v2)).toBeLessThanOrEqual(2.6 ** 2 + 1e-9);
    // half of them are slower than √ln 2
    expect(v2.filter((x) => x < Math.LN2).length / v2.length).toBeCloseTo(0.5, 1);
  });

  test('half the room, or four times the temperature: twice the hits, as the pressure law says', () => {
    const golpes = (h: number, escala: number): number => {
      const ms = G.iniciaMoleculas(300, h, 3, 0.001);
      let n = 0;
      for (let k = 0; k < 6000; k++) n += G.pasoMoleculas(ms, 0.01, h, escala, 0.001);
      return n;
    };
    const base = golpes(1, 0.5);
    expect(golpes(0.5, 0.5) / base).toBeCloseTo(2, 1);
    expect(golpes(1, 1) / base).toBeCloseTo(2, 1);
  });

  test('nobody is ever outside, whatever the piston does', () => {
    const ms = G.iniciaMoleculas(300, 2);
    for (const [dt, h] of [
      [0.02, 2],
      [0.02, 0.4],
      [9, 0.4],
      [0.02, 0.01],
      [0.02, 1],
    ] as const) {
      G.pasoMoleculas(ms, dt, h, 1);
      const techo = Math.max(0.025, h - 0.025);
      expect(ms.every((m) => m.x >= 0.025 && m.x <= 0.975 && m.y >= 0.025 && m.y <= techo)).toBe(true);
    }
    const una = (vy: number): Molecula => ({ x: 0.5, y: 0.9, vx: 0, vy });
    const [sube, baja] = [una(1), una(-0.01)];
    expect([G.pasoMoleculas([sube], 0.1, 1, 1), sube.vy, G.pasoMoleculas([baja], 0.1, 0.5, 1), baja.vy]).toEqual([
      1, -1, 0, -0.01,
    ]);
  });

  test('colours of temperatures', () => {
    expect([100, 300, 525, 2000].map(G.colorTermico)).toEqual([
      'rgb(59, 130, 246)',
      'rgb(103, 112, 246)',
      'rgb(168, 85, 247)',
      'rgb(249, 115, 22)',
    ]);
  });
});
