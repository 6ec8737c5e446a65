import type { Tarjeta } from '../../core/documento';

export const tarjeta: Tarjeta = {
  nombre: 'GeoGebra',
  icono: 'fa-solid fa-shapes',
  cinta: [
    {
      grupo: 'Dibujo y medios',
      orden: 60,
      svg: 'geometria',
      label: 'GeoGebra',
      title: 'Una construcción de GeoGebra',
      alias: 'geometría',
      pequeno: true,
    },
  ],
  dice: ({ titulo, app, archivo }) => String(titulo || `GeoGebra ${archivo || app || ''}`.trim()),
};
