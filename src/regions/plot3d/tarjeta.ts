import type { Tarjeta } from '../../core/documento';

export const tarjeta: Tarjeta = {
  nombre: 'gráfica 3D',
  icono: 'fa-solid fa-cube',
  cinta: [
    {
      grupo: 'Insertar',
      orden: 70,
      svg: 'grafica3d',
      label: 'Gráfica 3D',
      title: 'Superficies y curvas en el espacio',
      alias: 'plot3d superficie',
      pequeno: true,
    },
  ],
};
