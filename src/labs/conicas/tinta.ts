import { LabRegion } from '../../regions/lab';

/** The colours of a drawing by what they stand for. To read in every calculation: they follow the theme. */
export const tinta = () => {
  const { tok } = LabRegion;
  return {
    curva: tok('--accent', '#1F4FB5'),
    foco: tok('--bad', '#B8322A'),
    dir: tok('--copper', '#B4611D'),
    asi: tok('--ink-4', '#607185'),
    eje: tok('--ink-4', '#607185'),
    vert: tok('--ok', '#1E7F5C'),
    tinta: tok('--ink', '#16202B'),
    rueda: tok('--warn', '#B4611D'),
    traza: tok('--accent', '#1F4FB5'),
  };
};

export type Tinta = ReturnType<typeof tinta>;

/** Of what only helps to see the rest. */
export const ANDAMIO = { leyenda: false, encuadrar: false, seleccionable: false } as const;
