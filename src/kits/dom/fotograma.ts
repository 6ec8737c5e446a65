/** A function whose calls are gathered until the next frame. */
export interface PorFotograma<A extends unknown[]> {
  (...args: A): void;
  /** Runs the pending call now, if there is one. */
  termina(): void;
  cancela(): void;
}

/** At most one run of `fn` per animation frame, with the arguments of the latest call. */
export function porFotograma<A extends unknown[]>(fn: (...args: A) => void): PorFotograma<A> {
  let pendiente: A | null = null;
  let fotograma = 0;
  const corre = (): void => {
    cancelAnimationFrame(fotograma);
    const args = pendiente;
    pendiente = null;
    if (args) fn(...args);
  };
  const pide = (...args: A): void => {
    if (!pendiente) fotograma = requestAnimationFrame(corre);
    pendiente = args;
  };
  const cancela = (): void => {
    cancelAnimationFrame(fotograma);
    pendiente = null;
  };
  return Object.assign(pide, { termina: corre, cancela });
}

/** A repaint that may be asked for at any rate. */
export interface Repinta {
  (): void;
  cancela(): void;
}

/**
 * One pending run of `fn`, on the next frame or after 40 ms, whichever comes first:
 * frames stand still in a background tab and in a hidden web view.
 */
export function repinta(fn: () => void): Repinta {
  let fotograma = 0;
  let reloj: ReturnType<typeof setTimeout> | undefined;
  const cancela = (): void => {
    cancelAnimationFrame(fotograma);
    clearTimeout(reloj);
    reloj = undefined;
  };
  const corre = (): void => {
    cancela();
    fn();
  };
  const pide = (): void => {
    if (reloj !== undefined) return;
    reloj = setTimeout(corre, 40);
    fotograma = requestAnimationFrame(corre);
  };
  return Object.assign(pide, { cancela });
}

/** Frames of a hidden web view never come. */
const SIN_FOTOGRAMAS = 1000;

/** Answers once all that was changed so far is on the screen, and not before this many ms. */
export async function pintado(alMenos = 0): Promise<void> {
  const fotograma = new Promise<void>((listo) => {
    if (!document.hidden) requestAnimationFrame(() => setTimeout(listo));
    setTimeout(listo, document.hidden ? 0 : SIN_FOTOGRAMAS);
  });
  await Promise.all([fotograma, new Promise((listo) => setTimeout(listo, alMenos))]);
}
