import type { RespuestaSimbolica } from '../../../core/ajenos';
import { nameToLatex } from '../../../core/escritura';
import { conNombresDeLibro } from '../lecturas/letras/nombres-de-libro';
import type { EstadoFormula } from '../vista';
import { nombreCalculable } from './asigna';
import { ASIGNA, FUNCION } from './forma';
import { esLeyConValores } from './ley';
import { letraDeOtroEjercicio } from './pregunta';

/** «v = d/t =» and «v := d/t» as they begin: the v. */
function nombreAlFrente(latex: string): string | null {
  const conIgual = conNombresDeLibro(latex.replace(/\\coloneqq?(?![a-zA-Z])\s*/, '='));
  return FUNCION.exec(conIgual)?.[2] ?? ASIGNA.exec(conIgual)?.[1] ?? null;
}

/** By sheet, the formulas that were meant to give a name its value and have not, with that name. */
const fallidas = new WeakMap<object, Map<string, string>>();

/** Those that have failed, in no order. */
export const fallidasDe = (doc: object): ReadonlyMap<string, string> | undefined => fallidas.get(doc);

const conValores = (s: RespuestaSimbolica): boolean =>
  'motivo' in s && s.motivo?.clase === 'que-letra' && !!s.motivo.conValor;

function falla({ id, doc, latex, frase, editing, parseError, parseMotivo, lastResult: r }: EstadoFormula): boolean {
  // who is still writing it has not failed, and «m = masa» explains a letter
  if (editing || frase) return false;
  if (parseError) return parseMotivo?.clase !== 'solo-escritura';
  // those below a definition hear of its error
  return !!r?.error && !doc.graph.nodes.get(id)?.writes && !esLeyConValores(latex, r.motivo);
}

/** The r of V = 4/3·π·r³ below a V: another exercise had one, and somebody has to say whether this one asks for it. */
function sinDecidir(e: EstadoFormula): string | null {
  const s = e._symbolic;
  const abierta = !e.editing && !!s && !s.pending && !s.ok && (nombreCalculable(s) !== null || conValores(s));
  const letra = abierta ? letraDeOtroEjercicio(e) : null;
  return letra && nameToLatex(letra);
}

/** Keeps in mind whether a formula has failed. Answers whether those below may have something else to say of that. */
export function apuntaFallida(e: EstadoFormula, sigue = true): boolean {
  const suyas = fallidas.get(e.doc) ?? new Map<string, string>();
  fallidas.set(e.doc, suyas);
  const antes = suyas.get(e.id);
  const ahora = (sigue && ((falla(e) && nombreAlFrente(e.latex)) || sinDecidir(e))) || undefined;
  if (ahora === undefined) suyas.delete(e.id);
  else suyas.set(e.id, ahora);
  return antes !== ahora;
}
