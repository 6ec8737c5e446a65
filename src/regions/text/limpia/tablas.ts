import { RE_COLOR } from '../../../math/dibujo/paleta-color';
import { FAMILIAS } from '../catalogo';

/** The longest LaTeX of a formula, expression of a live value, formula of a cell, and whole text. */
export const TOPES_TEXTO = { tex: 8000, vivo: 400, celda: 500, todo: 2_000_000 } as const;

const lista = (texto: string): string[] => texto.trim().split(/\s+/);

/** Elements that stay, and those that turn into another. The rest is unwrapped or, below, dropped. */
export const TAGS: ReadonlyMap<string, string> = new Map([
  ...lista(
    `b i u s sub sup br hr p h1 h2 h3 ul ol li blockquote mark span a code small
     table thead tbody tr td th colgroup col caption`,
  ).map((t): [string, string] => [t, t]),
  ...Object.entries({ strong: 'b', em: 'i', strike: 's', del: 's', font: 'span', tfoot: 'tbody' }),
  ...Object.entries({ h4: 'h3', h5: 'h3', h6: 'h3' }),
  ...lista('div figcaption pre center section article main header footer').map((t): [string, string] => [t, 'p']),
]);

/** A selector of what goes with all that is in it. */
export const DESCARTA = lista(
  `script style iframe object embed svg math template noscript link meta form input button select textarea
   video audio canvas img picture source base title .torv-hueco`,
).join();

/** Unwrapped, but their words stand on lines of their own. */
export const SUELTOS: ReadonlySet<string> = new Set(
  lista('dt dd summary legend address aside figure nav details fieldset dl hgroup search dialog menu'),
);

export const BLOQUES: ReadonlySet<string> = new Set(lista('p h1 h2 h3 li blockquote td th caption'));

export const RE_CLASE = /^torv-(?:tex|chk|tab|tt|nowrap|vivo|tramo|(?:c|hl|f|st|li|al|cell|tt|sz)-[a-z0-9]{1,16})$/;
/** The mark of chosen cells, which looks like a class of theirs. */
export const CELDA_ELEGIDA = 'torv-cell-sel';
export const MAX_CLASES = 12;

const LARGO = /^-?\d{1,4}(?:\.\d{1,3})?(?:px|em|%)$/;
const ANCHO_BORDE = /^(?:[0-5]|[0-2]\.5)px$/;
const LINEA = /^(?:none|hidden|solid|dashed|dotted|double)$/;
const LETRAS = new Set(FAMILIAS.map(([valor]) => valor));
const LADOS = ['top', 'right', 'bottom', 'left'];
const SUBRAYADO = /^(?:none|underline|line-through|underline line-through|line-through underline)$/;

type Prueba = { test(valor: string): boolean };

const cada = (propiedades: string, prueba: Prueba): [string, Prueba][] => lista(propiedades).map((p) => [p, prueba]);

/** The style properties that may be saved, each with the values that it may have. */
export const CSS_OK: ReadonlyMap<string, Prueba> = new Map<string, Prueba>([
  ['text-align', /^(?:left|right|center|justify)$/],
  ...cada('text-indent margin-left margin-right margin-top margin-bottom padding-left padding-right', LARGO),
  ['line-height', /^(?:normal|[0-3](?:\.\d{1,2})?|\d{1,3}(?:\.\d{1,2})?(?:px|%|em))$/],
  ['font-size', /^\d{1,3}(?:\.\d{1,2})?(?:px|pt|em|%)$/],
  ['font-family', { test: (valor) => LETRAS.has(valor) }],
  ['font-weight', /^(?:normal|bold|[1-9]00)$/],
  ['font-style', /^(?:normal|italic)$/],
  ...cada('text-decoration text-decoration-line', SUBRAYADO),
  ...cada('color background-color', RE_COLOR),
  ['list-style-type', /^(?:disc|circle|square|none|decimal|(?:lower|upper)-(?:alpha|roman)|"[^"<>();\\]{1,4} ?")$/u],
  ['width', /^\d{1,4}(?:\.\d{1,3})?(?:px|%)$/],
  ['height', /^\d{1,4}(?:\.\d{1,3})?px$/],
  ['vertical-align', /^(?:top|middle|bottom|baseline)$/],
  ['white-space', /^(?:normal|nowrap|pre-wrap)$/],
  ['display', /^inline-block$/],
  ...LADOS.flatMap((lado) => [
    ...cada(`border-${lado}-width`, ANCHO_BORDE),
    ...cada(`border-${lado}-style`, LINEA),
    ...cada(`border-${lado}-color`, RE_COLOR),
  ]),
  ['font-variant-numeric', /^tabular-nums$/],
  ['font-variant-caps', /^(?:normal|small-caps)$/],
  ['--tt-dw', ANCHO_BORDE],
  ['--tt-dc', RE_COLOR],
]);

/** Browsers list some properties under the names of their parts. */
export const PARTES: ReadonlyMap<string, string> = new Map([
  ['white-space-collapse', 'white-space'],
  ['text-wrap-mode', 'white-space'],
  ['text-wrap', 'white-space'],
]);

/** What a text from elsewhere leaves behind: it takes the sheet's own look. */
export const CSS_AJENO: ReadonlySet<string> = new Set([
  ...lista(
    `font-weight font-style font-family font-size font-variant-numeric font-variant-caps line-height color background-color
     text-indent margin-left margin-right margin-top margin-bottom padding-left padding-right height vertical-align
     white-space display`,
  ),
  ...LADOS.flatMap((lado) => ['width', 'style', 'color'].map((parte) => `border-${lado}-${parte}`)),
]);
