import { toLatex } from '../../../core/evaluador/muestra';
import { recorre } from '../../../core/lenguaje/arbol';
import type { Nodo } from '../../../core/lenguaje/tipos';
import { type Hoja, ladosDe, lee } from './lee';
import { nombreDeHoja } from './nombres';

/**
 * What a plain field holds, typeset; null when it is no expression. The names in `locales` are variables there: after a
 * number, t would be set as tonnes. `cambia` has the last word on how each side is read.
 */
export function latexDe(
  texto: string,
  locales: readonly string[],
  hoja: Hoja = {},
  cambia = (n: Nodo): Nodo => n,
): string | null {
  try {
    const s = lee(texto, hoja);
    const partes = ladosDe(s) ?? ('expr' in s && s.expr ? [s.expr] : null);
    if (!partes) return null;
    const suyos = locales.map((n) => nombreDeHoja(n));
    // the g of 1/2 g t^2 is the sheet's; that of 3 g/L is none
    const deHoja = (n: string): boolean =>
      !!hoja.esVariable?.(n) && !new RegExp(`(?<!\\p{L})${n}\\s*/\\s*\\p{L}`, 'u').test(texto);
    for (const parte of partes) {
      recorre(parte, (n) => {
        if (n.type === 'id' && (suyos.includes(n.name) || deHoja(n.name))) n.unitHint = false;
        return undefined;
      });
    }
    return partes.map((parte) => toLatex(cambia(parte))).join(' = ');
  } catch {
    return null;
  }
}
