import type { Estilo } from '../../../core/documento/tipos';
import { resuelve } from './resuelve';

const CLAVES = ['borde', 'bordeAncho', 'bordeEstilo', 'radio', 'fondo', 'aire'] as const;

/** A plain frame in the colours of a box, for versions of the program that know no boxes. */
export function compat(v: unknown): Estilo {
  const r = resuelve(v);
  const entero = r.lado === 'todo';
  return {
    borde: r.marco,
    // a thick side bar would be a thick frame there
    bordeAncho: entero ? Math.min(12, Math.max(1, Math.round(r.grosor))) : 2,
    bordeEstilo: r.linea === 'double' && (!entero || r.grosor < 3) ? 'solid' : r.linea,
    radio: Math.min(48, Math.round(r.radio)),
    fondo: r.fondo,
    aire: 10,
  };
}

/** A region's look without that frame. */
export function sinCompat(estilo: Estilo): Estilo {
  const resto = { ...estilo };
  for (const clave of CLAVES) delete resto[clave];
  return resto;
}
