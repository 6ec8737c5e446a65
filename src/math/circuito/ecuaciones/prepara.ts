/*
 * Turns a drawn circuit into the checked data that its equations start from, or into one failure
 * with a Spanish message and the parts to show. The checks run from the general to the particular:
 * mode, topology, presence of parts, behaviour of each part, and last the diagnosis of the whole.
 * The first that fails ends the run, so each step can rely on those before it.
 */
import { type Comportamiento, comportamiento, type Reparo } from '../comun/estructura';
import { describe, mayuscula } from '../comun/palabras';
import type { ModeloCircuito, Pieza } from '../comun/tipos';
import { topologia } from '../solucion/topologia';
import { diagnostica } from './diagnostica';
import { type CircuitoPreparado, type FallaCircuito, falla, type OpcionesEcuaciones } from './tipos';

function reparo(p: Pieza, cual: Reparo): FallaCircuito {
  const quien = mayuscula(describe(p));
  const dato = p.tipo === 'L' ? 'la inductancia en henrios' : 'la capacidad en faradios';
  const FRASES: Record<Reparo, string> = {
    alterna: `${quien} es una fuente ALTERNA y el análisis está en continua. Elija «CA» en la barra del circuito (con su ω), o use una pila (fuente de tensión continua).`,
    ohmios: `${quien} está dada por su impedancia en ohmios y el análisis está en continua: en continua no hay reactancias. Dé ${dato}, o cambie el análisis a alterna.`,
    sinEstado: `${quien} no dice si está cerrado o abierto. Elija «cerrado» o «abierto».`,
  };
  return falla(FRASES[cual], [p.id]);
}

/** A record keyed by part id: ids come from files. */
export const porPieza = <T>(piezas: readonly Pieza[], de: (p: Pieza) => T): Record<string, T> =>
  Object.assign(Object.create(null), Object.fromEntries(piezas.map((p) => [p.id, de(p)])));

/** What the equations of a circuit start from, or why it has none. */
export function prepara(modelo: ModeloCircuito, opc: OpcionesEcuaciones = {}): CircuitoPreparado | FallaCircuito {
  const modo = opc.modo ?? modelo.analisis.modo;
  if (modo !== 'cc' && modo !== 'ca') {
    return falla('Falta decir si el análisis es en continua (cc) o en alterna (ca).');
  }
  const topo = topologia(modelo);
  // Only the first topology error is reported, even when there are several.
  const [error] = topo._errores;
  if (error) return falla(error.error, error.donde);
  // Parts without an entry in the topology are dropped here, so a model that has parts can still
  // fail as empty.
  const piezas = modelo.piezas.filter((p) => topo.piezas[p.id]);
  if (piezas.length === 0) return falla('El circuito no tiene ninguna pieza todavía.');
  const todos = porPieza(piezas, (p) => comportamiento(p, opc.valores?.[p.id], modo));
  for (const p of piezas) {
    const suyo = todos[p.id]!;
    if (typeof suyo === 'string') return reparo(p, suyo);
  }
  const comp = todos as Record<string, Comportamiento>;
  return (
    diagnostica(piezas, topo, comp) ?? {
      ok: true,
      topo,
      piezas,
      comp,
      porId: porPieza(piezas, (p) => p),
      avisos: [...topo.avisos],
      modo,
    }
  );
}
