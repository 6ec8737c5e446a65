/*
 * Draws the box of name completions and reports presses by index. Showing it replaces the rows,
 * unhides the box, marks row 0 and places it beside the field; closing it empties the items. The
 * rows are built in the order of `items`, so an index means the same in the mark, in the array and
 * in a press.
 */
import { anuncia, el, sinFoco } from '../../kits/dom';
import type { Candidato } from './candidatos';
import { coloca } from './coloca';

const ALTO = 300;

/** The name with the typed letters in bold. */
function conNegrita(nombre: string, letras: string): (string | HTMLElement)[] {
  // A candidate may be found by other letters than those its name begins with, as `impl` finds
  // `⇒`; then nothing is bold. `fac` splits `factorial` into `fac` and `torial`.
  const igual = nombre.toLowerCase().startsWith(letras.toLowerCase());
  return igual ? [el('b', null, nombre.slice(0, letras.length)), nombre.slice(letras.length)] : [nombre];
}

/** The floating list of completions. It shows, marks and says what was pressed; it knows nothing of the formula. */
export class Lista {
  readonly el: HTMLElement;
  items: readonly Candidato[] = [];
  /** Index of the marked candidate. */
  i = 0;

  constructor(elige: (k: number) => void) {
    this.el = sinFoco(el('div', { class: 'torv-autof', role: 'listbox', aria: { label: 'Completar' }, hidden: true }));
    // One listener on the box outlives the rows, which are replaced at each showing. The press may
    // land on an inner element, so the row is looked for upwards.
    this.el.addEventListener('click', (ev) => {
      const fila = (ev.target as Element).closest<HTMLElement>('[role="option"]');
      if (fila) elige(Number(fila.dataset.k));
    });
  }

  get abierta(): boolean {
    return !this.el.hidden;
  }

  muestra(campo: HTMLElement, letras: string, items: readonly Candidato[]): void {
    this.items = items;
    this.el.replaceChildren(...items.map((c, k) => this.fila(c, k, letras)));
    this.el.hidden = false;
    this.el.scrollTop = 0;
    this.marca(0);
    this.coloca(campo);
  }

  coloca(campo: HTMLElement): void {
    coloca(this.el, campo, ALTO);
  }

  cierra(): void {
    // Only an open list clears its message, so closing again announces nothing.
    if (this.abierta) anuncia('lista', '');
    this.el.hidden = true;
    this.items = [];
  }

  marca(i: number): void {
    this.i = i;
    const item = this.items[i];
    if (item) anuncia('lista', `Tab pone ${item.n}, ${item.rot}`);
    for (const [k, fila] of [...this.el.children].entries()) {
      fila.classList.toggle('is-sel', k === i);
      fila.setAttribute('aria-selected', String(k === i));
      if (k === i && i > 0) fila.scrollIntoView({ block: 'nearest' });
    }
  }

  private fila({ n, rot, desc, tipo }: Candidato, k: number, letras: string): HTMLElement {
    return el(
      'button',
      { type: 'button', role: 'option', tabindex: -1, class: 'torv-autof-i', dataset: { k } },
      el('code', { class: [tipo === 'variable' && 'es-var'] }, conNegrita(n, letras)),
      el('span', null, rot),
      el('kbd', { class: 'torv-tecla', 'aria-hidden': 'true' }, 'Tab'),
      el('small', null, desc),
    );
  }
}
