import type { RespuestaSimbolica } from '../../core/ajenos';
import type { Motivo } from '../../core/comun/errores';
import type { Documento } from '../../core/documento/tipos';
import { isFn, type Valor } from '../../core/evaluador/valores';
import { isUnit } from '../../core/unidades/lee';
import { textoLlano } from './a-texto';
import { variasEcuaciones } from './otra-lectura';

/** «m = 5 kg»: what gives a value to a name with «=» alone, and the definition that was meant. */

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

/** Two things are said to be equal, and nothing is asked. */
const afirma = (latex: string): boolean =>
  !latex.includes('\\coloneq') && /^[^=]+=[^=]*[^=\s][^=]*$/.test(latex) && !/\\(?:to|rightarrow)(?![a-z])/.test(latex);

/** P(A∪B) = P(A) + P(B) − P(A∩B), where A and B are any sets. */
export const esLeyDeConjuntos = (latex: string): boolean => /\\(?:cup|cap)(?![a-z])/.test(latex) && afirma(latex);

/** A law written below its letters' values, F = m·a: its right side was tried as a unit, and nobody asked for one. */
export const esLeyConValores = (latex: string, motivo?: Motivo): boolean =>
  motivo?.clase === 'letra-tapada' && afirma(latex);
