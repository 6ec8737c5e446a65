import type { MetaLab } from '../tipos';

export const meta = {
  id: 'tiro',
  titulo: 'Tiro',
  desc: 'Una piedra que se lanza',
  icono: 'fa-solid fa-meteor',
  grupo: 'Física',
  pestanas: [
    {
      id: 'vertical',
      nombre: 'Hacia arriba',
      dibujo: 'plano',
      campos: [{ k: 'v', rot: 'v (m/s)', def: 10 }],
    },
    {
      id: 'oblicuo',
      nombre: 'En ángulo',
      dibujo: 'plano',
      campos: [
        { k: 'v', rot: 'v (m/s)', def: 10 },
        { k: 'angulo', rot: 'θ (°)', def: 45 },
      ],
    },
  ],
} as const satisfies MetaLab;
