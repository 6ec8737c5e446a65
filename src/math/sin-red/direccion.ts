/** Addresses that are answered from the cache alone. The page builds them and the service worker reads them back. */

export const ESTRICTA = '__sin-red__/';

const RE_ESTRICTA = /\/__sin-red__\/([^/?#]+)(\/[^?#]*)$/;

/** The strict address of a public one, under the page's own folder. */
export function urlEstricta(publica: string, pagina: string): string {
  const { host, pathname } = new URL(publica);
  return new URL(ESTRICTA + host + pathname, pagina).href;
}

/**
 * The public address that a strict path stands for, or null. Only the hosts given are accepted; the page's own keeps
 * its scheme.
 */
export function deEstricta(
  ruta: string,
  ajenos: readonly string[],
  propia: { host: string; protocol: string },
): string | null {
  const partes = RE_ESTRICTA.exec(ruta.split(/[?#]/)[0] ?? '');
  if (!partes) return null;
  const [, host = '', camino = ''] = partes;
  if (host === propia.host) return `${propia.protocol}//${host}${camino}`;
  return ajenos.includes(host) ? `https://${host}${camino}` : null;
}
