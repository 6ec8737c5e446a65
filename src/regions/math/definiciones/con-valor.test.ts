import { afterAll, expect, test, vi } from 'vitest';
import '../../../math/formulas/latex';
import { raizPartida } from './con-valor';
import { apunta, datosDeIgualada } from './iguales';

const r = String.raw;

vi.stubGlobal('document', { activeElement: null });
afterAll(() => vi.unstubAllGlobals());

test.each([
  // the g of a fall, which has no value yet, is no gram
  [r`2\cdot g\cdot20\,m`, r`\cdot g\cdot20\,m`, false],
  [r`2\cdot20\,N\cdot m`, r`\cdot20\,N\cdot m`, true],
  [r`2\cdot V`, r`\cdot V`, true],
  [r`3\cdot V\cdot10\,A`, r`\cdot V\cdot10\,A`, true],
])('whether √%s ends behind its number', (dentro, detras, acaba) => {
  expect(raizPartida(dentro, r`\sqrt{${dentro[0]}}${detras}`)).toBe(acaba);
});

test('a function whose rule was written with «=» alone takes so many values', () => {
  const hoja = {};
  apunta(hoja, 'a', r`f\left(x\right)=x^2+1`);
  apunta(hoja, 'b', r`g\left(x,y\right)=x+y`);
  expect(['f', 'g', 'h'].map((n) => datosDeIgualada(n, hoja))).toEqual([1, 2, 0]);
});
