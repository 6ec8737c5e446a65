import { Programa, type TextoCampo } from '../../math/programa';
import type { PapelCampo } from './tipos';

/** In a list of cases or values a comma parts them; the field takes the one between two digits for a decimal one. */
const COMA_DECIMAL = /\{,\}/g;

/** The plain text of what a field holds. What cannot be read yet stays as it is: the card then says why. */
export function leeCampo(tex: string, papeles: readonly PapelCampo[], isFunction: (n: string) => boolean): string {
  const lista = papeles.includes('caso') || papeles.includes('rango');
  try {
    return Programa.textoDeCampo(lista ? tex.replace(COMA_DECIMAL, ',') : tex, {
      cond: papeles.includes('cond'),
      isFunction,
    });
  } catch {
    return tex;
  }
}

export function texDe({ tex, txt }: TextoCampo): string {
  const guardado = tex ?? txt;
  try {
    return Programa.texParaCampo(guardado);
  } catch {
    return guardado;
  }
}
