/*
 * Builds the scene that a host mounts and returns the object it is driven with. One shared state,
 * s, is made first with callbacks that do nothing; the notices, the palette and the hint line then
 * put theirs in, the gestures are attached, and only then does the element enter the host and its
 * size get followed. Most calls change s, ask for a frame through s.pide and return the scene, so
 * they can be chained. Listeners, timers and pending frames hang on s.vida, which destroy ends.
 */
import { ponEstilo } from '../../kits/dom';
import { registra } from '../../torv';
import { nombraDibujo } from '../dibujo/nombre';
import { hacePista } from '../dibujo/pista';
import { el, oyentes, porFotograma, sigueTamano, vigilaAspecto } from '../dom';
import { Proyeccion3D } from '../proyeccion3d';
import { acerca, encuadra, ponObjetos, ponPreset, restablece, selecciona } from './acciones';
import { aPNG, mide, pintaYa, temaDe } from './ciclo';
import { candidatosPaleta } from './entradas';
import { estiloDe } from './estilo';
import estilo from './estilo.css?inline';
import { conPuntero } from './gestos/puntero';
import { conRueda } from './gestos/rueda';
import { conTeclas } from './gestos/teclas';
import { conPaleta } from './paleta';
import { hacePanel } from './panel';
import type { ConfEscena, Escena3D, MapaEstilos, OpcionesEscena } from './tipos';
import type { Vivo3D } from './vivo';
import { escenaEnPalabras } from './voz';

ponEstilo(estilo);

const OPCIONES: OpcionesEscena = {
  ...{ rejilla: true, menor: true, planoXZ: false, planoYZ: false },
  ...{ ejes: true, numeros: true, nombres: true },
  ...{ autoEncuadre: true, ayuda: true, diagnostico: false, apretar: false },
};

/** A burst of view changes is told once, this long after the last. */
const CALMA = 120;
/** How long a notice can be read. */
const DURACION = 1800;

/**
 * The callbacks start empty so that a part may call them before the one that fills them has been
 * set up.
 */
function hazVivo(cfg: ConfEscena): Vivo3D {
  const canvas = el('canvas', { class: 'gg3-cv', tabindex: 0, role: 'img' });
  const cam = Proyeccion3D.camara(cfg.vista);
  const { azimut, elevacion, tipo } = cam.vista();
  const nada = (): void => {};
  // An undefined here would overwrite the default of true when spread. When given, it also wins
  // over the same key inside cfg.opciones.
  const propias = cfg.autoEncuadre === undefined ? {} : { autoEncuadre: cfg.autoEncuadre };
  return {
    ...{ cfg, canvas, cam, el: el('div', { class: 'gg3-wrap' }, canvas), vida: oyentes() },
    op: { ...OPCIONES, ...cfg.opciones, ...propias },
    inicial: { azimut, elevacion, tipo },
    ...{ objs: [], faltan: 0, puntos: [], caja: Proyeccion3D.encuadra([]), hayCaja: false, porEncuadrar: false },
    ...{ estilos: new Map(), firmas: new Map(), sel: null, W: 0, H: 0, prisas: new Set(), enPapel: false, tema: null },
    coste: { completo: 0, rapido: 0 },
    ...{
      pide: nada,
      notifica: nada,
      sincroniza: nada,
      repintaPaleta: nada,
      muestraPaleta: nada,
      avisa: nada,
      dice: nada,
      alPintar: nada,
    },
    paletaAbierta: () => false,
  };
}

function conAvisos(s: Vivo3D): void {
  const pide = porFotograma(() => pintaYa(s));
  // Once the scene has ended, asking for a frame does nothing, so late calls from a host do not
  // paint.
  s.pide = () => void (s.vida.signal.aborted || pide());
  s.vida.alAcabar(pide.cancela);
  s.vida.alAcabar(
    vigilaAspecto(({ cambio, enPapel }) => {
      s.enPapel = enPapel;
      // The colours may differ under the new look, so the theme kept until now is dropped before
      // painting.
      s.tema = null;
      // What waits for the next frame does not reach the paper.
      if (cambio === 'papel') pintaYa(s);
      else s.pide();
    }),
  );
  let reloj: ReturnType<typeof setTimeout> | undefined;
  s.notifica = () => {
    // Moves at 0, 50 and 100 milliseconds are told once, at 220, with the view as it is by then.
    clearTimeout(reloj);
    reloj = setTimeout(() => s.cfg.onVista?.(s.cam.vista()), CALMA);
  };
  s.vida.alAcabar(() => clearTimeout(reloj));
  s.alPintar = nombraDibujo(s.canvas, s.vida, () => escenaEnPalabras(s));
}

/**
 * Copies the inner styles too, so neither side can change the other's through a shared object.
 */
const copiaEstilos = (mapa: Iterable<[string, object]>): [string, object][] =>
  [...mapa].map(([id, estilo]) => [id, { ...estilo }]);

/** A scene in space inside an element: it turns, zooms and is restyled; the host gives objects and options. */
function escena3D(host: HTMLElement, cfg: ConfEscena = {}): Escena3D {
  const s = hazVivo(cfg);
  conAvisos(s);
  const paleta = conPaleta(s);
  // Must come after conAvisos and conPaleta, and before the user can act, because choosing an
  // object goes through these callbacks.
  Object.assign(s, { repintaPaleta: paleta.pinta, muestraPaleta: paleta.muestra, paletaAbierta: paleta.abierta });
  const { el: pista, dice, avisa } = hacePista('gg3-hint', s.vida, DURACION);
  Object.assign(s, { dice, avisa });
  s.el.append(pista, hacePanel(s, paleta.el));
  s.sincroniza();
  conPuntero(s);
  conRueda(s);
  conTeclas(s);
  host.append(s.el);
  sigueTamano(s.el, s.vida, (W, H, ratio) => mide(s, W, H, ratio));

  /** What does not answer a question answers the scene. */
  const luego =
    <A extends unknown[]>(fn: (...args: A) => void) =>
    (...args: A): Escena3D => {
      // escena is declared further down; that works because the wrapper reads it when called, not
      // when it is made.
      fn(...args);
      return escena;
    };
  const conEstilos = (): void => {
    s.pide();
    s.repintaPaleta();
  };
  const opciones = (): OpcionesEscena => ({ ...s.op });

  const escena: Escena3D = {
    setObjetos: luego((lista) => ponObjetos(s, lista ?? [])),
    // This is the scene's own array and not a copy, unlike the options and the styles.
    getObjetos: () => s.objs,
    setVista: luego((v, silencio) => {
      s.cam.setVista(v);
      // A view that was saved whole is not framed again when the canvas comes.
      if (v?.escala) s.porEncuadrar = false;
      s.sincroniza();
      s.pide();
      // With silencio a host can set a view without hearing it back through onVista.
      if (!silencio) s.notifica();
    }),
    getVista: () => s.cam.vista(),
    setInicial: luego((v) => {
      // A given view is completed from the present starting view; without one, the view now on
      // screen becomes the start. Passing it through a camera gives it the form that vista
      // returns.
      const { azimut, elevacion, tipo } = Proyeccion3D.camara({ ...(v ? s.inicial : s.cam.vista()), ...v }).vista();
      // Zoom and pan are not kept: the starting view is a direction and a projection type.
      s.inicial = { azimut, elevacion, tipo };
    }),
    setOpciones: luego((o) => {
      Object.assign(s.op, o);
      s.sincroniza();
      s.pide();
    }),
    getOpciones: opciones,
    getOpts: opciones,
    preset: luego((nombre) => ponPreset(s, nombre)),
    zoom: luego((f, px, py) => acerca(s, f, px, py)),
    encuadrar: luego(() => encuadra(s)),
    reset: luego(() => restablece(s)),
    getCaja: () => s.caja,
    select: luego((id) => selecciona(s, id)),
    getSelection: () => s.sel,
    getStyle: (id) => {
      // An id that no object has gives null.
      const o = s.objs.find((otro) => otro.id === id);
      return o ? estiloDe(o, s.estilos.get(id), temaDe(s).tema) : null;
    },
    setStyle: luego((id, estilo) => {
      // Merges into what was chosen before, so { grosor: 6 } keeps a chosen colour. Without a
      // style the choice is forgotten and the look that the host declares shows again.
      if (estilo) s.estilos.set(id, { ...s.estilos.get(id), ...estilo });
      else s.estilos.delete(id);
      conEstilos();
    }),
    getStyles: () => Object.fromEntries(copiaEstilos(s.estilos)) as MapaEstilos,
    setStyles: luego((mapa) => {
      // Replaces the whole map: ids missing from the new one lose their chosen style, and null
      // clears them all.
      s.estilos = new Map(copiaEstilos(Object.entries(mapa ?? {})));
      conEstilos();
    }),
    candidatos: () => candidatosPaleta(s.objs),
    camara: () => s.cam,
    prisa: luego((si) => {
      // The host has its own mark in the set that gestures and the wheel also use, so ending its
      // haste does not end theirs.
      if (si) s.prisas.add('anfitrion');
      else if (s.prisas.delete('anfitrion')) s.pide();
    }),
    coste: () => ({ ...s.coste }),
    redraw: luego(() => {
      // The theme is read afresh, for a host whose colours changed without the scene noticing.
      s.tema = null;
      s.pide();
    }),
    toPNG: (escala, o) => aPNG(s, escala, o?.claro),
    destroy: () => {
      // Ends listeners and timers before the element goes, so that a waiting notice is not told
      // afterwards.
      s.vida.termina();
      s.el.remove();
    },
  };
  return escena;
}

/**
 * Also hangs the list for the palette on the function, so it can be had without mounting a scene.
 */
export const GG3D = Object.assign(escena3D, { candidatosPaleta });

/**
 * Adds the type of this module to the registry's, under the same name as the registration below.
 */
declare module '../../torv' {
  interface Modulos {
    GG3D: typeof GG3D;
  }
}
registra('GG3D', GG3D);
