import type { Tarjeta } from '../../core/documento';

export const tarjeta: Tarjeta = {
  nombre: 'controles',
  icono: 'fa-solid fa-gauge',
  cinta: [
    {
      grupo: 'Insertar',
      orden: 50,
      svg: 'controles',
      label: 'Controles',
      title: 'Botones, casillas y listas que cambian los valores',
      alias: 'panel interactivo',
      pequeno: true,
    },
  ],
  dice({ titulo, items }) {
    const lista = (Array.isArray(items) ? items : []) as { name?: unknown; name2?: unknown; etiqueta?: unknown }[];
    const textos = lista.flatMap((it) => [it?.name, it?.name2, it?.etiqueta].filter(Boolean).map(String));
    const nombre = String(titulo || 'Controles');
    return [nombre, [nombre, ...textos].join(' ')];
  },
};
