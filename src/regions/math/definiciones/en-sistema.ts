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

/** Whether an equation is one of a system that was written below it: it is solved there, and gives no name its value. */
export function estaEnSistema(latex: string, e: Sitio): boolean {
  const sistema = e.doc.regions ? filasDe(e).get(sinBlancos(latex)) : undefined;
  const [suyo, aqui] = [sistema, e.id].map((id) => (id === undefined ? undefined : e.doc.graph.nodes.get(id)?.order));
  return !!suyo && !!aqui && antes(aqui, suyo);
}
