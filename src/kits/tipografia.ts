import katex from 'katex';
import { escapaXml } from './dom/escapa';
import { iguala } from './dom/iguala';
import { sinParentesisOciosos } from './parentesis';

/** Commands that the sheet and its field write and the typesetter lacks, or draws otherwise than the field. */
export const MACROS_TIPOGRAFIA: Readonly<Record<string, string>> = {
  '\\coloneq': '\\mathrel{:=}',
  '\\coloneqq': '\\mathrel{:=}',
  '\\assign': '\\mathrel{:=}',
  '\\placeholder': '\\mkern1.6mu\\square\\mkern1.6mu',
  '\\doubleprime': '\\prime\\prime',
  '\\differentialD': '\\mathrm{d}',
  '\\exponentialE': '\\mathrm{e}',
  '\\imaginaryI': '\\mathrm{i}',
  '\\imaginaryJ': '\\mathrm{j}',
  '\\euro': '\\text{€}',
  '\\ohm': '\\Omega',
  '\\mbox': '\\text',
  '\\sen': '\\operatorname{sen}',
};

/** Between the rows of a matrix: fractions above each other would touch. The formula field has the same. */
export const ENTRE_FILAS = 1.2;

export interface OpcionesTex {
  /** On a line of its own, with tall fractions and limits above and below. */
  display?: boolean;
  /** Commands of the caller, over those of the sheet. */
  macros?: Record<string, string>;
  /** Without the copy for screen readers, which doubles the cost: the element, or what holds it, has a name of its own. */
  muda?: boolean;
  /** Something large changes in a few places: the rest of the drawing stays as it is laid out. */
  retoca?: boolean;
}

type Salida = 'html' | 'htmlAndMathml';

/** More than anybody reads. The typesetter's time grows with the square of a row of letters. */
const MAX_LARGO = 20_000;
const enTexto = (latex: string): string => (latex.length > MAX_LARGO ? `${latex.slice(0, 1000)}…` : latex);

interface Hecho {
  clave: string;
  nodo: ChildNode | null;
  texto: string;
}
const hecho = new WeakMap<HTMLElement, Hecho>();

const CIFRAS = /\d+/g;
/** The digits of an exponent are set apart from each other. */
const CAMBIAN = /(?<!\^\{?-?\d*)\d+/g;
/** Numbers with their units, whose digits stand in the page in the order in which they are written. */
const EN_FILA = /^(?:[^\\_&#%~]|\\(?:[,;:! ]|(?:cdot|times|mathrm|left|right|rightarrow|approx)(?![a-zA-Z])))*$/;

/** Writes other digits into a formula that is the same but for them. False when it has to be typeset. */
function cambiaCifras(texto: string, { nodo, texto: antes }: Hecho): boolean {
  if (!nodo || !EN_FILA.test(texto) || texto.replace(CAMBIAN, '0') !== antes.replace(CAMBIAN, '0')) return false;
  const textos: Text[] = [];
  const camino = document.createTreeWalker(nodo, NodeFilter.SHOW_TEXT);
  for (let n = camino.nextNode(); n; n = camino.nextNode()) if (/\d/.test((n as Text).data)) textos.push(n as Text);
  const vistas = textos.flatMap((t) => t.data.match(CIFRAS) ?? []);
  if (vistas.join() !== (antes.match(CIFRAS) ?? []).join()) return false;
  const nuevas = texto.match(CIFRAS) ?? [];
  let i = 0;
  for (const t of textos) {
    const data = t.data.replace(CIFRAS, () => nuevas[i++]!);
    if (data !== t.data) t.data = data;
  }
  return true;
}

/** Levels of elements, far more than a formula has. Somewhere above twice as many, laying them out ends the page. */
const MAX_HONDO = 400;

function cabe(nodo: Element, quedan = MAX_HONDO): boolean {
  for (let hijo = nodo.firstElementChild; hijo; hijo = hijo.nextElementSibling) {
    if (quedan === 0 || !cabe(hijo, quedan - 1)) return false;
  }
  return true;
}

function muyHondo(html: string): boolean {
  let nivel = 0;
  for (const [etiqueta] of html.matchAll(/<[^>]*>/g)) {
    if (etiqueta.startsWith('</')) nivel--;
    else if (!etiqueta.endsWith('/>') && ++nivel > MAX_HONDO) return true;
  }
  return false;
}

/** Short formulas, such as the k and the 1 of every loop, come again and again: they are typeset once. */
const moldes = new Map<string, Node>();
const [MAX_MOLDES, MAX_MOLDE] = [300, 60];

function guardaMolde(clave: string, nodo: Node): void {
  if (moldes.size >= MAX_MOLDES) moldes.delete(moldes.keys().next().value!);
  moldes.set(clave, nodo.cloneNode(true));
}

const ajustes = ({ display = false, macros }: OpcionesTex, output: Salida): katex.KatexOptions => ({
  displayMode: display,
  output,
  throwOnError: false,
  trust: false,
  strict: false,
  // in em: a rule or a blank of any size would cover the sheet
  maxSize: 100,
  // each number of a table with units takes some; a command that calls itself still ends at once
  maxExpand: 20_000,
  // a formula may write into this object
  macros: { ...MACROS_TIPOGRAFIA, '\\arraystretch': String(ENTRE_FILAS), ...macros },
});

function compone(el: HTMLElement, texto: string, opciones: OpcionesTex, output: Salida): boolean {
  // results repaint far more often than they change, and an element left alone needs no new layout
  const claveDe = (t: string): string => JSON.stringify([t, !!opciones.display, opciones.macros, output]);
  const clave = claveDe(texto);
  const antes = hecho.get(el);
  if (antes && el.childNodes.length === 1 && el.firstChild === antes.nodo) {
    if (antes.clave === clave) return true;
    const iguales = antes.clave === claveDe(antes.texto);
    if (output === 'html' && iguales && cambiaCifras(texto, antes)) {
      hecho.set(el, { ...antes, clave, texto });
      return true;
    }
  }
  const donde = opciones.retoca && antes && el.firstChild === antes.nodo ? document.createElement('div') : el;
  const molde = moldes.get(clave);
  try {
    const cabria = texto.length <= MAX_LARGO;
    if (molde) donde.replaceChildren(molde.cloneNode(true));
    else if (cabria) katex.render(texto, donde, ajustes(opciones, output));
    if (molde || (cabria && cabe(donde))) {
      if (!molde && texto.length <= MAX_MOLDE && donde.firstChild) guardaMolde(clave, donde.firstChild);
      if (donde !== el) iguala(el, donde);
      hecho.set(el, { clave, nodo: el.firstChild, texto });
      return true;
    }
  } catch {
    // told below
  }
  el.textContent = enTexto(texto);
  return false;
}

/** Rows of a matrix with fractions would touch each other. */
const FILAS_ALTAS = { '\\arraystretch': '1.45' };
const conFracciones = (t: string): boolean => /\\begin\{(?:array|[a-zA-Z]*matrix)\*?\}/.test(t) && t.includes('frac{');

const conMacros = (texto: string, o: OpcionesTex): OpcionesTex =>
  conFracciones(texto) ? { ...o, macros: { ...FILAS_ALTAS, ...o.macros } } : o;

/** Typesets LaTeX into an element. False when it could not: the element then shows the LaTeX as text. */
export const tex = (el: HTMLElement, latex: string | null | undefined, opciones: OpcionesTex = {}): boolean => {
  const texto = sinParentesisOciosos(latex ?? '');
  return compone(el, texto, conMacros(texto, opciones), opciones.muda ? 'html' : 'htmlAndMathml');
};

/** No shorter text has as many levels of elements as would end a page. */
const CORTO = MAX_HONDO * '<span></span>'.length;

/** A formula as the text of a page, in a third of the time that its elements would take. */
export function texEnHTML(latex: string, opciones: OpcionesTex = {}): string {
  const texto = sinParentesisOciosos(latex);
  if (texto.length > MAX_LARGO) return escapaXml(enTexto(texto));
  try {
    const html = katex.renderToString(texto, ajustes(conMacros(texto, opciones), 'htmlAndMathml'));
    if (html.length < CORTO || !muyHondo(html)) return html;
  } catch {
    // shown as text
  }
  return escapaXml(texto);
}

const GUIONES = String.raw`(?:[_^](?:\{[^{}]*\}|\\?\w))*`;
/** Where a pair of parentheses ends, with its exponent: the typesetter would leave a gap around the pair, as in «f (x)». */
const CIERRE = new RegExp(String.raw`\\right(?:\\[a-zA-Z]+|\\?[^a-zA-Z\s])${GUIONES}(?![_^])`, 'g');
const sinHuecos = (latex: string): string =>
  latex.replace(/\\left(?![a-zA-Z])/g, '\\mathopen{}$&').replace(CIERRE, '$&\\mathclose{}');

/** Data in brackets, longer than half a line. Between \left and \right nothing goes on in the next line. */
const LISTA_LARGA = /\\left\\lbrack([^\\{}[\]()^_]{50,})\\right\\rbrack/g;
const conSaltos = (latex: string): string =>
  latex.replace(LISTA_LARGA, (_, datos: string) => `\\lbrack ${datos.replace(/[,;]/g, '$&\\allowbreak ')}\\rbrack `);

/**
 * Typesets a formula as the formula field draws it, so that one can take the place of the other. Without the copy
 * for screen readers, which doubles the cost: the element needs a name of its own.
 */
export const texCampo = (el: HTMLElement, latex: string): boolean =>
  compone(el, `\\displaystyle ${sinHuecos(conSaltos(sinParentesisOciosos(latex)))}`, {}, 'html');

/** The formula for other programs, which read MathML; empty when it cannot be typeset. */
export function mathml(latex: string, display = false): string {
  if (latex.length > MAX_LARGO) return '';
  try {
    const html = katex.renderToString(sinParentesisOciosos(latex), {
      displayMode: display,
      output: 'mathml',
      trust: false,
      strict: false,
      maxExpand: 20_000,
      macros: { ...MACROS_TIPOGRAFIA },
    });
    return /<math.*<\/math>/s.exec(html)?.[0] ?? '';
  } catch {
    return '';
  }
}

/** The longest formula that a text keeps. A longer one, as damaged documents have, would hold up the page. */
const MAX_LATEX = 8000;

/** Whether the typesetter knows everything in a formula: what does not is told, or shown as text. */
export const seCompone = (latex: string): boolean => latex.length <= MAX_LATEX && mathml(latex) !== '';
