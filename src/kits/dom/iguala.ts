function igualaAtributos(viejo: Element, nuevo: Element): void {
  for (const { name } of [...viejo.attributes]) if (!nuevo.hasAttribute(name)) viejo.removeAttribute(name);
  for (const { name, value } of nuevo.attributes) {
    if (viejo.getAttribute(name) !== value) viejo.setAttribute(name, value);
  }
}

/**
 * Makes what an element holds like what another one holds, and touches only what differs: the rest needs no new layout. For
 * drawings without listeners inside; `nuevo` is used up.
 */
export function iguala(viejo: Element, nuevo: Element): void {
  const deAntes = [...viejo.childNodes];
  const ahora = [...nuevo.childNodes];
  for (const [i, otro] of ahora.entries()) {
    const nodo = deAntes[i];
    if (!nodo) viejo.append(otro);
    else if (nodo.isEqualNode(otro)) continue;
    else if (nodo.nodeName !== otro.nodeName) nodo.replaceWith(otro);
    else if (nodo instanceof Element && otro instanceof Element) {
      igualaAtributos(nodo, otro);
      iguala(nodo, otro);
    } else nodo.nodeValue = otro.nodeValue;
  }
  for (const sobra of deAntes.slice(ahora.length)) sobra.remove();
}
