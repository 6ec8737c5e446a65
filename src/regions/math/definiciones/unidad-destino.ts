import { isQuantity, type Valor } from '../../../core/evaluador/valores';
import { conModulo } from '../../../core/modulos';
import { Units } from '../../../core/unidades';
import { el } from '../../../kits/dom';
import { TORV } from '../../../torv';
import { botonDeFormula, icono, siCambia } from '../piezas';
import type { MathRegion } from '../region';

export const intenta = <T>(fn: () => T): T | null => {
  try {
    return fn();
  } catch {
    return null;
  }
};

/** What the button says: the current unit and how many there are to choose from. Null where there is no choice. */
function eleccion(v: Valor | undefined): { actual: string; cuantas: number } | null {
  if (!v || !isQuantity(v) || Units.dimIsZero(v.dim)) return null;
  const cuantas = intenta(() => Units.sugerencias(v))?.length ?? 0;
  if (cuantas < 2) return null;
  return { cuantas, actual: intenta(() => Units.format(v, { sig: 3 }).unidad) || 'unidad' };
}

/** The button beside the result that shows it in another unit; only where there is a choice. */
export function creaBotonUnidad(r: MathRegion): (v: Valor | undefined) => void {
  let caja: HTMLElement | null = null;
  const abre = (desde: HTMLElement): void => {
    const v = r.lastResult?.value;
    if (!v || !isQuantity(v)) return;
    const { left, bottom } = desde.getBoundingClientRect();
    conModulo('Remedios', (con) => TORV.App?.menu(con.menuDeUnidades(r, v), left, bottom + 4));
  };
  const pinta = siCambia((de: ReturnType<typeof eleccion>) => {
    caja?.remove();
    caja = null;
    if (!de) return;
    const titulo = `Ver el resultado en otra unidad compatible (${de.cuantas} disponibles)`;
    const contenido = [icono('fa-right-left'), el('span', null, de.actual), icono('fa-caret-down')];
    const boton = botonDeFormula('torv-result-uni', titulo, contenido, abre);
    boton.setAttribute('aria-label', 'Cambiar la unidad del resultado');
    boton.setAttribute('aria-haspopup', 'menu');
    caja = el('span', { class: 'torv-result-mas' }, boton);
    r.body?.append(caja);
  });
  return (v) => pinta(eleccion(v));
}
