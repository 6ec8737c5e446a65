import { expect, test } from 'vitest';
import { normaliza } from './datos';
import { graficaDeTabla } from './dibuja';
import type { ExtraTabla } from './tipos';

const columns = [
  { head: 't', expr: 't' },
  { head: 'altura', expr: 'h(t) = m' },
  { head: 'y', expr: '' },
];

test('a value table draws its columns over its variable, with its rows as points', () => {
  const g = graficaDeTabla(normaliza({ variable: 't', from: 0, to: 4, step: 1, columns }), null)!;
  expect(g.traces).toMatchObject([
    { tipo: 'fx', expr: 'h(t)', variable: 't', t0: 0, t1: 4, n: 5, label: 'altura', marcador: 'circle' },
  ]);
  expect(g.ejes).toEqual({ xlab: 't', ylab: 'altura' });
  expect(graficaDeTabla(normaliza({ variable: 't', columns: [columns[0], columns[2]] }), null)).toBeNull();
});

test('a list of values draws what the table shows', () => {
  const celda = (num: number) => ({ texto: '', completo: '', num, error: null });
  const rows = [
    [celda(1), celda(5), celda(0)],
    [celda(2), celda(Number.NaN), celda(0)],
    [celda(4), celda(7), celda(0)],
  ];
  const extra: ExtraTabla = { rows, units: [], colErrors: [null, null, null], sinValores: [] };
  const g = graficaDeTabla(normaliza({ variable: 't', values: '1; 2; 4', columns }), extra)!;
  expect(g.traces).toMatchObject([{ tipo: 'puntos', datos: '1,5; 4,7' }]);
});
