/*
 * Checks the combinatorics laboratory mostly from outside: a tab is run with some fields and its
 * chips, notes, tables and drawn objects are compared with counts that can be worked out by hand.
 * `de` runs a tab and `chips` takes its results in order, so those tests depend on the order of
 * the chips as well as on their text. `conMano` builds a live region for presses, drags and field
 * changes, which alter its fields. Helpers for paths, birthdays, shares and drawing are also
 * called directly. Fields that a test leaves out take the laboratory's own defaults, and several
 * expected values rest on them.
 */
import { describe, expect, test } from 'vitest';
import { segundos } from '../../../tools/calma.mjs';
import '.';
import { Document } from '../../core/documento';
import type { ObjetoPlano } from '../../regions/lab';
import { colores } from '../comun';
import { resultado } from '../comun/revisa.prueba';
import type { LabCombinatoria } from '.';
import { dibujaGrupos } from './objetos/grupos';
import { pintaObjeto, pipsDado } from './objetos/pinta';
import { Cuadricula, leeEsquina } from './pestanas/caminos';
import { coinciden, mitad } from './pestanas/cumple';
import { listaRepartos } from './pestanas/repartos';
import { PROBLEMAS } from './problemas/banco';

type Campos = Record<string, string | number>;

const de = (pestana: string, campos: Campos = {}) => resultado('lab-combinatoria', pestana, campos);
/**
 * A chip holds plain text or a formula; the text wins when both are there.
 */
const chips = (res: ReturnType<typeof resultado>): unknown[] => (res.resultados ?? []).map((c) => c.txt ?? c.tex);

/** A laboratory whose drawing somebody touches. */
function conMano(pestana: string, campos: Campos): LabCombinatoria {
  // Goes through a whole document so that the region is created and filled as when one is opened;
  // its id must match the one asked for below.
  const doc = new Document();
  const regions = [{ type: 'lab-combinatoria', id: 'r', x: 0, y: 0, pestana, campos }];
  doc.load({ formato: 'torv-1', title: '', meta: {}, regions });
  return doc.regions.get('r') as unknown as LabCombinatoria;
}

describe('counting', () => {
  // In order: without and with repetition, all in a row, in a circle, and unordered without and
  // with repetition. For 5 and 2: 5·4 = 20, 5² = 25, 5! = 120, 4! = 24, 10 and 15. Nothing cannot
  // be put in a circle, hence the dash; 3 taken 5 at a time gives 0 unless things repeat.
  test.each([
    [5, 2, ['20', '25', '120', '24', '10', '15']],
    [0, 0, ['1', '1', '1', '—', '1', '1']],
    [3, 5, ['0', '243', '6', '2', '0', '21']],
  ])('%d taken %d at a time', (n, r, valores) => expect(chips(de('calcular', { n, r }))).toEqual(valores));

  // The number is how many branches end in an ellipsis. With 60 leaves the first of 5 branches is
  // open and 4 are closed; 6 results fit whole.
  test.each([
    [{ n: 5, r: 3, que: 'V' }, 'Con 60 hojas solo se abre', 4],
    [{ n: 4, r: 2, que: 'C' }, 'los 6 resultados', 0],
    [{ n: 2, r: 3, que: 'C' }, 'n ≤ 5 y r ≤ 3', 0],
  ])('the tree of %j', (campos, nota, cerrados) => {
    const res = de('calcular', campos);
    expect(res.nota).toContain(nota);
    expect(res.objetos!.filter((o) => o.tipo === 'texto' && o.txt === '…')).toHaveLength(cerrados);
  });

  test('of 500 things is still at once', () => {
    const antes = performance.now();
    // 500 is the largest n accepted, so this is the slowest input with the curves drawn; 501 is
    // refused.
    const res = de('calcular', { n: 500, r: 500, cdib: 'curvas' });
    expect(res.error).toBeUndefined();
    expect(performance.now() - antes).toBeLessThan(segundos(10));
    expect(de('calcular', { n: 501 }).error).toContain('n hasta 500');
  });
});

test('stages multiply, and a large tree opens its first branch only', () => {
  // Covers a stage with a name and one without, commas and semicolons, and an empty line that must
  // not count as a stage. The second stage gets the name 'Etapa 2'.
  const res = de('arbol', { etapas: 'Camisa: blanca, azul\n\nnegro; gris; café' });
  expect(chips(res)).toEqual(['6', '2', '2 × 3 = 6']);
  expect(res.tabla!.cab).toEqual(['#', 'Camisa', 'Etapa 2']);
  expect(res.tabla!.filas.at(-1)).toEqual([6, 'azul', 'café']);
  // Six stages of three make 3⁶ = 729 ways, above the 300 that are listed. Each first branch holds
  // 3⁵ = 243, the number shown on the closed one.
  const grande = de('arbol', { etapas: Array.from({ length: 6 }, () => 'a, b, c').join('\n') });
  expect(grande.aviso).toContain('729 maneras');
  expect(grande.aviso).toContain('las primeras 300');
  expect(grande.objetos!.some((o) => o.tipo === 'texto' && o.txt === 'b  … (243 más)')).toBe(true);
  expect(de('arbol', { etapas: ' \n ' }).error).toContain('al menos una etapa');
});

describe('ways on a grid', () => {
  test('are numbered, all different, and avoid the forbidden corner', () => {
    const C = new Cuadricula(4, 3, [2, 1]);
    // Ways are numbered from 1 and with BigInt, so the index is shifted.
    const todos = Array.from({ length: Number(C.total) }, (_, k) => C.camino(BigInt(k + 1)));
    // 35 in all, less those through the corner: 3 to it and 6 from it
    expect(new Set(todos.map((c) => c.pal)).size).toBe(35 - 18);
    expect(todos.some((c) => c.pts.some(([x, y]) => x === 2 && y === 1))).toBe(false);
    // The running count at the far corner has to agree with the total.
    expect(C.hasta().at(-1)!.at(-1)).toBe(C.total);
    const libre = new Cuadricula(2, 2, null);
    // The six ways of a 2 by 2 grid run from all steps right first to all steps up first.
    expect([libre.camino(1n).pal, libre.camino(6n).pal]).toEqual(['→→↑↑', '↑↑→→']);
  });

  // In a 1 by 1 grid 0, 0 is the start and 1, 1 the end, neither of which is accepted; 5, 5 lies
  // outside and 'x' is no corner.
  test.each([
    ['0, 0', null],
    ['1 1', null],
    ['5, 5', null],
    ['1, 0', [1, 0]],
    ['x', null],
  ])('«%s» forbids %j of 1 by 1', (texto, esquina) => expect(leeEsquina(texto, 1, 1)).toEqual(esquina));

  test('a number left from a larger grid, or no way at all, is told', () => {
    // A 1 by 1 grid has 2 ways, so number 99 must bring a warning and not an error.
    expect(de('caminos', { cm: 1, cn: 1, cver: 'uno', ck: 99 }).aviso).toContain('Solo hay 2');
    // Forbidding 1, 0 removes the way that goes right first and leaves one.
    const pared = { cm: 1, cn: 1, cobs: '1, 0', cver: 'uno' };
    expect(chips(de('caminos', pared))).toEqual(['1', '↑→', '1 → y 1 ↑']);
  });

  test('a press forbids a corner and frees it, the end is dragged', () => {
    const lab = conMano('caminos', { cver: 'uno' });
    // The press need not be exact: 2.1, 0.9 is taken as the corner 2, 1.
    expect(lab.alTocar(2.1, 0.9)).toBe('Esquina prohibida');
    expect(lab.val('cobs')).toBe('2, 1');
    // The start, the end and a point halfway between two corners do nothing.
    expect([lab.alTocar(0, 0), lab.alTocar(4, 3), lab.alTocar(1.5, 1)]).toEqual([null, null, null]);
    // A second press on the same corner empties the field again.
    lab.alTocar(2, 1);
    expect(lab.val('cobs')).toBe('');
    // A drag beyond the limits stops at them: 15.2 gives 12 columns and −3 gives 1 row.
    lab.alArrastrar('fin', 0, 15.2, -3);
    expect([lab.val('cm'), lab.val('cn')]).toEqual(['12', '1']);
  });
});

// The same place means different entries in the two drawings: at 0, −3.6 the row is 4 in both, but
// k is 2 with 'num' and 1 with 'palo'.
test.each([
  ['num', 0, -3.6, ['4', '2']],
  ['palo', 0, -3.6, ['4', '1']],
  ['palo', -2, -3.6, ['4', '0']],
  ['num', 3.2, -3.6, ['5', '2']],
])('a press on Pascal’s triangle, %s', (pver, x, y, esperado) => {
  const lab = conMano('pascal', { pver });
  lab.alTocar(x, y);
  expect([lab.val('pn'), lab.val('pk')]).toEqual(esperado);
});

test('shares: each once, none below the least, the fullest first box first', () => {
  expect(listaRepartos(5, 3, 0).slice(0, 4)).toEqual([
    [5, 0, 0],
    [4, 1, 0],
    [4, 0, 1],
    [3, 2, 0],
  ]);
  // Sharing 5 among 3 gives C(7, 2) = 21; with at least one in each box 2 are left to share, and
  // C(4, 2) = 6.
  expect([listaRepartos(5, 3, 0).length, listaRepartos(5, 3, 1).length]).toEqual([21, 6]);
  expect(listaRepartos(5, 3, 1)[0]).toEqual([3, 1, 1]);
  // Nothing shared into one box is still one way, and not zero.
  expect(chips(de('repartos', { rr: 0, rn: 1 }))).toEqual(['1', '(0)', '(nada)']);
  // There are C(37, 7) = 10 295 472 shares, but 300 are generated, so asking for number 301 is an
  // error. The numbers in these texts are grouped with a thin space.
  const muchos = { rr: 30, rn: 8 };
  expect(de('repartos', muchos).aviso).toBe('Se generan los primeros 300 de 10\u2009295\u2009472.');
  expect(de('repartos', { ...muchos, rk: 301 }).error).toContain('(se generan los primeros 300)');
  expect(de('repartos', { rr: 2, rn: 3, rmin: '1' }).error).toContain('al menos uno');
});

test('lotteries', () => {
  expect(chips(de('loteria'))).toEqual([
    '15\u2009401\u2009568',
    '6,493×10⁻⁸',
    '1 en 15\u2009401\u2009568',
    'en promedio, un premio mayor cada 148,1 mil años',
  ]);
  // The chance grows in proportion to the tickets: 15 401 568/160 is about 96 260, and with ten
  // million it is 1 in 1.54.
  expect([160, 10_000_000].map((lb) => chips(de('loteria', { lb }))[2])).toEqual(['1 en 96\u2009260', '1 en 1,54']);
  // One number drawn out of 6 and six tickets: a given ticket misses with 5/6, the 83.3 %
  // expected, although all six together cover everything.
  const todos = de('loteria', { lN: 6, lr: 1, lS: 0, lb: 6 }).pasos!.at(-1)!.txt;
  expect(todos).toContain('no acertar ninguno con uno de los boletos es 83,3');
  const res = de('loteria', { lN: 49, lr: 6, lS: 0 });
  // From 0 to 6 hits makes seven rows.
  expect(res.tabla!.filas).toHaveLength(7);
  // With 4 of 5 numbers drawn, a ticket of 4 leaves out at most one of them, so no hits is
  // impossible and its odds are a dash.
  const imposible = de('loteria', { lN: 5, lr: 4, lS: 0 }).tabla!.filas.at(-1);
  expect(imposible).toEqual([0, '0', '0', '—']);
});

test('anagrams', () => {
  // The space is not a letter, and a repeated letter divides: 4!/2! = 12.
  expect(chips(de('anagramas', { palabra: 'ca sa' }))).toEqual(['12', '4 (3 distintas)']);
  expect(chips(de('anagramas', { palabra: 'mississippi' }))[0]).toBe('34\u2009650');
  // An accent does not make a new letter, so á counts as a; ñ below does stay apart from n.
  expect(chips(de('anagramas', { palabra: 'matemáticas' }))[1]).toBe('11 (7 distintas)');
  expect(chips(de('anagramas', { palabra: 'ñandún' }))[1]).toBe('6 (5 distintas)');
  // Thirteen letters, one over the limit.
  expect(de('anagramas', { palabra: 'abcdefghijklm' }).error).toBe('Hasta 12 letras.');
});

describe('birthdays', () => {
  // Includes one person, who cannot coincide, and more people than days, where it is certain. With
  // 2 people and 1e12 days, taking the product from 1 in plain arithmetic would spoil most digits
  // of 1e-12.
  test.each([
    [23, 365, 0.5072972343239854],
    [1, 1, 0],
    [400, 365, 1],
    [2, 1e12, 1e-12],
  ])('%d people and %d days', (n, D, p) => {
    const r = coinciden(n, D);
    // The tolerance is relative to p, so the tiny value is held to as many digits as the large
    // ones, and 0 has to be exact.
    expect(Math.abs(r - p)).toBeLessThanOrEqual(1e-14 * p);
  });

  test('half is passed with 23, and soon found for any year', () => {
    // With a single day in the year, the second person already coincides.
    expect([mitad(365), mitad(1)]).toEqual([23, 2]);
    const antes = performance.now();
    const k = mitad(1e12);
    expect(performance.now() - antes).toBeLessThan(segundos(10));
    // Checks that k is the smallest such number, without needing to know its value: k reaches one
    // half and k − 1 does not.
    expect([coinciden(k, 1e12) >= 0.5, coinciden(k - 1, 1e12) >= 0.5]).toEqual([true, false]);
  });

  test('what is left of 1 keeps its digits', () => {
    // With 150 people the chance that all differ is about 2.45e-16, close to the spacing of
    // doubles next to 1. Computed as 1 − p it would keep no correct digits.
    const [, , q] = de('cumple', { np: 150 }).resultados!;
    expect(q!.tex).toBe('2{,}45122\\times 10^{\\text{−}16}');
  });
});

// Two seeds may change the example shown but not the answer in the first chip, and the same seed
// has to repeat the whole result.
test.each(PROBLEMAS.map((p) => [p.id, p] as const))('the problem «%s» shows what it asks for', (id, p) => {
  const una = de('problemas', { prob: id, psem: 1 });
  const otra = de('problemas', { prob: id, psem: 2 });
  expect(una.error).toBeUndefined();
  expect(chips(una)[0]).toBe(chips(otra)[0]);
  expect(chips(de('problemas', { prob: id, psem: 1 }))).toEqual(chips(una));
  // what repeats nothing, repeats nothing
  if (p.rep !== 'no' || !p.m) return;
  // Draws samples with eight seeds, since a repetition might appear in some of them only.
  for (let i = 1; i < 9; i++) {
    let s = i;
    // A Park–Miller generator keeps the run repeatable. The seed must not be 0, which would stay
    // 0, and the products remain below 2⁵³, so they are exact.
    const azar = (): number => (s = (s * 16807) % 2147483647) / 2147483647;
    for (const { els } of p.m(azar)) {
      // The books are alike on purpose and are left out of the comparison.
      const textos = els.map(([e]) => e).filter((e) => e !== '📕');
      expect(new Set(textos).size).toBe(textos.length);
    }
  }
});

describe('objects', () => {
  const T = colores();
  // Paints one object at the origin and returns what was added to the list.
  const pinta = (e: string, piel: Parameters<typeof pintaObjeto>[5]): ObjetoPlano[] => {
    const O: ObjetoPlano[] = [];
    pintaObjeto(O, 'x', 0, 0, e, piel, 20, T);
    return O;
  };

  test('look like what they are', () => {
    // The last number, 7, is no face of a die and has no pips.
    expect([0, 1, 2, 3, 4, 5, 6, 7].map((n) => pipsDado(n, 0, 0, 1).length)).toEqual([0, 1, 2, 3, 4, 5, 6, 0]);
    const [lisa, rayada] = ['1', '9'].map((e) => pinta(e, 'billar').map((o) => o.tipo === 'area' && o.fill));
    // Balls 1 and 9 share a colour: it is the first fill of the solid one and the second of the
    // striped one.
    expect(lisa![0]).toBe(rayada![1]);
    expect(pinta('Q♦', 'carta').at(-1)!.color).toBe('#C62828');
    const pips = pinta('3|4', 'domino').find((o) => o.tipo === 'puntos');
    const alturas = pips?.tipo === 'puntos' ? pips.pts.map((p) => Math.sign(p![1])) : [];
    // Counts the pips above and below the middle by the sign of their height: 3 and 4 for the tile
    // 3|4.
    expect([1, -1].map((s) => alturas.filter((a) => a === s).length)).toEqual([3, 4]);
  });

  test('sixty groups at most', () => {
    const D = dibujaGrupos(
      Array.from({ length: 61 }, () => ['a', 'b']),
      'fila',
      T,
    );
    expect([D.recortado, D.dibujados]).toEqual([true, 60]);
  });

  test('fill the list; with equal ones each comes twice', () => {
    const lab = conMano('grupos', { ecat: 'frutas', ecuantos: 5, etipo: 'PR' });
    // The field already holds the new value and the second argument is the former one. Here the
    // category is fruit, and the list is rebuilt with pairs: two, two and one make five.
    lab.alCambiarCampo('ecat', 'billar');
    expect(lab.val('els')).toBe('🍎 🍎 🍌 🍌 🍇');
    lab.pon('etipo', 'V');
    lab.alCambiarCampo('etipo', 'PR');
    expect(lab.val('els')).toBe('🍎 🍌 🍇 🍓 🍉');
    // An empty number fills the list with four.
    lab.pon('ecuantos', '');
    lab.alCambiarCampo('ecuantos', '5');
    expect(lab.val('els')).toBe('🍎 🍌 🍇 🍓');
    // what somebody typed stays
    lab.pon('els', '🍎 🍎 🥝');
    lab.pon('etipo', 'PR');
    lab.alCambiarCampo('etipo', 'V');
    expect(lab.val('els')).toBe('🍎 🍎 🥝');
  });
});

// The pairs come from drawing 2 at a time by default: 4·3 = 12, 4² = 16 and C(5, 2) = 10. In a
// circle, aabb has 2 arrangements, and aabbbc has 60/6 = 10, since its single c fixes the
// rotation.
test.each([
  [{ etipo: 'V', els: 'abcd' }, '12'],
  [{ etipo: 'VR', els: 'abcd' }, '16'],
  [{ etipo: 'CR', els: 'abcd' }, '10'],
  [{ etipo: 'PR', els: 'aabb' }, '6'],
  [{ etipo: 'PC', els: 'abcd' }, '6'],
  [{ etipo: 'PCR', els: 'aabb' }, '2'],
  [{ etipo: 'PCR', els: 'aabbbc' }, '10'],
  [{ etipo: 'collar', els: 'ab', er: 4 }, '6'],
])('all groups of %j are drawn', (campos, cuantos) => {
  const res = de('grupos', campos);
  expect(chips(res)[0]).toBe(cuantos);
  // Each group drawn has one object whose id is g, a number and n, so counting those shows that
  // none is missing.
  expect(res.objetos!.filter((o) => /^g\d+n$/.test(o.id!))).toHaveLength(Number(cuantos));
});

// Small or extreme inputs where a general explanation would be wrong or empty, each with words
// that belong to that case. For instance, 3 numbers out of 5 make 10 tickets, so with 7 draws a
// week the prize comes every 10 days on average.
test.each([
  ['calcular', { n: 4, r: 3 }, 'abc y acb son dos variaciones'],
  ['calcular', { n: 4, r: 1 }, 'todas dan lo mismo'],
  ['calcular', { n: 2, r: 3 }, 'hay que repetir'],
  ['repartos', { rn: 2 }, 'las 5 estrellas y la barra: 6 lugares'],
  ['repartos', { rn: 1 }, 'Con una sola caja'],
  ['arbol', { etapas: 'Dado: 1, 2\nMoneda: cara, cruz' }, 'una opción de UNA sola etapa'],
  ['arbol', { etapas: 'Camisa: blanca' }, 'nada que multiplicar'],
  ['caminos', { cobs: '9, 9' }, '«prohibida» no cuenta'],
  ['loteria', { lN: 5, lr: 3, lS: 0, lf: 7 }, 'cada 10 días'],
  ['cumple', { np: 100 }, 'casi 100 %'],
  ['cumple', { np: 366 }, '100 %'],
] as const)('%s with %o says what is so there', (pestana, campos, dice) => {
  const { aviso, nota, pasos = [], resultados = [] } = resultado('lab-combinatoria', pestana, campos);
  // The sentence may come from any of these places, so the test does not fix where it appears.
  const textos = [aviso, nota, ...pasos.flatMap((p) => [p.txt, p.nota]), ...resultados.map((c) => c.txt)];
  // '100 %' has to match a whole text, because it is also part of 'casi 100 %'.
  expect(textos.some((t) => String(t).includes(dice) && (dice !== '100 %' || t === dice))).toBe(true);
});

test('Pascal’s triangle is in the corners only where none is forbidden', () => {
  // A forbidden corner changes the counts beyond it, and they stop being those of the triangle; a
  // note is still expected in that case.
  const nota = (cobs: string) => resultado('lab-combinatoria', 'caminos', { cver: 'numeros', cobs }).nota;
  expect([nota(''), nota('2, 1')].map((n) => n?.includes('Pascal'))).toEqual([true, false]);
});
