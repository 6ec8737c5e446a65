/*
 * Checks what para does to a run that waits and to one that has begun, using a fake engine whose
 * promises never settle.
 */
import { expect, test, vi } from 'vitest';
import type { CorridaPython, ResultadoPython } from '../../math/algebra/sympy/celdas/tipos';
import { TORV } from '../../torv';
import type { Cara } from './cara';
import { corre, para } from './corrida';
import type { CodeRegion } from './region';
import type { Entradas } from './tipos';

const entradas: Entradas = { vars: {}, unidades: {}, preludio: '', funciones: [] };

test('stopping a program that waits leaves it out; only one that runs stops the engine', async () => {
  const pedidas: CorridaPython[] = [];
  const cancela = vi.fn();
  TORV.SymPy = {
    python: { estado: () => 'listo', cancela },
    // Each request is kept so that the test can call empieza itself, in place of the engine.
    ejecutaPython: (c: CorridaPython) => {
      pedidas.push(c);
      return new Promise<ResultadoPython>(() => {});
    },
  } as unknown as typeof TORV.SymPy;
  const celda = { code: 'while True: pass', ranInputsKey: null, di: vi.fn() } as unknown as CodeRegion;

  const primera = corre(celda, {} as Cara, entradas);
  para(celda);
  expect(await primera).toBeNull();
  void corre(celda, {} as Cara, entradas);
  // The first turn was removed by para, so its empieza answers false. The second is still current:
  // calling empieza marks it as running, which is why the next para reaches cancela.
  expect(pedidas.map((c) => c.empieza?.())).toEqual([false, true]);
  expect(cancela).not.toHaveBeenCalled();
  para(celda);
  expect(cancela).toHaveBeenCalledOnce();
});
