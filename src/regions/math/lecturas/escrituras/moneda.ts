import { sinComaDeMiles, sinSignoDeMiles } from '../../../../math/formulas/lectura-llana';
import { sinComasDeMiles } from './millones';

/** 1.250 €: the point of such an amount parts its thousands. */
const MONEDA = /(?:\\,|\s)*\\(?:euro(?![a-z]) ?|pounds(?![a-z]) ?|text\{\\\$\}|\$)/g;
/** «15 % de $1,200»: the word goes on standing apart. */
const TRAS_PALABRA = new RegExp(String.raw`(?<=(?<!\\[a-z]*)[a-z])${MONEDA.source}(?=\d)`, 'g');

/** The thousands and millions of «2,5 k€» and «3 M€», which are neither a letter nor a molar. */
const MULTIPLO = new RegExp(String.raw`(?<=\d)(?:\\,|\s)*([kM])(?=${MONEDA.source})`, 'g');

/** What «1,08 $/€» leaves without its signs. */
const SIN_NADA_ABAJO = /\\frac\{((?:[^{}]|\{,\})*)\}\{\s*\}/g;

/** $12,000 has no thousandths; but a litre may cost 1,459 €. */
const MILES_CON_COMA = /\\(?:pounds(?![a-z])|text\{\\\$\}|\$)\s*\d{1,3}\{,\}\d{3}(?!\d)/;

/** An amount of money without its sign, as the sheet counts with it; null where there is none. */
export function sinMoneda(latex: string): string | null {
  const otro = latex
    .replace(MULTIPLO, (_, m: string) => (m === 'k' ? '\\cdot10^3' : '\\cdot10^6'))
    .replace(TRAS_PALABRA, '\\,')
    .replace(MONEDA, '');
  if (otro === latex) return null;
  const llano = otro.replace(SIN_NADA_ABAJO, '$1');
  const entero = MILES_CON_COMA.test(latex) ? sinComaDeMiles(llano) : sinSignoDeMiles(llano);
  return sinComasDeMiles(entero) ?? entero;
}
