import { unidadEnFormula } from '../../../../core/escritura';
import { ALIAS, BUILTIN_FUNCTIONS } from '../../../../core/lenguaje/funciones';
import { UNIDADES_DE_LETRA } from '../../../../kits/unidades-de-letra';
import { textoLlano } from '../../a-texto';
import { esUnidad } from '../../acciones';
import { conNombresDeLibro } from '../letras/nombres-de-libro';

/** «v (m/s) = 20», «T (K) =»: the unit stands in parentheses behind the name, as in the heading of a table. */
const ROTULO =
  /^((?:\\Delta\s*)?\\?[a-zA-Z]+(?:_(?:\w|\{[^{}]*\}))?)\s*\\left\(([^()=]+|[^()=]*\\left\([^()=]*\\right\))\\right\)\s*=\s*(-?(?:\d|\{,\}|\.)*(?:\\cdot\s*10\^\{?-?\d+\}?)?)\s*$/;

const esFuncion = (nombre: string): boolean => BUILTIN_FUNCTIONS.has(nombre) || ALIAS.has(nombre);

/** The name, its unit and its number, which is empty where the value is asked for. */
export function leeRotulo(latex: string): { nombre: string; unidad: string; numero: string } | null {
  const [, nombre, entre, numero = ''] = ROTULO.exec(conNombresDeLibro(latex)) ?? [];
  // cos(A) = 0,5 speaks of an angle, and det(A) = 0 of a matrix
  if (!nombre || !entre || (nombre.length > 1 && esFuncion(textoLlano(nombre)))) return null;
  const unidad = textoLlano(entre).replaceAll(' ', '');
  const seEscribeAsi = unidad.length > 1 ? /\p{L}/u.test(unidad) : UNIDADES_DE_LETRA.has(unidad);
  return seEscribeAsi && esUnidad(entre) ? { nombre, unidad: unidadEnFormula(unidad), numero } : null;
}
