import { bajaElevado } from '../../kits/campo/acentos';

const MAX_ESCRITA = 300;
/** The nearest dollar sign before the last one, and what stands between them. */
const ESCRITA = /(^|[^\\])\$([^$\r\n]+)\$$/;
const DINERO = /^[\d\s.,]+$/;

/** The formula that a text ends with, as somebody types it between dollar signs; null when it is none. */
export function formulaEscrita(texto: string): string | null {
  const leida = ESCRITA.exec(texto.slice(-MAX_ESCRITA - 3));
  const [, antes = '', dentro = ''] = leida ?? [];
  if (!dentro || dentro.length > MAX_ESCRITA || dentro.trim() !== dentro || DINERO.test(dentro)) return null;
  // «de US$10 a US$»
  return /\p{Lu}/u.test(antes) && /^\d/.test(dentro) ? null : dentro.replaceAll('\u00A0', ' ');
}

/** Numbers alone between parentheses or brackets, as in (2,3), are a point or a list. */
const LISTA = /([([][-−\d\s.,;]*[)\]])/;

/** 9,8 is one number: LaTeX would set what follows a comma apart. */
const conDecimales = (latex: string): string =>
  latex
    .split(LISTA)
    .map((t, i) => (i % 2 ? t : t.replace(/(\d),(?=\d)/g, '$1{,}')))
    .join('');

/** One sign that a keyboard has raised: «¹» for "^" and a 1. Several are written so on purpose: SO₄²⁻. */
const ELEVADO = /(?<![⁰¹²³⁴-⁾])[⁰¹²³⁴-⁾](?![⁰¹²³⁴-⁾])/g;

const ENTRE_PARENTESIS = String.raw`\((?:[^()]|\([^()]*\))*\)`;
/** 12, -3, 0,5; -kt, but no ion: e^-, Cl^-(ac). */
const EXPONENTE = new RegExp(String.raw`\^(-?(?:0\{,\})?\d+|-\p{Ll}+(?![\p{Ll}^_({\\])|${ENTRE_PARENTESIS})`, 'gu');

/**
 * What stands between dollars as LaTeX. Without braces, an exponent is a whole number with its sign, or a whole
 * parenthesis: LaTeX would raise the 1 of x^12 alone.
 */
export const enLatex = (escrita: string): string =>
  conDecimales(escrita.replace(ELEVADO, bajaElevado)).replace(EXPONENTE, (todo, exponente: string) =>
    exponente.length > 1 ? `^{${exponente}}` : todo,
  );
