import { describe, expect, test } from 'vitest';
import { Graph } from '../../../../core/grafo';
import { nombreAsignado } from '../../definiciones/asigna';
import { comoDefinicion } from '../../definiciones/como-definicion';
import { alFinal, enHoja } from '../../hoja.prueba';
import { hojaEn, leeFormula } from '../lectura';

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
  // of any thing, at any point or moment, and between two of them
  [[r`Ep\left(A\right)\coloneq100`, r`Ep\left(B\right)\coloneq30`, r`Ep\left(A\right)-Ep\left(B\right)=`], 70],
  [[r`I\left(R1\right)\coloneq2\,A`, r`I\left(R2\right)\coloneq3\,A`, r`I\left(R1\right)+I\left(R2\right)=`], 5],
  [[r`U\left(AB\right)\coloneq12\,V`, r`U\left(BC\right)\coloneq5\,V`, r`U\left(AB\right)-U\left(BC\right)=`], 7],
  [[r`F\left(1,2\right)\coloneq5`, r`F\left(1,3\right)\coloneq3`, r`F\left(1,2\right)+F\left(1,3\right)=`], 8],
  [[r`W\left(A\to B\right)\coloneq5`, r`W\left(B\to C\right)\coloneq3`, r`W\left(A\to B\right)=`], 5],
  [
    [r`\theta\left(i\right)\coloneq3`, r`\theta\left(r\right)\coloneq2`, r`\theta\left(i\right)-\theta\left(r\right)=`],
    1,
  ],
  [[r`V\coloneq9`, r`V\left(1\right)\coloneq2`, r`V\left(2\right)\coloneq3`, r`V\left(2\right)-V\left(1\right)=`], 1],
  [
    [r`E\coloneq9`, r`Ep\left(A\right)\coloneq5`, r`Ec\left(A\right)\coloneq E-Ep\left(A\right)`, r`Ec\left(A\right)=`],
    4,
  ],
  [[r`m\coloneq2`, r`g\coloneq10`, r`h\left(A\right)\coloneq3`, r`mgh\left(A\right)=`], 60],
  [
    [r`x\left(0\right)\coloneq5`, r`x\left(t\right)\coloneq x\left(0\right)+3t`, r`x\left(2\right)+x\left(0\right)=`],
    16,
  ],
  // a line with «=» that asks for its value names it
  [[r`m\left(agua\right)\coloneq3`, r`m\left(total\right)=m\left(agua\right)+2=`, r`2\cdot m\left(total\right)=`], 10],
  [[r`v\left(B\right)\coloneq3`, r`Ec\left(B\right)=2v\left(B\right)^2=`, r`Ec\left(B\right)=`], 18],
  [[r`n\coloneq3`, r`n\left(e\right)=5\cdot4=`, r`2\cdot n\left(e\right)=`], 40],
  [
    [r`v\left(avión\right)\coloneq8`, r`v\left(sónico\right)\coloneq4`, r`v\left(avión\right)-v\left(sónico\right)=`],
    4,
  ],
  [[r`\Delta Hf\left(H2O\right)\coloneq-286`, r`2\cdot\Delta Hf\left(H2O\right)=`], -572],
  // components, by their unit or by the whole that they are taken from
  [[r`F\left(x\right)\coloneq3\,N`, r`F\left(y\right)\coloneq4N`, r`\sqrt{F\left(x\right)^2+F\left(y\right)^2}=`], 5],
  [
    [
      r`v_0\coloneq2`,
      r`v\left(x\right)\coloneq v_0\cdot3`,
      r`v\left(y\right)\coloneq v_0\cdot5`,
      r`v\left(y\right)-v\left(x\right)=`,
    ],
    4,
  ],
  [[r`F\left(x\right)\coloneq3\,N`, r`F\left(2\right)=`], 3],
  // functions stay what they are
  [[r`f\left(x\right)\coloneq5`, r`f\left(3\right)=`], 5],
  [[r`x\left(t\right)\coloneq3t`, r`x_2\coloneq5`, r`x\left(2\right)=`], 6],
  [[r`g\left(a\right)\coloneq a^2`, r`f\left(a\right)\coloneq g\left(a\right)+1`, r`f\left(3\right)=`], 10],
  [[r`v\left(t\right)\coloneq2t`, r`A\coloneq5`, r`v\left(A\right)=`], 10],
  [[r`h\left(A\right)\coloneq3A`, r`h\left(2\right)=`], 6],
  // also with a blank before a letter that is a unit too
  [[r`F\left(C\right)\coloneq1{,}8\,C+32`, r`F\left(25\right)=`], 77],
  [[r`S\left(L\right)\coloneq6\,L^2`, r`S\left(5\right)=`], 150],
  [[r`I\left(A\right)\coloneq2\,A`, r`3\cdot I\left(A\right)=`], 6],
  // as a copy with other names writes it
  [[r`I\left(A\right)\coloneq2\,\mathrm{A}`, r`3\cdot I\left(A\right)=`], 6],
  // in what a thing is measured stands behind its name too
  [[r`T\left(K\right)\coloneq300\,K`, r`2\cdot T\left(K\right)=`], 600],
  [[r`I\left(A\right)\coloneq2\,A\cdot10^{-3}`, r`I\left(A\right)=`], 0.002],
  [[r`T\left(N\right)\coloneq5\,N`, r`T\left(N\right)=`], 5],
  [[r`Ec\left(J\right)\coloneq50\,J`, r`Ep\left(J\right)\coloneq30\,J`, r`E=Ec\left(J\right)+Ep\left(J\right)=`], 80],
  [
    [r`V\left(L\right)\coloneq2\,L`, r`n\left(mol\right)\coloneq3\,mol`, r`\frac{n\left(mol\right)}{V\left(L\right)}=`],
    1500,
  ],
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
      const { isFunction, esMedida } = hojaEn(graph, [y, 0]);
      const lee = () => leeFormula(latex, isFunction, esMedida).sentencia!;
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
    escribe('pide', r`U\left(AB\right)=`, 200);
    expect(vale()).toBeUndefined();
    escribe('dato', r`U\left(AB\right)\coloneq4`, 100);
    expect(vale()).toBe(4);
    escribe('pide', HA, 200);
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

test.each<[con: string, igual: string]>([
  ['E_p(A)', r`Ep\left(A\right)=100\,J`],
  ['W(A → B)', r`W\left(A\to B\right)=5\,J`],
  ['V(1)', r`V\left(1\right)=2\,L`],
  ['m(1), its unit right behind the number,', r`m\left(1\right)=2kg`],
  ['v(i)', r`v\left(i\right)=3\frac{m}{s}`],
  ['v(luz), whose stroke has not taken the 3 with it,', r`v\left(luz\right)=3\cdot\frac{10^8\,m}{s}`],
  ['h(A), also below a function h,', r`h\left(A\right)=15\,m`],
  ['Ec(A), by a formula,', r`Ec\left(A\right)=\frac V3`],
  ['Ec(después), by a formula,', r`Ec\left(después\right)=\frac V3`],
  ['v(antes), by a formula,', r`v\left(antes\right)=\frac V3`],
])('%s given with «=» alone wants «:=», and keeps its parentheses', (_, latex) => {
  const e = alFinal([r`V\coloneq9\,L`, H[0]!, A, latex]);
  expect(nombreAsignado(latex, e)).not.toBeNull();
  expect(comoDefinicion(latex, e)).toBe(latex.replace('=', r`\coloneq `));
});
