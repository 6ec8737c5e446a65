import { cientificaVolada } from '../../../core/evaluador/frase';
import { valueText } from '../../../core/evaluador/muestra';
import type { Valor } from '../../../core/evaluador/valores';

/** What is no formula, and lengths of the typesetter: «0.5em». */
const APARTE = /\\(?:text|operatorname|mathrm|htmlClass|hspace|rule|color|textcolor)\*?\{[^{}]*\}|\\\\\[[^\]]*\]/g;
const DECIMAL = /(\d)\.(?=\d)/g;
const COMA_DE_LISTA = /(?<![\\{]),(?!\})/g;

/**
 * A result as it is read: with the decimal comma, as it is typed and as plots and cards have it. The commas between the
 * entries of a list make way.
 */
export function comaEnTex(latex: string): string {
  if (!/\d\.\d/.test(latex)) return latex;
  let desde = 0;
  const cambia = (t: string): string => t.replace(COMA_DE_LISTA, ';').replace(DECIMAL, '$1{,}');
  const partes = [...latex.matchAll(APARTE)].flatMap((m) => {
    const antes = cambia(latex.slice(desde, m.index));
    desde = m.index + m[0].length;
    return [antes, m[0]];
  });
  return [...partes, cambia(latex.slice(desde))].join('');
}

/** [1.5, 2; 3, 4]: semicolons part its numbers now, so each row gets its own brackets. */
const conFilas = (texto: string): string =>
  texto.replace(/\[([^[\]]*,[^[\]]*)\]/g, (todo, dentro: string) => {
    const filas = dentro.split(/;\s*/);
    return filas.length > 1 ? `[${filas.map((f) => `[${f}]`).join('; ')}]` : todo;
  });

/** The same in a line of text. */
export const comaEnTexto = (texto: string): string =>
  /\d\.\d/.test(texto)
    ? conFilas(texto)
        .replace(/,(?= ?[-−\d([{])/g, ';')
        .replace(/(?<![\d.])(\d+)\.(?=\d+(?!\d*\.\d|\d))/g, '$1,')
    : texto;

/** A written value as messages, buttons and tooltips tell it: 2,5×10⁻⁶ C. */
export const valorEscrito = (texto: string): string => cientificaVolada(comaEnTexto(texto));

/** A value in those words, with so many digits. */
export const valorDicho = (v: Valor, sig = 6): string => valorEscrito(valueText(v, { sig }));
