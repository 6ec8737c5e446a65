/** Two presses within this time are a double one. */
const DOBLE = 400;

interface ConUso {
  readonly el: HTMLElement | null;
  readonly selected: boolean;
}

/** Whether somebody works on a region, for tools that take room from its drawing. */
export interface Uso {
  readonly en: boolean;
  /** Looks again: after the region was chosen, or became empty. */
  mira(): void;
  termina(): void;
}

/**
 * Follows whether a region is chosen, has the focus, or still has to be begun. Tools never come under a press, nor before
 * the second one of a double press, which has to find what the first one met.
 */
export function sigueUso(r: ConUso, estaVacia: () => boolean, alCambiar: () => void): Uso {
  let en = true;
  let hasta = 0;
  let reloj: ReturnType<typeof setTimeout> | undefined;
  const fin = new AbortController();
  const mira = (): void => {
    clearTimeout(reloj);
    const ahora = r.selected || estaVacia() || Boolean(r.el?.contains(document.activeElement));
    if (ahora === en) return;
    const falta = ahora ? hasta - performance.now() : 0;
    if (falta > 0) {
      if (falta < Number.POSITIVE_INFINITY) reloj = setTimeout(mira, falta);
      return;
    }
    en = ahora;
    alCambiar();
  };
  const { signal } = fin;
  const escucha = { capture: true, signal };
  r.el?.addEventListener(
    'pointerdown',
    () => {
      if (en) return;
      hasta = Number.POSITIVE_INFINITY;
      const suelta = (): void => {
        hasta = performance.now() + DOBLE;
        mira();
      };
      for (const tipo of ['pointerup', 'pointercancel']) addEventListener(tipo, suelta, { ...escucha, once: true });
    },
    escucha,
  );
  r.el?.addEventListener('focusin', mira, { signal });
  // the next one has the focus a moment later
  r.el?.addEventListener('focusout', () => queueMicrotask(mira), { signal });
  return {
    get en() {
      return en;
    },
    mira,
    termina() {
      clearTimeout(reloj);
      fin.abort();
    },
  };
}
