import type { FilaComando } from '../tipos';

export const CONTEO: readonly FilaComando[] = [
  [
    'factorial(n)',
    'Factorial',
    'El producto de los enteros de 1 a n: las formas de ordenar n cosas.',
    'factorial(5) =',
    { tex: '#?!', ojo: 'También se escribe con el signo: 5!' },
  ],
  [
    'factorial2(n)',
    'Doble factorial',
    'El producto de los enteros que van de dos en dos hasta n.',
    'factorial2(7) =',
    { tex: '#?!!', ojo: '7!! no es el factorial de 7!: para eso escribe (7!)!' },
  ],
  [
    ['comb(n, r)', 'comb({a, b, c}, r): las enseña'],
    'Combinaciones',
    'De cuántas formas se eligen r cosas entre n, sin que importe el orden.',
    'comb(10, 3) =',
  ],
  [
    ['perm(n, r)', 'perm(n): todas en orden', 'perm({a, b, c}, r): las enseña'],
    'Variaciones y permutaciones',
    'De cuántas formas se ponen en orden r cosas de n.',
    'perm(5, 2) =',
  ],
  [
    'VR(n, r)',
    'Variaciones con repetición',
    'De cuántas formas se llenan r lugares con n cosas que pueden repetirse.',
    'VR(10, 4) =',
  ],
  [
    'CR(n, r)',
    'Combinaciones con repetición',
    'De cuántas formas se eligen r cosas entre n clases, pudiendo repetir.',
    'CR(5, 3) =',
  ],
  [
    'PR(a, b, …)',
    'Permutaciones con repetición',
    'De cuántas formas se ordenan cosas que se repiten a, b, … veces.',
    'PR(4, 4, 2, 1) =',
    { ojo: 'Se escriben solo las repeticiones: MISSISSIPPI tiene 4, 4, 2 y 1.' },
  ],
  ['PC(n)', 'Permutaciones circulares', 'De cuántas formas se sientan n personas alrededor de una mesa.', 'PC(5) ='],
  [
    'PCR(a, b, …)',
    'Circulares con repetición',
    'De cuántas formas se ponen en círculo cosas que se repiten a, b, … veces.',
    'PCR(2, 2) =',
  ],
];
