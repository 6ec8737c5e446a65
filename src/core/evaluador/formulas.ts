import { recorre } from '../lenguaje/arbol';
import type { Nodo, NodoCall, NodoPrima } from '../lenguaje/tipos';
import { isUnit } from '../unidades/registro';
import type { Ambito } from './contexto';
import { esProducto, FIJOS, factores } from './factores';
import { constanteFisica } from './fisicas';
import { isFn, type Valor } from './valores';
import { masAbajo } from './variables';

/** f(x + 1) and f(g(x)) on a sheet without an x: what is asked for is a formula, not a number. */

/** Defined only further down the sheet. */
const ABAJO = Symbol('más abajo');

/** The value of a name; null when it has one that cannot be read from here. */
function leido(nombre: string, ambito: Ambito): Valor | null | undefined | typeof ABAJO {
  try {
    return ambito.get(nombre);
  } catch (error) {
    return masAbajo(error) ? ABAJO : null;
  }
}

/** `propias`: letters of the function itself, which no value further down touches. */
function hayLetraLibre(raiz: Nodo, ambito: Ambito, propias: readonly string[]): boolean {
  const unidades = new Set<Nodo>();
  let hay = false;
  recorre(raiz, (n) => {
    if (hay || n.type === 'set') return [];
    if (esProducto(n)) return factores(n, unidades);
    if (n.type !== 'id' || n.unitHint || FIJOS.has(n.name) || constanteFisica(n.name)) return undefined;
    const unidad = isUnit(n.name) && (n.name.length > 1 || unidades.has(n));
    const valor = leido(n.name, ambito);
    hay = propias.includes(n.name) && valor === ABAJO ? true : !unidad && valor === undefined;
    return undefined;
  });
  return hay;
}

/** f(…) and f′(…), where f is a function of the sheet: its letters, and what stands in their place. */
function llamadaDe(n: Nodo, ambito: Ambito): { params: readonly string[]; args: readonly Nodo[] } | null {
  const nombre = n.type === 'call' ? n.name : n.type === 'prime' && n.arg.type === 'id' ? n.arg.name : null;
  const f = nombre === null ? null : leido(nombre, ambito);
  if (!f || f === ABAJO || !isFn(f) || f.nativo || f.nativoNodos) return null;
  return { params: f.params, args: (n as NodoCall | NodoPrima).args ?? [] };
}

/** True when a function of the sheet is called with a letter that nobody has given a value. */
export function pideFormula(expr: Nodo, ambito: Ambito | null): boolean {
  let pide = false;
  if (!ambito) return pide;
  recorre(expr, (n) => {
    if (pide) return [];
    const llamada = llamadaDe(n, ambito);
    pide = !!llamada?.args.some((a) => hayLetraLibre(a, ambito, llamada.params));
    return undefined;
  });
  return pide;
}

/** True when all that has its value only further down are letters of the functions that are called: the x of f′(x). */
export function sonDeSuFuncion(expr: Nodo, ambito: Ambito | null): boolean {
  const [propias, abajo] = [new Set<string>(), new Set<string>()];
  if (!ambito) return false;
  recorre(expr, (n) => {
    for (const p of llamadaDe(n, ambito)?.params ?? []) propias.add(p);
    if (n.type === 'id' && !n.unitHint && leido(n.name, ambito) === ABAJO) abajo.add(n.name);
    return undefined;
  });
  return [...abajo].every((n) => propias.has(n));
}
