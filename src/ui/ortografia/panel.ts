import { el, icono, sinFoco } from '../../kits/dom';

export interface Acciones {
  cambia(todas: boolean): void;
  omite(todas: boolean): void;
  anade(): void;
  mueve(paso: 1 | -1): void;
  denuevo(): void;
  cierra(): void;
}

export interface Panel {
  el: HTMLElement;
  cuenta: HTMLElement;
  modo: HTMLElement;
  tipo: HTMLElement;
  mensaje: HTMLElement;
  contexto: HTMLElement;
  sugerencias: HTMLElement;
  opciones: HTMLElement;
  cierra: HTMLButtonElement;
  cambia: HTMLButtonElement;
  /** Those that need something to correct. */
  deAviso: HTMLButtonElement[];
  anade: HTMLButtonElement;
}

const boton = (cara: string | HTMLElement, title: string, onclick: () => void, clase?: string): HTMLButtonElement =>
  el(
    'button',
    {
      type: 'button',
      class: ['torv-btn is-sm', clase],
      title,
      aria: { label: typeof cara === 'string' ? null : title },
      onclick,
    },
    cara,
  );

/** The elements of the panel; nothing in it takes the focus from the text but its options. */
export function creaPanel(hace: Acciones): Panel {
  const cambia = boton(
    'Cambiar',
    'Cambiar esta por la sugerencia elegida (Intro)',
    () => hace.cambia(false),
    'is-primary',
  );
  const deAviso = [
    cambia,
    boton('Cambiar todo', 'Cambiar todas las iguales de la hoja (se deshace con un solo Ctrl+Z)', () =>
      hace.cambia(true),
    ),
    boton('Omitir', 'Dejarla como está y pasar a la siguiente', () => hace.omite(false)),
    boton('Omitir todo', 'Dejar todas las iguales como están mientras esté abierto el programa', () =>
      hace.omite(true),
    ),
  ];
  const anade = boton(
    'Añadir al diccionario',
    'Esta palabra está bien escrita: que el corrector no la vuelva a marcar (dura entre sesiones)',
    () => hace.anade(),
  );
  const cierra = boton(icono('fa-solid fa-xmark'), 'Cerrar (Esc)', () => hace.cierra(), 'is-tenue');
  const cuenta = el('span', { class: 'torv-orto-cuenta', 'aria-live': 'polite' });
  const modo = el('p', { class: 'torv-orto-modo' });
  const tipo = el('p', { class: 'torv-orto-tipo' });
  const mensaje = el('p', { class: 'torv-orto-msg' });
  const contexto = el('p', { class: 'torv-orto-ctx' });
  const sugerencias = el('div', { class: 'torv-orto-sugs', role: 'listbox', aria: { label: 'Sugerencias' } });
  const opciones = el('div', { class: 'torv-orto-opc-caja' });
  const panel = el(
    'div',
    { class: 'torv-orto', role: 'dialog', aria: { label: 'Revisar ortografía' }, hidden: true },
    el(
      'div',
      { class: 'torv-orto-cab' },
      icono('fa-solid fa-spell-check'),
      el('b', null, 'Revisar ortografía'),
      cuenta,
      boton(icono('fa-solid fa-chevron-left'), 'Anterior', () => hace.mueve(-1), 'is-tenue'),
      boton(icono('fa-solid fa-chevron-right'), 'Siguiente', () => hace.mueve(1), 'is-tenue'),
      cierra,
    ),
    tipo,
    mensaje,
    contexto,
    sugerencias,
    el('div', { class: 'torv-orto-acc' }, deAviso, anade),
    el(
      'details',
      { class: 'torv-orto-opc' },
      el('summary', null, 'Opciones y mi diccionario'),
      opciones,
      modo,
      boton('Revisar de nuevo', 'Volver a revisar toda la hoja', () => hace.denuevo()),
    ),
  );
  return {
    el: sinFoco(panel),
    cuenta,
    modo,
    tipo,
    mensaje,
    contexto,
    sugerencias,
    opciones,
    cierra,
    cambia,
    deAviso,
    anade,
  };
}
