import { hayVersionNueva } from '../../core/version-nueva';

/** How long the service worker may take to answer; one of an earlier version may not know the question. */
const PACIENCIA = 10_000;

/**
 * The program's own files that are not stored for a start without network. Null while no service worker keeps those of this
 * version: once it does, it has fetched all that it could.
 */
export async function faltanDelPrograma(): Promise<string[] | null> {
  const { active } = (await navigator.serviceWorker?.getRegistration()) ?? {};
  if (!active) return null;
  const { port1, port2 } = new MessageChannel();
  return new Promise((listo) => {
    port1.onmessage = ({ data }: MessageEvent<{ version: string; faltan: string[] }>) =>
      listo(data.version === TORV_VERSION ? data.faltan : null);
    active.postMessage('faltan', [port2]);
    setTimeout(listo, PACIENCIA, null);
  });
}

/**
 * Stores one of them, unless another page has done so meanwhile. Answers the server's status; 0 when nothing came, or there
 * was no room for it.
 */
async function trae(caja: Cache, url: string): Promise<number> {
  try {
    if (await caja.match(url)) return 200;
    const respuesta = await fetch(url, { cache: 'no-cache', priority: 'low' });
    if (respuesta.ok) await caja.put(url, respuesta);
    return respuesta.status;
  } catch {
    return 0;
  }
}

/** So many at a time leave room for whoever is using the page. */
const JUNTOS = 6;
const NO_ESTA = 404;

interface Opciones {
  alProgreso?(hechos: number, total: number): void;
  cancelado?(): boolean;
}

/** Stores what the first visit did not get because it was cut off. It stops when nothing more arrives, or finds room. */
export async function completaPrograma({ alProgreso, cancelado }: Opciones = {}): Promise<void> {
  const faltan = (await faltanDelPrograma()) ?? [];
  // a new version is stored whole by its own service worker
  if (faltan.length === 0 || !navigator.onLine || (await hayVersionNueva())) return;
  const caja = await caches.open(`torv-v${TORV_VERSION}`);
  const ausentes: string[] = [];
  for (let i = 0; i < faltan.length && !cancelado?.(); i += JUNTOS) {
    alProgreso?.(i, faltan.length);
    const estos = faltan.slice(i, i + JUNTOS);
    // two pages that are open share the work
    const estados = await navigator.locks.request('torv-programa', () =>
      Promise.all(estos.map((url) => trae(caja, url))),
    );
    ausentes.push(...estos.filter((_, k) => estados[k] === NO_ESTA));
    if (!estados.some((estado) => estado === 200 || estado === NO_ESTA)) break;
  }
  // What the server itself lacks is missing to nobody. That is noted, so that nobody asks again.
  if (ausentes.length === 0 || (await hayVersionNueva())) return;
  await Promise.all(ausentes.map((url) => caja.put(url, new Response(null, { status: NO_ESTA }))));
}

/** By then a network that failed for a moment is back, also where the browser has not noticed. */
const MAS_TARDE = 60_000;

/** The same by itself, for who opens the program once before a class. */
export async function enReposo(): Promise<void> {
  if (!/^https?:$/.test(location.protocol)) return;
  await navigator.serviceWorker?.ready;
  const completa = (): void => void completaPrograma().catch(() => {});
  completa();
  setTimeout(completa, MAS_TARDE);
  addEventListener('online', completa);
}
