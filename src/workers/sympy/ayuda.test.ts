import { expect, test } from 'vitest';
import type { Pregunta } from '../../math/algebra/sympy/celdas/tipos';
import { PythonAyuda } from '../../math/programa/python-ayuda';
import { calcula, conMotor, pide } from './motor.prueba';

async function pregunta(req: Pregunta): Promise<unknown> {
  const r = await pide({ accion: 'jedi', req, py: PythonAyuda.PY_JEDI });
  if (!r.ok) throw new Error(r.msg);
  return r.res;
}

/** A question about the place of the bar in a text. */
function en(escrito: string, resto: object): Pregunta {
  const antes = escrito.slice(0, escrito.indexOf('|')).split('\n');
  return { code: escrito.replace('|', ''), linea: antes.length, col: antes.at(-1)!.length, ...resto } as Pregunta;
}

conMotor('the assistant of the code editor', () => {
  test.each([
    ['import math\nmath.sq|', { tipo: 'completar' }, [{ n: 'sqrt', t: 'function', m: 'math' }]],
    [
      'import sympy as sp\nsp.integrat|',
      { tipo: 'detalle', nombre: 'integrate' },
      { firma: expect.stringMatching(/^integrate\(/), doc: expect.stringMatching('integral') },
    ],
    ['def f(a, b=2):\n  "suma"\nf(1, |)', { tipo: 'firma' }, [{ n: 'f', ps: ['a', 'b=2'], i: 1, doc: 'suma' }]],
    [
      's = "😀"; a = 1\nb = |a\ndef f(a): return a',
      { tipo: 'referencias' },
      [
        { linea: 1, col: 10, n: 'a' },
        { linea: 2, col: 4, n: 'a' },
      ],
    ],
    ['a = 1\nb = |a', { tipo: 'definicion' }, { linea: 1, col: 0, n: 'a' }],
    ['pri|nt(1)', { tipo: 'definicion' }, null],
    ['x = "😀"; y = 2x|', { tipo: 'errores' }, [{ linea: 1, col: 15, msg: 'invalid decimal literal' }]],
    ['x = 2|', { tipo: 'errores' }, []],
  ])('%s %j', async (escrito, resto, esperada) => {
    const r = await pregunta(en(escrito, resto));
    if (esperada) expect(r).toMatchObject(esperada);
    else expect(r).toBeNull();
  });

  test('the operations still work once it is there', async () => {
    await pregunta(en('pri|', { tipo: 'completar' }));
    const campos = { ecuaciones: 'x**2 + y**2 = 25; x*y = 12', variables: 'y', nombres: ['x', 'y'] };
    expect(await calcula({ operacion: 'sistema', ...campos })).toMatchObject({ ok: true });
  });
});
