import { deDos, funcion, funciones, K, operacion, signos } from './tecla';
import type { DefinicionPestana } from './tipos';

export const FUNCIONES_TECLADO: DefinicionPestana = {
  t: 'Funciones',
  c: 'f(x)',
  rows: [
    'Trigonometría',
    { g: 6, k: [...funciones('sen cos tan cot sec csc arcsen arccos arctan senh cosh tanh')] },
    'Logaritmos y exponenciales',
    {
      g: 6,
      k: [
        funcion('ln'),
        funcion('log'),
        K('\\log_{#?}', '\\log_{#?}\\left(#0\\right)'),
        K('\\mathrm{e}^{#?}', '\\mathrm{e}^{#0}'),
        K('10^{#?}', '10^{#0}'),
        K('\\sqrt{#?}', '\\sqrt{#0}'),
      ],
    },
    'Números enteros y redondeo',
    { g: 4, k: [...deDos('round mod mcd mcm'), ...funciones('piso techo esprimo divisores')] },
    'Estadística',
    { g: 4, k: funciones('media mediana moda std varianza suma max min') },
    'Vectores y matrices',
    {
      g: 4,
      k: [
        K('\\begin{bmatrix}#?&#?\\\\#?&#?\\end{bmatrix}'),
        K('\\begin{bmatrix}#?\\\\#?\\end{bmatrix}'),
        K('\\begin{vmatrix}#?&#?\\\\#?&#?\\end{vmatrix}'),
        K('\\vec{#?}', '\\vec{#@}'),
        K('A^{T}', '#@^{T}'),
        K('A^{-1}', '#@^{-1}'),
        K('\\left\\|#?\\right\\|', '\\left\\|#0\\right\\|'),
        K('\\times', '\\times'),
        ...deDos('dot cross'),
        ...funciones('det rango'),
      ],
    },
    'Complejos',
    {
      g: 4,
      k: [
        ...funciones('Re Im conj arg'),
        K('\\mathrm{i}'),
        K('#?\\angle#?^{\\circ}'),
        K('\\overline{#?}', '\\overline{#@}'),
      ],
    },
  ],
};

export const CALCULO_TECLADO: DefinicionPestana = {
  t: 'Cálculo, conjuntos y lógica',
  c: '∫',
  rows: [
    'Derivadas y límites',
    {
      g: 5,
      k: [
        K('\\frac{d}{d#?}', '\\frac{d}{d#?}\\left(#0\\right)'),
        K('\\frac{d^{2}}{d#?^{2}}', '\\frac{d^{2}}{d#?^{2}}\\left(#0\\right)'),
        K('\\frac{\\partial}{\\partial#?}', '\\frac{\\partial}{\\partial#?}\\left(#0\\right)'),
        K("f'", "'"),
        K('\\lim', '\\lim_{#?\\to #?}#?'),
      ],
    },
    'Integrales y sumas',
    {
      g: 5,
      k: [
        K('\\int', '\\int#?\\,d#?'),
        K('\\int_{#?}^{#?}', '\\int_{#?}^{#?}#?\\,d#?'),
        K('\\iint', '\\int_{#?}^{#?}\\int_{#?}^{#?}#?\\,d#?\\,d#?'),
        K('\\sum', '\\sum_{#?=#?}^{#?}#?'),
        K('\\prod', '\\prod_{#?=#?}^{#?}#?'),
      ],
    },
    'Signos',
    signos('dx dy dt \\infty \\nabla \\partial \\to'),
    'Con sus pasos',
    {
      g: 3,
      k: [
        operacion('Derivada', 'derivada'),
        operacion('Integral', 'integral'),
        operacion('Límite', 'limite'),
        operacion('Taylor', 'taylor'),
        operacion('Newton-Raphson', 'newton_js'),
        operacion('Bisección', 'biseccion_js'),
        operacion('Trapecio', 'trapecio_js'),
        operacion('Simpson', 'simpson_js'),
        operacion('Laplace', 'laplace'),
      ],
    },
    'Conjuntos',
    [
      K('\\left\\{#?\\right\\}', '\\left\\{#0\\right\\}'),
      ...signos('\\in \\notin \\subset \\subseteq \\cup \\cap \\setminus \\triangle \\emptyset'),
    ],
    'Lógica',
    signos('\\land \\lor \\neg \\Rightarrow \\Leftrightarrow \\veebar \\forall'),
  ],
};
