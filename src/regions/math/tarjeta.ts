import { llano } from '../../core/comun/llano';
import type { Tarjeta } from '../../core/documento';
import { formulaEscrita } from '../../math/formulas/texto-llano/escrita';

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
  detalle: ({ data }) => formulaEscrita(String(data.latex ?? '')).slice(0, 24),
  dice: ({ latex }) => llano(latex),
};
