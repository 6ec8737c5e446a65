/*
 * Holds the form data for root finding and numerical integration, with small helpers for the
 * fields that several entries have in common. The two integration rules take their whole field
 * list from one helper and share one example, so they can be compared on the same integral. The
 * root finders spell out their own fields, because their starting data differ: a point for Newton,
 * two ends for bisection.
 */
import type { CampoOperacion } from '../../../../core/ajenos';
import { type Ficha, formula, letra, numero, texto } from '../campos';

const variable = letra('variable', 'Variable');
/**
 * Fixes the key 'iter' and the label, and leaves the starting value to the caller as a string.
 * Bisection gets 50 against Newton's 20 because it only halves the interval: from width 1 down to
 * 1e-8 takes 27 halvings.
 */
const iteraciones = (valor: string): CampoOperacion => numero('iter', 'Iteraciones máximas', '', valor);
/**
 * Only the label of n changes between callers. The starting value 6 is even, so it suits Simpson's
 * rule without adjustment.
 */
const intervalo = (subintervalos: string): CampoOperacion[] => [
  formula('expresion', 'f(x)'),
  variable,
  numero('a', 'Desde', '', '0'),
  numero('b', 'Hasta', '', '1'),
  numero('n', subintervalos, '', '6'),
];
/**
 * Its keys must be the five that intervalo builds. With these values each subinterval is 1/6 wide.
 */
const CAMPANA = { expresion: 'e^{-x^2}', variable: 'x', a: '0', b: '1', n: '6' };

/**
 * Bisection needs a change of sign between its ends: for x^3 - x - 2 the values are -2 at 1 and 4
 * at 2. The last entry keeps its iteration limit under 'n', not 'iter', and takes the start and
 * the tolerance as text instead of number fields.
 */
export const numericos: Ficha[] = [
  {
    id: 'newton_js',
    nombre: 'Newton-Raphson (al instante)',
    descripcion:
      'Con la tabla de iteraciones y el error de cada paso. La derivada se calcula por diferencias centradas.',
    alInstante: true,
    campos: [
      formula('expresion', 'f(x) = 0'),
      variable,
      numero('x0', 'Valor inicial', '', '1'),
      numero('tol', 'Tolerancia', '', '1e-10'),
      iteraciones('20'),
    ],
    ejemplo: { expresion: 'x^3 - x - 2', variable: 'x', x0: '1.5', tol: '1e-10', iter: '20' },
  },
  {
    id: 'biseccion_js',
    nombre: 'Bisección (al instante)',
    descripcion: 'Con la tabla de intervalos. Comprueba Bolzano antes de empezar.',
    alInstante: true,
    campos: [
      formula('expresion', 'f(x)'),
      variable,
      numero('a', 'Extremo a', '', '1'),
      numero('b', 'Extremo b', '', '2'),
      numero('tol', 'Tolerancia', '', '1e-8'),
      iteraciones('50'),
    ],
    ejemplo: { expresion: 'x^3 - x - 2', variable: 'x', a: '1', b: '2', tol: '1e-8', iter: '50' },
  },
  {
    id: 'trapecio_js',
    nombre: 'Regla del trapecio (al instante)',
    descripcion: 'Con la tabla de nodos y pesos.',
    alInstante: true,
    campos: intervalo('Subintervalos'),
    ejemplo: CAMPANA,
  },
  {
    id: 'simpson_js',
    nombre: 'Regla de Simpson (al instante)',
    descripcion: 'Simpson 1/3, con la tabla y el ajuste automático a un número par de subintervalos.',
    alInstante: true,
    campos: intervalo('Subintervalos (par)'),
    ejemplo: CAMPANA,
  },
  {
    id: 'newton',
    nombre: 'Raíz con muchas cifras por Newton',
    descripcion: 'Con la derivada exacta: sirve para ecuaciones que no se dejan despejar.',
    campos: [
      formula('expresion', 'Ecuación'),
      variable,
      texto('x0', 'Valor inicial', '', '1'),
      texto('tol', 'Tolerancia', '', '1e-10'),
      numero('n', 'Iteraciones máximas', '', '20'),
    ],
    ejemplo: { expresion: 'cos(x) = x', variable: 'x', x0: '1', tol: '1e-10', n: '20' },
  },
];
