import type { FilasDeBloques } from '../../../core/ajenos';
import { evaluate } from '../../../core/evaluador/despacho';
import { isComplex, isQuantity } from '../../../core/evaluador/valores';
import { motivoDe } from '../../../kits/comun';
import type { ModeloCircuito } from '../../../math/circuito/comun/tipos';
import { EcuacionesCircuito } from '../../../math/circuito/ecuaciones';
import { CircuitoHoja } from '../../../math/circuito/hoja';
import { CircuitoResultados, type ClaveParte } from '../../../math/circuito/resultados';
import { VectoresFisicaHoja } from '../../../math/fisica/fuerzas-hoja';
import { Vectores } from '../../../math/vectores/base';
import type { Modelo } from '../../../math/vectores/base/modelo';
import { VectoresHoja } from '../../../math/vectores/hoja';
import { expresion, lectorEn } from '../../../regions/circuito/lectura';
import { valoresDe } from '../../../regions/circuito/valores';

/** What a region's own button writes below it: rows, and the names that they define. */
export type Solucion = { filas: FilasDeBloques; definidos: readonly string[] } | { error: string };

/** The angular frequency of a circuit without a sheet; null in direct current. */
function omegaDe({ analisis }: ModeloCircuito): number | null {
  if (analisis.modo !== 'ca') return null;
  const v = evaluate(expresion(analisis.w, {}), null, {});
  if (isQuantity(v)) return v.si;
  return isComplex(v) ? v.re : null;
}

export interface PideCircuito {
  partes?: Partial<Record<ClaveParte, boolean>> | null;
  metodo?: 'nodos' | 'mallas';
  elegidas?: readonly string[];
  /** The node or mesh equations alone, with the balance of powers. */
  ecuaciones?: 'nodos' | 'mallas';
}

function circuito(m: ModeloCircuito, pide: PideCircuito, ocupados: ReadonlySet<string>): Solucion {
  const { valores } = valoresDe(m, lectorEn(null, {}));
  const { modo, convenio, serie } = m.analisis;
  const w = omegaDe(m);
  if (pide.ecuaciones) {
    const eq = EcuacionesCircuito[pide.ecuaciones](m, { modo, valores, serie });
    if (!eq.ok) return { error: eq.error };
    const escrito = CircuitoHoja[pide.ecuaciones](m, eq, { modo, w, valores, ocupados, conBalance: true });
    return escrito.ok ? { filas: escrito.filas, definidos: [] } : escrito;
  }
  const { partes = null, metodo, elegidas = [] } = pide;
  const bloque = CircuitoResultados.bloque(m, { partes, metodo, elegidas, valores, w, ocupados, modo, convenio });
  return bloque.ok ? { filas: bloque.filas, definidos: bloque.nombres } : bloque;
}

/** What the texts of a model's vectors say, in SI units; those that read the sheet are left out. */
function valoresVectores(m: Pick<Modelo, 'modo' | 'vectores'>) {
  const leidos = m.vectores.flatMap((v) => {
    const r = Vectores.lee(v.valor);
    if (!r.ok) return [];
    const comps = m.modo === '3d' ? [0, 1, 2].map((i) => r.comps[i] ?? 0) : r.comps;
    return [[v.id, { comps, unidad: r.unidad, legible: r.legible }] as const];
  });
  return Object.fromEntries(leidos);
}

export interface PideVectores {
  /** Ids of operations; all when absent. */
  ops?: readonly string[];
  /** The physics problem instead of the operations. */
  fisica?: boolean;
}

function vectores(m: Modelo, { ops, fisica }: PideVectores, ocupados: ReadonlySet<string>): Solucion {
  const valores = valoresVectores(m);
  const bloque = fisica
    ? VectoresFisicaHoja.bloque(m, { valores, ocupados })
    : VectoresHoja.bloque(m, { valores, ocupados, ...(ops && { ops }) });
  return bloque.ok ? bloque : { error: bloque.error };
}

function intenta(hace: () => Solucion): Solucion {
  try {
    return hace();
  } catch (error) {
    return { error: motivoDe(error) };
  }
}

export const resuelveCircuito = (m: ModeloCircuito, pide: PideCircuito, ocupados: ReadonlySet<string>): Solucion =>
  intenta(() => circuito(m, pide, ocupados));

export const resuelveVectores = (m: Modelo, pide: PideVectores, ocupados: ReadonlySet<string>): Solucion =>
  intenta(() => vectores(m, pide, ocupados));
