import type { Comando, Historial } from '../../../core/documento/tipos';

/** Key presses within this time belong together. */
const RAFAGA = 700;
let ultima: { paso: Comando | null; clave: string; cuando: number } = { paso: null, clave: '', cuando: 0 };

/**
 * Records what a key does to some regions. A burst of presses is one step to undo: each takes the one before it back, so
 * `hace` must say where things end and not how far they go.
 */
export function enRafaga(history: Historial, label: string, ids: string[], hace: () => void): void {
  const clave = [label, ...ids].join();
  const { paso, cuando } = ultima;
  const sigue = paso !== null && paso === history.pila.at(-1) && clave === ultima.clave;
  if (sigue && Date.now() - cuando < RAFAGA) history.olvida();
  const anterior = history.pila.at(-1);
  history.batch(label, hace);
  const nuevo = history.pila.at(-1);
  // A press that changed nothing leaves no step, and the one before it is somebody else's.
  ultima = { paso: nuevo && nuevo !== anterior ? nuevo : null, clave, cuando: Date.now() };
}
