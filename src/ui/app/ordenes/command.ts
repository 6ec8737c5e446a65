import { TORV } from '../../../torv';
import type { Aplicacion } from '../app';
import { borrarSeleccion } from './borra';
import { historia } from './historia';
import { menuMas } from './mas';
import { pantallaCompleta, ventana } from './ventana';

type Orden = (app: Aplicacion, boton?: HTMLElement) => unknown;

/** A module that did not load may come with the next try; one that this version does not have never will. */
function falta(app: Aplicacion, modulo: string, que: string): void {
  if (globalThis.TORV_FALTAN?.includes(modulo)) {
    app.toast(`No se encontró ${que}. Recargue la página.`, { tipo: 'warn' });
  } else app.toast(`Esta versión todavía no trae ${que}.`, { tipo: 'info' });
}

const ORDENES: Record<string, Orden> = {
  nuevo: (app) => app.nuevo(),
  abrir: (app) => app.abrir(),
  guardar: (app) => app.guardar(),
  'guardar-como': (app) => app.guardarComo(),
  imprimir: (app) => app.imprimir(),
  exportar: (app, boton) => app.exportar(boton),
  undo: (app) => historia(app, 'undo'),
  redo: (app) => historia(app, 'redo'),
  'seleccionar-todo': (app) => app.sheet.selectAll(),
  'pantalla-completa': pantallaCompleta,
  minimizar: (app) => ventana(app, 'minimizar'),
  maximizar: (app) => ventana(app, 'maximizar'),
  cerrar: (app) => ventana(app, 'cerrar'),
  recuperar: (app) => app.recuperar(),
  cortar: (app) => app.clipboard('cut'),
  copiar: (app) => app.clipboard('copy'),
  pegar: (app) => app.pegarDelSistema(),
  borrar: borrarSeleccion,
  tema: (app) => app.toggleTheme(),
  ayuda: (app) => app.ayuda(),
  mas: menuMas,
  'video-tutorial': (app) =>
    TORV.VideoTutorial ? TORV.VideoTutorial.abrir() : falta(app, 'video-carga', 'el video tutorial'),
  'sin-red': (app) =>
    TORV.SinRedUI
      ? TORV.SinRedUI.abre(app)
      : falta(app, 'sin-red-ventana', 'la ventana «Preparar para clase sin conexión»'),
  ortografia: (app) => TORV.OrtografiaUI?.abre(app),
};

/** Runs a command by name, whoever asks: a button, the search, a shell's menu. */
export function command(app: Aplicacion, nombre: string, boton?: HTMLElement): void {
  if (Object.hasOwn(ORDENES, nombre)) ORDENES[nombre]!(app, boton);
  else console.warn('comando desconocido', nombre);
}
