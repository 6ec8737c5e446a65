/*
 * Builds the elements of a Python cell once and hands back, as a Cara, those that are needed
 * later. What the user does goes out through Mandos, so the handlers here hold no logic about
 * running or publishing. construye takes the name and the auto flag from the region as starting
 * values, and alternaEjecuta later swaps the two run buttons on the Cara it is given.
 */
import { el, type Hijo, icono } from '../../kits/dom';
import type { CodeRegion } from './region';

/** The elements of a cell, made once. */
export interface Cara {
  nombre: HTMLInputElement;
  auto: HTMLInputElement;
  estado: HTMLElement;
  asistente: HTMLButtonElement;
  ejecuta: HTMLButtonElement;
  para: HTMLButtonElement;
  editor: HTMLElement;
  salida: HTMLElement;
}

/** What the buttons and fields of the face do. */
export interface Mandos {
  nombra(texto: string): void;
  pideAuto(on: boolean): void;
  asiste(): void;
  ejemplos(): void;
  ejecuta(): void;
  para(): void;
}

function boton(icon: string, rotulo: string, titulo: string, clase: string, run: () => void): HTMLButtonElement {
  return el(
    'button',
    { type: 'button', class: `torv-btn is-sm ${clase}`, title: titulo, 'aria-label': rotulo, onclick: run },
    icono(icon),
    el('span', null, rotulo),
  );
}

function campoNombre(r: CodeRegion, m: Mandos): HTMLInputElement {
  const campo = el('input', {
    type: 'text',
    class: 'is-mono',
    title: 'Nombre con el que se publica «resultado» en la hoja',
    'aria-label': 'Nombre con el que se publica',
    spellcheck: 'false',
    autocomplete: 'off',
    value: r.name,
    onchange: () => m.nombra(campo.value),
    onkeydown: (ev) => {
      if (ev.isComposing || (ev.key !== 'Enter' && ev.key !== 'Escape')) return;
      ev.preventDefault();
      ev.stopPropagation();
      // Enter only leaves the field, and the change event that follows an edit calls nombra, so
      // naming has a single path. Escape puts the region's current name back before leaving.
      if (ev.key === 'Escape') campo.value = r.name;
      campo.blur();
    },
  });
  return campo;
}

function casillaAuto(r: CodeRegion, m: Mandos): [HTMLInputElement, Hijo] {
  const titulo = 'Volver a ejecutar cuando cambien las variables que lee';
  // The handler can refer to casilla because it runs only after the constant has been assigned.
  const casilla = el('input', { type: 'checkbox', checked: r.auto, onchange: () => m.pideAuto(casilla.checked) });
  return [casilla, el('label', { class: 'torv-opcion', title: titulo }, casilla, 'auto')];
}

/** Builds the face of a cell inside its body. */
export function construye(r: CodeRegion, m: Mandos): Cara {
  const nombre = campoNombre(r, m);
  const [auto, opcionAuto] = casillaAuto(r, m);
  const estado = el('span', { class: 'torv-py-estado' });
  // The title starts empty because pintaAsistente writes it, according to the state of Python.
  const asistente = boton('fa-solid fa-wand-magic-sparkles', 'asistente', '', 'is-tenue', m.asiste);
  const ejemplos = boton(
    'fa-solid fa-bookmark',
    'ejemplos',
    'Ejemplos de Python por áreas (álgebra, cálculo, matrices, probabilidad, física…): elige uno y se escribe en esta celda, con su resultado',
    'is-tenue',
    m.ejemplos,
  );
  const ejecuta = boton('fa-solid fa-play', 'Ejecutar', 'Ejecutar (Ctrl+Enter)', 'is-primary', m.ejecuta);
  const para = boton('fa-solid fa-stop', 'Parar', 'Parar el programa', 'torv-py-para', m.para);
  // The stop button starts hidden, and alternaEjecuta shows it while a program runs.
  para.hidden = true;
  const editor = el('div', { class: 'torv-py-editor torv-interactive' });
  // With the focus of its own, what is chosen there is copied as text and no key of the sheet reaches the cell.
  const salida = el('div', {
    class: 'torv-py-salida torv-interactive',
    role: 'group',
    'aria-label': 'Salida',
    tabindex: 0,
    oncopy: (ev) => {
      if (!getSelection()?.isCollapsed) ev.stopPropagation();
    },
  });
  // The region must already have its body when construye is called.
  r.body!.append(
    el(
      'div',
      { class: 'torv-py-cabeza' },
      el('b', { class: 'torv-py-titulo' }, icono('fa-brands fa-python'), 'Python'),
      el('label', { class: 'torv-py-nombre' }, 'publica', nombre),
      opcionAuto,
      estado,
      el('span', { class: 'torv-py-botones torv-no-imprime' }, asistente, ejemplos, para, ejecuta),
    ),
    editor,
    salida,
  );
  return { nombre, auto, estado, asistente, ejecuta, para, editor, salida };
}

/** While a program runs, the button that stops it stands in the place of the one that started it, with its focus. */
export function alternaEjecuta({ ejecuta, para }: Cara, corre: boolean): void {
  // With corre true, ejecuta goes out and para comes in; with false it is the reverse.
  const [sale, entra] = corre ? [ejecuta, para] : [para, ejecuta];
  // The focus is looked up before anything changes, since a button that is disabled or hidden can
  // lose it. The incoming button has to be visible and enabled before it can take the focus, so
  // the outgoing one is hidden last.
  const enfocado = document.activeElement === sale;
  ejecuta.disabled = corre;
  entra.hidden = false;
  if (enfocado) entra.focus({ preventScroll: true });
  sale.hidden = true;
}
