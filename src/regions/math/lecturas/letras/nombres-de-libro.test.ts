import { expect, test } from 'vitest';
import { alFinal } from '../../hoja.prueba';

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
