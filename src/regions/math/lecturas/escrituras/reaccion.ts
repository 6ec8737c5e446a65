import { esElemento } from '../../../../kits/sustancias';

/** LaTeX that says how a formula stands and nothing of what it says. */
const ADORNO = /\\(?:left|right|mathrm|text|ce)(?![a-zA-Z])|\\[,;:! ]|[{}\s]/g;
const FLECHA = /\\(?:to|rightarrow|longrightarrow|rightleftharpoons|leftrightarrow)/;
/** «2H_2O», «Ca(OH)_2», «SO_4^2-», «CO_2(g)», the electrons «2e^-» and the heat, in words or as «393,5 kJ» */
const SUSTANCIA =
  /^\d*e\^?-$|^(?:calor|luz)$|^[\d,.]+k(?:J|cal)$|^\d*(?:[A-Z][a-z]?|\((?:[A-Z][a-z]?(?:_\d+)?)+\)|_\d+)+(?:\^\d*[+-])?(?:\((?:s|l|g|ac|aq)\))?$/;

/** What a thermochemical equation tells behind its substances: «ΔH = −393,5 kJ». */
const ENTALPIA = /[\s,;(]*(?:\\[,;]\s*)*\\Delta\s*(?:_\w\s*)?H[^=<>]{0,20}[=<>].*$/;

const sustancias = (lado: string): string[] => lado.split(/(?<!\^\d*)\+/);

/**
 * Whether a formula is a chemical reaction: written to be read, with nothing to work out. A lone letter behind the
 * arrow is the one that an equation is solved for.
 */
export function esReaccion(latex: string): boolean {
  const lados = latex.replace(ENTALPIA, '').replace(ADORNO, '').split(FLECHA);
  if (lados.length !== 2 || /^[A-Z](?:_\d+)?$/.test(lados[1]!)) return false;
  return /_|\^\d*[+-]/.test(lados.join('')) && lados.every((lado) => sustancias(lado).every((s) => SUSTANCIA.test(s)));
}

/** A number behind an element or a closed group; that before a substance counts its molecules. */
const CUENTA = /([A-Z][a-z]?|\)|\\right\))(\d+)/g;
/** «Cu^2+→»: a sign without anything to add is the charge. */
const CARGA = /\^(\d)([+-])(?=[+-]|\s*(?:\\(?:to|rightarrow|rightleftharpoons)(?![a-z])|$))/g;

/**
 * «2H2+O2→2H2O» as it is printed: its numbers below the line, charges above it, and «<->» as the arrows of an equilibrium.
 * Null for everything else: only symbols of elements count, and one of the substances is a compound or an ion, which «V1→V2»
 * has not.
 */
export function comoSeImprime(latex: string): string | null {
  if (!FLECHA.test(latex)) return null;
  const otro = latex
    .replace(/<\s*\\to(?![a-z])\s*/, '\\rightleftharpoons ')
    .replace(CARGA, '^{$1$2}')
    .replace(CUENTA, (_, simbolo: string, n: string) => `${simbolo}_${n.length > 1 ? `{${n}}` : n}`);
  const simbolos = otro
    .replace(ENTALPIA, '')
    .replace(ADORNO, '')
    .replace(FLECHA, '+')
    .replace(/\((?:s|l|g|ac|aq)\)/g, '')
    .match(/[A-Z][a-z]?/g);
  const compuesto = /[A-Z][a-z]?(?:_\d+)?\(?[A-Z]/.test(otro.replace(ADORNO, ''));
  const esQuimica = (compuesto || /\^\{\d?[+-]\}/.test(otro)) && simbolos?.every(esElemento) && esReaccion(otro);
  return esQuimica ? otro : null;
}

/** The same; null too for what is written so already. */
export function conSubindices(latex: string): string | null {
  const otro = comoSeImprime(latex);
  return otro === latex ? null : otro;
}

/**
 * The symbols of a reaction, which are printed upright: «H_» and «O» in H₂O. A typeset formula keeps the letter that has
 * the subscript or the charge apart from those before it: «PbI_» is there «Pb» and «I_», and the «Fe» of Fe³⁺ «F» and «e».
 */
export function simbolosDe(latex: string): string[] {
  if (!esReaccion(latex)) return [];
  const palabras =
    latex
      .replace(ENTALPIA, '')
      .replace(ADORNO, '')
      .replace(FLECHA, ' ')
      .match(/[A-Za-z]+[_^]?/g) ?? [];
  return palabras
    .flatMap((p) => (/..[_^]$/.test(p) ? [p, p.slice(0, -2), p.slice(-2)] : [p]))
    .map((p) => p.replace('^', ''));
}
