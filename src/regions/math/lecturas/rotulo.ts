import { unidadEnFormula } from '../../../core/escritura';
import { UNIDADES_DE_LETRA } from '../../../kits/unidades-de-letra';
import { textoLlano } from '../a-texto';
import { esUnidad } from '../acciones';
import { conSucesos } from './suceso';

/** «v (m/s) = 20», «T (K) =»: the unit stands in parentheses behind the name, as in the heading of a table. */
const ROTULO =
  /^((?:\\Delta\s*)?\\?[a-zA-Z]+(?:_(?:\w|\{[^{}]*\}))?)\s*\\left\(([^()=]+|[^()=]*\\left\([^()=]*\\right\))\\right\)\s*=\s*(-?(?:\d|\{,\}|\.)*(?:\\cdot\s*10\^\{?-?\d+\}?)?)\s*$/;

/** The name, its unit and its number, which is empty where the value is asked for. */
export function leeRotulo(latex: string): { nombre: string; unidad: string; numero: string } | null {
  const [, nombre, entre, numero = ''] = ROTULO.exec(conSucesos(latex)) ?? [];
  if (!nombre || !entre) return null;
  const unidad = textoLlano(entre).replaceAll(' ', '');
  const seEscribeAsi = unidad.length > 1 ? /\p{L}/u.test(unidad) : UNIDADES_DE_LETRA.has(unidad);
  return seEscribeAsi && esUnidad(entre) ? { nombre, unidad: unidadEnFormula(unidad), numero } : null;
}
