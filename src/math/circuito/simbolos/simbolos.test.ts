/*
 * Checks the symbols and the closed way through the public SimbolosCircuito object, with plain
 * coordinates worked out by hand. Most symbols are placed on simple segments and their leads,
 * bodies and labels compared to within rounding; one test runs the two-terminal symbols through
 * the same rotation and the same gap check.
 */
import { expect, test } from 'vitest';
import type { P2 } from '../../../kits/plano/tipos';
import { SimbolosCircuito as S, type Simbolo } from '.';

const O: P2 = [0, 0];
const cerca = (p: P2 | undefined, x: number, y: number): void => {
  expect(p![0]).toBeCloseTo(x, 12);
  expect(p![1]).toBeCloseTo(y, 12);
};

/** From a point to a segment. */
function alTramo(p: P2, a: P2, b: P2): number {
  const [dx, dy] = [b[0] - a[0], b[1] - a[1]];
  // Clamping t keeps the nearest point within the segment, and the divisor 1 avoids NaN when a and
  // b coincide.
  const t = Math.min(1, Math.max(0, ((p[0] - a[0]) * dx + (p[1] - a[1]) * dy) / (dx * dx + dy * dy || 1)));
  return Math.hypot(a[0] + t * dx - p[0], a[1] + t * dy - p[1]);
}

test('a part stands on its segment, with its name on the side asked for', () => {
  const r = S.resistencia(O, [4, 0]);
  cerca(r.cables[0]![1], 1.2, 0);
  cerca(r.cables[1]![0], 2.8, 0);
  // The middle is at 2 and the first peak at −0.7 from it, hence 1.3; the label stands at 0.256 +
  // 0.28 · 1.6 = 0.704.
  cerca(r.cuerpo[0]![1], 1.3, 0.256);
  cerca(r.cuerpo[0]![2], 1.5, -0.256);
  cerca(r.rotulo, 2, 0.704);
  const otra = S.resistencia(O, [4, 0], { lado: -1 });
  cerca(otra.rotulo, 2, -0.704);
  cerca(otra.normal, 0, -1);
  // This segment runs upwards, so the side of B is y > 0 and the left of the way is x < 0.
  const pila = S.pila([0, -1], [0, 1]);
  expect(pila.cuerpo[1]![0]![1]).toBeGreaterThan(0);
  expect(pila.mas![0]).toBeLessThan(0);
  expect(pila.mas![1]).toBeGreaterThan(pila.menos![1]);
});

test('every symbol turns as its segment does, and joins its leads without a gap', () => {
  // A pure turn, since 0.6² + 0.8² = 1: lengths stay the same and default sizes do not change.
  const giro = (p: P2): P2 => [0.6 * p[0] - 0.8 * p[1], 0.8 * p[0] + 0.6 * p[1]];
  const dos: [P2, P2] = [
    [-2, 1],
    [2, 1],
  ];
  const todas = [S.resistencia, S.bobina, S.condensador, S.pila, S.alterna, S.interruptor];
  for (const pieza of todas as ((a: P2, b: P2) => Simbolo)[]) {
    const [llana, girada] = [pieza(...dos), pieza(giro(dos[0]), giro(dos[1]))];
    const puntos = (s: Simbolo): P2[] => [...s.cables.flat(), ...s.cuerpo.flat(), s.rotulo];
    for (const [i, p] of puntos(llana).entries()) cerca(puntos(girada)[i], ...giro(p));
    // These are the inner ends of the two leads; each must touch some stretch of the body.
    for (const punta of [llana.cables[0]![1]!, llana.cables[1]![0]!]) {
      const lejos = llana.cuerpo.flatMap((pts) => pts.slice(1).map((b, k) => alTramo(punta, pts[k]!, b)));
      expect(Math.min(...lejos), pieza.name).toBeLessThan(1e-9);
    }
  }
});

test('short and empty segments shrink the symbol', () => {
  // The segment is shorter than the default 1.6, so the body fills it and both leads have no
  // length.
  const corta = S.bobina(O, [0.5, 0]);
  cerca(corta.cables[0]![1], 0, 0);
  cerca(corta.cables[1]![0], 0.5, 0);
  for (const p of S.resistencia([3, 4], [3, 4]).cuerpo[0]!) cerca(p, 3, 4);
});

test('an amplifier with its inputs', () => {
  const a = S.amplificador(O);
  expect([a.menos, a.mas, a.salida]).toEqual([
    [-1.2, 0.65],
    [-1.2, -0.65],
    [1.2, 0],
  ]);
  const b = S.amplificador(O, { masArriba: true });
  expect([b.menos, b.mas]).toEqual([a.mas, a.menos]);
});

test('a way goes round', () => {
  const r = S.recorrido([O, [1, 0], [1, 1], [0, 1], O]);
  expect(r.largo).toBe(4);
  // The way is 4 long, so 0.75 is 3 units along, at the corner [0, 1]; −0.25 comes to the same
  // place, and 1 is the start again.
  const casos: [number, number, number][] = [
    [0, 0, 0],
    [1, 0, 0],
    [0.125, 0.5, 0],
    [-0.25, 0, 1],
    [0.75, 0, 1],
  ];
  for (const [s, x, y] of casos) cerca(r.en(s), x, y);
  // A way without length must still give its point and not NaN.
  cerca(S.recorrido([O, O]).en(0.5), 0, 0);
});
