const CIFRAS = 36;

/** `n` random characters from 0 to 9 and a to z. */
export function azar36(n: number): string {
  try {
    const bytes = globalThis.crypto.getRandomValues(new Uint8Array(n));
    return Array.from(bytes, (b) => (b % CIFRAS).toString(CIFRAS)).join('');
  } catch {
    return Array.from({ length: n }, () => Math.floor(Math.random() * CIFRAS).toString(CIFRAS)).join('');
  }
}

/** What an id and a type name may look like. */
export const RE_NOMBRE = /^[A-Za-z0-9_-]{1,40}$/;

/** A fresh region id that tells its type. */
export const nuevoId = (tipo: string): string => `${(tipo || 'rg').slice(0, 29)}-${azar36(10)}`;
