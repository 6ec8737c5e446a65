/*
 * Lists worked calculus and algebra examples by area, each showing the formula, the text to type
 * for it and the answer. The formulas go through tex once, when the module loads, while the other
 * two columns are plain display text kept as written. The answers are not computed here, so
 * changing a formula means updating its answer by hand.
 */
import { tex } from './ejemplos-comentados/escribe';

/** A formula as the sheet keeps it, how it is typed, and what comes out. */
export type FilaCalculo = readonly [latex: string, escrita: string, sale: string];

/**
 * The first two arguments describe the same calculation in two notations and nothing ties them
 * together, so they must be edited as a pair. The formula mixes LaTeX commands, with doubled
 * backslashes for the string literal, and plain signs: '{1}/{x}' for a fraction, '*' for a
 * product, '->' at the end to solve. The typed form may leave products implied and name the
 * operation, as in 'derivada(e^(2x), x, 2) ='. The last column may also be a description, like 't,
 * despejada'. In the maclaurin row the 8 is where the series is cut, so the terms stop at x⁶.
 */
const fila = (formula: string, escrita: string, sale: string): FilaCalculo => [tex(formula), escrita, sale];

/** What the sheet solves by itself, area by area. */
export const EJEMPLOS_CALCULO: readonly (readonly [area: string, filas: readonly FilaCalculo[]])[] = [
  [
    'Álgebra',
    [
      fila('factor(x^3 - 8) =', 'factor(x^3 - 8) =', '(x − 2)(x² + 2x + 4)'),
      fila('expand((a + b)^3) =', 'expand((a + b)^3) =', 'a³ + 3a²b + 3ab² + b³'),
      fila('apart({1}/{x^2 - 1}) =', 'apart(1/(x^2 - 1)) =', '1/(2(x − 1)) − 1/(2(x + 1))'),
      fila('x^2 - 5*x + 6 = 0 ->', 'x^2 - 5x + 6 = 0 →', 'x = 2, x = 3'),
      fila('v = v_0 + a*t ->', 'v = v_0 + a t →', 't, despejada'),
    ],
  ],
  [
    'Derivadas y límites',
    [
      fila('\\frac{d}{dx}(x^2*sen(x)) =', 'derivada(x^2 sen(x), x) =', '2x sen x + x² cos x'),
      fila('\\frac{d^2}{dx^2}e^{2*x} =', 'derivada(e^(2x), x, 2) =', '4e²ˣ'),
      fila('\\lim_{x\\to 0}{sen(x)}/{x} =', 'limite(sen(x)/x, x, 0) =', '1'),
      fila('\\lim_{x\\to\\infty}(1 + {1}/{x})^x =', 'limite((1 + 1/x)^x, x, ∞) =', 'e'),
    ],
  ],
  [
    'Integrales',
    [
      fila('\\int x*\\cos(x)\\,dx =', 'integral(x cos(x), x) =', 'x sen x + cos x'),
      fila('\\int_{0}^{\\pi}sen(x)\\,dx =', 'integral(sen(x), x, 0, π) =', '2'),
      fila('\\int{1}/{x^2 + 1}\\,dx =', 'integral(1/(x^2 + 1), x) =', 'arctan x'),
    ],
  ],
  [
    'Series y sumas',
    [
      fila('\\sum_{k=1}^{100}k =', 'sumatoria(k, k, 1, 100) =', '5050'),
      fila('\\sum_{n=1}^{\\infty}{1}/{n^2} =', 'sumatoria(1/n^2, n, 1, ∞) =', 'π²/6'),
      fila('maclaurin(\\cos(x), 8) =', 'maclaurin(cos(x), 8) =', '1 − x²/2 + x⁴/24 − x⁶/720'),
    ],
  ],
  [
    'Ecuaciones diferenciales y transformadas',
    [
      fila("dsolve(y' + 2*y = 4) =", "dsolve(y' + 2y = 4) =", '2 + C₁e⁻²ˣ'),
      fila("dsolve(y'' + y = 0) =", "dsolve(y'' + y = 0) =", 'C₁ sen x + C₂ cos x'),
      fila('\\mathcal{L}(sen(2*t), t, s) =', 'laplace(sen(2t), t, s) =', '2/(s² + 4)'),
      fila('\\mathcal{L}^{-1}({1}/{s + 3}, s, t) =', 'ilaplace(1/(s + 3), s, t) =', 'e⁻³ᵗ'),
    ],
  ],
  [
    'Matrices',
    [
      fila('\\det([1, 2; 3, 4]) =', 'det([1, 2; 3, 4]) =', '−2'),
      fila('inv([2, 1; 1, 1]) =', 'inv([2, 1; 1, 1]) =', '[1, −1; −1, 2]'),
      fila('gaussjordan([1, 1, 5; 1, -1, 1]) =', 'gaussjordan([1, 1, 5; 1, -1, 1]) =', '[1, 0, 3; 0, 1, 2]'),
    ],
  ],
];
