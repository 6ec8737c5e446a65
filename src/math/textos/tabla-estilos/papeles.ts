import type { Mapa } from '../tabla-rejilla';
import { OPCIONES, type Opciones, type Papel } from './listas';

const CLASES: ReadonlySet<string> = new Set(OPCIONES.map(({ papel }) => `torv-cell-${papel}`));

export const esPapel = (clase: string): boolean => CLASES.has(clase);

/**
 * The roles of each cell. Bands begin with the first row of the body and pass over the totals; a merged cell takes those
 * of its first slot, and the last row or column also when it only reaches there.
 */
export function roles(m: Mapa, ops: Readonly<Opciones>, cabecera: number): Papel[][] {
  const ultima = m.filas - 1;
  return m.celdas.map(({ f, c, cs, rs }) => {
    const titulo = f < cabecera;
    const total = !titulo && f + rs - 1 >= ultima;
    const tiene: Record<Papel, boolean> = {
      rcab: titulo,
      rtot: total,
      rpcol: c === 0,
      rucol: c + cs >= m.cols,
      rbfil: !titulo && !(total && ops.tot) && (f - cabecera) % 2 === 0,
      rbcol: !titulo && !(total && ops.tot) && c % 2 === 0,
    };
    return OPCIONES.filter(({ id, papel }) => ops[id] && tiene[papel]).map(({ papel }) => papel);
  });
}
