import type { SimboloEs } from './tipos';

/** Set and logic symbols that are found by their Spanish names, the most used first. */
export const SIMBOLOS_ES: readonly SimboloEs[] = [
  {
    n: '∈',
    rot: 'pertenece',
    claves: ['pertenece', 'elemento'],
    tex: '\\in ',
    desc: 'El elemento está en el conjunto.',
    ej: '2 ∈ {1, 2, 3}',
  },
];
