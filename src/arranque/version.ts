const CLAVE = 'torv-version';
const PARAMETRO = 'torv-limpio';

/** The page's address marked as cleaned for this version, or null when it already is. */
export function direccionLimpia(direccion: string, version: string): string | null {
  const url = new URL(direccion);
  if (url.searchParams.get(PARAMETRO) === version) return null;
  url.searchParams.set(PARAMETRO, version);
  return url.href;
}

/** Stores the version and gives the one that ran before; null when there is nothing to clean. */
function versionAnterior(version: string): string | null {
  try {
    const anterior = localStorage.getItem(CLAVE);
    if (anterior !== version) localStorage.setItem(CLAVE, version);
    return anterior === version ? null : anterior;
  } catch {
    return null;
  }
}

/** What was prepared for a class without network: its addresses carry a digest, and are as good for every version. */
const PREPARADAS = ['torv-cdn', 'torv-voz'];

/** Deletes what earlier versions stored for speed. */
export async function vaciaCajas(version: string): Promise<void> {
  if (!('caches' in globalThis)) return;
  // The new version's own cache stays: its service worker may be filling it right now.
  const seQuedan = [...PREPARADAS, `torv-v${version}`];
  const nombres = await caches.keys();
  await Promise.all(nombres.filter((nombre) => !seQuedan.includes(nombre)).map((nombre) => caches.delete(nombre)));
}

/** After an update: forgets what earlier versions stored for speed and loads the page again, once. */
export function limpiaAlActualizar(version: string): void {
  if (!versionAnterior(version)) return;
  try {
    sessionStorage.clear();
  } catch {
    // the browser keeps no storage: nothing to clear
  }
  const limpia = direccionLimpia(location.href, version);
  const recarga = () => {
    if (limpia) location.replace(limpia);
  };
  vaciaCajas(version).then(recarga, recarga);
}
