import type { ModeloCircuito } from '../../../math/circuito/comun/tipos';
import { EsquemaCircuito } from '../../../math/circuito/solucion';
import type { CircuitoRegion } from '../region';
import { escribeEcuaciones } from './ecuaciones';
import { escribeResultados, type Partes, TODO } from './resultados';

/** What the lines of a solved circuit hold of it: its values and what is joined, wherever it is drawn. */
export function valoresCopiados(m: ModeloCircuito): unknown {
  const { piezas } = EsquemaCircuito.topologia(m);
  const nodos = [0];
  const nodo = (n = -1): number => (nodos.includes(n) ? nodos.indexOf(n) : nodos.push(n) - 1);
  const { modo, w, convenio } = m.analisis;
  return [
    modo === 'ca' ? [w, convenio] : modo,
    m.piezas.map(({ id, tipo, valor, control }) => [tipo, valor, control, nodo(piezas[id]?.na), nodo(piezas[id]?.nb)]),
  ];
}

export function escribeDeNuevo(r: CircuitoRegion, que: readonly string[], enLugarDe: readonly string[]): unknown {
  const [metodo, balance] = que;
  if (metodo === 'nodos' || metodo === 'mallas') return escribeEcuaciones(r, metodo, balance !== undefined, enLugarDe);
  const partes: Partes = metodo === TODO ? null : Object.fromEntries(que.map((parte) => [parte, true]));
  const elegidas = r.modelo.piezas.flatMap((p) => (que.includes(p.id) ? p.id : []));
  return escribeResultados(r, partes, elegidas, enLugarDe);
}
