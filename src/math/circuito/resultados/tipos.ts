import type { FilasDeBloques } from '../../../core/ajenos';
import type { Complejo } from '../../../core/numerico/complejo';
import type { CircuitoResuelto, Convenio, Falta, ModeloCircuito, ModoAnalisis, Pieza, Valores } from '../comun/tipos';
import type { Entorno } from '../ecuaciones/evalua';
import type { CircuitoPreparado, Sistema } from '../ecuaciones/tipos';
import type { Contexto } from '../hoja/escribe';
import type { Nombre } from '../hoja/nombre';
import type { Nombres } from '../hoja/nombres';

/** What a written solution is made of, in the order in which it is written. */
export const TITULO_PARTE = {
  impedancias: 'las impedancias de las piezas',
  zeq: 'la impedancia equivalente vista desde la fuente',
  ecuaciones: 'las ecuaciones de nodos o de mallas',
  resultados: 'la tensión, la corriente y la potencia de cada pieza',
  fasores: 'el diagrama fasorial',
  tiempo: 'las gráficas en el tiempo',
  verificacion: 'la comprobación de Kirchhoff',
} as const;
export type ClaveParte = keyof typeof TITULO_PARTE;
export const PARTES = Object.keys(TITULO_PARTE) as ClaveParte[];

export interface OpcionesBloque {
  /** Null: everything. */
  partes: Partial<Record<ClaveParte, boolean>> | null;
  /** By nodes when absent, or by meshes when nodes cannot. */
  metodo?: 'nodos' | 'mallas';
  valores: Valores;
  /** In rad/s; null in direct current. */
  w: number | null;
  /** What the rest of the sheet defines. */
  ocupados?: Iterable<string>;
  /** Parts for the diagrams, besides the sources; the passive ones when none is given. */
  elegidas?: readonly string[];
  modo: ModoAnalisis;
  convenio: Convenio;
}

export type BloqueResuelto =
  { ok: true; filas: FilasDeBloques; nombres: string[]; sufijo: string; avisos: string[] } | ({ ok: false } & Falta);

/** The voltage and the current of a part as the sheet has them. */
export interface Escrita {
  /** `signo` −1 where it counts from b to a, as that of a source. Null for a wire. */
  V?: { nombre: Nombre; signo: 1 | -1 } | null;
  /** Null where no current passes. */
  I?: Nombre | null;
}

/** What everything that is written of a circuit starts from. */
export interface Obra {
  modelo: ModeloCircuito;
  P: CircuitoPreparado;
  eq: Sistema;
  res: CircuitoResuelto;
  ent: Entorno;
  opc: OpcionesBloque;
  ca: boolean;
  N: Nombres;
  cx: Contexto;
  z(p: Pieza): Complejo;
  /** Filled as the results are written. */
  escritas: Map<string, Escrita>;
  avisos: string[];
}
