import type { Posicion } from '../../../core/grafo/tipos';
import { recuerda } from '../../../core/unidades/memo';
import { textoLlano } from '../a-texto';
import { conNombresDeLibro } from '../lecturas/nombres-de-libro';
import { ASIGNA, FUNCION, ORDEN } from './forma';
import { antes, type Sitio } from './sitio';

/** Whether a formula begins as one that says what a name or a function is, with «=» alone. */
const iguala = recuerda(
  (latex: string): boolean => !ORDEN.test(latex) && (ASIGNA.test(conNombresDeLibro(latex)) || FUNCION.test(latex)),
);

/** «h =» asks for a value, and gives none. */
const PREGUNTA = /^[^=]*=\s*$/;

/** Whether a formula may say what a name or a function is, with «=» alone. */
export const daIgual = (latex: string): boolean => !PREGUNTA.test(latex) && iguala(latex);

/** The formulas of each sheet that begin so; on most sheets there are none, and nobody has to look for them. */
const iguales = new WeakMap<object, Map<string, string>>();

/** Keeps in mind what a formula is now. Answers whether other formulas may have something else to say of their data. */
export function apunta(doc: object, id: string, latex: string): boolean {
  let suyas = iguales.get(doc);
  if (!suyas) iguales.set(doc, (suyas = new Map()));
  const antes = suyas.get(id);
  const ahora = iguala(latex) ? latex : undefined;
  if (ahora === undefined) suyas.delete(id);
  else suyas.set(id, ahora);
  return antes !== ahora;
}

/** Whether a formula of this sheet says what a name is with «=» alone. */
export const esIgual = (doc: object, id: string): boolean => iguales.get(doc)?.has(id) ?? false;

/** Where the data of a sheet begin that were written with «=»: null when none are above a formula. */
export function primerIgual({ id, doc }: Sitio): Posicion | null {
  const aqui = id === undefined ? undefined : doc?.graph.nodes.get(id);
  const suyas = doc && iguales.get(doc);
  if (!aqui) return null;
  if (!suyas) return [Number.NEGATIVE_INFINITY, 0];
  let primero: Posicion | null = null;
  for (const [suyo, latex] of suyas) {
    if (PREGUNTA.test(latex)) continue;
    const nodo = doc.graph.nodes.get(suyo);
    if (!nodo) suyas.delete(suyo);
    else if (antes(nodo.order, primero ?? aqui.order)) primero = nodo.order;
  }
  return primero;
}

/** The names that such formulas begin with. */
export const nombresIgualados = (doc: object): Set<string> =>
  new Set([...(iguales.get(doc)?.values() ?? [])].map((latex) => textoLlano(ASIGNA.exec(latex)?.[1] ?? '')));

/** How many values the function f takes whose rule was written with «=» alone; 0 for none. */
export function datosDeIgualada(nombre: string, doc: object): number {
  const reglas = [...(iguales.get(doc)?.values() ?? [])].map((latex) => FUNCION.exec(latex) ?? []);
  const [, , , datos] = reglas.find((regla) => regla[2] === nombre) ?? [];
  return datos?.split(',').length ?? 0;
}
