import { el, type Hijo } from '../../kits/dom';
import { htmlDeTexto } from '../../math/textos/html';
import { marco } from '../../regions/base/tarjeta';
import { TextKit } from '../../regions/text/kit';
import { tablasDe } from '../../regions/text/tabla';
import type { Texto } from '../tabla-word';
import type { LugarTabla } from './lugar';

export interface Ventana {
  el: HTMLElement;
  cierra(guarda?: boolean): void;
}

interface OpcionesVentana {
  titulo: string;
  clase?: string;
  /** What the window stands beside, and never covers. */
  junto(): Element | null;
  contenido: Hijo[];
  /** Enter anywhere but on a button. */
  alAceptar?(): void;
  /** Once. `guarda`: what is shown stays. */
  alCerrar(guarda: boolean): void;
}

/**
 * A small window beside a table. Escape takes back what it shows, Enter and a press elsewhere keep it; the focus then goes
 * back to the text.
 */
export function abreVentana(region: Texto, o: OpcionesVentana): Ventana {
  const m = marco(region, () => o.junto()?.getBoundingClientRect() ?? null, {
    clase: `torv-ttventana ${o.clase ?? ''}`,
    nombre: o.titulo,
    alCerrar(guarda) {
      region.el?.removeEventListener('pointerdown', fuera);
      o.alCerrar(guarda);
    },
  });
  const cierra = (guarda = true): void => {
    m.cierra(guarda);
    if (region.el?.isConnected) region.restauraGuardado();
  };
  const fuera = (): void => m.cierra(true);
  m.el.role = 'dialog';
  m.el.append(el('div', { class: 'torv-ttventana-cuerpo' }, el('h3', null, o.titulo), o.contenido));
  m.el.addEventListener(
    'keydown',
    (ev) => {
      const enBoton = ev.target instanceof Element && ev.target.closest('button');
      if (ev.isComposing || (ev.key !== 'Escape' && (ev.key !== 'Enter' || enBoton))) return;
      ev.preventDefault();
      ev.stopPropagation();
      if (ev.key === 'Escape') cierra(false);
      else if (o.alAceptar) o.alAceptar();
      else cierra();
    },
    { capture: true },
  );
  // the text itself counts as elsewhere
  setTimeout(() => region.el?.addEventListener('pointerdown', fuera));
  m.coloca();
  return { el: m.el, cierra };
}

export const boton = (texto: string, accion: () => void, clase = ''): HTMLElement =>
  el('button', { type: 'button', class: `torv-btn is-sm ${clase}`, onclick: accion }, texto);

export const pie = (...botones: Hijo[]): HTMLElement => el('div', { class: 'torv-ttventana-pie' }, botones);

/**
 * Something shown in a text for a moment: whoever reads or saves the text meanwhile finds it as it was. Answers what takes
 * it off.
 */
export function ensaya(region: Texto, pon: () => void, quita: () => void): () => void {
  pon();
  region._ensayo = { pon, quita };
  return () => {
    region._ensayo = null;
    quita();
  };
}

/** Remembers a table by its place: undoing writes its text anew. */
export function recuerdaTabla({ region, tabla }: LugarTabla): () => HTMLTableElement | null {
  const i = tablasDe(region).indexOf(tabla);
  return () => (tabla.isConnected ? tabla : (tablasDe(region)[i] ?? null));
}

/** Writes a text in which formulas stand between dollar signs. */
export function escribeTexto(nodo: Element, texto: string): void {
  const molde = document.createElement('template');
  molde.innerHTML = htmlDeTexto(texto).replace(/&nbsp;$/, '');
  nodo.append(molde.content);
  TextKit.componeTex(nodo);
}
