/*
 * Turns a command name into an action. Registered orders are looked up first and the local table
 * second, so a registered order hides an entry of the same name here. One import is there only for
 * its effect: loading it registers the orders that depend on modules.
 */
import { ordenDe } from '../../../core/ordenes';
import type { Aplicacion } from '../app';
import { borrarSeleccion } from './borra';
import './de-modulos';
import { historia } from './historia';
import { menuMas } from './mas';
import { pantallaCompleta, ventana } from './ventana';

type Orden = (app: Aplicacion, boton?: HTMLElement) => unknown;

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
};

/** Runs a command by name, whoever asks: a button, the search, a shell's menu. */
export function command(app: Aplicacion, nombre: string, boton?: HTMLElement): void {
  // Only own keys of the table count: a name such as "constructor", which every object inherits,
  // ends in the warning and is not called. The button is passed on for the entries that take it.
  const orden = ordenDe(nombre);
  if (orden) orden.hace(app, boton);
  else if (Object.hasOwn(ORDENES, nombre)) ORDENES[nombre]!(app, boton);
  else console.warn('comando desconocido', nombre);
}
