import type { RespuestaSimbolica } from '../../core/ajenos';
import type { RegionFormula } from './tipos';

type Exito = Extract<RespuestaSimbolica, { ok: true }>;

/** The button that draws an answer, where the program has plots and the answer can be drawn. */
export function pintaBotonGrafica(_r: RegionFormula, _s: Exito): HTMLElement | null {
  return null;
}
