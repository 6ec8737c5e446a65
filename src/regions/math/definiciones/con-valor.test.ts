import '../../../math/formulas/latex';
import { expect, test, vi } from 'vitest';
import { Graph } from '../../../core/grafo';
import { TORV } from '../../../torv';
import { leeFormula } from '../lecturas/lectura';
import { tieneValor } from './con-valor';

const r = String.raw;

test.each([
  [[r`h\coloneq5`], true],
  [[r`h\left(x,y\right)\coloneq x+y`], false],
  [[r`h\coloneq5`, r`h\left(x,y\right)\coloneq x+y`], false],
  [[r`h\left(x,y\right)\coloneq x+y`, r`h\coloneq5`], true],
])('below %j, h is a value: %s', (hoja, esperado) => {
  const graph = new Graph();
  for (const [i, latex] of hoja.entries()) {
    graph.set(`f${i}`, { statement: leeFormula(latex, () => false).sentencia!, order: [i * 50, 0] });
  }
  graph.recompute();
  vi.stubGlobal('document', { activeElement: null });
  TORV.App = { doc: { graph } } as never;
  expect(tieneValor('h')).toBe(esperado);
});
