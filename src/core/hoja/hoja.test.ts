import { afterEach, expect, test } from 'vitest';
import { Document, type RegionRecord } from '../documento';
import { ARCHIVO_VACIO, MAX_REGIONES, MIGRACIONES, TOPE_FORMULA, valida } from '.';

Document.register('math', class {} as never);
Document.register(
  'delicada',
  Object.assign(class {}, {
    validateData(r: RegionRecord, recorta: (que: string) => void) {
      if (r.n === 'mal') throw new Error('no se entiende');
      for (let i = 0; i < 60; i++) recorta('algo');
      return r.n ? { ...r, n: 1 } : null;
    },
  }) as never,
);

const texto = (regions: unknown, resto = {}): string =>
  JSON.stringify({ formato: 'torv-1', title: 't', meta: {}, regions, ...resto });
const region = (resto: object): RegionRecord => valida(texto([{ type: 'math', ...resto }])).regions[0]!;
const honda = (n: number): string => '['.repeat(n) + ']'.repeat(n);

afterEach(() => MIGRACIONES.clear());

test.each([
  ['nothing', '', ARCHIVO_VACIO],
  ['a mark and blanks', '\uFEFF \n', ARCHIVO_VACIO],
  ['half a file', texto([{ type: 'math' }]).slice(0, 50), 'El archivo no es un JSON válido.'],
  ['a list', '[]', 'El archivo no tiene el formato de Torvaly (falta la lista de regiones).'],
  [
    'regions that are no list',
    '{"regions":{}}',
    'El archivo no tiene el formato de Torvaly (falta la lista de regiones).',
  ],
  ['a deep nothing', honda(10_000), 'El archivo no tiene el formato de Torvaly (falta la lista de regiones).'],
  ['a newer format', texto([], { formato: 'torv-9' }), /no conoce \(«torv-9»\)/],
  ['a format that is no text', texto([], { formato: { toString: 1 } }), /no conoce \(«»\)/],
])('%s is refused in a sentence', (_, entrada, mensaje) => expect(() => valida(entrada)).toThrow(mensaje));

test('older formats are brought up to date; steps that go round in circles end', () => {
  MIGRACIONES.set('torv-0', (h) => ({ ...h, formato: 'torv-1', title: 'nueva' }));
  expect(valida(texto([], { formato: 'torv-0' })).title).toBe('nueva');
  MIGRACIONES.set('a', (h) => void Object.assign(h, { formato: 'b' }));
  MIGRACIONES.set('b', (h) => void Object.assign(h, { formato: 'a' }));
  expect(valida(`\uFEFF${texto([], { formato: 'a', title: '' })}`).title).toBe('Hoja de trabajo');
});

test('one bad region never costs the others, and each loss is counted', () => {
  const malas = [
    null,
    3,
    [],
    {},
    { type: 7 },
    { type: 'con blanco' },
    { type: 'delicada' },
    { type: 'delicada', n: 'mal' },
  ];
  const buenas = [
    { type: 'math', latex: '1' },
    { type: 'holograma', rayos: [1] },
    { type: 'delicada', n: 5 },
  ];
  const hoja = valida(texto([...malas, ...buenas, 'honda']).replace('"honda"', `{"type":"math","x":${honda(10_000)}}`));
  expect(hoja.regions).toMatchObject([buenas[0], buenas[1], { n: 1 }]);
  expect([hoja.omitidas, hoja.desconocidas, hoja.recortes.length]).toEqual([malas.length + 1, 1, 50]);
});

test('what is too long is cut and told; no character is cut in half', () => {
  const muchas = Array(MAX_REGIONES + 2).fill({ type: 'math' });
  muchas[0] = { type: 'math', latex: 'x'.repeat(TOPE_FORMULA + 1) };
  const hoja = valida(texto(muchas, { title: `${'a'.repeat(299)}😀` }));
  expect([hoja.regions.length, hoja.omitidas, hoja.title]).toEqual([MAX_REGIONES, 2, 'a'.repeat(299)]);
  expect(hoja.regions[0]!.latex).toHaveLength(TOPE_FORMULA);
  expect(hoja.recortes).toEqual([
    'el título tenía 301 caracteres y se admiten 300',
    'la hoja tenía 20002 regiones y se admiten 20000',
    'una fórmula tenía 20001 caracteres y se admiten 20000',
  ]);
});

test('keys that mean something to objects are left out at any depth; the rest stays', () => {
  const mala =
    '{"type":"math","__proto__":{"a":1},"b":{"constructor":{"prototype":1},"c":[{"__proto__":{"d":1},"e":2}]}}';
  const [r] = valida(texto([]).replace('[]', `[${mala}]`)).regions;
  expect(r).toMatchObject({ b: { c: [{ e: 2 }] } });
  expect(JSON.stringify(r)).not.toMatch(/proto|constructor/);
  expect([r!.a, (r!.b as object).constructor, ({} as { a?: number }).a]).toEqual([undefined, Object, undefined]);
});

test.each([
  [
    { x: 1e9, y: 'a', w: 0, h: 'alto', z: 20_000 },
    { x: 1e6, y: 0, w: null, h: null, z: 10_000 },
  ],
  [
    { w: 1e9, h: 18_000 },
    { w: 4000, h: 18_000 },
  ],
  [
    { locked: 'true', id: 'con blanco' },
    { locked: false, id: undefined },
  ],
  [
    { locked: 1, id: 'a_-9' },
    { locked: true, id: 'a_-9' },
  ],
  [
    { style: { color: ' red ', fondo: 'url(https://a.example/b)', negrita: '1', otra: 1 } },
    { style: { color: 'red', negrita: true } },
  ],
  [
    { style: { color: 'red;top:0', borde: 'var(--ink)', tam: 200, bordeEstilo: 'ridge' } },
    { style: { borde: 'var(--ink)', tam: 96 } },
  ],
  [{ style: [1] }, { style: {} }],
])('of %o there stays %o', (entra, queda) => {
  const r = region(entra);
  expect(Object.fromEntries(Object.keys(queda).map((k) => [k, r[k]]))).toEqual(queda);
});

test('a clean sheet is read as it was written, key by key', () => {
  const style = { borde: 'red', fondo: '#ffeeaa', tam: 22, negrita: true };
  const r = { id: 'a', type: 'math', x: 1, y: 2, w: null, h: null, z: 0, locked: false, style, latex: '1' };
  expect(JSON.stringify(valida(texto([r])).regions)).toBe(JSON.stringify([r]));
});

test('the date of creation is a short text', () => {
  const queda = (created: unknown) => 'created' in valida(texto([], { meta: { created } })).meta;
  expect([queda('2026-01-02T03:04:05Z'), queda({ a: 1 }), queda('x'.repeat(99))]).toEqual([true, false, false]);
});

test.each([
  [
    { zoom: 0, grid: 'x' },
    { zoom: 1, grid: 'cuadricula', snap: true, rulers: true },
  ],
  [
    { zoom: 10, snap: false },
    { zoom: 4, snap: false },
  ],
  [{ zoomModo: 'pagina-completa' }, { grid: 'cuadricula', zoomModo: 'pagina-completa' }],
  [
    { pagina: { tamano: 'a4', anchoCm: 2, margenes: { izq: null, der: 150 }, hf: { izq: 'Curso' } } },
    {
      pagina: {
        tamano: 'a4',
        anchoCm: 5,
        altoCm: null,
        margenes: { arriba: 25, izq: 0, der: 100 },
        hf: { izq: 'Curso' },
      },
    },
  ],
  [
    { fondo: { id: 'X', color: 'red', paso: 'a' } },
    { fondo: { id: 'cuadriculado', paso: 24, color: null, opacidad: 1 } },
  ],
  [
    { regla: { tabs: [{ cm: 80, tipo: 'C' }, { cm: 'x' }, 3], primera: 1, sangria: 0.5, tipo: 'C' } },
    { regla: { tabs: [{ cm: 60, tipo: 'C' }], primera: 1, sangria: 0.5, tipo: 'C' } },
  ],
  [
    {
      sitio: {
        a: { cuanto: 40, desde: 200, alto: 90, tramos: [{ desde: 900, cuanto: 0 }, 7] },
        b: { cuanto: 'x' },
        e: 5,
      },
    },
    { sitio: { a: { cuanto: 40, desde: 200, alto: 90, tramos: [{ desde: 900, cuanto: 0 }] } } },
  ],
  // as sheets have been saved too
  [
    { sitio: { a: [40, 200, 90, 900, 12, 1800, 0], b: ['x', 3, 4], 'c d': [1, 2, 3], f: [40, 200, 90] } },
    {
      sitio: {
        a: {
          cuanto: 40,
          desde: 200,
          alto: 90,
          tramos: [
            { desde: 900, cuanto: 12 },
            { desde: 1800, cuanto: 0 },
          ],
        },
        f: { cuanto: 40, desde: 200, alto: 90 },
      },
    },
  ],
])('the settings %o are read as %o', (meta, leida) => expect(valida(texto([], { meta })).meta).toMatchObject(leida));
