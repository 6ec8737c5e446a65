import type { AnimLab, ResultadoLab, Ventana } from '../../regions/lab';
import { claveDe } from '../comun';

interface Piezas extends Pick<ResultadoLab, 'resultados' | 'pasos' | 'nota' | 'aviso'>, Omit<AnimLab, 'tf'> {
  vista: Ventana;
  /** What else starts the drawing anew. */
  claveExtra?: string;
}

/** A drawing that is built along an instant from 0 to 1. */
export function empaqueta({
  estaticos,
  moviles,
  lectura,
  t0,
  vista,
  claveExtra = '',
  ...textos
}: Piezas): ResultadoLab {
  return {
    ...textos,
    vista,
    iguales: true,
    claveVista: claveDe(vista, claveExtra),
    anim: { tf: 1, moviles, ...(estaticos && { estaticos }), ...(lectura && { lectura }), ...(t0 && { t0 }) },
  };
}
