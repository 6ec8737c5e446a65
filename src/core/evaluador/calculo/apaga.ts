import { recorre } from '../../lenguaje/arbol';
import type { Nodo } from '../../lenguaje/tipos';
import type { Ambito } from '../contexto';
import { isFn } from '../valores';

/** Functions that are too small for a double far from where they count. */
const SE_APAGAN = new Set(['exp', 'sinh', 'cosh', 'erfc', 'dirac']);

function funcionDe(nombre: string, ambito: Ambito | null) {
  try {
    const f = ambito?.get(nombre);
    return f && isFn(f) ? f : null;
  } catch {
    return null;
  }
}

/** Whether a formula may be 0 in every place looked at and still have a peak: it holds an exponential or an impulse. */
export function seApaga(cuerpo: Nodo, ambito: Ambito | null, vistos = new Set<Nodo>()): boolean {
  let puede = false;
  vistos.add(cuerpo);
  recorre(cuerpo, (n) => {
    if (n.type === 'pow') puede ||= n.exp.type !== 'num';
    if (n.type === 'call') puede ||= SE_APAGAN.has(n.name);
    const nombre = n.type === 'call' ? n.name : n.type === 'id' ? n.name : null;
    const f = nombre === null || puede ? null : funcionDe(nombre, ambito);
    if (f && !vistos.has(f.body)) puede = !!f.nativo || seApaga(f.body, f.scope ?? ambito, vistos);
    return puede ? [] : undefined;
  });
  return puede;
}
