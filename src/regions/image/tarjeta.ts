/*
 * Describes the image region as constant data: its name and icon, its single ribbon entry, and the
 * words that stand for it.
 */
import type { Tarjeta } from '../../core/documento';

export const tarjeta: Tarjeta = {
  nombre: 'imagen',
  icono: 'fa-regular fa-image',
  sinFoco: true,
  cinta: [
    {
      grupo: 'Dibujo y medios',
      orden: 40,
      svg: 'imagen',
      label: 'Imagen',
      title: 'Una imagen guardada en un archivo',
      alias: 'foto fotografía',
      pequeno: true,
    },
  ],
  // A missing, empty or non-string alt falls back to 'imagen'.
  dice: ({ alt }) => (typeof alt === 'string' && alt) || 'imagen',
};
