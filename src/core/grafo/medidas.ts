import { UNIDADES_DE_DATOS, UNIDADES_DE_LETRA } from '../../kits/unidades-de-letra';
import { recorre } from '../lenguaje/arbol';
import { medidasDe } from '../lenguaje/medidas';
import { nodosDe } from '../lenguaje/nombres';
import type { Nodo, Sentencia } from '../lenguaje/tipos';

/** 2t is a mass too, where t has its value only further down. */
const puedeSerlo = (nombre: string): boolean =>
  nombre.length > 1 || UNIDADES_DE_LETRA.has(nombre) || UNIDADES_DE_DATOS.has(nombre);

/**
 * The names that a formula reads only as units of its numbers, as «v := 25 m/s» does with s; true for those that stand
 * apart from them.
 */
export function unidadesDeNumeros(s: Sentencia | null): ReadonlyMap<string, boolean> {
  const unidades = new Map<string, boolean>();
  const suyos = new Set<Nodo>();
  if (!s) return unidades;
  for (const { simbolos, aparte } of medidasDe(s)) {
    for (const { nodo, nombre, escrito } of simbolos) {
      if (escrito || !puedeSerlo(nombre)) continue;
      suyos.add(nodo);
      unidades.set(nombre, aparte && unidades.get(nombre) !== false);
    }
  }
  for (const expr of unidades.size > 0 ? nodosDe(s) : []) {
    recorre(expr, (n) => {
      if (suyos.has(n)) return [];
      if (n.type === 'id') unidades.delete(n.name);
      return undefined;
    });
  }
  return unidades;
}
