import '../../math/formulas/latex';
import { beforeAll, expect, test } from 'vitest';
import { unidadEnFormula } from '../../core/escritura';
import { Evaluator } from '../../core/evaluador';
import { isQuantity } from '../../core/evaluador/valores';
import { Units } from '../../core/unidades';
import { ajustaCampo, type Campo, cargaCampo, inserta, ponValor, teclea } from '../../kits/campo';
import { leeFormula } from './lecturas/lectura';

let mf: Campo;

beforeAll(async () => {
  await cargaCampo();
  mf = document.createElement('math-field') as Campo;
  ajustaCampo(mf);
  document.body.append(mf);
});

/** What the formula says, in base units. */
function valor(latex: string): string {
  const { sentencia, error } = leeFormula(latex, () => false);
  const v = sentencia && Evaluator.runStatement(sentencia, null, {}).value;
  return v && isQuantity(v) ? `${v.si.toPrecision(12)} ${v.dim.join()}` : `✗ ${error}`;
}

const todas = Units.familias().flatMap((f) => f.unidades);

test('every unit survives being written into a formula that is edited afterwards', () => {
  expect(todas.length).toBeGreaterThan(200);
  for (const sym of todas) {
    const { factor, offset, dim } = Units.parseUnit(sym);
    const esperado = `${(3 * factor + offset).toPrecision(12)} ${dim.join()}`;
    const latex = unidadEnFormula(sym);
    ponValor(mf, `3${latex}`);
    teclea(mf, '+0');
    expect(valor(mf.value.replace(/\+0$/, '')), `3${latex}`).toBe(esperado);
    ponValor(mf, '3');
    inserta(mf, latex);
    expect(valor(mf.value), `3 ${latex}`).toBe(esperado);
  }
});
