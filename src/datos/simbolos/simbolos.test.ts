import katex from 'katex';
import { validateLatex } from 'mathlive/ssr';
import { expect, test } from 'vitest';
import { MACROS_TIPOGRAFIA } from '../../kits/tipografia';
import { FORMULA_BANK, NombresPlantillas, NombresSimbolos, SYMBOL_FAMILIES, TEMPLATE_FAMILIES } from '.';

const compone = (latex: string): void => {
  katex.renderToString(latex.replaceAll(/#[?@]/g, '\\square '), {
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
    const del = validateLatex(latex.replaceAll(/#[?@]/g, ' x ')).filter((e) => !/coloneq/.test(e.latex ?? ''));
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
});
