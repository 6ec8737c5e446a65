import { abrevia } from '../../../core/comun/texto';
import { nameToLatex, nombreTecleado } from '../../../core/escritura';
import { comoAMano, comoSeEscribe } from '../a-texto';

/** «name =», with its subscript. ΣF = 0 gives no value; x̄ is a mean, z̄ the conjugate of a number. */
export const ASIGNA =
  /^((?!\\(?:frac|sqrt|(?:log|ln|sin|cos|tan)(?![a-z])))(?:\\(?:Delta|(?:Sigma|sum)(?!.*=\s*0$))\s*)?(?:\\(?:bar|overline)\{[a-vxy]\}|[a-vxy]\u0304|\\?\p{L}+ ?\d*)(?:_(?:\w|\{[^{}]*\}))?)\s*=(?!=)/u;

/** What is defined or asked for already. */
export const ORDEN = /\\(?:to|rightarrow|coloneq)/;

/** v = d/t = asks for a value, although v has none. The sign in P(X = 0) is none of them. */
export const DOS_IGUALES = /=(?![^()]*\\right\)).*[^=].*=(?![^()]*\\right\))/;

/**
 * «f(x) = 2x + 1», «y = f(x) = 2x + 1», «f(x, y) = x² + y²»: what stands in parentheses is used behind the sign. Economics calls
 * its functions CT, CMg and IMe too.
 */
export const FUNCION =
  /^(?:y\s*=\s*)?(((?:p(?:H|OH)|[BCI][MT][eg]?|[a-zA-Z])(?:_(?:\w|\{\w+\}))?)\\left\(((?:[a-zA-Z]|\\[a-z]+)(?:,\s*(?:[a-zA-Z]|\\[a-z]+))*)\\right\))\s*=(?!=)/;

/** What was written, without the sign that asks for a value or a letter. */
export const sinPregunta = (latex: string): string => latex.replace(/(?:\\(?:to|rightarrow)|=)\s*$/, '');

/** An equation without the letter that it was asked for: x + y = 10 → x. */
export const sinFlecha = (latex: string): string => latex.replace(/\\(?:to|rightarrow)(?![a-z]).*$/s, '');

/** An equation as a question for one of its letters. */
export const paraLetra = (latex: string, letra: string, boton = 'Resolver para') => ({
  boton: `${boton} ${nombreTecleado(letra)}`,
  ayuda: 'Busca esa letra aunque tenga un valor más arriba',
  latex: `${sinPregunta(latex)}\\to ${nameToLatex(letra)}`,
});

/** A formula as a sentence names it: v := 5 m/s², E = ½·m·v². */
export const enFrase = (latex: string): string => comoAMano(comoSeEscribe(latex)).replace(/\s*(:?=)\s*/, ' $1 ');

/** The same on a button. */
export const enCorto = (latex: string): string => abrevia(enFrase(latex), 30);
