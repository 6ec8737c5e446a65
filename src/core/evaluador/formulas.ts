import { recorre } from '../lenguaje/arbol';
import type { Nodo, NodoCall, NodoPrima } from '../lenguaje/tipos';
import { isUnit } from '../unidades/registro';
import type { Ambito } from './contexto';
import { esProducto, FIJOS, factores } from './factores';
import { constanteFisica } from './fisicas';
import { isFn, type Valor } from './valores';

/** f(x + 1) and f(g(x)) on a sheet without an x: what is asked for is a formula, not a number. */

/** The value of a name; null when it has one that cannot be read from here. */
function leido(nombre: string, ambito: Ambito): Valor | null | undefined {
  try {
    return ambito.get(nombre);
  } catch {
    return null;
  }
}

function hayLetraLibre(raiz: Nodo, ambito: Ambito): boolean {
  const unidades = new Set<Nodo>();
  let hay = false;
  recorre(raiz, (n) => {
    if (hay || n.type === 'set') return [];
    if (esProducto(n)) return factores(n, unidades);
    if (n.type !== 'id' || n.unitHint || FIJOS.has(n.name) || constanteFisica(n.name)) return undefined;
    const unidad = isUnit(n.name) && (n.name.length > 1 || unidades.has(n));
    hay = !unidad && leido(n.name, ambito) === undefined;
    return undefined;
  });
  return hay;
}

/** The arguments of f(…) and f′(…), where f is a function of the sheet. */
function argumentosDe(n: Nodo, ambito: Ambito): readonly Nodo[] {
  const nombre = n.type === 'call' ? n.name : n.type === 'prime' && n.arg.type === 'id' ? n.arg.name : null;
  const f = nombre === null ? null : leido(nombre, ambito);
  return f && isFn(f) && !f.nativo && !f.nativoNodos ? ((n as NodoCall | NodoPrima).args ?? []) : [];
}

/** True when a function of the sheet is called with a letter that nobody has given a value. */
export function pideFormula(expr: Nodo, ambito: Ambito | null): boolean {
  let pide = false;
  if (!ambito) return pide;
  recorre(expr, (n) => {
    if (pide) return [];
    pide = argumentosDe(n, ambito).some((a) => hayLetraLibre(a, ambito));
    return undefined;
  });
  return pide;
}
