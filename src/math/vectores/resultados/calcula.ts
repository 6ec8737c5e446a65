/*
 * Runs one operation of a model by looking up its tipo in a table and merging what that function
 * returns with the id, title and vectors. Whatever the operation throws is caught here and becomes
 * a result with ok: false, so operations can report bad input by throwing Falla.
 */
import { motivoDe } from '../../../kits/comun';
import type { OperacionVector, TipoOperacion } from '../base/modelo';
import { Falla } from './falla';
import { operando, type Vectores } from './lee';
import { type Encargo, type Hecho, TITULO } from './marco';
import { opCambioBase, opEcuacion, opIndependencia } from './operaciones/bases';
import { opComponentes } from './operaciones/componentes';
import { opCruz, opMixto } from './operaciones/cruz';
import { opDistancia, opInterseccion, opPlano, opRecta } from './operaciones/planos';
import { opAngulo, opPunto } from './operaciones/productos';
import { opEscalar, opResta } from './operaciones/resta';
import { opEquilibrante, opSuma } from './operaciones/suma';
import { opUnitario } from './operaciones/unitario';
import type { OpcionesResultados, ResultadoBueno, ResultadoVectores } from './tipos';

/**
 * The mapped type ties each tipo to a function returning the matching Hecho, so a new
 * TipoOperacion does not compile until it has an entry.
 */
const OPERACIONES: { readonly [T in TipoOperacion]: (c: Encargo) => Hecho<T> } = {
  suma: opSuma,
  resta: opResta,
  escalar: opEscalar,
  equilibrante: opEquilibrante,
  componentes: opComponentes,
  punto: opPunto,
  // Shares the calculation of punto; c.o.tipo still says which of the two was asked.
  proyeccion: (c) => ({ ...opPunto(c) }),
  angulo: opAngulo,
  cruz: opCruz,
  mixto: opMixto,
  unitario: opUnitario,
  ecuacion: opEcuacion,
  independencia: opIndependencia,
  cambioBase: opCambioBase,
  recta: opRecta,
  plano: opPlano,
  interseccion: opInterseccion,
  distancia: opDistancia,
};

/** The vectors of an operation, as far as they can be read. */
function vectoresDe({ o, m, op }: Encargo): ResultadoBueno['vectores'] {
  // Arguments that are not the id of a vector in the model are skipped, not reported.
  return o.args.filter((a): a is string => m.vectores.some((v) => v.id === a)).map((id) => operando(id, m, op));
}

/** Computes an operation of a model anew. What cannot be done comes back as a message, never as an exception. */
export function calcula(o: OperacionVector, m: Vectores, op: OpcionesResultados = {}): ResultadoVectores {
  const { id, tipo } = o;
  const comun = { id, titulo: TITULO[tipo] ?? '' };
  try {
    // Object.hasOwn keeps inherited names such as toString from being taken for an operation.
    if (!Object.hasOwn(OPERACIONES, tipo)) throw new Falla(`No conozco la operación «${tipo}».`);
    const c = { o, m, op };
    const hecho = OPERACIONES[tipo](c);
    const vacio = { nombre: '', unidad: '', avisos: [] };
    // The order matters: hecho comes after the empty defaults, so an operation may leave out
    // nombre, unidad or avisos.
    return { ok: true, ...comun, tipo, ...vacio, ...hecho, vectores: vectoresDe(c) } as ResultadoBueno;
  } catch (error) {
    const porque = motivoDe(error);
    const texto = error instanceof Falla ? porque : `La operación falló: ${porque}`;
    return { ok: false, ...comun, tipo, error: texto, geometria: [], pasos: [] };
  }
}

/**
 * Results keep the order of the operations, and one that fails does not stop the rest.
 */
export const todas = (
  m: Vectores & { operaciones: readonly OperacionVector[] },
  op?: OpcionesResultados,
): ResultadoVectores[] => m.operaciones.map((o) => calcula(o, m, op));
