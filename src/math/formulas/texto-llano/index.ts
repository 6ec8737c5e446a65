import { SIMBOLO_LLANO } from './simbolos';

export { SIMBOLO_LLANO } from './simbolos';

const RE_HUECO = /\\placeholder\s*(\{[^{}]*\})?|#[?@0]/g;
/** A template that a plain field can take: a function with room for its argument. */
const RE_FUNCION = /^\w+\(\)$/;
const RE_ORDEN = /\\[a-zA-Z]+\s*\{[a-zA-Z]\}|\\[a-zA-Z]+\s?|\\[{},;%\s]/g;

/** What the core reads in a bare sign, the ∫ of «Integral(1)», ∂ or ←: written in a field it says nothing. */
export const esSignoSuelto = (leido: string): boolean =>
  /^(?:(?:Integral|Sum|Product|Limit|Derivative)\((?:[a-z1]?(?:, [a-z])?|Integral\(.*)\)|(?:[Aa]bs|norm)\(\)|\[\]|partial|nabla\W?|angle|leftarrow)$/.test(
    leido,
  );

/** The calculation core's own reading, which knows fractions, roots and functions. */
function lecturaDelNucleo(latex: string): string | null {
  try {
    const bridge = (globalThis as { BRVLATEX?: { aPlano(t: string): unknown } }).BRVLATEX;
    const leido = bridge?.aPlano(latex);
    const texto = typeof leido === 'string' ? leido : ((leido as { texto?: string } | undefined)?.texto ?? '');
    return texto && !texto.includes('\\') ? texto : null;
  } catch {
    return null;
  }
}

/** The LaTeX of one insertion as a person would type it in a plain field, or null when it cannot be written there. */
export function latexAtexto(latex: string | null | undefined): string | null {
  // a comma would part two values
  const entero = String(latex ?? '').replaceAll('{,}', '.');
  const sinHuecos = entero.replace(RE_HUECO, '');
  const simbolo = SIMBOLO_LLANO.get(sinHuecos.trim());
  if (simbolo !== undefined) return simbolo;
  if (!sinHuecos.includes('\\')) return sinHuecos.replaceAll('{}', '');
  const texto = sinHuecos.replace(
    RE_ORDEN,
    (orden) => SIMBOLO_LLANO.get(orden.replace(/\s/g, '')) ?? SIMBOLO_LLANO.get(orden.trim()) ?? orden,
  );
  if (!texto.includes('\\')) return texto.replace(/[{}]/g, '');
  const leido = lecturaDelNucleo(sinHuecos) ?? '';
  // the core reads «Abs()» in a bare | and in |□|, which has room for its argument
  const seEscribe = sinHuecos === entero ? !esSignoSuelto(leido) : RE_FUNCION.test(leido);
  return (seEscribe && leido) || null;
}
