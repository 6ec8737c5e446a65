import type { Tarjeta } from '../../core/documento';
import { nombreNuevo } from './nombre';

const vacias = (filas: number, columnas: number): string[][] =>
  Array.from({ length: filas }, () => Array.from({ length: columnas }, () => ''));

export const tarjeta: Tarjeta = {
  nombre: 'matriz',
  icono: 'fa-solid fa-table-cells',
  // With their cells given: without them a matrix starts as the identity, which would have to be erased first.
  cinta: [
    {
      grupo: 'Bloques',
      orden: 30,
      svg: 'matriz',
      label: 'Matriz editable',
      title: 'Una matriz con nombre que las demás fórmulas pueden usar',
      alias: 'tabla determinante',
      pequeno: true,
      nace: (doc) => ({ name: nombreNuevo(doc, 'A'), rows: 3, cols: 3, cells: vacias(3, 3) }),
    },
    {
      grupo: 'Bloques',
      orden: 40,
      svg: 'sistema',
      label: 'Sistema de ecuaciones',
      title: 'La matriz de un sistema de tres ecuaciones, con los términos independientes aparte',
      alias: 'gauss ampliada incógnitas',
      pequeno: true,
      nace: (doc) => ({ name: nombreNuevo(doc, 'S'), rows: 3, cols: 4, cells: vacias(3, 4), aug: 1 }),
    },
  ],
  detalle: ({ data }) => `${data.name}, de ${data.rows}×${data.cols}`,
};
