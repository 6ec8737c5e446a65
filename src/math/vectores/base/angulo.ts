/*
 * Turns the text of an angle into degrees. Degrees followed by minutes are summed directly; other
 * text is measured as a quantity, whose dimension may hold nothing but an angle to the power 0 or
 * 1. Blank text and other magnitudes throw.
 */
import { I_ANG } from '../../../core/unidades/tipos';
import { gradosDe } from './busca-rumbo';
import { dimCero, dimEnPalabras } from './dimension';
import { GRADO } from './direccion';
import { textoDe } from './junta';
import { leeMagnitud } from './magnitud';
import { cierre } from './texto';
import type { OpLectura } from './tipos';

const CON_UNIDAD = /[°º'′]|(?<!\p{L})(?:deg|rad|grad|rev|grados?)(?!\p{L})/iu;

/** The angle behind «∠», in degrees. A bare number is in degrees; π/6 and a letter of the sheet are what they are in its formulas. */
export function leeAngulo(escrito: string, op: OpLectura = {}): number {
  let texto = escrito.trim();
  if (texto.startsWith('(') && cierre(texto, 0) === texto.length - 1) texto = texto.slice(1, -1).trim();
  if (!texto) throw new Error('Falta el ángulo detrás de «∠».');
  // The sign waits for the total: -30° 15' is -(30 + 15/60) = -30.25, not -29.75.
  if (/^-?\d+\s*[°º]\s*\d/.test(texto)) return texto.startsWith('-') ? -gradosDe(texto.slice(1)) : gradosDe(texto);
  const conUnidad = CON_UNIDAD.test(texto);
  const { si, dim, unit } = leeMagnitud(texto.replace(/º/g, '°').replace(/\s*grados?$/i, '°'), op, '°');
  const exponente = dim?.[I_ANG] ?? 0;
  if (!dimCero(dim?.map((e, i) => (i === I_ANG ? 0 : e)))) {
    const esto = dimEnPalabras(dim, textoDe(unit));
    throw new Error(`«∠${escrito.trim()}»: el ángulo tiene que ser un ángulo, y esto está ${esto}.`);
  }
  if (exponente !== 0 && exponente !== 1) {
    throw new Error(
      `«∠${escrito.trim()}»: el ángulo quedó elevado a ${exponente} (por ejemplo π/(6 rad) es «rad⁻¹»). Escriba «∠(π/6) rad» o «∠30°».`,
    );
  }
  // A result of π/6 that carries an angle is in radians and becomes 30; a bare 30 stays 30.
  return exponente === 1 || conUnidad ? si * GRADO : si;
}
