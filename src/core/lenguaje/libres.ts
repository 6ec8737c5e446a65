import { conHijos, hijos } from './arbol';
import { BUILTIN_FUNCTIONS } from './funciones';
import type { Nodo } from './tipos';

const LIGAN = new Set(['Integral', 'Derivative', 'Limit', 'Sum', 'Product', 'deriv', 'integ']);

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

/** The tree with other names in the place of those that it does not bind. */
export function conOtrosNombres(nodo: Nodo, ligados: ReadonlySet<string>, otro: (nombre: string) => string): Nodo {
  const va = (n: Nodo, dentro: ReadonlySet<string>): Nodo => {
    const nombra = (nombre: string): string => (dentro.has(nombre) ? nombre : otro(nombre));
    if (n.type === 'id') {
      const name = n.unitHint ? n.name : nombra(n.name);
      return name === n.name ? n : { ...n, name };
    }
    if (n.type !== 'call') return conHijos(n, (h) => va(h, dentro));
    const letra = n.args[1];
    const aqui = letra?.type === 'id' && LIGAN.has(n.name) ? new Set([...dentro, letra.name]) : dentro;
    const args = n.args.map((a, i) => (i < 2 ? va(a, aqui) : va(a, dentro)));
    const name = BUILTIN_FUNCTIONS.has(n.name) ? n.name : nombra(n.name);
    return name === n.name ? { ...n, args } : { ...n, args, name, rawName: name };
  };
  return va(nodo, ligados);
}
