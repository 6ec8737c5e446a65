import { CONSTANTES } from '../../core/evaluador/constantes';
import { ALIAS } from '../../core/lenguaje/funciones';
import { nombresLibres } from '../../core/lenguaje/libres';
import type { Nodo } from '../../core/lenguaje/tipos';
import { isUnit } from '../../core/unidades/registro';
import { separaNodo } from '../algebra/sympy/texto/pegadas';
import { conCompuestas } from '../algebra/sympy/texto/tras-numero';
import { type Hoja, lee, nombresDeFormula } from './lectura-llana';

/** Numbers that are written with letters. */
export const FIJOS: ReadonlySet<string> = new Set(['pi', 'e', 'inf', 'tau', 'phi', 'i']);

const TRAS_NUMERO = /(?<=\d\s+)[\p{L}°]+(?:\^?[-−]?\d)?(?:\/\p{L}+)?/gu;

/** The letters that are no unit behind a number: in 12 V/R, R. All of them when none would be left. */
function sinUnidades(letras: readonly string[], texto: string): readonly string[] {
  // the first unit alone, then with the one that it is divided by: the m of 3 N/m*d
  const [primeras, todas] = [1, 2].map((n) => {
    const unidades = (texto.match(TRAS_NUMERO) ?? [])
      .flatMap((u) => u.match(/[\p{L}°]+/gu)!.slice(0, n))
      .filter(isUnit);
    return letras.filter((l) => !unidades.includes(l));
  });
  return [todas!, primeras!, letras].find((l) => l.length > 0) ?? letras;
}

/** What runs in 20t − 5t² when nothing else does, though a time t stands above. A letter alone is that value. */
const CORREN: ReadonlyMap<string, string> = new Map('t θ φ α'.split(' ').map((l) => [nombresDeFormula(l), l]));

function corre(nodo: Nodo, letras: readonly string[]): string | undefined {
  const suyas = nodo.type === 'id' ? [] : letras.flatMap((n) => CORREN.get(n) ?? []);
  return suyas.length === 1 ? suyas[0] : undefined;
}

/** The t of 2πft, below a frequency f: nobody plots over feet. */
function conFactores(nombre: string, conocida: (n: string) => boolean): string {
  const letras = /^[a-zA-Z]{2,3}$/.test(nombre) && !conocida(nombre) ? [...nombre] : [];
  const libres = letras.filter((l) => !conocida(l));
  return letras.length > libres.length && libres.length === 1 && /^[xt]$/.test(libres[0]!) ? libres[0]! : nombre;
}

/** The variable that a typed expression runs over: the one it had, else x or t, else the only letter without a value. */
export function variableSugerida(texto: string, actual: string, hoja: Hoja): string {
  try {
    const s = lee(texto, hoja);
    if (!('expr' in s) || !s.expr) return actual;
    const { nodo } = separaNodo(conCompuestas(s.expr), ['x'], (n) => hoja.esVariable?.(n));
    const conocida = (n: string): boolean => !!(hoja.esVariable?.(n) || hoja.isFunction?.(n));
    const todas = [...new Set([...nombresLibres(nodo).letras].map((n) => conFactores(n, conocida)))];
    // who typed V before n R T/V meant it, though the sheet has a volume
    if (actual !== 'x' && todas.includes(nombresDeFormula(actual))) return actual;
    const vars = todas.filter((n) => !conocida(n) && !FIJOS.has(n) && !ALIAS.has(n));
    const corredora = vars.every(isUnit) && !todas.includes(nombresDeFormula(actual)) && corre(nodo, todas);
    if (corredora) return corredora;
    const letras = sinUnidades(vars, texto);
    const sinConstantes = letras.filter((n) => !CONSTANTES[n]);
    // nothing else runs in m g h, nor in P₀ + d g h: the h is no constant of Planck's
    const opciones = [sinConstantes.filter((n) => !n.includes('_')), letras.filter((n) => n.length === 1)];
    const libres = opciones.find((o) => o.length > 0) ?? sinConstantes;
    if (libres.includes(nombresDeFormula(actual))) return actual;
    const usual = ['x', 't'].find((n) => libres.includes(n));
    if (usual) return usual;
    return libres.length === 1 ? libres[0]! : actual;
  } catch {
    return actual;
  }
}
