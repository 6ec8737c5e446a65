/*
 * Writes Kirchhoff's two laws with the names already on the sheet, one line for each node and one
 * for each loop, so that every sum can be seen to give zero. It reads `obra.escritas` and
 * therefore comes after the results. There, null means that nothing is to be added and the term is
 * skipped, while a missing entry means an unknown term and drops the whole line.
 */
import type { Bloque, FilasDeBloques } from '../../../core/ajenos';
import { type Complejo, modulo } from '../../../core/numerico/complejo';
import { cuadro } from '../../vectores/hoja/piezas';
import { nombresDe } from '../ecuaciones/nombres';
import { unidos } from '../hoja/escribe';
import { tex } from '../hoja/nombre';
import { texto, vale } from '../hoja/piezas';
import { mallasDe } from './lazos';
import type { Obra } from './tipos';

/** Beside the largest voltage or current of a circuit, what rounding leaves of a sum that gives zero. */
const nada = (de: Readonly<Record<string, Complejo>>): number => 1e-9 * Math.max(...Object.values(de).map(modulo));

/** A sum that lacks a term is no law. */
const linea = (
  rotulo: string,
  terminos: readonly (string | null | undefined)[],
  unidad: string,
  de: Readonly<Record<string, Complejo>>,
): Bloque[][] =>
  terminos.length && terminos.every((t) => typeof t === 'string')
    ? [[texto(rotulo), vale(unidos(terminos), `\\,\\mathrm{${unidad}}`, { nada: nada(de) })]]
    : [];

/**
 * Takes the sign of any number, so products of signs can be passed in.
 */
const conSigno = (signo: number, t: string): string => (signo < 0 ? `-${t}` : t);

/** The two laws with the values that were written: every sum is 0. A law that lacks one is left out. */
export function verifica({ modelo, P, res, escritas }: Obra): FilasDeBloques {
  // Node 0 is the ground and is named apart, so node n finds its name at n − 1.
  const nombres = nombresDe(
    'V',
    P.topo.nodos.slice(1).map((n) => n.rotulo),
  );
  const nodos = P.topo.nodos.flatMap(({ n }) => {
    const suyas = P.piezas.filter(({ id }) => {
      const { na, nb } = P.topo.piezas[id]!;
      // A part with both ends on one node would add and subtract the same current. `!== null` lets
      // an absent entry through on purpose, for `linea` to reject.
      return na !== nb && (na === n || nb === n) && escritas.get(id)?.I !== null;
    });
    const terminos = suyas.map(({ id }) => {
      // Currents count from a to b, so one leaves the node at its a end and enters at its b end.
      const I = escritas.get(id)?.I;
      return I && conSigno(P.topo.piezas[id]!.na === n ? 1 : -1, tex(I));
    });
    const donde = n === 0 ? 'la tierra' : nombres[n - 1]!;
    return linea(`LCK en ${donde}:`, terminos, 'A', res.I);
  });
  const { lazos, plano } = mallasDe(modelo, P);
  const mallas = lazos.flatMap((lazo, k) => {
    // Wires drop out here, as they add no voltage to the loop.
    const conTension = lazo.filter(({ id }) => escritas.get(id)?.V !== null);
    const terminos = conTension.map(({ id, signo }) => {
      const V = escritas.get(id)?.V;
      // Two senses multiply: a source crossed from a to b (+1) whose voltage counts from b to a
      // (−1) enters as −E.
      return V && conSigno(signo * V.signo, tex(V.nombre));
    });
    // Only the faces of the drawing have a known clockwise sense; loops from the tree are just
    // numbered.
    const rotulo = plano ? `LTK en la malla ${k + 1} (sentido horario):` : `LTK en el lazo ${k + 1}:`;
    return linea(rotulo, terminos, 'V', res.Vp);
  });
  const dice =
    'La suma de las corrientes que salen de cada nodo y la de las tensiones alrededor de cada malla son cero, salvo el redondeo.';
  return [[cuadro('comprobacion', 'Verificación: leyes de Kirchhoff', dice)], ...nodos, ...mallas];
}
