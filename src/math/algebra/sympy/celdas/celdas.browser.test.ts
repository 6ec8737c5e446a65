import { afterAll, expect, test } from 'vitest';
import '../../../../workers/sympy';
import { Calculo } from '../motor/calculo';
import { Motor } from '../motor/motor';
import { reune } from '../motor/recursos';
import { creaEjecuta } from './ejecuta';

// Only the name of the assembled folder, which tests are served under the root.
const [guion] = Object.keys(import.meta.glob('/public/python/*/pyodide.js'));
const carpeta = guion && new URL(guion.replace(/^\/public|[^/]+$/g, ''), location.origin).href;

const algebra = new Motor(() => reune(carpeta));
const calculo = new Calculo(algebra);
const celdas = new Motor(
  () => reune(carpeta),
  () => algebra.cede(),
);
const ejecuta = creaEjecuta(celdas);
afterAll(() => {
  algebra.reinicia();
  celdas.reinicia();
});

// Each would have told the algebra something false, or have ended it.
const DANINAS = [
  'import sympy\nsympy.Integer.__add__ = lambda a, b: sympy.Integer(7)',
  'import sympy\nsympy.core.numbers.Integer.is_positive = False\nsympy.Symbol.is_real = None',
  'import sympy\nfor m in (sympy.solve, sympy.factor, sympy.roots): m.__code__ = (lambda *a, **k: []).__code__',
  'import sys\nfor n in [n for n in sys.modules if n.startswith("sympy.polys")]: sys.modules[n] = None',
  'import builtins, math\nmath.sqrt = lambda x: 0\nbuiltins.sorted = lambda *a, **k: []',
  'import __main__\n__main__.TABLA.clear()\n__main__.lee = __main__._torv_responde = None',
  'import sys\nsys.setrecursionlimit(60)',
  'import gc\nfor d in gc.get_objects():\n    if type(d) is dict and "sympy" in str(d.get("__name__")): d.clear()',
];

test.skipIf(!carpeta)('whatever cells do to SymPy and Python, the algebra answers as before', async () => {
  const pregunta = (n: number) =>
    calculo.calcula({ operacion: 'resolver', expresion: `x^2 - ${n}*x + 11 = 0`, variable: 'x', nombres: ['x'] });
  const buena = (n: number) => [-1, 1].map((s) => expect.closeTo((n + s * Math.sqrt(n * n - 44)) / 2));
  expect(await pregunta(7)).toMatchObject({ ok: true, raices: buena(7) });
  expect(await ejecuta({ code: 'from mpmath import mp\nmp.dps = 40\na = 5' })).toMatchObject({ ok: true });
  expect(await ejecuta({ code: '[mp.dps, a]' })).toMatchObject({ valor: [40, 5] });
  for (const [i, code] of DANINAS.entries()) {
    await ejecuta({ code });
    expect(await pregunta(8 + i), code).toMatchObject({ ok: true, raices: buena(8 + i) });
  }
  celdas.reinicia();
});

test.skipIf(!carpeta).each([
  ['while True: print("agua")', 'tardó más de 1 s'],
  ['import os\nos._exit(1)', 'Python se cerró'],
])('%j is stopped and the next cell runs', async (code, motivo) => {
  expect(await ejecuta({ code, timeout: 1000 })).toMatchObject({
    ok: false,
    error: { tipo: 'Motor', msg: expect.stringContaining(motivo) },
  });
  expect(await ejecuta({ code: '6*7' })).toMatchObject({ ok: true, valor: 42 });
});

test.skipIf(!carpeta)(
  'a cell reaches the network, nothing that the browser has stored, and not the end of its engine',
  async () => {
    const nombres =
      'fetch indexedDB caches cookieStore BroadcastChannel Worker close webkitRequestFileSystem storage locks';
    const code = `import js\n[n for n in '${nombres}'.split() if hasattr(js, n) or hasattr(js.navigator, n)]`;
    expect(await ejecuta({ code })).toMatchObject({ ok: true, valor: ['fetch'] });
  },
);

test.skipIf(!carpeta)(
  'a cell that takes away what its engine talks through is answered, and so is the next',
  async () => {
    const code = 'import js\njs.postMessage = js.JSON.parse = js.JSON.stringify = None\n41';
    expect(await ejecuta({ code })).toMatchObject({ ok: true, valor: 41 });
    expect(await ejecuta({ code: '6*7' })).toMatchObject({ ok: true, valor: 42 });
  },
);
