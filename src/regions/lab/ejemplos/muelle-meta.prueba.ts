import type { MetaLab } from '../tipos';

export const meta = {
  id: 'muelle',
  titulo: 'Masa y muelle',
  desc: 'Un movimiento armónico y su gráfica',
  icono: 'fa-solid fa-wave-square',
  grupo: 'Física',
  pestanas: [
    {
      id: 'libre',
      nombre: 'Sin rozamiento',
      dibujo: 'plano',
      grafica: true,

      vista: { x0: -3, x1: 3, y0: -1, y1: 1 },
      campos: [
        { k: 'A', rot: 'A (m)', def: 2 },
        { k: 'm', rot: 'm (kg)', def: 1 },
        { k: 'k', rot: 'k (N/m)', def: 10 },
      ],
    },
  ],
} as const satisfies MetaLab;
