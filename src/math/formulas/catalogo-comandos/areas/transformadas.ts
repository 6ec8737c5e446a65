import type { FilaComando } from '../tipos';

export const TRANSFORMADAS: readonly FilaComando[] = [
  [
    ['dsolve(ecuación)', 'dsolve(ecuación, condición, condición)'],
    'Resolver una ecuación diferencial',
    'Halla la función que cumple la ecuación, con sus condiciones iniciales si se escriben.',
    "dsolve(y'' + 4y = 0, y(0) = 1, y'(0) = 0) =",
    { alias: 'edo diferencial', ojo: "La derivada se escribe con apóstrofos: y' es la primera e y'' la segunda." },
  ],
  [
    ['laplace(f)', 'laplace(f, t, s)'],
    'Transformada de Laplace',
    'Pasa una función del tiempo t a la variable s.',
    'laplace(sen(3t), t, s) =',
  ],
  [
    ['ilaplace(F)', 'ilaplace(F, s, t)'],
    'Transformada inversa de Laplace',
    'Recupera la función del tiempo de la que salió F(s).',
    'ilaplace(1/(s^2 + 1), s, t) =',
    { alias: 'inversa' },
  ],
  [
    ['fourier(f)', 'fourier(f, x, k)'],
    'Transformada de Fourier',
    'Pasa una función a sus frecuencias.',
    'fourier(e^(-x^2), x, k) =',
  ],
  [
    ['ifourier(F)', 'ifourier(F, k, x)'],
    'Transformada inversa de Fourier',
    'Recupera la función de la que salieron las frecuencias.',
    'ifourier(e^(-k^2), k, x) =',
    { alias: 'inversa' },
  ],
];
