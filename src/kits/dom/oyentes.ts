type Mapa<T> = T extends Window
  ? WindowEventMap
  : T extends Document
    ? DocumentEventMap
    : T extends HTMLElement
      ? HTMLElementEventMap
      : Record<string, Event>;

/** Listeners that end together. */
export interface Oyentes {
  /** For what takes a signal by itself: `fetch`, or `addEventListener` called elsewhere. */
  readonly signal: AbortSignal;
  en<T extends EventTarget, K extends keyof Mapa<T> & string>(
    blanco: T,
    tipo: K,
    fn: (ev: Mapa<T>[K]) => void,
    opciones?: AddEventListenerOptions,
  ): void;
  /** Anything else to undo at the end: an observer, a timer. Runs at once when all has ended already. */
  alAcabar(fn: () => void): void;
  termina(): void;
}

export function oyentes(): Oyentes {
  const fin = new AbortController();
  const { signal } = fin;
  return {
    signal,
    en: (blanco, tipo, fn, opciones) =>
      blanco.addEventListener(tipo, fn as (ev: Event) => void, { ...opciones, signal }),
    alAcabar: (fn) => (signal.aborted ? fn() : signal.addEventListener('abort', fn, { once: true })),
    termina: () => fin.abort(),
  };
}
