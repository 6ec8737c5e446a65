import type { FilaComando } from '../tipos';

export const CONJUNTOS: readonly FilaComando[] = [
  ['cardinal(A)', 'Cardinal', 'Cuántos elementos tiene un conjunto.', 'cardinal({1, 2, 3}) ='],
  [
    'partes(A)',
    'Conjunto de partes',
    'Todos los subconjuntos de un conjunto, con el vacío y el total.',
    'partes({1, 2}) =',
    { alias: 'subconjuntos potencia' },
  ],
  [
    ['venn(A, B)', 'venn(A, B, x): con el elemento x en su sitio'],
    'Diagrama de Venn',
    'Dibuja dos conjuntos con sus elementos en su sitio.',
    'venn({1, 2, 3}, {2, 3, 4}) =',
    { alias: 'diagrama' },
  ],
];
