const DE_BLOQUE = new Set('p h1 h2 h3 ul ol li blockquote hr table caption colgroup thead tbody tr td th'.split(' '));
const DE_LINEA = new Set('b i u s sub sup mark span a code small'.split(' '));
const DE_TEXTO = new Set(['p', 'h1', 'h2', 'h3']);

const esElemento = (nodo: Node): nodo is Element => nodo.nodeType === Node.ELEMENT_NODE;
export const esBloque = (nodo: Node): boolean => esElemento(nodo) && DE_BLOQUE.has(nodo.localName);
/** Text that only parts the tags; a no-break space is written on purpose. */
export const enBlanco = (nodo: Node): boolean =>
  nodo.nodeType === Node.TEXT_NODE && /^[ \t\r\n\f]*$/.test((nodo as Text).data);
const esLista = (nodo: Node): boolean => esElemento(nodo) && (nodo.localName === 'ul' || nodo.localName === 'ol');

/** Moves nodes into an element, one by one: a call takes no more than some hundred thousand at a time. */
export function mete(destino: ParentNode, nodos: Iterable<Node>): void {
  for (const nodo of Array.from(nodos)) destino.append(nodo);
}

export function desenvuelve(el: Element): void {
  const dentro = el.ownerDocument.createDocumentFragment();
  mete(dentro, el.childNodes);
  el.replaceWith(dentro);
}

/** The children of an element: each block by itself, and between them what stands in line together. */
function tramos(el: Element): (Element | ChildNode[])[] {
  const lista: (Element | ChildNode[])[] = [];
  for (const hijo of el.childNodes) {
    const ultimo = lista.at(-1);
    if (esBloque(hijo)) lista.push(hijo as Element);
    else if (Array.isArray(ultimo)) ultimo.push(hijo);
    else lista.push([hijo]);
  }
  return lista.filter((t) => !Array.isArray(t) || !t.every(enBlanco));
}

function envuelve(tramo: ChildNode[], marco: Element): void {
  tramo[0]!.before(marco);
  mete(marco, tramo);
}

/** What stands in line inside the element, also deep in its blocks, gets a copy of the mould around it. */
function reparte(el: Element, molde: Element): void {
  for (const tramo of tramos(el)) {
    if (Array.isArray(tramo)) envuelve(tramo, molde.cloneNode(false) as Element);
    else reparte(tramo, molde);
  }
}

/** A paragraph holds no blocks: they come out of it, and the lines between them are paragraphs like it. */
function parte(parrafo: Element): void {
  for (const tramo of tramos(parrafo)) {
    if (Array.isArray(tramo)) {
      const copia = parrafo.cloneNode(false) as Element;
      mete(copia, tramo);
      parrafo.before(copia);
    } else parrafo.before(tramo);
  }
  parrafo.remove();
}

/** Paragraphs inside a heading are its lines. */
function enLineas(titulo: Element): void {
  const parrafos = Array.from(titulo.children).filter((hijo) => hijo.localName === 'p');
  for (const p of parrafos) {
    const salto = (): Element => titulo.ownerDocument.createElement('br');
    const [antes, despues] = [p.previousSibling, p.nextSibling];
    if (antes && !enBlanco(antes)) p.before(salto());
    if (despues && !enBlanco(despues) && !parrafos.includes(despues as Element)) p.after(salto());
    desenvuelve(p);
  }
}

/** A list holds items: a list that stands directly in it belongs to the item before. */
function ordenaLista(lista: Element): void {
  for (const tramo of tramos(lista)) {
    const hijo = Array.isArray(tramo) ? tramo[0]! : tramo;
    if (!Array.isArray(tramo) && tramo.localName === 'li') continue;
    const anterior = hijo.previousSibling && esElemento(hijo.previousSibling) ? hijo.previousSibling : null;
    if (esLista(hijo) && anterior?.localName === 'li') anterior.append(hijo);
    else envuelve(Array.isArray(tramo) ? tramo : [tramo], lista.ownerDocument.createElement('li'));
  }
}

/** Items without a list get one. */
function ponListas(el: Element): void {
  let lista: Element | null = null;
  for (const hijo of Array.from(el.childNodes)) {
    if (!esElemento(hijo) || hijo.localName !== 'li') {
      if (!enBlanco(hijo)) lista = null;
      continue;
    }
    if (!lista) hijo.before((lista = el.ownerDocument.createElement('ul')));
    lista.append(hijo);
  }
}

/** For an element that has blocks directly in it. */
function sacaBloques(el: Element): void {
  ponListas(el);
  if (DE_LINEA.has(el.localName)) {
    reparte(el, el.cloneNode(false) as Element);
    desenvuelve(el);
  } else if (DE_TEXTO.has(el.localName)) {
    if (el.localName !== 'p') enLineas(el);
    if (Array.from(el.children).some(esBloque)) parte(el);
  }
}

/**
 * Puts blocks where they may stand: none inside a paragraph, a heading or something in line. What is written as HTML and
 * read again is then the same.
 */
export function ordena(el: Element): void {
  for (const hijo of Array.from(el.children)) ordena(hijo);
  if (esLista(el)) ordenaLista(el);
  else if (Array.from(el.children).some(esBloque)) sacaBloques(el);
}
