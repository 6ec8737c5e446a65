import { expect, test } from 'vitest';
import { limpiaObjetos, separaListas, separaTex, separaTxt } from '.';

test.each([
  ['⟨3,25, 4,25⟩', '⟨3{,}25; 4{,}25⟩'],
  ['\\{(1, 2),\\ (1, 3)\\}', '\\{(1, 2),\\ (1, 3)\\}'],
  ['\\sin 2x + \\arcsin x + \\sinh x', '\\operatorname{sen} 2x + \\operatorname{arcsen} x + \\operatorname{senh} x'],
  ['V_{4,2} = 1,5', 'V_{4,2} = 1{,}5'],
  ['−2 \\text{a − b, c} 1{,}5, 2', '\\text{−}2 \\text{a − b, c} 1{,}5; 2'],
])('%s', (escrito, puesto) => {
  expect(separaTex(escrito)).toBe(puesto);
  expect(separaTex(puesto)).toBe(puesto);
});

test.each([
  ['c = −1,4434, 1,4434', 'c = −1,4434; 1,4434'],
  ['x = −1,7321, x = 0, x = 1,7321', 'x = −1,7321; x = 0; x = 1,7321'],
  ['Γ(p) = 24, Γ(q) = 6', 'Γ(p) = 24, Γ(q) = 6'],
  ['1, 2,5×10^−5, 12\u2009345', '1; 2,5×10⁻⁵; 12\u2009345'],
  ['1,5×10⁻⁵, 2', '1,5×10⁻⁵; 2'],
  ['3, 4', '3, 4'],
])('%s', (escrito, puesto) => expect(separaTxt(escrito)).toBe(puesto));

test('a factorial of many digits takes no time to speak of', () => {
  const largo = '7'.repeat(200_000);
  expect(separaTxt(`${largo}, 1,5`)).toBe(`${largo}; 1,5`);
});

test('a chip with a formula keeps its text', () => {
  const r = separaListas({ resultados: [{ tex: 'x', txt: '1,5, 2' }, { txt: '1,5, 2' }], error: '1,5, 2' });
  expect(r).toEqual({ resultados: [{ tex: 'x', txt: '1,5, 2' }, { txt: '1,5; 2' }], error: '1,5, 2' });
});

test('what cannot be drawn is left out, and a sound list is the same one', () => {
  const linea = {
    tipo: 'linea',
    pts: [
      [0, 0],
      [1, Number.NaN],
      [2, 1],
    ],
  } as const;
  const malas = [
    {
      tipo: 'area',
      pts: [
        [0, 0],
        [Number.NaN, 1],
      ],
    },
    { tipo: 'puntos', pts: [[0, Number.POSITIVE_INFINITY]] },
    { tipo: 'texto', txt: 'a' },
    null,
  ];
  const buena = { tipo: 'vector', de: [0, 0], a: [1, 1] } as const;
  const lista = [linea, ...malas, buena] as unknown as Parameters<typeof limpiaObjetos>[0];
  expect(limpiaObjetos(lista)).toEqual([{ tipo: 'linea', pts: [[0, 0], null, [2, 1]] }, buena]);
  const sana = [buena] as unknown as Parameters<typeof limpiaObjetos>[0];
  expect(limpiaObjetos(sana)).toBe(sana);
});
