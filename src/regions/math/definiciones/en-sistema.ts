import { isBool, isQuantity } from '../../../core/evaluador/valores';
import type { EstadoFormula } from '../vista';
import { sinFlecha } from './forma';
import { hallazgoDe } from './hallazgo';
import { antes, formulaDe, type Sitio } from './sitio';

interface Filas {
  cambios: number;
  /** The last system that each equation stands in. */
  de: ReadonlyMap<string, string>;
}

const sabidas = new WeakMap<object, Filas>();

const sinBlancos = (latex: string): string => latex.replace(/\s+/g, '');

function filasDe(e: Sitio): Filas['de'] {
  const { graph } = e.doc;
  const sabida = sabidas.get(graph);
  if (sabida?.cambios === graph.cambios) return sabida.de;
  const de = new Map<string, string>();
  for (const id of graph.nodes.keys()) {
    const [, filas] = /^\s*\\begin\{cases\}(.*?)\\end\{cases\}/s.exec(formulaDe(id, e) ?? '') ?? [];
    for (const fila of filas?.split('\\\\') ?? []) de.set(sinBlancos(fila), id);
  }
  sabidas.set(graph, { cambios: graph.cambios, de });
  return de;
}

/** The system below an equation in which that is solved. */
function suSistema(latex: string, e: Sitio): string | null {
  const sistema = e.doc.regions ? filasDe(e).get(sinBlancos(sinFlecha(latex))) : undefined;
  const [suyo, aqui] = [sistema, e.id].map((id) => (id === undefined ? undefined : e.doc.graph.nodes.get(id)?.order));
  return suyo && aqui && antes(aqui, suyo) ? sistema! : null;
}

/** Whether an equation is one of a system that was written below it: it is solved there, and gives no name its value. */
export const estaEnSistema = (latex: string, e: Sitio): boolean => suSistema(latex, e) !== null;

type Resuelta = Pick<EstadoFormula, '_symbolic' | 'lastResult'>;

/**
 * Whether that system answers in the place of an equation: with the y of an older exercise x + y = 10 would give another x, ask
 * for one or be false.
 */
export function contestaSuSistema(e: Sitio & Resuelta & { latex: string }): boolean {
  const { _symbolic: s, lastResult } = e;
  if (!lastResult?.needsSymbolic) return isBool(lastResult?.value) && estaEnSistema(e.latex, e);
  const sistema = s && !s.pending ? suSistema(e.latex, e) : null;
  if (!s || s.pending || sistema === null) return false;
  if (!s.ok) return s.motivo?.clase === 'que-letra';
  const [suya, deAqui] = [e.doc.regions!.get(sistema) as Partial<Resuelta>, e].map(
    (f) => hallazgoDe(f)?.soluciones?.[0],
  );
  return Object.entries(deAqui ?? {}).some(([nombre, v]) => {
    const otro = suya?.[nombre];
    return isQuantity(v) && isQuantity(otro) && Math.abs(v.si - otro.si) > 1e-6 * Math.abs(otro.si);
  });
}
