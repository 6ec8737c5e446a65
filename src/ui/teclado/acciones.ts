import type { ServiciosApp } from '../../core/servicios';
import { type Campo, irAHueco, teclea } from '../../kits/campo';
import { el, focoHondo } from '../../kits/dom';

type Accion = readonly [icono: string, nombre: string, hace: (app: ServiciosApp, mf: Campo) => void, repite?: true];

const orden =
  (comando: string) =>
  (app: ServiciosApp): void =>
    app.mathCommand(comando);

/** A key of the computer's keyboard, for what the field's owner answers. */
const pulsaTecla = (campo: Element, key: string): void =>
  void campo.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true, composed: true, cancelable: true }));

/** Out of a fraction, and out of parentheses, bars and matrices too, which the space bar leaves alone. */
function sale(mf: Campo): void {
  const antes = mf.position;
  mf.executeCommand('moveAfterParent');
  if (mf.position === antes) teclea(mf, ' ');
}

const ACCIONES: readonly Accion[] = [
  ['fa-arrow-left', 'Mover el cursor a la izquierda', orden('moveToPreviousChar'), true],
  ['fa-arrow-right', 'Mover el cursor a la derecha', orden('moveToNextChar'), true],
  ['fa-arrow-right-to-bracket', 'Ir al hueco siguiente', (_, mf) => void irAHueco(mf)],
  ['fa-arrow-turn-up', 'Salir de la fracción, la raíz o el exponente', (_, mf) => sale(mf)],
  ['fa-delete-left', 'Borrar', orden('deleteBackward'), true],
  ['fa-check', 'Terminar la fórmula', (_, mf) => pulsaTecla(mf, 'Enter')],
];

type Llano = HTMLInputElement | HTMLTextAreaElement;

const mueve = (n: number) => (campo: Llano) => {
  const lugar = Math.max(0, Math.min((campo.selectionStart ?? 0) + n, campo.value.length));
  campo.setSelectionRange(lugar, lugar);
};

/** What the same keys do in a field of plain text, such as those of a table. */
const EN_LLANO: Record<string, (campo: Llano) => void> = {
  'fa-arrow-left': mueve(-1),
  'fa-arrow-right': mueve(1),
  'fa-arrow-turn-up': mueve(Number.POSITIVE_INFINITY),
  // as a key does, so that the field's own undo brings it back
  'fa-delete-left': () => void document.execCommand('delete'),
  'fa-check': (campo) => pulsaTecla(campo, 'Enter'),
};

/** The code editor answers the keys themselves. */
const EN_EDITOR: Record<string, string> = {
  'fa-arrow-left': 'ArrowLeft',
  'fa-arrow-right': 'ArrowRight',
  'fa-arrow-turn-up': 'End',
  'fa-delete-left': 'Backspace',
  'fa-check': 'Enter',
};

const ESPERA = 450;
const CADA = 70;

/** Held down, the button goes on. */
function alMantener(boton: HTMLElement, hace: () => void): void {
  let reloj: ReturnType<typeof setTimeout> | undefined;
  const sigue = (): void => {
    hace();
    reloj = setTimeout(sigue, CADA);
  };
  const para = (): void => clearTimeout(reloj);
  boton.addEventListener('pointerdown', (ev) => {
    if (ev.button === 0) reloj = setTimeout(sigue, ESPERA);
  });
  for (const ev of ['pointerup', 'pointerleave', 'pointercancel'] as const) boton.addEventListener(ev, para);
}

/** The keys that edit, always at hand under the others. */
export function acciones(app: ServiciosApp): HTMLElement {
  return el(
    'div',
    { class: 'torv-kbd-acciones', role: 'group', 'aria-label': 'Edición' },
    ACCIONES.map(([icono, nombre, hace, repite]) => {
      const pulsa = (): void => {
        const llano = app._campoLlanoActivo?.();
        if (llano) {
          EN_LLANO[icono]?.(llano);
          return;
        }
        const editor = focoHondo()?.closest('.cm-content');
        if (editor) {
          if (EN_EDITOR[icono]) pulsaTecla(editor, EN_EDITOR[icono]);
          return;
        }
        const campo = app.activeMathField() as Campo | null;
        if (campo) hace(app, campo);
        else app.toast('Pulsa antes dentro de una fórmula.', { tipo: 'info' });
      };
      const boton = el(
        'button',
        {
          type: 'button',
          class: 'torv-tecla-m es-act',
          'aria-label': nombre,
          dataset: { tip: nombre },
          onclick: pulsa,
        },
        el('i', { class: `fa-solid ${icono}`, 'aria-hidden': 'true' }),
      );
      if (repite) alMantener(boton, pulsa);
      return boton;
    }),
  );
}
