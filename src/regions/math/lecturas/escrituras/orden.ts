/** «factor x² − 9», «derivada ln x»: these words may be names as well. */
const DE_ALGO = String.raw`(?=(?:\\,)*(?:[\dx]|\\[lsofe]))`;
/** Imperatives, and words that are functions too where a parenthesis follows: «derivada(x²)». */
const VERBOS: readonly (readonly [manda: string, nombra: string, orden: string])[] = [
  ['factoriza|descompone', `factorizar|descomponer|factor${DE_ALGO}`, 'factorizar'],
  ['simplifica', 'simplificar', 'simplificar'],
  ['desarrolla|expande', 'desarrollar|expandir', 'desarrollar'],
  ['deriva', `derivadade|derivar|derivada${DE_ALGO}`, 'derivar'],
  // the field has made the sign of the word
  ['integra', String.raw`\\int\s*de|integrar`, 'integrar'],
  ['resuelve', 'resolver', 'resolver'],
];
/** The blanks of «factoriza x² − 9» are gone: «factorizado» and «derivada» are other words. */
const OTRA_PALABRA = String.raw`(?!(?:d[oae]s?|ci[oó]n|ndo|r|les?|l|bles?|tiv[oa]s?)(?![a-z])|_|\s*(?:\\coloneq|=|$))`;
/** «desarrollar (x + 1)³» speaks of the power too; in «factorizar(x² − 9)» the bracket is the function's. */
const DE_FUNCION = String.raw`(?!\\left\((?:(?!\\left|\\right)[\s\S])*\\right\)(?!\^|\\left\()|\\left\((?:(?!\\right)[\s\S])*\\left)`;
const CON_ORDEN = VERBOS.flatMap(([manda, nombra, orden]) => {
  const verbo = `(?:${nombra})${DE_FUNCION}|(?:${manda})${OTRA_PALABRA}`;
  const resto = String.raw`(?:\\,)*(.+?)(?:=|\\to)?\s*$`;
  const patron = new RegExp(String.raw`^\s*(\\frac\{)?(?:${verbo})${resto}`);
  // «simplificar (x² − 1)/(x + 1)» is drawn as a quotient of the order
  const entera =
    /^(?:factoriz|simplific|desarroll)/.test(orden) && new RegExp(String.raw`^\s*(\\frac\{)(?:${nombra})${resto}`);
  return [patron, ...(entera ? [entera] : [])].map((p) => [p, orden] as const);
});

/** «factoriza x² − 9», «derivada de x³»: the order as the formula language writes it, behind an arrow. */
export function conOrden(latex: string): string {
  for (const [patron, orden] of CON_ORDEN) {
    const [, fraccion = '', cuenta] = patron.exec(latex) ?? [];
    if (cuenta && !/\\(?:to|coloneq)(?![a-z])/.test(cuenta) && (orden === 'resolver' || !cuenta.includes('=')))
      return `${fraccion}${cuenta}\\to ${orden}`;
  }
  return latex;
}
