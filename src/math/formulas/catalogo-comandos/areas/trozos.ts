import type { FilaComando } from '../tipos';

export const TROZOS: readonly FilaComando[] = [
  [
    ['trozos(condición, valor, condición, valor, …)', 'trozos(condición, valor, …, en los demás casos)'],
    'Función a trozos',
    'Da el valor que va detrás de la primera condición que se cumple.',
    'f(x) := trozos(x < 0, -x, x >= 0, x^2)',
    {
      alias: 'tramos partes casos',
      relleno: '2 < 0, -2, 2 >= 0, 4',
      ojo: 'Las condiciones se miran en orden: si dos se cumplen, cuenta la primera.',
    },
  ],
  [
    'si(condición, valor, si no)',
    'Si… si no',
    'Un valor cuando la condición se cumple y otro cuando no.',
    'si(5 > 3, 10, 20) =',
    { alias: 'condicional' },
  ],
  [
    ['heaviside(x)', 'heaviside(x, valor en 0)'],
    'Escalón unitario',
    'Vale 0 antes del origen y 1 después; en el salto, un medio.',
    'heaviside(3) =',
    { alias: 'unitario' },
  ],
  [
    'dirac(x)',
    'Delta de Dirac',
    'Un impulso en el origen: vale 0 en lo demás, y su integral es 1.',
    'dirac(2) =',
    { alias: 'impulso', ojo: 'En 0 no tiene valor: solo lo tiene su integral.' },
  ],
  ['pulso(x, a, b)', 'Pulso', 'Vale 1 entre a y b y 0 fuera.', 'pulso(3, 2, 5) =', { alias: 'ventana' }],
  ['rampa(x)', 'Rampa', 'Vale 0 antes del origen y crece como x después.', 'rampa(4) ='],
];
