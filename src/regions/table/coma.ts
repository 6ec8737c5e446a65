import { SIN_PARENTESIS } from '../../core/lenguaje/funciones';

const SIGNO = /([\p{L}_][\p{L}\d_]*)?\s*\(|[[{]|[)\]}]|(?<=\d),(?=\d)/gu;
/** Before a parenthesis with one number in it; «log(3,2)» has a base. */
const DE_UNO = new Set(
  ['pi', 'π', 'sqrt', 'raiz', 'raíz', 'abs', ...SIN_PARENTESIS].filter((n) => !/^l(og|g)/i.test(n)),
);

/** The expression with decimal points: as in formulas, «0,5x» has a decimal comma wherever no list is possible. */
export function comaDecimal(texto: string): string {
  /** For each open bracket, whether a list may stand in it. */
  const listas = [false];
  return texto.replace(SIGNO, (signo, nombre?: string) => {
    if (signo === ',') return listas.at(-1) ? ',' : '.';
    if (/[)\]}]/.test(signo)) {
      if (listas.length > 1) listas.pop();
    } else {
      const simple = signo.endsWith('(') && (!nombre || DE_UNO.has(nombre));
      listas.push(!simple || listas.at(-1) === true);
    }
    return signo;
  });
}
