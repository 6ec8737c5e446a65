import { latexAtexto } from '../../math/formulas/texto-llano';

/** What a key or a card writes in a program; null for what has no text. */
export function comoPython(latex: string): { texto: string } | null {
  const texto = latexAtexto(latex);
  return texto ? { texto: texto.replaceAll('^', '**').replace(/[{}]/g, '') } : null;
}
