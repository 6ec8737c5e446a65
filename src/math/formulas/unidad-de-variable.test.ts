import '../../core/evaluador';
import { expect, test } from 'vitest';
import { DependencyError } from '../../core/comun/errores';
import { quantity } from '../../core/unidades/magnitud';
import { lee } from './lectura-llana';
import { unidadDeSuNombre, unidadQueFalta } from './unidad-de-variable';

const valores: Record<string, ReturnType<typeof quantity>> = {
  C_a: quantity(0.1, 'mol/L'),
  C_b: quantity(0.1, 'mol/L'),
  V_a: quantity(25, 'mL'),
  g: quantity(9.8, 'm/s^2'),
};

test('the unit of a variable is found where its law has a value, be it near those of the sheet alone', () => {
  const casos: [expr: string, variable: string, unidad: string | undefined][] = [
    ['-log((C_a*V_a - C_b*V)/(V_a + V)/(1 mol/L))', 'V', 'm^3'],
    ['3 m + g*t^2', 't', 's'],
    ['x^2', 'x', undefined],
  ];
  for (const [expr, variable, unidad] of casos) {
    const s = lee(expr, { esVariable: (n) => n in valores || n === variable });
    if (!('expr' in s) || !s.expr) throw new Error(expr);
    expect(unidadQueFalta(s.expr, variable, 1.5, { get: (n) => valores[n] }, {})?.unidad, expr).toBe(unidad);
  }
});

test('a letter that is defined further down has no unit of its own to draw with', () => {
  const ambito = {
    get: (nombre: string): never => {
      throw new DependencyError(`«${nombre}» está definido más abajo`);
    },
  };
  const s = lee('x^2', { esVariable: () => true });
  expect('expr' in s && s.expr && unidadDeSuNombre(s.expr, 'x', ambito, {})).toBeNull();
});
