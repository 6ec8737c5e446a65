import { coma as conComa, menos } from '../../core/comun/texto';
import { exponenteDe, prefijoDe } from '../circuito-comun/si';

/** A number as written, with a decimal point, and the prefix before its unit. */
export interface Cantidad {
  num: string;
  pref: string;
}

export const conPunto = (numero: string): string => numero.replace(',', '.');

/** As books print it: 2,2 and −5. */
export const numLibro = (numero: string): string => menos(conComa(numero));

/** Micro has several signs, and one in print. */
export const prefijoLibro = (pref: string): string => (exponenteDe(pref) === -6 ? 'µ' : pref);

/** A numeral over 10^e, digit by digit. */
export function corre(numero: string, e: number): string {
  const [, signo = '', entera = '', decimal = ''] = /^(-?)0*(\d*)\.?(\d*)$/.exec(numero) ?? [];
  const cifras = (entera || '0').padStart(e + 1, '0');
  const corte = cifras.length - e;
  const resto = (cifras.slice(corte) + decimal).replace(/0+$/, '');
  return signo + cifras.slice(0, corte) + (resto && `.${resto}`);
}

/** The prefix that was written, or a higher one for a long number. No digit is lost, and none is ever lowered. */
export function conSuPrefijo(numero: string, pref: string, base: string): Cantidad {
  const num = conPunto(numero);
  const e0 = exponenteDe(pref) ?? 0;
  const cifras = num.replace(/^-?0*/, '').split('.')[0]!.length;
  const paso = base && cifras >= 4 ? Math.min(9 - e0, 3 * Math.floor((cifras - 1) / 3)) : 0;
  return paso > 0 ? { num: corre(num, paso), pref: prefijoDe(e0 + paso) } : { num, pref: prefijoLibro(pref) };
}

const cuatro = (x: number): number => Number(x.toPrecision(4));

/** The shortest decimal form, without an exponent. */
export const decimal = (x: number): string => {
  const corto = String(x + 0);
  return corto.includes('e') ? x.toFixed(20).replace(/\.?0+$/, '') : corto;
};

/** The prefix and the number before it that suit a value. */
export function escalado(x: number): { m: number; e: number } {
  if (Math.abs(x) < 1e-15) return { m: 0, e: 0 };
  const e = Math.min(9, Math.max(-12, 3 * Math.floor(Math.log10(Math.abs(x)) / 3)));
  const m = cuatro(x / 10 ** e);
  return Math.abs(m) >= 1000 && e < 9 ? { m: cuatro(x / 10 ** (e + 3)), e: e + 3 } : { m, e };
}

/** A number with four digits and its prefix; null for one that is not finite. */
export function ingenieria(x: number): Cantidad | null {
  if (!Number.isFinite(x)) return null;
  const { m, e } = escalado(x);
  return { num: decimal(m), pref: prefijoDe(e) };
}

/** «2+2j Ω», from parts in book form. */
export const complejoLibro = (a: string, neg: boolean, b: string, unidad: string): string =>
  `${a}${neg ? '−' : '+'}${b}j${unidad}`;
