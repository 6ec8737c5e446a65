import { expect, test } from 'vitest';
import '../../../../math/formulas/latex';
import '../remedios';
import { Graph } from '../../../../core/grafo';
import { type EstadoFormula, type Notas, notasDe } from '../../vista';
import { leeFormula } from '../lectura';

const r = String.raw;
const DATOS = [
  r`m\coloneq2kg`,
  r`M\coloneq3kg`,
  r`c\coloneq\frac{4180J}{kg\cdot K}`,
  r`C\coloneq\frac{100J}{K}`,
  r`T_1\coloneq80\degree C`,
  r`T_2\coloneq20\degree C`,
  r`T_3\coloneq50\degree C`,
  r`D\coloneq T_3-T_2`,
  r`T\coloneq60\degree C`,
];

function alFinal(latex: string): Notas {
  const graph = new Graph();
  const lee = (l: string) => leeFormula(l, () => false).sentencia!;
  const hoja = [...DATOS, latex];
  for (const [i, l] of hoja.entries()) graph.set(`f${i}`, { statement: lee(l), order: [i * 50, 0] });
  graph.recompute();
  const id = `f${hoja.length - 1}`;
  const regions = new Map(hoja.map((l, i) => [`f${i}`, { data: { latex: l } }]));
  const e = {
    id,
    doc: { graph, regions },
    latex,
    editing: false,
    parseError: null,
    lastResult: graph.nodes.get(id)!.result,
    formato: null,
    _symbolic: null,
    _st: lee(latex),
  } as unknown as EstadoFormula;
  return notasDe(e);
}

function notas(latex: string): { avisos: string[]; boton?: string } {
  const { avisos, otra } = alFinal(latex);
  return { avisos, ...(otra && { boton: otra.boton }) };
}

test.each([
  ['a mixture', r`T\coloneq\frac{m\cdot c\cdot T_1+M\cdot c\cdot T_2}{m\cdot c+M\cdot c}`],
  ['with a calorimeter', r`T\coloneq\frac{m\cdot c\cdot T_1+M\cdot c\cdot T_2+C\cdot T_2}{m\cdot c+M\cdot c+C}`],
  [
    'with its temperatures written out',
    r`T\coloneq\frac{m\cdot c\cdot80\degree C+M\cdot c\cdot20\degree C}{m\cdot c+M\cdot c}`,
  ],
  ['a heat as a difference', r`Q\coloneq m\cdot c\cdot T_1-m\cdot c\cdot T_2`],
])('%s is the same in every scale: nothing to say', (_, latex) => expect(notas(latex)).toEqual({ avisos: [] }));

test('a temperature that was a difference is told, and changed only where no other formula loses by it', () => {
  expect(notas(r`Q\coloneq m\cdot c\cdot T_1`)).toEqual({
    avisos: [expect.stringContaining('absoluta')],
    boton: 'Son 80 Δ°C',
  });
  expect(notas(r`Q\coloneq mcT`).boton).toBe('Son 60 Δ°C');
  expect(notas(r`Q\coloneq mc\cdot40{,}5\degree C`).boton).toBe('Es una diferencia');
  expect(notas(r`Q\coloneq m\cdot c\cdot T_3`)).toEqual({ avisos: [expect.stringContaining('absoluta')] });
});

test('a difference of degrees below a stroke leaves the stroke whole', () => {
  expect(alFinal(r`x\coloneq\frac{m}{c\cdot4\degree C}`).otra?.latex).toBe(r`x\coloneq\frac{m}{c\cdot4\,\mathrm{Δ°C}}`);
});

test('what is added to a temperature was a difference, but for a mean that lost its parentheses', () => {
  expect(alFinal(r`T_2+3\degree C\cdot25=`).otra?.latex).toBe(r`T_2+3\,\mathrm{Δ°C}\cdot25=`);
  expect(alFinal(r`15\degree C+25\cdot3\degree C=`).otra?.latex).toBe(r`15\degree C+25\cdot3\,\mathrm{Δ°C}=`);
  for (const media of [r`T_1+\frac{T_2}{2}=`, r`15\degree C+\frac{25\degree C}{2}=`])
    expect(alFinal(media)).toMatchObject({ avisos: [expect.stringContaining('absoluta')], aLaVista: true, otra: null });
});
