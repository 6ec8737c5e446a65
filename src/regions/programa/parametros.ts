import { motivoDe } from '../../kits/comun';
import { Programa } from '../../math/programa/bloques';
import { avisa } from './avisa';

/** The pieces of a text between its commas. */
const trozos = (texto: string): string[] =>
  Programa.parteArriba(texto, ',')
    .map((t) => t.trim())
    .filter(Boolean);

/** The parameters that somebody wrote; null, with a notice, when they cannot be read. */
export function leeParametros(texto: string): string[] | null {
  const params = trozos(texto);
  try {
    Programa.leeFirma(params);
    return params;
  } catch (error) {
    avisa(`Parámetros: ${motivoDe(error)}`);
    return null;
  }
}
