/** Wraps every occurrence of a text, written in lower case, in a mark; answers how many there were. */
export function marca(raiz: Node, q: string): number {
  if (!q) return 0;
  const textos: Text[] = [];
  const paseo = document.createTreeWalker(raiz, NodeFilter.SHOW_TEXT);
  while (paseo.nextNode()) textos.push(paseo.currentNode as Text);
  let cuantas = 0;
  for (const nodo of textos) {
    const texto = nodo.data;
    const llano = texto.toLowerCase();
    let i = llano.indexOf(q);
    // a letter that grows in lower case would shift the rest
    if (i < 0 || llano.length !== texto.length) continue;
    const trozos = document.createDocumentFragment();
    let desde = 0;
    for (; i >= 0; i = llano.indexOf(q, desde)) {
      const hallada = document.createElement('mark');
      hallada.className = 'torv-man-mark';
      hallada.textContent = texto.slice(i, i + q.length);
      trozos.append(texto.slice(desde, i), hallada);
      desde = i + q.length;
      cuantas++;
    }
    trozos.append(texto.slice(desde));
    nodo.replaceWith(trozos);
  }
  return cuantas;
}

/** Takes the marks away, and leaves the texts as they were. */
export function desmarca(raiz: HTMLElement): void {
  for (const m of raiz.querySelectorAll('.torv-man-mark')) {
    const padre = m.parentNode!;
    m.replaceWith(m.textContent ?? '');
    padre.normalize();
  }
}
