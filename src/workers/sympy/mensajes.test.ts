import { expect, onTestFinished, test, vi } from 'vitest';
import { creaBuzon, fuenteDe } from './fuente';
import { creaAtencion } from './mensajes';
import { calcula, conMotor, pide } from './motor.prueba';

test('before the start nothing else is done; a folder without a runtime is told', async () => {
  const avisos: unknown[] = [];
  const falta = async (): Promise<never> => {
    throw new Error('Failed to fetch');
  };
  const atiende = creaAtencion(
    () => ({ inicia: falta, bibliotecas: falta }),
    (evento) => avisos.push(evento),
  );
  expect(await atiende({ id: 1, accion: 'paquete', pkg: 'numpy' })).toEqual({
    id: 1,
    ok: false,
    msg: 'el motor no está listo',
  });
  expect(await atiende({ id: 2, accion: 'init', py: '', indexURL: '' })).toMatchObject({ msg: 'Failed to fetch' });
  expect(avisos[0]).toEqual({ evento: 'progreso', msg: 'Descargando Python…', pct: 8 });
});

test('a runtime that would wait for ever for one of its files fails when that does not arrive', async () => {
  onTestFinished(() => void vi.unstubAllGlobals());
  vi.stubGlobal('importScripts', () => {});
  vi.stubGlobal('fetch', async () => new Response(null, { status: 504 }));
  vi.stubGlobal('loadPyodide', () => fetch('p/pyodide.asm.wasm').catch(() => new Promise(() => {})));
  await expect(fuenteDe({ indexURL: 'p/' }, creaBuzon()).inicia({})).rejects.toThrow('Failed to fetch');
});

test('libraries that cannot come are told before the interpreter has started', async () => {
  const nunca = (): Promise<never> => new Promise(() => {});
  const atiende = creaAtencion(
    () => ({ inicia: nunca, bibliotecas: () => Promise.reject(new Error('Failed to fetch libs.zip')) }),
    () => {},
  );
  expect(await atiende({ id: 1, accion: 'init', py: '', indexURL: '' })).toMatchObject({
    msg: 'Failed to fetch libs.zip',
  });
});

conMotor('the worker on the real runtime', () => {
  test('answers what the offline check asks', async () => {
    const factor = await calcula({ operacion: 'factorizar', expresion: 'x**2 - 1', nombres: ['x'], variable: 'x' });
    expect(factor).toMatchObject({ ok: true, texto: expect.stringMatching(/^\(x - 1\)\*\(x \+ 1\)$/) });
    const tarea = { operacion: 'derivada', expresion: 'x**3', variable: 'x', orden: 1, punto: '', nombres: ['x'] };
    expect(await calcula(tarea)).toMatchObject({ ok: true, texto: '3*x**2' });
  });

  test('a package that does not arrive is told', async () => {
    expect(await pide({ accion: 'paquete', pkg: 'no-existe' })).toMatchObject({ ok: false });
    expect(await pide({ accion: 'paquetes', code: 'x = 1' })).toMatchObject({ ok: true });
  });

  test('no text runs as Python', async () => {
    const r = await calcula({
      operacion: 'factorizar',
      expresion: "__import__('js').fetch",
      nombres: [],
      variable: 'x',
    });
    expect(r).toMatchObject({ ok: false });
  });
});
