import type { Sentencia } from '../../../core/lenguaje/tipos';
import { nodoDe } from '../texto/aPython';
import { type Lugar, preparaExpresion } from '../texto/prepara';
import type { Decision } from '../tipos';

export function tareaDeSentencia(st: Sentencia, region: Lugar): Decision {
  const nodo = nodoDe(st);
  if (!nodo) return { error: 'vacía' };
  if (nodo.type === 'call' && nodo.name === 'factor') {
    const { python, libres } = preparaExpresion(nodo.args[0]!, region);
    return { tarea: { operacion: 'factorizar', expresion: python, variable: libres[0] ?? 'x', nombres: libres } };
  }
  if (nodo.type === 'cmp') {
    const a = preparaExpresion(nodo.left, region);
    const b = preparaExpresion(nodo.right, region);
    const libres = [...new Set([...a.libres, ...b.libres])];
    return {
      tarea: {
        operacion: 'resolver',
        expresion: `${a.python} = ${b.python}`,
        variable: libres[0] ?? 'x',
        nombres: libres,
      },
    };
  }
  const { python, libres } = preparaExpresion(nodo, region);
  return { tarea: { operacion: 'desarrollar', expresion: python, variable: libres[0] ?? 'x', nombres: libres } };
}
