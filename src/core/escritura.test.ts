import { expect, test } from 'vitest';
import { comoSeTecleo } from './escritura';

test('messages have the letters that were typed', () => {
  const casos = {
    '«Deltatheta» no tiene valor, por ejemplo Deltatheta := 2': '«Δθ» no tiene valor, por ejemplo Δθ := 2',
    '«sen(omega_0)» con omega': '«sen(ω_0)» con omega',
    '«psi», «ensigma»': '«psi», «ensigma»',
    '«SigmaF», «x_1_bar», «mu_bar», «t_frac12»': '«ΣF», «x̄_1», «μ̄», «t_1/2»',
  };
  expect(Object.keys(casos).map(comoSeTecleo)).toEqual(Object.values(casos));
});
