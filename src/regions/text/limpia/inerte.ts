let inerte: Document | null = null;

/** A document apart from the page, where nothing loads or runs; null where there is none. Made once. */
export function docInerte(): Document | null {
  if (inerte) return inerte;
  try {
    const candidato = document.implementation.createHTMLDocument('');
    const prueba = candidato.createElement('div');
    prueba.innerHTML = '<b>x</b>';
    if (prueba.firstElementChild?.localName === 'b') inerte = candidato;
  } catch {
    // without a page there is nothing to parse with
  }
  return inerte;
}

/** HTML from anywhere as elements of the inert document. */
export function enInerte(html: string): HTMLElement | null {
  const raiz = docInerte()?.createElement('div') ?? null;
  if (raiz) raiz.innerHTML = html;
  return raiz;
}
