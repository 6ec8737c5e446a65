/*
 * Runs the card of an element, a modal dialog laid over the page, from opening to closing. The
 * open card lives in the region's _ficha; abreFicha builds it once and later calls only change its
 * Z and paint it again, so its listeners and the memory of the earlier focus last until
 * cierraFicha. The functions call one another through the region's methods where it has them.
 * Whether explanations show is a static flag of the class, shared by its regions.
 */
import { motivoDe } from '../../../kits/comun';
import { el, icono, type Oyentes, oyentes } from '../../../kits/dom';
import { type FichaElemento, TablaPeriodica } from '../../../math/tabla-periodica';
import { LabRegion } from '../../../regions/lab';
import { TORV } from '../../../torv';
import type { PeriodicaLab } from '..';
import { hazCuerpo, hazTitulo } from './partes';
import { atiende } from './teclas';

const { ELEMENTOS, ficha, porZ } = TablaPeriodica;

export interface FichaAbierta {
  z: number;
  raiz: HTMLElement;
  caja: HTMLElement;
  cab: HTMLElement;
  cuerpo: HTMLElement;
  /**
   * Made once and put back into each new heading, so a button that had the focus can get it again.
   */
  botones: Record<'antes' | 'luego' | 'notas' | 'cierra', HTMLButtonElement>;
  /**
   * Gathers what has to be undone on closing: the key listener on window and the release of the
   * covered page.
   */
  vida: Oyentes;
  /** Who had the focus when it was opened. */
  antes: Element | null;
}

const hazBoton = (clase: string, title: string, label: string | null, onclick: () => void): HTMLButtonElement =>
  el('button', { type: 'button', class: 'torv-ibtn', title, 'aria-label': label, onclick }, icono(clase));

/**
 * Reaches the static flag through the instance, because PeriodicaLab is imported here as a type
 * only; index.ts already imports this module, and a value import would close the circle.
 */
const claseDe = (lab: PeriodicaLab): typeof PeriodicaLab => lab.constructor as typeof PeriodicaLab;

/**
 * Needs an open card: _ficha is read without a check. The flag tells what is hidden, so the button
 * is pressed when it is false.
 */
function muestraNotas(lab: PeriodicaLab): void {
  const { raiz, botones } = lab._ficha!;
  const ocultas = claseDe(lab)._sinNotas;
  raiz.classList.toggle('es-sin-notas', ocultas);
  botones.notas.classList.toggle('is-on', !ocultas);
  botones.notas.ariaPressed = String(!ocultas);
}

/**
 * Builds the shell without attaching it; the heading and body stay empty until pintaFicha.
 */
function hazFicha(lab: PeriodicaLab, z: number): FichaAbierta {
  const cab = el('div', { class: 'torv-ficha-cab' });
  const cuerpo = el('div', { class: 'torv-ficha-cuerpo' });
  const caja = el('div', { class: 'torv-ficha-caja' }, cab, cuerpo);
  const raiz = el(
    'div',
    {
      class: 'torv-ficha torv-interactive',
      role: 'dialog',
      tabindex: -1,
      aria: { modal: true, label: 'Ficha de un elemento químico' },
      dataset: { theme: lab.el?.closest<HTMLElement>('body [data-theme]')?.dataset.theme },
      // Only a click on the backdrop itself closes; one inside the box has another target.
      onclick: (ev: MouseEvent) => ev.target === raiz && lab.cierraFicha(),
      onmousedown: (ev: MouseEvent) => ev.stopPropagation(),
    },
    caja,
  );
  const botones = {
    antes: hazBoton('fa-solid fa-chevron-left', 'El elemento anterior (flecha ←)', 'Elemento anterior', () =>
      lab.pasaFicha(-1),
    ),
    luego: hazBoton('fa-solid fa-chevron-right', 'El elemento siguiente (flecha →)', 'Elemento siguiente', () =>
      lab.pasaFicha(1),
    ),
    notas: hazBoton('fa-solid fa-circle-info', 'Mostrar u ocultar la explicación de cada dato', null, () => {
      claseDe(lab)._sinNotas = !claseDe(lab)._sinNotas;
      muestraNotas(lab);
    }),
    cierra: hazBoton('fa-solid fa-xmark', 'Cerrar (Escape)', 'Cerrar la ficha', () => lab.cierraFicha()),
  };
  // The focused element is noted now, before abreFicha moves the focus into the card.
  return { z, raiz, caja, cab, cuerpo, botones, vida: oyentes(), antes: document.activeElement };
}

/** Opens the card of an element over the page, or turns the open one to it. */
export function abreFicha(lab: PeriodicaLab, z: number): void {
  // An unknown Z opens nothing, and neither does a call where there is no page.
  if (!porZ(z) || typeof document === 'undefined') return;
  if (lab._ficha) {
    lab._ficha.z = z;
    lab.pintaFicha();
    return;
  }
  const abierta = hazFicha(lab, z);
  const { raiz, vida } = abierta;
  // Set before muestraNotas and pintaFicha, which both read it.
  lab._ficha = abierta;
  document.body.append(raiz);
  // before the document's own listeners, one of which is the class mode's
  vida.en(window, 'keydown', (ev) => atiende(lab, raiz, ev), { capture: true });
  const descubre = TORV.App?.cubre(raiz);
  if (descubre) vida.alAcabar(descubre);
  muestraNotas(lab);
  lab.pintaFicha();
  raiz.focus({ preventScroll: true });
}

/** To the element before or after; the last is followed by the first. */
export function pasaFicha(lab: PeriodicaLab, paso: 1 | -1): void {
  if (lab._ficha) lab.abreFicha(vecino(lab._ficha.z, paso));
}

/**
 * Counts from 0 for the remainder and back to 1 after it; this needs the elements numbered from 1
 * without gaps. With 118 of them, 1 and −1 give (0 − 1 + 118) % 118 + 1 = 118, while 118 and 1
 * give 236 % 118 + 1 = 1. Adding the length keeps the remainder from going negative.
 */
const vecino = (z: number, paso: 1 | -1): number => ((z - 1 + paso + ELEMENTOS.length) % ELEMENTOS.length) + 1;

/** One undo brings back the tab and the field. */
function verEnPestana(lab: PeriodicaLab, { el: elemento }: FichaElemento): void {
  // Closed first, so that the return of the focus to the cell is over before the tab is given it.
  lab.cierraFicha();
  lab.pon('el', elemento.simbolo);
  lab.commit({ pestana: 'elemento', campos: { ...lab.campos } }, `Ver la ficha de ${elemento.nombre}`);
  lab.ui?.tabs.querySelector<HTMLElement>('[aria-selected="true"]')?.focus({ preventScroll: true });
}

export function pintaFicha(lab: PeriodicaLab): void {
  if (!lab._ficha) return;
  const { z, raiz, caja, cab, cuerpo, botones } = lab._ficha;
  let datos: FichaElemento;
  // A failure keeps the card open and puts the reason in its body; the keys still work, as their
  // listener does not hang on the contents.
  try {
    datos = ficha(z, LabRegion.cif);
  } catch (error) {
    const motivo = motivoDe(error) || 'No se pudo armar la ficha.';
    cuerpo.replaceChildren(
      el('p', { class: 'torv-ficha-error' }, icono('fa-solid fa-circle-exclamation'), ' ', motivo),
    );
    return;
  }
  raiz.ariaLabel = `Ficha del ${datos.el.nombre}`;
  caja.style.setProperty('--fam', datos.color);
  botones.antes.title = `Anterior: ${porZ(vecino(z, -1))!.nombre} (flecha ←)`;
  botones.luego.title = `Siguiente: ${porZ(vecino(z, 1))!.nombre} (flecha →)`;
  // Noted before the heading is emptied, since removing a focused button sends the focus to the
  // body of the page.
  const foco = document.activeElement;
  cab.replaceChildren(
    ...hazTitulo(datos),
    el('div', { class: 'torv-ficha-botones' }, botones.antes, botones.luego, botones.notas, botones.cierra),
  );
  cuerpo.replaceChildren(...hazCuerpo(datos, () => verEnPestana(lab, datos)));
  // Otherwise the next element would open at the place where the last one was left.
  cuerpo.scrollTop = 0;
  // taken out and put back, a button has lost it
  if (foco instanceof HTMLElement && cab.contains(foco)) foco.focus({ preventScroll: true });
  else if (!raiz.contains(document.activeElement)) raiz.focus({ preventScroll: true });
}

export function cierraFicha(lab: PeriodicaLab): void {
  const abierta = lab._ficha;
  if (!abierta) return;
  // Cleared before the rest, so a second call during closing finds nothing to do.
  lab._ficha = null;
  abierta.vida.termina();
  abierta.raiz.remove();
  const { antes } = abierta;
  // The opener may have been replaced by a new painting; then the focus goes to the cell in the
  // order of Tab.
  if (antes instanceof HTMLElement && antes.isConnected) antes.focus({ preventScroll: true });
  else lab.enfocaCelda();
}
