/*
 * Exercises the financial functions through the one object that gathers them, from rounding and
 * texts to interest, equivalent rates, repayment tables and internal rates of return. Rates go in
 * as fractions, except in the percentage warning, which takes the number as typed. Rounded amounts
 * are compared exactly, while most results of powers, logarithms or root searches get a tolerance.
 */
import { expect, test } from 'vitest';
import { Financiera as F } from '.';

test('money is rounded half away from zero, whatever its binary form', () => {
  // In binary 1.005 · 100 falls just under 100.5, so plain rounding would give 1.00; cutting to
  // fifteen digits first restores the half. `toBe` tells −0 from 0, so the −0.001 case also
  // demands that no negative zero comes out.
  const casos: [number, number, number][] = [
    [1.005, 2, 1.01],
    [0.005, 2, 0.01],
    [-0.005, 2, -0.01],
    [2.675, 2, 2.68],
    [2.5, 0, 3],
    [-2.5, 0, -3],
    [12345678901.23, 2, 12345678901.23],
    [-0.001, 2, 0],
    [Number.NaN, 2, Number.NaN],
    [null as never, 2, null as never],
  ];
  for (const [x, d, r] of casos) expect(F.redondea(x, d), String(x)).toBe(r);
  // Four whole digits stay together and five are grouped with a narrow no-break space.
  expect([F.moneda(1150), F.moneda(-12345.6), F.moneda(Number.NaN)]).toEqual(['1150,00', '−12\u202f345,60', '—']);
  expect([F.porc(0.055, 6), F.porc(-0.07, 4), F.porc(0, 4)]).toEqual(['5,5 %', '−7 %', '0 %']);
});

test('a rate typed as a fraction is pointed out', () => {
  expect(F.avisoDePorciento(0.05)).toBe(
    'La tasa se ha leído como 0,05 % (aquí las tasas van en tanto por ciento). Si querías el 5 %, escribe 5.',
  );
  expect(F.avisoDePorciento(0.055, 'tasa anual i')).toMatch(/^«tasa anual i» .*escribe 5,5\.$/);
  // 100 · 0.07 is slightly more than 7 in floating point; six significant digits keep that tail
  // out of the sentence.
  expect(F.avisoDePorciento(0.07)).toMatch(/escribe 7\.$/);
  expect(F.avisoDePorciento(250)).toContain('vale 250 %');
  expect([F.avisoDePorciento(5), F.avisoDePorciento(0), F.avisoDePorciento(null)]).toEqual([null, null, null]);
});

test('interest is solved for what is missing', () => {
  expect(F.simple({ C: 1000, i: 0.05, t: 2 })).toMatchObject({ I: 100, M: 1100, dados: { C: true, M: false } });
  expect(F.simple({ C: 1000, M: 1100, t: 2 }).i).toBeCloseTo(0.05, 14);
  expect(F.simple({ I: 100, i: 0.05, t: 2 }).M).toBeCloseTo(1100, 10);
  // With C = 0 the interest is still found, 100 − 0, but both rules for i would divide by C and
  // give null.
  expect(F.simple({ C: 0, M: 100, t: 2 }).i).toBeNull();
  expect(F.compuesto({ C: 1000, i: 0.1, n: 2 }).I).toBeCloseTo(210, 10);
  expect(F.compuesto({ C: 1000, M: 1210, i: 0.1 }).n).toBeCloseTo(2, 12);
  expect(F.compuesto({ C: 1000, M: 1210, n: 2 }).i).toBeCloseTo(0.1, 12);
  // This needs a second round: C = 210 / 0.21 comes from a later rule than M = C + I, which was
  // already passed over.
  expect(F.compuesto({ I: 210, i: 0.1, n: 2 })).toMatchObject({
    C: expect.closeTo(1000, 9),
    M: expect.closeTo(1210, 9),
  });
  // M / C is negative here and has no logarithm, so n stays null.
  expect(F.compuesto({ C: 1000, M: -1, i: 0.1 })).toMatchObject({ n: null });
});

test('equivalent rates', () => {
  const { tasas } = F;
  expect(tasas.efectivaDePeriodica(0.01, 12)).toBeCloseTo(0.12682503, 8);
  expect(tasas.periodicaDeEfectiva(tasas.efectivaDePeriodica(0.01, 12), 12)).toBeCloseTo(0.01, 15);
  expect(tasas.efectivaDeNominal(0.24, 12)).toBeCloseTo(0.26824179, 8);
  expect(tasas.efectivaDeContinua(tasas.continuaDeEfectiva(0.3))).toBeCloseTo(0.3, 14);
  expect(tasas.anticipadaDeVencida(tasas.vencidaDeAnticipada(0.1))).toBeCloseTo(0.1, 14);
  expect([F.nombrePeriodo(12), F.nombrePeriodo(5)]).toEqual(['mensual', '5 veces al año']);
});

test('repayment tables add up to the cent and end at zero', () => {
  const t = F.tablaRedondeada(F.amortiza('frances', 1000, 0.01, 3));
  // The rounded instalment is 340.02; the last row pays the remaining 336.66 plus 3.37 of
  // interest, hence one cent more.
  expect(t.filas.map((f) => [f.cuota, f.interes, f.saldo])).toEqual([
    [340.02, 10, 669.98],
    [340.02, 6.7, 336.66],
    [340.03, 3.37, 0],
  ]);
  for (const sistema of ['frances', 'aleman', 'americano'] as const) {
    // A rate of 0 takes the separate C / n branch of the level instalment.
    for (const i of [0, 0.0123]) {
      const { filas, totales } = F.tablaRedondeada(F.amortiza(sistema, 98765.43, i, 37));
      expect(filas.at(-1)?.saldo).toBe(0);
      expect(totales.amortizado).toBe(98765.43);
      expect(totales.cuotas).toBe(F.redondea(totales.intereses + totales.amortizado));
    }
  }
  expect(() => F.amortiza('frances', 1, 0, 1e9)).toThrow('número de periodos');
});

test('every internal rate of return, and what it means', () => {
  const tir = F.proyecto.tir;
  // the money comes back, and nothing more
  expect(tir([-1000, 500, 500]).tir).toBe(0);
  expect(tir([-100, 110])).toMatchObject({ tir: expect.closeTo(0.1, 14), aviso: null });
  // The value is −(i / (1 + i))², which touches zero at 0 without crossing, so only the search for
  // tangent roots can find it.
  const doble = tir([-1, 2, -1]);
  expect(doble).toMatchObject({ dobles: [0], tir: 0, cambios: 2 });
  expect(doble.aviso).toMatch(/^Los flujos cambian de signo 2 veces.*La TIR 0 % es DOBLE/);
  for (const flujos of [[100, 50], [0, 0, 0], []])
    expect(tir(flujos)).toMatchObject({ raices: [], tir: null, aviso: expect.stringContaining('No hay TIR') });
  const dos = tir([-1, 5, -6]);
  expect(dos.raices).toEqual([expect.closeTo(1, 12), expect.closeTo(2, 12)]);
  expect(dos.aviso).toContain('Hay 2 TIR (100 %, 200 %)');
  // 10 % and 10.05 %: both between two points of the sweep.
  expect(tir([-1, 1.1 + 1.1005, -1.1 * 1.1005]).raices).toEqual([expect.closeTo(0.1, 9), expect.closeTo(0.1005, 9)]);
  // Two sign changes but no real root: with x = 1 + i, x² − 2x + 5 has discriminant −16.
  expect(tir([-1, 2, -5]).aviso).toContain('ninguna TIR');
});
