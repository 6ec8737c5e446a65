import { evaluate } from '../../../core/evaluador/despacho';
import { freeNames } from '../../../core/lenguaje/nombres';
import type { Nodo } from '../../../core/lenguaje/tipos';
import type { Lugar } from './funcion';

/** Constants that a formula may consist of, and the units of its angles. */
const CONSTANTES = new Set(['pi', 'π', 'e', 'deg', 'rad', 'grad', 'arcmin', 'arcsec']);

/** 5 m, 20 km/h: a number and then nothing but units. */
function esCantidad(n: Nodo): boolean {
  if (n.type === 'num') return true;
  if (n.type !== 'bin' || !['*', '/'].includes(n.op)) return false;
  const unidad = n.right.type === 'pow' ? n.right.base : n.right;
  return unidad.type === 'id' && esCantidad(n.left);
}

/**
 * Letters that only a unit gives a value to, in a formula without any name of its own: whoever writes t² as a function
 * of x means no tonnes.
 */
function soloUnidades(expr: Nodo, locales: readonly string[], ambito: Lugar['ambito']): string[] {
  const nombres = [...freeNames(expr, null, new Set()).vars];
  if (!locales.length || nombres.some((n) => locales.includes(n)) || esCantidad(expr)) return [];
  const deHoja = (n: string): boolean => {
    try {
      return ambito.get(n) !== undefined;
    } catch {
      return true;
    }
  };
  return nombres.filter((n) => !CONSTANTES.has(n) && !deHoja(n));
}

/** The names of an expression that are neither its own, nor the sheet's, nor a constant or a unit. */
export function sinValor(expr: Nodo, locales: readonly string[], { ambito, ctx }: Lugar): string[] {
  const vale = (name: string): boolean => {
    try {
      return evaluate({ type: 'id', name }, ambito, { ...ctx, depth: 0, avisos: undefined }) !== undefined;
    } catch {
      return false;
    }
  };
  const sueltos = [...freeNames(expr, null, new Set(locales)).vars].filter((n) => !vale(n));
  return sueltos.length ? sueltos : soloUnidades(expr, locales, ambito);
}

/** Says which names have no value, and what their writer may have meant: «xy» is one name, and no product. */
export function queVale(sueltos: readonly string[], variables: readonly string[]): string {
  const pegado = sueltos.find((n) => n.length > 1 && [...n].every((letra) => variables.includes(letra)));
  const nombres = sueltos.map((n) => `«${n}»`).join(', ');
  if (!pegado) {
    return `no sé qué vale ${nombres}. Defínelo más arriba en la hoja con «${sueltos[0]} := …» o escribe la fórmula solo con ${variables.join(', ')}.`;
  }
  const por = (signo: string): string => [...pegado].join(signo);
  return `no sé qué vale ${nombres}. Ojo: «${pegado}» se lee como UNA variable con ese nombre, no como ${por('·')} (aquí los nombres pueden tener varias letras). Escribe ${por('*')} o ${por('·')}.`;
}
