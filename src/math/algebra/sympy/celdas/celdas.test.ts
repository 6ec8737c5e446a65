import { beforeEach, expect, test, vi } from 'vitest';
import { paraElReloj } from '../../../../../tools/reloj';
import { PythonAyuda } from '../../../programa/python-ayuda';
import { arma, type Contesta } from '../motor/linea.prueba';
import { creaAyuda } from './ayuda';
import { creaEjecuta } from './ejecuta';
import { traduceErrorPython } from './errores';
import type { SalidaCelda } from './tipos';

const vacia: SalidaCelda = { stdout: '', repr: null, valor: null, resultado: null, figuras: [], error: null };
const fallo = { tipo: 'NameError', mensaje: "name 'q' is not defined", linea: 3, traza: 'Traceback…' };

test.each([
  [fallo, '«q» no está definido: dale un valor aquí o en una fórmula de más arriba (línea 3)', '3'],
  [
    { ...fallo, mensaje: "name 'np' is not defined" },
    '«np» no está definido: escribe antes «import numpy as np» (línea 3)',
    '3',
  ],
  [{ ...fallo, tipo: 'toString', mensaje: 'x', linea: null }, 'toString: x', null],
  [
    { ...fallo, preludio: true },
    "Una función de la hoja hecha con Programa no se pudo pasar a Python (NameError: name 'q' is not defined). Mira «Ver como Python» en ese programa.",
    null,
  ],
])('%j is told in Spanish', (error, msg, linea) => {
  expect(traduceErrorPython(error)).toEqual({ tipo: error.tipo, msg, linea, traza: 'Traceback…' });
});

const responde =
  (segun: Partial<Record<string, object>>): Contesta =>
  (p) =>
    segun[p.accion] ?? {};

test('a run asks for its packages only when it imports, and says when one does not arrive', async () => {
  const { motor, lineas } = arma(responde({ paquetes: { ok: false, msg: 'numpy' }, python: { res: vacia } }));
  const ejecuta = creaEjecuta(motor);
  expect(await ejecuta({ code: 'important = 1' })).toEqual({ ...vacia, ok: true });
  expect(await ejecuta({ code: 'x = 1\n  from numpy import *' })).toMatchObject({
    ok: false,
    error: {
      tipo: 'Paquetes',
      msg: expect.stringMatching(/^No se pudieron descargar los paquetes: numpy\..*conexión/),
    },
  });
  expect(lineas[0]!.pedidos.map((p) => p.accion)).toEqual(['init', 'python', 'paquetes']);
});

test('a program taken back before its turn never reaches Python', async () => {
  const { motor, lineas } = arma(responde({ python: { res: vacia } }));
  expect(await creaEjecuta(motor)({ code: 'import numpy', empieza: () => false })).toMatchObject({ ok: false });
  expect(lineas[0]!.pedidos.map((p) => p.accion)).toEqual(['init']);
});

test('without an engine the cell says why', async () => {
  const { motor } = arma(() => ({ ok: false, msg: 'falta memoria' }));
  expect(await creaEjecuta(motor)({ code: '1' })).toMatchObject({
    ok: false,
    error: { tipo: 'Motor', msg: motor.sinMotor() },
  });
});

test('a run stopped by the page keeps what it had printed', async () => {
  paraElReloj();
  const { motor, lineas } = arma((p) => (p.accion === 'python' ? null : {}), new SharedArrayBuffer(1));
  const corrida = creaEjecuta(motor)({ code: 'while True: pass', timeout: 50 });
  await vi.waitFor(() => expect(lineas[0]?.pedidos).toHaveLength(2));
  vi.advanceTimersByTime(50);
  const error = { tipo: 'KeyboardInterrupt', mensaje: '', linea: 1, traza: 't' };
  lineas[0]!.envia({ id: 2, ok: true, res: { ...vacia, stdout: 'a', error } });
  vi.advanceTimersByTime(0);
  expect(await corrida).toMatchObject({
    ok: false,
    stdout: 'a',
    error: { tipo: 'Motor', msg: 'Se canceló: el cálculo tardó más de 0 s.' },
  });
});

test('whoever loses what the cells had defined is told', async () => {
  const { motor } = arma((p) => (p.accion === 'python' && p.code === 'sin fin' ? null : { res: vacia }));
  const ejecuta = creaEjecuta(motor);
  await ejecuta({ code: 'a = 1' });
  const msg = async () => (await ejecuta({ code: 'sin fin', timeout: 20 })).error?.msg;
  expect(await msg()).toContain('ejecútalas de nuevo');
  expect(await msg()).not.toContain('ejecútalas de nuevo');
});

test('a new start for the cells is a new Python, where one has run a program', async () => {
  const { motor, lineas } = arma(responde({ python: { res: vacia } }));
  const ejecuta = creaEjecuta(motor);
  for (const reset of [true, false, true]) expect(await ejecuta({ code: 'pass', reset })).toMatchObject({ ok: true });
  expect(lineas.map((l) => [l.vivo, l.pedidos.length])).toEqual([
    [false, 3],
    [true, 2],
  ]);
});

beforeEach(() => expect(PythonAyuda.PY_JEDI).toContain('def _torv_jedi('));

test('the assistant never starts the engine, and only the newest question of a kind is asked', async () => {
  const { motor, lineas } = arma(responde({ jedi: { res: [] } }));
  const ayuda = creaAyuda(() => motor);
  expect([await ayuda({ tipo: 'errores', code: 'a' }), lineas.length]).toEqual([null, 0]);
  await motor.arranca();
  const preguntas = (['a', 'b', 'c'] as const).map((code) => ayuda({ tipo: 'errores', code }));
  const otra = ayuda({ tipo: 'firma', code: 'd', linea: 1, col: 1 });
  expect(await Promise.all([...preguntas, otra])).toEqual([null, null, [], []]);
  expect(lineas[0]!.pedidos).toMatchObject([{}, { req: { code: 'c' } }, { req: { code: 'd' } }]);
});
