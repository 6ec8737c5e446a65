import type { Tarjeta } from '../../core/documento';

export const tarjeta: Tarjeta = {
  nombre: 'tabla',
  icono: 'fa-solid fa-table',
  frecuente: true,
  cinta: [
    {
      grupo: 'Insertar',
      orden: 40,
      svg: 'tabla',
      label: 'Tabla',
      title: 'Datos en columnas, con unidades, que las fórmulas pueden usar',
      alias: 'tabla de valores datos columnas',
    },
  ],
};
