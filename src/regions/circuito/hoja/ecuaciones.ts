import { pide } from '../../../torv';
import { ponCopia } from '../../base/copias';
import { avisa } from '../avisa';
import type { CircuitoRegion } from '../region';
import { prepara, senala } from './prepara';

/** Writes the node or mesh equations below the circuit, as formulas that calculate. */
export async function escribeEcuaciones(
  r: CircuitoRegion,
  metodo: 'nodos' | 'mallas',
  conBalance: boolean,
  enLugarDe?: readonly string[],
): Promise<void> {
  const [ecuaciones, hoja] = [await pide('EcuacionesCircuito'), await pide('CircuitoHoja')];
  const listo = prepara(r, enLugarDe);
  if (!listo) return;
  const { modelo, evaluado } = r;
  const { modo, serie } = modelo.analisis;
  const eq = ecuaciones[metodo](modelo, { modo, valores: evaluado.valores, serie });
  if (!eq.ok) {
    avisa(eq.error);
    senala(r, eq.donde);
    return;
  }
  const escrito = hoja[metodo](modelo, eq, { ...listo, modo, conBalance, valores: evaluado.valores });
  if (!escrito.ok) {
    avisa(escrito.error);
    return;
  }
  const que = conBalance ? [metodo, 'balance'] : [metodo];
  ponCopia(r, que, escrito.filas, `Ecuaciones de ${metodo}`, enLugarDe);
  const letra = escrito.sufijo ? ` (con la letra «${escrito.sufijo}» en los nombres: la hoja ya usaba algunos)` : '';
  if (!enLugarDe) avisa(`Escritas debajo del circuito${letra}. Ctrl+Z las quita.`, 'ok');
}
