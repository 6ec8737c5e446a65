import { expect, test } from 'vitest';
import '../../../../math/formulas/latex';
import { Graph } from '../../../../core/grafo';
import type { EstadoFormula } from '../../vista';
import { leeFormula } from '../lectura';
import { conPartes } from './porcentajes';

/** A formula below P := 200, its button and what it comes to once that is pressed. */
const CASOS: [escrita: string, boton: string | undefined, vale?: number][] = [
  ['200-25%-10%=', 'Restar el 25 % y luego el 10 %', 135],
  ['100+20%+21%=', 'Sumar el 20 % y luego el 21 %', 145.2],
  ['100+20%-10%=', 'Sumar el 20 % y luego restar el 10 %', 108],
  ['80·(1-15%)-10%=', 'Restar el 10 % de lo anterior', 61.2],
  ['80-7,5%=', 'Restar el 7,5 % de 80', 74],
  ['1.350,00+3,5%=', 'Sumar el 3,5 % de 1350,00', 1397.25],
  ['P-25%-10%=', 'Restar el 25 % y luego el 10 %', 135],
  ['x:=P+21%', 'Sumar el 21 % de P', 242],
  ['100+50-10%=', 'Restar el 10 % de lo anterior', 135],
  ['(200-25%)·3=', 'Restar el 25 % de 200', 450],
  ['200-25%+30=', 'Restar el 25 % de 200', 180],
  ['Total:\\;200-25%=', 'Restar el 25 % de 200', 150],
  ['50kg-10%=', 'Restar el 10 % de 50kg', 45],
  ['25%+10%=', undefined],
  ['3·(1-15%)=', undefined],
  ['1800·(1-19%-6%)=', undefined],
  ['1+2,5+21%=', 'Sumar el 21 % de lo anterior', 4.235],
];

test.each(CASOS)('%s offers each percentage of what stands before it', (escrita, boton, vale) => {
  const graph = new Graph();
  const lee = (latex: string) => leeFormula(latex, () => false).sentencia;
  const calcula = (id: string, latex: string) => {
    graph.set(id, { statement: lee(latex) ?? { type: 'empty' }, order: [graph.nodes.size * 50, 0] });
    graph.recompute();
    return graph.nodes.get(id)!.result!;
  };
  const latex = escrita
    .replace(/(\d),(\d)/g, '$1{,}$2')
    .replace(/[()%·]|:=/g, (s) => ({ '(': '\\left(', ')': '\\right)', '%': '\\%', '·': '\\cdot ' })[s] ?? '\\coloneq ');
  calcula('p', 'P\\coloneq200');
  const e = { id: 'f', doc: { graph }, latex, lastResult: calcula('f', latex) } as unknown as EstadoFormula;
  const otra = conPartes(e, lee);
  expect(otra?.boton).toBe(boton);
  if (otra) expect((calcula('g', otra.latex).value as { si: number }).si).toBeCloseTo(vale!, 9);
});
