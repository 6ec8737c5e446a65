import { hijos } from './arbol';
import { BUILTIN_FUNCTIONS } from './funciones';
import type { Nodo } from './tipos';

export const LIGAN = new Set(['Integral', 'Derivative', 'Limit', 'Sum', 'Product', 'deriv', 'integ']);

/** The names that a tree uses and does not bind, in order of appearance. Upright units are no names. */
export function nombresLibres(
  nodo: Nodo,
  ligados: ReadonlySet<string> = new Set(),
): { letras: Set<string>; funciones: Set<string> } {
  const letras = new Set<string>();
  const funciones = new Set<string>();
  const va = (n: Nodo, dentro: ReadonlySet<string>): void => {
    if (n.type === 'id') {
      if (!n.unitHint && !dentro.has(n.name)) letras.add(n.name);
      return;
    }
    if (n.type === 'prime' && n.arg.type === 'id') {
      if (!dentro.has(n.arg.name)) funciones.add(n.arg.name);
      for (const a of n.args ?? []) va(a, dentro);
      return;
    }
    if (n.type === 'call') {
      if (!BUILTIN_FUNCTIONS.has(n.name) && !dentro.has(n.name)) funciones.add(n.name);
      const [cuerpo, letra, ...resto] = n.args;
      if (cuerpo && letra?.type === 'id' && LIGAN.has(n.name)) {
        va(cuerpo, n.name === 'Derivative' ? dentro : new Set([...dentro, letra.name]));
        for (const a of resto) va(a, dentro);
        return;
      }
    }
    for (const h of hijos(n)) va(h, dentro);
  };
  va(nodo, ligados);
  return { letras, funciones };
}
