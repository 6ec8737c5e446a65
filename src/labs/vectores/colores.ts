import { luminancia } from '../../kits/color';
import { COLORES_EJES } from '../../kits/escena3d/ejes/colores';
import { LabRegion } from '../../regions/lab';

/** The colours of the vectors by their roles. To read in every calculation: they follow the theme. */
export function colores() {
  const { tok } = LabRegion;
  const oscuro = (luminancia(tok('--paper', '#fcfcfa')) ?? 1) < 0.4;
  const [x, y, z] = COLORES_EJES[oscuro ? 'oscuro' : 'claro'];
  return {
    a: tok('--accent', '#1f4fb5'),
    b: tok('--copper', '#b4611d'),
    /** The third vector, and the unit vector. */
    c: tok('--torv-serie-5', '#8659d9'),
    /** The result. */
    r: tok('--ok', '#1e7f5c'),
    /** Construction lines; angles; projections. */
    g: tok('--ink-4', '#607185'),
    x: tok('--bad', '#b8322a'),
    p: tok('--torv-serie-8', '#db3e8b'),
    tinta: tok('--ink', '#16202b'),
    ejes: { x, y, z },
  };
}

export type Paleta = ReturnType<typeof colores>;
