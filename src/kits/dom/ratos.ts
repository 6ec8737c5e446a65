/** Leaves this much of an idle moment to the page. */
const MARGEN = 2;
/** Where the browser does not tell when it is idle. */
const TURNO = { espera: 30, dura: 8 };

/** Does a long work step by step while the page has nothing else to do. The answer stops it. */
export function enRatos(pasos: Iterator<unknown>): () => void {
  let parado = false;
  const sigue = (queda: () => number): void => {
    while (!parado) {
      if (pasos.next().done) return;
      if (queda() < MARGEN) break;
    }
    if (!parado) pide();
  };
  const pide = (): void => {
    if ('requestIdleCallback' in globalThis) {
      requestIdleCallback((plazo) => sigue(() => plazo.timeRemaining()));
      return;
    }
    setTimeout(() => {
      const fin = performance.now() + TURNO.dura;
      sigue(() => fin - performance.now());
    }, TURNO.espera);
  };
  pide();
  return () => {
    parado = true;
  };
}
