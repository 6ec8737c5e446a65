import { hayVersionNueva } from '../core/version-nueva';

// Whether this build has a service worker; the development server has none.
declare const SW_HAY: boolean;

interface ConAvisos {
  App?: {
    toast?(
      mensaje: string,
      opciones: { tipo: 'info' | 'warn'; ms: number; accion?: { rotulo: string; run(): unknown } },
    ): unknown;
    _autosaveTick?(): Promise<boolean>;
  };
}

const app = () => (globalThis as { TORV?: ConAvisos }).TORV?.App;

const anuncia = (): void => {
  app()?.toast?.('Hay una versión nueva: se aplicará al volver a abrir.', { tipo: 'info', ms: 5000 });
};

const recarga = async (): Promise<void> => {
  if ((await app()?._autosaveTick?.()) !== false) location.reload();
};

/** What the server no longer has can't come to this page: who just asked for it is told why, and what to do. */
async function avisaSiFalta({ target }: Event): Promise<void> {
  if (!(target instanceof HTMLScriptElement) || !target.src.startsWith(new URL('./assets/', location.href).href))
    return;
  if (!(await hayVersionNueva())) return;
  app()?.toast?.(
    'Hay una versión nueva de Torvaly, y esta página, abierta desde antes, ya no puede traer nada más. Recárgala: la hoja se guarda antes, y al volver pulsas «Seguir con…».',
    { tipo: 'warn', ms: 60_000, accion: { rotulo: 'Guardar y recargar', run: recarga } },
  );
}

const CADA = 3_600_000;

/** A page that stays open for days asks now and then, when somebody comes back to it, which version there is. */
function preguntaAlVolver(version: string): void {
  let ultima = Date.now();
  const fin = new AbortController();
  const pregunta = async (): Promise<void> => {
    if (document.visibilityState !== 'visible' || Date.now() - ultima < CADA) return;
    ultima = Date.now();
    if (!(await hayVersionNueva(version))) return;
    fin.abort();
    anuncia();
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
  addEventListener('error', (ev) => void avisaSiFalta(ev), { capture: true });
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
