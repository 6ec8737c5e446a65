import type { BarraLateral, TecladoLateral } from '../../core/paneles';
import { el, prefs, sinFoco } from '../../kits/dom';
import { arrastra } from '../../kits/gestos';
import { conGlobos } from '../globo';
import { conFlechas } from '../ribbon/vecino';
import { acciones } from './acciones';
import { type Alto, creaAlto } from './alto';
import { ajustaCaras } from './caras';
import { aLaVista, sigueElDedo } from './dedo';
import { sigueLaHoja } from './hoja';
import { pestana } from './pestana';
import { KBD } from './pestanas';

const INICIAL = 'basico';
/** Rows that the keyboard shows without scrolling. */
const VISIBLES = 12;

/** In a narrower window the keyboard under the page leaves too little of the sheet beside an open ribbon. */
const ESTRECHA = 640;

const DOBLE_TOQUE = 350;

/** At the end of the side bar, over the page, or under it. */
type Lugar = 'barra' | 'flotante' | 'pie';

function icono(boton: HTMLElement, clase: string): void {
  boton.firstElementChild!.className = `fa-solid ${clase}`;
}

const botonCabeza = (clase: string, titulo: string, nombre: string, onclick: () => void): HTMLButtonElement =>
  el(
    'button',
    { type: 'button', class: 'torv-ibtn is-sm', 'aria-label': nombre, dataset: { tip: titulo }, onclick },
    el('i', { class: `fa-solid ${clase}`, 'aria-hidden': 'true' }),
  );

/** The on-screen keyboard of a side bar. */
export class Teclado implements TecladoLateral {
  readonly el: HTMLElement;
  private readonly cuerpo = el('div', { class: 'torv-kbd-cuerpo', role: 'tabpanel' });
  private readonly tabs: Map<string, HTMLButtonElement>;
  private readonly alto: Alto;
  private readonly flotar: HTMLButtonElement;
  private readonly plegar: HTMLButtonElement;
  private resto: ReturnType<typeof setTimeout> | undefined;
  private actual = INICIAL;
  private abierto = true;
  /** Folded by a panel and not by the user. */
  private cedido = false;
  private lugar: Lugar = 'barra';

  constructor(private readonly barra: BarraLateral) {
    this.tabs = new Map(
      Object.entries(KBD).map(([id, { t, c }]) => [
        id,
        el(
          'button',
          { type: 'button', role: 'tab', 'aria-label': t, dataset: { tip: t }, onclick: () => this.abre(id) },
          c,
        ),
      ]),
    );
    this.flotar = botonCabeza('fa-arrow-up-right-from-square', 'Teclado flotante', 'Hacer flotante el teclado', () =>
      this.ponFlotante(this.lugar !== 'flotante'),
    );
    this.plegar = botonCabeza('fa-chevron-down', 'Plegar el teclado', 'Plegar o desplegar el teclado', () =>
      this.alterna(),
    );
    this.alto = creaAlto(barra.el, this.cuerpo);
    const tablist = el('div', { class: 'torv-kbd-tabs', role: 'tablist', 'aria-label': 'Teclado matemático' }, [
      ...this.tabs.values(),
    ]);
    const cabeza = el('div', { class: 'torv-kbd-cabeza' }, tablist, this.flotar, this.plegar);
    this.el = el('div', { class: 'torv-kbd' }, this.alto.asa, cabeza, this.cuerpo, acciones(barra.app));
    sinFoco(this.el);
    conFlechas(this.el, '.torv-kbd-tabs, .torv-kbd-cuerpo, .torv-kbd-acciones');
    this.conArrastre(cabeza);
    const guardada = prefs.lee('torv-kbd-tab') ?? '';
    this.muestra(Object.hasOwn(KBD, guardada) ? guardada : INICIAL);
    const quiere = prefs.lee('torv-kbd');
    // who has a real keyboard gets the panels' room first
    if (quiere === '0' || (quiere === null && matchMedia('(hover: hover) and (pointer: fine)').matches)) {
      this.pliega(false);
    }
    sigueElDedo(barra.app, (donde) => this.ponPie(donde));
    sigueLaHoja(barra.doc, () => {
      if (KBD[this.actual]!.vivo) this.pinta();
    });
  }

  /** A press on a tab: of a folded keyboard too, one wants its keys. */
  private abre(id: string): void {
    this.muestra(id);
    if (!this.abierto) this.alterna(true);
  }

  /** Shows a tab; an unknown one changes nothing. */
  muestra(id: string): void {
    if (!Object.hasOwn(KBD, id)) return;
    this.actual = id;
    for (const [otra, tab] of this.tabs) {
      tab.ariaSelected = String(otra === id);
      tab.tabIndex = otra === id ? 0 : -1;
    }
    this.cuerpo.ariaLabel = KBD[id]!.t;
    prefs.guarda('torv-kbd-tab', id);
    this.pinta();
    this.cuerpo.scrollTop = 0;
  }

  private pinta(): void {
    const def = KBD[this.actual]!;
    const filas = pestana(this.barra, def);
    this.cuerpo.replaceChildren();
    // the rows that are seen now, the others once they stand there
    this.pon(filas, def.vivo ? filas.length : VISIBLES);
    const primera = this.cuerpo.querySelector('button');
    if (primera) primera.tabIndex = 0;
    this.sigueDentro();
    clearTimeout(this.resto);
    if (filas.length > 0) this.resto = setTimeout(() => this.pon(filas, filas.length));
  }

  /** Adds the next rows. Their faces are measured at once: frames stand still while the window is hidden. */
  private pon(filas: (() => HTMLElement)[], cuantas: number): void {
    const nuevas = filas.splice(0, cuantas).map((hace) => hace());
    this.cuerpo.append(...nuevas);
    ajustaCaras(nuevas);
  }

  mide(): void {
    ajustaCaras([this.cuerpo]);
    this.sigueDentro();
  }

  private sigueDentro(): void {
    if (this.lugar === 'flotante' && this.el.style.inset) this.mueve(this.el.getBoundingClientRect());
  }

  /** Places the floating keyboard, whole inside the window. */
  private mueve({ x, y }: { x: number; y: number }): void {
    const dentro = (v: number, hueco: number): number => Math.round(Math.max(0, Math.min(v, hueco)));
    const izquierda = dentro(x, innerWidth - this.el.offsetWidth);
    const arriba = dentro(y, innerHeight - this.el.offsetHeight);
    this.el.style.inset = `${arriba}px auto auto ${izquierda}px`;
  }

  private aLaVista(): boolean {
    return this.abierto && this.el.checkVisibility();
  }

  /** Shows it wherever it is, unfolding the side bar, or folds it to its tabs. */
  alterna(abierto = !this.aLaVista()): void {
    if (abierto && this.lugar === 'barra') this.barra.toggleCollapsed(false);
    this.cedido = false;
    this.pliega(abierto);
    prefs.guarda('torv-kbd', abierto ? '1' : '0');
  }

  cede(): void {
    if (!this.abierto) return;
    this.cedido = true;
    this.pliega(false);
  }

  private pliega(abierto: boolean): void {
    this.abierto = abierto;
    this.el.classList.toggle('is-plegado', !abierto);
    icono(this.plegar, abierto ? 'fa-chevron-down' : 'fa-chevron-up');
    this.plegar.ariaExpanded = String(abierto);
    this.pideSitio();
    if (abierto) this.mide();
  }

  private coloca(lugar: Lugar, donde: HTMLElement): void {
    this.lugar = lugar;
    this.el.classList.toggle('es-flotante', lugar === 'flotante');
    this.el.classList.toggle('es-pie', lugar === 'pie');
    this.el.style.removeProperty('inset');
    icono(this.flotar, lugar === 'flotante' ? 'fa-down-left-and-up-right-to-center' : 'fa-arrow-up-right-from-square');
    donde.append(this.el);
    // a dialog sets apart what stands in the page when it opens
    this.el.inert = false;
    this.pideSitio();
    this.mide();
  }

  private pideSitio(): void {
    this.barra.app.ribbon?.cede?.(this.lugar === 'pie' && this.abierto && innerWidth < ESTRECHA);
  }

  /** Takes the keyboard out of the side bar, or back to its end. */
  ponFlotante(flota: boolean): void {
    this.coloca(flota ? 'flotante' : 'barra', flota ? document.body : this.barra.el);
    if (flota) this.alterna(true);
  }

  /** For the fingers: under what they write, unless the keyboard is already in sight. */
  private ponPie(donde: HTMLElement | null): void {
    if (donde === null) {
      if (this.lugar === 'pie') this.coloca('barra', this.barra.el);
      return;
    }
    const libre = this.lugar === 'pie' ? this.el.parentElement !== donde : !this.el.checkVisibility();
    if (!libre && donde === document.body) return;
    if (this.cedido) this.pliega(true);
    this.cedido = false;
    this.coloca('pie', donde);
    // The second of two taps on the paper must not press what has come up under the finger.
    this.el.inert = true;
    setTimeout(() => {
      this.el.inert = false;
    }, DOBLE_TOQUE);
    aLaVista(this.barra.app);
  }

  private conArrastre(cabeza: HTMLElement): void {
    let caja = new DOMRect();
    arrastra(cabeza, {
      umbral: 3,
      empieza: (ev) => {
        if (this.lugar !== 'flotante' || (ev.target as Element).closest('button')) return false;
        caja = this.el.getBoundingClientRect();
      },
      mueve: ({ dx, dy }) => this.mueve({ x: caja.x + dx, y: caja.y + dy }),
    });
  }
}

/** Builds the keyboard; its tooltips are the side bar's, and its own while it floats. */
export function monta(barra: BarraLateral): Teclado {
  const teclado = new Teclado(barra);
  conGlobos(teclado.el, 'izquierda');
  return teclado;
}
