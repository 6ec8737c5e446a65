import type { ObjetoPlano } from '../../regions/lab';
import { type Colores, linea } from '../comun';

/** What was put in, as the level from which the curves rise. */
export const capital = (C: number, x0: number, x1: number, T: Colores): ObjetoPlano =>
  linea(
    'cap',
    [
      [x0, C],
      [x1, C],
    ],
    T.s,
    { grosor: 1.4, estilo: 'dash', nombre: 'capital C' },
  );
