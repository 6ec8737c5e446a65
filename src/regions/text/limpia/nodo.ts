import { limpiaAtributos } from './atributos';
import { desenvuelve, enBlanco, esBloque, mete } from './estructura';
import type { OpcionesLimpia } from './recorta';
import { DESCARTA, SUELTOS, TAGS } from './tablas';

/** Elements inside elements; what lies deeper is only text. */
const MAX_HONDO = 30;

const SIN_PESO = /(?:^|[;\s])font-weight\s*:\s*(?:normal|[1-4]00)\b/i;
/** Emphasis that foreign text marks by style alone. */
const ENFASIS: [tag: string, estilo: RegExp][] = [
  ['b', /(?:^|[;\s])font-weight\s*:\s*(?:bold|[6-9]00)\b/i],
  ['i', /(?:^|[;\s])font-style\s*:\s*italic\b/i],
  ['sub', /(?:^|[;\s])vertical-align\s*:\s*sub\b/i],
  ['sup', /(?:^|[;\s])vertical-align\s*:\s*super\b/i],
];

interface Contexto extends OpcionesLimpia {
  /** Inside preformatted text, where line ends and blanks count. */
  pre?: boolean;
}

const DE_LINEA = /^(?:span|b|i|u|s|sub|sup|a|code|small|mark)$/;
const acabaLinea = ({ localName }: Element): boolean =>
  SUELTOS.has(localName) || !DE_LINEA.test(TAGS.get(localName) ?? 'span');

/** Leaves only the text of an element, with its lines. */
function aplana(el: Element): void {
  const piezas: ChildNode[] = [];
  const recorre = (nodo: Element): void => {
    for (const hijo of nodo.childNodes) {
      if (hijo.nodeType === Node.TEXT_NODE) piezas.push(hijo.cloneNode() as Text);
      if (hijo.nodeType !== Node.ELEMENT_NODE) continue;
      recorre(hijo as Element);
      if (acabaLinea(hijo as Element) && piezas.at(-1)?.nodeName !== 'BR') {
        piezas.push(el.ownerDocument.createElement('br'));
      }
    }
  };
  recorre(el);
  if (piezas.at(-1)?.nodeName === 'BR') piezas.pop();
  el.replaceChildren();
  mete(el, piezas);
}

function renombra(el: Element, tag: string): Element {
  const nuevo = el.ownerDocument.createElement(tag);
  for (const atributo of ['class', 'style']) {
    const valor = el.getAttribute(atributo);
    if (valor !== null) nuevo.setAttribute(atributo, valor);
  }
  mete(nuevo, el.childNodes);
  el.replaceWith(nuevo);
  return nuevo;
}

function marcaEnfasis(el: Element, estilo: string): void {
  for (const [tag, re] of ENFASIS) {
    if (!re.test(estilo)) continue;
    const marca = el.ownerDocument.createElement(tag);
    mete(marca, el.childNodes);
    el.append(marca);
  }
}

/** What an element becomes; nothing when only its content stays. */
function destinoDe(el: Element): string | undefined {
  const conPalabras = SUELTOS.has(el.localName) && Array.from(el.childNodes).some((n) => !enBlanco(n) && !esBloque(n));
  return conPalabras ? 'p' : TAGS.get(el.localName);
}

const conLineas = (el: Element): boolean => /\n|\t| {2}/.test(el.textContent ?? '');

/** Judges an element whose content is clean already. */
function limpiaPorFuera(el: Element, contexto: Contexto): void {
  const tag = destinoDe(el);
  const limpio = !tag || tag === el.localName ? el : renombra(el, tag);
  if (!tag || !limpiaAtributos(limpio, contexto)) desenvuelve(limpio);
  else if (contexto.pre && tag === 'p' && conLineas(limpio)) limpio.setAttribute('style', 'white-space:pre-wrap;');
}

/** Pages put names and buttons over a program; only its text is meant. */
function soloPrograma(pre: Element): void {
  const codigo = pre.querySelectorAll('code');
  if (codigo.length === 1) pre.replaceChildren(codigo[0]!);
}

function limpiaElemento(el: Element, hondo: number, contexto: Contexto): void {
  const { localName } = el;
  if (localName === 'pre' && contexto.externo) soloPrograma(el);
  const suyo = localName === 'pre' ? { ...contexto, pre: true } : contexto;
  const ajeno = contexto.externo ? (el.getAttribute('style') ?? '') : '';
  limpiaNodo(el, hondo + 1, suyo);
  // Some offices on the web put a whole text in a bold element that is not bold.
  if (/^(?:b|strong)$/.test(localName) && SIN_PESO.test(ajeno)) desenvuelve(el);
  else {
    if (localName === 'span' && ajeno) marcaEnfasis(el, ajeno);
    limpiaPorFuera(el, suyo);
  }
}

/**
 * Takes away what no text holds, before anything else is asked of it: a form gives its fields for any property that bears
 * their name, `childNodes` and `remove` among them.
 */
export function descarta(raiz: Element): void {
  for (const el of raiz.querySelectorAll(DESCARTA)) Element.prototype.remove.call(el);
}

/** Leaves inside an element only what a text may hold. */
export function limpiaNodo(nodo: Element, hondo: number, contexto: Contexto): void {
  if (hondo > MAX_HONDO) {
    aplana(nodo);
    return;
  }
  for (const hijo of Array.from(nodo.childNodes)) {
    if (hijo.nodeType === Node.TEXT_NODE) continue;
    if (hijo.nodeType !== Node.ELEMENT_NODE) hijo.remove();
    else limpiaElemento(hijo as Element, hondo, contexto);
  }
}
