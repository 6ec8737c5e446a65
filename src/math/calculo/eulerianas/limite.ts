import { conHijos } from '../../../core/lenguaje/arbol';
import { freeNames } from '../../../core/lenguaje/nombres';
import { parse } from '../../../core/lenguaje/sentencia';
import type { Nodo } from '../../../core/lenguaje/tipos';
import { motivoDe } from '../../../kits/comun';
import { comaDecimal } from '../../formulas/lectura-llana/coma';
import { CONSTANTES, type Entorno, evalua, INFINITOS } from './evalua';

export interface Limite {
  v: number | null;
  porque?: string;
}

/** Nobody writes a longer integrand, and each reading of it walks its tree many times. */
const MAX_TEXTO = 1000;

/** A letter t is never a tonne here. */
const sinUnidades = (n: Nodo): Nodo => (n.type === 'id' ? { ...n, unitHint: false } : conHijos(n, sinUnidades));

/** The expression of a line: no name is a unit in an integral. Null when the line holds none; parse errors go up. */
export function expresion(escrito: unknown): Nodo | null {
  const texto = String(escrito ?? '');
  if (texto.length > MAX_TEXTO) throw new Error('es demasiado largo');
  const s = parse(comaDecimal(texto), { isUnit: () => false });
  const nodo = s.type === 'equation' ? s.left : 'expr' in s ? s.expr : null;
  return nodo && sinUnidades(nodo);
}

const mensaje = (e: unknown): string => motivoDe(e).replace(/\.$/, '');

/** What a word or sign for infinity stands for, with its sign; null for anything else. */
export function infinitoDe(escrito: string): number | null {
  const [, signo, palabra] = /^([-−+]?)(.*)$/s.exec(escrito.trim().toLowerCase())!;
  const infinito = INFINITOS.get(palabra!.trim());
  return infinito === undefined ? null : signo === '-' || signo === '−' ? -infinito : infinito;
}

/** A limit of integration: a number, a form of infinity or an expression without the variable. */
export function limite(escrito: unknown, consts: Entorno['consts']): Limite {
  if (typeof escrito === 'number') return { v: escrito };
  const texto = String(escrito ?? '').trim();
  if (!texto) return { v: null, porque: 'falta un límite de integración' };
  const infinito = infinitoDe(texto);
  if (infinito !== null) return { v: infinito };
  let nodo: Nodo | null;
  try {
    nodo = expresion(texto);
  } catch (e) {
    return { v: null, porque: `no pude leer «${texto}» (${mensaje(e)})` };
  }
  try {
    const v = evalua(nodo, { v: '', x: Number.NaN, consts });
    return Number.isNaN(v) ? { v: null, porque: `«${texto}» no da un número` } : { v };
  } catch (e) {
    return { v: null, porque: mensaje(e) };
  }
}

/** The variable that was given, or the only free letter of the integrand; the letters found when there is not one. */
export function variableDe(nodo: Nodo, dada: unknown, consts: Entorno['consts']): string | string[] {
  const escrita = String(dada ?? '').trim();
  if (escrita) return escrita;
  const libres = [...freeNames(nodo).vars].filter(
    (n) => !CONSTANTES.has(n) && !INFINITOS.has(n.toLowerCase()) && !Object.hasOwn(consts, n),
  );
  return libres.length === 1 ? libres[0]! : libres;
}
