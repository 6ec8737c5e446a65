/*
 * Checks what the cleaner refuses, repairs or leaves alone in records from outside, and what the
 * list reader reports about its losses. Numbers out of range are mostly brought to the nearest
 * bound, while a record without a usable shape gives null. Kinds that are not known pass through
 * untouched. The last tests cover the text helpers on which labels and emoji depend.
 */
import { describe, expect, test } from 'vitest';
import { anchoTexto, esEmoji, limpiaTxt } from './etiqueta';
import { leeTrazos } from './lee';
import { MAX_DESCONOCIDO, MAX_PUNTOS, MAX_TRAZOS, MAX_TXT, PROF_MAX } from './limites';
import { limpiaTrazo } from './limpia';

const seg = { t: 'seg', p: [0, 0, 10, 0] };
const poli = (fig: object) => ({
  t: 'poli',
  pts: [
    [0, 0],
    [1, 1],
  ],
  fig,
});

describe('a stroke from outside', () => {
  // Each lacks something it cannot be drawn without: a second point, a fourth number, a radius
  // above zero, a real emoji, visible text, or a child that is itself of use.
  test.each([
    [{ t: 'trazo', pts: [[1, 2]] }],
    [{ t: 'seg', p: [1, 2, 3] }],
    [{ t: 'elipse', o: [0, 0], rx: 4, ry: 0 }],
    [{ t: 'arco', o: [0, 0], r: -3 }],
    [{ t: 'emoji', ch: '⭐', o: [0, 0], s: 0 }],
    [{ t: 'emoji', ch: 'A', o: [0, 0], s: 20 }],
    [{ t: 'texto', txt: ' \t\u0007 ', o: [0, 0] }],
    [{ t: 'solido', s: 'esfera', o: [0, 0], r: 9 }],
    [{ t: 'grupo', hijos: [{ t: 'seg' }] }],
    [{ t: '3curva' }],
    [null],
  ])('%j is of no use', (t) => expect(limpiaTrazo(t)).toBeNull());

  // The second record lists only the keys of interest. Scales end at 50 and a turn of 540 becomes
  // 180; a scale of -0.001 grows to -0.02 and keeps its mirror. A scale of 0 counts as 1, so with
  // a turn of 360 nothing is left to transform and xf disappears.
  test.each([
    [
      { ...seg, g: 100, a: 0, c: '#ff0000', d: 'x' },
      { g: 24, a: 0.05, c: 'tinta', d: 'solida' },
    ],
    [
      { ...seg, g: null },
      { g: 2, a: 1 },
    ],
    [{ ...seg, p: [1, 2, 3, 4, 99] }, { p: [1, 2, 3, 4] }],
    [{ ...seg, p: [1e9, 0, -1e9, null] }, { p: [1e6, 0, -1e6, 0] }],
    [
      { t: 'poli', pts: [null, [3, 'x'], [1, 1]], relleno: 'nada' },
      {
        pts: [
          [0, 0],
          [3, 0],
          [1, 1],
        ],
        relleno: null,
        cerrado: true,
        ra: 0.28,
      },
    ],
    [
      poli({ k: 'engranaje', n: 3.9, c: [], r: [] }),
      { fig: { k: 'engranaje', n: 6, c: [0, 0], r: [10, 10], giro: 0 } },
    ],
    [
      poli({ k: 'estrella', n: 99, c: [1, 2], r: [0, 5] }),
      { fig: { k: 'estrella', n: 30, c: [1, 2], r: [1, 5], giro: 0, hundido: 0.42 } },
    ],
    [poli({ k: 'poligono', n: 99, c: [], r: 3 }), { fig: undefined }],
    [{ ...seg, xf: { rot: 360, sx: 0, sy: 1 } }, { xf: undefined }],
    [{ ...seg, xf: { sx: -0.001 } }, { xf: { rot: 0, sx: -0.02, sy: 1 } }],
    [{ ...seg, xf: { rot: 540, sx: 80, sy: -80 } }, { xf: { rot: 180, sx: 50, sy: -50 } }],
    [
      { t: 'emoji', ch: '⭐', o: [0, 0], s: 10000, c: 'ok' },
      { s: 4000, c: undefined },
    ],
  ])('%j', (t, sale) => {
    // Takes just the expected keys; one expected as undefined must be absent or undefined in the
    // result.
    const limpio = limpiaTrazo(t) as unknown as Record<string, unknown>;
    expect(Object.fromEntries(Object.keys(sale).map((k) => [k, limpio[k]]))).toEqual(sale);
  });

  test('a kind of a later version is kept whole, inside a group too, up to a size', () => {
    // The turn of 900 would be reduced in a known kind; here it has to stay.
    const ajeno = { t: 'curva3', xf: { rot: 900 }, k: [{ a: null }] };
    expect(limpiaTrazo(ajeno)).toEqual(ajeno);
    expect(limpiaTrazo({ t: 'grupo', hijos: [ajeno, 7] })).toEqual({ t: 'grupo', hijos: [ajeno] });
    // The string alone has the full permitted size, so the record around it goes over.
    expect(limpiaTrazo({ t: 'curva3', k: 'x'.repeat(MAX_DESCONOCIDO) })).toBeNull();
  });

  test('cleaned again it is the same, byte for byte', () => {
    const t = {
      t: 'grupo',
      nom: 'Fuerza',
      hijos: [seg, { t: 'texto', txt: 'F', o: [1, 2], negrita: 1 }],
      xf: { rot: 12.3456, sx: 2 },
    };
    const una = JSON.stringify(limpiaTrazo(t));
    // Comparing text also catches a changed order of keys and a number that is rounded further on
    // the second pass.
    expect(JSON.stringify(limpiaTrazo(JSON.parse(una)))).toBe(una);
  });
});

test('a list tells what it lost, in order', () => {
  const notas: string[] = [];
  let hondo: object = seg;
  // Makes PROF_MAX + 1 nested groups, each with a segment beside the next, so the two strokes of
  // the innermost lie one level too deep.
  for (let i = 0; i <= PROF_MAX; i++) hondo = { t: 'grupo', hijos: [hondo, seg] };
  const largo = { t: 'trazo', pts: Array.from({ length: MAX_PUNTOS + 1 }, (_, i) => [i, 0]) };
  // Three special records and MAX_TRAZOS plain ones. The cut drops the last three, and the 5 is
  // then discarded, which leaves MAX_TRAZOS - 1.
  const lista = [largo, 5, hondo, ...Array.from({ length: MAX_TRAZOS }, () => seg)];
  const trazos = leeTrazos(lista, (n) => notas.push(n));
  expect(trazos).toHaveLength(MAX_TRAZOS - 1);
  expect(notas).toEqual([
    `un dibujo tenía ${MAX_TRAZOS + 3} trazos y se admiten ${MAX_TRAZOS}`,
    `un trazo de un dibujo tenía más de ${MAX_PUNTOS} puntos y se cortó`,
    // the number, and the two strokes of the deepest group
    '3 trazos ilegibles de un dibujo se descartaron',
  ]);
});

// Joined sequences, keycaps and flags count as one although they consist of several code points.
// Half a flag, or one and a half, does not count, nor does a run of seventeen stars.
test.each([
  ['⚛️', true],
  ['👨‍👩‍👧', true],
  ['7️⃣', true],
  ['🇨🇴', true],
  ['7', false],
  ['🇨', false],
  ['🇨🇴🇨', false],
  ['A', false],
  ['', false],
  ['⭐'.repeat(17), false],
])('%s is one emoji: %s', (ch, si) => expect(esEmoji(ch)).toBe(si));

test('labels are one line, cut between characters, and as wide as estimated', () => {
  expect(limpiaTxt(' F\nneta ')).toBe('F neta');
  // Spreading counts whole characters. The magnet takes two units of a string, so a cut by units
  // would leave half as many.
  expect([...limpiaTxt('🧲'.repeat(MAX_TXT + 1))]).toHaveLength(MAX_TXT);
  // The width does not fall below 8, bold or not; two spaces at size 20 already give more.
  expect([anchoTexto('', 20), anchoTexto('  ', 20), anchoTexto('', 20, true)]).toEqual([8, expect.closeTo(11.2), 8]);
});
