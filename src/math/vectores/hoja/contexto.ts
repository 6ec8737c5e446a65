import type { FilasDeBloques } from '../../../core/ajenos';
import { isUnit } from '../../../core/unidades/registro';
import { con, escalar, type Nombre, plano } from './nombre';
import { define as definicion, elemento } from './piezas';

const EJES = ['x', 'y', 'z'] as const;

const ULTIMO = 60;

/** The names of one attempt at a solution: none is taken twice, and none is a unit. */
export class Contexto {
  readonly definidos: string[] = [];
  /** Of each equation, by its id. */
  readonly coeficientes = new Map<string, string[]>();
  private readonly usados: Set<string>;

  /** `letra` ends every name that is defined. */
  constructor(
    usados: Iterable<string>,
    readonly letra: string,
  ) {
    this.usados = new Set(usados);
  }

  /** The first free form of a name. */
  define(n: Nombre): Nombre {
    let crudo = n;
    for (let k = 2; k <= ULTIMO && this.tomado(con(crudo, this.letra)); k++) crudo = con(n, String(k));
    const hecho = con(crudo, this.letra);
    const llano = plano(hecho);
    this.usados.add(llano);
    this.definidos.push(llano);
    return this.letra ? { ...hecho, crudo } : hecho;
  }

  private tomado(n: Nombre): boolean {
    const llano = plano(n);
    return this.usados.has(llano) || isUnit(llano);
  }

  /** Names for the components of a vector. When one would be a unit, all take capital axes. */
  componentes(v: Nombre, n: number): Nombre[] {
    const { base, sub } = v.crudo ?? v;
    const mayusculas = EJES.some((eje) => isUnit(plano(escalar(base, sub + eje))));
    return EJES.slice(0, n).map((eje) => this.define(escalar(base, sub + (mayusculas ? eje.toUpperCase() : eje))));
  }

  /** The same, with the row that defines them. */
  filaDeComponentes(v: Nombre, n: number, unidad: string): { nombres: Nombre[]; fila: FilasDeBloques[0] } {
    const nombres = this.componentes(v, n);
    return { nombres, fila: nombres.map((c, i) => definicion(c, elemento(v, i + 1), unidad)) };
  }
}
