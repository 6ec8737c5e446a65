import type { ArbolPrograma } from '../programa/tipos';

export interface OpcionesPython {
  /** Test values by parameter, as typed. */
  prueba?: Readonly<Record<string, string>>;
  /** Program functions that stand above the text already. */
  traidas?: ReadonlySet<string>;
  /** Names whose value stands above the text. */
  arriba?: ReadonlySet<string>;
  isFunction?(nombre: string): boolean;
  /** Only definitions. */
  soloDef?: boolean;
}

declare module '../../torv' {
  interface Modulos {
    ProgramaPython: {
      traduce(prog: ArbolPrograma, o?: OpcionesPython): { codigo: string; avisos: string[] };
    };
  }
}
