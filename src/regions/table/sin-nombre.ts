import { CONSTANTES } from '../../core/evaluador/constantes';
import type { Hoja } from '../../math/formulas/lectura-llana';
import { FIJOS } from '../../math/formulas/variable-sugerida';

const CABEZA = /^\s*(?:(\p{L}[\p{L}\p{N}_₀-₉]*)|(\p{L})\s*\(\s*\p{L}\s*\))\s*=\s*(?=\S)/u;

/** «y = 3x − 2» and «f(x) = 3x − 2» say the expression with its name. In «v = km/h» the sheet's v is shown in that unit. */
export function sinNombre(texto: string, variable: string, hoja: Hoja): string {
  const [cabeza = '', sola, funcion] = CABEZA.exec(texto) ?? [];
  const nombre = sola ?? funcion;
  const conValor =
    !nombre ||
    nombre === variable ||
    FIJOS.has(nombre) ||
    (!!sola && !!CONSTANTES[nombre]) ||
    hoja.esVariable?.(nombre) ||
    hoja.isFunction?.(nombre);
  return conValor ? texto : texto.slice(cabeza.length);
}
