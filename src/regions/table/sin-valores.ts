import { type Ambito, type Contexto, capa } from '../../core/evaluador/contexto';
import { evaluate } from '../../core/evaluador/despacho';
import { isQuantity, type Valor } from '../../core/evaluador/valores';
import { freeNames } from '../../core/lenguaje/nombres';
import type { Nodo } from '../../core/lenguaje/tipos';
import { quantity } from '../../core/unidades/magnitud';
import { nombreDeHoja } from '../../math/formulas/lectura-llana';
import type { Columna } from './tipos';

/** What a variable without unit most often stands for in a law. */
const UNIDADES: readonly [string, string][] = [
  ['s', 'segundos'],
  ['m', 'metros'],
  ['kg', 'kilogramos'],
  ['K', 'kelvin'],
  ['A', 'amperios'],
  ['V', 'voltios'],
  ['mol', 'moles'],
];

/** A table's variable is a plain number, a law wants a quantity: the unit with which it works, if one alone does. */
export function unidadQueFalta(expr: Nodo, variable: string, x: Valor, ambito: Ambito | null, ctx: Contexto): string {
  if (!isQuantity(x) || !x.isDimensionless()) return '';
  const sirven = UNIDADES.filter(([u]) => {
    try {
      return isQuantity(evaluate(expr, capa(ambito, variable, quantity(x.si, u)), ctx));
    } catch {
      return false;
    }
  });
  if (sirven.length !== 1) return '';
  const [[u, nombre]] = sirven as [[string, string]];
  return `«${variable}» va aquí sin unidad: si son ${nombre}, escribe «${variable}*${u}» en su lugar.`;
}

const CON_UNIDAD = /^\s*(-?\d[\d.,]*)\s*([a-zA-Zμ°Ω][\w/^*·]*)\s*$/;

/** What to write instead of a text that a field of the range does not take. */
export function consejoDeRango(rotulo: string, texto: string, variable: string): string {
  if (/^\s*-?[\d.,]+\s*$/.test(texto)) return `«${rotulo}» tiene que ser mayor que cero.`;
  const [, numero, unidad] = CON_UNIDAD.exec(texto) ?? [];
  if (!numero) return `«${rotulo}» lleva un número; «${texto.trim()}» no lo es.`;
  return `«${rotulo}» lleva un número sin unidad: escribe ${numero} aquí, y «${variable}*${unidad}» en las expresiones en lugar de «${variable}».`;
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
