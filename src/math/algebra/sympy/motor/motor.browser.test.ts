/*
 * Runs the real Python worker in a browser to show that a Motor outlives a calculation that
 * overruns its limit: the first request is cut at 400 ms, then the engine answers an easy one.
 */
import { expect, test } from 'vitest';
import '../../../../workers/sympy';
import type { Peticion } from './canal';
import { Motor } from './motor';
import { reune } from './recursos';

// Only the name of the assembled folder, which tests are served under the root.
const [guion] = Object.keys(import.meta.glob('/public/python/*/pyodide.js'));
/**
 * Turns '/public/python/a/pyodide.js' into the address of '/python/a/'.
 */
const carpeta = guion && new URL(guion.replace(/^\/public|[^/]+$/g, ''), location.origin).href;

const factor = (expresion: string): Peticion => ({
  accion: 'calcular',
  tarea: { operacion: 'factorizar', expresion, variable: 'x', nombres: ['x'] },
});

test.skipIf(!carpeta)('a calculation without end is stopped at its limit and the next one is answered', async () => {
  const motor = new Motor(() => reune(carpeta));
  expect(await motor.arranca()).toBe(true);
  expect(await motor.pide(factor('2**401 - 1'), 400)).toMatchObject({
    ok: false,
    msg: expect.stringContaining('tardó más de'),
  });
  // Needed because pide starts nothing: without an engine it just answers that none is running.
  expect(await motor.arranca()).toBe(true);
  expect(await motor.pide(factor('x**2 - 1'))).toMatchObject({ res: { texto: '(x - 1)*(x + 1)' } });
  motor.reinicia();
});
