/*
 * Checks the Bessel and Airy functions and their zeros against tabulated values, through
 * identities they must satisfy, at their limits and by the messages of refused calls. Everything
 * is reached through the folder's index as F. The tests share only a helper that turns an expected
 * number into a tolerance following its size, so one table can hold values from 1e-27 to 1e29.
 */
import { expect, test } from 'vitest';
import { FuncionesEspeciales as F } from '.';

/**
 * The decimals grow as x shrinks: 0.765 is compared to 13 places, 2.9e25 to −13, a relative error
 * of at most 5e-13. x must not be 0, whose logarithm is −∞ and would leave no tolerance.
 */
const cerca = (x: number, talla = 1) => expect.closeTo(x, 12 - Math.floor(Math.log10(Math.abs(x) * talla)));

// ν, x, J, Y, J′, Y′, calculated with 30 digits
test.each([
  [0, 1, 0.7651976865579666, 0.08825696421567696, -0.4400505857449335, 0.7812128213002887],
  [0, 12, 0.047689310796833535, -0.22523731263436142, 0.2234471044906276, 0.05709921826089652],
  [2.5, 7, -0.2834366512016992, 0.12852374780895656, -0.09782433786331526, -0.2765095159902334],
  [60, 50, 0.0010485195995314181, -9.194397418995578, 0.0007170747843675061, 5.855231417209439],
  [7, 0.001, 1.550099157908607e-27, -2.9335440333008136e25, 1.0850694008479051e-23, 2.053480798864369e29],
  [1 / 3, 1e6, -7.629255739968384e-5, -0.0007942286937985514, 0.0007942287319448852, -7.629216028534224e-5],
  [0, 1e10, 2.175591750246892e-6, -7.676508175792937e-6, 7.676508175684158e-6, 2.175591750630717e-6],
  [-0.9, 3, -0.3917322648619905, -0.2545200640500343, 0.3161214057951043, -0.3363198851773221],
  [-7.25, 20, 0.16144461622709108, 0.08980630169645674, -0.08839452277135924, 0.14799256857504786],
])('Bessel functions of order %d at %d', (nu, x, J, Y, dJ, dY) => {
  expect(F.besselJY(nu, x)).toEqual({ J: cerca(J), Y: cerca(Y), dJ: cerca(dJ), dY: cerca(dY), aviso: null });
});

test.each([5, 60])('the expansions meet at x = %d, and J and Y stay independent solutions', (x) => {
  for (const nu of [0, 0.3, 1, 4.8, 19.5, 60, -2.6]) {
    // The second point lies a few roundings to the right, so a change of expansion at x falls
    // between the two calls while the functions themselves hardly move.
    const [a, b] = [F.besselJY(nu, x), F.besselJY(nu, x * (1 + 1e-15))];
    // The larger of J and Y sets the scale: at order 60 and x = 5, Y is huge and J tiny.
    const talla = Math.hypot(a.J, a.Y) * 1e-12;
    expect(Math.abs(a.J - b.J) + Math.abs(a.Y - b.Y)).toBeLessThan(talla);
    // The Wronskian J·Y′ − Y·J′ is 2/(πx) for every order; it also catches an error that both
    // neighbouring points share.
    expect(a.J * a.dY - a.Y * a.dJ).toBeCloseTo(2 / Math.PI / x, 13);
  }
});

test('limits at 0, overflow and infinity', () => {
  const INF = Number.POSITIVE_INFINITY;
  // Columns are ν, x, J, Y, J′, Y′, compared exactly, so a −0 would fail too. With ν = 60 and x =
  // 1e-8, J underflows and Y overflows, which exercises the replacement of a NaN in Y′ by ∞.
  const casos: [number, number, number, number, number, number][] = [
    [0, 0, 1, -INF, 0, INF],
    [1, 0, 0, -INF, 0.5, INF],
    [0.5, 0, 0, -INF, INF, INF],
    [-1, 0, 0, INF, -0.5, -INF],
    [-2, 0, 0, -INF, 0, INF],
    [-0.5, 0, INF, 0, -INF, INF],
    [-1.5, 0, -INF, 0, INF, 0],
    [-2.5, 0, INF, 0, -INF, 0],
    [-0.25, 0, INF, -INF, -INF, INF],
    [60, 1e-8, 0, -INF, 0, INF],
    [3.3, INF, 0, 0, 0, 0],
  ];
  for (const [nu, x, J, Y, dJ, dY] of casos) {
    expect(F.besselJY(nu, x), `${nu} ${x}`).toEqual({ J, Y, dJ, dY, aviso: null });
  }
  // Order 1/2 is elementary: J = √(2/(πx))·sin x and Y = −√(2/(πx))·cos x, which give 2/π and 0
  // here.
  expect(F.besselJ(0.5, Math.PI / 2)).toBeCloseTo(2 / Math.PI, 15);
  expect(F.besselY(0.5, Math.PI / 2)).toBeCloseTo(0, 15);
});

test('an order beside a whole number is pointed out', () => {
  // The distance to 1 is 0.0005, under the threshold 2e-3, and the error quoted is 2e-12 / 0.0005
  // = 4e-9.
  const { aviso } = F.besselJY(0.9995, 3);
  for (const parte of ['ν = 0,9995 ', 'entero 1 ', '(a 0,0005)', '4,0×10⁻⁹']) expect(aviso).toContain(parte);
});

test.each([
  [() => F.besselJY(61, 1), 'Bessel: el orden ν tiene que estar entre −60 y 60 (aquí ν = 61).'],
  [() => F.besselJY(0, -1), 'Bessel: x tiene que ser ≥ 0'],
  [() => F.besselJY(0, Number.NaN), 'tienen que ser números.'],
  [() => F.cerosBessel(61, 1), 'Ceros de Bessel: el orden ν tiene que ser un número entre −60 y 60.'],
  [() => F.cerosBessel(0, 0), 'Ceros de Bessel: pide entre 1 y 1000 ceros.'],
  [() => F.cerosBessel(0, 1001), 'Ceros de Bessel: pide entre 1 y 1000 ceros.'],
  [() => F.cerosAiry(Number.NaN), 'Ceros de Airy: pide entre 1 y 1000 ceros.'],
  [() => F.cerosAiry(1, 'Ci'), '(aquí «Ci»)'],
  [() => F.airy(Number.NaN), 'Airy: x tiene que ser un número.'],
])('refusal %#', (falla, mensaje) => {
  expect(falla).toThrow(mensaje);
});

test('zeros of Bessel functions', () => {
  // A fractional count is rounded down, so 2.7 asks for two zeros.
  expect(F.cerosBessel(0, 2.7)).toEqual([cerca(2.404825557695773), cerca(5.520078110286311)]);
  expect(F.cerosBessel(0.5, 3)).toEqual([cerca(Math.PI), cerca(2 * Math.PI), cerca(3 * Math.PI)]);
  expect(F.cerosBessel(60, 1000)[999]).toBeCloseTo(3234.498557269239, 9);
  expect(F.cerosBessel(-3, 1)).toEqual(F.cerosBessel(3, 1));
  // This zero lies below |ν|, so it is found only because the sweep for a negative fractional
  // order starts at 1e-9.
  expect(F.cerosBessel(-0.9, 1)[0]).toBeCloseTo(0.64783088075, 10);
  // J of order −1 + ε has a zero near 2·√ε
  expect(F.cerosBessel(-1 + 1e-12, 1)[0]).toBeCloseTo(2e-6, 9);
});

// x, Ai, Bi, Ai′, Bi′
test.each([
  [-50, -0.1618814236123209, -0.13715015212882006, 0.9689898372767491, -1.1453617002654777],
  [-2.5, -0.11232506769296609, -0.4324224718407053, 0.6788527342647943, -0.2204201548746296],
  [0, 0.355028053887817, 0.6149266274460007, -0.258819403792807, 0.4482883573538264],
  [1, 0.13529241631288141, 1.2074235949528713, -0.1591474412967932, 0.9324359333927756],
  [4, 0.0009515638512048018, 83.84707140846814, -0.001958640950204179, 161.9266835046134],
])('Airy functions at %d', (x, Ai, Bi, dAi, dBi) => {
  // The rows cover each route: −50 and −2.5 go through Bessel functions, 0 and 1 through the power
  // series, and 4 takes Ai from the scaled K but Bi from the series.
  expect(F.airy(x)).toEqual({ Ai: cerca(Ai), Bi: cerca(Bi), dAi: cerca(dAi), dBi: cerca(dBi) });
});

test('Airy functions at their ends, and their zeros', () => {
  const INF = Number.POSITIVE_INFINITY;
  for (const x of [1e3, 1e6, INF]) expect(F.airy(x)).toEqual({ Ai: 0, Bi: INF, dAi: 0, dBi: INF });
  // The phase (2/3)·|x|^1.5 is about 2e13 here, past the limit of 1e10.
  expect(F.airy(-1e9).Ai).toBeNaN();
  expect(F.cerosAiry(1000)[999]).toBeCloseTo(-281.03151961252155, 10);
  const primeros = { Ai: -2.338107410459767, dAi: -1.018792971647471, Bi: -1.173713222709128, dBi: -2.294439682614123 };
  // The keys double as the names cerosAiry accepts.
  for (const [cual, x] of Object.entries(primeros)) expect(F.cerosAiry(1, cual)[0]).toBeCloseTo(x, 13);
});
