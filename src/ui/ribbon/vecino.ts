import { campoDeTexto } from '../../kits/dom';

export interface Sitio {
  left: number;
  right: number;
  top: number;
  bottom: number;
}

export type Flecha = 'ArrowLeft' | 'ArrowRight' | 'ArrowUp' | 'ArrowDown';

const esFlecha = (tecla: string): tecla is Flecha => /^Arrow(Left|Right|Up|Down)$/.test(tecla);

/** How far a box is in a direction, and how far beside it; null when it lies elsewhere. */
function distancia(de: Sitio, a: Sitio, flecha: Flecha): [lejos: number, aparte: number] | null {
  const horizontal = flecha === 'ArrowLeft' || flecha === 'ArrowRight';
  const [ini, fin, ladoIni, ladoFin] = horizontal
    ? (['left', 'right', 'top', 'bottom'] as const)
    : (['top', 'bottom', 'left', 'right'] as const);
  const adelante = flecha === 'ArrowRight' || flecha === 'ArrowDown';
  const lejos = adelante ? a[ini] - de[fin] : de[ini] - a[fin];
  // Borders may touch or overlap by a hair.
  if (lejos < -2) return null;
  return [lejos, Math.max(0, a[ladoIni] - de[ladoFin] + 1, de[ladoIni] - a[ladoFin] + 1)];
}

/** The index of the box that an arrow leads to from another: first those in line with it, then the nearest. */
export function vecino(de: Sitio, otros: Sitio[], flecha: Flecha): number {
  let mejor = -1;
  let menos = Number.POSITIVE_INFINITY;
  otros.forEach((a, i) => {
    const d = distancia(de, a, flecha);
    if (!d) return;
    const coste = d[0] + d[1] * 4;
    if (coste < menos) [mejor, menos] = [i, coste];
  });
  return mejor;
}

const CONTROLES = 'button, select, input';

const controles = (raiz: HTMLElement): HTMLElement[] =>
  [...raiz.querySelectorAll<HTMLElement>(CONTROLES)].filter((n) => n.offsetParent !== null);

/** Only one control of its set is reached with Tab: the one used last. */
export function enTurno(conjunto: Element, actual: HTMLElement): void {
  for (const n of conjunto.querySelectorAll<HTMLElement>('button[tabindex="0"]')) n.tabIndex = -1;
  if (actual.matches('button')) actual.tabIndex = 0;
}

/** Gives the focus to the control that an arrow leads to. False for other keys, and where there is none. */
export function camina(raiz: HTMLElement, actual: HTMLElement, tecla: string): boolean {
  if (!esFlecha(tecla)) return false;
  const otros = controles(raiz).filter((n) => n !== actual);
  const i = vecino(
    actual.getBoundingClientRect(),
    otros.map((n) => n.getBoundingClientRect()),
    tecla,
  );
  otros[i]?.focus();
  return i >= 0;
}

/**
 * The arrows walk between the controls of an element, by where they stand on the screen. `conjunto` selects the sets
 * that Tab goes through one by one; without it there is one. `sale` is told when an arrow finds nothing more.
 */
export function conFlechas(raiz: HTMLElement, conjunto?: string, sale?: (flecha: Flecha) => void): void {
  raiz.addEventListener('focusin', (ev) => {
    if (!(ev.target instanceof HTMLElement) || !ev.target.matches('button')) return;
    enTurno((conjunto && ev.target.closest(conjunto)) || raiz, ev.target);
  });
  raiz.addEventListener('keydown', (ev) => {
    const actual = ev.target as HTMLElement;
    if (ev.key === 'Enter' && actual.matches('button')) {
      ev.preventDefault();
      if (ev.repeat) return;
      // A gallery opens at once, for what is typed next. The others once the key is over: its press would go on in the
      // formula that takes the focus, and undo what was inserted.
      if (actual.ariaHasPopup) actual.click();
      else setTimeout(() => actual.click());
      return;
    }
    // A list changes its value with the arrows, a field moves its caret; up and down leave the field.
    if (!esFlecha(ev.key) || ev.ctrlKey || ev.altKey || ev.metaKey || actual.matches('select')) return;
    if (campoDeTexto(actual) && (ev.key === 'ArrowLeft' || ev.key === 'ArrowRight')) return;
    ev.preventDefault();
    ev.stopPropagation();
    if (!camina(raiz, actual, ev.key)) sale?.(ev.key);
  });
}
