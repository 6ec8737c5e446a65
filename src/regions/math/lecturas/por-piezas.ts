const COMPARA = /[<>]|\\(?:le|ge|leq|geq|leqslant|geqslant|neq?)(?![a-z])/;
const BLANCO = String.raw`(?:\\[,;: ]|\s)*`;
/** «3 − x, si x < 1» */
const PIEZA = new RegExp(`^(.+?)${BLANCO},?${BLANCO}(?<!\\\\[a-zA-Z]*)si${BLANCO}(.+)$`, 's');
const SEPARA = new RegExp(`;|(?<!\\{),(?!\\}|${BLANCO}si)`);

/** «f(x) := 3 − x si x < 1», as it is spoken, with the brace of its pieces; null for any other formula. */
export function porPiezas(latex: string): string | null {
  const [, cabeza, cuerpo] = /^([^=]*\\right\)\s*\\coloneqq?(?![a-z])\s*)(.+)$/s.exec(latex) ?? [];
  const piezas = cuerpo?.includes('si') ? cuerpo.split(SEPARA).map((p) => PIEZA.exec(p)) : [];
  const son = piezas.every((p) => p && COMPARA.test(p[2]!) && !COMPARA.test(p[1]!));
  if (!piezas.length || !son) return null;
  return `${cabeza}\\begin{cases}${piezas.map((p) => `${p![1]}&${p![2]}`).join('\\\\')}\\end{cases}`;
}
