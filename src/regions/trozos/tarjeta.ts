import type { Tarjeta } from '../../core/documento';

export const tarjeta: Tarjeta = {
  nombre: 'función a trozos',
  icono: 'fa-solid fa-stairs',
  cinta: [
    {
      grupo: 'Bloques',
      orden: 20,
      svg: 'trozos',
      label: 'A trozos',
      title: 'Una función que cambia de fórmula según el tramo',
      alias: 'definida por partes casos',
    },
  ],
  detalle: ({ data }) => `${data.name}(${data.variable})`,
};
