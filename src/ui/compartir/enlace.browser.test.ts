import { afterEach, expect, test, vi } from 'vitest';
import { baseDe, enlace, lee } from './enlace';

afterEach(() => vi.unstubAllGlobals());

const fragmento = (url: string): string => url.slice(url.indexOf('#h=') + 3);
const HOJA = { formato: 'torv-1', title: 'Año ∑ 😀', regions: [{ type: 'math', latex: 'x'.repeat(90_000) }, {}] };

test('a sheet comes out of its link as it went in, also where the browser cannot compress', async () => {
  const comprimido = await enlace(HOJA);
  expect(await lee(fragmento(comprimido.url))).toEqual(HOJA);
  expect([comprimido.comprimido, comprimido.regiones, comprimido.bytes < 1000]).toEqual([true, 2, true]);
  vi.stubGlobal('CompressionStream', undefined);
  const llano = await enlace(HOJA);
  expect([fragmento(llano.url)[0], llano.bytes]).toEqual(['p', llano.crudo]);
  expect(await lee(fragmento(llano.url))).toEqual(HOJA);
});

test('what is no whole sheet is refused in words', async () => {
  const { url } = await enlace(HOJA);
  const bueno = fragmento(url);
  const casos: [frag: string, dice: RegExp][] = [
    [`x${bueno.slice(1)}`, /no lleva una hoja/],
    [bueno.slice(0, -40), /incompleto/],
    ['zA', /incompleto/],
    ['pab+c', /incompleto/],
    ['pYWJj', /dañado/],
  ];
  for (const [frag, dice] of casos) await expect(lee(frag)).rejects.toThrow(dice);
});

test('a small link that would grow without end is given up early', async () => {
  const { url } = await enlace({ relleno: '0'.repeat(21 * 1024 * 1024) });
  expect(url.length).toBeLessThan(100_000);
  await expect(lee(fragmento(url))).rejects.toThrow(/demasiado grande/);
});

test('a link begins with an address that others can open, if there is one', () => {
  const web = 'https://hoja.example/';
  const base = (pagina: string, publicada = web) => Object.values(baseDe(new URL(pagina), publicada));
  expect(base('http://192.168.1.7:8080/a/?b=1#c')).toEqual(['http://192.168.1.7:8080/a/?b=1', false, false]);
  for (const pagina of ['http://localhost:8080/', 'http://127.0.0.1/', 'http://[::1]/', 'file:///C:/t/index.html']) {
    expect(base(pagina)).toEqual([web, true, false]);
    expect(base(pagina, '')).toEqual([pagina, false, true]);
  }
});
