/*
 * Checks how stored settings become clean records, and the sums done on those records: sizes,
 * margins, patches and the way back to a standard size. The last test takes the isometric path
 * data apart and works out where its lines cross. No sheet view is needed, since the functions
 * take and return plain values.
 */
import { expect, test } from 'vitest';
import type { Meta } from '../../core/documento/tipos';
import { margenesPx, medidas, mezcla, normaliza, tamanoEstandar } from './registro';
import { isometrica } from './trama';

const MARGENES = { arriba: 25.4, abajo: 25.4, izq: 25.4, der: 25.4 };

// Each row has a label, the stored meta, and the expected parts of the page and pattern records;
// fields left out are not compared. Numbers beyond a bound take the bound (300 becomes 100), while
// missing or wrong types take the default. 'constructor' must fail although every plain object
// inherits that key, and 'cuadriculado' is no known id.
test.each<[string, Meta, object, object]>([
  [
    'nothing: letter, squares',
    {},
    { tamano: 'carta', anchoCm: 21.59, numeracion: true },
    { id: 'cuadricula', paso: 24 },
  ],
  ['only the old keys', { page: 'a4', grid: 'puntos' }, { tamano: 'a4', altoCm: 29.7 }, { id: 'puntos' }],
  [
    'values out of range',
    {
      pagina: { tamano: 'personalizado', anchoCm: 300, altoCm: 1, margenes: { izq: 150, der: -3, arriba: 12.346 } },
      fondo: { id: 'isometrico', paso: 2, opacidad: 0, color: 'red' },
    },
    { anchoCm: 100, altoCm: 5, margenes: { izq: 100, der: 0, arriba: 12.35, abajo: 25.4 } },
    { paso: 4, opacidad: 0.05, color: null },
  ],
  [
    'values of no use',
    { pagina: { tamano: 'constructor', anchoCm: null, margenes: 7 }, fondo: { id: 'cuadriculado', color: '#ABCDEF' } },
    { tamano: 'carta', anchoCm: 21.59, margenes: MARGENES },
    { id: 'cuadricula', color: '#ABCDEF' },
  ],
  [
    'a header without its module stays, and its number rules',
    { pagina: { numeracion: true, hf: { num: { activo: false }, enc: 'x' } } },
    { numeracion: false, hf: { num: { activo: false }, enc: 'x' } },
    {},
  ],
])('settings of a sheet: %s', (_, meta, pagina, fondo) => {
  const limpio = normaliza(meta);
  expect(limpio.pagina).toMatchObject(pagina);
  expect(limpio.fondo).toMatchObject(fondo);
  // The clean record must replace the stored one as the same object, because `registrosDe`
  // recognises cleaned records by identity.
  expect(meta.pagina).toBe(limpio.pagina);
});

test('older versions read the nearest thing they know', () => {
  const meta: Meta = { pagina: { tamano: 'a3' }, fondo: { id: 'milimetrado' } };
  normaliza(meta);
  // `page` can only say 'libre', 'a4' or 'carta', so A3 falls back to 'carta'.
  expect([meta.page, meta.grid]).toEqual(['carta', 'milimetrada']);
});

test('a page on its side swaps its sides, margins in whole pixels', () => {
  const { pagina } = normaliza({ pagina: { tamano: 'a4', orientacion: 'apaisada', margenes: { izq: 10 } } });
  expect(medidas(pagina)).toEqual({ w: 29.7, h: 21, wpx: 1123, hpx: 794 });
  // Margins are stored in millimetres: 10 mm are 37.8 px, rounded to 38, and the default 25.4 mm
  // are 96.
  expect(margenesPx(pagina)).toEqual({ arriba: 96, abajo: 96, izq: 38, der: 96 });
});

test('one margin changes alone; numbering speaks for the footer too', () => {
  const { pagina } = normaliza({ pagina: { hf: { num: { activo: true } } } });
  const nueva = mezcla(pagina, { margenes: { izq: 0 }, numeracion: false });
  expect(nueva.margenes).toEqual({ ...MARGENES, izq: 0 });
  expect(nueva.hf).toEqual({ num: { activo: false } });
  // `copia` shares `hf` by reference, so `mezcla` has to build a new one; writing into it would
  // change the earlier record too.
  expect(pagina.hf).toEqual({ num: { activo: true } });
});

test.each([
  ['vertical', 30, 29.7, 'a4'],
  ['apaisada', 14.8, 40, 'a5'],
  ['vertical', 30, 50, 'carta'],
] as const)('a %s paper of %d × %d goes back to %s', (orientacion, anchoCm, altoCm, id) => {
  const { pagina } = normaliza({ pagina: { tamano: 'personalizado', orientacion, anchoCm, altoCm } });
  // An upright paper is matched by height, one on its side by its stored width: 29.7 finds A4,
  // 14.8 finds A5. No size is 50 high, which leaves 'carta'.
  expect(tamanoEstandar(pagina)).toBe(id);
});

test('isometric lines of both slopes meet on every level line, whatever the height', () => {
  const paso = 24;
  // Drops the first M, then turns every "x1 y1Lx2 y2" into four numbers.
  const lineas = isometrica(794, 1123, paso)
    .slice(1)
    .split('M')
    .map((l) => l.split(/[ L]/).map(Number) as [number, number, number, number]);
  // Where the lines of one slope cross the ninth level line, at y = 216, by interpolation between
  // their ends; level lines are left out.
  const cruces = (sube: boolean): number[] =>
    lineas
      .filter(([x1, y1, x2, y2]) => y1 !== y2 && x2 > x1 === sube)
      .map(([x1, , x2]) => x1 + ((x2 - x1) * 9 * paso) / 1123)
      .filter((x) => x > 0 && x < 794);
  const [a, b] = [cruces(true), cruces(false)];
  // Without enough crossings the loop below would prove nothing.
  expect(a.length).toBeGreaterThan(20);
  // The tolerance leaves room for coordinates rounded to two decimals.
  for (const x of a) expect(Math.min(...b.map((y) => Math.abs(x - y)))).toBeLessThan(0.05);
});
