import type { TipoGrafico } from '../../math/hojacalc/grafico/tipos';

/** Charts that have nothing to show row by row. */
export const SIN_REPRODUCIR: ReadonlySet<TipoGrafico> = new Set(['circular', 'anillo', 'histograma', 'radar', 'caja']);

const MAX_CUADROS = 90;
const DURACION = 3000;
const [MIN_ESPERA, MAX_ESPERA] = [20, 120];

export interface Reproduccion {
  /** So many rows are seen now. */
  readonly hasta: number;
  para(): void;
}

/** Lets the rows of a chart appear as if they were being measured. `pinta` draws them; at the end `acaba` is called. */
export function reproduce(filas: number, pinta: () => void, acaba: () => void): Reproduccion {
  const paso = Math.max(1, Math.ceil(filas / MAX_CUADROS));
  const espera = Math.min(MAX_ESPERA, Math.max(MIN_ESPERA, DURACION / filas));
  let hasta = 0;
  const para = (): void => clearInterval(reloj);
  const reloj = setInterval(() => {
    hasta += paso;
    if (hasta < filas) pinta();
    else {
      para();
      acaba();
    }
  }, espera);
  return {
    get hasta() {
      return hasta;
    },
    para,
  };
}
