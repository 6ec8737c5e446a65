import { expect, test } from 'vitest';
import { schrodinger } from './schrodinger';

const oscilador = { V: (x: number) => (x * x) / 2, a: -8, b: 8, N: 800, c: 2 };

/** The levels of a well of depth 10 and half width 1: where k·tan k or −k·cot k is √(20 − k²). */
const FINITO = [0.81974007463, 3.2209399878, 6.9457664596];

test.each([
  ['oscillator', oscilador, [0, 1, 7], (n: number) => n + 0.5],
  ['box', { V: () => 0, a: 0, b: 1, N: 500, c: 2 }, [0, 3, 20], (n: number) => ((n + 1) * Math.PI) ** 2 / 2],
  [
    'box drawn inside a larger interval',
    { V: (x: number) => (Math.abs(x) < 1 ? 0 : Number.POSITIVE_INFINITY), a: -4, b: 4, N: 800, c: 2 },
    [0, 2],
    (n: number) => ((n + 1) * Math.PI) ** 2 / 8,
  ],
  ['hydrogen', { V: (x: number) => -1 / x, a: 0, b: 80, N: 4000, c: 2 }, [0, 2], (n: number) => -0.5 / (n + 1) ** 2],
  [
    'finite well with its walls between grid points',
    { V: (x: number) => (Math.abs(x) < 1 ? 0 : 10), a: -5, b: 5, N: 801, c: 2 },
    [0, 1, 2],
    (n: number) => FINITO[n]!,
  ],
  [
    'electron in a nanometre, in SI units',
    { V: () => 0, a: 0, b: 1e-9, N: 500, c: 1.6382e38 },
    [0],
    () => (Math.PI / 1e-9) ** 2 / 1.6382e38,
  ],
])('levels of the %s are right within their error', (_, pozo, niveles, exacta) => {
  const s = schrodinger(pozo);
  for (const n of niveles) {
    const { E, error, psi } = s.nivel(n);
    expect(Math.abs(E - exacta(n))).toBeLessThanOrEqual(error);
    expect(error).toBeLessThan(1e-3 * Math.abs(E));
    const signos = psi.filter((y) => Math.abs(y) > 1e-9 * Math.max(...psi)).map(Math.sign);
    expect(signos.filter((y, i) => i > 0 && y !== signos[i - 1])).toHaveLength(n);
  }
});

test('a shot has a node for each level below its energy', () => {
  const s = schrodinger(oscilador);
  expect([0.3, 0.7, 1.7].map((E) => s.dispara(E).nodos)).toEqual([0, 1, 2]);
  // the grid has a point at 0, where the odd solution is exactly 0
  expect(schrodinger({ V: () => 0, a: -1, b: 1, N: 100, c: 2 }).dispara(Math.PI ** 2 / 2 + 0.1).nodos).toBe(2);
});

test('a wave function joins smoothly at a level and only there', () => {
  const s = schrodinger(oscilador);
  const { psi, empalme, recorte } = s.nivel(0);
  expect(recorte).toBeNull();
  expect(empalme!.desajuste).toBeLessThan(1e-9);
  expect(s.funcionDeOnda(1).empalme!.desajuste).toBeGreaterThan(0.1);
  for (const k of [200, 400, 470, 600]) {
    expect(psi[k]).toBeCloseTo(Math.PI ** -0.25 * Math.exp((-s.xs[k]! * s.xs[k]!) / 2), 8);
  }
  expect(s.funcionDeOnda(-1)).toMatchObject({ empalme: null, recorte: null });
});

test.each([1, -1])('the ground state of an unequal double well stands in the deeper one (%d)', (lado) => {
  // Two boxes 2 wide with a wall of 60 between them; the floor of one is 1 higher.
  const V = (x: number) => (Math.abs(x) < 1.5 ? 60 : x * lado > 0 ? 1 : 0);
  const s = schrodinger({ V, a: -3.5, b: 3.5, N: 1400, c: 2 });
  const enElHondo = (n: number): number =>
    s.nivel(n).psi.reduce((p, y, k) => (s.xs[k]! * lado < 0 ? p + y * y * s.xs[1]! - y * y * s.xs[0]! : p), 0);
  expect([0, 1].map(enElHondo)).toEqual([expect.closeTo(1, 6), expect.closeTo(0, 6)]);
  expect(s.nivel(0).empalme!.desajuste).toBeLessThan(1e-6);
});

test.each([30, 100, 1000])('in two equal wells, with a wall of %d between them, each wave stands in both', (V0) => {
  const s = schrodinger({ V: (x) => V0 * (x * x - 1) ** 2, a: -2.4, b: 2.4, N: 600, c: 2 });
  for (const n of [0, 1, 2, 3]) {
    const { psi } = s.nivel(n);
    const [fuera, pico] = [psi.map((y, k) => y - (n % 2 ? -1 : 1) * psi[600 - k]!), Math.max(...psi)];
    expect(Math.max(...fuera.map(Math.abs))).toBeLessThan(1e-9 * pico);
    // two waves of one level differ by a node: the second is no copy of the first
    expect(psi.reduce((p, y, k) => p + y * s.nivel(n ^ 1).psi[k]!, 0)).toBeCloseTo(0, 6);
  }
});

test('steep walls are left out instead of inventing nodes', () => {
  const { E, error, psi, recorte } = schrodinger({ V: (x) => x ** 10, a: -4, b: 4, N: 800, c: 1 }).nivel(0);
  const fino = schrodinger({ V: (x) => x ** 10, a: -4, b: 4, N: 8000, c: 1 }).nivel(0);
  expect(Math.abs(E - fino.E)).toBeLessThan(error);
  expect(recorte).toEqual([expect.closeTo(-3.01, 10), expect.closeTo(3.01, 10)]);
  expect(psi.every((y) => y >= 0 && Number.isFinite(y))).toBe(true);
  expect(fino.psi.every(Number.isFinite)).toBe(true);
});

test.each([
  [{ ...oscilador, a: 9 }, 'El pozo tiene que ir de un número a otro mayor.'],
  [{ ...oscilador, N: 3 }, 'La malla tiene que tener entre 16 y 100000 partes.'],
  [{ ...oscilador, V: (x: number) => Math.log(x) }, 'El potencial no se pudo calcular en x = -8.'],
  [{ ...oscilador, V: (x: number) => -1 / Math.abs(x) }, 'El potencial no se pudo calcular en x = 0.'],
  [{ ...oscilador, N: 40 }, 'Para el nivel 5 hace falta una malla de más de 40 partes.'],
])('refusal %#', (pozo, mensaje) => {
  expect(() => schrodinger(pozo).nivel(5)).toThrow(mensaje);
});

test('a well beyond all numbers is refused instead of searched for ever', () => {
  for (const b of [1e300, 1e-200])
    expect(() => schrodinger({ V: () => 0, a: 0, b, N: 100, c: 2 })).toThrow('demasiado');
});
