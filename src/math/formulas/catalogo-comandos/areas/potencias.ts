import type { FilaComando } from '../tipos';

export const POTENCIAS: readonly FilaComando[] = [
  [
    'sqrt(x)',
    'Raíz cuadrada',
    'La raíz cuadrada; de una magnitud saca también la raíz de su unidad.',
    'sqrt(16) =',
    { tex: '\\sqrt{#?}', ojo: 'De un número negativo sin unidades da un número imaginario.' },
  ],
  ['cbrt(x)', 'Raíz cúbica', 'La raíz cúbica, que también existe para los números negativos.', 'cbrt(-27) ='],
  [
    'raizn(x, n)',
    'Raíz de índice n',
    'La raíz n-ésima de un número.',
    'raizn(32, 5) =',
    { tex: '\\sqrt[#?]{#?}', relleno: '5, 32', ojo: 'Primero va el radicando y después el índice.' },
  ],
  ['exp(x)', 'Exponencial', 'El número e elevado a x.', 'exp(1) =', { alias: 'exponencial' }],
  [
    'ln(x)',
    'Logaritmo natural',
    'El exponente al que hay que elevar e para obtener x.',
    'ln(e^2) =',
    { alias: 'neperiano' },
  ],
  [
    ['log(x)', 'log(x, base)'],
    'Logaritmo',
    'El logaritmo decimal, o en la base que se ponga detrás.',
    'log(1000) =',
    { ojo: 'Sin base es el de base 10. El natural, de base e, es ln(x).', alias: 'decimal' },
  ],
  ['log10(x)', 'Logaritmo en base 10', 'El exponente al que hay que elevar 10 para obtener x.', 'log10(100) ='],
  ['log2(x)', 'Logaritmo en base 2', 'El exponente al que hay que elevar 2 para obtener x.', 'log2(8) ='],
  [
    'Gamma(x)',
    'Función gamma',
    'La extensión del factorial a los números que no son enteros: Gamma(n) es (n − 1)!.',
    'Gamma(5) =',
  ],
  [
    'lngamma(x)',
    'Logaritmo de gamma',
    'El logaritmo natural de la función gamma, para factoriales que no caben.',
    'lngamma(201) =',
  ],
  ['erf(x)', 'Función error', 'La función error, que mide áreas bajo la campana de Gauss.', 'erf(1) ='],
  ['erfc(x)', 'Función error complementaria', 'Lo que le falta a erf(x) para llegar a 1.', 'erfc(1) ='],
  ['sinc(x)', 'Seno cardinal', 'El cociente sen(x)/x, que vale 1 en el 0.', 'sinc(pi/2) ='],
];
