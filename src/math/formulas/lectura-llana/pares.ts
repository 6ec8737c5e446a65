/** One piece of LaTeX at a time: a sign that has its size already, an optional argument, a text, a command, or a sign. */
const PIEZA =
  /\\(?:left|right|middle|[bB]igg?[lrm]?)\s*(?:\\[a-zA-Z]+|\\.|.)|\\\\(?:\[[^\]]*\])?|\\(?:sqrt|placeholder)\s*\[[^\]]*\]|\\(?:text|begin|end|operatorname)\s*\{[^{}]*\}|\\(?:[a-zA-Z]+|.)|[\s\S]/g;

const PAREJA: Readonly<Record<string, string>> = { ')': '(', ']': '[', '}': '{' };
const CON_TAMANO: Readonly<Record<string, string>> = {
  '(': '\\left(',
  ')': '\\right)',
  '[': '\\left\\lbrack ',
  ']': '\\right\\rbrack ',
};

/** «log(4,5)» as a formula field writes it, with parentheses that grow. */
export function conPares(latex: string): string {
  if (!/(?<!\\left|\\right)[)\]]/.test(latex)) return latex;
  const piezas = latex.match(PIEZA) ?? [];
  const abiertas: number[] = [];
  const casadas = new Set<number>();
  piezas.forEach((pieza, i) => {
    if (/^[([{]$/.test(pieza)) abiertas.push(i);
    if (!PAREJA[pieza]) return;
    const abre = abiertas.pop();
    if (abre !== undefined && piezas[abre] === PAREJA[pieza]) casadas.add(abre).add(i);
  });
  return piezas.map((pieza, i) => (casadas.has(i) ? (CON_TAMANO[pieza] ?? pieza) : pieza)).join('');
}
