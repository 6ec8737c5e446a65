import { latexToPlain } from '../../core/lenguaje/latex';
import { esSignoSuelto, SIMBOLO_LLANO } from '../../math/formulas/texto-llano';

/** Stands for a slot while the formula is turned into text. */
const HUECO = 'Ж';

const LLANO: readonly [RegExp, string][] = [
  [/^\(\(Ж\)\/\(Ж\)\)$/, '/'],
  // what stands before the caret is written already
  [/^Ж(?=[*!_])/, ''],
  [/\*\*\((\w+|Ж)\)/g, '^$1'],
  [/unidad_percent/g, '%'],
  [/unidad_deg\b/g, '°'],
  [/^unidad_/, ' '],
  [/unidad_/g, ''],
  [/\bsin(?=h?\()/g, 'sen'],
  [/\basin(?=\()/g, 'arcsen'],
  [/\bAbs(?=\()/g, 'abs'],
];

/** What expressions write in their own way, and the laboratories read as well. */
const DE_EXPRESION = /^(?:[⇒⇔×⊈∘,;]|verdadero|falso|inf|eps)$/;

/** Signs that only a formula has, the n+1 below a letter, and operators whose slots nobody could tell apart in a line. */
const SOLO_FORMULA = /\\|\w_$|\b(?:Integral|Limit|Sum|Product)\(.*Ж|\/\((?:d|partial)Ж/;

/** Boxes of a card that hold a name to be shown, and no expression. */
const TITULO = /^(?:titulo|[xyz]lab|label)\d*$/;

/** The same for a card in which most boxes hold expressions; null in the others. */
export const teclaEnTarjeta = (campo: Element, latex: string): ReturnType<typeof textoDeTecla> | null =>
  TITULO.test((campo as HTMLElement).dataset.clave ?? '') ? null : textoDeTecla(latex);

/**
 * What a key or a card writes into an expression, with the caret in its first slot; null when it has no place in a line
 * of text.
 */
export function textoDeTecla(latex: string): { texto: string; cursor: number } | null {
  // a subscript alone is read with a name, which stands before the caret
  const suelto = /^_\{[^#]/.test(latex);
  const entero = `${suelto ? 'x' : ''}${latex.replace(/#[?@0]/g, HUECO)}`;
  const leido = LLANO.reduce((t, [de, a]) => t.replace(de, a), latexToPlain(entero)).slice(suelto ? 1 : 0);
  const llano = DE_EXPRESION.test(leido)
    ? leido
    : (SIMBOLO_LLANO.get(latex.trim()) ?? SIMBOLO_LLANO.get(`\\${leido}`) ?? leido);
  if (SOLO_FORMULA.test(llano) || esSignoSuelto(llano)) return null;
  const hueco = llano.indexOf(HUECO);
  const texto = llano.replaceAll(HUECO, '');
  return { texto, cursor: hueco < 0 ? texto.length : hueco };
}
