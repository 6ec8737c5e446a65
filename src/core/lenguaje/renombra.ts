import { conHijos } from './arbol';
import { BUILTIN_FUNCTIONS } from './funciones';
import { LIGAN } from './libres';
import type { Nodo } from './tipos';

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
