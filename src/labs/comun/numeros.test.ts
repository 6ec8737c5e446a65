import { expect, test } from 'vitest';
import { ceros, claveDe, comparadasTex, coteja, rangoDe, rgba, si, siTex } from '.';

const { PI, sin, cos, tan, sqrt, cbrt, log, floor, abs } = Math;

test.each<
  [nombre: string, f: (x: number) => number, x0: number, x1: number, puntos: number[], tramos?: [number, number][]]
>([
  ['sin x, with a root at each end', sin, 0, 2 * PI, [0, PI, 2 * PI]],
  ['cos x, the same', cos, -PI / 2, PI / 2, [-PI / 2, PI / 2]],
  ['tan x, without its poles', tan, -2, 4, [0, PI]],
  ['1/x', (x) => 1 / x, -10, 10, []],
  ['1/x seen beside 0', (x) => 1 / x, -10, 9.99, []],
  ['a jump', (x) => floor(x) + 0.5, -3.01, 3, []],
  ['√(3 − x), at the end of its domain', (x) => sqrt(3 - x), -10, 10, [3]],
  ['√(4 − x²), at both', (x) => sqrt(4 - x * x), -10, 10, [-2, 2]],
  ['x·ln x, which has no value there', (x) => x * log(x), -1, 10, [1]],
  [
    'ln x + 7, with its root between the end of its domain and the first sample',
    (x) => log(x) + 7,
    -10,
    10,
    [Math.exp(-7)],
  ],
  ['ln |x| + 7, on both sides of a gap', (x) => log(abs(x)) + 7, -10, 10, [-Math.exp(-7), Math.exp(-7)]],
  ['ln (3 − x) + 9, at the other end', (x) => log(3 - x) + 9, -10, 10, [3 - Math.exp(-9)]],
  ['(x − 0.1)²', (x) => (x - 0.1) ** 2, -10, 10, [0.1]],
  ['(x − 0.3)²·10⁻¹²', (x) => 1e-12 * (x - 0.3) ** 2, -10, 10, [0.3]],
  ['(x + 9.999)², beside an end', (x) => (x + 9.999) ** 2, -10, 10, [-9.999]],
  ['∛(x − 1/3)', (x) => cbrt(x - 1 / 3), -10, 10, [1 / 3]],
  ['10⁻⁹(x² + 1)', (x) => 1e-9 * (x * x + 1), -10, 10, []],
  ['x that begins beside its root', (x) => x, 1e-8, 10, []],
  ['x − x', (x) => x - x, -10, 10, [], [[-10, 10]]],
  ['|x| − x', (x) => abs(x) - x, -10, 10, [], [[0, 10]]],
  ['(x − 1)(x − 1.01), one of them a sample', (x) => (x - 1) * (x - 1.01), -10, 10, [1, 1.01]],
  ['x² − 0.004x, both in one step', (x) => x * x - 0.004 * x, -10, 10, [0, 0.004]],
  ['(x − 1.001)(x − 1.004), between two samples', (x) => (x - 1.001) * (x - 1.004), -10, 10, [1.001, 1.004]],
  ['eˣ, too small for a number', Math.exp, -1000, 10, []],
  ['eˣ, all of it too small', Math.exp, -1000, -800, []],
  ['x²⁰, too small beside its root only', (x) => x ** 20, -10, 10, [0]],
  ['roots in neighbouring steps', (x) => (x - 1.0001) * (x - 1.006), -10, 10, [1.0001, 1.006]],
])('%s', (_, f, x0, x1, puntos, tramos = []) => {
  const r = ceros(f, x0, x1);
  expect(r.puntos).toHaveLength(puntos.length);
  for (const [i, x] of puntos.entries()) expect(r.puntos[i]).toBeCloseTo(x, 7);
  expect(r.tramos).toEqual(tramos);
});

test('polynomials of all scales have the roots that they were made of', () => {
  let semilla = 7;
  const azar = (): number => (semilla = (semilla * 48271) % 2147483647) / 2147483647;
  for (let vez = 0; vez < 300; vez++) {
    const escala = 10 ** Math.round(24 * azar() - 12);
    const raices = Array.from({ length: 1 + Math.floor(4 * azar()) }, (_, i) => ({
      x: -9 + 4.5 * i + 4 * azar(),
      n: azar() < 0.3 ? 2 : 1,
    }));
    const hay = ceros((x) => raices.reduce((y, r) => y * (x - r.x) ** r.n, escala), -10, 10).puntos;
    expect(hay).toHaveLength(raices.length);
    for (const [i, r] of raices.entries()) expect(hay[i]).toBeCloseTo(r.x, 5);
  }
});

test.each<[x: number, unidad: string, cifras: number | undefined, texto: string, tex: string]>([
  [4700, 'Ω', undefined, '4,7 kΩ', '4{,}7\\ \\mathrm{k\\Omega}'],
  [999.6, 'Ω', 3, '1 kΩ', '1\\ \\mathrm{k\\Omega}'],
  [-2.2e-6, 'F', undefined, '−2,2 µF', '\\text{−}2{,}2\\ \\mathrm{\\mu F}'],
  [3e-14, 'F', undefined, '0,03 pF', '0{,}03\\ \\mathrm{pF}'],
  [0, 'V', undefined, '0 V', '0\\ \\mathrm{V}'],
  [Number.NaN, 'V', undefined, '—', '\\text{—}'],
])('%s %s', (x, unidad, cifras, texto, tex) => {
  expect([si(x, unidad, cifras), siTex(x, unidad, cifras)]).toEqual([texto, tex]);
});

test.each([
  [3, 4, ['3', '4']],
  [141.4, 141.421356, ['141{,}4', '141{,}42']],
  [6.3246, 6.32455532, ['6{,}3246', '6{,}32456']],
  [2, 2, ['2', '2']],
])('%d beside %d is seen to differ, if it does', (a, b, textos) => expect(comparadasTex(a, b, 4)).toEqual(textos));

test('a key tells windows apart that can be told apart on the screen', () => {
  const v = { x0: -4, x1: 4, y0: 0, y1: 2 };
  expect(claveDe(v, 'seno', 2)).toBe('-4|4|0|2|seno|2');
  expect(claveDe({ ...v, x1: 4.001 })).toBe(claveDe(v));
  const lejos = { ...v, x0: 1000, x1: 1001 };
  expect(claveDe({ ...lejos, x0: 1000.5, x1: 1001.5 })).not.toBe(claveDe(lejos));
});

test('ranges, checks and colours', () => {
  expect(rangoDe([2, 2])).toEqual([0.76, 3.24]);
  expect(rangoDe([Number.NaN])).toEqual([-1.24, 1.24]);
  expect(rangoDe([1e-12], 2e-12).map((x) => x * 1e12)).toEqual([expect.closeTo(0.88), expect.closeTo(2.12)]);
  const clase = (...c: [dif: number, escala: number, talla?: number]): string | undefined =>
    coteja('', '', c[0], c[1], 1e-6, { talla: c[2] }).clase;
  expect([clase(5e-7, 0.1), clase(5e-5, 100), clase(Number.NaN, 0)]).toEqual(['ok', 'ok', 'bad']);
  // 10 % of a small value is no agreement
  expect([clase(1e-8, 1e-7), clase(1e-8, 1e-7, 1e-7)]).toEqual(['ok', 'bad']);
  expect(coteja('', '', Number.NaN, 0, 1, { titulo: 'RK4', suave: true })).toMatchObject({
    clase: 'warn',
    title: 'RK4 · diferencia indefinida',
  });
  expect(rgba('#1F4FB5', 0.2)).toBe('rgba(31,79,181,0.2)');
  expect(rgba(' rgb(1, 2, 3) ', 0.2, '', 2)).toBe('rgba(1, 2, 3, 0.20)');
  expect([rgba('red', 1), rgba('red', 0.5, '#000'), rgba('red', 0.5, 'red')]).toEqual([
    undefined,
    'rgba(0,0,0,0.5)',
    'red',
  ]);
});
