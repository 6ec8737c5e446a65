import { resolve } from 'node:path';
import { expect, test } from 'vitest';
import { pythonArmado } from '../../../tools/python/armado.mjs';
import { arranca } from './arranque';
import type { Fuente } from './fuente';
import { fuenteDeDisco } from './fuente.prueba';

const armado = pythonArmado();
const conMemoria = armado?.archivos.some(({ nombre }) => nombre === 'memoria.bin');

const MIRA = `
import gc, json, os, random, sympy
json.dumps([gc.get_freeze_count() > 0, str(sympy.factor('x**2 - 1')), os.environ['MPLBACKEND'], random.random()])
`;

test.skipIf(!conMemoria)('the engine starts from its stored memory, and without it when that is damaged', async () => {
  const indexURL = `${resolve('public', armado!.carpeta)}/`;
  const disco = fuenteDeDisco(indexURL);
  const mira = async (fuente: Fuente): Promise<unknown[]> => {
    const { py } = await arranca({ id: 1, accion: 'init', py: 'import sys', indexURL }, fuente, () => {});
    return JSON.parse(py.runPython(MIRA) as string) as unknown[];
  };
  const bien = ['(x - 1)*(x + 1)', 'AGG'];
  const [una, otra] = [await mira(disco), await mira(disco)];
  expect([una.slice(0, 3), otra.slice(0, 3)]).toEqual([
    [true, ...bien],
    [true, ...bien],
  ]);
  expect(una[3], 'chance is not stored').not.toBe(otra[3]);
  const danada = async (): Promise<ArrayBuffer> => {
    const memoria = await disco.memoria();
    new Uint8Array(memoria).fill(0, 0, 64);
    return memoria;
  };
  expect((await mira({ ...disco, memoria: danada })).slice(0, 3)).toEqual([false, ...bien]);
});
