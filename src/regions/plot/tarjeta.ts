import type { Tarjeta } from '../../core/documento';
import type { Region } from '../../core/documento/tipos';

export const tarjeta: Tarjeta = {
  nombre: 'gráfica',
  icono: 'fa-solid fa-chart-line',
  frecuente: true,
  cinta: [
    {
      grupo: 'Insertar',
      orden: 30,
      svg: 'grafica',
      label: 'Gráfica',
      title: 'Funciones, puntos y datos en el plano',
      alias: 'curva función plot 2d',
      conElegida: (r) => (r as Region & { dibuja?(): boolean }).dibuja?.() ?? false,
    },
  ],
  dice({ traces, opts }) {
    const lista = (Array.isArray(traces) ? traces : []) as { expr?: unknown; datos?: unknown; label?: unknown }[];
    const textos = lista.map((t) => String(t?.label || t?.expr || t?.datos || '')).filter(Boolean);
    const titulo = String((opts as { titulo?: unknown } | undefined)?.titulo ?? '');
    return [titulo || textos[0] || 'gráfica', [titulo, ...textos].join(' ')];
  },
};
