import { expect, test } from 'vitest';
import '../../core/evaluador';
import { evaluate } from '../../core/evaluador/despacho';
import { isQuantity, type Valor } from '../../core/evaluador/valores';
import { parse } from '../../core/lenguaje/sentencia';
import { scalar } from '../../core/unidades/magnitud';
import { Estadistica } from '../../math/estadistica/distribuciones';
import { BRVLATEX } from '../../math/formulas/latex';
import { FORMULAS } from './formulas';

const { DISTRIB, DISTRIB_ORDEN } = Estadistica;

const LETRAS = 'μ:mu σ:sigma ν:nu λ:lambda θ:theta α:alpha β:beta x₀:x_0 xₘ:x_m d₁:d_1 d₂:d_2';
const NOMBRES = Object.fromEntries(LETRAS.split(' ').map((par) => par.split(':')));
/** Written with signs that the sheet has no function for, or with brackets. */
const SOLO_SE_LEEN = ['F', 'beta', 'betabinomial', 'cauchy', 'gumbel', 'vonmises'];

/** What the sheet makes of a formula. */
function valor(latex: string, valores: Record<string, number>): number {
  const esVariable = (n: string): boolean => Object.hasOwn(valores, n);
  const s = parse(BRVLATEX.aPlano(latex), { isUnit: () => false, isFunction: () => false, esVariable });
  if (!('expr' in s) || !s.expr) return Number.NaN;
  const get = (n: string): Valor | undefined => (esVariable(n) ? scalar(valores[n]!) : undefined);
  const v = evaluate(s.expr, { get, isLocal: esVariable }, { depth: 0 });
  return isQuantity(v) ? v.si : Number.NaN;
}

test('every law has its formula', () => expect(Object.keys(FORMULAS).sort()).toEqual([...DISTRIB_ORDEN].sort()));

test.each(DISTRIB_ORDEN.filter((k) => !SOLO_SE_LEEN.includes(k)))(
  'the formula shown of «%s» is its density',
  (clave) => {
    const d = DISTRIB[clave]!;
    for (const x of d.disc ? [1, 3] : [1.3, 1.7]) {
      const valores = Object.fromEntries(d.p.map((p, i) => [NOMBRES[p] ?? p, d.def[i]!]));
      const densidad = d.d(x, ...d.def);
      if (densidad > 0)
        expect(valor(FORMULAS[clave]!, { ...valores, [d.disc ? 'k' : 'x']: x })).toBeCloseTo(densidad, 12);
    }
  },
);
