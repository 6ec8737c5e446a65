import { CONSTANTES } from '../../core/evaluador/constantes';
import { isUnit, parseUnit } from '../../core/unidades/registro';
import type { Hoja } from '../../math/formulas/lectura-llana';
import { FIJOS } from '../../math/formulas/variable-sugerida';

const CABEZA = /^\s*(?:(\p{L}[\p{L}\p{N}_₀-₉]*)|(\p{L}[\p{N}_₀-₉]*)\s*\(\s*\p{L}\s*\))\s*=\s*(?=\S)/u;

function sonUnidades(texto: string): boolean {
  try {
    return isUnit(texto) || Boolean(parseUnit(texto));
  } catch {
    return false;
  }
}

/**
 * «y = 3x − 2» and «f(x) = 3x − 2» say the expression with its name, also where the sheet has another y or f. In «v = km/h»
 * the sheet's v is shown in that unit.
 */
export function sinNombre(texto: string, variable: string, hoja: Hoja): string {
  const [cabeza = '', sola, funcion] = CABEZA.exec(texto) ?? [];
  const nombre = sola ?? funcion;
  if (!nombre || nombre === variable || FIJOS.has(nombre)) return texto;
  const expr = texto.slice(cabeza.length);
  const conValor = (sola && CONSTANTES[nombre]) || hoja.esVariable?.(nombre) || hoja.isFunction?.(nombre);
  return conValor && (!expr.includes(variable) || sonUnidades(expr.trim())) ? texto : expr;
}
