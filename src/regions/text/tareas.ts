import { LISTA_TAREAS } from './catalogo';

const CASILLA = 'span.torv-chk';

function muestra(casilla: HTMLElement): void {
  casilla.contentEditable = 'false';
  casilla.role = 'checkbox';
  casilla.ariaChecked = String(casilla.dataset.done === '1');
  casilla.ariaLabel = 'Tarea';
  casilla.tabIndex = -1;
}

function nueva(): HTMLElement {
  const casilla = document.createElement('span');
  casilla.className = 'torv-chk';
  casilla.dataset.done = '0';
  return casilla;
}

/** Each item of a task list begins with its box. */
export function preparaTareas(raiz: Element): void {
  const listas = [
    ...raiz.querySelectorAll(`ul.${LISTA_TAREAS}`),
    ...(raiz.matches(`ul.${LISTA_TAREAS}`) ? [raiz] : []),
  ];
  for (const item of listas.flatMap((l) => Array.from(l.children)).filter((hijo) => hijo.localName === 'li')) {
    // a new item begins with a copy of the box, and somebody may have written before it
    const [suya, ...copias] = item.querySelectorAll<HTMLElement>(`:scope > ${CASILLA}`);
    for (const copia of copias) copia.remove();
    const casilla = suya ?? nueva();
    if (item.firstChild !== casilla) item.prepend(casilla);
    muestra(casilla);
  }
}

/** Ticks a box, or takes the tick away. */
export function alternaTarea(casilla: HTMLElement): void {
  casilla.dataset.done = casilla.dataset.done === '1' ? '0' : '1';
  muestra(casilla);
}
