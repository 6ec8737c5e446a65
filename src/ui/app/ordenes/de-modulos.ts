/*
 * Registers, as it loads, the orders whose work is done by separate modules. Each fetches its
 * module through conModulo when it runs and calls it from the callback. Some declare with hay
 * whether their module can be reached, and with atiende whether their key applies, given the app
 * and the focused element.
 */
import { conModulo } from '../../../core/modulos';
import { registraOrden } from '../../../core/ordenes';
import type { ServiciosApp } from '../../../core/servicios';
import { campoFormulaDe } from '../../../kits/dom';
import { alcanzable, TORV } from '../../../torv';

/** A module that did not load may come with the next try; one that this version does not have never will. */
function falta(app: ServiciosApp, modulo: string, que: string): void {
  // With no list of failed modules the answer is that this version lacks it.
  if (globalThis.TORV_FALTAN?.includes(modulo)) {
    app.toast(`No se encontró ${que}. Recargue la página.`, { tipo: 'warn' });
  } else app.toast(`Esta versión todavía no trae ${que}.`, { tipo: 'info' });
}

// its editor has keys of its own
const fueraDePython = (_: unknown, foco: Element | null): boolean => !foco?.closest('.torv-code-editor, .cm-editor');
/**
 * While the search module is not there the optional call gives undefined, which counts as no
 * texts.
 */
const conTextos = (app: ServiciosApp, foco: Element | null): boolean =>
  fueraDePython(app, foco) && TORV.BuscarUI?.hayTextos(app) === true;
/**
 * Formula fields are excluded first, since they contain an editable element and would pass for
 * text.
 */
const enTexto = (foco: Element | null): boolean =>
  !campoFormulaDe(foco) && foco?.closest('[contenteditable]:not([contenteditable="false"])') != null;

// This order and the next have no hay: they can be run without their module, and then explain its
// absence.
registraOrden({
  id: 'video-tutorial',
  hace(app) {
    if (alcanzable('VideoTutorial')) conModulo('VideoTutorial', (v) => v.abrir());
    else falta(app, 'video-carga', 'el video tutorial');
  },
});
registraOrden({
  id: 'sin-red',
  hace(app) {
    if (alcanzable('SinRedUI')) conModulo('SinRedUI', (s) => s.abre(app));
    else falta(app, 'sin-red-ventana', 'la ventana «Preparar para clase sin conexión»');
  },
});
registraOrden({
  id: 'ortografia',
  hay: () => alcanzable('OrtografiaUI'),
  rotulo: 'Revisar la ortografía',
  alias: 'faltas corregir acentos',
  desc: 'Busca faltas en los textos.',
  tecla: 'F7',
  atiende: fueraDePython,
  hace: (app) => conModulo('OrtografiaUI', (o) => o.abre(app)),
});
registraOrden({
  id: 'modo-clase',
  hay: () => alcanzable('ModoClase'),
  tecla: 'F5',
  // Declined only while class mode is on; a module not yet loaded counts as off, so the key can
  // start it.
  atiende: () => !TORV.ModoClase?.encendido(),
  hace: () => conModulo('ModoClase', (clase) => clase.entrar()),
});
registraOrden({
  id: 'buscar',
  hay: () => alcanzable('BuscarUI'),
  tecla: 'Ctrl+F',
  atiende: conTextos,
  hace: (app) => conModulo('BuscarUI', (b) => b.abre(app)),
});
registraOrden({
  id: 'reemplazar',
  hay: () => alcanzable('BuscarUI'),
  tecla: 'Ctrl+H',
  atiende: conTextos,
  hace: (app) => conModulo('BuscarUI', (b) => b.abre(app, { reemplazar: true })),
});
registraOrden({
  id: 'compartir',
  hay: () => alcanzable('Compartir'),
  tecla: 'Ctrl+Mayús+L',
  atiende: (_, foco) => !enTexto(foco),
  hace: (app) => conModulo('Compartir', (c) => c.abre(app)),
});
