import { campoDeTexto } from '../../../kits/dom';
import type { VectoresRegion } from '../region';
import { corrimientoActual } from '../rotulos/corrimientos';
import { tecla as mueveRotulo } from '../rotulos/teclas';
import { estiraConTecla, pasaAlSiguiente } from './con-teclas';
import type { Puntero } from './estado';

const enControl = (ev: KeyboardEvent): boolean =>
  !!campoDeTexto(ev.target) || (ev.target instanceof Element && !!ev.target.closest('button, select, input'));

function toma(ev: KeyboardEvent): void {
  ev.preventDefault();
  ev.stopPropagation();
}

/** One step back: the tool, then the chosen vector. False when there is nothing to leave. */
function escapa(r: VectoresRegion): boolean {
  if (r.herramienta !== 'sel' || (r.plano && r.plano.getMode() !== 'pan')) r.eligeHerramienta('sel');
  else if (r._rotElegido || r.selId) {
    r._rotElegido = null;
    r.elige(null);
  } else return false;
  return true;
}

/** Keys of the region, before the plane and the sheet see them. */
export function tecla(r: VectoresRegion, p: Puntero, ev: KeyboardEvent): void {
  if (ev.isComposing || enControl(ev)) return;
  if (r._esp?.teclaVista(ev)) {
    ev.stopPropagation();
    return;
  }
  if (ev.ctrlKey || ev.metaKey || ev.altKey) return;
  if (mueveRotulo(r, r, ev, (clave) => corrimientoActual(r._plan, clave))) return;
  if (ev.key === ' ') {
    toma(ev);
    p.mano = true;
    r._ponCursor();
  } else if (ev.key === 'Escape') {
    if (escapa(r)) toma(ev);
  } else if (r.selId && (ev.key === 'Delete' || ev.key === 'Backspace')) {
    toma(ev);
    r.borra(r.selId);
  } else if (r.selId && (ev.key === 'Enter' || ev.key === 'F2')) {
    toma(ev);
    r.abreTarjeta(r.selId);
  } else if (ev.key === (r.selId ? 'Tab' : 'Enter')) {
    if (!pasaAlSiguiente(r, ev.shiftKey)) return;
    toma(ev);
    p.teclas = true;
  } else if (r.selId && (p.teclas || ev.target !== r.el) && estiraConTecla(r, ev)) toma(ev);
}

export function sueltaEspacio(r: VectoresRegion, p: Puntero, ev: KeyboardEvent): void {
  if (ev.key !== ' ' || !p.mano) return;
  p.mano = false;
  r._ponCursor();
}
