import { latexToPlain } from '../../core/lenguaje/latex';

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

/** Boxes of a card that hold a name to be shown, and no expression. */
const TITULO = /^(?:titulo|[xyz]lab|label)\d*$/;

/** The same for a card in which most boxes hold expressions; null in the others. */
export const teclaEnTarjeta = (campo: Element, latex: string): ReturnType<typeof textoDeTecla> | null =>
  TITULO.test((campo as HTMLElement).dataset.clave ?? '') ? null : textoDeTecla(latex);

/** What a key or a card writes into an expression, with the caret in its first slot. */
export function textoDeTecla(latex: string): { texto: string; cursor: number } {
  const llano = LLANO.reduce((t, [de, a]) => t.replace(de, a), latexToPlain(latex.replace(/#[?@0]/g, HUECO)));
  const hueco = llano.indexOf(HUECO);
  const texto = llano.replaceAll(HUECO, '');
  return { texto, cursor: hueco < 0 ? texto.length : hueco };
}
