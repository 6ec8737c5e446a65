/*
 * Holds the sign table to what the rest of the program counts on, through the public
 * `SimbolosUnicode` object and its actual data. It goes from the data itself, to whether mathlive
 * and KaTeX take each command, to the Python and HTML forms, the search, and the choice between
 * command and sign. Since the searches run on the full table, a new sign or keyword can change
 * their results.
 */
import katex from 'katex';
import { validateLatex } from 'mathlive/ssr';
import { expect, test } from 'vitest';
import { SimbolosUnicode } from '.';

const { buscar, familias, hex, htmlDe, paraDestino, python, todas } = SimbolosUnicode;
const signos = (q: string, fam?: string): string =>
  buscar(q, fam)
    .map((f) => f.c)
    .join('');

test('every sign has its names, once in each family', () => {
  expect(todas().filter((f) => !f.es || !f.en || /[\n|]/.test(f.es))).toEqual([]);
  expect(todas().length).toBeGreaterThan(1900);
  // `n` counts the entries of a family, so a set of equal size means no code point repeats within
  // it. The same sign may still stand in several families.
  for (const { id, fichas, n } of familias()) expect(new Set(fichas.map((f) => f.u)).size, id).toBe(n);
});

test('a command draws its sign, and formula fields know it', () => {
  const mal = todas().filter(({ tex, c }) => {
    if (!tex) return false;
    if (validateLatex(tex).length > 0) return true;
    const dibujo = katex.renderToString(tex, { output: 'mathml', throwOnError: true, strict: 'ignore' });
    // For a command like `\mathbb{R}` the letter in braces, R, is looked for instead of ℝ. NFKC on
    // both sides folds styled letters to plain ones before they are compared.
    const letra = /^\\(?:math|bold)\w+\{(.)\}$/.exec(tex)?.[1];
    // the typesetter draws both perpendiculars alike
    return !dibujo.normalize('NFKC').includes((letra ?? c).normalize('NFKC').replace('⟂', '⊥'));
  });
  expect(mal.map((f) => `${f.c} ${f.tex}`)).toEqual([]);
});

test('a sign in Python and HTML', () => {
  expect([hex(0x3b1), hex(0x1d400)]).toEqual(['U+03B1', 'U+1D400']);
  expect([python(0x2200), python(0x1d400)]).toEqual(["'\\u2200'", "'\\U0001D400'"]);
  expect([htmlDe(0x2200, 'forall'), htmlDe(0x2200)]).toEqual(['&forall;', '&#x2200;']);
  expect(buscar('∀')[0]).toMatchObject({ html: '&forall;', pyNombre: "'\\N{FOR ALL}'", tex: '\\forall' });
});

test('signs are found by name, code, command or themselves', () => {
  for (const q of ['U+2200', 'u2200', 'u+2200', '∀', 'para todo']) expect(signos(q), q).toBe('∀');
  expect(signos('2200')).toContain('∀');
  expect(signos('integral contorno')).toBe(signos('contorno integral'));
  expect(signos('\\forall')[0]).toBe('∀');
  // Unicode can decompose ≠ into = and a combining stroke, yet neither may find the other.
  expect([signos('≠'), signos('='), signos('∉')]).toEqual(['≠', '=', '∉']);
  expect(signos('alfa')).not.toContain('ℝ');
  expect(signos('alfab', 'alfabetos')).toContain('ℝ');
  expect([signos('θ'), signos('distinto')[0], signos('nada de nada')]).toEqual(['θ', '≠', '']);
  expect(buscar('ℝ', 'conjuntos')).toHaveLength(1);
  // An empty query gives the whole family. The comparison needs `logica` to stay the first family
  // of the data.
  expect(buscar('', 'logica')).toHaveLength(familias()[0]!.n);
});

test('a formula gets the command, a text the sign', () => {
  const [para] = buscar('∀');
  expect([paraDestino(para!, 'formula'), paraDestino(para!, 'texto')]).toEqual([
    { formato: 'latex', texto: '\\forall' },
    { formato: 'texto', texto: '∀' },
  ]);
  // With no destination yet the command is preferred, but an empty one falls back on the sign
  // itself.
  expect(paraDestino({ c: '☢', tex: '' }, 'ninguno').texto).toBe('☢');
});
