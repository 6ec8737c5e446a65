import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import '../../../../math/formulas/latex';
import '../remedios';
import '../..';
import { Document } from '../../../../core/documento';
import { scalar } from '../../../../core/unidades/magnitud';
import type { MathRegion } from '../../region';
import { notasDe } from '../../vista';

beforeEach(() => vi.stubGlobal('requestAnimationFrame', () => 0));
afterEach(() => vi.unstubAllGlobals());

const f = String.raw`f\left(x\right)`;

const ANCHO = 300;

/** What formulas say of another column, given row by row; `hallada`: the letter that the first equation has found. */
function dicen(filas: readonly string[], hallada?: string): string[] {
  const doc = new Document();
  const formulas = filas.flatMap((fila, i) =>
    fila.split('|').flatMap((escrita, k) => {
      const latex = escrita.trim().replace(':=', String.raw`\coloneq `);
      return latex
        ? (doc.add({ type: 'math', x: 48 + ANCHO * k, y: 48 + 46 * i, latex }) as unknown as MathRegion)
        : [];
    }),
  );
  doc.recompute();
  if (hallada) {
    const { id } = formulas.find((f) => f.latex === 'F=m a')!;
    doc.graph.halla(id, { nombres: [hallada], soluciones: [{ [hallada]: scalar(7.5) }] });
    doc.recompute();
  }
  return formulas.flatMap((f) => {
    const [aviso] = notasDe(f).avisos.flatMap((a) => /^Calculado con lo de .*?(?=\. )/.exec(a) ?? []);
    return aviso ? `${f.latex.replace(String.raw`\coloneq `, ':=')} ${aviso}` : [];
  });
}

test.each([
  [
    ['m:=12 | m:=9', 'a:=2 | a:=3', 'F:=m a | F:=m a', 'F= | F='],
    'F:=m a Calculado con lo de la derecha: m = 9 y a = 3',
  ],
  // one begins lower, or is another exercise
  [['m:=12 |', 'a:=2 | m:=9', 'F:=m a | a:=3', 'F= | F:=m a'], 'F:=m a Calculado con lo de la derecha: m = 9'],
  [['| m:=9', 'm:=12 | a:=3', 'a:=2 | F:=m a', 'F:=m a |'], 'F:=m a Calculado con lo de la izquierda: m = 12 y a = 2'],
  [['m:=2 | F:=10', 'v:=3 | m:=4', 'p:=m v | a:=F/m'], 'p:=m v Calculado con lo de la derecha: m = 4'],
  [[`${f}:=x^2 | ${f}:=x^3`, `${f}=8 | ${f}=8`], `${f}=8 Calculado con lo de la derecha: f(x) = x³`],
])('%j: the first formula that counts with the other column says so', (filas, dice) => {
  expect(dicen(filas)).toEqual([dice]);
});

test('a law that has found its a with the F of the right one, where that a is asked for, says so', () => {
  const filas = ['F:=20 | F:=30', 'm:=4 | m:=4', 'F=m a | a='];
  expect(dicen(filas, 'a')).toEqual(['F=m a Calculado con lo de la derecha: F = 30']);
});

test('of three exercises side by side two count with the last one, and both say so', () => {
  const dice = 'A:=3r^2 Calculado con lo de la derecha: r = 4';
  expect(dicen(['r:=2 | r:=3 | r:=4', 'A:=3r^2 | A:=3r^2 | A:=3r^2'])).toEqual([dice, dice]);
});

test.each([
  // one exercise below another, and a value that was changed on purpose
  [['m:=2', 'a:=3', 'F:=m a', 'm:=4', 'a:=5', 'F:=m a', 'm:=6', 'F=']],
  [['m:=2 | m:=4', 'F:=3m']],
  // data in rows, in whatever order, with what follows from them beside or below them
  [['m:=2 | a:=3 | F:=m a', 'm:=4 | a:=5 | F:=m a']],
  [['m:=2 | v:=3', 'E:=m v^2 | p:=m v', 'v:=5 | m:=4', 'E:=m v^2 | p:=m v']],
  [['v:=3 | m:=2', 'p:=m v |', 'm:=4 | P:=9m', 'p:=m v |']],
  [['r:=2', 'A:=3r^2', 'h:=5 | r:=3', 'V:=3r^2 h']],
  // the last t is still to be defined by its press
  [['v:=9', 't:=4', 'd:=v t', 'v:=5 | t:=8', 'd:=v t', 'v:=7 | t=6', 'd:=v t']],
  // what only the other column gives
  [['m:=2 | a:=3', 'F:=m a | p:=2a']],
])('%j is read by rows on purpose', (filas) => {
  expect(dicen(filas)).toEqual([]);
});
