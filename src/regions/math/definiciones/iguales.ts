import { recuerda } from '../../../core/unidades/memo';
import { textoLlano } from '../a-texto';
import { conNombresDeLibro } from '../lecturas/letras/nombres-de-libro';
import { ASIGNA, FUNCION, ORDEN } from './forma';

/** Whether a formula begins as one that says what a name or a function is, with «=» alone. */
export const iguala = recuerda((latex: string): boolean => {
  // the arrow of W(A → B) = 5 J asks for nothing
  const conNombres = conNombresDeLibro(latex);
  return !ORDEN.test(conNombres) && (ASIGNA.test(conNombres) || FUNCION.test(latex));
});

/** The formulas of each sheet that begin so; on most sheets there are none, and nobody has to look for them. */
export const iguales = new WeakMap<object, Map<string, string>>();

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

/** The names that such formulas begin with. */
export const nombresIgualados = (doc: object): Set<string> =>
  new Set([...(iguales.get(doc)?.values() ?? [])].map((latex) => textoLlano(ASIGNA.exec(latex)?.[1] ?? '')));

/** How many values the function f takes whose rule was written with «=» alone; 0 for none. */
export function datosDeIgualada(nombre: string, doc: object): number {
  const reglas = [...(iguales.get(doc)?.values() ?? [])].map((latex) => FUNCION.exec(latex) ?? []);
  const [, , , datos] = reglas.find((regla) => regla[2] === nombre) ?? [];
  return datos?.split(',').length ?? 0;
}
