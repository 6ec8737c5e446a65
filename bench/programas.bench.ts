import { Evaluator } from '../src/core/evaluador';
import { AST } from '../src/core/lenguaje';
import { scalar } from '../src/core/unidades/magnitud';
import { Programa } from '../src/math/programa/bloques';
import { traduce } from '../src/math/programa/python';
import { carga, type Medida } from './medida';

const corre = (codigo: string): (() => void) => {
  const prog = Programa.programaDe({ codigo });
  return () => {
    const { ok, error } = Programa.ejecuta(prog, { scope: null });
    if (!ok) throw new Error(error?.msg);
  };
};

const funcion = Programa.programaDe({
  nombre: 'f',
  params: ['x', 'n = 10'],
  codigo: 'S := 0\npara k desde 1 hasta n\n  S := S + x^k/k\ndevolver S',
});
const llamada = AST.parse('f(x)', { isFunction: (n) => n === 'f' });
const expr = 'expr' in llamada ? llamada.expr! : null;

/** What a plot does with a program's function. */
function curva(): void {
  const fn = Programa.comoFuncion(funcion, null);
  for (let i = 0; i < 500; i++) {
    const x = scalar(i / 500);
    Evaluator.evaluate(expr!, { get: (n) => (n === 'f' ? fn : n === 'x' ? x : undefined) }, {});
  }
}

const juego = Programa.programaDe({
  codigo: Array.from({ length: 20 }, (_, i) => `si x_${i} > ${i} ∧ x_${i} < 90\n  y := x_${i}^2 + "{y}"`).join('\n'),
});

export default [
  {
    nombre: 'programa: un millón de pasos',
    corre: corre(`para k desde 1 hasta ${carga(499_990, 990)}\n  S := k + 1`),
    limite: 1000,
  },
  {
    nombre: 'programa: 10 000 elementos de un vector',
    corre: corre(`para k desde 1 hasta ${carga(10_000, 100)}\n  v[k] := k`),
    limite: 600,
  },
  { nombre: 'programa: una curva de 500 puntos', corre: curva, limite: 50 },
  { nombre: 'programa: leer 40 bloques', corre: () => void Programa.compila(juego), limite: 10 },
  { nombre: 'programa: 40 bloques en Python', corre: () => void traduce(juego), limite: 30 },
] satisfies Medida[];
