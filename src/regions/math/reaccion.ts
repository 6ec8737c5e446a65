/** LaTeX that says how a formula stands and nothing of what it says. */
const ADORNO = /\\(?:left|right|mathrm|text|ce)(?![a-zA-Z])|\\[,;:! ]|[{}\s]/g;
const FLECHA = /\\(?:to|rightarrow|longrightarrow|rightleftharpoons|leftrightarrow)/;
/** «2H_2O», «Ca(OH)_2», «SO_4^2-», «CO_2(g)» */
const SUSTANCIA = /^\d*(?:[A-Z][a-z]?|\((?:[A-Z][a-z]?(?:_\d+)?)+\)|_\d+)+(?:\^\d*[+-])?(?:\((?:s|l|g|ac|aq)\))?$/;

const sustancias = (lado: string): string[] => lado.split(/(?<!\^\d*)\+/);

/**
 * Whether a formula is a chemical reaction: written to be read, with nothing to work out. A lone letter behind the
 * arrow is the one that an equation is solved for.
 */
export function esReaccion(latex: string): boolean {
  const lados = latex.replace(ADORNO, '').split(FLECHA);
  if (lados.length !== 2 || /^[A-Z](?:_\d+)?$/.test(lados[1]!)) return false;
  return lados.join('').includes('_') && lados.every((lado) => sustancias(lado).every((s) => SUSTANCIA.test(s)));
}
