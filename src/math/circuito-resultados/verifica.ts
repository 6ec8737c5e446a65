/*
 * Writes a closing check of Kirchhoff's laws out of the names that earlier rows gave to currents
 * and voltages. For each node it gathers the parts that touch it, and for each loop the parts
 * along it, orders them by the size of the solved values, puts a sign before each name and lets
 * linea turn them into a row. The solved numbers decide only the order; the sums themselves are
 * made of written names.
 */
import type { Bloque, FilasDeBloques } from '../../core/ajenos';
import { type Complejo, modulo } from '../../core/numerico/complejo';
import { unidos } from '../circuito-hoja/escribe';
import { tex } from '../circuito-hoja/nombre';
import { texto, vale } from '../circuito-hoja/piezas';
import { nombresDe } from '../ecuaciones-circuito/nombres';
import { cuadro } from '../vectores-hoja/piezas';
import { mallasDe } from './lazos';
import type { Obra } from './tipos';

/** A sum that lacks a term is no law. */
const linea = (rotulo: string, terminos: readonly (string | null | undefined)[], unidad: string): Bloque[][] =>
  terminos.length && terminos.every((t) => typeof t === 'string')
    ? [[texto(rotulo), vale(unidos(terminos), `\\,\\mathrm{${unidad}}`)]]
    : [];

const conSigno = (signo: number, t: string): string => (signo < 0 ? `-${t}` : t);

/**
 * The largest term comes last: it takes away all the others at once, and what rounding leaves is nothing beside it.
 */
const porTalla = (ids: readonly string[], de: Readonly<Record<string, Complejo>>): string[] =>
  ids.toSorted((a, b) => modulo(de[a]!) - modulo(de[b]!));

/** The two laws with the values that were written: every sum is 0. A law that lacks one is left out. */
export function verifica({ modelo, P, res, escritas }: Obra): FilasDeBloques {
  // The ground is taken off the front, so the name of node n stands at n - 1.
  const nombres = nombresDe(
    'V',
    P.topo.nodos.slice(1).map((n) => n.rotulo),
  );
  // A part with both ends on one node adds nothing to its sum. A current written as null is left
  // out of the law, while an undefined one stays, and linea then drops the whole law.
  const nodos = P.topo.nodos.flatMap(({ n }) => {
    const suyas = P.piezas.filter(({ id }) => {
      const { na, nb } = P.topo.piezas[id]!;
      return na !== nb && (na === n || nb === n) && escritas.get(id)?.I !== null;
    });
    const ids = suyas.map((p) => p.id);
    const terminos = porTalla(ids, res.I).map((id) => {
      const I = escritas.get(id)?.I;
      return I && conSigno(P.topo.piezas[id]!.na === n ? 1 : -1, tex(I));
    });
    const donde = n === 0 ? 'la tierra' : nombres[n - 1]!;
    return linea(`LCK en ${donde}:`, terminos, 'A');
  });
  const { lazos, plano } = mallasDe(modelo, P);
  const mallas = lazos.flatMap((lazo, k) => {
    const signos = new Map(lazo.map(({ id, signo }) => [id, signo]));
    const ids = [...signos.keys()].filter((id) => escritas.get(id)?.V !== null);
    const terminos = porTalla(ids, res.Vp).map((id) => {
      const V = escritas.get(id)?.V;
      // Two signs multiply: a part crossed backwards (-1) whose name was also written reversed
      // (-1) enters with a plus.
      return V && conSigno(signos.get(id)! * V.signo, tex(V.nombre));
    });
    const rotulo = plano ? `LTK en la malla ${k + 1} (sentido horario):` : `LTK en el lazo ${k + 1}:`;
    return linea(rotulo, terminos, 'V');
  });
  const dice =
    'La suma de las corrientes que salen de cada nodo y la de las tensiones alrededor de cada malla son cero, salvo el redondeo.';
  return [[cuadro('comprobacion', 'Verificación: leyes de Kirchhoff', dice)], ...nodos, ...mallas];
}
