import { expect, test } from 'vitest';
import '../../../../math/formulas/latex';
import { Graph } from '../../../../core/grafo';
import { sola } from '../../hoja.prueba';
import { leeFormula } from '../lectura';
import { sinCadena, sinUltimoLado } from './cadena';

test('a calculation as on the blackboard keeps its law below its data, and else the numbers that were written last', () => {
  const escrita = String.raw`P=V\cdot I=230\cdot5=1150\,W`;
  const graph = new Graph();
  for (const [i, latex] of [String.raw`V\coloneq230\,V`, String.raw`I\coloneq5\,A`, '1='].entries())
    graph.set(`f${i}`, { statement: leeFormula(latex, () => false).sentencia!, order: [i * 50, 0] });
  graph.recompute();
  const sitio = { doc: { graph }, id: 'f2' };
  expect(sinCadena(escrita, sitio)).toBe(String.raw`P\coloneq V\cdot I=1150\,W`);
  expect(sinCadena(escrita, sola())).toBe(String.raw`P\coloneq 1150\,W`);
  expect(sinCadena(String.raw`P=V\cdot I=W`, sitio)).toBe(String.raw`P\coloneq V\cdot I`);
  for (const otra of ['a=b=c', 'P=5', '2+3=5=5']) expect(sinCadena(otra, sola()), otra).toBeNull();
});

test('an equation keeps its first two sides', () => {
  expect(sinUltimoLado(String.raw`\frac1R=\frac16+\frac13=0{,}5`)).toBe(String.raw`\frac1R=\frac16+\frac13`);
  for (const otra of ['2+3=5=5', 'a=b', 'x=1,y=2=z', 'a=b=']) expect(sinUltimoLado(otra), otra).toBeNull();
});
