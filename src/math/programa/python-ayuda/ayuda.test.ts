import { expect, test } from 'vitest';
import { PythonAyuda } from '.';

const { expandeBarra, firmaEditor, parametroActivo, paramsDeFirma, rangoDelError, unicodeTrasBarra } = PythonAyuda;

test.each([
  ['max(1, ', 1],
  ['print("a, b", sep=(1, 2), x', 2],
  ['print("sin cerrar, ', 0],
  ["f(a, # it's, here\n  b, ", 2],
  ["f('''a\n, b''', ", 1],
  ['f(g(1, 2), ', 1],
  ['f([1, 2', null],
  ['f(1)', null],
  ['x = 2', null],
  ['"\\"(", f(', 0],
])('%j is typing argument %j', (texto, indice) => expect(parametroActivo(texto)).toBe(indice));

test('a signature is cut into its parameters, and each is found in its label', () => {
  expect(paramsDeFirma('np.array(object, shape=(2, 3), *, dtype=None,) ')).toEqual([
    'object',
    'shape=(2, 3)',
    '*',
    'dtype=None',
  ]);
  expect([paramsDeFirma('pi'), paramsDeFirma('f( )')]).toEqual([[], []]);
  const { label, parameters, activo } = firmaEditor({ n: 'max', ps: ['x', '*args'], i: 5 });
  expect(parameters.map((p) => label.slice(...p.label))).toEqual(['x', '*args']);
  expect([label, activo, firmaEditor({ n: 'f', ps: ['**k'], i: 3 }).activo]).toEqual(['max(x, *args)', 1, 3]);
});

test.each([
  [{ traza: "NameError: name 'ang' is not defined", msg: '' }, '  y = angulo + ang', [16, 19]],
  [{ traza: '', msg: '«año» no está definido (línea 1)' }, 'año1 + año', [8, 11]],
  [{ traza: "AttributeError: 'int' object has no attribute 'q'", msg: '' }, 'x.q', [3, 4]],
  [{ traza: 'ZeroDivisionError: division by zero', msg: '' }, '    1/0  ', [5, 8]],
  [{ traza: '', msg: '' }, '', [1, 2]],
])('the error is underlined where it is: %j', (error, linea, [col, colFin]) => {
  expect(rangoDelError(error, linea)).toEqual({ col, colFin });
});

test('a backslash name becomes its character', () => {
  expect(expandeBarra('2*\\alpha')).toMatchObject({ c: 'α', tex: '\\alpha', borrar: 6 });
  expect(expandeBarra('\\alp')).toMatchObject({ c: 'α', borrar: 4 });
  expect(expandeBarra('\\ep')).toMatchObject({ opciones: [{ c: 'ε' }, { c: 'ϵ' }] });
  expect([expandeBarra('alpha'), expandeBarra('\\n'), expandeBarra('\\zzz')]).toEqual([null, expect.anything(), null]);
  expect(unicodeTrasBarra('\\mu')).toMatchObject([{ c: 'μ', hex: 'U+03BC' }]);
});
