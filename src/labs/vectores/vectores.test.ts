/*
 * Checks what the vector lab computes for given field texts, without a page. Most cases name a tab
 * and its fields, then read the result as chips, steps and objects to draw. Several rebuild the
 * answer from the objects or from the written steps, so that picture, text and value have to
 * agree. One test loads a document instead, because reading components with units needs the region
 * itself.
 */
import { describe, expect, test } from 'vitest';
import '.';
import { Document } from '../../core/documento';
import { mulberry32 } from '../../core/numerico/azar';
import { resultado } from '../comun/revisa.prueba';
import type { VectoresLab } from '.';
import { angEntre, enComun, leeV } from './lee';

type Campos = Record<string, string | number>;

/**
 * Chips keyed by their label, taking the plain text where there is one and the formula otherwise.
 */
const chips = (res: ReturnType<typeof resultado>): Record<string, unknown> =>
  Object.fromEntries((res.resultados ?? []).map((c) => [c.rot, c.txt ?? c.tex]));
const de = (pestana: string, campos: Campos) => resultado('lab-vectores', pestana, campos);
/**
 * Writes the list as the JSON text that its field holds. A missing third component becomes an
 * empty text: ['A', '3', '4'] gives {n: 'A', c: ['3', '4', ''], k: ''}.
 */
const filas = (...vs: [string, string, string, string?][]): string =>
  JSON.stringify(vs.map(([n, x, y, z = '']) => ({ n, c: [x, y, z], k: '' })));

describe('one vector', () => {
  // The azimuth runs clockwise from north while θ runs counterclockwise from the x axis, so 300°
  // gives 90 − 300 + 360 = 150°, which is S 30° E.
  test.each([
    ['3, 4', '5', '53{,}1301^{\\circ}', 'N 36,87° E (azimut 36,87°)', 53.13],
    ['(1; 2)→(4; 6)', '5', '53{,}1301^{\\circ}', 'N 36,87° E (azimut 36,87°)', 53.13],
    ['-2, 0', '2', '180^{\\circ}', 'O (azimut 270°)', 180],
    ['1; -1,7320508', '2', '300^{\\circ}', 'S 30° E (azimut 150°)', 300],
  ])('%s', (a, modulo, th, rumbo, giro) => {
    const res = de('uno', { a });
    expect(chips(res)).toMatchObject({ '|A|': modulo, θ: th, rumbo });
    const arco = res.objetos!.find((o) => o.id === 'arc');
    const pts = arco?.tipo === 'linea' ? arco.pts : [];
    // the whole turn, also beyond half of it
    let andado = 0;
    // Angles along the arc are taken around the tail of A, which need not be the origin: in the
    // second case it is (1, 2).
    const [cola] = res.objetos!.flatMap((o) => (o.tipo === 'vector' && o.id === 'A' ? [o.de] : []));
    for (let i = 1; i < pts.length; i++) {
      const [p, q] = [pts[i - 1]!, pts[i]!].map(([x, y]) => Math.atan2(y - cola![1], x - cola![0])) as [number, number];
      // Brings each step into −180° to 180°, since atan2 jumps at the negative x axis. From 170°
      // to −170° the difference is −340; 540 more makes 200, and 180 less leaves the true step of
      // 20°.
      andado += ((((q - p) * 180) / Math.PI + 540) % 360) - 180;
    }
    expect(andado).toBeCloseTo(giro, 1);
  });

  // toEqual admits no further chip, so a bearing for the null vector would fail here too.
  test('the null vector has no direction, and says so', () => {
    const res = de('uno', { a: '0, 0', uver: '1' });
    expect(chips(res)).toEqual({
      '|A|': '0',
      θ: 'no definido (vector nulo)',
      componentes: '(0,\\ 0)',
      unitario: 'no existe (vector nulo)',
      'forma polar': '—',
    });
    expect(res.objetos!.some((o) => ['arc', 'tth', 'u', 'rec'].includes(o.id!))).toBe(false);
  });

  // A fixed margin of one unit would make the window more than 2 high, so the bound of 0.2 shows
  // that the margin shrinks with the vector.
  test('a small one fills its window like a large one', () => {
    const v = de('uno', { a: '0.03, 0.04' }).vista!;
    expect(v.y1 - v.y0).toBeLessThan(0.2);
  });

  test('of space is refused', () => expect(de('uno', { a: '1, 2, 3' }).error).toContain('Aquí van 2 componentes'));
});

describe('the list', () => {
  // A bare zero or a blank component takes the unit of its neighbour: F1 − 2B is (0, 5) − 2(1, 0)
  // = (−2, 5) in newtons.
  test.each<[string, string, string, string?]>([
    [filas(['A', '3 N', '4 N'], ['d', '2 m', '0']), 'A·d', '6\\,\\mathrm{J}'],
    [filas(['F1', '0', '5 N'], ['B', '1 N', '']), 'F1 − 2B', '(\\text{−}2,\\ 5)\\,\\mathrm{N}'],
    [filas(['A', '1', '0', '0'], ['B', '0', '1', '0']), 'A×B', '(0,\\ 0,\\ 1)'],
    [filas(['A', '3', '4']), '|A|', '5'],
  ])('%s: %s', (vs, op, valor) => expect(chips(de('lista', { vs, op }))[op]).toBe(valor));

  // No operation is asked for, so these refusals come from reading the list itself.
  test.each([
    [filas(['F1', '3 N', '2 m']), '(N y m)'],
    [filas(['F1', '3 N', '2']), '(N y sin unidad)'],
    [filas(['A', '1', '2'], ['A', '1', '2']), 'dos vectores llamados «A»'],
    [filas(['1a', '1', '2']), 'debe empezar por letra'],
    [filas(['', '1', '2']), 'El vector 1 no tiene nombre'],
    [filas(['A', '1', 'zz9']), '«zz9» (Ay)'],
  ])('%s is refused', (vs, porque) => expect(de('lista', { vs, op: '' }).error).toContain(porque));

  test('the written sums are those of the result', () => {
    // A fixed seed gives the same forty cases on each run, so a failure can be repeated.
    const azar = mulberry32(4);
    const al = (): string => String(Math.round(20 * azar() - 10));
    for (let i = 0; i < 40; i++) {
      const res = de('lista', {
        vs: filas(['A', al(), al()], ['B', al(), al()]),
        op: `${al()}A - ${Math.ceil(9 * azar())}B/2`,
      });
      for (const { tex = '' } of res.pasos!) {
        // The second part is the written sum and the third its value. A step without an equals
        // sign has no sum to check and is passed over.
        const [, cuenta, valor] = tex.replaceAll('\\text{−}', '-').replaceAll('{,}', '.').split(' = ');
        if (!cuenta) continue;
        // Cuts before a sign that has a blank on both sides, so the sign of a negative factor
        // stays with its number. "3*2 - (-4)*1.5" becomes "3*2" and "- (-4)*1.5", which add up to
        // 6 + 6 = 12.
        const hecha = cuenta.replaceAll('\\cdot', '*').split(/(?<=[\d)]) (?=[+-] )/);
        const suma = hecha.reduce((s, t) => {
          const [, signo, resto = ''] = /^\s*([+-] )?(.*)$/.exec(t)!;
          return (
            s + (signo === '- ' ? -1 : 1) * resto.split('*').reduce((p, f) => p * Number(f.replace(/[()]/g, '')), 1)
          );
        }, 0);
        expect(suma).toBeCloseTo(Number(valor), 4);
      }
    }
  });
});

test('vectors of one magnitude come in one unit, others keep theirs', () => {
  const doc = new Document();
  const campos = { a: '3 km, 4 km', b: '500 m, 0 m', c: '2 N, 0 N' };
  doc.load({
    formato: 'torv-1',
    title: '',
    meta: {},
    regions: [{ type: 'lab-vectores', id: 'r', x: 0, y: 0, campos }],
  });
  const lab = doc.regions.get('r') as unknown as VectoresLab;
  const [a, b, c] = [leeV(lab, 'a'), leeV(lab, 'b'), leeV(lab, 'c')];
  // The common unit is that of the first vector, so 500 m becomes 0.5. Kilometres and newtons
  // share none, and their numbers stay as written.
  expect(enComun([a, b])).toEqual({
    vals: [
      [3, 4],
      [0.5, 0],
    ],
    u: 'km',
    comun: true,
  });
  expect(enComun([a, c])).toEqual({
    vals: [
      [3, 4],
      [2, 0],
    ],
    u: null,
    comun: false,
  });
});

// toBe compares as Object.is does: NaN matches NaN, and 180 and 90 must come out without rounding
// error.
test.each([
  [[1, 0], [-1, 0], 180],
  [[1e-20, 0], [0, 1e-20], 90],
  [[0, 0], [1, 0], Number.NaN],
])('between %j and %j there are %d degrees', (a, b, th) => expect(angEntre(a, b)).toBe(th));

test('what is drawn in space agrees with what is written', () => {
  const campos = { a3: '(3, 1, 2)', b3: '(-1, 3, 1)', c3: '(1, 0, 3)' };
  // B×C = (9, 4, −3), and its product with (3, 1, 2) is 27 + 4 − 6 = 25.
  expect(chips(de('mixto', campos))).toMatchObject({ 'A·(B×C)': '25', 'B×C': '(9,\\ 4,\\ \\text{−}3)' });
  const { espacio } = de('proy3', campos);
  const hasta = (id: string): number[] =>
    espacio!.objetos.flatMap((o) => (o.id === id && o.tipo === 'vector' ? o.a : []));
  const [p, b, a] = ['P', 'B', 'A'].map(hasta) as [number[], number[], number[]];
  // What is left of A after taking away its projection P must be perpendicular to B, so their
  // product is zero up to rounding.
  expect(a.reduce((s, x, i) => s + (x - p[i]!) * b[i]!, 0)).toBeCloseTo(0, 12);
});
