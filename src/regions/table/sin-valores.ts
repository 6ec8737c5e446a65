import { coma, punto } from '../../core/comun/texto';
import { nombreTecleado } from '../../core/escritura';
import { CONSTANTES } from '../../core/evaluador/constantes';
import { constanteFisica } from '../../core/evaluador/fisicas';
import { letrasDe } from '../../core/lenguaje/letras';
import { freeNames } from '../../core/lenguaje/nombres';
import type { Nodo } from '../../core/lenguaje/tipos';
import { bonito } from '../../core/unidades/formato';
import { isUnit, resolveSym } from '../../core/unidades/lee';
import { conUnidadEnNumero, type DatoEscrito } from '../../math/formulas/dato-llano';
import { type Hoja, nombreDeHoja, nombresDeFormula } from '../../math/formulas/lectura-llana';
import type { UnidadDicha } from '../../math/formulas/unidad-de-variable';
import { FIJOS } from '../../math/formulas/variable-sugerida';
import type { Columna } from './tipos';

/**
 * A unit as it can be written behind a variable where its letter means something else: with a mass m above, metres are
 * «metro»; hours are «hora», since x*h has Planck's constant in it. No formula takes a name of several words, as °C has.
 */
export const unidadEscrita = (unidad: string, esVariable?: (n: string) => boolean): string =>
  unidad.replace(/(?<!°)\p{L}+/gu, (sym) => {
    // kg is k·g below values of both
    const tapada = esVariable?.(sym) || constanteFisica(sym) || (esVariable && letrasDe(sym)?.every(esVariable));
    const nombre = tapada && resolveSym(sym)?.nombre;
    return nombre && !nombre.includes(' ') && isUnit(nombre) ? nombre : sym;
  });

export function consejoDeUnidad(variable: string, { unidad, nombre, datos = [] }: UnidadDicha): string {
  const letra = nombreTecleado(variable);
  const suyos = datos.map((d) => `«${coma(d.escrito)} ${bonito(d.unidad)}»`).join(' y ');
  if (suyos)
    return `«${letra}» va aquí sin unidad: si son ${nombre}, escribe «${letra}*${unidad}», y también ${suyos}.`;
  return `«${letra}» va aquí sin unidad: si son ${nombre}, escribe «${letra}*${unidad}» en su lugar.`;
}

/** The signs of a name. In t² the power is none. */
const DE_NOMBRE = String.raw`\p{L}\p{Nd}₀-₉_`;

const TRAS_NOMBRE = `(?<![\\p{L}_][${DE_NOMBRE}]*)`;
const PEGADAS = new RegExp(
  `(/\\s*)?${TRAS_NOMBRE}(\\p{L}[${DE_NOMBRE}]+)([²³]|\\^\\d+)?(?![${DE_NOMBRE}]|\\s*\\()`,
  'gu',
);
const FACTOR = /\p{L}(?:_\w+|[\p{Nd}₀-₉]+)?/gu;

/** ½gt² with its points, ½·g·t²: only so the variable can take a unit. */
function conPuntos(formula: string, variable: string, { esVariable }: Hoja): string {
  const vale = (n: string): boolean => !!esVariable?.(n) || FIJOS.has(n) || Object.hasOwn(CONSTANTES, n);
  return formula.replace(PEGADAS, (todo, entre = '', nombre: string, potencia = '', en: number) => {
    const letras = nombre.match(FACTOR)!;
    const sonDos = letras.length > 1 && letras.join('') === nombre && !esVariable?.(nombresDeFormula(nombre));
    const valen = letras.every((l) => l === variable || vale(nombresDeFormula(l)));
    if (!sonDos || !valen || !letras.includes(variable)) return todo;
    const producto = `${letras.join('·')}${potencia}`;
    return entre ? `${entre}(${producto})` : `${/[\p{N})]$/u.test(formula.slice(0, en)) ? '·' : ''}${producto}`;
  });
}

/** An expression in which the variable, a plain number, is so many of a unit: y(x) becomes y(x*m). */
export function conUnidadEnVariable(
  expr: string,
  variable: string,
  unidad: string,
  hoja: Hoja = {},
  datos: readonly DatoEscrito[] = [],
): string {
  const nombre = variable.replace(/[\\^$.*+?()[\]{}|/]/g, '\\$&');
  const suelta = new RegExp(`${TRAS_NOMBRE}${nombre}(?![${DE_NOMBRE}(])`, 'gu');
  const [escrita = '', ...destino] = datos.reduce(conUnidadEnNumero, expr).split('=');
  const formula = conPuntos(escrita, variable, hoja);
  if (formula.trim() === variable) return [`${variable}*${unidad}`, ...destino].join('=');
  const nueva = formula.replace(suelta, (_, en: number) => {
    const sola = /\(\s*$/.test(formula.slice(0, en)) && /^\s*\)/.test(formula.slice(en + variable.length));
    return sola ? `${variable}*${unidad}` : `(${variable}*${unidad})`;
  });
  // a function alone is meant at each row
  const completa =
    nueva === formula && nombreDeHoja(formula.trim()) ? `${formula.trim()}(${variable}*${unidad})` : nueva;
  return [completa, ...destino].join('=');
}

const CON_UNIDAD = /^\s*(-?\d[\d.,]*)\s*([a-zA-Zμ°Ω][\w/^*·]*)\s*$/;

/** The 25 of «25 °C»; null for a text that is no number with a unit. */
export function numeroConUnidad(texto: string): number | null {
  const n = Number(punto(CON_UNIDAD.exec(texto)?.[1] ?? 'ninguno'));
  return Number.isFinite(n) ? n : null;
}

/** The «min» of «60 min»; empty without one. */
export const unidadTecleada = (texto: string): string => CON_UNIDAD.exec(texto)?.[2] ?? '';

/** What to write instead of a text that a field of the range does not take. */
export function consejoDeRango(rotulo: string, texto: string, variable: string): string {
  if (/^\s*-?[\d.,]+\s*$/.test(texto)) return `«${rotulo}» tiene que ser mayor que cero.`;
  const [, numero, unidad] = CON_UNIDAD.exec(texto) ?? [];
  if (!numero) return `«${rotulo}» lleva un número; «${texto.trim()}» no lo es.`;
  return `«${rotulo}» lleva un número sin unidad: escribe ${numero} aquí, y «${variable}*${unidadEscrita(unidad!)}» en las expresiones en lugar de «${variable}».`;
}

/** Titles are no names: who writes one in an expression is told what to write. */
export function tituloPorNombre(
  expr: Nodo,
  variable: string,
  columnas: readonly Columna[],
  esVariable: ((n: string) => boolean) | undefined,
): string {
  const { vars } = freeNames(expr, null, new Set([variable]));
  const otra = columnas.find(({ head, expr: suya }) => {
    const nombre = nombreDeHoja(head.trim());
    return nombre !== null && suya.trim() !== '' && vars.has(nombre) && !esVariable?.(nombre);
  });
  if (!otra) return '';
  const [suya = ''] = otra.expr.split('=');
  return `«${otra.head}» es el título de otra columna. Escribe aquí su expresión: «(${suya.trim()})».`;
}
