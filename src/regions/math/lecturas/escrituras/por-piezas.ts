const COMPARA = /[<>=]|\\(?:le|ge|leq|geq|leqslant|geqslant|neq?)(?![a-z])/;
const BLANCO = String.raw`(?:\\[,;: ]|\s)*`;
/** «3 − x, si x < 1» */
const PIEZA = new RegExp(`^(.+?)${BLANCO},?${BLANCO}(?<!\\\\[a-zA-Z]*)si${BLANCO}(.+)$`, 's');
const SEPARA = new RegExp(`;|(?<![{\\\\]),(?!\\}|${BLANCO}si)`);

/** «3 − x, x < 1» */
const CON_COMA = new RegExp(`^(.+?)${BLANCO}(?<![{\\\\]),(?!\\})${BLANCO}(.+)$`, 's');

function enCasos(cuerpo: string): string | null {
  const [separa, pieza] = cuerpo.includes('si') ? [SEPARA, PIEZA] : [';', CON_COMA];
  const piezas = cuerpo.split(separa).map((p) => pieza.exec(p));
  const son = piezas.every((p) => p && COMPARA.test(p[2]!) && !COMPARA.test(p[1]!));
  return son ? `\\begin{cases}${piezas.map((p) => `${p![1]}&${p![2]}`).join('\\\\')}\\end{cases}` : null;
}

const LLAVES = /^\s*\\left(?:\\lbrace|\\\{)(.+)\\right(?:\\rbrace|\\\}|\.)\s*$/s;

/**
 * «f(x) := 3 − x si x < 1», as it is spoken, with the brace of its pieces; so is «f(x) := {x² si x < 0; 2x si x ≥ 0}», which
 * would be a set. Null for any other formula.
 */
export function porPiezas(latex: string): string | null {
  const [, cabeza, cuerpo] = /^([^=]*\\right\))\s*(?:\\coloneqq?(?![a-z])|=)\s*(.+)$/s.exec(latex) ?? [];
  const piezas = cuerpo ? enCasos(LLAVES.exec(cuerpo)?.[1] ?? cuerpo) : null;
  return piezas && `${cabeza}\\coloneq${piezas}`;
}
