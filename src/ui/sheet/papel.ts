/** What a notice or a bar may lie over. */
export const SUELO = {
  /** Bare paper, where nothing is pressed or read. Null for the veil, below which one looks on. */
  vacio: (nodo: Element): boolean | null =>
    nodo.matches('.torv-velo')
      ? null
      : nodo.closest('.torv-canvas') !== null && !nodo.closest('.torv-region, .torv-rulers'),
  mando: (nodo: Element): boolean =>
    nodo.closest('button, select, input, a[href], [role="toolbar"], .torv-util, .torv-no-imprime') !== null,
};

/** Where the regions lie in the window, save drawings, below which one looks on. */
export const cajasDeRegiones = (): DOMRect[] =>
  [...document.querySelectorAll('.torv-region:not(.torv-dibujo)')].map((n) => n.getBoundingClientRect());
