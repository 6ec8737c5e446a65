import { expect, test } from 'vitest';
import type { EntradaIndice } from '../../core/cinta';
import { casiIgual, ordenaBusqueda } from './ordena';

const e = (rot: string, mas: Partial<EntradaIndice> = {}): EntradaIndice => {
  const { ali = '', bus = '', q = '' } = mas;
  return { ...mas, rot, ali, rotulo: rot, q: `${rot} ${ali} ${bus} ${q}`.toLowerCase() };
};

const INDICE = [
  e('Manual de gráficas', { q: 'cómo se calcula el determinante de una matriz, y la señal de un resorte' }),
  e('Valores y vectores propios', { ali: 'mat_propios eigenvals' }),
  e('Masa-resorte', { bus: 'péndulo oscilación' }),
  e('Determinante por Laplace'),
  e('Determinante', { ali: 'det' }),
  e('Derivada parcial', { ali: 'diff' }),
  e('Diferencia', { ali: 'det' }),
  e('Histograma'),
];

const busca = (consulta: string, cuantos?: number): string[] =>
  ordenaBusqueda(INDICE, consulta, cuantos).map((x) => x.rot);

test('what is called so goes first, then what begins so, then what only mentions it', () => {
  expect(busca('determinante')).toEqual(['Determinante', 'Determinante por Laplace', 'Manual de gráficas']);
  expect(busca('det')).toEqual(['Determinante', 'Diferencia', 'Determinante por Laplace', 'Manual de gráficas']);
  expect(busca('pendulo')).toEqual(['Masa-resorte']);
  expect(busca('masa resorte')).toEqual(['Masa-resorte']);
  expect(busca('resorte')).toEqual(['Masa-resorte', 'Manual de gráficas']);
});

test('accents, case and the order of the words do not matter', () => {
  for (const q of ['GRÁFICAS', 'graficas', 'senal', 'Manual  de']) expect(busca(q)[0], q).toBe('Manual de gráficas');
  expect(busca('el determinante por Laplace')).toEqual(['Determinante por Laplace']);
  for (const q of ['quiero hacer un histograma', 'poner hitograma']) expect(busca(q), q).toEqual(['Histograma']);
  for (const q of ['propios valores', 'valores propios']) expect(busca(q), q).toEqual(['Valores y vectores propios']);
  for (const q of ['calcular el determinante', 'determinantes']) expect(busca(q)[0], q).toBe('Determinante');
  expect(busca('determinante', 1)).toEqual(['Determinante']);
  expect([busca(''), busca('  ')]).toEqual([[], []]);
});

test('one typing error still finds it, also half-way through the word; two do not', () => {
  const casos: [string, string | undefined][] = [
    ['determinnate', 'Determinante por Laplace'],
    ['hitograma', 'Histograma'],
    ['hitogr', 'Histograma'],
    ['eigenvasl', 'Valores y vectores propios'],
    ['derivda parcail', 'Derivada parcial'],
    ['determinnate por laplace', 'Determinante por Laplace'],
    ['hitogarma', undefined],
    ['dt', undefined],
  ];
  for (const [q, rot] of casos) expect(busca(q)[0], q).toBe(rot);
});

test('one typing error between two words', () => {
  const casos: [string, string, boolean][] = [
    ['integral', 'integrale', true],
    ['integral', 'itegral', true],
    ['integral', 'inetgral', true],
    ['integral', 'integrol', true],
    ['integral', 'inetgrla', false],
    ['ab', 'ba', true],
    ['abc', 'cba', false],
    ['', 'a', true],
    ['a', 'abc', false],
  ];
  for (const [a, b, igual] of casos) {
    expect([casiIgual(a, b), casiIgual(b, a)], `${a} ${b}`).toEqual([igual, igual]);
  }
});
