/*
 * Checks the Python that traduce writes, in two ways. One group runs it in Pyodide and compares
 * what it prints with the value that prueba gives for the same program, or with a result written
 * by hand; it is skipped when the Python build is not there. The tests at the end only compare
 * text, so they run without it. Printed lines gather in the shared escrito, which corre replaces
 * before a run, so the tests that use it cannot overlap.
 */
import { loadPyodide } from 'pyodide';
import { beforeAll, describe, expect, test } from 'vitest';
import { pythonArmado } from '../../../../tools/python/armado.mjs';
import { sinPrisa } from '../../../../tools/reloj';
import { isMatrix, isQuantity, isTexto, type Valor } from '../../../core/evaluador/valores';
import { acabaEn } from '../bloques/corre/cuenta';
import { prueba } from '../bloques/corre.prueba';
import { type ProgramaEscrito, programaDe } from '../bloques/texto';
import type { NodoPrograma } from '../bloques/tipos';
import { ProgramaEjemplos } from '../ejemplos';
import { type OpcionesPython, traduce } from '.';

sinPrisa();

const armado = pythonArmado();
let escrito: string[] = [];
let py: Awaited<ReturnType<typeof loadPyodide>>;

/** What a Python text prints. */
function corre(codigo: string): string[] {
  escrito = [];
  // Fresh globals for each run: a name left by one script could hide an error in the next.
  py.runPython(codigo, { globals: py.toPy({}) });
  return escrito;
}

const numeros = (v: Valor): number[] => {
  if (isMatrix(v)) return v.data.flat().flatMap(numeros);
  return isQuantity(v) ? [v.si] : [];
};

describe.skipIf(!armado)('run by Python itself', () => {
  beforeAll(async () => {
    const stdLibURL = `public/${armado!.carpeta}python_stdlib.zip`;
    py = await loadPyodide({ stdLibURL, stdout: (linea) => escrito.push(linea) });
  });

  test.each(ProgramaEjemplos.map((e) => [e.titulo, e] as const))(
    '%s gives the same',
    (_, { prog, prueba: valores }) => {
      let corrida: ReturnType<typeof prueba> | undefined;
      // as long as a busy machine needs
      acabaEn(30_000, () => {
        corrida = prueba(prog, valores);
      });
      const { valor } = corrida!;
      const ultima = corre(traduce(prog, { prueba: valores }).codigo).at(-1)!;
      if (isTexto(valor!)) {
        expect(ultima).toBe(valor.texto);
        return;
      }
      // The name goes first, since a digit in it, as in x1 = 5, would count as a result.
      const leidos = ultima
        .replace(/^\w+ = /, '')
        .match(/-?\d+(?:\.\d+)?(?:e-?\d+)?/g)!
        .map(Number);
      const suyos = numeros(valor!);
      expect(leidos).toHaveLength(suyos.length);
      // The comparison is relative: the quotient has to be 1 to within 5e-7. An expected 0 is
      // divided by 1 instead, and the printed number has to be 0 to the same margin.
      for (const [i, n] of suyos.entries()) expect(leidos[i]! / (n || 1)).toBeCloseTo(n ? 1 : 0, 6);
    },
  );

  const da = (codigo: string, mas: Omit<ProgramaEscrito, 'codigo'> = {}, o: OpcionesPython = {}, antes = ''): string =>
    corre(antes + traduce(programaDe({ codigo, ...mas }), o).codigo).at(-1)!;

  // The expected values can be followed by hand. With n = 5 the sum from 1 to 5 gives 15, one
  // round adds 100, and 0.5, 1.5 and 2.5 add 3000: 3115. In the function that starts from S = 10
  // each call begins there again, so 11 + 12 + 10 = 33.
  test.each([
    [
      'a «continuar» does not skip the question of its loop',
      'i := 0\nrepetir\n  i := i + 1\n  si i > 1\n    continuar\nhasta que i >= 3\ni',
      '3',
    ],
    [
      'bounds that are no whole numbers',
      'S := 0\nn := 10/2\npara k desde 1 hasta n\n  S := S + k\nrepetir n/5 veces\n  S := S + 100\npara cada x en 0.5..3\n  S := S + 1000\nS',
      '3115',
    ],
    [
      'any «_» takes everything, and nothing follows it',
      'según 3\n  caso _, > 90\n    devolver 1\n  caso 3\n    devolver 2\n  en otro caso\n    devolver 3',
      '1',
    ],
    ['a copy of a vector is another vector', 'v := [1, 2]\nw := v\nw[1] := 9\nv', '[1, 2]'],
    ['vectors add as vectors', 'v := [1, 2]\nw := 2*v + [1, 1]\nw', '[3, 5]'],
    ['a matrix grows', 'M[2, 2] := 5\nM', '[[0, 0], [0, 5]]'],
    ['names that Python keeps for itself', 'λ := 2\nlambda := 3\nmax := 4\nlambda + max', '7'],
    ['texts inside texts', 'función di(t)\n  devolver "<{t}>"\nx := 1/2\n“{di("a")} {x}”', '<a> 0.5'],
    ['a matrix is walked element by element', 'M := [1, 2; 3, 4]\nS := 0\npara cada x en M\n  S := S + x\nS', '10'],
    [
      'a function starts from the variable of the program',
      'S := 10\nfunción mas(x)\n  S := S + x\n  devolver S\nmas(1) + mas(2) + S',
      '33',
    ],
    ['a variable that is called like its unit', 'm := 3 kg\nV := 9 V\na := (2 m)/(s^2)\ns := 2\nm*a + V/s', '10.5'],
    ['an element behind its own index', 'v := [5, 6, 7]\nk := 4/2\nv[k + 1] + v[1]', '12'],
  ])('%s', (_, codigo, valor) => expect(da(codigo)).toBe(valor));

  test('what the program changes of the sheet begins with its value there', () => {
    const arriba = new Set(['n', 'v']);
    expect(da('n := n + 1\nn', {}, { arriba }, 'n = 5\nv = [1]\n')).toBe('6');
    // The program prints its own copy, [7, 2], and the print after it shows that the v outside
    // keeps [1, 2].
    const cambia = 'v[1] := 7\nv';
    expect(corre(`v = [1, 2]\n${traduce(programaDe({ codigo: cambia }), { arriba }).codigo}print(v)`)).toEqual([
      '[7, 2]',
      '[1, 2]',
    ]);
  });

  test('what only shows something prints nothing more', () => {
    const codigo = 'función saluda(x)\n  mostrar "Hola, {x}"\nsaluda("Ana")\nsaluda("Luis")';
    expect(corre(traduce(programaDe({ codigo })).codigo)).toEqual(['Hola, Ana', 'Hola, Luis']);
  });

  test('nothing that is no formula runs', () => {
    // A line break inside a field would let the rest stand as a statement of its own, so this text
    // goes into several kinds of block. The script must also still parse, or runPython throws.
    const malo = '\nprint("malo")\r\nprint("malo")';
    const nodos: NodoPrograma[] = [
      { id: 'a', t: 'nota', texto: `hola${malo}` },
      { id: 'b', t: 'linea', txt: `x := (${malo}` },
      {
        id: 'c',
        t: 'para',
        var: `k in [1]: print("malo") #`,
        desde: { txt: '1' },
        hasta: { txt: '1' },
        paso: null,
        cuerpo: [],
      },
      { id: 'd', t: 'si', ramas: [{ id: 'e', txt: `∧${malo}`, cuerpo: [] }], sino: null },
      { id: 'f', t: 'segun', txt: '1', casos: [{ id: 'g', txt: `1,,${malo}`, cuerpo: [] }], otro: null },
      { id: 'i', t: 'romper' },
      { id: 'h', t: 'devolver', txt: `"a${malo.replaceAll('"', "'")}\\"` },
    ];
    // Quotes and a backslash that could end the docstring early.
    const doc = 'Dice "hola" \\"""';
    const prog = { nombre: 'f', params: [], funcion: true, doc, cuerpo: nodos };
    expect(corre(traduce(prog).codigo).filter((l) => l === 'malo')).toEqual([]);
  });
});

test('reads like the program', () => {
  const prog = programaDe({
    nombre: 'S',
    params: ['n'],
    codigo: 'S := 0\npara k desde 2 hasta n paso 2\n  S := S + 1/k^2\ndevolver S',
  });
  // n has neither a trial value nor a default, so no call follows the definition. The end becomes
  // n + 1 because range leaves its end out.
  expect(traduce(prog).codigo).toBe(
    'def S(n):\n    S = 0\n    for k in range(2, n + 1, 2):\n        S = S + 1/k**2\n    return S\n',
  );
});

// The end of range moves by one in the direction of the count: up to n - 1 gives n, and down to 1
// gives 0.
test.each([
  ['para k desde 0 hasta n - 1\n  k', 'range(0, n)'],
  ['para k desde 10 hasta 1 paso -1\n  k', 'range(10, 0, -1)'],
  ['para t desde 0 hasta 1 paso 0.1\n  t', 'rango(0, 1, 0.1)'],
  ['según n\n  caso 1, 2\n    n\n  caso > 90\n    n\n  caso 3..5\n    n', 'case _ if 3 <= n <= 5:'],
  ['según n\n  caso 1, 2\n    n', 'case 1 | 2:'],
  ['si ¬(a = 1 ∨ b ≠ 2)\n  a', 'if not (a == 1 or b != 2):'],
  ['si dia = "Lunes"\n  dia', 'if normaliza(dia) == "lunes":'],
  ['mostrar "Hola, {nombre}"', 'print(f"Hola, {nombre}")'],
  ['mostrar x', 'print("x =", x)'],
  ['v := 3*20 km/h', 'v = 3*(20*1000)/3600'],
])('%s', (codigo, renglon) => expect(traduce(programaDe({ codigo, params: ['n'] })).codigo).toContain(renglon));
