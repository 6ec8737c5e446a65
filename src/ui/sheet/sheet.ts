import type { Caja, Documento, Estilo, OpcionMenu, Region } from '../../core/documento/tipos';
import type {
  AccionCapa,
  Alineacion,
  ElementosHoja,
  EventosVista,
  ModoZoom,
  Punto,
  Referencia,
  Reparto,
  ServiciosApp,
  VistaHoja,
} from '../../core/servicios';
import { porFotograma, prefs } from '../../kits/dom';
import { cortaGestos } from '../../kits/gestos';
import { puedeEsperar } from '../../regions/base/turno';
import { TORV } from '../../torv';
import { tieneAgarraderas } from './ancho';
import { preparaRegion, refrescaAsas } from './asas';
import { asomaLoQueSeVe } from './asoma';
import { GRIDS, PAGES, SNAP, ZMAX, ZMIN } from './constantes';
import * as cruz from './cruz';
import { Dentro } from './dentro';
import { muestraPasos } from './deshecho';
import { diseno, pageSize } from './diseno';
import { enlazaEscritura } from './escritura';
import { recogeFoco, sigueEleccion, teclasConEleccion } from './foco';
import { enlazaGestos } from './gestos';
import * as orden from './orden';
import * as paginas from './paginas';
import { acabaPalabra } from './palabra';
import { dibujaReglas } from './reglas';
import { cierraHuecos } from './reposo';
import * as zoom from './zoom';

const FONDO_DE_GRID: Record<string, string> = {
  ninguna: 'liso',
  cuadricula: 'cuadricula',
  puntos: 'puntos',
  milimetrada: 'milimetrado',
};

/** While things move, the paper follows now and then, not on every frame. */
const PAUSA_ENCAJE = 120;

type Oyente = (dato: never) => void;

/** The canvas view of the worksheet. It keeps the state; each concern stands in a file of functions. */
export class Sheet implements VistaHoja {
  static instancia: Sheet | null = null;
  static readonly PAGES = PAGES;

  readonly doc: Documento;
  readonly app: ServiciosApp;
  readonly els: ElementosHoja;
  zoom = 1;
  zoomModo: ModoZoom = 'ancho-pagina';
  pageMode: VistaHoja['pageMode'] = 'carta';
  gridMode = 'cuadricula';
  snap = true;
  rulers = true;
  /** The zoom is nearer than its mode asks for, because something is being written. */
  _cerca = false;
  pages = 1;
  _W?: number;
  _H?: number;
  /** Where what is being printed ends. */
  finImpreso: number | undefined;
  _cruz: Punto | null = null;
  /** Survives clearing, so that Escape can bring it back. */
  _ultimaCruz: Punto | null = null;
  /** Where the user dragged the context bar; kept until the program closes. */
  _ctxLibre: Punto | null = null;
  private readonly subs = new Map<keyof EventosVista, Oyente[]>();
  /** The paper may no longer fit its content: asked on the next frame, or after a pause while things move. */
  private readonly encaja = porFotograma(() => this.alDia());
  private pausa: ReturnType<typeof setTimeout> | undefined;
  /** Whether the user is busy inside the chosen region. */
  readonly dentro: Dentro;
  readonly _publicaZoom: (espera: boolean) => void;
  private readonly pintaReglas = porFotograma(() => dibujaReglas(this));

  constructor({ doc, app, els }: { doc: Documento; app: ServiciosApp; els: ElementosHoja }) {
    this.doc = doc;
    this.app = app;
    this.els = els;
    this.dentro = new Dentro(doc);
    this._publicaZoom = zoom.publicaZoom(this);
    Sheet.instancia = this;
    prefs.borra('torv-ctxbar');
    orden.construyeCtxbar(this);
    enlazaGestos(this);
    orden.enlazaTeclas(this);
    zoom.enlazaZoom(this);
    enlazaEscritura(this);
    this.refreshView();
    this.sigueDocumento();
    doc.empiezaPagina = (y) => cruz.empiezaPagina(this, y);
    cierraHuecos(doc);
    asomaLoQueSeVe(this);
    sigueEleccion(this);
    recogeFoco(this);
    muestraPasos(this);
    this.atiendePendientes();
    zoom.reajusta(this);
  }

  private sigueDocumento(): void {
    const { doc } = this;
    // What is being dragged goes back before a step is taken back: the step knows nothing of it. A word in the making is a
    // step itself.
    const antes = doc.history.antesDeRecorrer;
    doc.history.antesDeRecorrer = () => {
      cortaGestos();
      acabaPalabra();
      antes();
    };
    const cambian = (): void => {
      if (doc.cargando) return;
      this.encaja();
      this.updateCtxbar();
    };
    doc.on('add', (r) => {
      if (!doc.cargando) preparaRegion(r);
      cambian();
    });
    doc.on('reemplaza', ({ region }) => {
      preparaRegion(region);
      // many come one after another
      this.encajaLuego();
      this.updateCtxbar();
    });
    doc.on('remove', cambian);
    doc.on('update', (r) => {
      for (const region of r ? [r] : doc.regions.values()) preparaRegion(region);
      this.updateCtxbar();
    });
    doc.on('select', (ids) => {
      for (const r of doc.selected()) refrescaAsas(r);
      this.updateCtxbar();
      if (ids.length > 0 && this.app._instrumentos?.haySeleccion()) this.app._instrumentos.deselecciona();
    });
    for (const ev of ['move', 'resize'] as const) {
      doc.on(ev, () => {
        this.encajaLuego();
        this.updateCtxbar();
      });
    }
    // An answer makes its region taller or shorter.
    doc.on('result', ({ id }) => doc.selection.has(id) && !puedeEsperar() && this.updateCtxbar());
    doc.on('load', () => {
      for (const r of doc.regions.values()) preparaRegion(r);
      this._cruz = null;
      this._ultimaCruz = null;
      this._cerca = false;
      this.els.crosshair.hidden = true;
      this.refreshView();
      if (tieneAgarraderas(this) && this.els.canvas.clientWidth < zoom.ESTRECHO) zoom.paraLeer(this);
      // another sheet is read from its beginning
      this.els.canvas.scrollTop = 0;
      this.emit('crosshair', null);
      this.updateCtxbar();
    });
  }

  private atiendePendientes(): void {
    const cola = TORV._uiPend ?? [];
    // From now on there is a sheet: who still queues is served at once.
    const directa: ((hoja: never) => void)[] = [];
    directa.push = (...fns) => {
      for (const fn of fns) this.atiende(fn);
      return 0;
    };
    TORV._uiPend = directa;
    for (const fn of cola) this.atiende(fn);
  }

  private atiende(fn: (hoja: never) => void): void {
    try {
      fn(this as never);
    } catch (error) {
      console.error('módulo de la hoja', error);
    }
  }

  on<E extends keyof EventosVista>(ev: E, fn: (dato: EventosVista[E]) => void): () => void {
    this.subs.set(ev, [...(this.subs.get(ev) ?? []), fn as Oyente]);
    return () =>
      void this.subs.set(
        ev,
        (this.subs.get(ev) ?? []).filter((f) => f !== fn),
      );
  }

  emit<E extends keyof EventosVista>(ev: E, dato: EventosVista[E]): void {
    for (const fn of this.subs.get(ev) ?? []) (fn as (d: EventosVista[E]) => void)(dato);
  }

  // --- pages, view and zoom ------------------------------------------------------------------------------------

  fitPages(): void {
    this.nadaPendiente();
    paginas.fitPages(this);
  }

  /** While it is printed, the pages hold only what is printed, down to `fin`. */
  enPapel(si: boolean, fin?: number): void {
    this.els.paper.classList.toggle('es-impreso', si);
    this.finImpreso = si ? fin : undefined;
    paginas.fitPages(this, true);
  }

  /** Fits the paper if its content has outgrown it, or left it. */
  alDia(): void {
    this.nadaPendiente();
    cruz.asientaLinea(this);
    paginas.fitPages(this, true);
  }

  /** Regions move or change their height: the paper follows after a pause. */
  encajaLuego(): void {
    this.pausa ??= setTimeout(() => this.alDia(), PAUSA_ENCAJE);
  }

  private nadaPendiente(): void {
    this.encaja.cancela();
    clearTimeout(this.pausa);
    this.pausa = undefined;
  }

  pageSize(): { w: number; h: number } {
    return pageSize(this);
  }

  pageOf(y: number): number {
    return Math.min(this.pages, Math.max(1, Math.floor(y / this.pageSize().h) + 1));
  }

  /** Takes the view's settings from the document. */
  refreshView(): void {
    const { meta } = this.doc;
    const pagina = diseno();
    const tamano = pagina?.normaliza().tamano ?? meta.page;
    this.pageMode = tamano === 'libre' || tamano === 'a4' ? tamano : 'carta';
    this.gridMode = GRIDS.includes(meta.grid ?? '') ? meta.grid! : 'cuadricula';
    this.snap = meta.snap !== false;
    this.rulers = meta.rulers !== false;
    this.els.paper.dataset.grid = this.gridMode;
    this.els.rulers.hidden = !this.rulers;
    this.els.canvas.classList.toggle('has-rulers', this.rulers);
    if (!this._cerca) this.zoom = Math.min(ZMAX, Math.max(ZMIN, Number(meta.zoom) || 1));
    if (meta.zoomModo) this.zoomModo = meta.zoomModo as ModoZoom;
    // Page design fits the pages and tells that the view changed.
    if (pagina) pagina.aplicar();
    else {
      this.fitPages();
      this.emit('view', undefined);
    }
    if (Sheet.instancia === this && tieneAgarraderas(this)) zoom.reajusta(this);
    this.emit('zoom', this.zoom);
  }

  aplicaCaja(): void {
    zoom.aplicaCaja(this);
  }

  setZoom(z: number, ancla: { clientX: number; clientY: number } | null = null, o?: { modo?: boolean }): number {
    return zoom.setZoom(this, z, ancla, o);
  }

  zoomA(q: number | string): number {
    return zoom.zoomA(this, q);
  }

  menuZoom(x: number, y: number): void {
    zoom.menuZoom(this, x, y);
  }

  setGrid(modo: string): void {
    const grid = GRIDS.includes(modo) ? modo : 'cuadricula';
    const pagina = diseno();
    this.gridMode = grid;
    if (pagina) pagina.setFondo(FONDO_DE_GRID[grid]!);
    else {
      this.doc.meta.grid = grid;
      this.els.paper.dataset.grid = grid;
    }
    this.emit('view', undefined);
  }

  _drawRulers(): void {
    if (TORV.Regla?.sheet) TORV.Regla.dibujar();
    else if (this.rulers) this.pintaReglas();
  }

  refrescaAsas(r: Region): void {
    refrescaAsas(r);
  }

  // --- crosshair and points ------------------------------------------------------------------------------------

  get crosshair(): Punto | null {
    return this._cruz;
  }

  setCrosshair(x: number, y: number): void {
    cruz.setCrosshair(this, x, y);
  }

  clearCrosshair(): void {
    cruz.clearCrosshair(this);
  }

  insertPoint(): Punto {
    return cruz.insertPoint(this);
  }

  nextFreeSpot(): Punto {
    return cruz.nextFreeSpot(this);
  }

  nextLine(r: Region): void {
    cruz.nextLine(this, r);
  }

  scrollToRegion(r: Region): void {
    this.alDia();
    cruz.muestra(this, r.bounds());
  }

  paperPoint(ev: { clientX: number; clientY: number }): Punto {
    const papel = this.els.paper.getBoundingClientRect();
    return { x: (ev.clientX - papel.left) / this.zoom, y: (ev.clientY - papel.top) / this.zoom };
  }

  snapTo(v: number): number {
    return this.snap ? Math.round(v / SNAP) * SNAP : v;
  }

  // --- selection and arrangement -------------------------------------------------------------------------------

  selectAll(): void {
    if (this.doc.regions.size === 0) return;
    this.clearCrosshair();
    this.doc.select([...this.doc.regions.keys()]);
  }

  selectNext(sentido: 1 | -1): void {
    orden.selectNext(this, sentido);
  }

  enfoca(): void {
    const [r, ...mas] = this.doc.selected();
    const destino = (mas.length === 0 && r?.el) || this.els.canvas;
    destino.focus({ preventScroll: true });
  }

  teclasConEleccion(): void {
    teclasConEleccion(this);
  }

  editSelected(): void {
    orden.editSelected(this);
  }

  nudge(dx: number, dy: number): void {
    orden.nudge(this, dx, dy);
  }

  duplicate(ids: string[]): void {
    orden.duplicate(this, ids);
  }

  ponAspecto(parche: Partial<Estilo> | null, label: string): void {
    orden.ponAspecto(this, this.doc.selected(), parche, label);
  }

  align(clase: Alineacion, o?: { ref?: Referencia }): void {
    orden.align(this, clase, o);
  }

  distribute(eje: 'x' | 'y', modo?: Reparto, o?: { a?: Referencia; hueco?: number }): void {
    orden.distribute(this, eje, modo, o);
  }

  ponerEn(x: number | null, y: number | null): void {
    orden.ponerEn(this, x, y);
  }

  marcoRef(ref: Referencia, regiones: Region[]): Caja | null {
    return orden.marcoRef(ref, regiones);
  }

  setZ(ids: string[], accion: AccionCapa | 1 | -1 | '1' | '-1'): void {
    orden.setZ(this, ids, accion);
  }

  ordenCapas(): Region[] {
    return orden.ordenCapas(this.doc);
  }

  aplicaOrdenCapas(lista: Region[], label?: string): void {
    orden.aplicaOrdenCapas(this.doc, lista, label);
  }

  updateCtxbar(): void {
    orden.updateCtxbar(this);
  }

  /** The menu of a region, for the pointer and for the context bar. */
  _menuItems(r: Region): OpcionMenu[] {
    return orden.menuRegion(this, r);
  }
}
