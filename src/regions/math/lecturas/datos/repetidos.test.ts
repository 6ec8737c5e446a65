import { expect, test } from 'vitest';
import { isMatrix, isQuantity } from '../../../../core/evaluador/valores';
import { alFinal } from '../../hoja.prueba';
import { notasDe } from '../../vista';
import { cuentaConLlaves } from './repetidos';

const r = String.raw;
const X = r`x\coloneq\left\lbrace5,5,8\right\rbrace`;

test.each([
  [[r`media\left(\left\lbrace5;5;8\right\rbrace\right)=`], 6],
  [[r`media\left(\left\lbrace5{,}5;5{,}5;7\right\rbrace\right)=`], 6],
  [[r`2\cdot suma\left(\left\lbrace5,5,8\right\rbrace\right)=`], 36],
  [[r`moda\left(\left\lbrace2,3,3\right\rbrace\right)=`], 3],
  [[r`varianza\left(\left\lbrace5,5,8\right\rbrace\right)=`], 3],
  [[r`cuartil\left(\left\lbrace1,1,1,8\right\rbrace,3\right)=`], 2.75],
  [[X, r`media\left(x\right)=`], 6],
  [[X, r`mediana\left(x\right)=`], 5],
  [[X, r`moda\left(x\right)=`], 5],
])('%j says that repeated data counted once, and a press counts them all: %f', (hoja, todos) => {
  const { avisos, otra, aLaVista } = notasDe(alFinal(hoja, true));
  expect([avisos[0], aLaVista]).toEqual([expect.stringContaining('cuentan una sola vez'), true]);
  const nueva = hoja.map((l, i) => ((otra!.en ?? `f${hoja.length - 1}`) === `f${i}` ? otra!.latex : l));
  const valor = alFinal(nueva, true).lastResult?.value;
  const solo = isMatrix(valor) ? valor.data[0]![0] : valor;
  expect(isQuantity(solo) && solo.si).toBeCloseTo(todos, 10);
  expect(notasDe(alFinal(nueva, true)).avisos.join()).not.toContain('una sola vez');
});

test('suma(x·f) of data in braces asks for brackets around one after the other', () => {
  const hoja = [X, r`f\coloneq\left\lbrace2,2,1\right\rbrace`, r`suma\left(x\cdot f\right)=`];
  for (const i of [0, 1]) {
    const otra = cuentaConLlaves(alFinal(hoja, true));
    expect(otra).toMatchObject({ boton: 'Ponerlos', en: `f${i}` });
    hoja[i] = otra!.latex;
  }
  const { value } = alFinal(hoja, true).lastResult!;
  expect(isQuantity(value) && value.si).toBe(28);
});

test.each([
  [[r`media\left(\left\lbrace5;6;8\right\rbrace\right)=`]],
  [[r`max\left(\left\lbrace5;5;8\right\rbrace\right)=`]],
  [[r`cardinal\left(\left\lbrace5;5;8\right\rbrace\right)=`]],
  [[r`\left\lbrace5;5;8\right\rbrace=`]],
])('%j says nothing of it', (hoja) => expect(notasDe(alFinal(hoja, true)).avisos.join()).not.toContain('una sola vez'));
