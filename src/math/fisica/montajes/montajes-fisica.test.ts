/*
 * Checks the rope set-ups in three ways: against fixed coordinates, through the residuals of
 * verifica over ordinary and extreme angles, and by the inputs that must be refused.
 */
import { expect, test } from 'vitest';
import { MontajesFisica as M } from '.';
import type { ResultadoMontaje } from './tipos';

/**
 * Rounds numbers at any depth of nesting; adding 0 turns −0 into 0, which toEqual tells apart.
 */
const tres = (x: unknown): unknown =>
  Array.isArray(x) ? x.map(tres) : typeof x === 'number' ? Number(x.toFixed(3)) + 0 : x;
/**
 * Narrows to a result with geometry. One with ok false but blocks still passes, so ok is tested
 * apart.
 */
function entero(r: ResultadoMontaje) {
  if (!r.bloques) throw new Error(r.error);
  return r;
}

test('the usual set-ups stand where they are drawn by hand', () => {
  // The wheel's arc goes from the slope's normal at 120° down to 0°, hence a sweep of −2.094.
  const p = entero(M.planoPolea({ theta: 30 }));
  expect(tres([p.O, p.T, p.colgante!.gancho, p.suelo, p.B, p.arco.barrido, p.largo])).toEqual([
    [13.6, 20.554],
    [
      [8.1, 30.08],
      [24.6, 20.554],
    ],
    [24.6, -49.446],
    -115.446,
    [-199.959, -115.446],
    -2.094,
    233.093,
  ]);
  const d = entero(M.planoDoble({ theta1: 53, theta2: 37 }));
  expect(tres([d.O, d.B1, d.B2, d.largo])).toEqual([
    [-2.165, 15.405],
    [-112.899, -149.823],
    [198.821, -149.823],
    255.279,
  ]);
});

test.each([
  M.planoDoble({ theta1: 53, theta2: 37, s1: 20 }),
  M.planoDoble({ theta1: 0, theta2: 0, llanos: true }),
  M.planoDoble({ theta1: 0, theta2: 40, llanos: true }),
  M.planoDoble({ theta1: 75, theta2: 3, r: 30 }),
  M.planoPolea({ theta: 0, llanos: true }),
  M.planoPolea({ theta: 1.5, llanos: true }),
  M.planoPolea({ theta: 79, hc: 4 }),
])('ropes run along their planes and touch the wheel, set-up %#', (r) => {
  const m = entero(r);
  expect(m.ok).toBe(true);
  const { tangente, radio, paralela, vertical = 0 } = M.verifica(m);
  expect(Math.max(...[...tangente, ...radio, ...paralela, vertical].map(Math.abs))).toBeLessThan(1e-9);
  // The middle of the arc lies above the wheel's centre: the rope goes over it.
  expect(Math.sin(m.arco.desde + m.arco.barrido / 2)).toBeGreaterThan(0);
  // The drawn body stays near: a flat slope ends behind its block.
  expect(m.cuerpo.every(([x]) => Math.abs(x) < 1500)).toBe(true);
});

test('a plane too flat or too steep is refused, and a block too high is told', () => {
  expect([M.planoDoble({ theta1: 2, theta2: 30 }).ok, M.planoDoble({ theta1: 88, theta2: 30 }).ok]).toEqual([
    false,
    false,
  ]);
  expect([M.planoPolea({}).ok, M.planoPolea({ theta: 80 }).ok]).toEqual([false, false]);
  // The block's upper face sits 22 − 5 = 17 past the summit along the slope, beyond the tangent
  // point at 11.
  expect(M.planoDoble({ theta1: 53, theta2: 37, s1: 5 })).toMatchObject({ ok: false, bloques: [{}, {}] });
});
