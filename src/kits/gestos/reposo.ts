/**
 * Calls once a finger has rested for `ms`; the answer takes the call back. While a page is busy, the clock runs out before
 * the moves that the finger has made meanwhile are told: those come with the next frame, and whoever hears them takes the
 * call back in time.
 */
export function trasReposo(fn: () => void, ms: number): () => void {
  let fotograma = 0;
  const reloj = setTimeout(() => {
    fotograma = requestAnimationFrame(() => {
      fotograma = requestAnimationFrame(fn);
    });
  }, ms);
  return () => {
    clearTimeout(reloj);
    cancelAnimationFrame(fotograma);
  };
}
