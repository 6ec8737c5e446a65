import { bajado, volado } from '../comun/texto';
import { recuerda } from './memo';

type Cambios = readonly (readonly [RegExp, string | ((todo: string, ...grupos: string[]) => string)])[];

const aplica = (texto: string, cambios: Cambios): string =>
  cambios.reduce((t, [patron, por]) => t.replace(patron, por as string), texto);

/** An exponent, with parentheses of its own or without. */
const EXPONENTE = /\^(?:\((-?\d+(?:[./]\d+)?)\)|(-?\d+(?:\.\d+)?))/g;

const PANTALLA: Cambios = [
  [/delta(?:deg)?([CF])/g, 'Δ°$1'],
  [/deg([CFR])(?![a-z])/g, '°$1'],
  [/\bdeg\b/g, '°'],
  [/ohm\b/g, 'Ω'],
  [/\bangstrom\b/g, 'Å'],
  [/\bpercent\b/g, '%'],
  [/\bpermil\b/g, '‰'],
  [/\bu(?=[A-Za-zΩ])/g, 'μ'],
  [EXPONENTE, (_, dentro, suelto) => volado(dentro ?? suelto!)],
];

/** A unit text as it stands on the screen: "uF" → "μF", "m/s^2" → "m/s²". */
export const bonito = recuerda((texto: string) => aplica(texto, PANTALLA));

const LATEX: Cambios = [
  [/[·*]/g, '\\cdot '],
  [EXPONENTE, (_, dentro, suelto) => `^{${dentro ?? suelto}}`],
  [/[⁻⁰¹²³⁴-⁹][⁰¹²³⁴-⁹ᐟ]*/g, (alto) => `^{${bajado(alto)}}`],
  [/delta(?:deg)?([CF])/g, '\\Delta^{\\circ}$1'],
  [/deg([CFR])(?![a-z])/g, '^{\\circ}$1'],
  [/deg\b/g, '^{\\circ}'],
  [/ohm\b/g, '\\Omega'],
  [/\bangstrom\b/g, 'Å'],
  [/(?<![\w\\])u(?=[A-Za-z\\])|[\u03bc\u00b5]/g, '\\mu '],
];

/** A unit text in LaTeX with its thin space before it; empty for no unit. */
export const unitLatex: (texto: string | null | undefined) => string = (() => {
  const escribe = recuerda((t) => `\\,\\mathrm{${aplica(t, LATEX)}}`);
  return (t) => (t ? escribe(t) : '');
})();
