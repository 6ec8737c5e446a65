import { conHijos } from '../../core/lenguaje/arbol';
import type { Nodo } from '../../core/lenguaje/tipos';

/** "xe^x" as it is written by hand: the e is the number, and the power is its own. */
export function conEuler(n: Nodo, locales: readonly string[]): Nodo {
  const letra = (m: Nodo): string | null =>
    m.type === 'id' && m.name.endsWith('e') && locales.includes(m.name.slice(0, -1)) && !locales.includes(m.name)
      ? m.name.slice(0, -1)
      : null;
  const e: Nodo = { type: 'id', name: 'e' };
  const por = (name: string, right: Nodo): Nodo => ({
    type: 'group',
    arg: { type: 'bin', op: '*', left: { type: 'id', name }, right },
  });
  if (n.type === 'pow') {
    const x = letra(n.base);
    if (x) return por(x, { ...n, base: e, exp: conEuler(n.exp, locales) });
  }
  const x = letra(n);
  return x ? por(x, e) : conHijos(n, (h) => conEuler(h, locales));
}
