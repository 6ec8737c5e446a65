import { expect, test } from 'vitest';
import '../../math/formulas/latex';
import { Graph } from '../../core/grafo';
import { conHijos } from '../../core/lenguaje/arbol';
import { toText } from '../../core/lenguaje/imprime';
import type { Nodo } from '../../core/lenguaje/tipos';
import { leeFormula } from '../math/lecturas/lectura';
import { leeEcuaciones } from './ecuaciones';
import type { SolveRegion } from './region';

const r = String.raw;

/** A sheet above the block on which the letters of many units have a value. */
const HOJA = [r`m\coloneq5\,kg`, r`N\coloneq6`, r`g\coloneq9.8\,\mathrm{m/s^2}`, r`h\coloneq20\,\mathrm{m}`];

/** The equation as text, where a unit stands in brackets. */
function leida(latex: string): string {
  const graph = new Graph();
  for (const [i, linea] of [...HOJA, ''].entries())
    graph.set(`f${i}`, { statement: leeFormula(linea, () => false).sentencia!, order: [i * 50, 0] });
  graph.recompute();
  const bloque = { doc: { graph }, id: `f${HOJA.length}` } as unknown as SolveRegion;
  const marca = (n: Nodo): Nodo =>
    n.type === 'id' && n.unitHint ? { type: 'id', name: `[${n.name}]` } : conHijos(n, marca);
  return toText(marca(leeEcuaciones(bloque, { given: [latex], find: 'x' }).ecuaciones[0]!));
}

test.each([
  [r`x=5\,m+3\,m`, 'x = 5*[m] + 3*[m]'],
  [r`F=200\,\frac{N}{m}\cdot x`, 'F = 200*(([N])/([m]))*x'],
  [r`x=\frac{334\,J}{g}\cdot3\,g`, 'x = ((334*[J])/([g]))*(3*[g])'],
  [r`x^2=2\,g\,h`, 'x^(2) = 2*g*h'],
  ['2x=5m', '2*x = 5*m'],
])('%s below values of its letters', (latex, texto) => {
  expect(leida(latex)).toBe(texto);
});

test('a letter taken for a unit where the sheet has a variable is told', () => {
  const graph = new Graph();
  graph.set('f0', { statement: leeFormula(HOJA[0]!, () => false).sentencia!, order: [0, 0] });
  graph.set('f1', { statement: leeFormula('', () => false).sentencia!, order: [50, 0] });
  graph.recompute();
  const bloque = { doc: { graph }, id: 'f1' } as unknown as SolveRegion;
  const notas = (...given: string[]): string => leeEcuaciones(bloque, { given, find: 'z' }).notas.join(' ');
  expect(notas('w=5m', 'z=2w')).toContain('«m» detrás de un número se leyó como el metro');
  expect(notas(r`w=\frac{5\,m}{s}`, 'z=2w')).toBe('');
});
