import '../../math/formulas/latex';
import { readFileSync } from 'node:fs';
import { loadPyodide } from 'pyodide';
import { expect, test } from 'vitest';
import { pythonArmado } from '../../../tools/python/armado.mjs';
import { hoja, leido } from '../../core/evaluador/hoja.prueba';
import { tareaDeSentencia } from '../../math/algebra/sympy/formula/decide';
import { hojaCon } from '../../math/algebra/sympy/hoja.prueba';
import { milesDudosos } from '../../math/formulas/lectura-llana';
import { calcula, conMotor } from '../../workers/sympy/motor.prueba';
import { RecetarioDatos } from '.';

const { recetas } = RecetarioDatos;
const delMotor = recetas.filter((r) => r.hoja && leido(hoja()(r.hoja)) === '→');
const piezas = (texto: string): string[] => texto.match(/[a-z]+|\d+/gi) ?? [];

conMotor('sheet forms that the algebra engine answers', () => {
  test.each(delMotor.map((r) => [r.hoja!, r.res]))('%s is %s', async (escrita, res) => {
    const decision = tareaDeSentencia(...hojaCon()(escrita));
    if (!decision || 'error' in decision) throw new Error(JSON.stringify(decision));
    const r = await calcula(decision.tarea);
    expect(piezas(r.ok ? r.texto : '')).toEqual(expect.arrayContaining(piezas(res)));
  });
});

test('no number of a sheet form looks like thousands', () => {
  expect(recetas.flatMap((r) => milesDudosos(r.hoja ?? ''))).toEqual([]);
});

const armado = pythonArmado();

test.skipIf(!armado)('the Python code of every recipe writes its result', async () => {
  const carpeta = `public/${armado!.carpeta}`;
  let escrito: string[] = [];
  const py = await loadPyodide({ stdLibURL: `${carpeta}python_stdlib.zip`, stdout: (linea) => escrito.push(linea) });
  const bibliotecas = new Uint8Array(readFileSync(`${carpeta}libs.zip`)).buffer;
  py.unpackArchive(bibliotecas, 'zip', { extractDir: py.runPython('import site; site.getsitepackages()[0]') });
  const mal = recetas.flatMap(({ t, py: codigo, res }) => {
    escrito = [];
    py.runPython(codigo, { globals: py.toPy({}) });
    return escrito.join('\n') === res ? [] : [`${t}: ${escrito.join('\n')}`];
  });
  expect(mal).toEqual([]);
});
