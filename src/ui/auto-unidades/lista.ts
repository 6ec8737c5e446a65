/*
 * Draws the floating list of units and constants, with a heading, a preview of the typed value and
 * a reminder of the keys. Showing it builds the rows, marks the first and places the box; each
 * move of the mark renews the preview and the announcement. Presses go back to the owner as an
 * index. That index is at once the place in `items`, the row's `data-k` and its order in the page,
 * and the three must stay equal.
 */
import { coma } from '../../core/comun/texto';
import { bonito } from '../../core/unidades/rotulo';
import { anuncia, el, type Hijo, icono, junto, sinFoco, ventanaLibre } from '../../kits/dom';
import { type Candidato, vistaPrevia } from './candidatos';
import type { Escrito } from './escrito';

/** Least height of the list, where neither side of the formula has room. */
const MENOR = 120;
/**
 * Pixels between the formula's region and a list placed to its right.
 */
const AL_LADO = 16;
/**
 * Pixels kept free at the edges of the window.
 */
const MARGEN = 6;

const tecla = (t: string): HTMLElement => el('kbd', { class: 'torv-tecla' }, t);

/**
 * Only 1 takes the singular, so a list of constants alone begins with `0 unidades`.
 */
const cuenta = (n: number, uno: string, varios: string): string => `${n} ${n === 1 ? uno : varios}`;

/** "3 unidades · 1 constante" */
function total(items: readonly Candidato[]): string {
  const constantes = items.filter((c) => c.clase === 'constante').length;
  const unidades = cuenta(items.length - constantes, 'unidad', 'unidades');
  return constantes ? `${unidades} · ${cuenta(constantes, 'constante', 'constantes')}` : unidades;
}

/** The floating list. It knows nothing of the formula: it shows, marks and says what was pressed. */
export class Lista {
  readonly el: HTMLElement;
  items: Candidato[] = [];
  /** Index of the marked candidate. */
  i = 0;
  /**
   * Kept from the last showing, so that `marca` can preview the typed number with whichever
   * candidate is marked.
   */
  private escrito: Escrito | null = null;
  private readonly titulo = el('b');
  private readonly cuantas = el('small');
  private readonly previa = el('span');
  private readonly filaPrevia = el('div', { class: 'torv-au-previa' }, icono('fa-solid fa-equals'), this.previa);
  private readonly filas = el('div', {
    class: 'torv-au-filas',
    role: 'listbox',
    'aria-label': 'Unidades y constantes',
  });

  constructor(o: { elige(k: number): void; cierra(): void }) {
    const cerrar = el(
      'button',
      {
        type: 'button',
        class: 'torv-ibtn is-sm',
        title: 'Cerrar (Esc)',
        'aria-label': 'Cerrar la lista',
        onclick: o.cierra,
      },
      icono('fa-solid fa-xmark'),
    );
    this.el = sinFoco(
      el(
        'div',
        { class: 'torv-au', hidden: true },
        el('header', null, icono('fa-solid fa-magnifying-glass'), this.titulo, this.cuantas, cerrar),
        this.filaPrevia,
        this.filas,
        el(
          'footer',
          null,
          [tecla('Tab'), ' pone la resaltada · ', tecla('↑'), tecla('↓'), ' y ', tecla('Enter'), ' otra · '],
          [tecla('Esc'), ' la deja'],
        ),
      ),
    );
    // One listener for every row: a list is built anew at each key.
    const fila = (ev: Event): number => {
      // A press may land on a cell inside the row. -1 means no row at all, such as the heading of
      // the constants; 0 is a valid row, so callers compare and do not test for truth.
      const boton = (ev.target as Element).closest<HTMLElement>('[role="option"]');
      return boton ? Number(boton.dataset.k) : -1;
    };
    this.filas.addEventListener('click', (ev) => fila(ev) >= 0 && o.elige(fila(ev)));
    this.filas.addEventListener('pointermove', (ev) => {
      // Moves within the marked row are skipped, since marking goes through all the rows. Without
      // scrolling, the rows stay still under the pointer.
      if (fila(ev) >= 0 && fila(ev) !== this.i) this.marca(fila(ev), false);
    });
  }

  get abierta(): boolean {
    return !this.el.hidden;
  }

  cierra(): void {
    // asked several times a second: written again, it would have the browser go through the whole sheet
    if (!this.abierta) return;
    anuncia('lista', '');
    this.el.hidden = true;
    this.items = [];
  }

  muestra(escrito: Escrito, items: Candidato[], campo: HTMLElement): void {
    this.escrito = escrito;
    this.items = items;
    this.titulo.textContent = escrito.num === null ? escrito.txt : `${coma(String(escrito.num))} ${escrito.txt}`;
    this.cuantas.textContent = total(items);
    // Relies on the constants being last. With 40 units and 2 constants this is 40, and the splice
    // below leaves rows 0 to 39 and takes out 40 and 41.
    const primera = items.findIndex((c) => c.clase === 'constante');
    // Numbered before the split, so a constant keeps its index in `items`.
    const filas = items.map((c, k) => this.fila(c, k));
    // Without the check, -1 would make `splice` cut off the last unit.
    const constantes = primera < 0 ? [] : filas.splice(primera);
    this.filas.replaceChildren(...filas);
    if (constantes.length > 0) {
      // Hidden from assistive technology because the group's label says the same.
      const titulo = el('h4', { 'aria-hidden': 'true' }, 'Constantes físicas');
      this.filas.append(el('div', { role: 'group', 'aria-label': 'Constantes físicas' }, titulo, constantes));
    }
    // Must come before placing: a hidden box measures 0 by 0.
    this.el.hidden = false;
    this.filas.scrollTop = 0;
    this.marca(0, false);
    this.coloca(campo);
  }

  private fila(c: Candidato, k: number): HTMLElement {
    // Only a unit's symbol goes through `bonito`; a constant's is shown as it stands, like `c_0`.
    const celdas: Hijo[] = [
      el('b', null, c.clase === 'unidad' ? bonito(c.sym) : c.sym),
      el('span', null, c.nombre),
      el('small', null, c.magnitud),
      el('small', null, c.equivale),
    ];
    return el(
      'button',
      {
        type: 'button',
        role: 'option',
        tabindex: -1,
        class: [c.clase === 'constante' && 'es-const'],
        title: [c.sym, c.nombre, c.equivale].filter(Boolean).join(' · '),
        dataset: { k },
      },
      celdas,
    );
  }

  marca(k: number, desplaza = true): void {
    this.i = k;
    // Searched at any depth, not among the children, because the constants lie one level down in
    // their group. Document order still matches `items`.
    for (const [j, b] of [...this.filas.querySelectorAll('[role="option"]')].entries()) {
      b.classList.toggle('is-aqui', j === k);
      b.setAttribute('aria-selected', String(j === k));
      if (j === k && desplaza) b.scrollIntoView({ block: 'nearest' });
    }
    const item = this.items[k];
    if (item) anuncia('lista', `Tab pone ${item.sym}, ${item.nombre}`);
    const texto = item && this.escrito ? vistaPrevia(this.escrito.num, item) : '';
    this.previa.textContent = texto;
    // The text is empty for a constant, without a typed number or when the conversion fails;
    // hiding the row avoids a lone equals sign.
    this.filaPrevia.hidden = !texto;
  }

  private coloca(campo: HTMLElement): void {
    const r = campo.getBoundingClientRect();
    // A field without layout measures 0 by 0; the list then goes near the top left corner.
    const caja = r.width || r.height ? r : { left: 40, top: 40, bottom: 80 };
    const ventana = ventanaLibre();
    // The roomier side decides, but never under `MENOR`. In a window 800 high with the field from
    // 500 to 540, there is 250 below and 490 above, so the limit is 490.
    this.el.style.maxHeight = `${Math.max(MENOR, ventana.h - caja.bottom - 10, caja.top - 10)}px`;
    // Read after the limit is set, which may have shortened the box.
    const tam = { w: this.el.offsetWidth, h: this.el.offsetHeight };
    // with its answer, which may grow while one writes
    const alLado = (campo.closest('.torv-region') ?? campo).getBoundingClientRect().right + AL_LADO;
    // With the region ending at 600 and a list 300 wide, 616 + 300 + 6 = 922 fits in a window of
    // 1000. The test of the width keeps a field without layout out of this branch.
    const cabe = alLado + tam.w + MARGEN <= ventana.w && r.width > 0;
    // beside the formula it covers none of those that are being read
    const { left, top } = cabe
      ? { left: alLado, top: Math.max(MARGEN, Math.min(caja.top, ventana.h - tam.h - MARGEN)) }
      : junto(caja, tam, ventana, { hueco: 4, margen: MARGEN });
    this.el.style.left = `${Math.round(left)}px`;
    this.el.style.top = `${Math.round(top)}px`;
  }
}
