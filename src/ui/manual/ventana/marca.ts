import { pela } from '../../../kits/dom';

/** Wraps every occurrence of a text in a mark, whatever its case and accents; `q` has none. Answers how many there were. */
export function marca(raiz: Node, q: string): number {
  if (!q) return 0;
  const textos: Text[] = [];
  const paseo = document.createTreeWalker(raiz, NodeFilter.SHOW_TEXT);
  while (paseo.nextNode()) textos.push(paseo.currentNode as Text);
  let cuantas = 0;
  for (const nodo of textos) {
    const texto = nodo.data;
    const llano = pela(texto);
    let i = llano.indexOf(q);
    // an accent that is a letter of its own would shift the rest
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
