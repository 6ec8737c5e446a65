import { registraOrden } from '../../../core/ordenes';
import type { ServiciosApp } from '../../../core/servicios';
import { campoFormulaDe } from '../../../kits/dom';
import { TORV } from '../../../torv';

/** A module that did not load may come with the next try; one that this version does not have never will. */
function falta(app: ServiciosApp, modulo: string, que: string): void {
  if (globalThis.TORV_FALTAN?.includes(modulo)) {
    app.toast(`No se encontró ${que}. Recargue la página.`, { tipo: 'warn' });
  } else app.toast(`Esta versión todavía no trae ${que}.`, { tipo: 'info' });
}

// its editor has keys of its own
const fueraDePython = (_: unknown, foco: Element | null): boolean => !foco?.closest('.torv-code-editor, .cm-editor');
const conTextos = (app: ServiciosApp, foco: Element | null): boolean =>
  fueraDePython(app, foco) && TORV.BuscarUI?.hayTextos(app) === true;
const enTexto = (foco: Element | null): boolean =>
  !campoFormulaDe(foco) && foco?.closest('[contenteditable]:not([contenteditable="false"])') != null;

registraOrden({
  id: 'video-tutorial',
  hace(app) {
    if (TORV.VideoTutorial) TORV.VideoTutorial.abrir();
    else falta(app, 'video-carga', 'el video tutorial');
  },
});
registraOrden({
  id: 'sin-red',
  hace(app) {
    if (TORV.SinRedUI) TORV.SinRedUI.abre(app);
    else falta(app, 'sin-red-ventana', 'la ventana «Preparar para clase sin conexión»');
  },
});
registraOrden({
  id: 'ortografia',
  hay: () => !!TORV.OrtografiaUI,
  rotulo: 'Revisar la ortografía',
  alias: 'faltas corregir acentos',
  desc: 'Busca faltas en los textos.',
  tecla: 'F7',
  atiende: fueraDePython,
  hace: (app) => TORV.OrtografiaUI?.abre(app),
});
registraOrden({
  id: 'modo-clase',
  hay: () => !!TORV.ModoClase,
  tecla: 'F5',
  atiende: () => TORV.ModoClase?.encendido() === false,
  hace: () => TORV.ModoClase?.entrar(),
});
registraOrden({
  id: 'buscar',
  hay: () => !!TORV.BuscarUI,
  tecla: 'Ctrl+F',
  atiende: conTextos,
  hace: (app) => TORV.BuscarUI?.abre(app),
});
registraOrden({
  id: 'reemplazar',
  hay: () => !!TORV.BuscarUI,
  tecla: 'Ctrl+H',
  atiende: conTextos,
  hace: (app) => TORV.BuscarUI?.abre(app, { reemplazar: true }),
});
registraOrden({
  id: 'compartir',
  hay: () => !!TORV.Compartir,
  tecla: 'Ctrl+Mayús+L',
  atiende: (_, foco) => !enTexto(foco),
  hace: (app) => TORV.Compartir?.abre(app),
});
