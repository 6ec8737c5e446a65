/** What holds its content together without parentheses: the text before the brace that opens it. */
const RAIZ = /\\sqrt(?:\[[^\]]*\])?$/;
const NUMERADOR = /\\[dt]?frac$/;
const POTENCIA = /\^$/;
/** «f^{(4)}», «f^{(n+1)}(x)»: the order of a derivative keeps them. */
const SUELTO = /^(?:\w|\\[a-zA-Z]+|\d+)\s*$/;

/** As far back as a command can begin. */
const ATRAS = 80;

/** Where the group that the brace opens ends, or −1. */
function cierre(latex: string, abre: number): number {
  let nivel = 0;
  for (let i = abre; i < latex.length; i++) {
    if (latex[i] === '\\') i++;
    else if (latex[i] === '{') nivel++;
    else if (latex[i] === '}' && --nivel === 0) return i;
  }
  return -1;
}

const PAR = /\\(left|right)(?![a-zA-Z])/g;

/** The inside of a text that is one pair of parentheses from end to end, without a list in it; else null. */
function dentroDelPar(texto: string): string | null {
  const limpio = texto.trim();
  if (!limpio.startsWith('\\left(') || !limpio.endsWith('\\right)')) return null;
  const dentro = limpio.slice(6, -7);
  let nivel = 0;
  for (const [, lado] of dentro.matchAll(PAR)) {
    nivel += lado === 'left' ? 1 : -1;
    if (nivel < 0) return null;
  }
  return dentro.trim() === '' || /[,;](?!\})/.test(dentro.replace(/\\[,;]/g, '')) ? null : dentro;
}

function sobran(antes: string, dentro: string, despues: string, esDenominador: boolean): boolean {
  if (POTENCIA.test(antes)) return !SUELTO.test(dentro) && !/^\s*\\left\(/.test(despues);
  return esDenominador || RAIZ.test(antes) || NUMERADOR.test(antes);
}

/** The marks of «f''» and one more typed later: no typesetter takes two exponents. */
const ENTRE_PRIMAS = /(?<=\\(?:double)?prime\s*)\}\^\{(?=\\(?:double)?prime)/g;

/**
 * A formula to be read: without the parentheses that its author needed on one line, and that a root, a fraction or an
 * exponent makes idle. «\sqrt{\left(2gh\right)}» is √2gh.
 */
export function sinParentesisOciosos(escrita: string): string {
  const latex = escrita.includes('prime}^') ? escrita.replace(ENTRE_PRIMAS, ' ') : escrita;
  if (!latex.includes('\\left(')) return latex;
  let salida = '';
  let denominador = -1;
  for (let i = 0; i < latex.length; i++) {
    const fin = latex[i] === '{' && latex[i - 1] !== '\\' ? cierre(latex, i) : -1;
    if (fin < 0) {
      salida += latex[i];
      continue;
    }
    const antes = latex.slice(Math.max(0, i - ATRAS), i);
    if (NUMERADOR.test(antes)) denominador = fin + 1;
    if (/\\[dt]?frac\w$/.test(antes)) denominador = i;
    const grupo = latex.slice(i + 1, fin);
    const dentro = dentroDelPar(grupo);
    const ocioso = dentro !== null && sobran(antes, dentro, latex.slice(fin + 1), i === denominador);
    salida += `{${sinParentesisOciosos(ocioso ? dentro : grupo)}}`;
    i = fin;
  }
  return salida;
}
