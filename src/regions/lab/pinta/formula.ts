import { el } from '../../../kits/dom';
import { tex } from '../../../kits/tipografia';

const CIFRAS = /\d+/g;
/** Stands for a number while its place in a typeset formula is looked for. */
const MARCA = 0x4e00;
const MARCAS = /[\u4e00-\u9fff]/g;
/** After these a number is one piece, however long. After a command or a raised sign only its first digit would be. */
const SUELTO = /(?:^|[\s{([+\-=<>,;:|/]|\\,|\{,\}|\\text\{−\})$/;
/** What is remembered of formulas that may come again. */
const MAX_MOLDES = 500;

/** The formula without its numbers: those of one mould differ in digits alone. */
const moldeDe = (latex: string): string =>
  latex.replace(CIFRAS, (n, donde: number) =>
    SUELTO.test(latex.slice(Math.max(0, donde - 9), donde)) ? '#' : '#'.repeat(n.length + 1),
  );

const TEX = /\\(?:[a-zA-Z]+|.)|[{}]|[^\\{}]+/gs;
const ABRE = new Set(['{', '\\begin', '\\left']);
const CIERRA = new Set(['}', '\\end', '\\right']);
/** A blank beside these is part of one statement: «x = 2 ⇒ y = 3», «y′: 2x». */
const SIGUE_ANTES = /(?:\\(?:Rightarrow|Leftrightarrow|Longrightarrow|iff|implies|to|therefore)|:)\s*$/;
const SIGUE_DESPUES = /^\s*\\(?:Rightarrow|Leftrightarrow|Longrightarrow|iff|implies|to|therefore)(?![a-zA-Z])/;

/** What stands side by side in one formula, with wide blanks between: each goes to the next line whole, if it can. */
export function enunciados(latex: string): string[] {
  if (!latex.includes('quad')) return [latex];
  const trozos = [''];
  let hondo = 0;
  for (const [signo] of latex.matchAll(TEX)) {
    if (ABRE.has(signo)) hondo++;
    else if (CIERRA.has(signo)) hondo--;
    if (hondo === 0 && signo === '\\\\') return [latex];
    if (hondo === 0 && /^\\q?quad$/.test(signo)) trozos.push('');
    else trozos[trozos.length - 1] += signo;
  }
  const juntos: string[] = [];
  for (const trozo of trozos) {
    const antes = juntos.at(-1);
    if (antes !== undefined && !trozo.trim()) continue;
    if (antes !== undefined && (!antes.trim() || SIGUE_ANTES.test(antes) || SIGUE_DESPUES.test(trozo)))
      juntos.splice(-1, 1, `${antes}\\quad ${trozo}`);
    else juntos.push(trozo);
  }
  return juntos;
}

function pon(nodo: HTMLElement, latex: string, display: boolean): void {
  const partes = display ? enunciados(latex) : [latex];
  if (partes.length === 1) {
    tex(nodo, latex, { display, muda: true });
    return;
  }
  nodo.className = 'torv-lab-enunciados';
  for (const parte of partes) {
    const trozo = el('span');
    tex(trozo, parte, { display, muda: true });
    nodo.append(trozo);
  }
}

/** For each mould, in which order the numbers stand on the page: below a fraction bar comes first. */
const ordenes = new Map<string, readonly number[]>();

function ordenDe(molde: string, latex: string, display: boolean): readonly number[] {
  const clave = `${display}${molde}`;
  const visto = ordenes.get(clave);
  if (visto) return visto;
  let i = 0;
  const probeta = el('span');
  pon(
    probeta,
    latex.replace(CIFRAS, () => String.fromCharCode(MARCA + i++)),
    display,
  );
  const orden = [...(probeta.textContent ?? '').matchAll(MARCAS)].map(([marca]) => marca.charCodeAt(0) - MARCA);
  if (ordenes.size >= MAX_MOLDES) ordenes.clear();
  ordenes.set(clave, orden);
  return orden;
}

interface Puesta {
  latex: string;
  molde: string;
  /** Where each number stands; null until somebody asks, and empty where they don't match what was written. */
  sitios: Text[] | null;
  orden: readonly number[];
}

const puestas = new WeakMap<HTMLElement, Puesta>();

function textosCon(nodo: HTMLElement): Text[] {
  const anda = document.createTreeWalker(nodo, NodeFilter.SHOW_TEXT);
  const textos: Text[] = [];
  while (anda.nextNode()) if (/\d/.test(anda.currentNode.nodeValue ?? '')) textos.push(anda.currentNode as Text);
  return textos;
}

function compone(nodo: HTMLElement, latex: string, molde: string, display: boolean): void {
  const dentro = el('span');
  pon(dentro, latex, display);
  nodo.replaceChildren(dentro);
  puestas.set(nodo, { latex, molde, sitios: null, orden: [] });
}

/** The text in which a number stands, once it is whole there: the typesetter puts the last digit of 31² apart. */
function sitioDe(numero: string, textos: Text[]): Text | null {
  for (let junto = ''; ; ) {
    const texto = textos.shift();
    const cifras = texto?.data.match(CIFRAS) ?? [];
    if (!texto || cifras.length !== 1 || !numero.startsWith(junto + cifras[0])) return null;
    junto += cifras[0];
    if (junto === numero) {
      texto.data = texto.data.replace(CIFRAS, numero);
      return texto;
    }
    texto.data = '';
  }
}

/** Learns where each number of a formula stands, the first time that only its numbers change. */
function aprende(nodo: HTMLElement, p: Puesta, display: boolean): Text[] {
  const numeros = p.latex.match(CIFRAS) ?? [];
  p.orden = ordenDe(p.molde, p.latex, display);
  const textos = textosCon(nodo);
  const sitios = p.orden.map((i) => sitioDe(numeros[i] ?? '', textos));
  const casan = sitios.length === numeros.length && textos.length === 0;
  return casan ? sitios.filter((t) => t !== null) : [];
}

/** Something else is written into the element. */
export const olvidaFormula = (nodo: HTMLElement): void => void puestas.delete(nodo);

/**
 * Typesets a formula, without a copy for screen readers: what holds it has a name. Where only numbers differ from what
 * stands there, they are written in their places, which takes a hundredth of the time.
 */
export function formula(nodo: HTMLElement, latex: string, display = false): void {
  const p = puestas.get(nodo);
  if (p?.latex === latex) return;
  const molde = moldeDe(latex);
  if (p?.molde === molde) p.sitios ??= aprende(nodo, p, display);
  const numeros = latex.match(CIFRAS) ?? [];
  if (p?.molde !== molde || p.sitios?.length !== numeros.length) {
    compone(nodo, latex, molde, display);
    return;
  }
  for (const [j, texto] of p.sitios.entries()) {
    const nuevo = texto.data.replace(CIFRAS, numeros[p.orden[j]!]!);
    if (nuevo !== texto.data) texto.data = nuevo;
  }
  p.latex = latex;
}
