import { coma as conComa, menos, punto } from '../../../core/comun/texto';
import { type Cantidad, exponenteDe, prefijoDe } from '../comun/si';

/** As books print it: 2,2 and −5. */
export const numLibro = (numero: string): string => menos(conComa(numero));

/** Micro has several signs, and one in print. */
export const prefijoLibro = (pref: string): string => (exponenteDe(pref) === -6 ? 'µ' : pref);

/** A numeral over 10^e, digit by digit. */
function corre(numero: string, e: number): string {
  const [, signo = '', entera = '', decimal = ''] = /^(-?)0*(\d*)\.?(\d*)$/.exec(numero) ?? [];
  const cifras = (entera || '0').padStart(e + 1, '0');
  const corte = cifras.length - e;
  const resto = (cifras.slice(corte) + decimal).replace(/0+$/, '');
  return signo + cifras.slice(0, corte) + (resto && `.${resto}`);
}

/** The prefix that was written, or a higher one for a long number. No digit is lost, and none is ever lowered. */
export function conSuPrefijo(numero: string, pref: string, base: string): Cantidad {
  const num = punto(numero);
  const e0 = exponenteDe(pref) ?? 0;
  const cifras = num.replace(/^-?0*/, '').split('.')[0]!.length;
  const paso = base && cifras >= 4 ? Math.min(9 - e0, 3 * Math.floor((cifras - 1) / 3)) : 0;
  return paso > 0 ? { num: corre(num, paso), pref: prefijoDe(e0 + paso) } : { num, pref: prefijoLibro(pref) };
}

/** «2+2j Ω», from parts in book form. */
export const complejoLibro = (a: string, neg: boolean, b: string, unidad: string): string =>
  `${a}${neg ? '−' : '+'}${b}j${unidad}`;
