import type { Comportamientos } from '../comun/estructura';
import type { Falta, ModoAnalisis, Pieza, Topologia, Valores } from '../comun/tipos';
import type { Expr } from './expresion';

/** Why a circuit has no equations: what is wrong and what to do, and the parts to show. */
export interface FallaCircuito extends Falta {
  ok: false;
}

export interface CircuitoPreparado {
  ok: true;
  topo: Topologia;
  /** Those with both terminals on nodes, in the model's order. */
  piezas: Pieza[];
  /** By part id, as `porId`, without prototype. */
  comp: Comportamientos;
  porId: Readonly<Record<string, Pieza>>;
  avisos: string[];
  modo: ModoAnalisis;
}

export interface OpcionesEcuaciones {
  /** The model's when absent. */
  modo?: ModoAnalisis;
  /** Without them nothing that depends on a value is asked. */
  valores?: Valores;
  /** Node equations join parts in series. */
  serie?: boolean;
}

/** Σ coef·x = rhs. */
export interface Fila {
  /** One for each unknown; null where it is absent. */
  coef: (Expr | null)[];
  rhs: Expr;
  /** The law that it states, and the names of the nodes or meshes where it does: «LCK en», V_1. */
  ley: string;
  donde: string[];
  /** What both sides are measured in. */
  unidad: 'A' | 'V';
}

/** The equations of a circuit by nodes or by meshes: as many as unknowns. */
export interface Sistema {
  ok: true;
  metodo: 'nodos' | 'mallas';
  modo: ModoAnalisis;
  filas: Fila[];
  /** Names as the sheet reads them: V_1. */
  incognitas: { nombre: string }[];
  /** Node voltages and mesh currents that the sources fix. */
  conocidos: { nombre: string; expr: Expr }[];
  /** V(a) − V(b) and the current from a to b, by part id, without prototype; absent where the method cannot write them. */
  piezas: Record<string, { V?: Expr; I?: Expr }>;
}

export const falla = (error: string, donde: readonly string[] = []): FallaCircuito => ({
  ok: false,
  error,
  donde: [...donde],
});
