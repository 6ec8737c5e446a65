import { llano } from '../../core/comun/llano';
import type { Tarjeta } from '../../core/documento';

export const tarjeta: Tarjeta = {
  nombre: 'fórmula',
  icono: 'fa-solid fa-square-root-variable',
  cinta: [
    {
      grupo: 'Insertar',
      orden: 10,
      svg: 'matematica',
      label: 'Fórmula',
      title: 'Una fórmula que se calcula sola. También basta con pulsar en la hoja y escribir',
      alias: 'matemática ecuación expresión cálculo',
    },
  ],
  detalle: (r) =>
    String(r.data.latex ?? '')
      .replace(/\\(?:[a-z]+|[,;:! ])|[{}\\]/gi, '')
      .trim()
      .slice(0, 24),
  dice: ({ latex }) => llano(latex),
};
