import { nuevoId } from '../../core/documento';
import { tituloTipo } from '../../core/documento/nombres';
import type { Caja, Documento, Estilo, OpcionMenu, Region, RegionRecord } from '../../core/documento/tipos';
import type { EspecGrafo, Posicion, Resultado } from '../../core/grafo/tipos';
import { vigilaCrecimiento } from './crecer';
import { aplicaEstilo, mezclaEstilo } from './estilo';

const nFinito = (v: unknown): number => (typeof v === 'number' && Number.isFinite(v) ? v : 0);

/** A panel that a region has open outside its own element. */
export interface Flotante {
  cerrar?(): void;
  el?: HTMLElement;
}

/**
 * What every region type has in common: the record's common keys, the element on the paper, style, geometry and
 * floating panels. A type extends it, passes its constructor's arguments on, and fills `body` in `render`.
 */
export class BaseRegion implements Region {
  readonly doc: Documento;
  readonly id: string;
  readonly type: string;
  x: number;
  y: number;
  w: number | null;
  h: number | null;
  z: number;
  locked: boolean;
  style: Estilo;
  data: RegionRecord;
  selected = false;
  el: HTMLElement | null = null;
  body: HTMLElement | null = null;
  lastResult: Resultado | null = null;
  pendiente?: boolean;
  _porOmision?: RegionRecord;
  _sustituta?: Region;
  _gesto?: boolean;
  _flotantes: Flotante[] = [];
  private _roCrece: ResizeObserver | null = null;

  constructor(doc: Documento, registro: RegionRecord) {
    this.doc = doc;
    this.data = registro;
    this.type = registro.type;
    this.id = registro.id || nuevoId(registro.type);
    this.x = nFinito(registro.x);
    this.y = nFinito(registro.y);
    this.w = registro.w || null;
    this.h = registro.h || null;
    this.z = nFinito(registro.z);
    this.locked = Boolean(registro.locked);
    this.style = registro.style ?? {};
  }

  // Hooks that a type defines when it has something to do there.
  protected mounted?(): void;
  protected beforeUnmount?(): void;
  protected onStyle?(estilo: Estilo): void;
  onGeometry?(): void;
  graphSpec?(): EspecGrafo | null;
  onResult?(r: Resultado): void;
  contextActions?(): OpcionMenu[];

  /** Builds the type's content inside `body`, once. */
  render(): void {}

  /** Shows the region; its element is made once and comes back as it was after an undo. */
  mount(capa: HTMLElement): void {
    if (!this.el) this.construye(capa.ownerDocument);
    capa.append(this.el!);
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
    el.append(body);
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
    if (JSON.stringify(style) !== JSON.stringify(this.style)) this.commit({ style }, label);
  }

  _patchStyle({ style }: { style?: Estilo }): void {
    this.style = style ?? {};
    this.applyStyle();
  }

  setSelected(on: boolean): void {
    this.selected = on;
    this.el?.classList.toggle('torv-selected', on);
    this.ponNombre();
  }

  /** Whoever comes to the region with the keyboard hears what it holds now. */
  private ponNombre(): void {
    if (!this.el) return;
    const nombre = this.selected ? this.nombreHablado() : tituloTipo(this.type);
    this.el.ariaLabel = this.locked ? `${nombre}, bloqueada` : nombre;
  }

  /** What a screen reader says of the region as a whole. */
  protected nombreHablado(): string {
    return tituloTipo(this.type);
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

  serialize(): RegionRecord {
    const { id, type, x, y, w, h, z, locked, style } = this;
    return { id, type, x, y, w, h, z, locked, style };
  }

  commit(parche: Record<string, unknown>, label?: string): void {
    this.doc.update(this.id, parche, label);
  }

  applyPatch(parche: Record<string, unknown>): false | unknown {
    Object.assign(this.data, parche);
    return undefined;
  }

  bounds(): Caja {
    const { x, y } = this;
    if (this.w && this.h) return { x, y, w: this.w, h: this.h };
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
