/** Of the axes x, y and z, on light and on dark paper. */
export const COLORES_EJES = {
  claro: ['#C0392B', '#2E7D4F', '#1F4FB5'],
  oscuro: ['#F08A82', '#7CCB92', '#8DB4FA'],
} as const;
