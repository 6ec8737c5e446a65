import { luminancia } from '../../kits/color';
import { LabRegion } from '../../regions/lab';

/** The colours of thermometers and gases; to read in every calculation, since they follow the theme. */
export function colores() {
  const { tok } = LabRegion;
  const papel = tok('--paper', '#FCFCFA');
  return {
    tinta: tok('--ink', '#16202B'),
    tinta3: tok('--ink-3', '#586A7F'),
    suave: tok('--ink-4', '#607185'),
    papel,
    oscuro: (luminancia(papel) ?? 1) < 0.4,
    vidrio: tok('--opt-superficie', '#0284C7'),
    eje: tok('--opt-eje', '#475569'),
    num: tok('--opt-numero', '#3F4E5F'),
    esc: {
      C: tok('--opt-rayo-1', '#E8500A'),
      F: tok('--opt-rayo-2', '#C2185B'),
      K: tok('--opt-rayo-3', '#5B2FC9'),
      R: tok('--opt-rayo-4', '#0F9080'),
      Re: tok('--copper', '#B4611D'),
    },
    ok: tok('--ok', '#1E7F5C'),
    bad: tok('--bad', '#B8322A'),
    copper: tok('--copper', '#B4611D'),
    accent: tok('--accent', '#1F4FB5'),
    objeto: tok('--opt-objeto', '#7A4A12'),
    imagen: tok('--opt-imagen', '#334155'),
  };
}

export type Paleta = ReturnType<typeof colores>;

/** Alcohol dyed red, in any theme. */
export const liquido = (T: Paleta): string => (T.oscuro ? '#FF6B5E' : '#D7261E');
