import { expect, test } from 'vitest';
import { normaliza } from './datos';

test.each([
  [100, 100, []],
  [20_000, 100, ['una tabla tenía 20000 columnas y se admiten 100']],
])('of %i columns of an opened table %i stay, and the rest is told', (hay, quedan, dicho) => {
  const avisos: string[] = [];
  const r = normaliza({ name: 'T', columns: Array(hay).fill({ expr: 'x' }) }, (a) => avisos.push(a));
  expect([r.name, r.columns.length, avisos]).toEqual(['T', quedan, dicho]);
});
