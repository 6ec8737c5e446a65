import { expect, test } from 'vitest';
import '../../math/formulas/latex';
import { Graph } from '../../core/grafo';
import { leeFormula } from '../math/lecturas/lectura';
import { avisoDeAngulos } from './angulos';
import { enRadianes } from './en-radianes';
import type { SolveRegion } from './region';

const r = String.raw;

/** What is said of the rows below these formulas, and the rows after the press. */
function pulsado(hoja: readonly string[], given: string[], libres: string[]): [dice: string, given: string[] | null] {
  const graph = new Graph();
  for (const [i, linea] of [...hoja, ''].entries())
    graph.set(`f${i}`, { statement: leeFormula(linea, () => false).sentencia!, order: [i * 50, 0] });
  graph.recompute();
  let quedan: string[] | null = null;
  const bloque = {
    doc: { graph },
    id: `f${hoja.length}`,
    ahora: { given },
    commit: (parche: { given: string[] }) => void (quedan = parche.given),
  } as unknown as SolveRegion;
  const { notas, ofertas } = enRadianes(bloque, { libres });
  ofertas[0]?.hace(null!);
  return [notas.join(' '), quedan];
}

const ALFA = r`\alpha\coloneq30`;

test.each<[hoja: string[], given: string[], libres: string[], dice: string, tras: string[] | null]>([
  [[], [r`h=5\cdot\sin30`], ['h'], '«sen» se calculó con 30 radianes', [r`h=5\cdot\sin30\degree `]],
  [
    [],
    [r`\frac{5}{\sin30}=\frac{b}{\sin45}`],
    ['b'],
    '30 radianes',
    [r`\frac{5}{\sin30\degree }=\frac{b}{\sin45\degree }`],
  ],
  [[ALFA, r`L\coloneq5`], [r`h=L\cdot\sin\alpha`], ['h'], '30 radianes', [r`h=L\cdot\sin\alpha\degree `]],
  // what another row says of the angle
  [
    [],
    [r`\alpha=30`, r`\beta=90-\alpha`, r`h=5\cdot\sin\beta`],
    ['h', 'alpha', 'beta'],
    '60 radianes',
    [r`\alpha=30`, r`\beta=90-\alpha`, r`h=5\cdot\sin\beta\degree `],
  ],
  [[ALFA], [r`h=5\cdot\sin30\degree`, r`x=\cos\alpha\degree`], ['h', 'x'], '', null],
  [[ALFA], [r`\sin\alpha=\frac{1}{2}`], ['alpha'], '', null],
  [[], [r`y=3\cdot\sin\left(20\cdot t\right)`], ['y', 't'], '', null],
])('below %j, %j', (hoja, given, libres, dice, tras) => {
  const [dicho, quedan] = pulsado(hoja, given, libres);
  if (dice) expect(dicho).toContain(dice);
  else expect(dicho).toBe('');
  expect(quedan).toEqual(tras);
});

test.each<[expresion: string, valores: string, dice: string | undefined]>([
  ['2,5*sen(30)', '', '«sen» se calculó con 30 radianes'],
  ['W = F*d*cos(a)', 'F = 2,5 N, d = 4 m, a = 30', '«cos» se calculó con 30 radianes'],
  ['W = F*d*cos(a)', 'F = 2,5 d = 4 a = 30°', undefined],
  ['sen(20x) + cos(pi/3) + sen(x - 10)', '', undefined],
])('a field with %s, %s', (expresion, valores, dice) => {
  const campos = [{ nombre: 'expresion', etiqueta: '', ayuda: '', tipo: 'expresion', valor: '' }] as const;
  const dicho = avisoDeAngulos({ graph: new Graph(), id: 'r' }, campos, { expresion, valores });
  if (dice) expect(dicho).toContain(dice);
  else expect(dicho).toBeUndefined();
});
