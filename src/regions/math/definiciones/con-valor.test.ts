import '../../../math/formulas/latex';
import { expect, test, vi } from 'vitest';
import { Graph } from '../../../core/grafo';
import { scalar } from '../../../core/unidades/magnitud';
import { TORV } from '../../../torv';
import { leeFormula } from '../lecturas/lectura';
import { tieneValor, tomaAqui } from './con-valor';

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

test('what half of a line has found is no name while somebody goes on writing there', () => {
  const graph = new Graph();
  graph.set('f0', { statement: leeFormula(r`E=\frac{F}{q1}`, () => false).sentencia!, order: [0, 0] });
  graph.recompute();
  graph.halla('f0', { nombres: ['q1'], soluciones: [{ q1: scalar(2) }] });
  const escribeEn = (id: string): void =>
    void vi.stubGlobal('document', { activeElement: { closest: () => ({ dataset: { id } }) } });
  TORV.App = { doc: { graph } } as never;
  escribeEn('f0');
  expect(tieneValor('q1')).toBe(false);
  escribeEn('f1');
  expect(tieneValor('q1')).toBe(true);
});

test('what a function takes is known as soon as its formula stands, before anything is computed', () => {
  const graph = new Graph();
  graph.set('f0', {
    statement: leeFormula(r`v\left(t\right)\coloneq12-9{,}8t`, () => false).sentencia!,
    order: [0, 0],
  });
  vi.stubGlobal('document', { activeElement: null });
  TORV.App = { doc: { graph } } as never;
  expect(tomaAqui('v')).toEqual({ minimo: 1, maximo: 1 });
});
