/*
 * Checks the text search, the merging of close lines and the wavelengths themselves. The merging
 * tests feed hand-made lines straight to `funde`, while the others read the element table. The
 * physical checks turn wavelengths in air into vacuum with `indice` and compare them with figures
 * that do not come from that table.
 */
import { expect, test } from 'vitest';
import { Espectros as E, type Raya } from '.';

test.each([
  ['Hg', 'Hg'],
  ['NA', 'Na'],
  ['neon', 'Ne'],
  ['vapor de mercurio', 'Hg'],
  ['Gas neón', 'Ne'],
  ['lámpara de  sodio ', 'Na'],
  [' ', null],
  ['kriptonita', null],
  ['constructor', null],
])('«%s» names %s', (texto, simbolo) => expect(E.buscar(texto)).toBe(simbolo));

const raya = (nm: number, I = 1, esp: Raya['esp'] = 'I'): Raya => ({ nm, I, esp, comp: 1 });

test('lines closer than can be told apart are one, at the strongest', () => {
  const nms = (...r: Raya[]): [number, number, number][] => E.funde(r, 0.05).map((x) => [x.nm, x.I, x.comp]);
  expect(nms(raya(500, 3), raya(500.04, 5))).toEqual([[500.04, 8, 2]]);
  expect(nms(raya(500, 3), raya(500.04, 3))).toEqual([[500, 6, 2]]);
  expect(nms(raya(500), raya(500.06))).toHaveLength(2);
  expect(nms(raya(500), raya(500.05))).toHaveLength(1);
  // Each line is measured from the one before, so 500.08 joins though it lies 0.08 from the first.
  // Its strength 4 is compared with the strongest single line, 5, not with the sum.
  expect(nms(raya(500, 5), raya(500.04, 2), raya(500.08, 4))).toEqual([[500, 11, 3]]);
  // The ion line in between breaks the run, so 500.02 stays apart from 500 although it is only
  // 0.02 away.
  expect(nms(raya(500), raya(500.01, 1, 'II'), raya(500.02))).toHaveLength(3);
});

test('the lines of an element, whole or only of the neutral atom', () => {
  expect(
    E.rayas('Na')
      .filter((r) => r.I > 100)
      .map((r) => r.nm),
  ).toEqual([588.995, 589.5924]);
  const todas = E.rayas('Ar', { fundir: 0 });
  expect(todas).toHaveLength(E.ELEMENTOS.Ar!.rayas.length);
  expect(todas.every((r, k) => !k || r.nm >= todas[k - 1]!.nm)).toBe(true);
  expect(new Set(E.rayas('Ar', { iones: false }).map((r) => r.esp))).toEqual(new Set(['I']));
  expect(E.rayas('constructor')).toEqual([]);
});

/** How much slower light is in air, by its wavelength in nm. */
const indice = (nm: number): number => {
  const s2 = (1000 / nm) ** 2;
  // At 500 nm `s2` is 4 and the bracket about 27897, so the index is about 1.000279.
  return 1 + 1e-8 * (8342.54 + 2406147 / (130 - s2) + 15998 / (38.9 - s2));
};

test('what is known of the atoms gives the same lines', () => {
  // hydrogen by the series of its levels
  for (const [k, nm] of [3, 4, 5, 6, 7, 8, 9].reverse().entries()) {
    // Here `nm` is the upper level, not a wavelength: 3 gives about 656.47 nm in vacuum. The
    // levels run from 9 down because `rayas` starts at the shortest wavelength.
    const balmer = 1e7 / (109677.5834 * (1 / 4 - 1 / nm ** 2));
    expect(Math.abs(E.rayas('H')[k]!.nm * indice(balmer) - balmer)).toBeLessThan(0.01);
  }
  // three lines of mercury end in levels whose distances are known
  const onda = (nm: number): number => 1e7 / (nm * indice(nm));
  const [violeta, azul, verde] = [404.6565, 435.8335, 546.075].map((nm) => {
    const r = E.rayas('Hg').find((x) => x.nm === nm);
    return onda(r!.nm);
  });
  expect([violeta! - azul!, azul! - verde!]).toEqual([expect.closeTo(1767.22, 1), expect.closeTo(4630.68, 1)]);
});

test('every element is complete', () => {
  for (const s of E.ORDEN) {
    const { nombre, rayas } = E.ELEMENTOS[s]!;
    expect(E.buscar(nombre)).toBe(s);
    expect(
      rayas.every(([nm, I]) => nm >= 380 && nm < 780.1 && I > 0),
      s,
    ).toBe(true);
  }
});
