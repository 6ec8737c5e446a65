import type { RespuestaSimbolica } from '../../core/ajenos';
import type { Motivo } from '../../core/comun/errores';
import { punto } from '../../core/comun/texto';
import type { Documento } from '../../core/documento/tipos';
import { unidadEnFormula } from '../../core/escritura';
import type { Lectura } from '../../core/evaluador/contexto';
import { isFn, isQuantity, type Valor } from '../../core/evaluador/valores';
import { isUnit } from '../../core/unidades/lee';
import { avisoDeMiles } from '../../math/formulas/lectura-llana';
import { textoLlano } from './a-texto';
import { listaConComas, variasEcuaciones } from './otra-lectura';

/** What people write meaning something else than the formula language reads, and how they are told. */

const ASIGNA = /^((?!\\(?:frac|sqrt))(?:\\?[a-zA-Z]+ ?\d*)(?:_(?:\w|\{[^{}]*\}))?)\s*=(?!=)/;
const ORDEN = /\\(?:to|rightarrow|coloneq)/;

/** What follows «name =» when the sign should have been «:=». */
const VALORES = [
  // m = 5 kg
  /^\s*-?(?:\d|\\frac\{?-?\d)[^=]*$/,
  // v = d/t =
  /^\s*[^=\s][^=]*=\s*$/,
  // E = 3·k = eV, but not a₁ = b₂ = c
  /^[^=]*(?<!_\{?\w*)\d[^=]*=\s*(?![-\s\d])[^=]+$/,
];

/** «f(x) = 2x + 1», «y = f(x) = 2x + 1»: the letter in parentheses is used behind the sign. */
const FUNCION = /^(?:y\s*=\s*)?(([a-zA-Z])(?:_(?:\w|\{\w+\}))?\\left\(([a-zA-Z])\\right\))\s*=(?!=)/;

/** Where a formula stands. */
export interface Sitio {
  id?: string;
  doc?: Pick<Documento, 'graph'>;
  /** What its calculation came to: whether a letter is still to be found. */
  lastResult?: { needsSymbolic?: boolean } | null;
}

/** What a name is worth above: a definition further down changes nothing here. */
function valorAqui(nombre: string, { id, doc }: Sitio): Valor | undefined {
  try {
    return id === undefined ? undefined : doc?.graph.scopeFor(id).get(nombre);
  } catch {
    return undefined;
  }
}

function esFuncionAqui(f: string, sitio: Sitio): boolean {
  const valor = valorAqui(f, sitio);
  return valor !== undefined && isFn(valor);
}

/** «f(x)» when somebody defines it with «=» alone; «f(x) = g(x)» with a known f is an equation. */
function funcionAsignada(latex: string, sitio: Sitio): string | null {
  const [escrito, cabeza, f, x] = FUNCION.exec(latex) ?? [];
  if (!escrito || esFuncionAqui(f!, sitio)) return null;
  const cuerpo = latex.slice(escrito.length);
  const usaLetra = new RegExp(`(?<!\\\\[a-zA-Z]*)${x}(?![a-zA-Z]*\\{)`).test(cuerpo);
  return usaLetra && !cuerpo.includes('=') ? textoLlano(cabeza!) : null;
}

/** «2x + 1» is no value: of the letters behind a number only units may be meant. */
const soloConUnidades = (valor: string): boolean => {
  const letras = valor.replace(/_(?:\w|\{[^{}]*\})|\\[a-zA-Z]+/g, ' ').match(/[a-zA-Z]+/g) ?? [];
  return letras.every((l) => isUnit(l) || l === 'e' || l === 'i');
};

/** The name that somebody gives a value with «=» alone, as everybody does the first time. */
export function nombreAsignado(latex: string, sitio: Sitio): string | null {
  if (ORDEN.test(latex)) return null;
  // x = v·t, 0 = h − g·t²/2 asks for both letters
  if (variasEcuaciones(latex).some((e) => nombreAsignado(e, sitio) === null)) return null;
  const funcion = funcionAsignada(latex, sitio);
  if (funcion) return funcion;
  const [escrito, nombre] = ASIGNA.exec(latex) ?? [];
  if (!escrito || !nombre) return null;
  const valor = latex.slice(escrito.length);
  const cual = VALORES.findIndex((v) => v.test(valor));
  const llano = textoLlano(nombre);
  if (cual === 0 && conLetraEnRaiz(valor)) return null;
  // below a value of h, h = ½ g t² asks for the t
  if (cual === 0 && sitio.lastResult?.needsSymbolic && valorAqui(llano, sitio) !== undefined) return null;
  return cual > 0 || (cual === 0 && soloConUnidades(valor)) ? llano : null;
}

/** What stands under a root, with the braces of a fraction and its powers. */
const RAIZ = /\\sqrt(?:\[[^\]]*\])?\{((?:[^{}]|\{(?:[^{}]|\{[^{}]*\})*\})*)\}/g;

/** T = 2π√(L/g): no unit stands under a root. One may stand behind it, as in d = 2√2 m. */
const conLetraEnRaiz = (valor: string): boolean =>
  [...valor.matchAll(RAIZ)].some(([, dentro]) => /[a-zA-Z]/.test(dentro!.replace(/\\[a-zA-Z]+/g, ' ')));

/** The same formula as a definition; `pedida` when a message already asks for it. */
export const comoDefinicion = (latex: string, sitio: Sitio, pedida = false): string =>
  pedida || nombreAsignado(latex, sitio) !== null
    ? latex.replace(FUNCION.test(latex) ? FUNCION : ASIGNA, '$1\\coloneq ')
    : latex;

/** The name in «V = R·I» below the values of R and I: it wants «:=». */
export const nombreCalculable = (s: RespuestaSimbolica | null): string | null => {
  const motivo = s && 'motivo' in s ? s.motivo : undefined;
  return motivo?.clase === 'sin-valor' && motivo.calculable ? motivo.nombre : null;
};

/** «f(0,5)» has two numbers: who wrote one is told how. */
export function consejoDeComa(mensaje: string, latex: string): string {
  const [, entero, decimal] = /(\d+),(\d+)/.exec(latex) ?? [];
  // «int(f(x), x, 2, 3)» has two too many
  const [, caben, hay] = /espera (\d+) argumento\(s\) y recibió (\d+)/.exec(mensaje) ?? [];
  if (!entero || Number(hay) > Number(caben) + (latex.match(/\d,\d/g) ?? []).length) return mensaje;
  return `«${entero},${decimal}» son aquí dos números: si es un decimal, escríbelo con punto, ${entero}.${decimal}. ${mensaje}`;
}

/** «f⁻¹(3)» would be a power: the inverse's value is the solution of f(x) = 3. */
export function consejoDeInversa(mensaje: string, latex: string): string {
  const [, f, y] = /([a-zA-Z])\^\{-1\}\\left\(([^()]*)\\right\)/.exec(latex) ?? [];
  if (!f || !mensaje.startsWith('No se puede elevar una función')) return mensaje;
  const valor = /^-?[\d{},.]+$/.test(y!) ? textoLlano(y!) : 'y';
  return `La inversa de «${f}» se halla despejando: escribe ${f}(x) = ${valor}. ${mensaje}`;
}

/** «C₅²» and «C_{5,2}» are names and powers here: the same count has another writing. */
export function consejoDeConteo(mensaje: string, latex: string): string {
  const [, letra, n, k] = /(?<![a-zA-Z\\])([CVP])_\{?(\d+)(?:,|\}?\^\{?)(\d+)/.exec(latex) ?? [];
  return letra ? `Para contar grupos escribe ${letra}(${n}, ${k}). ${mensaje}` : mensaje;
}

/** Who meant 8.2 by «log(8,2)», or x + 8.2 by «log(x+8,2)», is told that it has a base. */
export function avisosDeBase(latex: string): string[] {
  return [...latex.matchAll(/\\log\\left\((?:[^()]*[^()\d{},])?(\d+),(\d+)\\right\)/g)].map(
    ([, n, base]) =>
      `Logaritmo de ${n} en base ${base}, no como decimal. Si querías el de ${n},${base}, escríbelo con punto: log(${n}.${base}).`,
  );
}

/** «max(0,5, 2)»: the blank that tells a decimal from two numbers is not kept. */
export const avisosDeDecimal = (latex: string): string[] =>
  [...latex.matchAll(/(?:max|min|media|mediana|promedio)\\left\((?:[^();]*[^\d.;])?0,(\d+)(?![^()]*;)/g)].map(
    ([, n]) => `«0,${n}» son aquí dos números, 0 y ${n}. Si es un decimal, escríbelo con punto: 0.${n}.`,
  );

const PARECE_MILES = /(?<![\d.}])[1-9]\d{0,2}\.\d00(?![\d.]|\{,|\\,|\s*[a-zA-Z]|\\(?:cdot|times)\s*10\^)/g;

/** Who wrote twelve thousand five hundred as «12.500» is told that the point is the decimal one. */
export const avisosDeMiles = (latex: string): string[] =>
  (latex.match(PARECE_MILES) ?? []).map((n) => avisoDeMiles(n)!);

const ASPA = /(?<=[\d})]|\\rbrac[ek] ?)x(?=(?:\\,)?\d|\\left)/g;

/** «2x3 =» and «2 x (3+1) =» as the products that they are in class, when the names x3 and x have no value. */
export function conAspa(latex: string, sinValor: string): string | null {
  if (!/^x\d*$/.test(sinValor) || !/=\s*$/.test(latex)) return null;
  const producto = latex.replace(ASPA, '\\times ');
  return producto === latex || /(?<![a-zA-Z])x/.test(producto) ? null : producto;
}

/** The a of «aₙ := a₁ + 2(n − 1)», when n has no value: here a sequence is a function of n. «aₙ₋₁ + 2» is none. */
export function nombreDeSucesion(latex: string, sinValor: string): string | null {
  const [, a, valor] = /^([a-zA-Z])_(?:n|\{n\})\s*\\coloneq(.*)$/s.exec(latex) ?? [];
  return a && sinValor === 'n' && !valor!.includes(`${a}_{n`) ? a : null;
}

/** «a₅ + aₙ» with the terms of that sequence as a(5) + a(n); a term that is a variable of the sheet stays. */
export const conTerminos = (latex: string, a: string, esVariable: (nombre: string) => boolean): string =>
  latex.replace(
    new RegExp(`(?<![a-zA-Z\\\\])${a}_(?:\\{(n|\\d+)\\}|([n\\d]))`, 'g'),
    (escrito, largo?: string, corto?: string) => {
      const k = largo ?? corto!;
      return esVariable(`${a}_${k}`) && k !== 'n' ? escrito : `${a}\\left(${k}\\right)`;
    },
  );

/** Who meant measurements by «[3,5; 4,1; 5,5]» is told that it is a matrix. */
export function avisoDeLista(latex: string): string[] {
  const primero = listaConComas(latex);
  if (!primero) return [];
  const decimal = punto(primero);
  return [`Matriz de dos columnas: «${primero}» son dos números. Si son decimales, escríbelos con punto: ${decimal}.`];
}

/** Two things are said to be equal, and nothing is asked. */
const afirma = (latex: string): boolean =>
  !latex.includes('\\coloneq') && /^[^=]+=[^=]*[^=\s][^=]*$/.test(latex) && !/\\(?:to|rightarrow)(?![a-z])/.test(latex);

/** P(A∪B) = P(A) + P(B) − P(A∩B), where A and B are any sets. */
export const esLeyDeConjuntos = (latex: string): boolean => /\\(?:cup|cap)(?![a-z])/.test(latex) && afirma(latex);

/** A law written below its letters' values, F = m·a: its right side was tried as a unit, and nobody asked for one. */
export const esLeyConValores = (latex: string, motivo?: Motivo): boolean =>
  motivo?.clase === 'letra-tapada' && afirma(latex);

/** «x(t) = x₀ + v·t» is an equation in the product x·t; who writes it wants the function, but not with «= 0» behind. */
export function avisoDeFuncion(latex: string): string[] {
  const [, f, x] = /^([a-zA-Z](?:_\w|_\{\w+\})?)\\left\(([a-zA-Z])\\right\)=[^=]+$/.exec(latex) ?? [];
  if (!f) return [];
  return [`«${f}(${x})» se leyó como ${f} por ${x}, no como una función. Para definirla escribe «:=» en vez de «=».`];
}

/** «h := 2 m», with a variable m above. In «2g·h» nobody thinks of the gram. */
const SOLO_UNIDAD = /^(.*\\coloneq\s*-?(?:\d|\{,\}|\.)+)\s*([a-zA-Z]+)(\s*=?\s*)$/;

/**
 * The same definition with its letters written as the unit, and how that unit is called; null where none was hidden.
 * In «b := 2a» with a plain number a nobody thinks of the year.
 */
export function comoUnidad(
  latex: string,
  lecturas: readonly Lectura[],
  valor: unknown,
): { unidad: string; latex: string } | null {
  const [, antes, sym = '', cola = ''] = SOLO_UNIDAD.exec(latex) ?? [];
  if (!antes || !isQuantity(valor) || valor.isDimensionless()) return null;
  const unidad = lecturas.find((l) => l.nombre === sym)?.unidad;
  return unidad ? { unidad, latex: `${antes}\\,${unidadEnFormula(sym).replace(/^\\,/, '')}${cola}` } : null;
}

/** Whether the formula may have been meant otherwise than it was read. */
export const enDuda = (latex: string, lecturas: readonly Lectura[], conError: boolean): boolean =>
  (conError && lecturas.length > 0) ||
  avisosDeBase(latex).length + avisoDeFuncion(latex).length + avisosDeMiles(latex).length > 0;
