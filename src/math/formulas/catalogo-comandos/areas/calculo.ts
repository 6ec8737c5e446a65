/*
 * Lists the calculus commands as data, in the same row layout as the algebra ones. Exact commands
 * that work on expressions come first, then those that answer with a number.
 */
import type { FilaComando } from '../tipos';

/**
 * Near names are different commands: derivada(x^3, x) gives the expression 3x², while deriv(x^3,
 * x, 2) gives its value at 2, which is 12. The same holds for integral and integ. Forms that take
 * g use a function of the sheet and so leave out the letter.
 */
export const CALCULO: readonly FilaComando[] = [
  [
    ['derivada(f, x)', 'derivada(f, x, n): de orden n'],
    'Derivada',
    'La derivada exacta de una expresión respecto de una letra, con los pasos.',
    'derivada(x^3 - 2x, x) =',
    { alias: 'Derivative derivar diff' },
  ],
  [
    ['integral(f, x)', 'integral(f, x, a, b)'],
    'Integral',
    'La primitiva de una expresión, o su integral entre dos límites, con los pasos.',
    'integral(x^2, x, 0, 3) =',
    { alias: 'Integral integrar primitiva antiderivada' },
  ],
  [
    'limite(f, x, a)',
    'Límite',
    'El valor al que se acerca una expresión cuando la letra se acerca a un punto.',
    'limite(sen(x)/x, x, 0) =',
    { alias: 'lim Limit', ojo: 'El infinito se escribe inf.' },
  ],
  [
    ['deriv(f, x, punto)', 'deriv(g, punto): de una función de la hoja'],
    'Derivada en un punto',
    'La pendiente en un punto, como número y con unidades.',
    'deriv(x^3, x, 2) =',
    { alias: 'pendiente' },
  ],
  [
    ['integ(f, x, a, b)', 'integ(g, a, b): de una función de la hoja'],
    'Integral numérica',
    'El área bajo la curva entre dos límites, como número y con unidades.',
    'integ(x^2, x, 0, 3) =',
    { alias: 'area' },
  ],
  [
    ['root(f, x, inicio)', 'root(g, inicio): de una función de la hoja'],
    'Raíz cerca de un punto',
    'El valor que anula la expresión, buscado con números desde donde se diga.',
    'root(x^2 - 2, x, 1) =',
    { alias: 'cero newton', ojo: 'Encuentra una sola raíz: para hallar otra, empieza en otro sitio.' },
  ],
];
