import type { Caracter, Nivel } from './arbol';

/** A character that was written, and where in the formula it stands. */
export interface GlifoEcuacion {
  c: string;
  nivel: Nivel;
  rol: '' | 'num' | 'den';
  indice: '' | 'arriba' | 'abajo';
  adornada: boolean;
  /** Belongs to a pair that encloses, or to an operator with limits. */
  valla: boolean;
  grande: boolean;
}

/** One equation on its way. */
export interface Escrito {
  problemas: string[];
  glifos: GlifoEcuacion[];
  rol: GlifoEcuacion['rol'];
  indice: GlifoEcuacion['indice'];
}

/** Notes a character that goes into the formula. */
export function anota(e: Escrito, c: string, n: Caracter, mas: Partial<GlifoEcuacion> = {}): void {
  const { rol, indice } = e;
  e.glifos.push({
    c,
    nivel: n.nivel,
    rol,
    indice,
    adornada: n.adornos.length > 0,
    valla: false,
    grande: false,
    ...mas,
  });
}
