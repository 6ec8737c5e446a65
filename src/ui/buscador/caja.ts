import type { CintaAbierta, EntradaIndice } from '../../core/cinta';
import { el, icono, junto, sinFoco } from '../../kits/dom';
import { devuelveFoco } from '../campo-con-foco';
import { activaResultado, catalogosLlegados, indiceCompleto } from './acciones';
import { ordenaBusqueda } from './ordena';

const MINIMO = 2;
const CUANTOS = 14;
const LARGO_DESC = 110;
/** After the start, before the catalogues are read. */
const CALMA = 4000;

const recorta = (texto: string): string => (texto.length > LARGO_DESC ? `${texto.slice(0, LARGO_DESC - 1)}…` : texto);

/** What the ribbon's search box does, and its list of answers. */
export class Caja {
  private readonly campo: HTMLInputElement;
  private readonly lista = sinFoco(
    el('div', {
      class: 'torv-menu torv-rfind',
      id: 'torv-rfind',
      role: 'listbox',
      aria: { label: 'Resultados' },
      hidden: true,
    }),
  );
  /** What there is to find, read when the box takes the focus: the sheet stands still while somebody writes here. */
  private indice: EntradaIndice[] = [];
  private leido = 0;
  private hallados: EntradaIndice[] = [];
  /** The marked answer; −1 until an arrow is pressed, when Enter means the first. */
  private i = -1;
  /** Where the focus was, for who only looked. */
  private antes: Element | null = null;

  constructor(
    private readonly cinta: CintaAbierta,
    sitio: HTMLElement,
  ) {
    this.campo = sitio.querySelector('input')!;
    this.campo.addEventListener('input', () => this.busca());
    this.campo.addEventListener('keydown', (ev) => this.tecla(ev));
    this.campo.addEventListener('focus', (ev) => {
      if (ev.relatedTarget instanceof Element) this.antes = ev.relatedTarget;
      this.lee();
      this.busca();
    });
    this.campo.addEventListener('blur', () => this.cierra());
    document.body.append(this.lista);
    this.lista.addEventListener('click', (ev) => {
      const fila = (ev.target as Element).closest<HTMLElement>('[role="option"]');
      if (fila) this.elige(Number(fila.dataset.k));
    });
    setTimeout(() => this.prepara(), CALMA);
  }

  /** Reads the catalogues while nobody waits, in two steps: the first search is as quick as the others. */
  private prepara(): void {
    window.requestIdleCallback?.(() => {
      const indice = indiceCompleto(this.cinta);
      window.requestIdleCallback(() => ordenaBusqueda(indice, 'a'));
    });
  }

  private lee(): void {
    this.leido = catalogosLlegados();
    this.indice = indiceCompleto(this.cinta);
  }

  private busca(): void {
    if (this.leido !== catalogosLlegados()) this.lee();
    const consulta = this.campo.value.trim();
    if (consulta.length < MINIMO) {
      this.cierra();
      return;
    }
    this.hallados = ordenaBusqueda(this.indice, consulta, CUANTOS);
    this.lista.replaceChildren(
      ...(this.hallados.length > 0
        ? this.hallados.map((e, k) => this.fila(e, k))
        : [el('p', { class: 'torv-rfind-nada' }, 'Nada que se llame así')]),
    );
    this.lista.hidden = false;
    this.lista.scrollTop = 0;
    this.campo.setAttribute('aria-expanded', 'true');
    this.marca(-1);
    this.coloca();
  }

  private fila(e: EntradaIndice, k: number): HTMLElement {
    const lugar = e.area ?? this.cinta.tabs.get(e.tab ?? '')?.textContent;
    return el(
      'button',
      { type: 'button', role: 'option', id: `torv-rfind-${k}`, tabindex: -1, dataset: { k } },
      icono('fa-solid fa-turn-down'),
      el('span', null, e.rotulo),
      lugar && el('small', null, lugar),
      e.desc && el('em', null, recorta(e.desc)),
    );
  }

  private coloca(): void {
    const tam = { w: this.lista.offsetWidth, h: this.lista.offsetHeight };
    const ventana = { w: innerWidth, h: innerHeight };
    const { left, top } = junto(this.campo.getBoundingClientRect(), tam, ventana, { hueco: 4, margen: 6 });
    this.lista.style.left = `${left}px`;
    this.lista.style.top = `${top}px`;
  }

  private marca(i: number): void {
    this.i = i;
    this.lista.classList.toggle('sin-marca', i < 0);
    for (const [k, fila] of [...this.lista.children].entries()) {
      fila.classList.toggle('is-sel', k === i);
      fila.setAttribute('aria-selected', String(k === i));
      if (k === i) fila.scrollIntoView({ block: 'nearest' });
    }
    if (i < 0) this.campo.removeAttribute('aria-activedescendant');
    else this.campo.setAttribute('aria-activedescendant', `torv-rfind-${i}`);
  }

  private cierra(): void {
    this.lista.hidden = true;
    this.hallados = [];
    this.campo.setAttribute('aria-expanded', 'false');
  }

  private elige(k: number): void {
    const elegido = this.hallados[k];
    if (!elegido) return;
    // A button of the ribbon leaves the focus in what is being written. Other answers may lead somewhere else.
    if (elegido.b) this.vuelve();
    else {
      this.vacia();
      this.antes = null;
    }
    activaResultado(this.cinta, elegido);
  }

  /** Who opens a panel with the keys goes on in it. */
  private eligeConTecla(): void {
    const k = Math.max(0, this.i);
    const panel = this.hallados[k]?.panel;
    this.elige(k);
    if (!panel) return;
    document
      .querySelector<HTMLElement>(`:is(.torv-side-tab, .torv-ventana)[data-panel="${CSS.escape(panel)}"]`)
      ?.focus();
  }

  private vacia(): void {
    this.campo.value = '';
    this.campo.blur();
    this.cierra();
  }

  /** Back to what was being written. */
  private vuelve(): void {
    this.vacia();
    devuelveFoco(this.antes);
    this.antes = null;
  }

  private tecla(ev: KeyboardEvent): void {
    if (ev.isComposing) return;
    const salto = { ArrowDown: 1, ArrowUp: -1 }[ev.key];
    const n = this.hallados.length;
    if (salto && n) this.marca((Math.max(this.i, salto < 0 ? 0 : -1) + salto + n) % n);
    else if (ev.key === 'Enter') this.eligeConTecla();
    else if (ev.key === 'Escape') this.vuelve();
    else {
      ev.stopPropagation();
      return;
    }
    ev.preventDefault();
    ev.stopPropagation();
  }
}
