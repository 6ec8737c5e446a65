import { expect, test } from 'vitest';
import { nameToLatex, unidadEnFormula } from '../../../core/escritura';
import { Evaluator } from '../../../core/evaluador';
import { latexToPlain } from '../../../core/lenguaje/latex';
import { parse } from '../../../core/lenguaje/sentencia';
import { Units } from '../../../core/unidades';
import './index';

test.each([
  ['v_0', 'v_{0}'],
  ['m_alpha', 'm_{\\alpha }'],
  ['alpha', '\\alpha '],
  ['v_{max}', 'v_{max}'],
  ['a_b_c', 'a_{b_c}'],
  ['eps_r_agua', '\\varepsilon_{r,agua}'],
  ['Deltatheta', '\\Delta \\theta '],
  ['_x', '_x'],
  ['', ''],
])('the name %s is written %s', (nombre, latex) => {
  expect(nameToLatex(nombre)).toBe(latex);
});

test('every name of the sheet is read back as itself', () => {
  const nombres = [...Evaluator.CONST_FIS.map(([n]) => n), 'masa', 'ángulo', 'x2', 'phi', 'varphi', 'Deltat', 'T_f_Cu'];
  const leidos = nombres.map((n) => latexToPlain(`3\\cdot ${nameToLatex(n)}+1`).replaceAll(' ', ''));
  expect(leidos).toEqual(nombres.map((n) => `3*${n}+1`));
});

test('every unit of the tables is read back as itself, behind a number and as the unit asked for', () => {
  const fallos = Units.familias()
    .flatMap((f) => f.unidades)
    .filter((u) => {
      const tex = unidadEnFormula(u);
      const s = parse(latexToPlain(`3${tex}=${tex}`), { isUnit: Units.isUnit });
      const r = Evaluator.runStatement(s, { get: () => undefined }, { sig: 12 });
      const igual = Units.format(Units.quantity(3, u), { sig: 12 }).texto;
      return r.error !== null || r.display?.texto !== igual;
    });
  expect(fallos).toEqual([]);
});
