import '../src/core/evaluador';
import { compile } from 'mathjs';
import { compilaReal } from '../src/core/evaluador/real';
import { Fn } from '../src/core/evaluador/valores';
import { AST } from '../src/core/lenguaje';
import { scalar } from '../src/core/unidades/magnitud';
import { isUnit } from '../src/core/unidades/registro';
import type { Medida } from './medida';

const PUNTOS = 10000;
const xs = Array.from({ length: PUNTOS }, (_, i) => -10 + (20 * i) / PUNTOS);

const arbol = (texto: string) => {
  const s = AST.parse(texto, { isUnit, isFunction: (n) => n === 'f' });
  if (s.type !== 'eval') throw new Error(texto);
  return s.expr;
};
const valores = { a: 2, b: 3 };
const ambito = {
  get: (n: string) => (n === 'f' ? f : Object.hasOwn(valores, n) ? scalar(valores[n as 'a' | 'b']) : undefined),
};
const f = new Fn('f', ['x'], arbol('x^2 - 3x + 1'), ambito);

const curva = (texto: string, suyo = texto): Medida => {
  const expr = arbol(texto);
  const otra = compile(suyo);
  return {
    nombre: `${PUNTOS} puntos de ${texto}`,
    corre: () => {
      const y = compilaReal(expr, ['x'], ambito)!;
      return xs.map((x) => y(x));
    },
    contra: {
      mathjs: () => {
        // twice as fast as with an object
        const ambitoSuyo = new Map<string, unknown>(
          Object.entries({ ...valores, f: (x: number) => x ** 2 - 3 * x + 1 }),
        );
        return xs.map((x) => {
          ambitoSuyo.set('x', x);
          return otra.evaluate(ambitoSuyo);
        });
      },
    },
  };
};

export default [
  curva('sin(x)'),
  curva('x^2 - 3x + 1'),
  curva('a*sin(b*x + 1)*exp(-x/5)'),
  curva('f(x)'),
  curva('sqrt(x^2 + 1)/(2 + cos(x))'),
];
