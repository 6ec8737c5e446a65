export interface Aspecto {
  /** "papel": the page is about to be printed, or was; "letras": a font that the page waited for is there. */
  cambio: 'tema' | 'papel' | 'letras';
  /** The page has its print colours: white paper and dark ink, whatever the theme. */
  enPapel: boolean;
}

type Oyente = (aspecto: Aspecto) => void;

const oyentes = new Set<Oyente>();
let papel: MediaQueryList | undefined;
let comoPapel = false;

/** Whether what is painted now is for paper. */
export const esPapel = (): boolean => comoPapel || papel?.matches === true;

function avisa(cambio: Aspecto['cambio']): void {
  const aspecto = { cambio, enPapel: esPapel() };
  for (const fn of [...oyentes]) {
    try {
      fn(aspecto);
    } catch (error) {
      // the others are painted all the same
      reportError(error);
    }
  }
}

function empieza(): void {
  papel = matchMedia('print');
  papel.addEventListener('change', () => avisa('papel'));
  document.fonts.addEventListener('loadingdone', () => avisa('letras'));
  // any element may carry a theme of its own
  const temas = new MutationObserver(() => avisa('tema'));
  temas.observe(document.documentElement, { attributeFilter: ['data-theme'], subtree: true });
}

/** The page lies as it goes on paper, for the printer or for a picture of it: drawings are painted for that at once. */
export function ponComoPapel(si: boolean): void {
  if (si === comoPapel) return;
  comoPapel = si;
  avisa('papel');
}

/**
 * For whoever paints with colours and letters that the page does not repaint by itself: a canvas, a picture, a measured
 * text. What is painted inside the call reaches the paper. The answer ends the watch.
 */
export function vigilaAspecto(fn: Oyente): () => void {
  if (!papel) empieza();
  oyentes.add(fn);
  return () => void oyentes.delete(fn);
}
