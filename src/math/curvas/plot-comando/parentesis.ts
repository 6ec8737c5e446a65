import { SIN_PARENTESIS } from '../../../core/lenguaje/funciones';
import { juntaExponentes } from '../../formulas/lectura-llana/exponentes';
import { separaFunciones } from '../../formulas/lectura-llana/pegadas';
import { cierraParentesis } from './niveles';

const NOMBRE = /[A-Za-zΘα-ω]+/y;
const NUMERO = /\d+(?:,\d+|\.\d*)?|\.\d+/y;
/** 30º, 30º 15', and the π/6 that nobody means as sen(π)/6: an angle is the whole argument. */
const ANGULO =
  /\s*(?:(?:\d+(?:[.,]\d+)?|\.\d+|[A-Za-zα-ω])\s*[º°](?:\s*\d+(?:\.\d+)?\s*['′’](?:\s*\d+(?:\.\d+)?\s*["″”])?)?|\d*(?:\.\d+)?\s*(?:π|pi)\s*\/\s*\d+(?![\d.]*\s*[\p{L}(]))/uy;

/** Functions that people write without parentheses: cos t, sen 2t. */
const FUNCIONES: ReadonlySet<string> = new Set([...SIN_PARENTESIS].map((n) => n.toLowerCase()));

/** The two sides of the first "=" outside parentheses that is no comparison. */
export function partePorIgual(s: string): [string, string] | null {
  let hondura = 0;
  for (let i = 0; i < s.length; i++) {
    const c = s[i]!;
    if ('(['.includes(c)) hondura++;
    else if (')]'.includes(c)) hondura--;
    else if (c === '=' && hondura === 0 && !/[<>!=:]/.test(s[i - 1] ?? '') && s[i + 1] !== '=') {
      return [s.slice(0, i), s.slice(i + 1)];
    }
  }
  return null;
}

function casa(patron: RegExp, s: string, i: number): string | null {
  patron.lastIndex = i;
  return patron.exec(s)?.[0] ?? null;
}

const trasBlancos = (s: string, i: number): number => {
  let j = i;
  while (s[j] === ' ') j++;
  return j;
};

/** Where an atom ends that begins at i: a group, a name with the group glued to it, or a number. Null: there is none. */
function finDeAtomo(s: string, i: number): number | null {
  const grupo = (j: number): number | null => {
    const fin = cierraParentesis(s, j);
    return fin < 0 ? null : fin + 1;
  };
  if (s[i] === '(') return grupo(i);
  const nombre = casa(NOMBRE, s, i);
  if (nombre) return s[i + nombre.length] === '(' ? grupo(i + nombre.length) : i + nombre.length;
  const numero = casa(NUMERO, s, i);
  return numero === null ? null : i + numero.length;
}

/** The power of ln x². */
const VOLADA = /[⁻⁰¹²³⁴-⁹]+/y;

/** Where the argument written behind a function's name ends; null when none is written there. */
function finDelArgumento(s: string, desde: number): number | null {
  const angulo = casa(ANGULO, s, desde);
  if (angulo) return desde + angulo.length;
  let i = desde;
  for (let primero = true; ; primero = false) {
    const j = trasBlancos(s, i);
    const nombre = casa(NOMBRE, s, j);
    const fin = !primero && nombre && FUNCIONES.has(nombre.toLowerCase()) ? null : finDeAtomo(s, j);
    if (fin === null) return (s[j] === '(' && !nombre) || primero ? null : j;
    i = fin;
    const potencia = trasBlancos(s, i);
    const volada = casa(VOLADA, s, i);
    if (volada) i += volada.length;
    if (s[potencia] !== '^') continue;
    const exponente = finDeAtomo(s, trasBlancos(s, potencia + 1));
    if (exponente === null) return null;
    i = exponente;
  }
}

/** sen x/2 is the sine of a half: one digit divides the angle. Five parts and more, or one and a half, have none. */
const PARTE_DE_ANGULO =
  /(?<![\p{L}_])((?:seno?|sin|cos(?:eno)?|tan(?:gente)?|tg|cot|c?tg|cotg|sec|csc|cosec)(?:\^\d|[²³])?)(?:\s+|(?=[\p{L}\d]))(\d*[\p{L}][₀-₉]?)\s*\/\s*([234])(?![\d.,]|\s*[\p{L}(^²³])/gu;
/** ln N/N₀ is the logarithm of a quotient. */
const SOBRE_SU_INICIAL = /(?<![\p{L}_])(ln|log)\s+(\p{L})\s*\/\s*(\2(?:_\w+|[₀-₉]+|['′]))/gu;

/** What a stroke divides behind a function without parentheses, as a formula field draws it. */
const conCocientes = (formula: string): string =>
  formula.replace(PARTE_DE_ANGULO, '$1($2/$3)').replace(SOBRE_SU_INICIAL, '$1($2/$3)');

const POTENCIA = /\s*(?:\^\s*\d+|[²³])(?=\s)/y;

/** log2(x) and log10 x say their base. */
const CON_BASE = /(?:2|10)(?:\s*\(|\s+[A-Za-zα-ω])/y;

/** The same formula with the parentheses that people leave out: "cos sen t + 1" is "cos(sen(t)) + 1". */
export function ponParentesis(formula: string): string {
  let s = juntaExponentes(separaFunciones(conCocientes(formula)));
  const nombres = [...s.matchAll(/[A-Za-z]+/g)].filter(([n]) => FUNCIONES.has(n.toLowerCase()));
  // from the last one, so that the inner ones are closed before the outer ones
  for (const { 0: nombre, index } of nombres.reverse()) {
    // the power of sen² x stands before its argument
    const desde = index + nombre.length + (casa(POTENCIA, s, index + nombre.length) ?? '').length;
    if (/[A-Za-z_]/.test(s[index - 1] ?? '') || s[trasBlancos(s, desde)] === '(') continue;
    if (nombre.toLowerCase() === 'log' && casa(CON_BASE, s, desde)) continue;
    const fin = finDelArgumento(s, desde);
    const argumento = fin === null ? '' : s.slice(desde, fin);
    if (fin === null || !argumento.trim()) continue;
    const cola = argumento.slice(argumento.trimEnd().length);
    s = `${s.slice(0, desde)}(${argumento.trim()})${cola}${s.slice(fin)}`;
  }
  return s;
}

/** Angles that are read otherwise without their parentheses. */
const ANGULO_SUELTO = /[º°]|(?:π|pi)\s*\//;

/** A formula typed by itself, in which only what would be read otherwise than people mean it is written out: e^2x, tg 40º x. */
export const comoSeDice = (formula: string): string =>
  ANGULO_SUELTO.test(formula) ? ponParentesis(formula) : juntaExponentes(conCocientes(formula));

const NO_SON_LETRAS = new Set([...FUNCIONES, ...'sqrt abs raiz pi e max min mod inf'.split(' ')]);

/** The names of a formula that may be variables, each once. */
export const letras = (formula: string): string[] => [
  ...new Set([...formula.matchAll(/[A-Za-zθΘ]+/g)].map(([n]) => n).filter((n) => !NO_SON_LETRAS.has(n.toLowerCase()))),
];

/** Short words that are one letter. */
const UNA_SOLA = new Set(['xi', 'eta', 'tau']);

/** mx, aθ and vt are products in a letter that curves run over. */
const factores = (n: string): string[] => (/^(?=.*[xytθ])..?.$/.test(n) && !UNA_SOLA.has(n) ? [...n] : [n]);

/** The same without those that only name a function, the h of "h(t)", and with products taken apart. */
export const letrasLibres = (formula: string): string[] => {
  const libres = letras(formula).filter((n) => new RegExp(`(?<![A-Za-zθΘ])${n}(?![A-Za-zθΘ]|\\s*\\()`).test(formula));
  return [...new Set(libres.flatMap(factores))];
};
