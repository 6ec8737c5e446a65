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
      title: 'Una variable recorre unos valores y cada columna calcula con ellos',
      alias: 'tabla de valores columnas',
    },
  ],
};
