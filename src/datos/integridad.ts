import { registra } from '../torv';

/** Address → digest of each outside library. Empty: every library ships with the program. */
export const SRI: Record<string, string> = Object.create(null);

/** Makes the browser refuse a file that is not the one in the table. An address without an entry loads unchecked. */
export function conIntegridad<E extends HTMLScriptElement | HTMLLinkElement>(elemento: E, url: string): E {
  const huella = SRI[url];
  if (elemento && huella) {
    elemento.integrity = huella;
    elemento.crossOrigin = 'anonymous';
  }
  return elemento;
}

type Define = ((...args: unknown[]) => unknown) & { amd?: unknown };
const define = (): Define | undefined => (globalThis as { define?: Define }).define;

/**
 * A library written for both worlds registers itself as a module when the page holds a module loader, and its global
 * is never defined. While the element loads, the loader's mark is hidden.
 */
export function sinAMD<E extends HTMLElement>(elemento: E): E {
  const cargador = define();
  if (typeof cargador !== 'function' || !cargador.amd) return elemento;
  const { amd } = cargador;
  cargador.amd = undefined;
  const devuelve = (): void => {
    if (define() === cargador && !cargador.amd) cargador.amd = amd;
  };
  for (const fin of ['load', 'error']) elemento.addEventListener(fin, devuelve, { once: true });
  return elemento;
}

declare module '../torv' {
  interface Modulos {
    SRI: typeof SRI;
    conIntegridad: typeof conIntegridad;
    sinAMD: typeof sinAMD;
  }
}
registra('SRI', SRI);
registra('conIntegridad', conIntegridad);
registra('sinAMD', sinAMD);
