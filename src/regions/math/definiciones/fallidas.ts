import type { RespuestaSimbolica } from '../../../core/ajenos';
import { nameToLatex } from '../../../core/escritura';
import { isBool } from '../../../core/evaluador/valores';
import { TORV } from '../../../torv';
import { conNombresDeLibro } from '../lecturas/letras/nombres-de-libro';
import type { EstadoFormula } from '../vista';
import { nombreCalculable } from './asigna';
import { ASIGNA, FUNCION } from './forma';
import { esLeyConValores } from './ley';
import { letraPorDecidir } from './pregunta';
import { ecuacion } from './sitio';

/** «v = d/t =» and «v := d/t» as they begin: the v. */
function nombreAlFrente(latex: string): string | null {
  const conIgual = conNombresDeLibro(latex.replace(/\\coloneqq?(?![a-zA-Z])\s*/, '='));
  return FUNCION.exec(conIgual)?.[2] ?? ASIGNA.exec(conIgual)?.[1] ?? null;
}

/** A formula that was meant to give a name its value and has not. */
export interface Fallida {
  nombre: string;
  /** It is an equation, which asks for that letter once somebody says so; true where it can be no other one. */
  busca?: boolean;
}

/** Those of a sheet that have failed. */
const fallidas = new WeakMap<object, Map<string, Fallida>>();

/** Those that have failed, in no order. */
export const fallidasDe = (doc: object): ReadonlyMap<string, Fallida> | undefined => fallidas.get(doc);

const conValores = (s: RespuestaSimbolica): boolean =>
  'motivo' in s && s.motivo?.clase === 'que-letra' && !!s.motivo.conValor;

function falla({ id, doc, latex, frase, editing, parseError, parseMotivo, lastResult: r }: EstadoFormula): boolean {
  // who is still writing it has not failed, and «m = masa» explains a letter
  if (editing || frase) return false;
  if (parseError) return parseMotivo?.clase !== 'solo-escritura';
  // those below a definition hear of its error
  return !!r?.error && !doc.graph.nodes.get(id)?.writes && !esLeyConValores(latex, r.motivo);
}

/**
 * The r of V = 4/3·π·r³ below a V: another exercise had one, and somebody has to say whether this one asks for it. So with the t
 * of h = ½·g·t², which is false with it.
 */
function sinDecidir(e: EstadoFormula): Fallida | null {
  const { editing, _symbolic: s, lastResult: r } = e;
  if (editing) return null;
  const esFalsa = isBool(r?.value) && !r.value.bool && !!ecuacion(e._st);
  // what it has found for want of a datum is not shown
  const sinMostrar = !!s && !s.pending && s.ok && !!TORV.Remedios?.datosSinContar(e)?.sinValor.length;
  const abierta =
    esFalsa || sinMostrar || (!!s && !s.pending && !s.ok && (nombreCalculable(s) !== null || conValores(s)));
  const pedida = abierta ? letraPorDecidir(e) : null;
  return pedida && { nombre: nameToLatex(pedida.letra), busca: pedida.unica };
}

/** «x =» asks for a value, and was to give none. */
const PIDE = /^[^=]*=\s*$/;

function fallidaDe(e: EstadoFormula): Fallida | null {
  const nombre = falla(e) && !PIDE.test(e.latex) ? nombreAlFrente(e.latex) : null;
  return nombre === null ? sinDecidir(e) : { nombre };
}

/** Keeps in mind whether a formula has failed. Answers whether those below may have something else to say of that. */
export function apuntaFallida(e: EstadoFormula, sigue = true): boolean {
  const suyas = fallidas.get(e.doc) ?? new Map<string, Fallida>();
  fallidas.set(e.doc, suyas);
  const antes = suyas.get(e.id);
  const ahora = sigue ? fallidaDe(e) : null;
  if (ahora) suyas.set(e.id, ahora);
  else suyas.delete(e.id);
  return antes?.nombre !== ahora?.nombre || antes?.busca !== ahora?.busca;
}
