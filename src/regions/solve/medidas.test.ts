import { expect, test } from 'vitest';
import '../../math/formulas/latex';
import { Graph } from '../../core/grafo';
import { conHijos } from '../../core/lenguaje/arbol';
import { toText } from '../../core/lenguaje/imprime';
import type { Nodo } from '../../core/lenguaje/tipos';
import { leeFormula } from '../math/lecturas/lectura';
import { queBuscar } from './busca';
import { leeEcuaciones, planea } from './ecuaciones';
import type { SolveRegion } from './region';

const r = String.raw;

/** A sheet above the block on which the letters of many units have a value. */
const HOJA = [r`m\coloneq5\,kg`, r`N\coloneq6`, r`g\coloneq9.8\,\mathrm{m/s^2}`, r`h\coloneq20\,\mathrm{m}`];

function bloqueBajo(hoja: readonly string[]): SolveRegion {
  const graph = new Graph();
  for (const [i, linea] of [...hoja, ''].entries())
    graph.set(`f${i}`, { statement: leeFormula(linea, () => false).sentencia!, order: [i * 50, 0] });
  graph.recompute();
  return { doc: { graph }, id: `f${hoja.length}` } as unknown as SolveRegion;
}

/** The equation as text, where a unit stands in brackets. */
function leida(latex: string): string {
  const bloque = bloqueBajo(HOJA);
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
  const bloque = bloqueBajo(HOJA.slice(0, 1));
  const notas = (...given: string[]): string => leeEcuaciones(bloque, { given, find: 'z' }).notas.join(' ');
  expect(notas('w=5m', 'z=2w')).toContain('«m» detrás de un número se leyó como el metro');
  expect(notas(r`w=\frac{5\,m}{s}`, 'z=2w')).toBe('');
});

/** The values above, the equation, what is looked for, and the letters that are offered where nothing tells. */
test.each<[hoja: string[], latex: string, busca: string, letras?: string[]]>([
  [[r`v\coloneq\frac{20\,m}{s}`, r`t\coloneq3\,s`], r`50\,m=v\cdot t`, 'x', ['v', 't']],
  [[r`v\coloneq\frac{20\,m}{s}`], r`50m=v\cdot t`, 't'],
  [[], r`50\,m=v\cdot t`, 'x', ['v', 't']],
  [[r`m\coloneq5\,kg`, r`a\coloneq\frac{3\,m}{s^2}`], r`30N=m\cdot a`, 'x', ['m', 'a']],
  [[], '3m=12', 'm'],
  [[r`t\coloneq3\,s`], '20=5t^2', 't'],
  // a rate and a current are letters too
  [[r`C\coloneq150`], r`C=C_0\left(1+i\right)^3`, 'x', ['C', 'C_0', 'i']],
  [[r`R\coloneq5`, r`V\coloneq10`], r`V=R\cdot i`, 'i'],
  [[r`M\coloneq\left\lbrack m,1;4,m\right\rbrack`], r`\left|M\right|=0`, 'm'],
  [[r`p\coloneq3`, r`M\coloneq\left\lbrack p,1;4,p\right\rbrack`], r`\left|M\right|=0`, 'p'],
])('below %j the block looks in %s for %s', (hoja, latex, busca, letras) => {
  const bloque = bloqueBajo(hoja);
  expect(queBuscar(bloque, [latex])).toBe(busca);
  const plan = (): unknown =>
    planea(bloque, { given: [latex], find: busca } as never, bloque.doc.graph.scopeFor(bloque.id));
  if (letras) expect(plan).toThrow(expect.objectContaining({ letras }));
  else expect(plan).not.toThrow();
});

test.each([
  [[r`h\coloneq20\,\mathrm{m}`], 'h=5t^2', '20 = 5*t**2', '«h» contó como 20, el número de 20 m.'],
  [[r`v\coloneq\frac{20\,m}{s}`], r`50\,m=v\cdot t`, '50*1 = 20*t', ''],
])('below %j, %s is solved as %s', (hoja, latex, expresion, dice) => {
  const bloque = bloqueBajo(hoja);
  const plan = planea(bloque, { given: [latex], find: 't' } as never, bloque.doc.graph.scopeFor(bloque.id));
  expect([plan.tarea.expresion, plan.notas.join(' ')]).toEqual([expresion, dice]);
});

test('a capital before its interest is no complex number', () => {
  const bloque = bloqueBajo([r`C\coloneq150`]);
  const datos = { given: [r`C=C_0\left(1+i\right)^3`], find: 'C_0' } as never;
  const { tarea } = planea(bloque, datos, bloque.doc.graph.scopeFor(bloque.id));
  expect(tarea.expresion).toBe('150 = C_0*(1 + i_)**3');
});

test.each([
  [['e=80t', 'e=300-120t'], 'e, t'],
  [['i+j=10', 'i-j=2'], 'i, j'],
  [['e=v\\cdot t', 'v=80', 't=3'], 'e'],
])('%j: the block looks for letters, and not with the numbers e and i', (given, busca) => {
  const bloque = bloqueBajo([]);
  expect(queBuscar(bloque, given)).toBe(busca);
  const { tarea } = planea(bloque, { given, find: busca } as never, bloque.doc.graph.scopeFor(bloque.id));
  expect(tarea.ecuaciones).not.toMatch(/\b[EI]\b/);
});
