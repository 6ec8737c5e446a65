/*
 * Holds the calculus templates as plain data: limits and derivatives, integrals, sums,
 * differential equations and transforms. Rows give a name, LaTeX with slots and a description, and
 * some add example values with the exact text of the result. Values enter the slots in the order
 * in which these stand in the LaTeX, so moving a slot means reordering its example and the
 * description that explains it. The titles come from TITULOS, fuentes joins the families, and
 * nombres builds the lookups from their rows.
 */
import type { FuentePlantillas } from '../tipos';
import { TITULOS } from './titulos';

/**
 * A symbol that appears several times has a slot for each place, and the user must repeat the
 * value. The derivative of order n takes the order, the variable, the order again and the
 * function. The tangent takes the point three times: with f = x² and 3 it reads 9 + 6·(x − 3). A
 * Newton step does the same with the last value: for x² − 2 from 1 it gives 1 − (−1)/2 = 1.5. The
 * incremental quotient has no slots, so its f, x and h must already be defined. The slope example
 * is 2·3 = 6.
 */
export const DERIVADAS: FuentePlantillas = {
  id: 'derivadas',
  t: TITULOS.derivadas,
  ic: '\\frac{dy}{dx}',
  kw: 'limite derivada parcial gradiente pendiente tangente lateral',
  filas: [
    ['Límite', '\\lim_{#?\\to #?}#?', 'La variable, a dónde tiende y la función. La hoja lo calcula exacto.'],
    ['Límite por la derecha', '\\lim_{#?\\to #?^{+}}#?', 'Solo con valores mayores que el punto.'],
    ['Límite por la izquierda', '\\lim_{#?\\to #?^{-}}#?', 'Solo con valores menores que el punto.'],
    ['Límite en el infinito', '\\lim_{#?\\to\\infty}#?', 'Hacia dónde va la función cuando la variable crece sin fin.'],
    [
      'Derivada',
      '\\frac{d}{d#?}\\left(#0\\right)',
      'La variable abajo y la función en el paréntesis. La hoja da la función derivada.',
    ],
    ['Derivada segunda', '\\frac{d^{2}}{d#?^{2}}\\left(#0\\right)', 'Deriva dos veces respecto de la misma variable.'],
    ['Derivada de orden n', '\\frac{d^{#?}}{d#?^{#?}}\\left(#0\\right)', 'El orden se escribe arriba y abajo.'],
    [
      'Derivada (notación de Leibniz)',
      '\\frac{d#?}{d#?}',
      'Cómo cambia lo de arriba cuando cambia lo de abajo. Sirve en las ecuaciones diferenciales.',
    ],
    [
      'Derivada parcial',
      '\\frac{\\partial}{\\partial#?}\\left(#0\\right)',
      'Deriva respecto de una variable; las demás quedan fijas.',
    ],
    [
      'Derivada parcial segunda',
      '\\frac{\\partial^{2}}{\\partial#?^{2}}\\left(#0\\right)',
      'Deriva dos veces respecto de la misma variable.',
    ],
    [
      'Derivada parcial cruzada',
      '\\frac{\\partial^{2}}{\\partial#?\\partial#?}\\left(#0\\right)',
      'Deriva una vez respecto de cada variable.',
    ],
    ['Derivada en un punto', "#?'\\left(#?\\right)", 'El nombre de una función definida más arriba y el punto.'],
    [
      'Cociente incremental',
      '\\frac{f\\left(x+h\\right)-f\\left(x\\right)}{h}',
      'La pendiente de la secante: define antes f, x y h.',
    ],
    ['Gradiente', '\\nabla\\left(#0\\right)', 'Las derivadas parciales de una función, juntas en un vector.'],
    ['Laplaciano', '\\nabla^{2}\\left(#0\\right)', 'La suma de las segundas derivadas parciales.'],
    [
      'Divergencia',
      '\\nabla\\cdot\\left[#?,#?,#?\\right]',
      'Cuánto sale de cada punto: las tres componentes del campo.',
    ],
    [
      'Rotacional',
      '\\nabla\\times\\left[#?,#?,#?\\right]',
      'Cuánto gira alrededor de cada punto: las tres componentes del campo.',
    ],
    ['Derivada tercera', '\\frac{d^{3}}{d#?^{3}}\\left(#0\\right)', 'Deriva tres veces respecto de la misma variable.'],
    [
      'Segunda derivada en un punto',
      "#?''\\left(#?\\right)",
      'El nombre de una función definida más arriba y el punto.',
    ],
    [
      'Pendiente en un punto',
      '\\operatorname{deriv}\\left(#?,#?,#?\\right)',
      'La función, la variable y el punto.',
      'x^2 | x | 3',
      '6',
    ],
    [
      'Recta tangente',
      "f\\left(#?\\right)+f'\\left(#?\\right)\\cdot\\left(x-#?\\right)",
      'El punto, tres veces. Define antes f.',
    ],
    [
      'Paso del método de Newton',
      "#?-\\frac{f\\left(#?\\right)}{f'\\left(#?\\right)}",
      'El último valor, tres veces. Define antes f.',
    ],
  ],
};

/**
 * In nested integrals the outer limits are typed first but belong to the last differential. With
 * '0 | 1 | 0 | 2 | 6xy | x | y', x runs from 0 to 2 and gives 12y, then y from 0 to 1 gives 6. The
 * mean value asks for the end before the start in its denominator, yet for the limits in normal
 * order: 1/(2 − 0)·8 = 4; swapping the first pair would turn it into −4.
 */
export const INTEGRALES: FuentePlantillas = {
  id: 'integrales',
  t: TITULOS.integrales,
  ic: '\\int_{a}^{b}',
  kw: 'integral area primitiva antiderivada doble triple volumen',
  filas: [
    ['Integral', '\\int#?\\,d#?', 'La función y la variable. La hoja da la primitiva con sus pasos.'],
    [
      'Integral definida',
      '\\int_{#?}^{#?}#?\\,d#?',
      'Los dos límites, la función y la variable: el área bajo la curva.',
      '0 | 2 | 3x^2 | x',
      '8',
    ],
    ['Integral hasta el infinito', '\\int_{#?}^{\\infty}#?\\,d#?', 'El área bajo una curva que no termina.'],
    [
      'Integral doble',
      '\\int_{#?}^{#?}\\int_{#?}^{#?}#?\\,d#?\\,d#?',
      'Los límites de fuera van con la última variable, y los de dentro con la primera.',
      '0 | 1 | 0 | 2 | 6xy | x | y',
      '6',
    ],
    [
      'Integral triple',
      '\\int_{#?}^{#?}\\int_{#?}^{#?}\\int_{#?}^{#?}#?\\,d#?\\,d#?\\,d#?',
      'Los límites de fuera van con la última variable, y los de dentro con la primera.',
    ],
    [
      'Área entre dos curvas',
      '\\int_{#?}^{#?}\\left(#?-\\left(#?\\right)\\right)\\,dx',
      'Los dos límites, la curva de arriba y la de abajo.',
      '0 | 1 | 3 | 1',
      '2',
    ],
    [
      'Volumen de revolución',
      '\\pi\\cdot\\int_{#?}^{#?}\\left(#?\\right)^{2}\\,dx',
      'El de la figura que resulta al girar la curva alrededor del eje x.',
    ],
    [
      'Longitud de una curva',
      '\\int_{#?}^{#?}\\sqrt{1+\\left(#?\\right)^{2}}\\,dx',
      'Los dos límites y la derivada de la función.',
    ],
    [
      'Valor medio de una función',
      '\\frac{1}{#?-#?}\\cdot\\int_{#?}^{#?}#?\\,dx',
      'El final y el principio del intervalo, los límites en su orden y la función.',
      '2 | 0 | 0 | 2 | 3x^2',
      '4',
    ],
    [
      'Integral sobre toda la recta',
      '\\int_{-\\infty}^{\\infty}#?\\,d#?',
      'El área de una curva entera, como la campana de Gauss.',
    ],
    [
      'Integral en el tiempo',
      '\\int_{#?}^{#?}#?\\,dt',
      'Con la velocidad da el desplazamiento: los dos instantes y la función de t.',
      '0 | 3 | 2t',
      '9',
    ],
    [
      'Integral en coordenadas polares',
      '\\int_{#?}^{#?}\\int_{#?}^{#?}#?\\cdot r\\,dr\\,d\\theta',
      'Los límites del ángulo, los del radio y la función.',
    ],
    [
      'Suma de rectángulos',
      '\\sum_{k=1}^{#?}f\\left(#?+k\\cdot#?\\right)\\cdot#?',
      'Cuántos, dónde empieza y el ancho, dos veces. Define antes f.',
    ],
  ],
};

/**
 * The examples can be followed by hand. The double sum is (1 + 2)·(1 + 2 + 3) = 18. The tenth
 * arithmetic term is 3 + 9·2 = 21, and the sum of those ten is 10·(3 + 21)/2 = 120. The fifth
 * geometric term is 3·2⁴ = 48, since the exponent is the place minus one, while the sum of four
 * terms uses the full count: 3·(2⁴ − 1)/(2 − 1) = 45. That formula divides by zero when the ratio
 * is 1, and the endless one holds only for ratios between −1 and 1.
 */
export const SUMAS: FuentePlantillas = {
  id: 'sumas',
  t: TITULOS.sumas,
  ic: '\\sum_{i=1}^{n}',
  kw: 'suma sumatoria serie producto productorio taylor fourier sucesion',
  filas: [
    [
      'Sumatoria',
      '\\sum_{#?=#?}^{#?}#?',
      'Abajo, la letra que cuenta y dónde empieza; arriba, dónde termina; y detrás, cada término.',
      'k | 1 | 10 | k',
      '55',
    ],
    ['Serie infinita', '\\sum_{#?=#?}^{\\infty}#?', 'Suma sin fin. La hoja busca su valor exacto.'],
    ['Productorio', '\\prod_{#?=#?}^{#?}#?', 'Multiplica los términos en vez de sumarlos.', 'k | 1 | 5 | k', '120'],
    [
      'Suma doble',
      '\\sum_{#?=#?}^{#?}\\sum_{#?=#?}^{#?}#?',
      'Una suma dentro de otra.',
      'i | 1 | 2 | j | 1 | 3 | i\\cdot j',
      '18',
    ],
    [
      'Serie de Taylor',
      '\\operatorname{taylor}\\left(#?,#?,#?,#?\\right)',
      'La función, la variable, el punto y el orden.',
    ],
    [
      'Serie de Maclaurin',
      '\\operatorname{maclaurin}\\left(#?,#?,#?\\right)',
      'La función, la variable y el orden, alrededor del cero.',
    ],
    [
      'Término de una progresión aritmética',
      '#?+\\left(#?-1\\right)\\cdot#?',
      'El primero, el lugar y la diferencia.',
      '3 | 10 | 2',
      '21',
    ],
    [
      'Suma de una progresión aritmética',
      '\\frac{#?\\cdot\\left(#?+#?\\right)}{2}',
      'Cuántos términos, el primero y el último.',
      '10 | 3 | 21',
      '120',
    ],
    [
      'Término de una progresión geométrica',
      '#?\\cdot#?^{#?-1}',
      'El primero, la razón y el lugar.',
      '3 | 2 | 5',
      '48',
    ],
    [
      'Suma de una progresión geométrica',
      '#?\\cdot\\frac{#?^{#?}-1}{#?-1}',
      'El primero, la razón, cuántos términos y otra vez la razón.',
      '3 | 2 | 4 | 2',
      '45',
    ],
    ['Suma geométrica sin fin', '\\frac{#?}{1-#?}', 'El primero y la razón, entre −1 y 1.', '1 | 0.5', '2'],
    [
      'Suma de los primeros números',
      '\\frac{#?\\cdot\\left(#?+1\\right)}{2}',
      'Hasta cuál, dos veces.',
      '100 | 100',
      '5050',
    ],
  ],
};

/**
 * Each row ends with \to instead of an equals sign, because the equation already contains one. The
 * unknown is fixed in the LaTeX: y as a function of x, or x with dots for time. Starting
 * conditions follow the equation after commas, so y' = 2x with y(0) = 1 leads to x² + 1. The row
 * with two conditions fixes them at 0, while the one with a single condition lets the point be
 * chosen. No row has an example, so the tests only check that they parse.
 */
export const DIFERENCIALES: FuentePlantillas = {
  id: 'diferenciales',
  t: TITULOS.diferenciales,
  ic: "y'",
  kw: 'ecuacion diferencial edo condiciones iniciales prima punto',
  filas: [
    ['La derivada, conocida', "y'=#?\\to", 'La derivada igual a una función de x.'],
    ['De primer orden', "y'+#?\\cdot y=#?\\to", 'Una ecuación lineal: lo que multiplica a y, y el otro lado.'],
    ['La segunda derivada, conocida', "y''=#?\\to", 'La función sale con dos constantes.'],
    [
      'De segundo orden',
      "y''+#?\\cdot y'+#?\\cdot y=#?\\to",
      'Con coeficientes constantes, como la de un resorte con rozamiento.',
    ],
    ['De variables separables', '\\frac{dy}{dx}=#?\\to', 'La derivada igual a una expresión de x y de y.'],
    ['Segunda derivada de Leibniz', '\\frac{d^{2}y}{dx^{2}}=#?\\to', 'La misma ecuación, escrita como cociente.'],
    [
      'Con un valor inicial',
      "y'=#?,y\\left(#?\\right)=#?\\to",
      'La ecuación, el punto de partida y lo que vale ahí la función.',
    ],
    [
      'Con dos valores iniciales',
      "y''=#?,y\\left(0\\right)=#?,y'\\left(0\\right)=#?\\to",
      'La ecuación, la posición y la velocidad al empezar.',
    ],
    [
      'Crecimiento o decaimiento',
      "y'=#?\\cdot y\\to",
      'Cambia en proporción a lo que hay: bacterias, intereses, radio.',
    ],
    ['Logística', "y'=#?\\cdot y\\cdot\\left(1-y\\right)\\to", 'Crece hasta que llena su espacio.'],
    ['De Bernoulli', "y'+#?\\cdot y=#?\\cdot y^{2}\\to", 'Con el cuadrado de y en el otro lado.'],
    [
      'De Euler',
      "x^{2}\\cdot y''+#?\\cdot x\\cdot y'+#?\\cdot y=0\\to",
      'Cada derivada con la potencia de x de su mismo orden.',
    ],
    ['Aceleración conocida', '\\ddot{x}=#?\\to', 'Con puntos, como Newton: la posición según el tiempo.'],
    ['Oscilador', '\\ddot{x}+#?\\cdot x=0\\to', 'Un resorte o un péndulo pequeño: sale una oscilación.'],
    ['De primer orden, con punto', '\\dot{x}+#?\\cdot x=#?\\to', 'Lo que se acerca poco a poco a su valor final.'],
    ['De tercer orden', "y'''=#?\\to", 'La función sale con tres constantes.'],
  ],
};

/**
 * The inverse differs from the direct transform only in the exponent −1 on the letter, which here
 * names an operation and not a reciprocal. For instance, the Laplace transform of 1 is 1/s, and
 * the inverse brings 1/s back to 1. The braces are escaped because they are printed around the
 * function; bare ones would only group. Without example values, these rows get a description in
 * nombres but no recipe.
 */
export const TRANSFORMADAS: FuentePlantillas = {
  id: 'transformadas',
  t: TITULOS.transformadas,
  ic: '\\mathcal{L}',
  kw: 'laplace fourier transformada inversa frecuencia',
  filas: [
    ['Transformada de Laplace', '\\mathcal{L}\\left\\{#0\\right\\}', 'De una función de t a una de s.'],
    ['Transformada inversa de Laplace', '\\mathcal{L}^{-1}\\left\\{#0\\right\\}', 'De una función de s a una de t.'],
    [
      'Transformada de Fourier',
      '\\mathcal{F}\\left\\{#0\\right\\}',
      'De una función del tiempo a una de la frecuencia.',
    ],
    [
      'Transformada inversa de Fourier',
      '\\mathcal{F}^{-1}\\left\\{#0\\right\\}',
      'De una función de la frecuencia a una del tiempo.',
    ],
  ],
};
