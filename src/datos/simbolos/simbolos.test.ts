import katex from 'katex';
import { validateLatex } from 'mathlive/ssr';
import { expect, test } from 'vitest';
import { enPalabras } from '../../kits/hablada';
import { MACROS_TIPOGRAFIA } from '../../kits/tipografia';
import { llevaOrden, NombresSimbolos, SYMBOL_FAMILIES } from '.';
import { FORMULA_BANK } from './banco';
import { FUENTES_SIMBOLOS } from './familias';
import { NombresPlantillas, TEMPLATE_FAMILIES } from './plantillas';

const compone = (latex: string): void => {
  katex.renderToString(latex.replaceAll(/#[?@0]/g, '\\square '), {
    throwOnError: true,
    strict: 'ignore',
    macros: { ...MACROS_TIPOGRAFIA },
  });
};

const simbolos = SYMBOL_FAMILIES.flatMap((f) => f.items);
const plantillas = TEMPLATE_FAMILIES.flatMap((f) => f.items.map(([, latex]) => latex));
const formulas = Object.values(FORMULA_BANK).flatMap((a) => a.items.map(([, latex]) => latex));

test('every card and icon is drawn by the typesetter and known to the formula field', () => {
  const iconos = [...SYMBOL_FAMILIES, ...TEMPLATE_FAMILIES].map((f) => f.ic);
  const mal = [...simbolos, ...plantillas, ...formulas, ...iconos].flatMap((latex) => {
    const del = validateLatex(latex.replaceAll(/#[?@0]/g, ' x ')).filter((e) => !/coloneq/.test(e.latex ?? ''));
    if (del.length) return [`${latex} · ${del.map((e) => `${e.code} ${e.latex ?? ''}`)}`];
    try {
      compone(latex);
      return [];
    } catch (e) {
      return [`${latex} · ${e}`];
    }
  });
  expect(mal).toEqual([]);
});

test('every symbol and template has its name, once in each family', () => {
  expect(NombresSimbolos.faltan(simbolos)).toEqual([]);
  expect(NombresPlantillas.faltan(plantillas)).toEqual([]);
  for (const { id, items } of SYMBOL_FAMILIES) expect(new Set(items).size, id).toBe(items.length);
  const escritos = FUENTES_SIMBOLOS.flatMap((f) =>
    f.filas.flatMap((fila) => (typeof fila === 'string' ? [] : fila[0])),
  );
  expect(escritos.filter((latex, i) => escritos.indexOf(latex) !== i)).toEqual([]);
});

test('a tooltip tells the name, the use and, of a short command, how it is typed', () => {
  expect(NombresSimbolos.globo('\\alpha').split('\n')).toEqual(['Alfa', expect.any(String), 'LaTeX: \\alpha']);
  // as the buttons behind which a letter may follow write it
  expect(NombresSimbolos.de('\\alpha ')?.n).toBe('Alfa');
  expect(NombresSimbolos.globo('^{2}').split('\n')).toHaveLength(2);
  expect([NombresSimbolos.globo('\\foo', 'Cosa'), NombresSimbolos.globo('\\foo')]).toEqual(['Cosa', '\\foo']);
  expect([NombresSimbolos.aria('\\alpha'), NombresSimbolos.aria('x+1')]).toEqual(['Insertar Alfa', 'Insertar x+1']);
  expect(NombresPlantillas.de('\\sqrt{#?}')).toBe(NombresPlantillas.de('\\sqrt{#@}'));
  expect(NombresPlantillas.comoCalcular('\\frac{#?}{#?}')).toBe('Con 3 y 4, y «=» al final, da 0,75.');
});

test('no symbol but a blank or a pause is answered with silence', () => {
  const mudos = simbolos.filter((latex) => !enPalabras(latex.replaceAll(/#[?@0]/g, 'x')));
  expect(mudos).toEqual([',', ';', '\\quad']);
});

test('screen readers call the Greek letters as the panel does', () => {
  const griegas = SYMBOL_FAMILIES.find((f) => f.id === 'griegas')!.items;
  expect(griegas.map((latex) => enPalabras(latex))).toEqual(
    griegas.map((latex) => NombresSimbolos.de(latex)!.n.toLowerCase()),
  );
});

test.each([
  ['x\\in A', 'in', true],
  ['\\int x', 'in', false],
  ['\\left(x\\right)', 'le', false],
  ['a\\le b', 'le', true],
  ['\\begin{pmatrix}', 'pm', false],
  ['\\begin{pmatrix}', 'matrix', true],
  ['\\mathbb{R}', 'mathbb{R}', true],
])('%s holds the command %s: %s', (latex, orden, si) => expect(llevaOrden(latex, orden)).toBe(si));
