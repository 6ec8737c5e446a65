/*
 * Makes the parts of a circuit that change while it runs: a reading that starts empty, and dots
 * spaced along a path. The dots come back together with their path, so that whoever animates them
 * can ask it for new places.
 */
import type { P2 } from '../../../kits/plano/tipos';
import { SimbolosCircuito } from '../../../math/circuito/simbolos';
import { letrero, puntos } from '../../comun';
import type { Camino, Lectura } from './tipos';

/** A reading, which whoever moves the circuit writes. */
export const lectura = (
  id: string,
  en: P2,
  color: string,
  o: Pick<Lectura, 'size' | 'align' | 'ancho'> = {},
): Lectura => letrero(id, en, '', color, { size: 11, ...o }) as Lectura;

/** The dots of a current on their way. */
export function corriente(
  id: string,
  pts: P2[],
  color: string,
  n: number,
  nombre?: string,
  rama?: Camino['rama'],
): Camino {
  const camino = SimbolosCircuito.recorrido(pts);
  // With n = 6 the dots stand at 0, 1/6 and so on to 5/6; the end itself is left free.
  const lugares = Array.from({ length: n }, (_, k) => camino.en(k / n));
  const o = { radio: 3.5, leyenda: false, encuadrar: false, ...(nombre ? { nombre } : { seleccionable: false }) };
  return { camino, puntos: puntos(id, lugares, color, o) as Camino['puntos'], ...(rama && { rama }) };
}
