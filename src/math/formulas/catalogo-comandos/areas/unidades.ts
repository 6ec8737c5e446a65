import type { FilaComando } from '../tipos';

export const UNIDADES: readonly FilaComando[] = [
  [
    'valor(x)',
    'Número sin unidad',
    'El número que se ve de una magnitud, sin su unidad.',
    'valor(72 km/h) =',
    { ojo: 'Depende de la unidad en que esté: valor(1 km) es 1 y valor(1000 m) es 1000.' },
  ],
  [
    'SI(x)',
    'Unidades del Sistema Internacional',
    'La magnitud escrita en las unidades básicas del SI.',
    'SI(72 km/h) =',
    { alias: 'sistema internacional' },
  ],
  ['unidad(x)', 'Unidad', 'La unidad en la que está escrita una magnitud.', 'unidad(72 km/h) ='],
];
