const POTENCIA = String.raw`10\^(?:\d|\{[-−+]?\d+\})`;
/** 7,2·10^8, typed or pasted, with one digit before the comma, and the unit that it measures. */
const NUMERO = String.raw`\d(?:(?:\{,\}|[.,])\d+)?\s*(?:\\cdot|\\times|[·×])\s*${POTENCIA}`;
const UNIDAD = String.raw`(?:(?:\\,)*(?:\\mathrm\{[^{}]*\}|[a-zA-Z]+)(?:\^(?:\d|\{-?\d+\}))?)?`;
const ENTRE = new RegExp(String.raw`(?<=${NUMERO}${UNIDAD})(\s*(?::|\\div)\s*)(${NUMERO}${UNIDAD})(?![\w^])`, 'g');
const LOGARITMO = new RegExp(String.raw`(\\log(?:_(?:\d|\{\d+\}))?)\s*(${NUMERO})(?![\w^])`, 'g');

/**
 * 7,2·10⁸ : 3,6·10⁵ and −log 1,33·10⁻³: a number in scientific notation is one number, where the order of the signs would
 * divide by its first part, or take the logarithm of it.
 */
export const conCientificas = (latex: string): string =>
  latex.includes('10^') ? latex.replace(ENTRE, '$1\\left($2\\right)').replace(LOGARITMO, '$1\\left($2\\right)') : latex;
