/*
 * Checks the ornaments from outside, by the SVG text and the colours they give, and the layout
 * from inside, by calling contexto directly. The broad tests run through the ids in DISENOS, so a
 * newly listed design is covered without being named here. The narrow ones pin exact printed
 * figures, which change as soon as a share, a margin or the rounding does.
 */
import { describe, expect, it } from 'vitest';
import { EncabezadoAdornos as A } from '.';
import { contexto } from './contexto';
import { duo } from './disenos/modernos';
import { n, n3 } from './elementos';
import { POR_ID } from './registro';

/**
 * Each drawing takes a new prefix from a running counter, so two equal drawings differ in their
 * ids alone. Cutting the prefixes down to one lets them be compared as text.
 */
const sinIds = (svg: string): string => svg.replace(/ea[0-9a-z]+-/g, 'ea-');
const IDS = A.DISENOS.map(({ id }) => id);
/**
 * Finds numbers that went wrong on their way into the text, among them a bare -0 standing between
 * separators.
 */
const numeros = (svg: string): string[] => svg.match(/NaN|Infinity|undefined|[ ",]-0(?=[ ",])/g) ?? [];

describe('every design', () => {
  it.each(IDS)('%s is drawn at any size, light enough, and alike each time', (id) => {
    for (const lugar of ['enc', 'pie'] as const) {
      const svg = A.decoracion(id, lugar, 816, 96, '#3A6096', { izq: 96, der: 96 });
      expect(svg.length).toBeLessThan(15_000);
      expect(svg).toMatch(/^<svg .*<\/svg>$/s);
      expect(sinIds(A.decoracion(id, lugar, 816, 96, '#3A6096', { izq: 96, der: 96 }))).toBe(sinIds(svg));
      // 120×20 and 20000×2000 are the least and the greatest size that decoracion accepts. The
      // margin of 9000 is more than 0.35 of the width, so contexto cuts it to 7000.
      for (const [W, H, izq] of [
        [120, 20, 0],
        [480, 56, 32],
        [1600, 38, 19],
        [20000, 2000, 9000],
      ] as const) {
        const otro = A.decoracion(id, lugar, W, H, '#F2C14E', { izq, der: izq });
        expect(numeros(otro), `${W}×${H}`).toEqual([]);
        expect(otro).not.toMatch(/<(?:script|image|a|foreignObject)|\son\w+=| (?:width|height|r|rx|ry)="-/);
      }
    }
  });

  it('its text can be read on whatever lies behind it, in any colour', () => {
    const colores = ['#3A6096', '#F2C14E', '#777777', '#8FB8F0', '#000000', '#FFFFFF', '#C0392B', '#2A9D8F', '#6B4FB5'];
    const ilegibles = IDS.flatMap((id) =>
      colores.flatMap((color) => {
        const fondos = [...A.fondosBajoTexto(id, color, 'enc'), ...A.fondosBajoTexto(id, color, 'pie')];
        // The worst background decides, over header and footer together. The limit of 4.5 is a
        // little below the UMBRAL of 4.6 in color.ts.
        const peor = Math.min(...fondos.map((fondo) => A.contraste(A.tinta(id, color), fondo)));
        return peor < 4.5 ? [`${id} ${color} ${peor.toFixed(2)}`] : [];
      }),
    );
    expect(ilegibles).toEqual([]);
  });
});

it.each([
  ['#3A6096', '#FFFFFF'],
  ['#F2C14E', '#5C491E'],
  ['#777777', '#000000'],
  ['#006CFF', '#000000'],
  ['red', '#FFFFFF'],
])('over a band in %s the ink is %s', (color, tinta) => expect(A.tinta('banda-filo', color)).toBe(tinta));

it('what it does not know has no ornament and the dark ink', () => {
  // Sizes are rounded before they are compared: 119.4 becomes 119 and is too narrow, while 119.5
  // becomes 120 and is drawn. The id 'toString' must not find anything that objects inherit.
  expect([
    A.decoracion('toString', 'enc', 800, 96, '#000000'),
    A.decoracion('adn', 'enc', 119.4, 96, '#000000'),
    A.decoracion('adn', 'enc', 800, 2001, '#000000'),
    A.tinta('toString', 'x'),
    A.fondoBajoTexto('hojas', 'x', 'enc'),
    A.contraste('#FFFFFF', 'white'),
  ]).toEqual(['', '', '', '#22262C', null, 1]);
  expect(A.decoracion('adn', 'enc', 119.5, 96, '#000000')).not.toBe('');
});

it('sizes follow the band', () => {
  // A mirrored design in a footer is laid out as a header, hence enc is true. A null margin counts
  // as 0, but a missing one becomes a tenth of the width, 48.
  const c = contexto({ ...POR_ID.get('panal')!, espejo: true }, true, {
    W: 480,
    H: 56,
    col: '#000000',
    margenes: { izq: null },
  });
  expect([c.enc, c.ml, c.mr, c.g, n(c.ty), n(c.fuera.b), n(c.dentro.a)]).toEqual([
    true,
    0,
    48,
    3.9,
    '33.6',
    '21.8',
    '45.4',
  ]);
  // 0.42 of 56 is 23.52, between the least height of 21.6 and the 34 asked for as greatest, and
  // half of it goes to each side of 33.6.
  const { y, h, y1 } = c.banda(0.42, 0, 34);
  expect([y, h, y1].map(n3)).toEqual(['21.84', '23.52', '45.36']);
  // Halves are rounded upwards, so 2.25 and -2.25 do not mirror each other, and a tiny negative
  // prints as 0 without its sign.
  expect([n(-0.04), n(2.25), n(-2.25), n3(0.0449)]).toEqual(['0', '2.3', '-2.2', '0.045']);
});

it('the printed figures of the friezes', () => {
  const svg = (id: string): string => A.decoracion(id, 'enc', 480, 56, '#3A6096', { izq: 32, der: 32 });
  expect(svg('triangulos').match(/M/g)).toHaveLength(67);
  expect(svg('bauhaus')).toMatch(/x1="123\.3".*x2="356\.8"/);
  // The margin of 32 less 14 gives x = 18, and the other end at 462 gives the width of 444.
  expect(svg('banda-filo')).toMatch(/<rect x="18" y="16\.2" width="444" height="23\.5"/);
  expect(svg('flecha')).not.toContain('polyline');
});

it('a text reads along the whole of a two-tone gradient', () => {
  for (const col of ['#3A6096', '#F2C14E', '#8FB8F0', '#C0392B']) {
    const tinta = A.tinta('gradiente', col);
    expect(A.contraste(tinta, duo(col)[1])).toBeGreaterThan(4.5);
  }
});
