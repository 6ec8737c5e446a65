import type { CapaInstrumentos, HerramientaDibujo } from '../../../core/ajenos';
import { campoDeTexto, cierraConTeclas, conDedo, el, oyentes, porFotograma, repliega } from '../../../kits/dom';
import { pide, TORV } from '../../../torv';
import { cierraDesplegable } from '../desplegable';
import { borraElegidos } from '../ediciones';
import { cambiaEstilo, referencia } from '../estilo';
import { boton, marca, muestras, rango } from '../piezas';
import type { DibujoRegion } from '../region';
import { capa } from '../tipos';
import { menuFiguras } from './figuras';
import { menuEmojis, menuFisica, menuInstrumentos } from './menus';

const UTILES: readonly [modo: HerramientaDibujo, icono: string, titulo: string][] = [
  ['puntero', 'fa-solid fa-arrow-pointer', 'Puntero: seleccionar y mover (pulsa una figura para elegirla)'],
  ['lapiz', 'fa-solid fa-pencil', 'Lápiz: dibujo libre a mano alzada, tal cual'],
  ['pluma', 'fa-solid fa-pen-nib', 'Pluma: dibujo libre suavizado, como tinta'],
  ['borrador', 'fa-solid fa-eraser', 'Borrador: quitar trazos'],
  [
    'texto',
    'fa-solid fa-font',
    'Texto: pulsa donde va la etiqueta y escríbela (F, m, θ = 30°…; el botón αΩ trae las griegas y los símbolos)',
  ],
];

type Abre = (capa: CapaInstrumentos, ancla: HTMLElement) => void;
const MENUS: readonly [modo: HerramientaDibujo | null, icono: string, titulo: string, abre: Abre][] = [
  [
    'figura',
    'fa-solid fa-shapes',
    'Figuras: rectángulo, elipse, polígonos, estrellas, corazón, nube, rayo, flechas…',
    menuFiguras,
  ],
  ['emoji', 'fa-regular fa-face-smile', 'Emojis: átomo, imán, la Tierra, caras, flechas, banderas…', menuEmojis],
  [
    null,
    'fa-solid fa-atom',
    'Física: resorte, bloque, plano inclinado, polea, vector con nombre, circuitos, lentes y espejos',
    menuFisica,
  ],
  [null, 'fa-solid fa-ruler-combined', 'Instrumentos: regla, transportador, escuadras, compás', menuInstrumentos],
];

const separador = (): HTMLElement => el('span', { class: 'torv-vsep torv-dib-sep', role: 'separator' });

/** A notice that only informs lets what lies behind it be seen where the pointer is; a press goes through it. */
function clarea({ clientX: x, clientY: y }: PointerEvent): void {
  for (const aviso of document.querySelectorAll('.torv-toasts.sobre-barra > .torv-toast')) {
    const r = aviso.getBoundingClientRect();
    aviso.classList.toggle('is-tenue', x >= r.left && x <= r.right && y >= r.top && y <= r.bottom);
  }
}

/** Air between the bar and the sides of the canvas. */
const MARGEN = 6;

/**
 * The pencil case: one bar for all drawings, at the foot of the sheet while a drawing is chosen or a pencil is in hand. It
 * stands still while the sheet is scrolled.
 */
class Estuche {
  private papel: DibujoRegion | null = null;
  private oida: CapaInstrumentos | null = null;
  private vida: ReturnType<typeof oyentes> | null = null;
  private readonly alCambiar = new Set<() => void>();
  /** The window of styles is open for chosen figures. For fingers it is large, and waits to be asked for. */
  private deFiguras = innerWidth >= 700 && !conDedo();
  /** Nothing is chosen, and the window is to change all strokes. */
  private deTodas = false;

  private readonly utiles = UTILES.map(([modo, icono, titulo]) => {
    const b = boton(icono, titulo, () => this.toma(modo));
    return { modo, b };
  });
  private readonly menus = MENUS.map(([modo, icono, titulo, abre]) => {
    const b = boton(icono, titulo, () => this.abre(b, abre), 'has-menu');
    b.setAttribute('aria-haspopup', 'dialog');
    return { modo, abre, b };
  });
  private readonly colores = muestras('Trazo', (c) => this.ponColor(c ?? 'tinta'));
  private readonly grosor = rango(
    '',
    [1, 10, 0.5],
    (v, envivo) => this.ponGrosor(v, envivo),
    ' px',
    'Grosor: el de la figura elegida o, sin figura, el del lápiz',
  );
  private readonly estilo = boton('fa-solid fa-sliders', 'Estilo', () => {
    if (this.conFiguras) this.deFiguras = !this.deFiguras;
    else this.paraTodas(!this.deTodas);
    this.pinta();
  });
  private readonly borra = boton('fa-solid fa-trash-can', 'Borrar lo elegido (Supr)', () => {
    if (this.conFiguras) borraElegidos(this.conFiguras);
  });
  private readonly mas = boton('fa-solid fa-ellipsis', 'Más acciones', () => {
    const hoja = TORV.Sheet?.instancia;
    const region = hoja?.doc.regions.get(this.papel?.id ?? '');
    const caja = this.mas.getBoundingClientRect();
    if (hoja && region) hoja.app.menu(hoja._menuItems(region), caja.left, caja.bottom + 4);
  });
  private readonly el = el(
    'div',
    {
      class: 'torv-dib-barra torv-no-imprime',
      role: 'toolbar',
      aria: { label: 'Herramientas del dibujo' },
      hidden: true,
    },
    el(
      'span',
      { class: 'torv-dib-ig' },
      this.utiles.map((u) => u.b),
    ),
    separador(),
    el(
      'span',
      { class: 'torv-dib-ig' },
      this.menus.map((m) => m.b),
    ),
    separador(),
    this.colores.el,
    separador(),
    el('span', { class: 'torv-dib-ig' }, this.grosor.el, this.estilo, this.borra, this.mas),
  );

  /** The paper whose strokes it changes; null when none is chosen. */
  sigue(papel: DibujoRegion | null): void {
    this.papel = papel;
    this.deTodas = false;
    if (papel && !TORV.Instrumentos) {
      pide('Instrumentos').then(
        () => this.pinta(),
        (error) => console.error('Instrumentos', error),
      );
    }
    this.pinta();
  }

  /** Only one that is on show is followed. */
  suelta(papel: DibujoRegion): void {
    if (this.papel === papel) this.sigue(null);
  }

  /** Calls `fn` whenever the bar is painted. */
  on(fn: () => void): void {
    this.alCambiar.add(fn);
  }

  /** While something is dragged, no window hides where it goes. */
  enArrastre = false;
  arrastra(on: boolean): void {
    if (on === this.enArrastre) return;
    this.enArrastre = on;
    for (const fn of this.alCambiar) fn();
  }

  /** The paper whose styles are to be shown. */
  get conEstilo(): DibujoRegion | null {
    const abierto = this.conFiguras ? this.deFiguras : this.deTodas;
    return abierto && !this.estilo.hidden ? this.papel : null;
  }

  get caja(): DOMRect | null {
    return this.el.hidden ? null : this.el.getBoundingClientRect();
  }

  private paraTodas(on: boolean): void {
    this.deTodas = on;
    const lienzo = TORV.App?.sheet.els.canvas;
    if (!on || !lienzo || !this.vida) return;
    const deLaHoja = (n: Node): boolean => this.deTodas && lienzo.contains(n) && !campoDeTexto(n);
    cierraConTeclas(this.vida, deLaHoja, () => {
      this.deTodas = false;
      this.pinta();
    });
  }

  private toma(modo: HerramientaDibujo): void {
    const c = capa();
    c?.setModo(c.modo === modo ? 'puntero' : modo);
  }

  private abre(b: HTMLElement, menu: Abre): void {
    const c = capa();
    if (c && !repliega(b)) menu(c, b);
  }

  /** The paper with chosen strokes, which colour and width then belong to. */
  private get conFiguras(): DibujoRegion | null {
    return this.papel && this.papel.elegidos().length > 0 ? this.papel : null;
  }

  private ponColor(c: string): void {
    if (this.conFiguras) cambiaEstilo(this.conFiguras, { c });
    else capa()?.setLapiz({ color: c });
  }

  private ponGrosor(g: number, envivo: boolean): void {
    if (this.conFiguras) cambiaEstilo(this.conFiguras, { g }, envivo);
    else capa()?.setLapiz({ grosor: g });
  }

  /** Asking for the layer would make it; whoever takes a tool up has made it. */
  private escucha(): CapaInstrumentos | null {
    const c = this.papel ? capa() : (TORV.App?._instrumentos ?? null);
    if (c && c !== this.oida) {
      this.oida = c;
      c.on('cambio', () => this.pinta());
    }
    return c;
  }

  readonly pinta = (): void => {
    const c = this.escucha();
    const modo = c?.modo ?? 'puntero';
    this.muestra(this.papel !== null || modo !== 'puntero');
    for (const u of this.utiles) marca(u.b, u.modo === modo);
    for (const { b, modo: suyo, abre } of this.menus) {
      marca(b, suyo ? suyo === modo : abre === menuInstrumentos && (c?.hayAlguno() ?? false));
    }
    const t = this.conFiguras && referencia(this.conFiguras);
    this.colores.marca(t && 'c' in t ? t.c : c?.lapiz.color);
    if (document.activeElement !== this.grosor.campo || !t)
      this.grosor.pon((t && 'g' in t && t.g) || c?.lapiz.grosor || 2);
    this.estilo.hidden = !this.papel?.trazos.length || this.papel.locked || modo !== 'puntero';
    this.estilo.title = this.conFiguras ? 'Estilo de lo elegido' : 'Estilo de todo el dibujo';
    this.borra.hidden = this.estilo.hidden || !this.conFiguras;
    this.mas.hidden = !this.papel || modo !== 'puntero';
    marca(this.estilo, this.conEstilo !== null);
    for (const fn of this.alCambiar) fn();
  };

  private muestra(on: boolean): void {
    const lienzo = TORV.App?.sheet.els.canvas;
    if (!lienzo || on !== this.el.hidden) return;
    this.el.hidden = !on;
    document.getElementById('torv-toasts')?.classList.toggle('sobre-barra', on);
    this.vida?.termina();
    this.vida = null;
    if (!on) {
      lienzo.style.scrollPaddingBottom = '';
      cierraDesplegable();
      return;
    }
    document.body.append(this.el);
    const vida = oyentes();
    this.vida = vida;
    for (const ev of ['pointerdown', 'pointermove'] as const) vida.en(window, ev, clarea, { capture: true });
    const coloca = porFotograma(() => this.coloca());
    const vigia = new ResizeObserver(coloca);
    vigia.observe(lienzo);
    vigia.observe(this.el);
    vida.alAcabar(() => {
      vigia.disconnect();
      coloca.cancela();
    });
    this.coloca();
  }

  private coloca(): void {
    const hoja = TORV.App?.sheet.els.canvas;
    if (!hoja) return;
    const lienzo = hoja.getBoundingClientRect();
    const { style } = this.el;
    style.bottom = `${Math.round(innerHeight - lienzo.bottom + 10)}px`;
    style.maxWidth = `${Math.round(lienzo.width - 2 * MARGEN)}px`;
    // What comes and goes stands at its end: centred with it, the bar would put another tool under the pointer.
    const caja = this.el.getBoundingClientRect();
    const fijo = this.grosor.el.getBoundingClientRect().right - caja.left;
    const centrada = lienzo.left + (lienzo.width - fijo) / 2;
    style.left = `${Math.round(Math.max(lienzo.left + MARGEN, Math.min(centrada, lienzo.right - MARGEN - caja.width)))}px`;
    // on a phone it has three rows
    const techo = Math.round(innerHeight - this.el.getBoundingClientRect().top + 10);
    document.getElementById('torv-toasts')?.style.setProperty('--torv-dib-techo', `${techo}px`);
    // what the sheet scrolls to stands above the bar
    hoja.style.scrollPaddingBottom = `${Math.max(0, Math.round(techo - innerHeight + lienzo.bottom))}px`;
  }
}

export const estuche = new Estuche();
