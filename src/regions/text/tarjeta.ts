import { llano } from '../../core/comun/llano';
import type { Tarjeta } from '../../core/documento';

export const tarjeta: Tarjeta = {
  nombre: 'texto',
  icono: 'fa-solid fa-align-left',
  frecuente: true,
  cinta: [
    {
      grupo: 'Insertar',
      orden: 20,
      svg: 'texto',
      label: 'Texto',
      title: 'Texto con formato, listas, tablas y valores vivos',
      alias: 'párrafo título nota',
    },
  ],
  detalle: (r) => llano(r.body?.querySelector('.torv-tx-body')?.innerHTML).slice(0, 28),
  dice: ({ html }) => llano(html),
};
