/*
 * Describes the code cell for the insert ribbon as plain data: its icon, labels, search words and
 * place.
 */
import type { Tarjeta } from '../../core/documento';

export const tarjeta: Tarjeta = {
  nombre: 'código',
  icono: 'fa-solid fa-code',
  cinta: [
    {
      grupo: 'Insertar',
      orden: 80,
      svg: 'codigo',
      label: 'Código',
      title: 'Una celda de Python que lee los valores de la hoja',
      alias: 'python programar script',
      pequeno: true,
    },
  ],
};
