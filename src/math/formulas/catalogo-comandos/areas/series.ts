import type { FilaComando } from '../tipos';

export const SERIES: readonly FilaComando[] = [
  [
    'Sum(término, k, desde, hasta)',
    'Sumatoria ∑',
    'Suma los términos que da la letra al ir de un entero a otro.',
    'Sum(k^2, k, 1, 10) =',
    { tex: '\\sum_{#?=#?}^{#?}#?', relleno: 'k, 1, 10, k^2', alias: 'sigma' },
  ],
  [
    'Product(factor, k, desde, hasta)',
    'Productoria ∏',
    'Multiplica los factores que da la letra al ir de un entero a otro.',
    'Product(k, k, 1, 5) =',
    { tex: '\\prod_{#?=#?}^{#?}#?', relleno: 'k, 1, 5, k' },
  ],
  [
    'sumatoria(término, k, desde, hasta)',
    'Sumatoria exacta',
    'Suma una serie con letras o con infinitos términos y da la fórmula.',
    'sumatoria(1/n^2, n, 1, inf) =',
    { alias: 'serie', ojo: 'Si los límites son números, la sumatoria ∑ lo da al instante.' },
  ],
  [
    'productorio(factor, k, desde, hasta)',
    'Productorio exacto',
    'Multiplica una serie de factores con letras y da la fórmula.',
    'productorio(2k, k, 1, n) =',
  ],
  [
    ['series(f, centro, términos)', 'series(f, términos): alrededor de 0', 'series(f, x, centro, términos)'],
    'Serie de Taylor',
    'Aproxima una función por un polinomio alrededor de un punto.',
    'series(sen(x), pi/2, 5) =',
    { ojo: 'La segunda casilla es el punto, no la letra.' },
  ],
  [
    ['maclaurin(f, términos)', 'maclaurin(f, x, términos)'],
    'Serie de Maclaurin',
    'La serie de Taylor alrededor de 0.',
    'maclaurin(e^x, 6) =',
  ],
  [
    ['seriefourier(f, L, términos)', 'seriefourier(f, x, L, términos)'],
    'Serie de Fourier',
    'Escribe una función en el intervalo (−L, L) como suma de senos y cosenos.',
    'seriefourier(x, pi, 4) =',
  ],
];
