import type { Meta } from '../../../core/documento/tipos';

export const MARGENES = { arriba: 10, abajo: 14, izq: 12.7, der: 12.7 };

/** A letter page whose side margins leave the width that the examples fill, so that texts and drawings begin together. */
export const pagina = (grid: string, mas: { margenes?: typeof MARGENES; hf?: object } = {}): Meta => ({
  grid,
  page: 'carta',
  zoom: 1,
  pagina: {
    tamano: 'carta',
    orientacion: 'vertical',
    anchoCm: 21.59,
    altoCm: 27.94,
    margenes: MARGENES,
    numeracion: true,
    saltos: true,
    ...mas,
  },
});
