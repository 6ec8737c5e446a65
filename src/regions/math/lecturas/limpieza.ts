import { conMotivo } from '../../../core/comun/errores';
import { NOMBRE_GRIEGO } from '../../../core/lenguaje/griegas';

/** The LaTeX of a formula field, made ready for reading. Pure: texts in, texts or Spanish errors out. */

const HUECO = /\\placeholder(?:\[[^\]]*\])?\s*\{\s*\}/g;
const HUECOS_AL_FINAL = /(?:\s*\\placeholder(?:\[[^\]]*\])?\s*\{\s*\})+\s*$/;
/** What stands before a hole that begins its group. The field may leave the mark in front of a number typed there. */
const ABRE_GRUPO = /(?:^|[{([&]|\\\\)\s*$/;

export const HUECO_TEXTO = 'Quedan huecos por llenar en la fórmula: el tabulador salta de uno a otro.';
const FRACCION_VACIA =
  'Hay una raíz o una fracción con un hueco vacío: escribe algo dentro o bórrala (el tabulador salta al hueco).';
const EXPONENTE_VACIO = 'Hay un exponente o un subíndice vacío: escribe algo dentro o bórralo.';

const VACIAS = [
  /\\(?:[dt]?frac|sqrt|binom)\s*(?:\[[^\]]*\])?\s*\{\s*\}/,
  /\\(?:[dt]?frac|binom)\s*\{[^{}]*\}\s*\{\s*\}/,
];
/** The field draws no parentheses that fill a root, a fraction or an exponent alone. */
const PARENTESIS_VACIO = /\{\s*\\left\(\s*\\right\)\s*\}/g;
const SUELTO = /[\^_]\s*\{\s*\}/;

const INVISIBLE = [
  /\\(?:mathrm|text|textrm|operatorname|mathit|mathbf|mbox)\s*\{\s*\}/g,
  /\\(?:left|right)\s*\./g,
  /\\(?:[,;:! ]|(?:quad|qquad|displaystyle|textstyle|scriptstyle|scriptscriptstyle|enspace|thinspace|medspace|thickspace|negthinspace|strut|mathstrut)(?![a-zA-Z]))/g,
  /\\\\|[~{}\s]/g,
];

/** Whether anything readable is left in a formula. */
export const tieneContenido = (latex: string): boolean => INVISIBLE.reduce((t, re) => t.replace(re, ''), latex) !== '';

/** The degree mark before a temperature's letter stays: the core reads it as that temperature. */
const TEMPERATURA = String.raw`\s*(?:\\[,;: ]\s*(?=\\(?:mathrm|text)))?(?:\\(?:mathrm|text|operatorname)\s*)?\{?\s*[CFKR](?![a-zA-Z])`;

const N = String.raw`(?:\d|\{,\}|\.)+`;
const GRADOS = String.raw`\\,\\mathrm\{deg\}`;
/** 3₄₅°, with the degree inside the index or behind it. */
const POLAR = new RegExp(
  String.raw`(?<!(?:^|[^\\a-zA-Z])[a-zA-Z]+|[\d.}_])(${N})_(?:\{(?:\\left\()?(-?${N})${GRADOS}(?:\\right\))?\}|\{?(-?${N})\}?${GRADOS})`,
  'g',
);

const GRIEGAS = [...NOMBRE_GRIEGO.keys()].join('|');
/** Behind a letter, a parenthesis, a root or a power no decimal begins: (a + b).2 is a product, as 2.(a + b) is. */
const POR = String.raw`(?<!\\(?:log|i*int|sum|prod|lim)(?:[_^](?:\w|\{[^{}]*\}))+)(?<=(?<!\\[a-zA-Z]*)[a-zA-Z]|\\(?:${GRIEGAS})|\\right(?:[)|]|\\rbrack ?)|(?<!\{,|\\begin\{\w*)\}|(?:[_^]|\\sqrt ?)\d)\.`;
/** The same before a letter or a parenthesis, where nothing else is read; the points of an address are none. */
export const PUNTO_POR = new RegExp(
  String.raw`(?<!^\s*(?:https?:|www\.).*)${POR}(?=[a-zA-Z]|\\left\(|\\(?:sqrt|frac|${GRIEGAS})(?![a-zA-Z]))`,
  'g',
);

const UNIDADES: [RegExp, string][] = [
  // x̄ as other programs copy it
  [/([a-zA-Z])\u0304/g, '\\bar{$1}'],
  [new RegExp(String.raw`${POR}(?=\d)`, 'g'), '\\cdot '],
  // «760 mm Hg», «76 cm de Hg»
  [/(?<![a-zA-Z])([cm]m|in)(?:\\,|\s)*(?:de(?:\\,|\s)*)?Hg(?![a-zA-Z])/g, '\\mathrm{$1Hg}'],
  // «2h30min», «1m75cm», «2kg500g»
  [
    /(?<=\d)(?:h(?=\d+(?:min|s)(?![a-z]))|min(?=\d+s(?![a-z]))|m(?=\d+cm(?![a-z]))|k([mg])(?=\d+\1(?![a-z])))/g,
    '$&\\,',
  ],
  // c := n/V = M
  [/(?<=\\coloneq[^=]+=)\s*M\s*$/, '\\mathrm{mol/L}'],
  // «2,5 años luz»
  [/(años?|millas?|libras?|kilogramos?)\\,(luz|náuticas?|fuerza)(?![a-zA-Z])/g, '$1$2'],
  [/\\degree(?![a-zA-Z])\s*/g, '°'],
  // «2πR45°»: no index is in degrees, while «N45°E» is a course
  [
    /(?<=(?<!\\[a-zA-Z]*)[a-zA-Z])(?<!sen|sin|cos|tan|tg|cot|sec|csc|ln|log)(?=\d+(?:\{,\}\d+|\.\d+)?°(?!\s*[A-Z]))/g,
    '\\cdot ',
  ],
  // «20 °c», but not the c of «sen 30°c»
  [/(?<=(?:^|coloneq|[-+=(;,]|\\cdot|\\times)\s*\d+(?:(?:\{,\}|\.)\d+)?(?:\\,|\s)*|=\s*)°\s*c(?![a-zA-Z_])/g, '°C'],
  // «5 W/m2K»
  [/(?<![a-zA-Z\\])m([23])(?=K(?![a-zA-Z]))/g, 'm^$1'],
  [/(?<![a-zA-Z\\])(?:r\.p\.m|R\.P\.M)(?:\.|(?![a-zA-Z]))/g, '\\mathrm{rpm}'],
  // «90 KM/H», as road signs have it
  [/(?<=(?<![a-zA-Z])[kK][mM])(\}\{|\/)H(?![a-zA-Z_])/g, '$1h'],
  [new RegExp(String.raw`\^\s*\{\s*\\circ\s*\}(?!${TEMPERATURA})`, 'g'), '\\,\\mathrm{deg}'],
  [new RegExp(String.raw`\^\\circ(?![a-zA-Z])(?!${TEMPERATURA})`, 'g'), '\\,\\mathrm{deg}'],
  [new RegExp(`°(?!${TEMPERATURA})`, 'g'), '\\,\\mathrm{deg}'],
  [POLAR, '$1\\angle $2$3\\,\\mathrm{deg}'],
  [/\\mathrm\{°([CFKR])\}/g, '\\mathrm{deg$1}'],
  [/\\mathrm\s*\{\s*([a-zA-Z]*)\s*\\Omega\s*\}/g, '\\mathrm{$1ohm}'],
  // «8 V/kΩ», «1,5 mA·kΩ»: beside another unit no k multiplies it
  [/(?<=\\,[a-zA-Z]+(?:\}\{|\\cdot\s*))([kMmG])\\Omega(?![a-zA-Z_])/g, '\\mathrm{$1ohm}'],
  [/\\mathrm\s*\{\s*\\mu\s*([a-zA-Z]+)\s*\}/g, '\\mathrm{u$1}'],
  [/\\mu\s*\\mathrm\s*\{\s*([a-zA-Z]+)\s*\}/g, '\\mathrm{u$1}'],
  // of a pasted «\mathrm{g/cm^3}» the field puts the power behind the unit, where it still raises cm alone
  [/\\(?:mathrm|text)\{\s*([^{}“]*(?:[/*·]|\\cdot|\\,)\s*)([a-zA-Z]+)\}\s*(\^(?:\{[^{}]*\}|\d))/g, '\\mathrm{$1$2$3}'],
];

/** A hole inside a formula that nothing fills: □ dx, □ % and 2□3 have one, \sqrt{□2} is √2. */
function tieneHuecoVacio(latex: string): boolean {
  const hasta = latex.replace(HUECOS_AL_FINAL, '').trimEnd();
  for (const { 0: hueco, index } of hasta.matchAll(HUECO)) {
    const lleno = ABRE_GRUPO.test(hasta.slice(0, index)) && /^\s*\d/.test(hasta.slice(index + hueco.length));
    if (!lleno) return true;
  }
  return false;
}

/** The formula without holes and with its units as the core writes them. Throws when something is still to be filled. */
export function prepareLatex(latex: string): string {
  const hueco = tieneHuecoVacio(latex);
  const sin = latex.replace(HUECO, '');
  const visto = sin.replace(PARENTESIS_VACIO, '{}');
  if (VACIAS.some((re) => re.test(visto))) throw new Error(FRACCION_VACIA);
  if (SUELTO.test(visto)) throw new Error(EXPONENTE_VACIO);
  // Read as nothing, the hole of □ + 2 would give 2.
  if (hueco && tieneContenido(sin)) throw conMotivo(HUECO_TEXTO, { clase: 'huecos' });
  return UNIDADES.reduce((t, [re, por]) => t.replace(re, por), sin);
}

/** Last touch to the translated text: blanks that the translation leaves around the target unit. */
export const fixPlain = (texto: string): string => texto.replace(/[^\S\u2009]+/g, ' ').trim();

/** The 2 of «m2» is its power. */
const PALABRA = /(\\(?:Omega|mu\s?[a-zA-Z]*)(?![a-zA-Z])|\\[a-zA-Z]+|[a-zA-Z]+)([23](?![\d.{]))?/g;

/** The first words of a text as the units that they are. */
export function enRedonda(latex: string, cuantas = Number.POSITIVE_INFINITY): string {
  let faltan = cuantas;
  return latex.replace(PALABRA, (todo, palabra: string, potencia?: string) => {
    if (faltan === 0 || /^\\(?!Omega|mu)/.test(palabra)) return todo;
    faltan--;
    return `\\mathrm{${palabra}}${potencia ? `^${potencia}` : ''}`;
  });
}
