import { conNombresDeLibro } from '../lecturas/letras/nombres-de-libro';
import type { EstadoFormula } from '../vista';
import { ASIGNA, FUNCION } from './forma';
import { esLeyConValores } from './ley';

/** «v = d/t =» and «v := d/t» as they begin: the v. */
function nombreAlFrente(latex: string): string | null {
  const conIgual = conNombresDeLibro(latex.replace(/\\coloneqq?(?![a-zA-Z])\s*/, '='));
  return FUNCION.exec(conIgual)?.[2] ?? ASIGNA.exec(conIgual)?.[1] ?? null;
}

/** By sheet, the formulas that have failed and were meant to give a name its value, with that name. */
const fallidas = new WeakMap<object, Map<string, string>>();

/** Those that have failed, in no order. */
export const fallidasDe = (doc: object): ReadonlyMap<string, string> | undefined => fallidas.get(doc);

function falla({ id, doc, latex, frase, editing, parseError, parseMotivo, lastResult: r }: EstadoFormula): boolean {
  // who is still writing it has not failed, and «m = masa» explains a letter
  if (editing || frase) return false;
  if (parseError) return parseMotivo?.clase !== 'solo-escritura';
  // those below a definition hear of its error
  return !!r?.error && !doc.graph.nodes.get(id)?.writes && !esLeyConValores(latex, r.motivo);
}

/** Keeps in mind whether a formula has failed. Answers whether those below may have something else to say of that. */
export function apuntaFallida(e: EstadoFormula, sigue = true): boolean {
  const suyas = fallidas.get(e.doc) ?? new Map<string, string>();
  fallidas.set(e.doc, suyas);
  const antes = suyas.get(e.id);
  const ahora = (sigue && falla(e) && nombreAlFrente(e.latex)) || undefined;
  if (ahora === undefined) suyas.delete(e.id);
  else suyas.set(e.id, ahora);
  return antes !== ahora;
}
