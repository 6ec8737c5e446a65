import type { Sentencia } from './tipos';

const medidas = new WeakMap<Sentencia, Sentencia>();

/**
 * «20 N + 5 N» below a variable N, typed with blanks: the same line with its letters as units. It counts where it makes
 * sense, and the statement itself everywhere else.
 */
export function anotaMedida(s: Sentencia, conUnidades: Sentencia): void {
  medidas.set(s, conUnidades);
}

export const comoMedida = (s: Sentencia): Sentencia | undefined => medidas.get(s);
