import type { ModeloCircuito, Pieza } from '../../../math/circuito/comun/tipos';
import { EsquemaCircuito } from '../../../math/circuito/solucion';
import { lectorEn } from '../lectura';
import type { CircuitoRegion } from '../region';
import { valoresDe } from '../valores';
import { escribeEcuaciones } from './ecuaciones';
import { escribeResultados, type Partes, TODO } from './resultados';

/** «1 kΩ» is worth the same as «1000 Ω»; what reads the sheet is followed by the lines too. */
function loQueVale(m: ModeloCircuito): (p: Pieza) => unknown {
  const { valores } = valoresDe(m, lectorEn(null));
  return ({ id, valor }) => {
    const { re, im, papel } = valores[id] ?? {};
    return re === undefined ? valor : [papel, re.toPrecision(12), im?.toPrecision(12)];
  };
}

/** What the lines of a solved circuit hold of it: its values and what is joined, wherever it is drawn. */
export function valoresCopiados(m: ModeloCircuito): unknown {
  const { piezas } = EsquemaCircuito.topologia(m);
  const nodos = [0];
  const nodo = (n = -1): number => (nodos.includes(n) ? nodos.indexOf(n) : nodos.push(n) - 1);
  const { modo, w, convenio } = m.analisis;
  const vale = loQueVale(m);
  // a voltmeter changes nothing of what it measures
  const cuentan = m.piezas.filter((p) => p.tipo !== 'Vm');
  return [
    modo === 'ca' ? [w, convenio] : modo,
    cuentan.map((p) => [p.tipo, vale(p), p.control, nodo(piezas[p.id]?.na), nodo(piezas[p.id]?.nb)]),
  ];
}

export function escribeDeNuevo(r: CircuitoRegion, que: readonly string[], enLugarDe: readonly string[]): unknown {
  const [metodo, balance] = que;
  if (metodo === 'nodos' || metodo === 'mallas') return escribeEcuaciones(r, metodo, balance !== undefined, enLugarDe);
  const partes: Partes = metodo === TODO ? null : Object.fromEntries(que.map((parte) => [parte, true]));
  const elegidas = r.modelo.piezas.flatMap((p) => (que.includes(p.id) ? p.id : []));
  return escribeResultados(r, partes, elegidas, enLugarDe);
}
