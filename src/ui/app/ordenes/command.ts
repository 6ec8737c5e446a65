import { TORV } from '../../../torv';
import type { Aplicacion } from '../app';

type Orden = (app: Aplicacion, boton?: HTMLElement) => unknown;

const ORDENES: Record<string, Orden> = {
  nuevo: (app) => app.nuevo(),
  abrir: () => TORV.Archivo?.abrir(),
  guardar: (app) => TORV.Archivo?.guardar() ?? TORV.Storage?.download(app.doc, app._sesion),
  'guardar-como': () => TORV.Archivo?.guardarComo(),
  imprimir: () => TORV.Archivo?.imprimir() ?? window.print(),
  exportar: () => TORV.Archivo?.exportar(),
  undo: (app) => app.doc.history.undo(),
  redo: (app) => app.doc.history.redo(),
  'seleccionar-todo': (app) => app.sheet.selectAll(),
  tema: (app) => app.toggleTheme(),
};

export function command(app: Aplicacion, nombre: string, boton?: HTMLElement): void {
  if (Object.hasOwn(ORDENES, nombre)) ORDENES[nombre]!(app, boton);
  else console.warn('comando desconocido', nombre);
}
