import { comoSeTecleo } from '../../core/escritura';
import { CONSTANTES } from '../../core/evaluador/constantes';
import type { Ambito } from '../../core/evaluador/contexto';
import { conCorrientes } from '../../core/evaluador/medidas';
import { recorre } from '../../core/lenguaje/arbol';
import { ALIAS } from '../../core/lenguaje/funciones';
import { nombresLibres } from '../../core/lenguaje/libres';
import { freeNames } from '../../core/lenguaje/nombres';
import type { Nodo } from '../../core/lenguaje/tipos';
import { isUnit } from '../../core/unidades/registro';
import { separaNodo } from '../algebra/sympy/texto/pegadas';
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

/** The Greek letters by the names that formulas have for them. */
const GRIEGAS: ReadonlyMap<string, string> = new Map(
  [...'αβγδεζηθικλμνξρσςτυφχψω'].map((l) => [nombresDeFormula(l), l]),
);

/** They run also where an equation above has found one of them. */
const USUALES = /^[xt]$/;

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

/**
 * The variable that a typed expression runs over: the one it had, else x or t, else the only letter without a value.
 * `nombrada`: somebody said it, as in f(x) = …, also where the sheet has such a letter.
 */
export function variableSugerida(texto: string, actual: string, hoja: Hoja, nombrada = false): string {
  try {
    const s = conCorrientes(lee(texto, hoja));
    if (!('expr' in s) || !s.expr) return actual;
    const { nodo } = separaNodo(s.expr, ['x'], (n) => hoja.esVariable?.(n));
    const conocida = (n: string): boolean => !!(hoja.esVariable?.(n) || hoja.isFunction?.(n));
    const todas = [...new Set([...nombresLibres(nodo).letras].map((n) => conFactores(n, conocida)))];
    // who typed V before n R T/V meant it, though the sheet has a volume
    if ((nombrada || actual !== 'x') && todas.includes(nombresDeFormula(actual))) return actual;
    // in ½·k·x² below a k that an equation has found, x runs, whatever it is worth above
    const hallada = (n: string): boolean => !USUALES.test(n) && !!hoja.tieneValor?.(n);
    const vars = todas.filter((n) => !conocida(n) && !hallada(n) && !FIJOS.has(n) && !ALIAS.has(n));
    const corredora = vars.every(isUnit) && !todas.includes(nombresDeFormula(actual)) && corre(nodo, todas);
    if (corredora) return corredora;
    const letras = sinUnidades(vars, texto);
    const sinConstantes = letras.filter((n) => !CONSTANTES[n]);
    // nothing else runs in m g h, nor in P₀ + d g h: the h is no constant of Planck's
    const opciones = [sinConstantes.filter((n) => !n.includes('_')), letras.filter((n) => n.length === 1)];
    // who types x2 for x² runs over x
    const libres = (opciones.find((o) => o.length > 0) ?? sinConstantes).filter((n) => !/^[xt]\d$/.test(n));
    if (libres.includes(nombresDeFormula(actual))) return actual;
    const usual = ['x', 't'].find((n) => libres.includes(n));
    if (usual) return usual;
    return libres.length === 1 ? (GRIEGAS.get(libres[0]!) ?? libres[0]!) : actual;
  } catch {
    return actual;
  }
}

/**
 * Follows what is typed in one field: x·ln x and 5 + 3t run over their letter, whatever stood there halfway. `dicha`: the
 * variable that the text itself names.
 */
export function variableSeguida(): (texto: string, actual: string, hoja: Hoja, dicha?: string) => string {
  let [de, a] = ['', ''];
  return (texto, actual, hoja, dicha) => {
    de = dicha ?? (actual === a ? de : actual);
    a = variableSugerida(texto, de, hoja);
    return a;
  };
}

/**
 * Below V := 2 L a law such as 12/V has the same value for each x: the letters of the sheet that it reads, and that could
 * have been meant to run. None when something changes with the variable.
 */
export function letrasQuietas(leyes: readonly Nodo[], variable: string, ambito: Ambito | null): string[] {
  const usadas = leyes.map((ley) => freeNames(ley));
  if (usadas.some(({ vars, funcs }) => vars.has(variable) || funcs.size > 0)) return [];
  // the m of «5 m» is the metre, whatever the sheet calls m
  const unidades = new Set<string>();
  for (const ley of leyes) recorre(ley, (n) => void (n.type === 'id' && n.unitHint && unidades.add(n.name)));
  const letras = new Set(usadas.flatMap(({ vars }) => [...vars]));
  return [...letras].filter((n) => !unidades.has(n) && ambito?.get(n) !== undefined);
}

/** What is said of such letters. */
export const avisoDeQuietas = (que: string, variable: string, letras: readonly string[]): string =>
  comoSeTecleo(
    `${que} no depende de «${variable}»: ${letras.map((l) => `«${l}»`).join(', ')} ${letras.length > 1 ? 'valen' : 'vale'} lo que dice la hoja.`,
  );
