import { mismosDatos } from '../../../kits/comun';
import { aparta, daLaVuelta, el, focoDentro, oyentes, sinFoco } from '../../../kits/dom';
import { sigueHistoria } from '../../base/campos';
import { boton, icono } from '../../base/piezas';
import { hazFormulario, hazSalida } from '../cuerpo';
import { aplicaDibujo, aplicaEstilos, opcionesDelResultado, reponOpciones } from '../plano/aplica';
import { creaPlano } from '../plano/crea';
import { sinPedidas } from '../plano/opciones';
import { encuadra } from '../plano/sigue';
import type { LabRegion } from '../region';
import type { Celdas, DibujoPestana, Editores, PestanaLab, Plano, ResultadoLab, VentanaGrande } from '../tipos';

/** What lies under the window. Notices, menus and the keyboard stand above it. */
const DEBAJO = '#torv-topbar, #torv-ribbon, #torv-tx-dock, #torv-main, #torv-status, #torv-ctxbar';
/** In a narrower one the plane's buttons would lie over what is dragged. */
const ESTRECHA = 600;

/** Content alone counts: options are written in whatever order. */
const mismas = (a: object, b: object): boolean =>
  mismosDatos(Object.entries(a).toSorted(), Object.entries(b).toSorted());

function hazVentana(lab: LabRegion, p: PestanaLab): VentanaGrande {
  const ui = hazSalida();
  const inputs: Editores = {};
  const celdas: Celdas = {};
  const host = el('div', { class: 'torv-lab-host' });
  const cab = el(
    'div',
    { class: 'torv-lab-grande-cab' },
    icono(lab.meta.icono),
    el('strong', null, lab.meta.titulo),
    el('span', null, p.nombre),
    el('div', { class: 'torv-lab-grande-hueco' }),
    boton('fa-solid fa-crosshairs', 'Encuadrar lo dibujado', () => encuadraGrande(lab)),
    boton('fa-solid fa-xmark', 'Cerrar (Esc)', () => lab.cerrarGrande()),
  );
  const lado = el(
    'div',
    { class: 'torv-lab-grande-lado' },
    hazFormulario(lab, p, inputs, celdas),
    ui.err,
    ui.aviso,
    ui.res,
    ui.tabla,
    ui.pasos,
    ui.nota,
  );
  const raiz = el(
    'div',
    {
      class: 'torv-lab-grande',
      role: 'dialog',
      tabindex: -1,
      aria: { modal: true, label: `${lab.meta.titulo}: ${p.nombre}` },
      dataset: { region: lab.id, theme: lab.el?.closest<HTMLElement>('body [data-theme]')?.dataset.theme },
    },
    sinFoco(cab),
    el('div', { class: 'torv-lab-grande-cuerpo' }, el('div', { class: 'torv-lab-grande-plano' }, host), lado),
  );
  sigueHistoria(lab, raiz);
  return {
    raiz,
    host,
    plano: null,
    ui,
    inputs,
    celdas,
    pestana: p.id,
    tomada: lab.tomada,
    cierra: () => {},
  };
}

function encuadraGrande(lab: LabRegion): void {
  const G = lab._grande;
  if (!G?.plano) return;
  G.tomada = encuadra(G.plano, lab._res ?? {}, G.tomada);
}

/** The window's plane starts as the card's stands, in the proportion of its own room. */
function estrena(lab: LabRegion, G: VentanaGrande, p: PestanaLab): Plano | null {
  const { plano } = lab;
  const nuevo = creaPlano(lab, G.host, { nombre: p.nombre, plegado: G.host.clientWidth < ESTRECHA }, G);
  if (!nuevo) {
    G.host.textContent = 'El plano no está disponible.';
    return null;
  }
  const antes = lab.dibujo.aplicando;
  lab.dibujo.aplicando = true;
  try {
    if (plano) {
      nuevo.setOpts(plano.getOpts());
      nuevo.setMode(plano.getMode());
      nuevo.setObjects(plano.getObjects());
      nuevo.setStyles(plano.getStyles());
      const casa = lab.tomada?.vista;
      if (casa) nuevo.muestra(casa, { casa: true, entera: true, iguales: nuevo.getOpts().iguales });
      nuevo.muestra(plano.getView(), { entera: true, quien: plano.quien() });
    } else reponOpciones(lab, nuevo);
  } finally {
    lab.dibujo.aplicando = antes;
  }
  return nuevo;
}

/** The keys of a dialog. It is none of the page's own, since notices and dialogs have to lie over it. */
function atiende(lab: LabRegion, G: VentanaGrande, ev: KeyboardEvent): void {
  const blanco = ev.target as Node;
  const suya = G.raiz.contains(blanco) || blanco === document.body || blanco === document.documentElement;
  const tapada = document.querySelector('#torv-modal-root:not([hidden])') !== null;
  if (!suya || tapada || ev.isComposing) return;
  if (ev.key === 'Escape') {
    ev.preventDefault();
    ev.stopPropagation();
    lab.cerrarGrande();
  } else if (ev.key === 'Tab') {
    if (focoDentro(G.raiz)) daLaVuelta(ev, G.raiz);
    else if (document.activeElement !== G.raiz) {
      ev.preventDefault();
      G.raiz.focus();
    }
  }
}

/** Opens a tab's plane, with its fields and results, in a window of its own. */
export function abreGrande(lab: LabRegion): void {
  lab._commitNow();
  const p = lab.pestanaActual();
  const G = hazVentana(lab, p);
  const antes = document.activeElement;
  // keys that cut, delete or move what is chosen on the sheet have nothing to do under the window
  const elegidas = [...lab.doc.selection];
  lab.doc.select([]);
  const vida = oyentes();
  vida.alAcabar(aparta([...document.querySelectorAll<HTMLElement>(DEBAJO)]));
  document.body.append(G.raiz);
  lab._grande = G;
  G.plano = estrena(lab, G, p);
  vida.en(document, 'keydown', (ev) => atiende(lab, G, ev), { capture: true });
  G.cierra = () => {
    vida.termina();
    G.raiz.remove();
    if (lab.enHoja) lab.doc.select(elegidas);
    const vuelve = lab.ui?.btnAmpliar ?? antes;
    if (vuelve instanceof HTMLElement && vuelve.isConnected) vuelve.focus({ preventScroll: true });
  };
  lab._pintaSalida(G.ui, lab._res ?? {});
  pintaGrande(lab, G, lab._res ?? {});
  lab.sincronizaCampos();
  // so the wheel and the arrows are the plane's at once
  (G.plano?.canvas ?? G.raiz).focus({ preventScroll: true });
}

/** Its window follows with that of the card. */
export function pintaGrande(lab: LabRegion, G: VentanaGrande, res: ResultadoLab): void {
  const { plano } = G;
  if (!plano) return;
  opcionesDelResultado(lab, plano, res);
  plano.setObjects(res.objetos ?? []);
  aplicaEstilos(lab, plano);
}

/**
 * What the user decided in the window. The card is where everything came from: what is the same there is no news. The view
 * has been stored as it was moved.
 */
function diferencias(lab: LabRegion, G: VentanaGrande): DibujoPestana {
  const { plano } = G;
  if (!plano) return {};
  const suyo = lab.plano;
  const opciones = sinPedidas(plano.getOpts(), lab._res);
  const [modo, estilos] = [plano.getMode(), plano.getStyles()];
  return {
    ...(!(suyo && mismas(opciones, sinPedidas(suyo.getOpts(), lab._res))) && { opciones }),
    ...(modo !== suyo?.getMode() && { modo }),
    ...(!(suyo && mismosDatos(estilos, suyo.getStyles())) && { estilos }),
  };
}

/** Closes the window and hands what was decided in it to the card. */
export function cierraGrande(lab: LabRegion, G: VentanaGrande): void {
  lab.mano.suelta();
  lab._commitNow();
  lab._grande = null;
  try {
    const otras = diferencias(lab, G);
    if (Object.keys(otras).length) lab.dibujo.anota(otras, undefined, G.pestana);
    lab.dibujo.vuelca();
    G.plano?.destroy();
  } catch (error) {
    console.warn('El plano grande no se cerró del todo', lab.type, error);
  }
  if (lab.plano && G.pestana === lab.pestana) {
    aplicaDibujo(lab, lab.plano);
    aplicaEstilos(lab, lab.plano);
    reponOpciones(lab, lab.plano);
  }
  G.cierra();
}
