import type { FilaComando } from '../tipos';

const COORDENADAS = 'Las coordenadas son x, y, z, en ese orden.';

export const VECTORES: readonly FilaComando[] = [
  [
    'dot(u, v)',
    'Producto escalar',
    'Multiplica dos vectores componente a componente y suma; da un número.',
    'dot([1, 2, 3], [4, 5, 6]) =',
    { alias: 'producto punto' },
  ],
  [
    'cross(u, v)',
    'Producto vectorial',
    'El vector perpendicular a otros dos, con la regla de la mano derecha.',
    'cross([1, 0, 0], [0, 1, 0]) =',
    { alias: 'producto' },
  ],
  ['norma(v)', 'Módulo de un vector', 'La longitud de un vector.', 'norma([3, 4]) =', { alias: 'modulo longitud' }],
  [
    'proy(u, v)',
    'Proyección',
    'La sombra del vector u sobre la dirección de v.',
    'proy([3, 4], [1, 0]) =',
    { ojo: 'El que se proyecta va primero.' },
  ],
  [
    ['angulo(u, v)', 'angulo(v): su dirección'],
    'Ángulo entre vectores',
    'El ángulo que forman dos vectores, o el de uno con el eje x.',
    'angulo([1, 0], [1, 1]) = deg',
  ],
  [
    'grad(f)',
    'Gradiente',
    'El vector con las derivadas de una función respecto de cada coordenada.',
    'grad(x^2*y + z) =',
    { alias: 'nabla', ojo: COORDENADAS },
  ],
  [
    'div(F)',
    'Divergencia',
    'Cuánto brota o se hunde un campo de vectores en cada punto.',
    'div([x^2, y^2, z^2]) =',
    { ojo: COORDENADAS },
  ],
  [
    'rot(F)',
    'Rotacional',
    'Cuánto gira un campo de vectores alrededor de cada punto.',
    'rot([-y, x, 0]) =',
    { alias: 'rotor', ojo: COORDENADAS },
  ],
  [
    'lap(f)',
    'Laplaciano',
    'La suma de las segundas derivadas de una función respecto de cada coordenada.',
    'lap(x^2 + y^2 + z^2) =',
    { ojo: COORDENADAS },
  ],
];
