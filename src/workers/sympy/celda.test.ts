import { expect, test } from 'vitest';
import { CatalogoPython } from '../../datos/catalogo-python';
import type { CorridaPython, Pregunta, SalidaCelda } from '../../math/algebra/sympy/celdas/tipos';
import { PythonAyuda } from '../../math/programa/python-ayuda';
import { conMotor, pide } from './motor.prueba';

// One engine serves all test files: only this one may run cells, or they would share their names.

/** One run in a fresh namespace, unless the test says otherwise. */
async function corre(code: string, mas: CorridaPython = {}): Promise<SalidaCelda> {
  const { vars = {}, unidades = {}, preludio = '', reset = true } = mas;
  const r = await pide({ accion: 'python', code, vars: vars!, unidades: unidades!, preludio, reset });
  if (!r.ok) throw new Error(r.msg);
  return r.res as SalidaCelda;
}

conMotor('cells on the real Python', () => {
  test.each<[string, Partial<SalidaCelda>]>([
    ['x = 3\nx**2', { repr: '9', valor: 9, error: null }],
    ['x = 3', { repr: null, valor: null }],
    ['print("a")\nimport sys; print("b", file=sys.stderr)', { stdout: 'a\nb' }],
    ['"año"', { repr: "'año'", valor: 'año' }],
    [
      'from sympy import *\nx = symbols("x")\n[Rational(1, 4), pi, x + 1, oo, nan, True]',
      { valor: [0.25, Math.PI, 'x + 1', null, null, true] },
    ],
    [
      'from sympy import Matrix\nresultado = Matrix([[1, 2], [3, 4]])',
      {
        resultado: [
          [1, 2],
          [3, 4],
        ],
      },
    ],
    ['a = []; a.append(a); a', { valor: [null] }],
    ['{"x": 1, 2: (1, 2)}', { valor: { x: 1, '2': [1, 2] } }],
    ['10**400', { valor: null }],
    ['[1 + 2j, float("nan")]', { valor: ['(1+2j)', null] }],
    ['exit()', { error: null }],
  ])('%j', async (code, esperada) => {
    expect(await corre(code)).toMatchObject(esperada);
  });

  test('the result is that of this run, never the one before', async () => {
    expect((await corre('resultado = 7')).resultado).toBe(7);
    expect((await corre('x = 1', { reset: false })).resultado).toBeNull();
    expect(await corre('1/0', { reset: false })).toMatchObject({
      resultado: null,
      error: { tipo: 'ZeroDivisionError' },
    });
    // The sheet may have a value of that name: it is read, and is no result of the cell.
    const conValor = { vars: { resultado: 5 }, reset: false };
    expect(await corre('resultado + 1', conValor)).toMatchObject({ valor: 6, resultado: null });
    expect(await corre('resultado = resultado + 1', conValor)).toMatchObject({ resultado: 6 });
  });

  test('cells share their names, and the values of the sheet come again with each run', async () => {
    await corre('def doble(v):\n    return 2*v\nv = 1');
    const vars = {
      v: 20,
      M: [
        [1, 2],
        [3, 4],
      ],
      z: { re: 1, im: 2 },
    };
    const r = await corre('[doble(v), M[1][0], abs(z)**2, unidades["v"]]', {
      vars,
      unidades: { v: 'm/s' },
      reset: false,
    });
    expect(r.valor).toMatchObject([40, 3, expect.closeTo(5), 'm/s']);
    const griegas = { vars: { alpha: 1, lamda_0: 2, Delta: 3, v: 4 } };
    expect((await corre('[α, λ_0, Δ, alpha, v]', griegas)).valor).toEqual([1, 2, 3, 1, 4]);
    expect((await corre('doble(1)')).error).toMatchObject({ tipo: 'NameError', linea: 1 });
  });

  test('what the sheet no longer defines is gone, and what the cells have defined stays', async () => {
    await corre('doble = f(v)', { vars: { v: 3, alpha: 1 }, preludio: 'def f(x):\n    return 2*x' });
    expect(
      (await corre('[n for n in ("v", "f", "alpha", "α", "doble") if n in globals()]', { reset: false })).valor,
    ).toEqual(['doble']);
  });

  test("what a cell puts in the place of Python's own words is gone with its run", async () => {
    await corre('import builtins\nfor n in ("print", "len", "isinstance", "str"): setattr(builtins, n, None)');
    expect(await corre('print(len("abc"))')).toMatchObject({ stdout: '3', error: null });
  });

  test('the line of an error is that of this cell', async () => {
    await corre('\n\n\n\ndef mala():\n    return 1/0');
    expect((await corre('x = 1\n\nmala()', { reset: false })).error).toMatchObject({
      linea: 3,
      tipo: 'ZeroDivisionError',
    });
    expect((await corre('x = 1\ny = (')).error).toMatchObject({ linea: 2, tipo: 'SyntaxError' });
    expect((await corre('import json\njson.loads("{")')).error).toMatchObject({ linea: 2, tipo: 'JSONDecodeError' });
    const traza = (await corre('def f():\n    g()\n\nf()')).error!.traza;
    expect(traza).toContain('g()');
    expect(traza).not.toContain('_torv');
  });

  test('a program of the sheet that fails stops the run before the code', async () => {
    const r = await corre('print("corre")', { preludio: 'def f():\n    pass\nfalta' });
    expect(r).toMatchObject({ stdout: '', error: { tipo: 'NameError', preludio: true, linea: 3 } });
    expect((await corre('f(2)', { preludio: 'def f(x):\n    return x/0' })).error).toMatchObject({
      linea: 1,
      preludio: false,
    });
  });

  test('a flood of output is cut and told', async () => {
    const r = await corre('for k in range(200000):\n    print("línea", k)');
    expect(r.stdout.length).toBeLessThan(70_000);
    expect(r.stdout).toMatch(/línea 0\n.*omiten [\d ]+ caracteres más\)$/s);
    expect((await corre('resultado = list(range(1000000))')).stdout).toContain('demasiados datos');
  });

  test('a package that cannot be fetched is told by its name; one that nobody knows is left to Python', async () => {
    expect(await pide({ accion: 'paquetes', code: 'import numpy as np' })).toMatchObject({ ok: false, msg: 'numpy' });
    expect(await pide({ accion: 'paquetes', code: 'import sympy, math, inventado' })).toMatchObject({ ok: true });
    expect((await corre('import inventado')).error).toMatchObject({
      tipo: 'ModuleNotFoundError',
      mensaje: "No module named 'inventado'",
    });
  });

  test('the assistant knows what the cells have calculated', async () => {
    await corre('from sympy import Matrix\nM = Matrix([[1, 2], [3, 4]])');
    const asiste = async (req: Pregunta): Promise<unknown> =>
      (await pide({ accion: 'jedi', req, py: PythonAyuda.PY_JEDI })) as unknown;
    const info = { tipo: 'info', linea: 1, palabra: 'M' } as const;
    expect(await asiste({ tipo: 'completar', code: 'M.eigenva', linea: 1, col: 9 })).toMatchObject({
      res: [{ n: 'eigenvals' }],
    });
    expect(await asiste({ ...info, code: '2*M', col: 2 })).toMatchObject({
      res: { valor: 'Matrix([\n[1, 2],\n[3, 4]])' },
    });
    expect(await asiste({ ...info, code: 'otra.M', col: 5 })).not.toHaveProperty('res.valor');
  });

  test('the examples and templates that the editor offers run', async () => {
    const { BUILTINS, MODULOS, PLANTILLAS, miembrosDe } = CatalogoPython;
    const textos = [
      ...BUILTINS.map((e) => e.ej!),
      ...['math', 'sp'].flatMap((alias) => miembrosDe(alias).map((e) => `${MODULOS[alias]!.importa}\n${e.ej}`)),
      ...PLANTILLAS.map(({ c }) => c.replace(/\$\{\d+:(.*?)\}|\$0/g, '$1')),
    ].filter((texto) => !/numpy|matplotlib|scipy|pandas/.test(texto));
    const code = `
def falla(texto):
    try:
        exec(texto, {})
    except Exception as error:
        return f"{texto}: {error!r}"
[f for f in map(falla, textos) if f]`;
    expect(textos.length).toBeGreaterThan(200);
    expect((await corre(code, { vars: { textos } })).valor).toEqual([]);
  });
});
