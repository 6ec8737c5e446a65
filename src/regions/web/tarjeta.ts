/*
 * A data record describing the embedded-page region: its names, icon, ribbon button and short
 * wording.
 */
import type { Tarjeta } from '../../core/documento';

export const tarjeta: Tarjeta = {
  nombre: 'página web',
  icono: 'fa-solid fa-globe',
  cinta: [
    {
      grupo: 'Dibujo y medios',
      orden: 50,
      svg: 'web',
      label: 'Web',
      title: 'Una página, un vídeo o una simulación dentro de la hoja',
      alias: 'vídeo youtube enlace',
      pequeno: true,
    },
  ],
  // An empty title falls through to the address.
  dice: ({ titulo, url }) => String(titulo || url || 'página web'),
};
