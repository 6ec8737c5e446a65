import { afterAll, expect, test } from 'vitest';
import '../../../../workers/sympy';
import { Motor } from '../motor/motor';
import { reune } from '../motor/recursos';
import { creaEjecuta } from './ejecuta';

// Only the name of the assembled folder, which tests are served under the root.
const [guion] = Object.keys(import.meta.glob('/public/python/*/pyodide.js'));
const carpeta = guion && new URL(guion.replace(/^\/public|[^/]+$/g, ''), location.origin).href;

const motor = new Motor(() => reune(carpeta));
const ejecuta = creaEjecuta(motor);
afterAll(() => motor.reinicia());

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
