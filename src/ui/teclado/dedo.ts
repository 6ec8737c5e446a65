import type { ServiciosApp } from '../../core/servicios';
import { campoDeTexto, campoFormulaDe, conDedo, focoHondo } from '../../kits/dom';
import { TORV } from '../../torv';

const ESPERA = 80;

/** Where the keyboard goes while fingers write: under the page, or under the dialog that holds the field. */
export type AlEscribir = (donde: HTMLElement | null) => void;

/**
 * Tells when somebody writes formulas with their fingers or a pen: the field opens no keyboard of the system. A key pressed on a
 * real keyboard, outside ordinary texts, ends it for good.
 */
export function sigueElDedo(app: ServiciosApp, avisa: AlEscribir): void {
  // the keyboard comes after the sheet: on a phone somebody may have touched the paper already
  let escribeConDedo = conDedo();
  let conTeclas = false;
  let reloj: ReturnType<typeof setTimeout> | undefined;

  const mira = (): void => {
    const campo = campoFormulaDe(focoHondo());
    // before a class a finger on the paper mostly points at something
    const espera = app.sheet.crosshair !== null && !TORV.ModoClase?.encendido();
    const escribe = escribeConDedo && !conTeclas && (campo !== null || espera);
    avisa(escribe ? (campo?.closest<HTMLElement>('.torv-modal-root') ?? document.body) : null);
  };
  const pide = (): void => {
    clearTimeout(reloj);
    reloj = setTimeout(mira, ESPERA);
  };
  const opciones = { capture: true, passive: true };
  document.addEventListener(
    'pointerdown',
    (ev) => {
      escribeConDedo = ev.pointerType === 'touch' || ev.pointerType === 'pen';
    },
    opciones,
  );
  document.addEventListener(
    'keydown',
    (ev) => {
      if (!ev.isTrusted || ev.key.length !== 1 || conTeclas) return;
      // in an ordinary text the system's own keyboard on the screen tells of its letters too
      if (campoDeTexto(ev.target) && !campoFormulaDe(ev.target)) return;
      conTeclas = true;
      pide();
    },
    opciones,
  );
  document.addEventListener('focusin', pide, opciones);
  document.addEventListener('focusout', pide, opciones);
  // the sheet is made after the bar
  setTimeout(() => {
    app.sheet.on('crosshair', pide);
    pide();
  });
}

/** Scrolls to what is being written when the keyboard has taken its place. */
export function aLaVista(app: ServiciosApp): void {
  const campo = campoFormulaDe(focoHondo());
  const blanco = campo?.closest('.torv-region') ?? campo ?? (app.sheet.crosshair && app.sheet.els.crosshair);
  blanco?.scrollIntoView({ block: 'nearest' });
}
