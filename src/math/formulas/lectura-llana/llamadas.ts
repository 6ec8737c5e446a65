import { recorre } from '../../../core/lenguaje/arbol';
import { ALIAS, BUILTIN_FUNCTIONS, DE_LIBRO, TAPABLES } from '../../../core/lenguaje/funciones';
import { aliasGriego } from '../../../core/lenguaje/griegas';
import { freeNames, nodosDe } from '../../../core/lenguaje/nombres';
import { type Hoja, ladosDe, lee } from './lee';

// tried at the beginning of a word only: in one of 100,000 letters every other start would read the rest again
const LLAMADA = /(?<![A-Za-z_À-ÖØ-öø-ɏͰ-Ͽ])([A-Za-z_À-ÖØ-öø-ɏͰ-Ͽ][\wÀ-ÖØ-öø-ɏͰ-Ͽ]*)\s*\(/g;
/** Numbers that stand before a parenthesis to multiply it: 2π(t + 1). */
const FACTORES = new Set(['pi', 'π']);

/** log_3(x), which the reader writes out. */
const CON_BASE = /^log_\d+$/;

/** The first name before a parenthesis that is neither a function nor one of the local names. */
export function llamadaSuelta(texto: string, locales: readonly string[], hoja: Hoja): string | null {
  const conocida = (n: string): boolean => {
    // Γ is the function Gamma
    const suyo = aliasGriego(n) ?? n;
    const esPropia = BUILTIN_FUNCTIONS.has(suyo) || ALIAS.has(suyo) || TAPABLES.has(suyo);
    return esPropia || FACTORES.has(n) || locales.includes(n);
  };
  for (const { 1: nombre = '', 0: abre, index } of texto.matchAll(LLAMADA)) {
    if (conocida(nombre) || CON_BASE.test(nombre) || hoja.isFunction?.(nombre)) continue;
    if (DE_LIBRO.has(nombre) && lecturasDe([[texto, locales]], hoja).posibles.has(nombre)) continue;
    // a(x − 1)² with a value of a is a product; h(t) is meant as a function even so
    const [argumento] = texto.slice(index + abre.length).split(')', 1);
    if (!hoja.esVariable?.(nombre) || locales.includes(argumento!.trim())) return nombre;
  }
  return null;
}

/** "h(t)" without a function h would be read as a product: better to say so. */
export function compruebaLlamadas(texto: string, locales: readonly string[], hoja: Hoja): void {
  const nombre = llamadaSuelta(texto, locales, hoja);
  if (nombre === null) return;
  const variable = locales[0] ?? 'x';
  throw new Error(`«${nombre}» no es una función de la hoja. Defínela más arriba con «${nombre}(${variable}) := …».`);
}

/**
 * The names that some texts read of their sheet, each text with the names that are its own. `posibles` are the called
 * ones, since a sheet may define a function with the name of a built-in one. A text that does not parse reads nothing.
 */
export function lecturasDe(
  textos: Iterable<readonly [texto: string, locales: readonly string[]]>,
  hoja: Hoja,
): { reads: Set<string>; funcs: Set<string>; posibles: Set<string> } {
  const libres = { vars: new Set<string>(), funcs: new Set<string>() };
  const posibles = new Set<string>();
  for (const [texto, locales] of textos) {
    try {
      const s = lee(texto, hoja);
      for (const nodo of ladosDe(s) ?? nodosDe(s)) {
        freeNames(nodo, libres, new Set(locales));
        recorre(nodo, (n) => void (n.type === 'call' && posibles.add(n.rawName ?? n.name)));
      }
    } catch {
      // whoever evaluates the text tells what is wrong with it
    }
  }
  return { reads: libres.vars, funcs: libres.funcs, posibles };
}
