import type { TablaLab } from '../../regions/lab';

type Filas = TablaLab['filas'][number][];

/** So many rows are read, and leave room for those with the totals. */
const MAX_FILAS = 200;

/** The rows of a long list, cut where nobody reads on. */
export const acorta = (filas: Filas): Filas =>
  filas.length <= MAX_FILAS ? filas : [...filas.slice(0, MAX_FILAS), ['…', `y ${filas.length - MAX_FILAS} más`]];
