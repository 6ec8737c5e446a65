import { describe, expect, inject } from 'vitest';
import { normaliza, type ResultadoSimbolico } from '../../math/algebra/sympy/motor/calculo';
import type { Pedido, Respuesta, Tarea } from '../../math/algebra/sympy/tipos';
import { CATALOGO_PY } from './py/catalogo';

const url = inject('motorPython');

/** Tests that ask the real engine. Without its runtime they are skipped, and their name says why. */
export const conMotor = (nombre: string, pruebas: () => void): void => {
  if (url) describe(nombre, pruebas);
  else describe.skip(`${nombre} (falta el motor de Python: «node tools/python/index.mjs» lo prepara)`, pruebas);
};

type SinId<P> = P extends unknown ? Omit<P, 'id'> : never;

/** One request to one of the engines that all test files share. */
export async function pide(pedido: SinId<Pedido>): Promise<Extract<Respuesta, { id: number }>> {
  const respuesta = await fetch(url!, {
    method: 'POST',
    body: JSON.stringify({ de: expect.getState().testPath, py: CATALOGO_PY, pedido }),
  });
  return (await respuesta.json()) as Extract<Respuesta, { id: number }>;
}

/** The answer to a task, as callers of the engine receive it. */
export async function calcula(tarea: Tarea): Promise<ResultadoSimbolico> {
  const r = await pide({ accion: 'calcular', tarea });
  return r.ok ? normaliza(r.res, tarea) : { ok: false, error: r.msg };
}

/** The answer to a task that has to succeed. */
export async function logra(tarea: Tarea): Promise<Extract<ResultadoSimbolico, { ok: true }>> {
  const r = await calcula(tarea);
  if (!r.ok) throw new Error(`${tarea.operacion}: ${r.error}`);
  return r;
}
