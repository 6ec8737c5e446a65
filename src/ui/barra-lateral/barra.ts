/*
 * Holds the state of the side bar and offers its operations, most of which hand the bar itself to
 * functions in neighbouring modules. An operation that rearranges panels changes the arrangement
 * first and then calls sincroniza, which brings the tabs and docks into line with it. Changes in
 * the panel registry take the same path, while events of the document lead to a delayed refresh.
 * Whatever must stop with the bar is tied to one lifetime object, ended by destruye.
 */
import type { Documento, Region } from '../../core/documento/tipos';
import { conModulo } from '../../core/modulos';
import type { ApiPanel, BarraLateral, Disposicion, Muelle, TecladoLateral } from '../../core/paneles';
import type { Punto, ServiciosApp } from '../../core/servicios';
import { oyentes, prefs, repinta } from '../../kits/dom';
import { cuando } from '../../torv';
import * as ancho from './ancho';
import * as disposicion from './disposicion';
import { construye, type MuelleVivo } from './muelles';
import { abreOperacion } from './operacion';
import * as pinta from './pinta';
import { alCambiarRegistro, paneles } from './registro';
import * as reparto from './reparto';
import { sincronizador } from './sincroniza';
import { ajustaTiras } from './tiras';
import * as ventanas from './ventanas';

/**
 * The arrangement is read from preferences under this key when a bar is made, and written back by
 * guarda.
 */
const CLAVE = 'torv-paneles';
/** A recalculation sends an event for each region: the panels follow once, this long after the first. */
const ESPERA = 80;

/** The side bar. It keeps the state; each concern stands in a file of functions. */
export class Barra implements BarraLateral {
  readonly el: HTMLElement;
  readonly doc: Documento;
  readonly app: ServiciosApp;
  /**
   * Set before the constructor's body runs, so construye can already use it. restablece puts a new
   * object here, so code that runs later must read barra.estado again and not keep a reference.
   */
  estado: Disposicion = disposicion.lee(prefs.leeDatos(CLAVE));
  /**
   * Kept by panel id, so that a panel shown again need not be drawn again; olvida drops an entry
   * to force a fresh drawing.
   */
  readonly lienzos = new Map<string, pinta.Lienzo>();
  readonly tabs = new Map<string, HTMLButtonElement>();
  readonly ventanas = new Map<string, ventanas.Ventana>();
  /** The search text of each panel. */
  readonly q: Record<string, string> = {};
  readonly docks: Record<Muelle, MuelleVivo>;
  readonly docksEl: HTMLElement;
  readonly asaMuelles: HTMLElement;
  readonly plegar: HTMLButtonElement;
  /**
   * Stays null until the keyboard's module arrives and mounts.
   */
  teclado: TecladoLateral | null = null;
  /** Nobody sees the docks: the bar is folded, or the page is still starting. */
  dormida = true;
  readonly sincroniza: () => void;
  private readonly vida = oyentes();

  constructor({ el, doc, app }: { el: HTMLElement; doc: Documento; app: ServiciosApp }) {
    this.el = el;
    this.doc = doc;
    this.app = app;
    // The docks and their elements are still undefined while construye runs, so the handlers it
    // creates may use them only once they are called later.
    const piezas = construye(this);
    this.docks = piezas.docks;
    this.docksEl = piezas.docksEl;
    this.asaMuelles = piezas.asaMuelles;
    this.plegar = piezas.plegar;
    ancho.restaura(this);
    this.sincroniza = sincronizador(this);
    this.montaTeclado();
    this.sincroniza();
    // Panels registered or removed after the bar exists show up too; the returned function is kept
    // to end the subscription with the bar.
    this.vida.alAcabar(alCambiarRegistro(this.sincroniza));
    this.sigueLaHoja();
    this.vida.alAcabar(ancho.vigilaAlto(this));
    this.vida.en(
      window,
      'resize',
      repinta(() => this.recoloca()),
    );
    // The program folds the bar right after making it on narrow screens: no panel is drawn for nothing.
    repinta(() => {
      if (this.el.classList.contains('is-plegada')) return;
      ancho.alAbrir(this);
      pinta.despierta(this);
    })();
  }

  private montaTeclado(): void {
    cuando('Teclado', (modulo) => {
      // The module may arrive after the bar was destroyed; nothing must be mounted then.
      if (this.vida.signal.aborted) return;
      // A keyboard that fails to mount is logged and leaves the rest of the bar working; if monta
      // throws, teclado stays null and toggleKeyboard has no effect.
      try {
        this.teclado = modulo.monta(this);
        this.el.append(this.teclado.el);
      } catch (error) {
        console.error('Teclado', error);
      }
    });
  }

  /**
   * Joins bursts of events. The first one starts the timer and the following ones do not restart
   * it, so a steady stream cannot put the refresh off for ever: events at 0, 30 and 70 ms give one
   * refresh at 80, and another at 90 gives the next at 170.
   */
  private sigueLaHoja(): void {
    let pedido = false;
    const pide = (): void => {
      if (pedido || this.vida.signal.aborted) return;
      pedido = true;
      setTimeout(() => {
        // Lowered before refreshing, so an event sent during the refresh, or after one that threw,
        // can ask for another.
        pedido = false;
        this.refrescar();
      }, ESPERA);
    };
    for (const ev of ['result', 'remove', 'load', 'add', 'update', 'select', 'move', 'resize'] as const) {
      this.vida.alAcabar(this.doc.on(ev, pide));
    }
    this.doc.history.onChange(pide);
  }

  /** Takes the bar and its windows away. */
  destruye(): void {
    // Windows are removed one by one, apart from the bar's content. The bar's own element stays in
    // the page, empty.
    this.vida.termina();
    for (const { el } of this.ventanas.values()) el.remove();
    this.el.replaceChildren();
  }

  /** The window changed its size. */
  private recoloca(): void {
    for (const id of this.ventanas.keys()) ventanas.coloca(this, id);
    // The same share is applied again because its limits depend on the height: acotaReparto turns
    // 0.3 into 0.45 at 300 pixels and leaves it at 0.3 at 600.
    reparto.reparte(this, this.estado.reparto, true);
    ajustaTiras(this);
  }

  guarda(): void {
    prefs.guardaDatos(CLAVE, this.estado);
  }

  api(id: string): ApiPanel {
    const { app, doc } = this;
    return {
      pal: this,
      app,
      doc,
      id,
      // Read at each call, so a panel that keeps its api sees the latest search; a panel never
      // searched gets an empty text.
      consulta: () => this.q[id] ?? '',
      // The default is replaced, not merged: a caller that passes options must give its own
      // source.
      insertar: (latex, opciones = { source: 'panel' }) => app.insertLatex(latex, opciones),
      formula: (latex, nombre) => app.insertFormula(latex, nombre),
      region: (tipo, extra) => app.insertRegion(tipo, extra),
      aviso: (texto, opciones) => void app.toast(texto, opciones),
    };
  }

  dockDe(id: string): Muelle {
    return disposicion.dockDe(this.estado, id);
  }

  flota(id: string): boolean {
    return disposicion.flota(this.estado, id);
  }

  /**
   * Only closed panels are listed, so a newly registered one counts as open.
   */
  abierto(id: string): boolean {
    return !this.estado.cerrados.includes(id);
  }

  mostrar(id: string): this {
    pinta.muestra(this, id);
    // A floating panel has its own window and needs no room in the bar.
    if (!this.flota(id)) ancho.haceSitio(this);
    return this;
  }

  /** Searches in a panel. */
  busca(id: string, texto: string): void {
    // Stored before drawing, because render asks for it through consulta.
    this.q[id] = texto;
    pinta.pinta(this, id, true);
  }

  refrescar(id?: string): void {
    pinta.refresca(this, id);
  }

  abrir(id: string): this {
    // Filtering also drops repeated ids, which a stored list may hold.
    this.estado.cerrados = this.estado.cerrados.filter((otro) => otro !== id);
    this.sincroniza();
    return this.mostrar(id);
  }

  /** A floating panel loses its window too, or it would come back by itself. */
  cerrar(id: string): this {
    ventanas.quita(this, id);
    // The check keeps an id from being listed twice.
    if (this.abierto(id)) this.estado.cerrados.push(id);
    this.sincroniza();
    return this;
  }

  /** Its next place draws it afresh. */
  olvida(id: string): void {
    pinta.olvida(this, id);
  }

  reparte(f: number): number {
    return reparto.reparte(this, f);
  }

  mueve(id: string, i: number): this {
    // Works on the whole order, not just the part the user had arranged, so after the first move
    // estado.orden names every registered panel. The position counts places before the panel is
    // taken out.
    this.estado.orden = disposicion.mueve(this.orden(), id, i);
    this.sincroniza();
    return this;
  }

  orden(): string[] {
    return disposicion.ordenEntero(this.estado, paneles());
  }

  acopla(id: string, muelle: Muelle): this {
    // The window goes first, because reparteEn leaves any panel with a floating record out of the
    // docks.
    ventanas.quita(this, id);
    // Only the lower dock is recorded; a missing entry means the upper one, as dockDe and lee read
    // it.
    if (muelle === 'b') this.estado.dock[id] = 'b';
    else delete this.estado.dock[id];
    this.olvida(id);
    this.estado.activo[muelle] = id;
    this.sincroniza();
    if (muelle === 'b') ancho.haceSitioParaDos(this);
    return this;
  }

  desacopla(id: string, punto?: Punto): this {
    ventanas.desacopla(this, id, punto);
    return this;
  }

  maximiza(id: string, on?: boolean): this {
    ventanas.maximiza(this, id, on);
    return this;
  }

  restablece(): this {
    // This must come before the state is replaced, since the windows to remove are named in the
    // old one.
    for (const id of Object.keys(this.estado.flot)) ventanas.quita(this, id);
    this.estado = disposicion.inicial();
    for (const id of [...this.lienzos.keys()]) this.olvida(id);
    this.sincroniza();
    return this;
  }

  setAncho(px: number, silencioso = false): number {
    return ancho.setAncho(this, px, silencioso);
  }

  /**
   * Measured on the page, so it is the width on show and not a stored preference.
   */
  ancho(): number {
    return this.el.getBoundingClientRect().width;
  }

  toggleCollapsed(plegada?: boolean, o?: { sinGuardar?: boolean }): void {
    ancho.pliega(this, plegada, o);
  }

  toggleKeyboard(abierto?: boolean): void {
    conModulo('Teclado', () => this.teclado?.alterna(abierto));
  }

  abreOperacion(id: string): Region | null {
    return abreOperacion(this.app, this.doc, id);
  }
}
