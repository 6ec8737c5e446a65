import { expect, test } from 'vitest';
import '../../../core/evaluador';
import { Graph } from '../../../core/grafo';
import { parse } from '../../../core/lenguaje/sentencia';
import { isUnit } from '../../../core/unidades/registro';
import type { MathRegion } from '../region';
import { dibujoDe } from './dibuja';
import { graficaDeFormula } from './ventana-dibujo';

test('a law whose number lacks its unit is drawn with it, in the window of its motion', () => {
  const graph = new Graph();
  graph.set('v', { statement: parse('v := 20 m/s', { isUnit }), order: [0, 0] });
  graph.recompute();
  const r = { id: 'f', x: 0, doc: { graph }, bounds: () => ({ x: 0, y: 50, w: 100, h: 30 }) } as unknown as MathRegion;
  const d = dibujoDe(parse('h = v*t - 4.9*t^2', { isUnit }), r.doc)!;
  const { traces, view } = graficaDeFormula(d, r);
  expect(traces[0]).toMatchObject({ variable: 't', xunit: 's', expr: 'v*t - 4.9 m/s²·t^2' });
  expect([view!.x0! >= -1, view!.x1! > 3, view!.x1! < 12, view!.y1! > 20]).toEqual([true, true, true, true]);
});
