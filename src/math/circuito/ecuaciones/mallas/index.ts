/*
 * Builds the mesh equations of a drawn circuit as linear forms over the unknown mesh currents. The
 * prepared circuit gives the meshes, these give the part voltages, and both feed two kinds of
 * rows: voltage laws around groups of meshes, and one constraint per dependent current source. A
 * failure in any step is returned in place of the system. The rows must match the unknowns in
 * number before the result is put together.
 */
import { describe, nombreDe } from '../../comun/palabras';
import type { ModeloCircuito, Pieza } from '../../comun/tipos';
import { UFmapa } from '../../comun/uniones';
import { eK } from '../expresion';
import { type FormaLineal, LF, lfExpr, lfMas, lfPor } from '../forma-lineal';
import { nombresDe } from '../nombres';
import { porPieza, prepara } from '../prepara';
import { exprDe, filaDe } from '../sistema';
import {
  type CircuitoPreparado,
  type FallaCircuito,
  type Fila,
  falla,
  type OpcionesEcuaciones,
  type Sistema,
} from '../tipos';
import { type Mallas, mallasDelDibujo } from './estados';
import { type TensionesDeMalla, tensionesDeMalla } from './tensiones';

const sinTension = (p: Pieza | null): FallaCircuito =>
  falla(
    p
      ? `La tensión de ${describe(p)} no se puede escribir con las corrientes de malla: depende de sí misma o de otra fuente en serie. Escriba las ecuaciones por nodos, o quite esa dependencia.`
      : 'Las ecuaciones de mallas no se pueden escribir para este circuito. Pruebe con las de nodos.',
    p ? [p.id] : [],
  );

/**
 * The voltage across these kinds does not follow from their own current, so the meshes on their
 * two sides are taken together and the law goes around them.
 */
const FIJAN: ReadonlySet<string> = new Set(['J', 'VCCS', 'CCCS']);
/**
 * J is left out because its current already ties two mesh currents in M.atados; it needs no row of
 * its own.
 */
const dependeCorriente = (P: CircuitoPreparado, { id }: Pieza): boolean =>
  P.comp[id]!.k === 'VCCS' || P.comp[id]!.k === 'CCCS';

/** The voltage law around meshes taken together, in the sense of the first; what runs between two of them cancels. */
function ltk(ms: readonly number[], P: CircuitoPreparado, M: Mallas, V: TensionesDeMalla): FormaLineal | null {
  const { sentido } = M.mallas[ms[0]! - 1]!;
  let suma = LF(M.incognitas.length);
  for (const p of P.piezas) {
    // Mesh numbers start at 1, hence m − 1. A part that runs +1 in one mesh of the group and −1 in
    // another adds up to 0 and drops out.
    const veces = ms.reduce((n, m) => n + (M.mallas[m - 1]!.vuelta.get(p.id) ?? 0), 0);
    if (veces === 0 || FIJAN.has(P.comp[p.id]!.k)) continue;
    const v = V.tension(p);
    if (!v) return null;
    suma = lfMas(suma, v, veces * sentido);
  }
  return suma;
}

/** A part's current minus what a dependent source makes of what it measures. */
function impone(p: Pieza, P: CircuitoPreparado, M: Mallas, V: TensionesDeMalla): FormaLineal | null {
  const { k, control } = P.comp[p.id]!;
  const manda = P.porId[control ?? ''];
  // A VCCS measures a voltage and a CCCS a current. When no controlling part is found, or its
  // voltage cannot be written, the result is null.
  const mide = manda && (k === 'VCCS' ? V.tension(manda) : M.corriente(manda));
  return mide ? lfMas(M.corriente(p), lfPor(mide, eK(p)), -1) : null;
}

/** The voltage law around every mesh with an unknown current, and what each dependent current source says. */
export function mallas(modelo: ModeloCircuito, opc: OpcionesEcuaciones = {}): Sistema | FallaCircuito {
  const P = prepara(modelo, opc);
  if (!P.ok) return P;
  const M = mallasDelDibujo(modelo, P);
  if (!M.ok) return M;
  const { piezas, modo } = P;
  const V = tensionesDeMalla(P, M);
  const nombres = nombresDe(
    'I',
    M.mallas.map((m) => m.rotulo),
  );
  const nombre = (m: number): string => nombres[m - 1]!;

  const { busca, une } = UFmapa<number>([]);
  // Dependent sources join meshes here but not in M.atados, so one group may hold several
  // unknowns.
  for (const p of piezas) if (FIJAN.has(P.comp[p.id]!.k)) une(...M.lados(p));
  const todas = M.mallas.map((_, i) => i + 1);
  const filas: Fila[] = [];
  for (const m of M.incognitas) {
    const juntas = todas.filter((n) => busca(n) === busca(m));
    // A group that reaches the outside gets no voltage law, and any other is written once, by its
    // lowest mesh. With unknowns 1, 2 and 3 and a VCCS between meshes 1 and 2, the laws are {1, 2}
    // and {3}; the VCCS adds the third row.
    if (busca(m) === busca(0) || juntas[0] !== m) continue;
    const ley = ltk(juntas, P, M, V);
    if (!ley) return sinTension(V.culpable());
    const que = juntas.length > 1 ? 'LTK alrededor de las mallas de' : 'LTK en la malla de';
    filas.push(filaDe(ley, 'V', que, juntas.map(nombre)));
  }
  for (const p of piezas) {
    if (!dependeCorriente(P, p)) continue;
    const ley = impone(p, P, M, V);
    if (!ley) return sinTension(V.culpable() ?? p);
    filas.push(filaDe(ley, 'A', `Lo que impone ${p.rotulo || nombreDe(p)}`));
  }
  // A dependent source between meshes that were already joined adds a row without saving a voltage
  // law, so the counts differ.
  if (filas.length !== M.incognitas.length) return sinTension(piezas.find((p) => dependeCorriente(P, p)) ?? null);
  return {
    ok: true,
    metodo: 'mallas',
    modo,
    filas,
    incognitas: M.incognitas.map((m) => ({ nombre: nombre(m) })),
    conocidos: todas.flatMap((m) =>
      M.atados[m]!.grupo === m ? [] : [{ nombre: nombre(m), expr: lfExpr(M.malla(m)) }],
    ),
    piezas: porPieza(piezas, (p) => ({ V: exprDe(V.tension(p)), I: exprDe(M.corriente(p)) })),
  };
}
