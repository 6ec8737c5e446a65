import { describe, expect, test } from 'vitest';
import { Graph } from '../../../../core/grafo';
import { alFinal, enHoja } from '../../hoja.prueba';
import { leeFormula } from '../lectura';

const r = String.raw;

test.each<[hoja: string[], si: number]>([
  [[r`\rho\left(agua\right)\coloneq1000`, r`\rho\left(aceite\right)\coloneq920`, r`\rho\left(agua\right)=`], 1000],
  [[r`T\left(agua\right)\coloneq20`, r`T\left(cobre\right)\coloneq90`, r`T\left(cobre\right)-T\left(agua\right)=`], 70],
  [[r`V\left(A\right)\coloneq10\,V`, r`V\left(B\right)\coloneq4\,V`, r`V\left(A\right)-V\left(B\right)=`], 6],
  [[r`E_{p}\left(A\right)\coloneq20\,J`, r`E_{p}\left(B\right)\coloneq5\,J`, r`E_{p}\left(A\right)-E_{pB}=`], 15],
  [
    [
      r`\Delta H\left(CO2\right)\coloneq-394`,
      r`\Delta H\left(C2H4\right)\coloneq52`,
      r`2\cdot\Delta H\left(CO2\right)-\Delta H\left(C2H4\right)=`,
    ],
    -840,
  ],
  [[r`\Delta H_{f}\left(H2O\right)\coloneq-286`, r`2\Delta H_{f}\left(H2O\right)=`], -572],
  [[r`E\left(C-O\right)\coloneq358`, r`E\left(C=O\right)\coloneq745`, r`E\left(C=O\right)-E\left(C-O\right)=`], 387],
  // functions stay what they are
  [[r`v\left(t\right)\coloneq2t`, r`A\coloneq5`, r`v\left(A\right)=`], 10],
  [[r`h\left(A\right)\coloneq3A`, r`h\left(2\right)=`], 6],
])('at the end of %j stands %s: what is measured of each thing and at each point has its own name', (hoja, si) => {
  const { value, error } = alFinal(hoja).lastResult!;
  expect(error).toBeNull();
  expect((value as { si: number }).si).toBeCloseTo(si, 9);
});

const H = [r`h\left(t\right)\coloneq20-5t^2`, r`h\left(A\right)\coloneq15`, r`h\left(B\right)\coloneq5`];
const [A, HA] = [r`A\coloneq1`, r`h\left(A\right)=`];

describe('beside a function h', () => {
  const valen = (hoja: string[]) => enHoja(hoja).map(({ lastResult }) => (lastResult!.value as { si?: number })?.si);

  test.each<[hoja: string[], ...si: number[]]>([
    [[...H, r`h\left(A\right)-h\left(B\right)=`, r`h\left(2\right)=`], 10, 0],
    [[...H.toReversed(), r`h\left(A\right)-h\left(B\right)=`, r`h\left(2\right)=`], 10, 0],
    [
      [r`P\left(t\right)\coloneq3t`, r`P\left(A\right)\coloneq0{,}4`, r`2P\left(A\right)=`, r`P\left(2\right)=`],
      0.8,
      6,
    ],
    [
      [r`m\left(t\right)\coloneq8t`, r`m\left(agua\right)\coloneq5`, r`m\left(agua\right)=`, r`m\left(2\right)=`],
      5,
      16,
    ],
    // the A of an older exercise is no time
    [[A, ...H, HA], 15],
    // but who gives h another rule and A a value asks for more; and what comes further down changes nothing
    [[...H, r`h\left(x\right)\coloneq7x`, r`A\coloneq3`, HA], 21],
    [[H[0]!, A, HA, H[1]!, r`2=`], 15, 2],
  ])('%j ends in %s', (hoja, ...si) => {
    expect(valen(hoja).slice(-si.length)).toEqual(si);
  });

  test('h(A) is the name as long as that stands above it, whatever is written, moved or taken away', () => {
    const graph = new Graph();
    const escribe = (id: string, latex: string, y: number) => {
      const lee = () => leeFormula(latex, (n, nombre) => graph.isFunction(n, nombre, [y, 0])).sentencia!;
      graph.set(id, { statement: lee(), reanaliza: lee, order: [y, 0] });
    };
    const vale = () => {
      graph.recompute();
      return (graph.nodes.get('pide')!.result!.value as { si?: number })?.si;
    };
    escribe('A', A, 0);
    escribe('pide', HA, 200);
    escribe('regla', H[0]!, 50);
    expect(vale()).toBe(15);
    escribe('dato', r`h\left(A\right)\coloneq9`, 100);
    expect(vale()).toBe(9);
    graph.move('dato', 300, 0);
    expect(vale()).toBe(15);
    graph.move('dato', 100, 0);
    graph.remove('regla');
    expect(vale()).toBe(9);
    escribe('regla', H[0]!, 50);
    expect(vale()).toBe(9);
    graph.remove('dato');
    expect(vale()).toBe(15);
  });
});
