import { TORV } from '../../../torv';
import type { Aplicacion } from '../app';

const RE_SESION = /^auto_[A-Za-z0-9_-]{1,55}$/;

/** The session that this window has locked. */
let tenida: { sesion: string; suelta(): void } | null = null;

/** Another window has the sheet open: here it goes on as a copy of its own, and neither overwrites the other. */
function aparte(app: Aplicacion): void {
  tomaSesion(app);
  // The copy is made now: what the other window goes on writing is no longer this sheet, nor is a write that still runs.
  app._dirty = true;
  app._cambios++;
  app.toast('Esta hoja ya está abierta en otra ventana: aquí se guarda como una copia aparte.', {
    tipo: 'info',
    ms: 6000,
  });
}

function echaCandado(app: Aplicacion, sesion: string): void {
  navigator.locks
    .request(`torv-${sesion}`, { ifAvailable: true }, (candado) => {
      if (app._sesion !== sesion) return undefined;
      if (!candado) {
        aparte(app);
        return undefined;
      }
      return new Promise<void>((suelta) => {
        tenida = { sesion, suelta };
      });
    })
    .catch((error) => console.warn('candado de la sesión', error));
}

let canal: BroadcastChannel | null = null;

/** Pages that are served without encryption have no locks: the other windows are asked. */
function preguntaALasOtras(app: Aplicacion, sesion: string): void {
  if (!canal) {
    canal = new BroadcastChannel('torv-sesiones');
    canal.onmessage = ({ data }: MessageEvent<{ pide?: string; tiene?: string }>) => {
      if (data.pide === app._sesion) canal?.postMessage({ tiene: data.pide });
      else if (data.tiene === app._sesion) aparte(app);
    };
  }
  canal.postMessage({ pide: sesion });
}

/**
 * Gives the sheet its autosave session. While it is open the session is this window's, so that a second one that
 * continues the same autosave gets one of its own.
 */
export function tomaSesion(app: Aplicacion, pedida?: string): void {
  const sesion = pedida && RE_SESION.test(pedida) ? pedida : (TORV.Storage?.nuevaSesion() ?? 'auto_sinsesion');
  app._sesion = sesion;
  if (tenida?.sesion === sesion) return;
  tenida?.suelta();
  tenida = null;
  if (navigator.locks) echaCandado(app, sesion);
  else if ('BroadcastChannel' in globalThis) preguntaALasOtras(app, sesion);
}
