/*
 * Checks counts, number texts, lists and the splitting of typed text against worked values, and
 * the lists against the counts. Tables fix the edge cases, while the loops compare the length of
 * each list with the bigint that the matching formula gives. A slip in either the enumeration or
 * the formula therefore shows as a mismatch.
 */
import { describe, expect, it } from 'vitest';
import {
  big,
  bigTex,
  collares,
  combinaciones,
  combRep,
  cuentaCollares,
  cuentaRondas,
  elementosDe,
  esCanonica,
  fact,
  nCR,
  nCr,
  nPr,
  permDistintas,
  rondasMulti,
  siguientePerm,
  variaciones,
  varRep,
} from '.';

// nCR(3, 5) is nCr(7, 5) = 21, and nCR(0, 0) goes through nCr(−1, 0), which is why that one must
// be 1.
it.each([
  [nCr(5, 0), 1n],
  [nCr(-1, 0), 1n],
  [nCr(3, 5), 0n],
  [nCr(60, 30), 118264581564861424n],
  [nPr(3, 5), 0n],
  [nPr(4, 0), 1n],
  [nPr(20, 3), 6840n],
  [nCR(0, 0), 1n],
  [nCR(0, 2), 0n],
  [nCR(3, 5), 21n],
  [fact(0), 1n],
])('%d is %d', (v, esperado) => expect(v).toBe(esperado));

// 24! has exactly 24 digits, the longest text kept whole; null leaves the formula unchecked.
it.each([
  [9999, '9999', '9999'],
  [10000n, '10\u2009000', '10\\,000'],
  [-12345n, '-12\u2009345', '-12\\,345'],
  [fact(24), '620\u2009448\u2009401\u2009733\u2009239\u2009439\u2009360\u2009000', null],
  [fact(30), '265252…0000 (33 cifras)', '265252\\ldots 0000\\ (\\text{33 cifras})'],
  [fact(500), '122013…0000 (1135 cifras)', null],
])('%d is shown whole, or by its ends', (x, texto, tex) => {
  expect(big(x)).toBe(texto);
  if (tex) expect(bigTex(x)).toBe(tex);
});

describe('lists', () => {
  it('hold every group once, as many as the counts say', () => {
    const letras = ['a', 'b', 'c', 'd'];
    for (let r = 0; r <= 5; r++) {
      const casos = [
        [variaciones(letras, r), nPr(4, r)],
        [varRep(letras, r), 4n ** BigInt(r)],
        [combinaciones(letras, r), nCr(4, r)],
        [combRep(letras, r), nCR(4, r)],
      ] as const;
      for (const [lista, total] of casos) {
        expect(new Set(lista.map((g) => g.join(''))).size).toBe(Number(total));
        expect(lista).toHaveLength(Number(total));
      }
    }
    // There are 4⁴⁰ groups, so this ends only because the limit stops the walk.
    expect(varRep(letras, 40, 3).map((g) => g.slice(-2).join(''))).toEqual(['aa', 'ab', 'ac']);
  });

  it('different orders of equal letters, in order and up to the limit', () => {
    expect(permDistintas(['a', 'b', 'a']).map((g) => g.join(''))).toEqual(['aab', 'aba', 'baa']);
    expect(permDistintas([...'lkjihgfedcba'])).toHaveLength(300);
    // 4!/2! = 12 orders; n starts at 1 to count the sorted one it sets out from.
    const a = [0, 0, 1, 2];
    let n = 1;
    while (siguientePerm(a)) n++;
    expect([n, a]).toEqual([12, [2, 1, 0, 0]]);
  });

  it('necklaces and tables are those of which no turn comes earlier', () => {
    expect(collares(2, 4).map((s) => s.join(''))).toEqual(['0000', '0001', '0011', '0101', '0111', '1111']);
    for (const [n, r] of [
      [1, 3],
      [2, 7],
      [3, 5],
      [4, 4],
    ] as const) {
      // The limit has to exceed the largest count, 70 for (4, 4), or the lengths would differ.
      const lista = collares(n, r, 1e4);
      expect(lista.every(esCanonica)).toBe(true);
      expect(lista).toHaveLength(Number(cuentaCollares(n, r)));
    }
    for (const letras of ['', 'abc', 'aabb', 'aabbcc', 'aaabbb']) {
      const veces = [...new Set(letras)].map((l) => [...letras].filter((x) => x === l).length);
      expect(rondasMulti([...letras])).toHaveLength(Number(cuentaRondas(veces)));
    }
    expect(cuentaRondas([2, 2])).toBe(2n);
  });
});

// A family held together by joiners is one element, and n with a loose tilde becomes a single ñ.
it.each([
  ['  ', []],
  ['a, b;; c', ['a', 'b', 'c']],
  ['abcd', ['a', 'b', 'c', 'd']],
  ['🍎🍌🍇', ['🍎', '🍌', '🍇']],
  ['👨‍👩‍👧❤️', ['👨‍👩‍👧', '❤️']],
  ['n\u0303u', ['ñ', 'u']],
])('«%s» holds %j', (texto, elementos) => expect(elementosDe(texto)).toEqual(elementos));
