import { campoDeTexto, focoHondo } from '../../kits/dom';
import { alcanzable, TORV } from '../../torv';
import { hayEncima } from '../app/avisos';
import type { Clase } from './clase';

/** Held down, these go on; all others act once. */
const SIGUEN = /^(?:arrow|page|[+=_-]$)/;

const ACCIONES: Record<string, (c: Clase) => void> = {
  arrowright: (c) => c.siguiente(),
  pagedown: (c) => c.siguiente(),
  ' ': (c) => c.siguiente(),
  enter: (c) => c.siguiente(),
  arrowleft: (c) => c.anterior(),
  pageup: (c) => c.anterior(),
  home: (c) => c.pasa(0),
  end: (c) => c.pasa(c.orden.length - 1),
  f: (c) => c.alternaFoco(),
  p: (c) => c.alternaPuntero(),
  t: (c) => c.alternaCrono(),
  '+': (c) => c.zoom('mas'),
  '=': (c) => c.zoom('mas'),
  '-': (c) => c.zoom('menos'),
  _: (c) => c.zoom('menos'),
};

/** The pointer's own keys while it is on. */
const DEL_PUNTERO = ['escape', 'l', 'm'];

/** A window that covers the page without being one of its dialogs: the large plane of a laboratory. */
export const hayGrande = (): boolean => document.querySelector('body > [aria-modal="true"]') !== null;

/** What lies over the sheet answers its keys itself: a dialog, a large plane, a menu, a list of names under a formula. */
const hayVentana = (): boolean =>
  Boolean(TORV.App?.modalOpen() || TORV.AutoFormula?.abierta() || TORV.AutoUnidades?.abierta()) ||
  hayGrande() ||
  hayEncima();

/** A button that the keyboard reached is pressed by these two; one that the mouse pressed last is not. */
const pulsaBoton = (tecla: string, foco: Element | null): boolean =>
  (tecla === ' ' || tecla === 'enter') && foco !== null && foco.matches('button:focus-visible, summary:focus-visible');

/** Keys of who writes; those that lead on are a presenter's, on a remote too. */
const DE_QUIEN_ESCRIBE = /^(?:\S|enter|home|end)$/u;

/** Somebody has pressed on the paper, to write there: what one writes with belongs to the new line, unless the pointer's glass is over it. */
const empiezaLinea = (tecla: string): boolean =>
  DE_QUIEN_ESCRIBE.test(tecla) && !!TORV.App?.sheet?.crosshair && !TORV.PunteroClase?.activo;

function accionDe(ev: KeyboardEvent, clase: Clase): (() => void) | null {
  const tecla = ev.key.toLowerCase();
  if (TORV.PunteroClase?.activo && DEL_PUNTERO.includes(tecla)) return null;
  if (tecla === 'escape' || tecla === 'f5') return () => clase.salir();
  const foco = focoHondo();
  const deOtro = campoDeTexto(foco) || ev.ctrlKey || ev.metaKey || ev.altKey || pulsaBoton(tecla, foco);
  if (deOtro || empiezaLinea(tecla)) return null;
  if ((tecla === 'l' || tecla === 'm') && alcanzable('PunteroClase')) {
    return () => clase.conPuntero((p) => p.activa(tecla === 'l' ? 'laser' : 'resaltador'));
  }
  const accion = Object.hasOwn(ACCIONES, tecla) && ACCIONES[tecla];
  return accion ? () => accion(clase) : null;
}

export function alTeclear(ev: KeyboardEvent, clase: Clase): void {
  if (ev.defaultPrevented || ev.isComposing) return;
  if (hayVentana()) {
    // the browser would load the page anew, before the whole class
    if (ev.key === 'F5') ev.preventDefault();
    return;
  }
  const hace = accionDe(ev, clase);
  if (!hace) return;
  ev.preventDefault();
  ev.stopPropagation();
  if (!ev.repeat || SIGUEN.test(ev.key.toLowerCase())) hace();
}
