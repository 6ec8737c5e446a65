import { abrevia } from '../../../core/comun/texto';
import { textoLlano } from '../a-texto';
import { sinSobrantes } from '../lecturas/parentesis';

/** «name =», with its subscript. */
export const ASIGNA = /^((?!\\(?:frac|sqrt))(?:\\Delta\s*)?(?:\\?\p{L}+ ?\d*)(?:_(?:\w|\{[^{}]*\}))?)\s*=(?!=)/u;

/** What is defined or asked for already. */
export const ORDEN = /\\(?:to|rightarrow|coloneq)/;

/** v = d/t = asks for a value, although v has none. */
export const DOS_IGUALES = /=[^=]+=/;

/** «f(x) = 2x + 1», «y = f(x) = 2x + 1», «f(x, y) = x² + y²»: what stands in parentheses is used behind the sign. */
export const FUNCION =
  /^(?:y\s*=\s*)?(((?:p(?:H|OH)|[a-zA-Z])(?:_(?:\w|\{\w+\}))?)\\left\(((?:[a-zA-Z]|\\[a-z]+)(?:,\s*(?:[a-zA-Z]|\\[a-z]+))*)\\right\))\s*=(?!=)/;

/** A formula as a button names it. */
export const enCorto = (latex: string): string =>
  abrevia(sinSobrantes(textoLlano(latex)).replace(/\s*=\s*/, ' = '), 30);
