import { CONSTANTES } from '../../core/evaluador/constantes';
import { ALIAS } from '../../core/lenguaje/funciones';
import { freeNames } from '../../core/lenguaje/nombres';
import { separaNodo } from '../algebra/sympy/texto/pegadas';
import { type Hoja, lee, nombresDeFormula } from './lectura-llana';

/** Numbers that are written with letters. */
export const FIJOS: ReadonlySet<string> = new Set(['pi', 'e', 'inf', 'tau', 'phi', 'i']);

/** The variable that a typed expression runs over: the one it had, else x or t, else the only letter without a value. */
export function variableSugerida(texto: string, actual: string, hoja: Hoja): string {
  try {
    const s = lee(texto, hoja);
    if (!('expr' in s) || !s.expr) return actual;
    const { nodo } = separaNodo(s.expr, ['x'], (n) => hoja.esVariable?.(n));
    const conocida = (n: string): boolean => !!(hoja.esVariable?.(n) || hoja.isFunction?.(n));
    const letras = [...freeNames(nodo).vars].filter((n) => !conocida(n) && !FIJOS.has(n) && !ALIAS.has(n));
    const sinConstantes = letras.filter((n) => !CONSTANTES[n]);
    // nothing else runs in m g h: its h is no constant of Planck's
    const libres = sinConstantes.length ? sinConstantes : letras.filter((n) => n.length === 1);
    if (libres.includes(nombresDeFormula(actual))) return actual;
    const usual = ['x', 't'].find((n) => libres.includes(n));
    if (usual) return usual;
    return libres.length === 1 ? libres[0]! : actual;
  } catch {
    return actual;
  }
}
