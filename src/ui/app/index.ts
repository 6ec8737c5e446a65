import { motivoDe } from '../../kits/comun';
import { registra } from '../../torv';
import { Aplicacion } from './app';
import { toast } from './avisos';

export type { Aplicacion } from './app';

/** Starts the program once the page's content is there. A failure is told even when the notices themselves failed. */
export function arranca(): Aplicacion {
  const app = new Aplicacion();
  registra('App', app);
  const empieza = (): void => {
    try {
      app.init();
    } catch (error) {
      console.error('Arranque', error);
      const motivo = motivoDe(error);
      toast(`La aplicación no pudo arrancar: ${motivo}`, { tipo: 'bad', ms: 60_000 });
    }
  };
  if (document.readyState === 'loading') document.addEventListener('DOMContentLoaded', empieza, { once: true });
  else empieza();
  return app;
}
