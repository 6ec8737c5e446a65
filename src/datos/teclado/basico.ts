import { cifras, K, signo, signos, tecleadas } from './tecla';
import type { DefinicionPestana } from './tipos';

const SIETE = [...cifras('7 8 9'), signo('\\div', '/'), signo('\\times', '*'), signo('('), signo(')')];
const CUATRO = [...cifras('4 5 6'), signo('+'), signo('-'), ...tecleadas('x y')];
const UNO = [
  ...cifras('1 2 3'),
  signo('='),
  signo(':=', '\\coloneq'),
  K('x^{2}', '#@^{2}'),
  K('\\sqrt{#?}', '\\sqrt{#0}'),
];
const CERO = [
  ...cifras('0 .'),
  signo(','),
  K('x^{#?}', '#@^{#?}'),
  K('x_{#?}', '#@_{#?}'),
  signo('\\to', '\\to'),
  signo('\\pm', '\\pm'),
];

export const BASICO: DefinicionPestana = {
  t: 'Básico',
  c: '1+2',
  rows: [
    { g: 7, k: [...SIETE, ...CUATRO, ...UNO, ...CERO] },
    'Todos los días',
    [
      K('\\frac{#?}{#?}', '\\frac{#@}{#?}'),
      K('\\left|#?\\right|', '\\left|#0\\right|'),
      ...signos('\\% ^{\\circ} \\pi \\mathrm{e} \\infty'),
      signo('['),
      signo(']'),
    ],
    'Letras más usadas',
    tecleadas('z t n m M F v T P V R E A a b c k r h g'),
  ],
};

export const NUMEROS: DefinicionPestana = {
  t: 'Números',
  c: '123',
  rows: [
    {
      g: 5,
      k: [
        ...cifras('7 8 9'),
        signo('\\div', '/'),
        signo('('),
        ...cifras('4 5 6'),
        signo('\\times', '*'),
        signo(')'),
        ...cifras('1 2 3'),
        signo('-'),
        K('x^{#?}', '#@^{#?}', { op: true }),
        ...cifras('0 .'),
        signo('='),
        signo('+'),
        K('\\sqrt{#?}', '\\sqrt{#0}', { op: true }),
      ],
    },
    'Formas de un número',
    {
      g: 5,
      k: [
        K('\\frac{#?}{#?}', '\\frac{#@}{#?}'),
        K('#?\\,\\frac{#?}{#?}'),
        K('\\times10^{#?}', '\\cdot10^{#?}'),
        K('\\%'),
        K('n!', '#@!'),
        K('\\sqrt[3]{#?}', '\\sqrt[3]{#0}'),
        K('\\sqrt[#?]{#?}', '\\sqrt[#?]{#0}'),
        K('x^{-1}', '#@^{-1}'),
        K('\\left|#?\\right|', '\\left|#0\\right|'),
        K('\\binom{#?}{#?}'),
      ],
    },
    'Comparar',
    { g: 5, k: signos('< > \\le \\ge \\ne \\approx \\equiv \\propto \\ll \\gg') },
  ],
};
