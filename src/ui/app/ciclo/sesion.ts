import { TORV } from '../../../torv';
import type { Aplicacion } from '../app';

const RE_SESION = /^auto_[A-Za-z0-9_-]{1,55}$/;

let suelta: (() => void) | null = null;

/**
 * Gives the sheet its autosave session. While it is open the session is locked, so that a second tab that continues
 * the same autosave gets one of its own and neither overwrites the other.
 */
export function tomaSesion(app: Aplicacion, pedida?: string): void {
  const nueva = (): string => TORV.Storage?.nuevaSesion() ?? 'auto_sinsesion';
  const sesion = pedida && RE_SESION.test(pedida) ? pedida : nueva();
  app._sesion = sesion;
  suelta?.();
  suelta = null;
  if (!navigator.locks) return;
  navigator.locks
    .request(`torv-${sesion}`, { ifAvailable: true }, (candado) => {
      if (app._sesion !== sesion) return undefined;
      if (!candado) {
        tomaSesion(app);
        app.toast('Esta hoja ya está abierta en otra ventana: aquí se guarda como una copia aparte.', {
          tipo: 'info',
          ms: 6000,
        });
        return undefined;
      }
      return new Promise<void>((termina) => {
        suelta = termina;
      });
    })
    .catch((error) => console.warn('candado de la sesión', error));
}
