import { aliasGriego } from '../lenguaje/griegas';
import type { Sentencia } from '../lenguaje/tipos';
import { isUnit } from '../unidades/registro';

/** The one name that the graph knows a thing by: ω and omega are the same. Ω stays the unit wherever it is read. */
export const nombreUnico = (nombre: string): string => {
  const alias = aliasGriego(nombre);
  return alias === null || isUnit(nombre) ? nombre : alias;
};

/** What a region defines when it says a name. A variable Ω is read as Omega in formulas. */
const definidos = (nombre: string): string[] => {
  const alias = aliasGriego(nombre);
  return alias !== null && isUnit(nombre) ? [nombre, alias] : [nombreUnico(nombre)];
};

/** The names that a region defines, each once. */
export function nombresDefinidos(writes: string | string[] | null): string | string[] | null {
  if (writes === null) return null;
  const todos = [...new Set([writes].flat().flatMap(definidos))];
  return todos.length === 1 && !Array.isArray(writes) ? todos[0]! : todos;
}

/** The t that a line gives a value or asks for, without a definition: «t = 2», «t =», «v = 3t → t», x = 100 − 5t. */
export function nombresDichos(s: Sentencia | null): readonly string[] {
  if (s?.type === 'equation' && s.tail) return [s.tail.trim()];
  const lado = s?.type === 'equation' ? s.left : s?.type === 'eval' && !s.bare ? s.expr : null;
  return [...(lado?.type === 'id' ? [lado.name] : []), ...(s?.dichas ?? [])];
}

/** A record by name, under the names that the graph knows. */
export const porNombreUnico = <T>(r: Record<string, T>): Record<string, T> =>
  Object.fromEntries(Object.entries(r).flatMap(([nombre, v]) => definidos(nombre).map((n) => [n, v])));
