/*
 * Paints the undo history as a list: actions that can be redone on top, then the current state,
 * the older actions and the initial document. Each row turns its distance from the current state
 * into a number of undo or redo steps, so the rows are only right for the history they were
 * painted from.
 */
import type { Comando, Historial } from '../../core/documento/tipos';
import type { ApiPanel } from '../../core/paneles';
import { el, vacio } from '../../kits/dom';

/**
 * Stops at the first step that answers false, so it does not insist when the history cannot go
 * further.
 */
const repite = (veces: number, paso: () => boolean): void => {
  for (let i = 0; i < veces; i++) if (!paso()) return;
};

interface Fila {
  icono: string;
  tip: string;
  aria: string;
  cls?: string;
  /** Place in the history, from the oldest. */
  numero?: number;
  run?(): void;
}

function fila(comando: Comando, { icono, tip, aria, cls, numero, run }: Fila): HTMLElement {
  const texto = comando.label;
  return el(
    'li',
    null,
    el(
      'button',
      {
        type: 'button',
        class: ['torv-fila', cls],
        'aria-label': `${aria}${texto || 'acción'}`,
        'aria-current': cls === 'is-on' ? 'step' : null,
        dataset: { tip },
        onclick: run,
      },
      el('i', { class: icono, 'aria-hidden': 'true' }),
      el('span', null, texto || 'Acción'),
      numero && el('small', null, `#${numero}`),
    ),
  );
}

/**
 * Entry 0 is the next one to redo, so entry i takes i + 1 steps: the third needs three. Reversing
 * puts the next one just above the current state.
 */
const porRehacer = (historia: Historial): HTMLElement[] =>
  historia.rehacer
    .map((comando, i) =>
      fila(comando, {
        icono: 'fa-solid fa-rotate-right',
        tip: 'Rehacer hasta aquí',
        aria: 'Rehacer hasta ',
        cls: 'es-futuro',
        run: () => repite(i + 1, () => historia.redo()),
      }),
    )
    .toReversed();

const hechos = (historia: Historial): HTMLElement[] =>
  historia.pila
    .map((comando, i, { length }) => {
      // Steps back from the newest action. With five actions, the second has i = 1 and atras = 3:
      // undoing three leaves it as the newest one done.
      const atras = length - 1 - i;
      const numero = i + 1;
      if (atras === 0) {
        const icono = 'fa-solid fa-location-crosshairs';
        return fila(comando, { icono, tip: 'Estado actual', aria: 'Estado actual: ', cls: 'is-on', numero });
      }
      return fila(comando, {
        icono: 'fa-solid fa-rotate-left',
        tip: 'Deshacer hasta aquí',
        aria: 'Deshacer hasta ',
        numero,
        run: () => repite(atras, () => historia.undo()),
      });
    })
    .toReversed();

/** The panel «Historial»: a time line, the newest above. */
export function pintaHistorial(host: HTMLElement, { doc }: ApiPanel): void {
  // The same painter serves as the panel's refresh, so the rows of the last painting have to go
  // first.
  host.replaceChildren();
  const { history } = doc;
  if (history.pila.length + history.rehacer.length === 0) {
    vacio(host, 'Aún no has hecho nada que deshacer.');
    return;
  }
  const inicio = el(
    'li',
    { class: 'torv-fila torv-historial-inicio' },
    el('i', { class: 'fa-regular fa-file', 'aria-hidden': 'true' }),
    'Documento inicial',
  );
  host.append(el('ol', { class: 'torv-historial' }, porRehacer(history), hechos(history), inicio));
}
