/*
 * Checks where blocks come to stand when a continuous layout is spread over printed pages, with
 * plain numbers and no DOM. A table of cases feeds pieces through `reparte` and compares the tops
 * they end at, in the order in which the pieces were given. Two further tests cover room made
 * inside a piece longer than a page, and the factor by which `ajusta` shrinks a drawing to keep it
 * below its title.
 */
import { expect, test } from 'vitest';
import { ajusta, type Hueco, type Pieza, reparte } from './reparte';

/**
 * Leaves a body of 800. The first page has no top margin, so it takes pieces from 0 to 900; the
 * next ones run from 1100 to 1900, from 2100 to 2900 and so on.
 */
const PAGINA = { alto: 1000, enc: 100, pie: 100 };
/**
 * With `antes` equal to `h` a piece neither grows nor shrinks on paper, so only page ends move it
 * unless a case sets `antes`. At a width of 300, `x: 400` puts a piece in a column of its own.
 */
const pieza = (y: number, h: number, mas: Partial<Pieza> = {}): Pieza => ({ x: 0, y, w: 300, h, antes: h, ...mas });
const tops = (piezas: Pieza[], huecos: Hueco[] = []): number[] => {
  // `reparte` asks for these gaps only for a piece that it opens, such as one higher than 800.
  const baja = reparte(piezas, PAGINA, () => huecos);
  return piezas.map((p) => p.y + baja.get(p)!);
};

test.each<[string, Pieza[], number[]]>([
  ['what fits stays, also in the first page’s margin', [pieza(20, 50), pieza(300, 600)], [20, 300]],
  ['what crosses goes down with all below', [pieza(850, 60), pieza(930, 60), pieza(995, 4)], [1100, 1180, 1245]],
  [
    '… but what stands on other pages stays there, or comes right below',
    [pieza(850, 60), pieza(930, 60), pieza(1200, 40), pieza(1300, 40), pieza(2100, 40)],
    [1100, 1180, 1254, 1354, 2100],
  ],
  [
    '… also where some of them have come over the page’s end',
    [pieza(850, 60), pieza(920, 60), pieza(990, 40), pieza(1100, 40), pieza(1300, 40)],
    [1100, 1170, 1240, 1294, 1494],
  ],
  ['nothing begins in a later margin', [pieza(1040, 30), pieza(1300, 30)], [1100, 1360]],
  ['side by side', [pieza(700, 300), pieza(720, 30, { x: 400 }), pieza(780, 30, { x: 400 })], [1100, 1120, 1180]],
  ['a title goes with what follows', [pieza(780, 30, { titulo: true }), pieza(830, 200)], [1100, 1150]],
  ['what grew on paper pushes what it would cover', [pieza(100, 500, { antes: 200 }), pieza(314, 40)], [100, 614]],
  ['… and uses the room that is there', [pieza(100, 300, { antes: 200 }), pieza(500, 40)], [100, 500]],
  [
    'what shows less lets what follows on its page come nearer',
    [pieza(100, 200, { antes: 400 }), pieza(520, 40), pieza(600, 60, { x: 400 }), pieza(1200, 40)],
    [100, 320, 400, 1200],
  ],
  [
    '… also below what grew',
    [pieza(0, 400, { antes: 100 }), pieza(110, 100, { antes: 300 }), pieza(420, 40)],
    [0, 410, 520],
  ],
  [
    '… but nothing below its neighbour',
    [pieza(100, 200, { antes: 400 }), pieza(100, 390, { x: 400 }), pieza(520, 40)],
    [100, 100, 510],
  ],
  [
    '… nor below a line of its column',
    [pieza(100, 140, { antes: 200 }), pieza(200, 76, { x: 400 }), pieza(300, 40, { x: 400 }), pieza(360, 40)],
    [100, 200, 300, 360],
  ],
  [
    'the title of something long goes with its beginning',
    [pieza(500, 30, { titulo: true }), pieza(540, 900, { comienzo: 420 })],
    [1100, 1140],
  ],
  [
    'a title with a line goes with a picture, not with the next such text',
    [pieza(700, 60, { presenta: true }), pieza(780, 60, { presenta: true }), pieza(850, 200)],
    [700, 1100, 1170],
  ],
  [
    'a title above a picture of nearly a page stays where it is',
    [pieza(100, 60, { titulo: true }), pieza(170, 780)],
    [100, 1100],
  ],
  [
    '… but a card of nearly a page begins below it',
    [pieza(700, 60, { titulo: true }), pieza(770, 780, { porPartes: true, comienzo: 420 })],
    [1100, 1170],
  ],
  [
    '… and so do rows',
    [pieza(700, 60, { titulo: true }), pieza(770, 780, { porPartes: true, sigue: true })],
    [700, 770],
  ],
  [
    '… and so does a longer one, whose beginning alone is nearly a page',
    [pieza(700, 60, { titulo: true }), pieza(770, 900, { porPartes: true, comienzo: 760 })],
    [700, 770],
  ],
  [
    'a table begins on its page rather than leave half of it empty',
    [pieza(300, 30, { titulo: true }), pieza(340, 700, { sigue: true })],
    [300, 340],
  ],
  ['… but not for a few rows', [pieza(700, 30, { titulo: true }), pieza(740, 400, { sigue: true })], [1100, 1140]],
  [
    'columns longer than a page keep their rows',
    [pieza(100, 700), pieza(850, 700), pieza(100, 100, { x: 400 }), pieza(750, 200, { x: 400 })],
    [100, 1200, 100, 1100],
  ],
])('%s', (_, piezas, sitios) => {
  expect(tops(piezas)).toEqual(sitios);
});

test('what is beside and below a long piece follows the room made in it', () => {
  // The gap counts from the piece's top, so it opens at 900 and all that begins from there on goes
  // down by 200.
  const largo = pieza(100, 1500);
  const alLado = pieza(1300, 50, { x: 400 });
  expect(tops([largo, alLado, pieza(1620, 50)], [{ y: 800, alto: 200 }])).toEqual([100, 1500, 1820]);
});

// At 700 the drawing fits as it is; at 1000 it would need 0.73, below the least factor of 0.8, so
// neither gets an entry.
test.each([
  // 800 are free: 60 for the title, 10 between them
  [780, 730 / 780],
  [700, undefined],
  [1000, undefined],
])('a picture %s high below its title is drawn %s times as large', (alto, menos) => {
  const dibujo = pieza(170, alto);
  expect(ajusta([pieza(100, 60, { titulo: true }), dibujo], PAGINA, () => true).get(dibujo)).toBe(menos);
});
