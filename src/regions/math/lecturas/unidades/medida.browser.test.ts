import '../../../../math/formulas/latex';
import { beforeAll, beforeEach, expect, test } from 'vitest';
import { Evaluator } from '../../../../core/evaluador';
import { isQuantity, type Valor } from '../../../../core/evaluador/valores';
import { quantity, scalar } from '../../../../core/unidades/magnitud';
import { type Campo, cargaCampo, conoceValores, enfocaCampo } from '../../../../kits/campo';
import { nuevo, pulsa } from '../../../../kits/campo/campo.prueba';
import { configuraCampo } from '../../campo';
import { leeFormula } from '../lectura';

let mf: Campo;

const HOJA = new Map<string, Valor>([
  ['m', quantity(5, 'kg')],
  ['s', quantity(3, 'm')],
  ['g', quantity(9.8, 'm/s^2')],
  ['h', quantity(20, 'm')],
  ['v', quantity(4, 'm/s')],
  ['J', scalar(1.5)],
  ['K', scalar(2)],
]);

beforeAll(cargaCampo);
beforeEach(() => {
  mf = nuevo();
  configuraCampo(mf);
  enfocaCampo(mf);
});

// typed before and after its letters have a value, a formula says the same
test.each([
  ['q:=6,4·10^6 m', 6.4e6],
  ['q:=½ kg·m/s', 0.5],
  ['q:=(3+2) s^-1', 5],
  ['q:=334 J/g', 334000],
  ['q:=8,314 J/(mol·K)', 8.314],
  ['q:=340 m/s/170 s^-1', 2],
  ['q:=½ kΩ⟨End⟩', 500],
  ['q:=(3+2) μm·m^-1', 5e-6],
])('%s', async (texto, valor) => {
  for (const conValores of [false, true]) {
    conoceValores((latex) => conValores && HOJA.has(latex));
    mf.value = '';
    await pulsa(texto);
    const { value } = Evaluator.runStatement(leeFormula(mf.value, () => false).sentencia, HOJA, {});
    expect(isQuantity(value) && value.si, mf.value).toBeCloseTo(valor, 6);
  }
});

test.each([
  ['½ m v²=', 40],
  ['2 g h=', 392],
  ['2 m·g=', 98],
  ['2m=', 10],
])('%s is a product of the sheet', async (texto, valor) => {
  conoceValores((latex) => HOJA.has(latex));
  await pulsa(texto);
  const { value } = Evaluator.runStatement(leeFormula(mf.value, () => false).sentencia, HOJA, {});
  expect(isQuantity(value) && value.si, mf.value).toBeCloseTo(valor, 6);
});
