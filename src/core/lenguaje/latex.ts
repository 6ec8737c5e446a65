import { isUnit } from '../unidades/lee';
import { edoConCondiciones, formaDiferencial } from './diferencial';
import { sumaMedidas } from './mezcladas';

/** Something that cannot be read faithfully, in words for the user. */
export interface Duda {
  tipo: string;
  mensaje: string;
  /** The sign is written to be read: nothing is calculated with it. */
  soloEscritura?: boolean;
}

export interface OpcionesPuente {
  /** Upright names are units and come marked as such. */
  unidades?: boolean;
  /** Thin spaces come as such: behind a number they tell a measure from a product. */
  huecos?: boolean;
  /** Receives what could not be read. */
  dudas?: Duda[];
}

/** What translates the formula field's LaTeX; it hangs on the page's global object as `BRVLATEX`. */
export interface PuenteLatex {
  aPlano(latex: unknown, opciones?: OpcionesPuente): string;
  /** The name with its Greek letters spelled, ω as omega; null when nothing changes. */
  aliasGriego(nombre: unknown): string | null;
}

const MAX_OVER = 50;
const OVER = /\\over(?![A-Za-z])/;

/** From i, the brace that opens (paso −1) or closes (paso 1) the group around it; -1 or the length when there is none. */
function llaveDeFuera(s: string, i: number, paso: 1 | -1): number {
  const [entra, sale] = paso > 0 ? ['{', '}'] : ['}', '{'];
  let hondo = 0;
  let k = i;
  for (; k >= 0 && k < s.length; k += paso) {
    if (s[k] === entra) hondo++;
    else if (s[k] === sale && hondo-- === 0) break;
  }
  return k;
}

/** The old fraction of TeX, {1 \over 2}, as \frac{1}{2}. */
export function quitaOver(latex: string): string {
  let s = latex;
  for (let n = 0; n < MAX_OVER; n++) {
    const i = s.search(OVER);
    if (i < 0) break;
    const abre = llaveDeFuera(s, i - 1, -1);
    const cierra = llaveDeFuera(s, i + 5, 1);
    const enGrupo = abre >= 0 && cierra < s.length;
    const fraccion = `\\frac{${s.slice(abre + 1, i).trim()}}{${s.slice(i + 5, cierra).trim()}}`;
    s = s.slice(0, enGrupo ? abre : abre + 1) + fraccion + s.slice(enGrupo ? cierra + 1 : cierra);
  }
  return s;
}

const vulgar = (c: string): string => {
  const [arriba, abajo] = c.normalize('NFKD').split('⁄');
  return `\\frac{${arriba}}{${abajo}}`;
};

/** What the field writes and the bridge has no need to know. */
const PREVIAS: readonly [RegExp, string | ((c: string) => string)][] = [
  [/[¼-¾⅓-⅞]/g, vulgar],
  // the decimal comma; any other comma separates
  [/(\d) ?\{ ?, ?\} ?(?=\d)/g, '$1.'],
  // sen^(−1) is the key of every calculator
  [/\^ ?\{ ?\\left ?\( ?[-−] ?1 ?\\right ?\) ?\}/g, '^{-1}'],
  [/\\mathrel ?\{ ?(?:\\to|\\rightarrow) ?\}/g, '->'],
  [/\\mathrel ?\{ ?: ?= ?\}/g, ':='],
  [/\\(?:coloneqq?|assign)(?![A-Za-z])/g, ':='],
  [/\\(?:longrightarrow|rightarrow|to)(?![A-Za-z])/g, '->'],
  // n!=120→n is an equation with a factorial; "not equal" has nothing to solve for
  [/! ?=(?=[^=!]*->)/, '! = '],
];

const ESTILO_PEGADO =
  /(?<![\w\\])(mathrm|mathit|mathsf|mathbf|mathtt|textrm|text|operatorname)_?\(? ?([A-Za-zΩμ°]{1,6})(?![\wΩμ°])(?: ?\))?/g;

/** A style command that lost its backslash: «mathrmkg» is the unit; «texto» is a name like any other. */
const sinEstiloPegado = (plano: string): string =>
  plano.replace(ESTILO_PEGADO, (todo, estilo: string, nombre: string) =>
    isUnit(nombre) ? `unidad_${nombre}` : estilo === 'text' ? todo : nombre,
  );

/**
 * The formula field's LaTeX as the plain text that `parse` reads. Upright names come as units unless the options say
 * otherwise. Never throws: what cannot be read goes to the caller's list of doubts.
 */
export function latexToPlain(latex: unknown, opciones: OpcionesPuente = {}): string {
  const escrito = quitaOver(String(latex ?? '').replace(/\s+/g, ' '));
  const previo = PREVIAS.reduce((t, [patron, por]) => t.replace(patron, por as string), escrito);
  const puente = (globalThis as { BRVLATEX?: PuenteLatex }).BRVLATEX;
  if (!puente) return previo;
  const plano = sinEstiloPegado(puente.aPlano(sumaMedidas(previo), { unidades: true, ...opciones }));
  return edoConCondiciones(formaDiferencial(plano));
}
