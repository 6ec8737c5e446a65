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
      alias: 'flechas plano fuerzas rumbo desplazamiento',
    },
  ],
  dice({ vectores }) {
    const lista = (Array.isArray(vectores) ? vectores : []) as { nombre?: unknown; valor?: unknown }[];
    const nombres = lista.map((v) => String(v?.nombre ?? '')).filter(Boolean);
    return [nombres.join(', ') || 'vectores', lista.map((v) => `${v?.nombre} ${v?.valor}`).join(' ')];
  },
};
