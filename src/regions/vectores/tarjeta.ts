import type { Tarjeta } from '../../core/documento';

export const tarjeta: Tarjeta = {
  nombre: 'vectores',
  icono: 'fa-solid fa-arrow-trend-up',
  cinta: [
    {
      grupo: 'Dibujo y medios',
      orden: 30,
      svg: 'vectores',
      label: 'Vectores',
      title: 'Escríbelos o dibújalos y muévelos: la hoja los sigue',
      alias:
        'flechas plano espacio 3d fuerzas rumbo desplazamiento mecánica plano inclinado cuerdas poleas tensión palanca equilibrio momentos',
      variantes: [
        { label: 'En el plano (2D)', hint: 'x, y', icon: 'fa-solid fa-arrow-trend-up' },
        { label: 'En el espacio (3D)', hint: 'x, y, z', icon: 'fa-solid fa-cube', nace: { modo: '3d', h: 500 } },
      ],
    },
  ],
  dice({ vectores }) {
    const lista = (Array.isArray(vectores) ? vectores : []) as { nombre?: unknown; valor?: unknown }[];
    const nombres = lista.map((v) => String(v?.nombre ?? '')).filter(Boolean);
    return [nombres.join(', ') || 'vectores', lista.map((v) => `${v?.nombre} ${v?.valor}`).join(' ')];
  },
};
