import { PROGRAMAS, type ProgramaGuardado } from '../../../datos/programas';
import { registra } from '../../../torv';
import { programaDe } from '../bloques/texto';
import type { ArbolPrograma } from '../bloques/tipos';

/** A program ready to use, with the values it is tried with. */
export interface EjemploPrograma extends ProgramaGuardado {
  area: string;
  /** Built when somebody first asks for it, and shared: take a copy. */
  readonly prog: ArbolPrograma;
}

function ejemplo(guardado: ProgramaGuardado, area: string): EjemploPrograma {
  let prog: ArbolPrograma | null = null;
  return {
    ...guardado,
    area,
    get prog() {
      return (prog ??= programaDe({ ...guardado, doc: guardado.params || guardado.funcion ? guardado.d : '' }));
    },
  };
}

const todos = Object.entries(PROGRAMAS).flatMap(([area, lista]) => lista.map((g) => ejemplo(g, area)));

export const ProgramaEjemplos: readonly EjemploPrograma[] & { AREAS: readonly string[] } = Object.assign(todos, {
  AREAS: Object.keys(PROGRAMAS),
});

declare module '../../../torv' {
  interface Modulos {
    ProgramaEjemplos: typeof ProgramaEjemplos;
  }
}
registra('ProgramaEjemplos', ProgramaEjemplos);
