import { GRIEGA_A_LATEX } from '../../../core/lenguaje/griegas';
import { ESPACIOS, SIN_TEXTO } from './tablas';

/** Commands that another form of the source says as well. */
const IGUAL_QUE: ReadonlyMap<string, string> = new Map(
  Object.entries({
    mleft: '\\left',
    mright: '\\right',
    lbrack: '[',
    rbrack: ']',
    lbrace: '\\{',
    rbrace: '\\}',
    lparen: '(',
    rparen: ')',
    lvert: '|',
    rvert: '|',
    vert: '|',
    mid: '|',
    lVert: '\\|',
    rVert: '\\|',
    Vert: '\\|',
    degree: '°',
    ohm: '\\Omega ',
    textmu: '\\mu ',
    differentialD: '\\mathrm{d}',
    capitalDifferentialD: '\\mathrm{d}',
    doublebar: '\\|',
  }),
);

/** Characters that a command says. Those that the plain text reads by itself stay. */
const CARACTERES: ReadonlyMap<string, string> = new Map([
  ...[...GRIEGA_A_LATEX].map(([letra, orden]): [string, string] => [letra, `\\${orden} `]),
  ...Object.entries({
    µ: '\\mu ',
    Ω: '\\Omega ',
    '∆': '\\Delta ',
    '∫': '\\int ',
    '∬': '\\iint ',
    '∭': '\\iiint ',
    '∑': '\\sum ',
    '∏': '\\prod ',
    '∂': '\\partial ',
    '∇': '\\nabla ',
    '∞': '\\infty ',
    '∠': '\\angle ',
    '·': '\\cdot ',
    '⋅': '\\cdot ',
    '×': '\\times ',
    '÷': '/',
    '−': '-',
    '‖': '\\|',
    '⌊': '\\lfloor ',
    '⌋': '\\rfloor ',
    '⌈': '\\lceil ',
    '⌉': '\\rceil ',
    '⟨': '\\langle ',
    '⟩': '\\rangle ',
    º: '°',
    '″': '′′',
    '\u200b': '',
    '\u2062': '',
  }),
]);

function ordenNormal(nombre: string): string {
  if (SIN_TEXTO.has(nombre)) return '';
  if (ESPACIOS.has(nombre)) return '\\,';
  return IGUAL_QUE.get(nombre) ?? `\\${nombre}`;
}

const GRADO = /(?:\{ ?\} ?)?\^ ?(?:\{ ?\\circ ?\}|\\circ(?![A-Za-z]) ?)/g;

const VERSOR = /\\(hat|widehat|vec|overrightarrow) ?\{ ?\\?([ijk])(?:math)? ?\}/g;
const FLECHA_I = /\\(?:vec|overrightarrow) ?\{ ?(?:i|\\imath) ?\}/;

/**
 * î, ĵ and k̂ as the vectors that they are: a bare i would be the imaginary unit. With arrows, j and k may be a current
 * and a wave, so there they are read so only beside an i.
 */
function versores(latex: string): string {
  const conFlechas = FLECHA_I.test(latex);
  return latex.replace(VERSOR, (todo, marca: string, letra: string) => {
    if (!marca.endsWith('hat') && !conFlechas) return todo;
    const celdas = ['i', 'j', 'k'].map((eje) => (eje === letra ? 1 : 0));
    return `\\begin{pmatrix}${celdas.join('\\\\')}\\end{pmatrix}`;
  });
}

/** One form for what can be written in several: brackets, bars, degrees, Greek letters and signs of Unicode. */
export function prepara(latex: string): string {
  const escrito = latex
    .replace(/\s+/g, ' ')
    .replace(/\\([A-Za-z]+)( ?)|\\.|[^\x20-\x7e]/g, (todo, nombre?: string, blanco = '') => {
      if (!nombre) return CARACTERES.get(todo) ?? todo;
      // the blank behind a command only ends its name
      const normal = ordenNormal(nombre);
      return /^\\[A-Za-z]+$/.test(normal) ? normal + blanco : normal;
    })
    .replace(/\\(left|right) (?=\S)/g, '\\$1')
    .replace(GRADO, '°');
  return versores(escrito);
}
