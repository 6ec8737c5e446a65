const ALTOS = '⁰¹²³⁴⁵⁶⁷⁸⁹';
const EN_ALTO = /[⁰¹²³⁴⁵⁶⁷⁸⁹⁻]+/g;

const bajados = (altos: string): string => [...altos].map((c) => (c === '⁻' ? '-' : ALTOS.indexOf(c))).join('');

const CAMBIOS: readonly [RegExp, string][] = [
  [/\*\*/g, '^'],
  [/(?<!\\)\b(sin|cos|tan|cot|sec|csc|sinh|cosh|tanh|ln|log|exp)\s*\(/g, '\\$1('],
  [/(?<!\\)\ba(sin|cos|tan)\s*\(/g, '\\arc$1('],
  [/(?<!\\)\b(sen|tg|ctg|senh|arcsen|arctg)\s*\(/g, '\\operatorname{$1}('],
  [/\bsqrt\s*\(([^()]*)\)/g, '\\sqrt{$1}'],
  [/\babs\s*\(([^()]*)\)/g, '\\left|$1\\right|'],
  [/\^\(([^()]*)\)/g, '^{$1}'],
  [/\^(-?\d+(?:\.\d+)?|\\sqrt\{[^{}]*\}|[A-Za-z]\w*)/g, '^{$1}'],
  [/[*·×]/g, ' \\cdot '],
  [/(?<!\\)\b(pi|theta)\b/g, '\\$1'],
  [/(?<=\d)\.(?=\d)/g, '{,}'],
  // what the typesetter would refuse: a sign that waits for something, or two on one letter
  [/([_^])(?![{A-Za-z\d])/g, '$1{}'],
  [/(?<=(?:\}|[_^]\w)\s*)(?=[_^])/g, '{}'],
  [/(?<!\\)[#$%&]/g, '\\$&'],
];

/** Braces that do not match are signs like any other. */
function conLlaves(texto: string): string {
  let abiertas = 0;
  for (const [signo] of texto.matchAll(/(?<!\\)[{}]/g)) {
    abiertas += signo === '{' ? 1 : -1;
    if (abiertas < 0) break;
  }
  return abiertas === 0 ? texto : texto.replace(/(?<!\\)[{}]/g, '\\$&');
}

/** A formula that could not be read, half written as a rule, made readable piece by piece. */
export function respaldo(texto: string): string {
  const llano = texto.replace(EN_ALTO, (altos) => `^(${bajados(altos)})`).replace(/√\s*\(/g, 'sqrt(');
  return CAMBIOS.reduce((t, [de, a]) => t.replace(de, a), conLlaves(llano));
}
