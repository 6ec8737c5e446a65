/*
 * Checks the incomplete gamma and beta functions, the error functions and the normal law against
 * known values, against each other where the method of calculation changes, and at the edges of
 * their domains. Known values are compared by ratio, so a tail of 10⁻¹² must have its digits right
 * too.
 */
import { expect, test } from 'vitest';
import { frenteBeta, frenteGamma } from './frentes';
import { betaI, erf, erfc, gammaP, gammaQ, lnErfc } from './incompletas';
import { Fi, FiInversa } from './normal';

const rel = (y: number, x: number, tol: number) => expect(Math.abs(y / x - 1)).toBeLessThan(tol);

test('values of tables and of exact formulas', () => {
  const casos: [number, number][] = [
    [erf(0.3), 0.3286267594591274],
    [erfc(0.5), 0.4795001221869535],
    [erfc(5), 1.537459794428035e-12],
    [erfc(-2), 1.9953222650189528],
    [lnErfc(30), -903.9741171106439],
    [lnErfc(-1), 0.6112323176780705],
    [Fi(-5), 2.866515718791939e-7],
    [FiInversa(0.975), 1.9599639845400538],
    [FiInversa(1e-10), -6.361340902404057],
    [gammaP(3, 2), 1 - 5 * Math.exp(-2)],
    [gammaQ(4, 30), (1 + 30 + 450 + 4500) * Math.exp(-30)],
    [gammaP(1e5, 1e5), 0.5004205221103651],
    [betaI(2, 3, 0.5), 11 / 16],
    [betaI(0.5, 0.5, 0.25), 1 / 3],
    [betaI(1e4, 1e4, 0.5), 0.5],
    [frenteGamma(5, 3), (3 ** 5 * Math.exp(-3)) / 24],
    [frenteBeta(3, 4, 0.2), 0.2 ** 3 * 0.8 ** 4 * 60],
  ];
  for (const [i, [y, x]] of casos.entries()) expect(Math.abs(y / x - 1), `case ${i}`).toBeLessThan(5e-13);
});

test('both sides of every change of method agree, and the two parts add up to 1', () => {
  // The values surround the switches at a = 20 in frenteGamma and a = 10⁷ in gammaP. With a =
  // 19.99999, P(a, x) uses the direct power and P(a + 1, x) the form around the peak.
  for (const a of [0.3, 2, 19.99999, 20.00001, 500, 1e5, 0.9999999e7, 1.0000001e7, 1e9]) {
    // t counts steps of √a from the peak; a/50 keeps x positive, as for a = 2 and t = −4, where x
    // is 0.04.
    for (const t of [-4, -1, 0, 0.9, 3]) {
      const x = Math.max(a / 50, a + t * Math.sqrt(a));
      expect(Math.abs(gammaP(a, x) + gammaQ(a, x) - 1)).toBeLessThan(1e-14);
      // P(a + 1, x) = P(a, x) − x^a·e^(−x)/Γ(a + 1)
      const paso = frenteGamma(a, x) / a;
      expect(Math.abs(gammaP(a, x) - gammaP(a + 1, x) - paso)).toBeLessThan(3e-13);
    }
  }
  // 0.02 and 0.03 lie on either side of the change of formula at 0.02425, and 0.7 takes the
  // mirrored branch.
  for (const p of [1e-300, 1e-20, 0.02, 0.03, 0.4999, 0.7]) rel(Fi(FiInversa(p)), p, 1e-12);
});

test('outside the domain there is no value', () => {
  for (const y of [gammaP(0, 1), gammaQ(1, -1), betaI(0, 1, 0.5), betaI(1, 1, 1.5), FiInversa(1.2), erf(Number.NaN)]) {
    expect(y).toBeNaN();
  }
  expect([FiInversa(0), FiInversa(0.5), FiInversa(1), betaI(2, 3, 1), gammaQ(2, 0)]).toEqual([
    Number.NEGATIVE_INFINITY,
    0,
    Number.POSITIVE_INFINITY,
    1,
    1,
  ]);
});
