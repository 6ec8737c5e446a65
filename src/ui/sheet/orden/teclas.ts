import { sitioDe } from '../../../core/documento/ocupado';
import type { Region } from '../../../core/documento/tipos';
import type { Punto } from '../../../core/servicios';
import { escribe as escribeSigno } from '../../../kits/campo';
import { anuncia, campoDeTexto, conAcentos, sentidoHistoria } from '../../../kits/dom';
import { TORV } from '../../../torv';
import { INTERACTIVOS, SNAP } from '../constantes';
import {
  ALTO_FORMULA,
  abreHueco,
  asientaLinea,
  clearCrosshair,
  enLinea,
  enRenglon,
  esLineaNueva,
  lineaDe,
  sobreLoDeAbajo,
  vuelveCruz,
} from '../cruz';
import { regionEn } from '../gestos/comun';
import { estiraSeleccion } from '../gestos/estira';
import type { Sheet } from '../sheet';
import { alternaBloqueo, borraSeleccion, duplicate, selectNext, sumaSiguiente } from './seleccion';

const FLECHAS: Record<string, [number, number]> = {
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
};
const LARGO = 24;

/** Where the focus is: a place to type, a control with keys of its own, or the sheet. */
function sitio({ els }: Sheet, blanco: Element | null): 'escribe' | 'control' | 'hoja' {
  if (campoDeTexto(blanco) || blanco?.closest('.torv-kbd')) return 'escribe';
  // bars, panels and windows have keys of their own
  if (blanco && !els.canvas.contains(blanco) && !blanco.contains(els.canvas)) return 'control';
  const region = blanco?.closest('.torv-region');
  const control = region && blanco?.closest(INTERACTIVOS);
  return control && control !== region ? 'control' : 'hoja';
}

function historia({ doc: { history } }: Sheet, sentido: 'undo' | 'redo'): void {
  const ultimo = history.pila.at(-1)?.label;
  if (!history[sentido]()) return;
  anuncia('historia', sentido === 'undo' ? `Deshecho: ${ultimo}` : `Rehecho: ${history.pila.at(-1)?.label}`);
}

/** Keys with Ctrl or Cmd; true when the browser must not act on them too. */
function conCtrl(hoja: Sheet, ev: KeyboardEvent): boolean {
  const { doc, app } = hoja;
  const { shiftKey: mayus } = ev;
  const tecla = ev.key.toLowerCase();
  const sentido = sentidoHistoria(ev);
  if (sentido) historia(hoja, sentido);
  else if (tecla === 'a') {
    hoja.selectAll();
    anuncia('seleccion', `${doc.selection.size} seleccionadas`);
  } else if (tecla === 'd') duplicate(hoja, [...doc.selection]);
  else if (tecla === 'l') alternaBloqueo(hoja);
  else if (mayus && Object.hasOwn(FLECHAS, ev.key)) {
    const [dx, dy] = FLECHAS[ev.key]!;
    return estiraSeleccion(hoja, dx * SNAP, dy * SNAP);
  } else {
    const accion = ({ c: 'copy', x: 'cut', v: 'paste' } as const)[tecla as 'c'];
    if (accion && !mayus) app.clipboardTecla?.(accion);
    return false;
  }
  return true;
}

function escape(hoja: Sheet): void {
  // one thing at a time: whoever leaves a ruler keeps the selection and the crosshair
  if (document.activeElement?.matches('[role="slider"], [role="separator"]')) {
    hoja.enfoca();
    return;
  }
  if (hoja.dentro.region !== null) {
    hoja.dentro.sale();
    hoja.enfoca();
    return;
  }
  const inst = hoja.app._instrumentos;
  const ultima = hoja._ultimaCruz;
  if (hoja.doc.selection.size > 0) hoja.doc.select([]);
  else if (inst?.haySeleccion()) inst.deselecciona();
  else if (!hoja.crosshair && ultima) vuelveCruz(hoja, ultima);
  else clearCrosshair(hoja, true);
  hoja.app.closeMenus();
}

/** `repetida`: the key is being held down. */
function borra(hoja: Sheet, repetida: boolean): boolean {
  const inst = hoja.app._instrumentos;
  const [r] = hoja.doc.selected();
  if (r) {
    // what the first press took away was not the region
    if (repetida) return true;
    if (hoja.dentro.region !== null) {
      hoja.app.toast('Estás dentro de la región. Para eliminarla entera, pulsa Escape y después Supr.', {
        tipo: 'info',
      });
      return true;
    }
    borraSeleccion(hoja, true);
    // the next key writes in its place
    if (hoja.doc.selection.size === 0) hoja.setCrosshair(r.x, r.y);
  } else if (inst?.haySeleccion()) {
    inst.cierraSeleccionados();
    hoja.app.toast('Instrumentos guardados. Vuelve a sacarlos desde Dibujo o desde el panel Instrumentos.', {
      tipo: 'info',
      ms: 2600,
    });
  } else return false;
  return true;
}

function flecha(hoja: Sheet, [dx, dy]: [number, number], mayus: boolean): boolean {
  const inst = hoja.app._instrumentos;
  const cruz = hoja.crosshair;
  const paso = mayus ? LARGO : 1;
  const dice = (p?: Punto | null): void => {
    if (p) anuncia('sitio', `X ${p.x} · Y ${p.y}`);
  };
  if (hoja.doc.selection.size > 0) {
    hoja.nudge(dx * paso, dy * paso);
    dice(hoja.doc.selected()[0]);
  } else if (inst?.haySeleccion()) inst.mueveSeleccionados(dx * paso, dy * paso);
  else if (cruz) {
    const largo = mayus ? LARGO : SNAP;
    hoja.setCrosshair(cruz.x + dx * largo, cruz.y + dy * largo);
    dice(hoja.crosshair);
  } else return false;
  return true;
}

/**
 * Starts a formula on a line that another region takes: that one and all below it move down. One that begins above the
 * line has grown over it, and the formula goes below.
 */
function intercala(hoja: Sheet, cruz: Punto, ocupante: Region, tecla?: string): void {
  const { x, y } = cruz;
  const encima = lineaDe(hoja, cruz);
  if (encima && encima !== ocupante && ocupante.y > encima.y) {
    hoja.doc.history.batch('Insertar una línea', () => {
      abreHueco(hoja, encima, y, ALTO_FORMULA);
      hoja.app.createMathAt(x, y, tecla);
    });
    return;
  }
  const nueva = hoja.app.createMathAt(x, enLinea(y, ocupante.bounds()), tecla);
  hoja.doc.apartaDebajo(nueva);
}

/** No formula begins with these. */
const SIGUE = /^[/^*·×÷=:+)!°²³<>≤≥]$/;
/** Who goes on with a formula presses no farther behind it. */
const DETRAS = 96;

/** The formula in front of the crosshair, on the same line and with nothing between. */
function delante({ doc, crosshair: cruz }: Sheet): Region | undefined {
  if (!cruz || esLineaNueva(cruz)) return undefined;
  const enFila = [...doc.regions.values()].filter((r) => {
    if (r.calco || r.x > cruz.x) return false;
    const { y, h } = r.bounds();
    return y <= cruz.y && cruz.y <= y + h;
  });
  const fin = (r: Region): number => {
    const { x, w } = sitioDe(r);
    return x + w;
  };
  const r = enFila.sort((a, b) => fin(b) - fin(a))[0];
  return r && cruz.x - fin(r) <= DETRAS ? r : undefined;
}

/** «/s» typed a little behind «12 m», or while it is chosen, belongs to it. */
function continua(hoja: Sheet, tecla: string): boolean {
  if (!SIGUE.test(tecla)) return false;
  const [elegida, ...mas] = hoja.doc.selected();
  const r = hoja.crosshair ? delante(hoja) : mas.length === 0 ? elegida : undefined;
  if (!r?.continua?.(tecla)) return false;
  hoja.clearCrosshair();
  hoja.doc.select([r.id]);
  return true;
}

/** Starts a formula at the crosshair, or on the line below a region that has grown over it. */
function escribe(hoja: Sheet, tecla?: string): boolean {
  asientaLinea(hoja);
  const cruz = hoja.crosshair;
  if (!cruz) return false;
  const ocupante = esLineaNueva(cruz) ? enRenglon(hoja, cruz) : regionEn(hoja, cruz);
  if (!ocupante) hoja.app.createMathAt(cruz.x, sobreLoDeAbajo(hoja, cruz), tecla);
  else if (tecla === undefined && regionEn(hoja, cruz)) return false;
  else if (esLineaNueva(cruz)) intercala(hoja, cruz, ocupante, tecla);
  else {
    hoja.nextLine(ocupante);
    return escribe(hoja, tecla);
  }
  return true;
}

const pie = (r: Region): number => {
  const { y, h } = r.bounds();
  return y + h;
};

/** No key is lost for want of a crosshair: it goes below all that is chosen, or on where one was writing. */
function escribeSinCruz(hoja: Sheet, tecla: string): boolean {
  if (tecla === ' ') return false;
  const [ultima] = hoja.doc.selected().sort((a, b) => pie(b) - pie(a));
  // of several, nobody may have seen yet how high the last one is
  const r = ultima && hoja.doc.muestra(ultima);
  if (r) hoja.nextLine(r);
  else vuelveCruz(hoja, (hoja.doc.regions.size > 0 && hoja._ultimaCruz) || hoja.nextFreeSpot());
  if (!escribe(hoja, tecla)) return false;
  const formula = [...hoja.doc.regions.values()].at(-1);
  if (formula && formula !== r) r?.alSeguirDebajo?.(formula);
  return true;
}

function suelta(hoja: Sheet, ev: KeyboardEvent): boolean {
  const { key, shiftKey } = ev;
  if (key === 'Delete' || key === 'Backspace') return borra(hoja, ev.repeat);
  if (key === 'Escape') {
    escape(hoja);
    return true;
  }
  if (key === 'Tab') {
    if (hoja.doc.regions.size === 0) return false;
    selectNext(hoja, shiftKey ? -1 : 1);
    return true;
  }
  if (key === ' ' && shiftKey && hoja.doc.selection.size > 0) {
    sumaSiguiente(hoja);
    return true;
  }
  if (key === 'Enter') {
    const [r, ...mas] = hoja.doc.selected();
    if (!r) return escribe(hoja);
    if (r.pulsadaDetras && mas.length === 0) hoja.nextLine(r);
    else hoja.editSelected();
    return true;
  }
  if (Object.hasOwn(FLECHAS, key)) return flecha(hoja, FLECHAS[key]!, shiftKey);
  const signo = escribeSigno(ev) || ([...key].length === 1 && ev.getModifierState('AltGraph'));
  return signo && (continua(hoja, key) || escribe(hoja, key) || escribeSinCruz(hoja, key));
}

/** Supr on a drawing that was pressed, and of which nothing can be deleted but the whole. */
function borraDibujo(hoja: Sheet, blanco: Element | null, { key, repeat }: KeyboardEvent): boolean {
  const [r, ...mas] = hoja.doc.selected();
  if ((key !== 'Delete' && key !== 'Backspace') || !r?.dibujoEntero || mas.length > 0) return false;
  return blanco?.localName === 'canvas' && hoja.dentro.region === null && borra(hoja, repeat);
}

const CAMBIA_SELECCION = /^(?:Delete|Backspace|Escape)$/;

const sinFoco = (): boolean => document.activeElement === document.body;
const enOtraRegion = (): boolean => document.activeElement?.matches('.torv-region:not(.torv-selected)') ?? false;

/** From a button inside a region to the region itself. */
function saleDeRegion(hoja: Sheet, control: Element | null): boolean {
  const id = control?.closest<HTMLElement>('.torv-region')?.dataset.id;
  if (!id) return false;
  hoja.doc.select([id]);
  hoja.dentro.sale();
  hoja.enfoca();
  return true;
}

/** In a field that has no use for it, the key means the region that is being written. */
function duplicaEscrita(hoja: Sheet, ev: KeyboardEvent, campo: Element | null): boolean {
  const id = campo?.closest<HTMLElement>('.torv-region')?.dataset.id;
  const pedida = (ev.ctrlKey || ev.metaKey) && !ev.altKey && !ev.shiftKey && ev.key.toLowerCase() === 'd';
  if (!id || !pedida) return false;
  ev.preventDefault();
  // what is being typed is in both
  hoja.doc.asienta();
  if (hoja.doc.regions.has(id)) duplicate(hoja, [id]);
  return true;
}

/** Controls of a region, and the keys for which they have no use: those are written on the sheet, as from the region itself. */
const LES_SOBRA: readonly [controles: string, teclas: RegExp][] = [
  ['input[type="range"]', /^\p{L}$/u],
  ['button, summary, [role="separator"], input:is([type="checkbox"], [type="radio"])', /^\S$/u],
];

const leSobra = (control: Element | null, { key, ctrlKey, metaKey }: KeyboardEvent): boolean =>
  !ctrlKey && !metaKey && LES_SOBRA.some(([controles, teclas]) => control?.matches(controles) && teclas.test(key));

function alTeclear(hoja: Sheet, ev: KeyboardEvent): void {
  if (ev.defaultPrevented || ev.isComposing || hoja.app.modalOpen()) return;
  const blanco = ev.target instanceof Element ? ev.target : null;
  const lugar = sitio(hoja, blanco);
  if (lugar === 'escribe') {
    if (duplicaEscrita(hoja, ev, blanco)) return;
    // a box that has no use for the key ends with it, and the region's own keys are next
    if (ev.key === 'Escape' && blanco?.matches('input, textarea, select') && saleDeRegion(hoja, blanco)) {
      ev.preventDefault();
    }
    return;
  }
  const ctrl = ev.ctrlKey || ev.metaKey;
  // Before a class a stray key changes nothing: it writes where somebody pressed on the paper, and never under the glass
  // of the pointer.
  const enClase = TORV.ModoClase?.encendido() && !hoja.crosshair && ev.key !== 'Tab';
  if ((enClase || TORV.PunteroClase?.activo) && !ctrl) return;
  // the browser would mark the texts of the whole page, keep its address or go to it
  const deHoja = ctrl && /^[adl]$/i.test(ev.key) && blanco?.closest('.torv-region');
  const enHoja = blanco?.closest('.torv-region') && leSobra(blanco, ev);
  if (lugar === 'control' && !sentidoHistoria(ev) && !deHoja && !enHoja) {
    if (ev.key === 'Escape' && saleDeRegion(hoja, blanco)) ev.preventDefault();
    else if (borraDibujo(hoja, blanco, ev)) {
      ev.preventDefault();
      hoja.enfoca();
    }
    return;
  }
  // AltGr arrives as Ctrl+Alt and types a character.
  const tomada = ctrl && !ev.altKey ? conCtrl(hoja, ev) : suelta(hoja, ev);
  if (tomada) ev.preventDefault();
  // the focus does not stay at a region that is gone or chosen no more
  const cambia = lugar === 'hoja' && (ctrl || CAMBIA_SELECCION.test(ev.key));
  if (cambia && (sinFoco() || enOtraRegion())) hoja.enfoca();
}

export function enlazaTeclas(hoja: Sheet): void {
  const teclea = conAcentos((ev) => alTeclear(hoja, ev));
  document.addEventListener('keydown', teclea);
  document.addEventListener('keypress', teclea);
  // Who leaves a field stays on the sheet, for screen readers too.
  document.addEventListener('keyup', (ev) => {
    const fin = ev.key === 'Escape' || ev.key === 'Enter';
    // what is pasted arrives after its key
    if (!hoja.app.modalOpen() && ((fin && sinFoco()) || enOtraRegion())) hoja.enfoca();
  });
}
