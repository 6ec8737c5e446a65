import type { Tarjeta } from '../../core/documento';

const texto = (valor: unknown): string => (typeof valor === 'string' ? valor : '');

export const tarjeta: Tarjeta = {
  nombre: 'gráfico',
  icono: 'fa-solid fa-chart-column',
  sinFoco: true,
  dice({ titulo, rango, tipo }) {
    const nombre = texto(titulo) || `gráfico de ${texto(rango)}`;
    return [nombre, `${nombre} ${texto(tipo)}`];
  },
};
