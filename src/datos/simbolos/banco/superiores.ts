/*
 * Reference lists of formulas for linear algebra, Laplace transforms and statistics, as pairs of a
 * Spanish name and a LaTeX equation under a heading. Most pairs are written out in full; the
 * transforms go through a small helper that wraps both sides in the same notation. All of it is
 * built once, when the module loads.
 */
import type { AreaFormulas, Par } from '../tipos';

/**
 * Inside a matrix or a system, four backslashes in the source make the two that end a row in
 * LaTeX, and & separates the columns. The inverse divides by the determinant, so it exists only
 * when a·d − b·c is not 0: for 1, 2, 3, 4 that is 4 − 6 = −2. The same condition gives the system
 * a single solution.
 */
export const LINEAL: AreaFormulas = {
  t: 'Vectores y matrices',
  items: [
    ['Determinante 2×2', '\\det\\begin{bmatrix}a&b\\\\c&d\\end{bmatrix}=a\\cdot d-b\\cdot c'],
    [
      'Inversa 2×2',
      '\\begin{bmatrix}a&b\\\\c&d\\end{bmatrix}^{-1}=\\frac{1}{a\\cdot d-b\\cdot c}\\cdot\\begin{bmatrix}d&-b\\\\-c&a\\end{bmatrix}',
    ],
    ['Sistema de dos ecuaciones', '\\begin{cases}a\\cdot x+b\\cdot y=e\\\\c\\cdot x+d\\cdot y=f\\end{cases}'],
    ['Solución de un sistema con la inversa', 'X=A^{-1}\\cdot B'],
    ['Módulo de un vector', 'v=\\sqrt{v_{x}^{2}+v_{y}^{2}+v_{z}^{2}}'],
    ['Dirección de un vector del plano', '\\theta=\\arctan\\left(\\frac{v_{y}}{v_{x}}\\right)'],
    ['Componente x', 'v_{x}=v\\cdot\\cos\\left(\\theta\\right)'],
    ['Componente y', 'v_{y}=v\\cdot\\operatorname{sen}\\left(\\theta\\right)'],
    [
      'Ángulo entre dos vectores',
      '\\theta=\\arccos\\left(\\frac{\\operatorname{dot}\\left(u,v\\right)}{\\left\\|u\\right\\|\\cdot\\left\\|v\\right\\|}\\right)',
    ],
    ['Área del paralelogramo', 'A=\\left\\|u\\times v\\right\\|'],
    ['Volumen del paralelepípedo', 'V=\\left|\\operatorname{dot}\\left(u,v\\times w\\right)\\right|'],
    [
      'Distancia de un punto a un plano',
      'd=\\frac{\\left|A\\cdot x_{1}+B\\cdot y_{1}+C\\cdot z_{1}+D\\right|}{\\sqrt{A^{2}+B^{2}+C^{2}}}',
    ],
  ],
};

/**
 * Puts the function f and its transform F into one equation, so that '1' and '\\frac{1}{s}' read
 * as L{1} = 1/s. The doubled backslashes before the braces print real braces. It must stay above
 * the list, which calls it while the module loads.
 */
const laplace = (nombre: string, f: string, F: string): Par => [nombre, `\\mathcal{L}\\left\\{${f}\\right\\}=${F}`];

/**
 * The damped entries are the plain sine and cosine with s replaced by s − a, and the hyperbolic
 * ones differ from them only in the sign of b².
 */
export const TRANSFORMADAS: AreaFormulas = {
  t: 'Transformadas de Laplace',
  items: [
    laplace('Una constante', '1', '\\frac{1}{s}'),
    laplace('El tiempo', 't', '\\frac{1}{s^{2}}'),
    laplace('El tiempo al cuadrado', 't^{2}', '\\frac{2}{s^{3}}'),
    laplace('Una exponencial', '\\mathrm{e}^{a\\cdot t}', '\\frac{1}{s-a}'),
    laplace('El tiempo por una exponencial', 't\\cdot\\mathrm{e}^{a\\cdot t}', '\\frac{1}{\\left(s-a\\right)^{2}}'),
    laplace('Un seno', '\\operatorname{sen}\\left(b\\cdot t\\right)', '\\frac{b}{s^{2}+b^{2}}'),
    laplace('Un coseno', '\\cos\\left(b\\cdot t\\right)', '\\frac{s}{s^{2}+b^{2}}'),
    laplace(
      'Un seno que se amortigua',
      '\\mathrm{e}^{a\\cdot t}\\cdot\\operatorname{sen}\\left(b\\cdot t\\right)',
      '\\frac{b}{\\left(s-a\\right)^{2}+b^{2}}',
    ),
    laplace(
      'Un coseno que se amortigua',
      '\\mathrm{e}^{a\\cdot t}\\cdot\\cos\\left(b\\cdot t\\right)',
      '\\frac{s-a}{\\left(s-a\\right)^{2}+b^{2}}',
    ),
    laplace('Un seno hiperbólico', '\\operatorname{senh}\\left(b\\cdot t\\right)', '\\frac{b}{s^{2}-b^{2}}'),
    laplace('Un coseno hiperbólico', '\\cosh\\left(b\\cdot t\\right)', '\\frac{s}{s^{2}-b^{2}}'),
  ],
};

/**
 * The sample deviation divides by n − 1 and needs at least two values: 2, 4, 6 have mean 4,
 * squares adding up to 8, and s = √(8/2) = 2. Subscripts are local to an entry. In Bayes, P_b and
 * P_c are the chances of the evidence with and without the event: P_a = 0.1, P_b = 0.9, P_c = 0.1
 * gives 0.09/0.18 = 0.5.
 */
export const ESTADISTICA: AreaFormulas = {
  t: 'Estadística y probabilidad',
  items: [
    ['Media', '\\bar{x}=\\frac{1}{n}\\cdot\\sum_{i=1}^{n}x_{i}'],
    ['Desviación de una muestra', 's=\\sqrt{\\frac{1}{n-1}\\cdot\\sum_{i=1}^{n}\\left(x_{i}-\\bar{x}\\right)^{2}}'],
    ['Puntuación típica', 'z=\\frac{x-\\mu}{\\sigma}'],
    ['Coeficiente de variación', 'C_{v}=\\frac{s}{m}'],
    ['Error estándar de la media', 'E_{s}=\\frac{s}{\\sqrt{n}}'],
    ['Permutaciones', 'P=n!'],
    ['Variaciones', 'V=\\frac{n!}{\\left(n-k\\right)!}'],
    ['Combinaciones', 'C=\\frac{n!}{k!\\cdot\\left(n-k\\right)!}'],
    ['Probabilidad de Laplace', 'P=\\frac{f}{n}'],
    ['Probabilidad de la unión', 'P_{u}=P_{a}+P_{b}-P_{ab}'],
    ['Probabilidad condicionada', 'P_{c}=\\frac{P_{ab}}{P_{b}}'],
    ['Teorema de Bayes', 'P=\\frac{P_{b}\\cdot P_{a}}{P_{b}\\cdot P_{a}+P_{c}\\cdot\\left(1-P_{a}\\right)}'],
    ['Distribución binomial', 'P=\\binom{n}{k}\\cdot p^{k}\\cdot\\left(1-p\\right)^{n-k}'],
    ['Distribución de Poisson', 'P=\\frac{\\lambda^{k}\\cdot\\mathrm{e}^{-\\lambda}}{k!}'],
    [
      'Curva normal',
      'y=\\frac{1}{\\sigma\\cdot\\sqrt{2\\cdot\\pi}}\\cdot\\mathrm{e}^{-\\frac{\\left(x-\\mu\\right)^{2}}{2\\cdot\\sigma^{2}}}',
    ],
    ['Pendiente de la recta de regresión', 'b=r\\cdot\\frac{s_{y}}{s_{x}}'],
    ['Error relativo', 'e_{r}=\\frac{\\left|x-x_{r}\\right|}{x_{r}}'],
  ],
};
