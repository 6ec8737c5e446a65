import { sinSignoDeMiles } from '../../../../math/formulas/lectura-llana';

/** 1.250 €: the point of such an amount parts its thousands. */
const MONEDA = /(?:\\,|\s)*\\(?:euro(?![a-z]) ?|pounds(?![a-z]) ?|text\{\\\$\}|\$)/g;

/** The thousands and millions of «2,5 k€» and «3 M€», which are neither a letter nor a molar. */
const MULTIPLO = new RegExp(String.raw`(?<=\d)(?:\\,|\s)*([kM])(?=${MONEDA.source})`, 'g');

/** What «1,08 $/€» leaves without its signs. */
const SIN_NADA_ABAJO = /\\frac\{((?:[^{}]|\{,\})*)\}\{\s*\}/g;

/** An amount of money without its sign, as the sheet counts with it; null where there is none. */
export function sinMoneda(latex: string): string | null {
  const otro = latex.replace(MULTIPLO, (_, m: string) => (m === 'k' ? '\\cdot10^3' : '\\cdot10^6')).replace(MONEDA, '');
  return otro === latex ? null : sinSignoDeMiles(otro.replace(SIN_NADA_ABAJO, '$1'));
}
