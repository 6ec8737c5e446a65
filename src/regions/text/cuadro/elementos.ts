import { el } from '../../../kits/dom';
import type { TextRegion } from '../region';
import { creaTitulo } from './titulo';

/** The elements of a box round a text. */
export interface Partes {
  caja: HTMLElement;
  tit: HTMLElement;
  ico: HTMLElement;
  rot: HTMLElement;
  txt: HTMLElement;
  fin: HTMLElement;
  deco: HTMLElement;
}

export function construye(r: TextRegion): Partes {
  const ico = el('i', { 'aria-hidden': 'true' });
  const rot = el('span', { class: 'torv-cq-rot' });
  const txt = creaTitulo(r);
  const tit = el('div', { class: 'torv-cq-tit' }, ico, rot, txt);
  const fin = el('span', { class: 'torv-cq-fin', 'aria-hidden': 'true' });
  const deco = el('div', { class: 'torv-cq-deco', 'aria-hidden': 'true' });
  return { caja: el('div', { class: 'torv-cq-caja' }, tit, fin, deco), tit, ico, rot, txt, fin, deco };
}

/** What a shape draws over the box. */
export function adorno({ r: { forma }, icono }: { r: { forma: { id: string } }; icono: string }): HTMLElement[] {
  if (forma.id === 'cinta') {
    const dentro = icono ? el('i', { class: icono }) : '★';
    return [el('span', { class: 'torv-cq-cinta', 'aria-hidden': 'true' }, dentro)];
  }
  return ['cita', 'postit', 'esquinas'].includes(forma.id) ? [el('span', { class: 'torv-cq-deco-in' })] : [];
}
