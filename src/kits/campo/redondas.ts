import { texCampo } from '../tipografia';
import { type Atomo, type Caja, type Campo, nucleo } from './nucleo';
import { esVariable } from './sabidas';

/**
 * Units that somebody typed as plain letters are drawn as books print them: upright, with a thin space behind their
 * number. The formula stays as it was written. Which words of it are units is told by who has calculated it.
 */
export type Redondas = ReadonlySet<string>;

interface Pintable<C> extends Atomo {
  render(contexto: C): Caja | null;
}

/** In em. */
const FINO = 0.17;

const deCadaFormula = new WeakMap<Atomo, Redondas>();

const esLetra = (a?: Atomo): boolean =>
  a?.type === 'mord' && /^[a-zA-Zμ]$/.test(a.value ?? '') && !a.style.variantStyle;

/** The signs that are no letters stand apart from the rest of their unit: °C, kΩ. */
const palabra = (letras: string, antes = '', despues = ''): string =>
  `${antes.endsWith('°') ? '°' : ''}${letras}${despues.startsWith('Ω') ? 'Ω' : ''}`;

/** The formula that holds the atom, and what holds it there; nothing in a subscript, which is part of a name. */
function raizDe(atomo: Atomo): { raiz: Atomo; ancestro: Atomo } | null {
  let a = atomo;
  while (a.parent && a.parent.type !== 'root') {
    if (a.parentBranch === 'subscript') return null;
    a = a.parent;
  }
  return a.parent ? { raiz: a.parent, ancestro: a } : null;
}

/** «m» in «m := 5 m» is once the name and once the metre. */
function daNombre(ancestro: Atomo): boolean {
  const hermanos = ancestro.siblings;
  const signo = hermanos.findIndex((a) => a.command === '\\coloneq');
  return signo >= 0 && hermanos.indexOf(ancestro) < signo;
}

/**
 * The mass in «m · 9,8 m/s²», below a variable m: a name that begins a product is no unit, and neither is one behind the
 * sign of a product with a number.
 */
function esFactor(escrita: string, antes: Atomo[]): boolean {
  if (!esVariable(escrita)) return false;
  const previo = antes.findLast((a) => a.type !== 'spacing' && a.type !== 'space');
  if (!previo || previo.type === 'first') return antes[0]?.parent?.type === 'root';
  if (previo.type !== 'mbin') return previo.type !== 'mord' && previo.type !== 'group';
  const factor = antes.slice(0, antes.indexOf(previo)).at(-1);
  return previo.command !== '\\cdot' || !esLetra(factor);
}

/** V is the volt, and V with a subscript a name: among the upright words stands «V_» when that is upright too. */
const conSubindice = (ultima?: Atomo, siguiente?: Atomo): boolean =>
  [ultima, siguiente?.type === 'subsup' ? siguiente : undefined].some((a) => a?.branch('subscript')?.length);

/** Whether the letter belongs to a unit; `primera` when it begins one behind a number. */
function deUnidad(letra: Atomo): { primera: boolean } | null {
  const donde = raizDe(letra);
  const nombres = donde && deCadaFormula.get(donde.raiz);
  if (!nombres?.size) return null;
  const { siblings } = letra;
  const aqui = siblings.indexOf(letra);
  let [desde, hasta] = [aqui, aqui];
  while (esLetra(siblings[desde - 1])) desde--;
  while (esLetra(siblings[hasta + 1])) hasta++;
  const letras = siblings.slice(desde, hasta + 1).map((a) => a.value);
  const escrita = conSubindice(siblings[hasta], siblings[hasta + 1])
    ? `${letras.join('')}_`
    : palabra(letras.join(''), siblings[desde - 1]?.value, siblings[hasta + 1]?.value);
  if (!nombres.has(escrita) || daNombre(donde!.ancestro) || esFactor(escrita, siblings.slice(0, desde))) return null;
  return { primera: desde === aqui && /^\d$/.test(siblings[aqui - 1]?.value ?? '') };
}

/** Teaches the field's letters to be drawn as units. */
export function redondea<C>(clase: Pintable<C>): void {
  const pinta = clase.render;
  clase.render = function (contexto) {
    const unidad = esLetra(this) ? deUnidad(this) : null;
    if (!unidad) return pinta.call(this, contexto);
    const { style } = this;
    // the upright faces have no μ
    if (this.value !== 'μ') this.style = { ...style, variant: 'normal', variantStyle: 'up' };
    try {
      const caja = pinta.call(this, contexto);
      if (caja && unidad.primera) {
        caja.left = FINO;
        caja._width += FINO;
      }
      return caja;
    } finally {
      this.style = style;
    }
  };
}

/** Draws the field's units upright from now on. Again after an edit: some give the field another tree. */
export function redondeaCampo(mf: Campo, nombres: Redondas): void {
  const n = nucleo(mf);
  const raiz = n?.model.at(0).parent;
  if (!n || !raiz || deCadaFormula.get(raiz) === nombres) return;
  deCadaFormula.set(raiz, nombres);
  // any setting of the drawing draws it again
  n.setOptions({ minFontScale: n.options.minFontScale });
}

/** The letters of a word, in a typeset formula: those that stand side by side. */
function* palabrasDe(formula: Element): Generator<HTMLElement[]> {
  let palabra: HTMLElement[] = [];
  for (const letra of formula.querySelectorAll<HTMLElement>('.mathnormal')) {
    if (palabra.length > 0 && letra.previousSibling !== palabra.at(-1)) {
      yield palabra;
      palabra = [];
    }
    palabra.push(letra);
  }
  if (palabra.length > 0) yield palabra;
}

const UNIDADES = String.raw`\p{L}+(?:\d?⋅\p{L}+)*\d?`;
/** The 9,8 m/s² of a fraction, or the km/h that a result is asked in: what stands above the line, the line, what stands below. */
const COCIENTE = new RegExp(String.raw`^\P{L}*${UNIDADES}//\(?${UNIDADES}\)?$`, 'u');
/** What a name that multiplies stands behind. (3 + 2) m and [3; 4] m are metres, and so is the s of a pasted 8 m/s² a second. */
const ANTES_DE_FACTOR = /(?:^|[^\p{L}\d.,\s⋅\]]|(?:^|\P{L})⋅)(?<!\([^()\p{L}]*\)|\d\p{L}+\d?\/)\s*$/u;

/** What stands before a word in the formula, or in its part of a fraction; a number where the whole fraction is a measure. */
function textoAntes(formula: Element, palabra: HTMLElement, nombres: Redondas): string {
  const partes = [...(palabra.closest('.mfrac')?.querySelector('.vlist')?.children ?? [])];
  const fraccion = partes
    .map((p) => p.textContent.replaceAll('\u200b', ''))
    .toReversed()
    .join('/');
  // below 5 V stands a name V
  const esUnidad = (u: string, i: number, todas: string[]): boolean => nombres.has(u) && todas.indexOf(u) === i;
  if (COCIENTE.test(fraccion) && fraccion.match(/\p{L}+/gu)!.every(esUnidad)) return '1';
  const antes = document.createRange();
  antes.setStart(partes.find((p) => p.contains(palabra)) ?? formula, 0);
  antes.setEndBefore(palabra);
  return antes.toString();
}

/** The same for a typeset formula. */
export function redondeaCompuesta(formula: Element, nombres: Redondas): void {
  if (nombres.size === 0 && !formula.querySelector('.torv-unidad')) return;
  const renglones = [...formula.querySelectorAll('.katex-base')];
  const signo = renglones.findIndex((r) => r.textContent.includes(':='));
  for (const [k, renglon] of renglones.entries()) {
    if (k <= signo) continue;
    for (const letras of palabrasDe(renglon)) {
      const antes = letras[0]!.previousSibling?.textContent ?? '';
      const despues = letras.at(-1)!.nextSibling?.textContent ?? '';
      const sola = letras.map((l) => l.textContent).join('');
      const conSub = letras.at(-1)!.nextElementSibling?.querySelector(':scope.msupsub > .vlist-t2') != null;
      const escrita = conSub ? `${sola}_` : palabra(sola, antes, despues);
      const esFactor = esVariable(escrita) && ANTES_DE_FACTOR.test(textoAntes(renglones[0]!, letras[0]!, nombres));
      const es = nombres.has(escrita) && !esFactor && !letras[0]!.closest('.msupsub');
      for (const l of letras) l.classList.toggle('torv-unidad', es);
      letras[0]!.classList.toggle('torv-tras-numero', es && /\d$/.test(antes));
    }
  }
}

/** What a formula has between its letters: commands, with the words, colours and measures that they take. */
const SIN_LETRAS = String.raw`\\(?:(?:text)?color(?:box)?\s*\{[^{}]*\}|(?:begin|end|text\w*|mbox|operatorname\*?|math[a-z]+|placeholder|[hm]space|ce|tag)(?![a-zA-Z])(?:\s*(?:\[[^\]]*\]|\{[^{}]*\}))*|\\\[[^\]]*\]|(?!mu(?![a-zA-Z]))[a-zA-Z]+|[^a-zA-Z])`;
/** One of those, or a letter; one that begins an index is part of a name. */
const PIEZA = new RegExp(`${SIN_LETRAS}|([_^]\\s*)?(\\\\mu(?![a-zA-Z])\\s*|[a-zA-Zμ])`, 'g');

function cambiaLetras(latex: string, cambia: (letra: string, k: number) => string): string {
  let k = 0;
  return latex.replace(PIEZA, (todo, indice?: string, letra?: string) =>
    letra && !indice ? cambia(letra, ++k) : todo,
  );
}

/** The number that a letter has as its colour. */
const numeroDe = ({ style }: HTMLElement): number =>
  (style.color.match(/\d+/g) ?? []).reduce((n, parte) => 256 * n + Number(parte), 0);

const [ABRE, CIERRA] = ['\u0001', '\u0002'];

/**
 * The same for a formula that leaves the program as LaTeX. Which letters are units is seen in the typeset formula, where a
 * colour of its own tells the place of each.
 */
export function redondeaTex(latex: string, nombres: Redondas): string {
  if (nombres.size === 0) return latex;
  const formula = document.createElement('span');
  const deColores = cambiaLetras(latex, (c, k) => `\\textcolor{#${k.toString(16).padStart(6, '0')}}{${c}}`);
  if (!texCampo(formula, deColores)) return latex;
  redondeaCompuesta(formula, nombres);
  const letras = [...formula.querySelectorAll<HTMLElement>('.torv-unidad')];
  const tras = new Map(letras.map((l) => [numeroDe(l), l.classList.contains('torv-tras-numero') ? '\\,' : '']));
  return cambiaLetras(latex, (c, k) => (tras.has(k) ? `${tras.get(k)}${ABRE}${c}${CIERRA}` : c))
    .replaceAll(CIERRA + ABRE, '')
    .replaceAll(ABRE, '\\mathrm{')
    .replaceAll(CIERRA, '}');
}
