import { colores } from '../comun';

/** The colours of a drawing by what they stand for. To read in every calculation: they follow the theme. */
export const tinta = () => {
  const { a, b, c, d, s, w, tinta } = colores();
  return { curva: a, traza: a, foco: d, dir: b, asi: s, eje: s, vert: c, rueda: w, tinta };
};

export type Tinta = ReturnType<typeof tinta>;

/** Of what only helps to see the rest. */
export const ANDAMIO = { leyenda: false, encuadrar: false, seleccionable: false } as const;
