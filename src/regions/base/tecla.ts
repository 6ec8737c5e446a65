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

/** What a key or a card writes into an expression, with the caret in its first slot. */
export function textoDeTecla(latex: string): { texto: string; cursor: number } {
  const llano = LLANO.reduce((t, [de, a]) => t.replace(de, a), latexToPlain(latex.replace(/#[?@0]/g, HUECO)));
  const hueco = llano.indexOf(HUECO);
  const texto = llano.replaceAll(HUECO, '');
  return { texto, cursor: hueco < 0 ? texto.length : hueco };
}
