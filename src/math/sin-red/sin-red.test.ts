import { webcrypto } from 'node:crypto';
import { expect, test } from 'vitest';
import { deEstricta, urlEstricta } from './direccion';
import { gruposDePaquetes } from './paquetes';
import { archivosDe, borra, derivadaBuena, descarga, factorBueno, huella, megas, plan, revisa } from './sin-red';

const subtle = webcrypto.subtle as unknown as SubtleCrypto;

/** A cache in memory, with the calls that the engine makes. */
function caja() {
  const dentro = new Map<string, Response>();
  return {
    match: async (url: string) => dentro.get(url)?.clone(),
    put: async (url: string, r: Response) => void dentro.set(url, r),
    delete: async (url: string) => dentro.delete(url),
  } as unknown as Cache;
}

test.each([
  [0, '1 kB'],
  [2 ** 20 - 1, '1024 kB'],
  [2 ** 20, '1,0 MB'],
  [2 ** 30, '1,0 GB'],
])('%d bytes are %s', (b, texto) => expect(megas(b)).toBe(texto));

test('a strict address goes and comes back; other hosts are refused', () => {
  const pagina = 'http://aula.example:81/mate/index.html?x#h';
  const propia = { host: 'aula.example:81', protocol: 'http:' };
  const estricta = urlEstricta('https://p.example/v1/full/a.js?q', pagina);
  expect(estricta).toBe('http://aula.example:81/mate/__sin-red__/p.example/v1/full/a.js');
  expect(deEstricta(new URL(estricta).pathname, ['p.example'], propia)).toBe('https://p.example/v1/full/a.js');
  expect(deEstricta('/mate/__sin-red__/p.example.malo.example/a.js', ['p.example'], propia)).toBeNull();
  const nuestra = urlEstricta('http://aula.example:81/mate/python/a.js', pagina);
  expect(deEstricta(new URL(nuestra).pathname, [], propia)).toBe('http://aula.example:81/mate/python/a.js');
});

test('only what has the right digest stays; one failure does not stop the rest', async () => {
  const bytes = new TextEncoder().encode('hola');
  const sri = await huella(subtle, bytes);
  const archivos = ['bien', 'otra', 'caida', 'guardada'].map((n) => ({ url: `https://p.example/${n}`, bytes: 4, sri }));
  const c = caja();
  await c.put('https://p.example/guardada', new Response('hola'));
  await c.put('https://p.example/otra', new Response('rota'));
  const servidor = async (url: string) =>
    url.endsWith('caida') ? new Response('', { status: 503 }) : new Response(url.endsWith('otra') ? 'mala' : 'hola');
  const progreso: number[] = [];
  const informe = await descarga({
    archivos,
    caja: c,
    subtle,
    fetch: servidor as unknown as typeof fetch,
    alProgreso: (hechos) => progreso.push(hechos),
  });
  expect(informe).toMatchObject({ ok: false, cancelado: false, bajados: 1, yaEstaban: 1, bytes: 16 });
  expect(informe.fallos.map((f) => f.msg)).toEqual([
    'la huella no cuadra (llegó otra cosa: 4 bytes)',
    'el servidor contestó 503',
  ]);
  expect(progreso.at(-1)).toBe(16);
  expect(progreso).toEqual(progreso.toSorted((a, b) => a - b));
  const revision = await revisa({ caja: c, subtle, archivos });
  expect(revision).toMatchObject({ estan: 2, malas: [], total: 4 });
  expect(await borra({ caja: c, archivos })).toBe(2);
});

test('the plan always holds the core; the answers of the test are exact', () => {
  const grupo = (id: string, obligatorio: boolean) => ({ id, obligatorio, archivos: [{ url: id, bytes: 2, sri: '' }] });
  const cat = { base: '', paquetes: '', grupos: [grupo('nucleo', true), grupo('numerico', false)] };
  expect([plan(cat).bytes, plan(cat, ['numerico']).bytes, plan(null).bytes]).toEqual([2, 4, 0]);
  expect([factorBueno(' (x + 1) * (x-1)'), factorBueno('(x-1)(x+1)')]).toEqual([true, false]);
  expect([derivadaBuena('3 * x ** 2'), derivadaBuena('3*x^2')]).toEqual([true, false]);
});

test('the packages of the cells come with what they build on, checked by the digests of their own list', async () => {
  const bytes = new TextEncoder().encode('hola');
  const sha256 = Buffer.from(await subtle.digest('SHA-256', bytes)).toString('hex');
  const paquete = (nombre: string, ...depends: string[]) => [nombre, { depends, file_name: `${nombre}.whl`, sha256 }];
  const packages = Object.fromEntries([
    paquete('numpy'),
    paquete('scipy', 'numpy'),
    paquete('pandas', 'numpy', 'dateutil'),
    paquete('dateutil', 'six'),
    paquete('six'),
    paquete('matplotlib', 'numpy', 'dateutil'),
    paquete('otro'),
  ]);
  const grupos = gruposDePaquetes({ packages }, 'https://p.example/');
  const nombres = (archivos: { url: string }[]) =>
    archivos.map((a) => a.url.split('/').at(-1)!.split('.')[0]).join(' ');
  expect(grupos.map((g) => `${g.id}: ${nombres(g.archivos)}`)).toEqual([
    'numerico: numpy scipy pandas dateutil six',
    'graficas: matplotlib numpy dateutil six',
  ]);
  const archivos = archivosDe(grupos);
  expect(archivos).toHaveLength(6);
  const servidor = async (url: string) => new Response(url.endsWith('six.whl') ? 'mala' : 'hola');
  const informe = await descarga({ archivos, caja: caja(), subtle, fetch: servidor as unknown as typeof fetch });
  expect([informe.bajados, nombres(informe.fallos)]).toEqual([5, 'six']);
});
