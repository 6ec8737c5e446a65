import type { Oyentes } from '../dom';

/** After this a picture is there to stay, and is put into words. */
const REPOSO = 500;

/**
 * Keeps a canvas named for who listens to it: by `palabras`, when it takes the focus and when the picture rests. The
 * answer is called at every paint.
 */
export function nombraDibujo(canvas: HTMLElement, vida: Oyentes, palabras: () => string): () => void {
  let reloj: ReturnType<typeof setTimeout> | undefined;
  const nombra = (): void => canvas.setAttribute('aria-label', palabras());
  vida.en(canvas, 'focus', nombra);
  vida.alAcabar(() => clearTimeout(reloj));
  return () => {
    clearTimeout(reloj);
    reloj = setTimeout(nombra, REPOSO);
  };
}
