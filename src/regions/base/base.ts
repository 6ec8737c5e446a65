import { leeRegistro, nuevoId } from '../../core/documento';
import type { Bloque } from '../../core/documento/contenido';
import { tituloTipo } from '../../core/documento/nombres';
import { copia, porReferencia } from '../../core/documento/parches';
import type {
  Caja,
  ClaseRegion,
  Documento,
  Estilo,
  OpcionMenu,
  Region,
  RegionRecord,
  RegistroComun,
} from '../../core/documento/tipos';
import type { EspecGrafo, Posicion, Resultado } from '../../core/grafo/tipos';
import { mismosDatos } from '../../kits/comun';
import { pintado } from '../../kits/dom';
import { Borrador } from './borrador';
import { alDiaTrasCambio, sigueHistoria } from './campos';
import { vigilaCrecimiento } from './crecer';
import { aplicaEstilo, mezclaEstilo } from './estilo';
import { recogeCasilla } from './tarjeta/casilla';

/** A panel that a region has open outside its own element. */
export interface Flotante {
  cerrar?(): void;
  el?: HTMLElement;
}

/**
 * Who changed a record: the region, by what it shows already; a step taken back or made again; or anything else, such as
 * a menu, a panel or another region.
 */
export type OrigenCambio = 'propio' | 'historia' | 'fuera';

/** The whole record of a region: the common keys and those of its type, in one place. */
export type Registro<D> = RegistroComun & RegionRecord & D;

/** A region as the files of its type's folder see it. */
export interface RegionDe<D extends object> extends Region {
  readonly data: Registro<D>;
  readonly ahora: Registro<D>;
  escribe(parche: Partial<D>, pausa?: number, enMano?: boolean): void;
  commit(parche: Partial<D> | Partial<RegistroComun>, label?: string): void;
  _commitNow(): void;
}

/** The room of a region that has not been laid out yet, about that of a short formula. */
const SIN_MEDIR = { w: 160, h: 36 };

const CAJA = ['x', 'y', 'w', 'h', 'z', 'locked'];

/**
 * What every region type has in common: its record, what is being typed, the element on the paper, style, geometry and
 * floating panels. `D` is what the type keeps in the record; its static `validateData` reads it. The type fills `body` in
 * `render`, shows changes in `alCambiar`, and changes itself with `escribe` and `commit`.
 */
export class BaseRegion<D extends object = Record<string, unknown>> implements RegionDe<D> {
  readonly doc: Documento;
  /** As last committed. What stands in it is never changed in place: `commit` puts something else there. */
  readonly data: Registro<D>;
  selected = false;
  el: HTMLElement | null = null;
  body: HTMLElement | null = null;
  lastResult: Resultado | null = null;
  pendiente?: boolean;
  lejana?: boolean;
  _sustituta?: Region;
  _gesto?: boolean;
  _altoVisto?: number;
  _flotantes: Flotante[] = [];
  private _roCrece: ResizeObserver | null = null;
  protected readonly borrador = new Borrador({ calcula: () => this.recalcula(), guarda: () => this._commitNow() });

  constructor(doc: Documento, registro: RegionRecord) {
    this.doc = doc;
    const leido = leeRegistro(new.target as Partial<ClaseRegion>, registro);
    if (!leido) throw new Error(`No se entienden los datos de la región «${registro.type}»`);
    this.data = { ...leido, id: leido.id || nuevoId(leido.type) } as Registro<D>;
  }

  get id(): string {
    return this.data.id;
  }
  get type(): string {
    return this.data.type;
  }
  get x(): number {
    return this.data.x;
  }
  set x(x: number) {
    this.comun.x = x;
  }
  get y(): number {
    return this.data.y;
  }
  set y(y: number) {
    this.comun.y = y;
  }
  get w(): number | null {
    return this.data.w;
  }
  set w(w: number | null) {
    this.comun.w = w;
  }
  get h(): number | null {
    return this.data.h;
  }
  set h(h: number | null) {
    this.comun.h = h;
  }
  get z(): number {
    return this.data.z;
  }
  set z(z: number) {
    this.comun.z = z;
  }
  get locked(): boolean {
    return this.data.locked;
  }
  set locked(on: boolean) {
    this.comun.locked = on;
  }
  get style(): Estilo {
    return this.data.style;
  }
  set style(style: Estilo) {
    this.comun.style = style;
  }

  private get comun(): RegistroComun {
    return this.data;
  }

  // Hooks that a type defines when it has something to do there.
  protected mounted?(): void;
  protected beforeUnmount?(): void;
  protected onStyle?(estilo: Estilo): void;
  protected onSelect?(on: boolean): void;
  /**
   * Some keys of the record changed, by an edit, undo or redo: shows it. `antes` is what was shown. Exactly false when the
   * region's node in the graph stays valid.
   */
  protected alCambiar?(claves: ReadonlySet<string>, antes: Readonly<D>, origen: OrigenCambio): unknown;
  /** Reads the fields that tell of their last keys a moment late, and hands them to `escribe`. */
  protected recoge?(): void;
  /** The frame of a card: around what it holds, or full of a drawing that is as high as the region. None: bare paper. */
  protected readonly marco?: 'tarjeta' | 'lleno';
  readonly calco?: boolean;
  readonly dibujoEntero?: boolean;
  readonly envuelve?: boolean;
  onGeometry?(): void;
  graphSpec?(): EspecGrafo | null;
  onResult?(r: Resultado): void;
  contextActions?(): OpcionMenu[];
  contenido?(): Bloque[];

  /** Builds the type's content inside `body`, once. */
  render(): void {}

  /** Shows the region; its element is made once and comes back as it was after an undo. */
  mount(capa: HTMLElement, delante: Element | null = null): void {
    if (!this.el) this.construye(capa.ownerDocument);
    capa.insertBefore(this.el!, delante);
    this.applyGeometry();
    this.applyStyle();
    this.mounted?.();
  }

  private construye(documento: Document): void {
    const el = documento.createElement('div');
    el.className = `torv-region torv-${this.type}`;
    el.dataset.id = this.id;
    el.dataset.type = this.type;
    el.tabIndex = -1;
    el.role = 'group';
    el.addEventListener('focus', () => this.ponNombre());
    const body = documento.createElement('div');
    body.className = 'torv-body';
    if (this.marco) body.classList.add('torv-marco', `es-${this.marco}`);
    el.append(body);
    sigueHistoria(this, el);
    this.el = el;
    this.body = body;
    this.render();
  }

  unmount(): void {
    this.cierraFlotantes();
    this.beforeUnmount?.();
    if (!this.el) return;
    // A field that leaves the page while focused breaks the next focus of formula fields.
    const enfocado = this.el.ownerDocument.activeElement;
    if (enfocado instanceof HTMLElement && this.el.contains(enfocado)) enfocado.blur();
    this.el.remove();
  }

  applyGeometry(): void {
    if (this.el) {
      const { style } = this.el;
      style.left = `${this.x}px`;
      style.setProperty('--torv-x', `${this.x}px`);
      style.top = `${this.y}px`;
      style.width = this.w ? `${this.w}px` : '';
      style.height = this.h ? `${this.h}px` : '';
      style.zIndex = String(10 + this.z);
      this.el.classList.toggle('torv-locked', this.locked);
    }
    this.onGeometry?.();
  }

  applyStyle(): void {
    if (!this.el) return;
    aplicaEstilo(this.el, this.style);
    this.onStyle?.(this.style);
  }

  /** Commits a new look; null removes it. Choosing what is already there records nothing. */
  setStyle(parche: Partial<Estilo> | null, label = 'Aspecto'): void {
    const style = mezclaEstilo(this.style, parche);
    if (!mismosDatos(style, this.style)) this.commit({ style }, label);
  }

  _patchStyle({ style }: { style?: Estilo }): void {
    this.style = style ?? {};
    this.applyStyle();
  }

  setSelected(on: boolean): void {
    this.selected = on;
    this.el?.classList.toggle('torv-selected', on);
    this.ponNombre();
    this.onSelect?.(on);
  }

  /** Whoever comes to the region with the keyboard hears what it holds now. */
  ponNombre(): void {
    if (!this.el) return;
    const nombre = this.selected ? this.nombreHablado() : tituloTipo(this.type);
    this.el.ariaLabel = this.locked ? `${nombre}, bloqueada` : nombre;
  }

  /** What a screen reader says of the region as a whole. */
  protected nombreHablado(): string {
    const dibujo = this.dibujoEntero ? this.body?.querySelector(':is(canvas, svg, [role="img"])[aria-label]') : null;
    return dibujo?.ariaLabel || tituloTipo(this.type);
  }

  /**
   * A panel of the region that stands elsewhere on the page. It goes with the region, and what is typed in it is saved
   * like what is typed in the region itself.
   */
  flotante(el: HTMLElement, cerrar?: () => void): void {
    el.dataset.region = this.id;
    // a press on an empty place of it leaves the keys there
    if (!el.hasAttribute('tabindex')) el.tabIndex = -1;
    sigueHistoria(this, el);
    this._flotantes = [...this._flotantes.filter((f) => f.el?.isConnected), { el, cerrar }];
  }

  cierraFlotantes(): void {
    const abiertas = this._flotantes;
    this._flotantes = [];
    for (const f of abiertas) {
      try {
        f.cerrar?.();
        f.el?.remove();
      } catch (error) {
        console.error('panel flotante', this.id, error);
      }
    }
  }

  get vigila(): boolean {
    return this._roCrece !== null;
  }

  /** Types whose content grows by itself call it, so that they push down what they would cover. */
  vigilaCrecimiento(): void {
    this._roCrece ??= vigilaCrecimiento(this);
  }

  // --- the record ----------------------------------------------------------------------------------------------

  /** The record, and over it what is being typed: what the region shows, computes with and saves. */
  get ahora(): Registro<D> {
    return this.borrador.vacio ? this.data : { ...this.data, ...this.borrador.cambios };
  }

  /** True while the region is part of the sheet: timers, fields and answers outlive it. */
  protected get viva(): boolean {
    return this.doc.regions.get(this.id) === this;
  }

  /** What the undo step of something typed is called. */
  protected readonly alEscribir: string = 'Editar';

  /** The user is in the middle of something. */
  get escribiendo(): boolean {
    return this.borrador.abierto || this._flotantes.some((f) => f.el?.matches(':focus-within'));
  }

  get conBorrador(): boolean {
    return this.borrador.abierto;
  }

  /**
   * Something is being typed: its result comes after a pause, its undo step after a longer one. Whoever saves, undoes or
   * closes the sheet takes it in before. `pausa`: until the result, in ms; 0 is the next frame, for what is dragged.
   * `enMano`: no pause makes a step; who holds it calls `_commitNow` at the end.
   */
  escribe(parche: Partial<D>, pausa?: number, enMano?: boolean): void {
    this.borrador.anota(this.data, parche, pausa, enMano);
  }

  /** Computes with what is being typed. */
  recalcula(): void {
    if (!this.viva) return;
    this.doc._registra(this);
    this.doc.recompute();
  }

  /** Answers when the region shows what the sheet holds now and has taken its room for it; not before so many ms. */
  async pintada(alMenos = 0): Promise<void> {
    this.doc.recompute();
    // what grows is measured after a frame, and the others make room in the next one
    await Promise.all([pintado(alMenos), pintado().then(() => pintado())]);
  }

  private get conFoco(): boolean {
    return [this.el, ...this._flotantes.map((f) => f.el)].some((n) => n?.matches(':focus-within'));
  }

  /** Takes in what is being typed, as one step; without a change there is none. */
  _commitNow(): void {
    // A field that leaves the page while a step is taken back tells of its change then.
    if (this.doc.history.recorriendo) return;
    if (this.conFoco) recogeCasilla();
    this.recoge?.();
    const pendiente = this.borrador.para();
    if (!this.viva) return;
    if (!this.borrador.vacio) this.comoPropio(() => this.guarda(this.borrador.cambios as Partial<D>));
    else if (pendiente) this.recalcula();
  }

  commitNow(): void {
    this._commitNow();
  }

  /** Makes the undo step of what was typed. */
  protected guarda(parche: Partial<D>): void {
    this.commit(parche, this.alEscribir);
  }

  /** Changes the record, as one undo step. */
  commit(parche: Partial<D> | Partial<RegistroComun>, label?: string): void {
    this.doc.update(this.id, parche as Record<string, unknown>, label);
  }

  /** A change is being shown: what fields and drawings tell of it is no news. */
  mostrando = false;
  private deSuyo = false;

  /**
   * Changes of the record that the region shows already: `alCambiar` is told that they are its own. What is typed needs
   * no such call.
   */
  comoPropio<T>(cambia: () => T): T {
    const antes = this.deSuyo;
    this.deSuyo = true;
    try {
      return cambia();
    } finally {
      this.deSuyo = antes;
    }
  }

  applyPatch(parche: Record<string, unknown>): false | unknown {
    const antes = this.mostrando;
    this.mostrando = true;
    try {
      return this.aplica(parche);
    } finally {
      this.mostrando = antes;
    }
  }

  private aplica(parche: Record<string, unknown>): unknown {
    const muestraCampos = this.el && alDiaTrasCambio([this.el, ...this._flotantes.flatMap((f) => f.el ?? [])]);
    const antes = { ...this.ahora };
    const claves = Object.keys(parche);
    const data: RegionRecord = this.data;
    for (const clave of claves) {
      if (parche[clave] === undefined) delete data[clave];
      else data[clave] = parche[clave];
    }
    this.borrador.olvida(claves);
    if (CAJA.some((clave) => clave in parche)) this.applyGeometry();
    const origen = this.deSuyo ? 'propio' : this.doc.history.recorriendo ? 'historia' : 'fuera';
    const nodoVale = this.alCambiar?.(new Set(claves), antes, origen);
    muestraCampos?.();
    return nodoVale;
  }

  /** The record as it is saved now. What the type never changes in place is not copied. */
  serialize(): RegionRecord {
    const claves = Object.entries(this.ahora).filter(([, valor]) => valor !== undefined);
    return Object.fromEntries(claves.map(([k, v]) => [k, porReferencia(this, k) ? v : copia(v)])) as RegionRecord;
  }

  bounds(): Caja {
    const { x, y } = this;
    if (this.w && this.h) return { x, y, w: this.w, h: this.h };
    if (this.lejana) return { x, y, w: this.w ?? SIN_MEDIR.w, h: this.h ?? SIN_MEDIR.h };
    // The layout size does not change with the zoom.
    return { x, y, w: this.w ?? this.el?.offsetWidth ?? 0, h: this.h ?? this.el?.offsetHeight ?? 0 };
  }

  order(): Posicion {
    return [this.y, this.x];
  }

  focus(): void {
    this.el?.focus({ preventScroll: true });
  }
}
