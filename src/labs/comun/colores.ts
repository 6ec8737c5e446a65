import { LabRegion } from '../../regions/lab';

/** The colours of drawings by their usual roles. To read in every calculation: they follow the theme. */
export const colores = () => {
  const { tok } = LabRegion;
  return {
    /** What is studied; what goes with it; what is right; what stands out or is wrong. */
    a: tok('--accent', '#1f4fb5'),
    b: tok('--copper', '#b4611d'),
    c: tok('--ok', '#1e7f5c'),
    d: tok('--bad', '#b8322a'),
    /** Auxiliary lines, and ink. */
    s: tok('--ink-4', '#607185'),
    tinta: tok('--ink', '#16202b'),
    w: tok('--warn', '#b4611d'),
  };
};

export type Colores = ReturnType<typeof colores>;
