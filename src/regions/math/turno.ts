interface Pintable {
  _paint(): void;
}

/** As many results as one frame has time for. */
const PARTE = 40;

const cola = new Set<Pintable>();

const trasPintar = (fn: () => void): void => void requestAnimationFrame(() => setTimeout(fn));

function atiende(): void {
  for (const r of [...cola].slice(0, PARTE)) {
    cola.delete(r);
    r._paint();
  }
  if (cola.size > 0) trasPintar(atiende);
}

/**
 * Paints a region in one of the next frames. A formula that a whole sheet hangs on shows its own result first, and the
 * others follow as they get time.
 */
export function enSuTurno(r: Pintable): void {
  if (cola.size === 0) trasPintar(atiende);
  cola.add(r);
}
