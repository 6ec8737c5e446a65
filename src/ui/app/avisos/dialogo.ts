import type { BotonDialogo, OpcionesDialogo } from '../../../core/servicios';
import { campoFormulaDe, daLaVuelta, el, oyentes, pintado, segunManos } from '../../../kits/dom';
import { TORV } from '../../../torv';
import { cubre, modalOpen } from './cubre';
import { desplazaConTeclas } from './desplaza';

const CERRAR: BotonDialogo = { label: 'Cerrar', value: true, primary: true };

interface Abierto {
  cierra(valor: unknown): void;
}

let abierto: Abierto | null = null;
let cuenta = 0;

/**
 * Closes the open dialog, whose promise answers the value. Its own answer comes when the focus is back and the page is seen
 * without the dialog; not before so many ms.
 */
export function cierraModal(valor: unknown = null, alMenos = 0): Promise<void> {
  abierto?.cierra(valor);
  return pintado(alMenos);
}

function apagaPuntero(): void {
  try {
    if (TORV.PunteroClase?.activo) TORV.PunteroClase.apaga();
  } catch {
    // the layer stays on; the dialog opens all the same
  }
}

function armazon({ title = '', body, buttons = [CERRAR], wide, cls }: OpcionesDialogo, cierra: Abierto['cierra']) {
  const id = `torv-modal-t${++cuenta}`;
  // Enter presses a lone «Cerrar» too, but there is nothing to decide.
  const destaca = (b: BotonDialogo): boolean =>
    Boolean(b.primary) && !(buttons.length === 1 && b.label === CERRAR.label);
  const pie = buttons.map((b) =>
    el(
      'button',
      {
        type: 'button',
        class: ['torv-mbtn', destaca(b) && 'is-primary', b.danger && 'is-danger'],
        onclick: () => cierra(b.value),
      },
      b.label,
    ),
  );
  const cerrar = el(
    'button',
    { type: 'button', class: 'torv-ibtn', 'aria-label': 'Cerrar', title: 'Cerrar', onclick: () => cierra(null) },
    el('i', { class: 'fa-solid fa-xmark', 'aria-hidden': 'true' }),
  );
  const dialogo = el(
    'div',
    {
      class: ['torv-modal', wide && 'is-wide', cls],
      role: 'dialog',
      'aria-modal': 'true',
      'aria-labelledby': id,
      tabindex: -1,
    },
    el('div', { class: 'torv-modal-h' }, el('h2', { id }, title), cerrar),
    el('div', { class: 'torv-modal-b' }, typeof body === 'string' ? el('p', null, segunManos(body)) : body),
    el('div', { class: 'torv-modal-f' }, pie),
  );
  return { dialogo, pie, cerrar };
}

/** Whether a menu or a small window is open, which answers its keys itself; those below a dialog take none. */
export const hayEncima = (): boolean =>
  [...document.querySelectorAll<HTMLElement>('body > :is(.torv-menu, .torv-popover)')].some(
    (n) => !n.inert && n.checkVisibility(),
  );

/** True for keys that a control answers by itself, so that Enter does not accept the whole dialog. */
function enterPropio(destino: EventTarget | null): boolean {
  return destino instanceof Element && destino.closest('textarea, button, a[href], [data-enter-propio]') !== null;
}

/** Opens a dialog; the promise answers the chosen button's value, or null when it is dismissed. */
export function modal(opciones: OpcionesDialogo): Promise<unknown> {
  abierto?.cierra(null);
  apagaPuntero();
  const raiz = document.getElementById('torv-modal-root')!;
  return new Promise((resuelve) => {
    const vida = oyentes();
    const cierra = (valor: unknown): void => {
      if (abierto?.cierra !== cierra) return;
      abierto = null;
      vida.termina();
      raiz.hidden = true;
      raiz.replaceChildren();
      devuelve();
      resuelve(valor);
    };
    const { dialogo, pie, cerrar } = armazon(opciones, cierra);
    const botones = opciones.buttons ?? [CERRAR];
    const defecto = botones.findLast((b) => b.primary);
    abierto = { cierra };
    raiz.replaceChildren(dialogo);
    raiz.hidden = false;
    const devuelve = cubre(raiz);

    // Closed at the press, a finger's click would fall on what lies below; and a press that began in a field may end
    // outside the dialog.
    let fuera = false;
    vida.en(raiz, 'pointerdown', (ev) => {
      fuera = ev.target === raiz;
    });
    vida.en(raiz, 'click', (ev) => {
      if (fuera && ev.target === raiz) cierra(null);
    });
    const decide = (ev: KeyboardEvent, valor: unknown): void => {
      ev.preventDefault();
      ev.stopPropagation();
      cierra(valor);
    };
    vida.en(
      document,
      'keydown',
      (ev) => {
        if (ev.isComposing || hayEncima() || modalOpen(raiz)) return;
        if (ev.key === 'Escape') return decide(ev, null);
        if (ev.key === 'Enter' && defecto && !enterPropio(ev.target)) return decide(ev, defecto.value);
        if (campoFormulaDe(ev.target)) return;
        if (ev.key === 'Tab') daLaVuelta(ev, dialogo);
        else if (desplazaConTeclas(ev, dialogo)) ev.preventDefault();
        ev.stopPropagation();
      },
      { capture: true },
    );
    setTimeout(() => {
      if (abierto?.cierra !== cierra) return;
      const pedido =
        typeof opciones.focus === 'string' ? dialogo.querySelector<HTMLElement>(opciones.focus) : opciones.focus;
      const destino = pedido ?? pie[botones.findIndex((b) => b.primary)] ?? cerrar;
      destino.focus();
      if (destino instanceof HTMLInputElement || destino instanceof HTMLTextAreaElement) destino.select();
    });
  });
}

/** A yes or no question. */
export async function confirm(
  mensaje: string,
  { title = 'Confirmar', ok = 'Aceptar', cancel = 'Cancelar', danger = false } = {},
): Promise<boolean> {
  const valor = await modal({
    title,
    body: mensaje,
    buttons: [
      { label: cancel, value: false },
      { label: ok, value: true, primary: true, danger },
    ],
  });
  return valor === true;
}

/** A question answered with one line of text. */
export async function prompt({
  title = '',
  label = '',
  value = '',
  mono = false,
  ok = 'Aceptar',
}: {
  title?: string;
  label?: string;
  value?: string;
  mono?: boolean;
  ok?: string;
}): Promise<string | null> {
  const campo = el('input', { type: 'text', class: ['torv-campo', mono && 'is-mono'], value });
  const aceptado = Symbol('aceptado');
  const valor = await modal({
    title,
    body: el('label', { class: 'torv-campo-rotulo' }, el('span', null, label), campo),
    focus: campo,
    buttons: [
      { label: 'Cancelar', value: null },
      { label: ok, value: aceptado, primary: true },
    ],
  });
  return valor === aceptado ? campo.value : null;
}
