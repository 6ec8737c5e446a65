/**
 * Whether the server has another version by now. A page that was opened before an update asks it for files that are gone, and
 * only with a reload gets what it has not fetched yet.
 */
export async function hayVersionNueva(version = globalThis.TORV_VERSION): Promise<boolean> {
  try {
    const pagina = await (await fetch(location.pathname, { cache: 'no-cache' })).text();
    const actual = new DOMParser().parseFromString(pagina, 'text/html').querySelector('meta[name="torv-version"]');
    return actual !== null && actual.getAttribute('content') !== version;
  } catch {
    // no network, or a page on disk
    return false;
  }
}
