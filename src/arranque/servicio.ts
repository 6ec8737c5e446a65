// Whether this build has a service worker; the development server has none.
declare const SW_HAY: boolean;

interface ConAvisos {
  App?: { toast?(mensaje: string, opciones: { tipo: 'info'; ms: number }): unknown };
}

const anuncia = (): void => {
  const { App } = (globalThis as { TORV?: ConAvisos }).TORV ?? {};
  App?.toast?.('Hay una versión nueva: se aplicará al volver a abrir.', { tipo: 'info', ms: 5000 });
};

const CADA = 3_600_000;

/** A page that stays open for days asks now and then, when somebody comes back to it, which version there is. */
function preguntaAlVolver(version: string): void {
  let ultima = Date.now();
  const fin = new AbortController();
  const pregunta = async (): Promise<void> => {
    if (document.visibilityState !== 'visible' || Date.now() - ultima < CADA) return;
    ultima = Date.now();
    try {
      const pagina = await (await fetch(location.pathname, { cache: 'no-cache' })).text();
      const actual = new DOMParser().parseFromString(pagina, 'text/html').querySelector('meta[name="torv-version"]');
      if (!actual || actual.getAttribute('content') === version) return;
      fin.abort();
      anuncia();
    } catch {
      // no network: next time
    }
  };
  document.addEventListener('visibilitychange', () => void pregunta(), { signal: fin.signal });
}

function avisaSiHayNueva(registro: ServiceWorkerRegistration, direccion: string): void {
  const nuevo = registro.installing;
  // The page that asked for it is the new version already; those left open from before are told.
  if (!nuevo || nuevo.scriptURL === direccion) return;
  nuevo.addEventListener('statechange', () => {
    // Without a controller this is the first installation, not an update.
    if (nuevo.state !== 'installed' || !navigator.serviceWorker.controller) return;
    anuncia();
  });
}

/** Registers the service worker once the page has loaded; files opened from disk need none. */
export function servicioSinRed(version: string): void {
  if (!SW_HAY || !('serviceWorker' in navigator) || !/^https?:$/.test(location.protocol)) return;
  preguntaAlVolver(version);
  addEventListener('load', async () => {
    try {
      // The stamp makes each release a new address, so that no cache in between hides it.
      const direccion = new URL(`./sw.js?v=${encodeURIComponent(version)}`, location.href).href;
      const registro = await navigator.serviceWorker.register(direccion);
      registro.addEventListener('updatefound', () => avisaSiHayNueva(registro, direccion));
    } catch (error) {
      console.info('Sin service worker:', (error as Error).message);
    }
  });
}
