import '../../core/evaluador';
import { expect, test } from 'vitest';
import { DependencyError } from '../../core/comun/errores';
import { Fn, type Valor } from '../../core/evaluador/valores';
import { quantity } from '../../core/unidades/magnitud';
import { lee } from './lectura-llana';
import { unidadDeSuNombre, unidadQueFalta } from './unidad-de-variable';

const PH = '-log((C_a*V_a - C_b*V)/(V_a + V)/(1 mol/L))';

const valores: Record<string, Valor> = {
  C_a: quantity(0.1, 'mol/L'),
  C_b: quantity(0.1, 'mol/L'),
  V_a: quantity(25, 'mL'),
  g: quantity(9.8, 'm/s^2'),
};

const ambito = { get: (n: string) => valores[n] };
const leida = (texto: string, variable: string) => {
  const s = lee(texto, { isFunction: (n) => n === 'p', esVariable: (n) => n in valores || n === variable });
  if (!('expr' in s) || !s.expr) throw new Error(texto);
  return s.expr;
};

test('the unit of a variable is found where its law has a value, be it near those of the sheet alone', () => {
  valores.p = new Fn('p', ['V'], leida(PH, 'V'), ambito);
  const casos: [expr: string, variable: string, unidad: string | undefined][] = [
    [PH, 'V', 'm^3'],
    ['p(V)', 'V', 'm^3'],
    ['3 m + g*t^2', 't', 's'],
    ['x^2', 'x', undefined],
  ];
  for (const [expr, variable, unidad] of casos) {
    expect(unidadQueFalta(leida(expr, variable), variable, 1.5, ambito, {})?.unidad, expr).toBe(unidad);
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
