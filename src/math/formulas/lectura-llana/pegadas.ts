import { CONSTANTES } from '../../../core/evaluador/constantes';
import { ALIAS, BUILTIN_FUNCTIONS, SIN_PARENTESIS, TAPABLES } from '../../../core/lenguaje/funciones';
import { isUnit } from '../../../core/unidades/registro';

/** What a text may know of the names of its sheet. */
interface Nombres {
  isFunction?(nombre: string): boolean;
  esVariable?(nombre: string): boolean;
}

const PALABRA = /(?<![\p{L}\d_₀-₉])(\d*)(\p{L}[\p{L}\d_₀-₉]*)/gu;

const CON_PARENTESIS = ['sqrt', 'raiz', 'raíz', 'abs'];
const SE_PEGAN = [...SIN_PARENTESIS].filter((n) => /^[a-z]{2,}$/.test(n) && n !== 'det' && !TAPABLES.has(n));
/** The longest first: senh and arcsen before sen. */
const NOMBRES = [...SE_PEGAN, ...CON_PARENTESIS].sort((a, b) => b.length - a.length).join('|');
const LETRA = String.raw`\p{L}(?:_?\d+|[₀-₉]+)?`;
const FUNCION = new RegExp(`^((?:${LETRA}){0,2}?)(${NOMBRES})(.*)$`, 'u');
/** x, 2x, ωt, 2πft: what stands glued to its function. «seno» and «costo» are words. */
const ARGUMENTO = new RegExp(String.raw`^\d*(?:(?<=\d)|π?(?!o)${LETRA}|π?${LETRA}[xtα-ω])$`, 'u');
/** The height of a place, and what is dry. */
const SON_PALABRAS = new Set(['cota', 'seca']);
const GRIEGA = /[α-ω]/;
/** A power, a sign of degrees or decimals belong to the argument: the language ends it. */
const SIGUE = /^[\^²³°º.,]/;
/** log2(x) and log2 x have a base; in log2 + log5 nothing follows that would have a logarithm. */
const SIN_BASE = /^log(2|10)$/;

const sabida = (n: string, hoja: Nombres): boolean =>
  SON_PALABRAS.has(n) ||
  BUILTIN_FUNCTIONS.has(n) ||
  ALIAS.has(n) ||
  Object.hasOwn(CONSTANTES, n) ||
  isUnit(n) ||
  !!(hoja.esVariable?.(n) || hoja.isFunction?.(n));

/** One word as its factors; null when it is none of functions. */
function partes(palabra: string, sigue: string, hoja: Nombres, primera = true): string[] | null {
  const [, antes = '', funcion = '', resto = ''] = FUNCION.exec(palabra) ?? [];
  if (!funcion || (antes && !primera)) return null;
  const letras = antes.match(new RegExp(LETRA, 'gu')) ?? [];
  const sonFactores =
    letras.length < 2 || GRIEGA.test(resto) || letras.every((l) => /^[xyt]/.test(l) || hoja.esVariable?.(l));
  if (!sonFactores) return null;
  if (!resto) return antes && /^\s*[\p{L}\d(]/u.test(sigue) ? [...letras, funcion] : null;
  const llamada = (x: string, suelta: boolean): string =>
    suelta && !CON_PARENTESIS.includes(funcion) ? `${funcion} ${x}` : `${funcion}(${x})`;
  if (ARGUMENTO.test(resto)) return [...letras, llamada(resto, SIGUE.test(sigue))];
  for (let n = 1; n < resto.length; n++) {
    const otras = ARGUMENTO.test(resto.slice(0, n)) ? partes(resto.slice(n), sigue, hoja, false) : null;
    if (otras) return [...letras, llamada(resto.slice(0, n), false), ...otras];
  }
  return null;
}

/** log₃(x), log₂x: the base of a logarithm stands below it. Those of 2 and 10 have a function of their own. */
const CON_BASE = /(?<![\p{L}\d_])log(?:_(\d+(?:[.,]\d+)?)|([₀-₉]+))\s*(?:\(([^()]*)\)|(\d*\p{L}(?![\p{L}\d_(])))/gu;

const conBases = (texto: string): string =>
  texto.replace(CON_BASE, (_, llana?: string, baja?: string, dentro?: string, suelta?: string) => {
    const base = llana?.replace(',', '.') ?? [...baja!].map((c) => '₀₁₂₃₄₅₆₇₈₉'.indexOf(c)).join('');
    const de = dentro ?? suelta!;
    return /^(?:2|10)$/.test(base) ? `log${base}(${de})` : `(ln(${de})/ln(${base}))`;
  });

/** «senx», «2cosα» and «xlnx» as a formula field takes them: a function and what stands glued to it. */
export const separaFunciones = (texto: string, hoja: Nombres = {}): string =>
  conBases(texto).replace(PALABRA, (todo, cifras: string, palabra: string, en: number, entero: string) => {
    const sigue = entero.slice(en + todo.length);
    if (SIN_BASE.test(palabra) && !/^\s*[\p{L}\d(]/u.test(sigue) && !hoja.esVariable?.(palabra))
      return cifras + palabra.replace(SIN_BASE, 'log($1)');
    if (sabida(palabra, hoja)) return todo;
    const suyas = partes(palabra, sigue, hoja);
    return suyas ? cifras + suyas.join(' ') : todo;
  });
