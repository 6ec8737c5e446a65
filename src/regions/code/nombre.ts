import type { Documento, Region } from '../../core/documento/tipos';
import { nombreDeHoja } from '../../math/formulas/lectura-llana';

const PROPIO = /^py_\d+$/;

const enUso = (doc: Documento): Set<unknown> =>
  new Set([...doc.regions.values()].flatMap((r) => (r.type === 'code' ? (r as Region & { name?: string }).name : [])));

/** The first of py_1, py_2… that no cell has and the sheet does not define. */
function libre(doc: Documento, usados = enUso(doc)): string {
  for (const d of doc.graph.definitions()) usados.add(d.name);
  let n = 1;
  while (usados.has(`py_${n}`)) n++;
  return `py_${n}`;
}

/** The name under which a new or opened cell publishes: one that formulas can write. A copy gets one of its own. */
export function nombreInicial(doc: Documento, name: unknown, id: string): string {
  const propuesto = typeof name === 'string' && name.trim() !== '' ? name.trim() : id;
  if (!nombreDeHoja(propuesto)) return libre(doc);
  return PROPIO.test(propuesto) && enUso(doc).has(propuesto) ? libre(doc) : propuesto;
}

/** What the user wrote as a name: "mi total" is mi_total; empty gives a free one; null when it cannot be a name. */
export function nombreEscrito(doc: Documento, texto: string): string | null {
  const nombre = texto.trim().replace(/\s+/g, '_');
  if (nombre === '') return libre(doc);
  return nombreDeHoja(nombre) ? nombre : null;
}
