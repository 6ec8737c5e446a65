import { expect, test } from 'vitest';
import { isQuantity } from '../../../../core/evaluador/valores';
import { alFinal } from '../../hoja.prueba';
import { notasDe } from '../../vista';

const r = String.raw;
const DATOS = [r`x\coloneq\left\lbrack1;2;4\right\rbrack`, r`y\coloneq\left\lbrack2;4;9\right\rbrack`];

test.each([
  [r`covarianza\left(x;y\right)=`, 5.5, 11 / 3],
  [r`2\cdot covar\left(\left\lbrack1;2;4\right\rbrack;y\right)+1=`, 12, 25 / 3],
  [r`var\left(y\right)=`, 13, 26 / 3],
  [r`std\left(y\right)=`, Math.sqrt(13), Math.sqrt(26 / 3)],
])('%s is %f, and a press gives the value of a whole population', (latex, deMuestra, dePoblacion) => {
  const vale = (escrita: string): number => {
    const valor = alFinal([...DATOS, escrita]).lastResult?.value;
    return valor && isQuantity(valor) ? valor.si : Number.NaN;
  };
  expect(vale(latex)).toBeCloseTo(deMuestra, 10);
  expect(vale(notasDe(alFinal([...DATOS, latex])).otra!.latex)).toBeCloseTo(dePoblacion, 10);
});

test('the median is the same in every book', () => {
  const dice = (latex: string): string => notasDe(alFinal([...DATOS, latex])).avisos.join();
  expect(dice(r`cuartil\left(y;2\right)=`)).toBe('');
  expect(dice(r`percentil\left(y;90\right)=`)).toContain('«percentil» reparte');
});
