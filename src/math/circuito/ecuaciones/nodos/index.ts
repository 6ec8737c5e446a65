/*
 * Builds the node equations of a circuit as linear forms over the unknown node voltages. Voltages
 * are set up first, since the currents are written over them; current laws around groups of nodes
 * and one constraint per dependent voltage source then make the rows. Joining parts in series,
 * when asked for, takes nodes away before the unknowns are counted. The rows must match the
 * unknowns in number, or a failure is returned.
 */
import { describe, mayuscula, nombreDe } from '../../comun/palabras';
import type { ModeloCircuito, Pieza } from '../../comun/tipos';
import { eK } from '../expresion';
import { type FormaLineal, lfExpr, lfMas, lfPor, lfVeces } from '../forma-lineal';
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
import { type Corrientes, corrientesDe } from './corrientes';
import { ramasEnSerie } from './series';
import { type Tensiones, tensionesDeNodo } from './tensiones';

const sinCorriente = (p: Pieza | null): FallaCircuito =>
  falla(
    p
      ? `La corriente de ${describe(p)} no se puede escribir con las tensiones de los nodos: depende de sí misma o de otra fuente en paralelo. Escriba las ecuaciones por mallas, o quite esa dependencia.`
      : 'Las ecuaciones de nodos no se pueden escribir para este circuito. Pruebe con las de mallas.',
    p ? [p.id] : [],
  );

/** V(b) − V(a) minus what a dependent source makes of what it measures; null when that cannot be written. */
function impone(p: Pieza, P: CircuitoPreparado, V: Tensiones, I: Corrientes): FormaLineal | null {
  const { k, control } = P.comp[p.id]!;
  const manda = P.porId[control ?? ''];
  const mide = manda && (k === 'VCVS' ? I.tension(manda) : I.corriente(manda));
  // Vp is V(a) − V(b), so the product is added and the sum negated. With Vp = −6, a gain of 2 and
  // a measured 3, this gives −(−6 + 6) = 0.
  return mide ? lfVeces(lfMas(V.Vp(p), lfPor(mide, eK(p))), -1) : null;
}

/** The current law at every node with an unknown voltage, and what each dependent voltage source says. */
export function nodos(modelo: ModeloCircuito, opc: OpcionesEcuaciones = {}): Sistema | FallaCircuito {
  const P = prepara(modelo, opc);
  if (!P.ok) return P;
  const { piezas, comp, topo, modo } = P;
  // This needs given values: without them the admittance stays a symbol. A missing im counts as 0.
  const nula = piezas.find(({ id }) => comp[id]!.k === 'Y' && opc.valores?.[id]?.re === 0 && !opc.valores[id]!.im);
  if (nula) {
    return falla(
      `${mayuscula(describe(nula))} vale 0 Ω y no tiene admitancia 1/Z: por nodos no se puede escribir. Escriba las ecuaciones por mallas.`,
      [nula.id],
    );
  }
  const { ramas, internos } = opc.serie ? ramasEnSerie(P) : { ramas: [], internos: new Set<number>() };
  const V = tensionesDeNodo(P, internos);
  const I = corrientesDe(P, ramas, V);
  const nombres = nombresDe(
    'V',
    topo.nodos.slice(1).map((nodo) => nodo.rotulo),
  );
  // The ground has no name in the list, so node n sits at n − 1.
  const nombre = (n: number): string => nombres[n - 1]!;

  const filas: Fila[] = [];
  // Nodes joined to the ground start as seen and get no current law. With unknowns 1, 2 and 3 and
  // a VCVS from ground to node 1, the laws are at 2 and 3, and the VCVS gives the third row.
  const vistos = new Set(I.unidos(0));
  for (const n of V.incognitas) {
    if (vistos.has(n)) continue;
    // Dependent voltage sources join nodes too, which keeps their currents inside the group and
    // out of its law.
    const juntos = I.unidos(n);
    for (const m of juntos) vistos.add(m);
    const suma = I.saliente(juntos);
    if (!suma) return sinCorriente(I.culpable());
    // The default sort compares as text and would put node 10 before node 2.
    const donde = [...juntos].sort((a, b) => a - b).map(nombre);
    filas.push(filaDe(suma, 'A', juntos.size > 1 ? 'LCK alrededor de' : 'LCK en', donde));
  }
  for (const p of piezas) {
    if (comp[p.id]!.k !== 'VCVS' && comp[p.id]!.k !== 'CCVS') continue;
    const ley = impone(p, P, V, I);
    if (!ley) return sinCorriente(I.culpable() ?? p);
    filas.push(filaDe(ley, 'V', `Lo que impone ${p.rotulo || nombreDe(p)}`));
  }
  // A dependent source between nodes that were already joined adds a row without saving a current
  // law.
  if (filas.length !== V.incognitas.length) {
    return sinCorriente(piezas.find((p) => comp[p.id]!.k === 'VCVS' || comp[p.id]!.k === 'CCVS') ?? null);
  }
  // A node taken away by a series branch leads its own group and is not an unknown, so it appears
  // in neither list and Vr is not called for it.
  return {
    ok: true,
    metodo: 'nodos',
    modo,
    filas,
    incognitas: V.incognitas.map((n) => ({ nombre: nombre(n) })),
    conocidos: V.atados.flatMap(({ grupo }, n) =>
      n > 0 && (grupo === 0 || grupo !== n) ? [{ nombre: nombre(n), expr: lfExpr(V.Vr(n)) }] : [],
    ),
    piezas: porPieza(piezas, (p) => ({ V: exprDe(I.tension(p)), I: exprDe(I.corriente(p)) })),
  };
}
