import { Document } from '../../core/documento';
import { pide, registra, TORV } from '../../torv';
import type { Aplicacion } from '../app/app';
import { EJEMPLOS as TODOS } from './catalogo';

const EJEMPLOS = TODOS.filter(({ id }) => !id.startsWith('lab-') || Document.hay(id));

const noLlego = (que: string) => (error: unknown) => {
  console.error('Manual', error);
  TORV.App?.toast(`No se pudo abrir ${que}. Comprueba la conexión y vuelve a intentarlo.`, { tipo: 'bad', ms: 6000 });
};

/** The manual and the example sheets. What they hold comes when it is opened. */
export const Manual = {
  EJEMPLOS,

  /** The window of the manual, at a section or at the beginning. */
  abrir(seccion?: string): void {
    const app = TORV.App;
    if (!app) return;
    // the names of all that the laboratories hold, which the search of the manual finds
    const nombres = pide('TarjetasLabs').catch((error) => console.warn('Manual', error));
    Promise.all([import('./ventana'), nombres])
      .then(([{ abre }]) => abre(app, seccion))
      .catch(noLlego('el manual'));
  },

  lista: () => EJEMPLOS.map(({ id, nombre, resumen }) => ({ id, nombre, resumen })),

  /** By itself, `pasos` is how many steps can be undone now. */
  async carga(id: string, pasos = TORV.App?.doc.history.pila.length ?? 0): Promise<boolean> {
    const ejemplo = EJEMPLOS.find((e) => e.id === id);
    const app = TORV.App as Aplicacion | undefined;
    if (!ejemplo || !app) return false;
    try {
      return await (await import('./carga')).abre(app, ejemplo, pasos);
    } catch (error) {
      noLlego('el ejemplo')(error);
      return false;
    }
  },

  /** The menu of example sheets at a point of the window. */
  ejemplos(x: number, y: number): void {
    TORV.App?.menu(
      [
        ...EJEMPLOS.map(({ id, nombre, icono, resumen }) => ({
          icon: icono,
          label: nombre,
          title: resumen,
          run: () => void Manual.carga(id),
        })),
        { sep: true },
        { icon: 'fa-solid fa-book-open', label: 'Manual de usuario…', run: () => Manual.abrir() },
      ],
      x,
      y,
    );
  },
};

registra('Manual', Manual);
