import type { Ambito } from '../../../../core/evaluador/contexto';
import { Fn, isFn, isQuantity, type Valor } from '../../../../core/evaluador/valores';
import { conHijos } from '../../../../core/lenguaje/arbol';
import { letrasDe } from '../../../../core/lenguaje/letras';
import { nombresLibres } from '../../../../core/lenguaje/libres';
import type { Nodo } from '../../../../core/lenguaje/tipos';
import { separaPegadas } from './pegadas';

export type Busca = (nombre: string) => Valor | undefined;

/** What a scope has under a name; one that cannot be read from there has no value. */
export const buscaEn =
  (ambito: Ambito | null | undefined): Busca =>
  (nombre) => {
    try {
      return ambito?.get(nombre);
    } catch {
      return undefined;
    }
  };

/** A number as it is written in a formula. */
export function comoNodo(x: number): Nodo {
  const num: Nodo = { type: 'num', value: Math.abs(x) };
  return x < 0 ? { type: 'group', arg: { type: 'neg', arg: num } } : num;
}

const esNumero = (v: Valor | undefined): boolean => v !== undefined && isQuantity(v) && v.isDimensionless();

/** Whether a name was one thing where a function was written, and is another one where it is used. */
function cambio(nombre: string, alli: Busca, aqui: Busca): boolean {
  const [antes, ahora] = [alli(nombre), aqui(nombre)];
  if (antes === undefined || antes === ahora || !(isFn(antes) || esNumero(antes))) return false;
  return !(isQuantity(antes) && ahora && isQuantity(ahora) && antes.si === ahora.si && ahora.isDimensionless());
}

const MAX_DENTRO = 10;

/**
 * A function with what its letters were worth where it was written: f(x) := a·x below a := 2 is 2x for good, whatever
 * another exercise calls a further down.
 */
export function comoSeDefinio(fn: Fn, aqui: Busca, nivel = 0): Fn {
  if (fn.esPrograma || fn.nativo || fn.nativoNodos || !fn.scope || nivel > MAX_DENTRO) return fn;
  const alli = buscaEn(fn.scope);
  const params = new Set(fn.params);
  const nombresDe = (cuerpo: Nodo): string[] => {
    const { letras, funciones } = nombresLibres(cuerpo, params);
    return [...letras, ...funciones].filter((n) => n !== fn.name);
  };
  // the a of ax
  const enteros = nombresDe(fn.body).flatMap((n) => (alli(n) === undefined && letrasDe(n)) || [n]);
  if (!enteros.some((n) => !params.has(n) && cambio(n, alli, aqui))) return fn;
  const escrita = { type: 'define' as const, name: fn.name, params: fn.params, expr: fn.body, unit: null, show: false };
  const { st } = separaPegadas(escrita, alli);
  const cuerpo = (st.type === 'define' && st.expr) || fn.body;
  const otros = new Set(nombresDe(cuerpo).filter((n) => cambio(n, alli, aqui)));
  const va = (n: Nodo): Nodo => {
    const valor = n.type === 'id' && !n.unitHint && otros.has(n.name) ? alli(n.name) : undefined;
    if (valor && isQuantity(valor)) return comoNodo(valor.si);
    const f = n.type === 'call' && otros.has(n.name) ? alli(n.name) : undefined;
    return n.type === 'call' && f && isFn(f) && f.params.length === n.args.length
      ? llamada(comoSeDefinio(f, aqui, nivel + 1), n.args.map(va))
      : conHijos(n, va);
  };
  const otra = new Fn(fn.name, fn.params, va(cuerpo), fn.scope);
  return Object.assign(otra, { doc: fn.doc, firma: fn.firma });
}

/** The rule of a function with what stands in its brackets. */
export function llamada({ params, body }: Fn, args: readonly Nodo[]): Nodo {
  const va = (n: Nodo): Nodo => {
    const cual = n.type === 'id' && !n.unitHint ? params.indexOf(n.name) : -1;
    return cual < 0 ? conHijos(n, va) : { type: 'group', arg: args[cual]! };
  };
  return { type: 'group', arg: va(body) };
}
