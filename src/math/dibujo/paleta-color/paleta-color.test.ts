/*
 * Checks the colour palette through its public object: the generated rows, typed codes, the
 * pattern for saved colours, the choice of ink and the list of recent colours. Storage is replaced
 * by a new map before each test, so no list leaks from one into the next.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { segundos } from '../../../../tools/calma.mjs';
import { PaletaColor } from '.';

const { RE_COLOR, apunta, contraste, grises, hslHex, normalizaHex, recientes, tonos } = PaletaColor;

test('the palette: five levels of twelve hues, and ten greys', () => {
  expect(tonos().map((f) => f.length)).toEqual([12, 12, 12, 12, 12]);
  // Row 2 is the middle level, whose word is empty, so the name stands alone.
  expect(tonos()[2]![0]).toEqual(['#d74742', 'Rojo']);
  expect(tonos()[4]![8]).toEqual(['#1e4067', 'Azul muy oscuro']);
  expect(grises()[0]![4]).toEqual(['#8c8c8c', 'Gris 45']);
  // Hues wrap round at 360, saturation stops at 100, and a hue that is NaN counts as 0.
  expect(hslHex(362, 140, 50)).toBe(hslHex(2, 100, 50));
  expect(hslHex(Number.NaN, 50, 50)).toBe(hslHex(0, 50, 50));
});

// Four digits are refused here, although the pattern for saved colours accepts them.
test.each([
  [' a1B2c3 ', '#a1b2c3'],
  ['#abc', '#aabbcc'],
  ['#abcd', null],
  ['12345', null],
  ['##abc', null],
  ['', null],
])('typed «%s»', (texto, hex) => expect(normalizaHex(texto)).toBe(hex));

test('which colours may be saved', () => {
  // An underscore stands for a space inside a colour, because the list itself is split at white
  // space.
  const si = `#3b6ea5 #3b6ea580 #abc rgb(59,_110,_165) rgba(0,_0,_0,_0) rgb(59_110_165_/_50%) hsl(210deg_50%_40%)
    hsla(210,_50%,_40%,_.5) var(--accent) transparent currentColor`;
  const no = `red RGB(1,2,3) currentcolor var(--Accent) hsl(210,_50,_40) #12345 rgb(1,_2) url(x) var(--a,red) #fff;x`;
  const lee = (lista: string) => lista.split(/\s+/).map((c) => c.replaceAll('_', ' '));
  expect(lee(si).filter((c) => !RE_COLOR.test(c))).toEqual([]);
  expect(lee(no).filter((c) => RE_COLOR.test(c))).toEqual([]);
});

test('a long row of digits is refused at once', () => {
  const antes = performance.now();
  // 44 digits make 50 characters, within the limit of 60, so the pattern really has to try its
  // splits; 55 make 61 and fall at the length check.
  for (const largo of [44, 55, 400, 100_000]) RE_COLOR.test(`rgba(${'1'.repeat(largo)}x`);
  expect(performance.now() - antes).toBeLessThan(segundos(5));
});

// Pure black appears where the soft inks miss 4.5 and it does better, as on red. Theme colours,
// hsl() and see-through backgrounds give null.
test.each([
  ['rgb(128, 128, 128)', '#14181d'],
  ['#ff0000', '#000000'],
  ['rgb(255, 0, 0)', '#000000'],
  ['#ffffff', '#14181d'],
  ['000', '#f7f9fb'],
  ['var(--paper)', null],
  ['hsl(0, 0%, 0%)', null],
  ['rgba(0, 0, 0, 0)', null],
])('ink on %s', (fondo, tinta) => expect(contraste(fondo)).toBe(tinta));

test('every colour of the palette has an ink that can be read', () => {
  const fondos = [...tonos(), ...grises()].flat().map(([c]) => c);
  expect(fondos.filter((f) => PaletaColor.razon(f, contraste(f)!) < 4.5)).toEqual([]);
});

beforeEach(() => {
  const datos = new Map<string, string>();
  vi.stubGlobal('localStorage', {
    getItem: (k: string) => datos.get(k) ?? null,
    setItem: (k: string, v: string) => datos.set(k, v),
  });
});

test('the last colours: newest first, none twice, at most twelve', () => {
  // Writes #000010 to #00001d, two more than the list holds.
  for (let i = 0; i < 14; i++) apunta(`#0000${(i + 16).toString(16)}`);
  apunta('ABC');
  // This one is already in the list: it must move to the front, not appear twice.
  apunta('#000018');
  expect(apunta('rojo')).toEqual(recientes());
  expect(recientes()).toHaveLength(12);
  expect(recientes().slice(0, 3)).toEqual([
    ['#000018', '#000018'],
    ['#aabbcc', '#AABBCC'],
    ['#00001d', '#00001D'],
  ]);
  // Items that are not pairs are dropped one by one; text that cannot be parsed gives an empty
  // list.
  localStorage.setItem('torv-tx-colores', '[["#111111","x"],3,["a"]]');
  expect(recientes()).toEqual([['#111111', 'x']]);
  localStorage.setItem('torv-tx-colores', '{"a"');
  expect(recientes()).toEqual([]);
});
