import type { Documento } from '../../core/documento/tipos';
import { cientificaVolada } from '../../core/evaluador/frase';
import { conModulo } from '../../core/modulos';
import type { ServiciosApp, VistaHoja } from '../../core/servicios';
import { prefs } from '../../kits/dom';
import { boton } from './controles/boton';
import { fichas } from './controles/fichas';
import * as galerias from './controles/galerias';
import { popover } from './controles/popover';
import { conDesplazamiento, pintaFlechas } from './desplaza';
import { arma } from './marco';
import { abreFlotante, cede, colapsa, conPlegado } from './plegado';
import * as sincroniza from './sincroniza';
import type {
  CintaPropia,
  Controles,
  EntradaIndice,
  FichaGaleria,
  OpcionesBoton,
  OpcionesChips,
  OpcionesDesplegable,
  OpcionesPopover,
  PopoverAbierto,
} from './tipos';

const CLAVE = 'torv-ribbon-tab';

/**
 * The band of tabbed command groups over the sheet. It is built once, with all its tabs, and keeps its state here; the
 * files beside this one say what it does.
 */
export class Ribbon implements CintaPropia {
  readonly el: HTMLElement;
  readonly app: ServiciosApp;
  readonly doc: Documento;
  readonly sheet: VistaHoja;
  readonly tabs = new Map<string, HTMLButtonElement>();
  readonly panels = new Map<string, HTMLElement>();
  readonly ctl: Partial<Controles> = {};
  readonly _indice: EntradaIndice[] = [];
  readonly _scroll = new Map<string, number>();
  tab: string | null = null;
  colapsada = false;
  panelsEl!: HTMLElement;
  btnColapsar!: HTMLButtonElement;
  _pop: PopoverAbierto | null = null;
  _tabActual: string | null = null;
  _textoElegido = false;
  _tabAntes: string | null = null;
  _instSub = false;

  constructor(o: { el: HTMLElement; app: ServiciosApp; doc: Documento; sheet: VistaHoja }) {
    this.el = o.el;
    this.app = o.app;
    this.doc = o.doc;
    this.sheet = o.sheet;
    arma(this);
    conDesplazamiento(this);
    conPlegado(this);
    this.showTab('inicio');
    this.doc.on('select', () => this.syncSeleccion());
    // A region's style and lock change without a new selection.
    this.doc.on('update', () => this.syncSeleccion());
    this.doc.on('load', () => this.sync());
    this.sync();
  }

  /** Text with "×10^-9" written with raised digits. */
  static volado = cientificaVolada;

  /** The focus is in a spreadsheet, where Ctrl+K is its own. */
  static focoEnHojaDeCalculo = (): boolean => document.activeElement?.closest('.torv-hc-rejilla') != null;

  showTab(id: string): void {
    const boton = this.tabs.get(id);
    if (!boton) return;
    this._cierraPopover();
    if (this.tab) this._scroll.set(this.tab, this.panelsEl.scrollLeft);
    for (const [otra, b] of this.tabs) {
      const activa = otra === id;
      b.setAttribute('aria-selected', String(activa));
      b.tabIndex = activa ? 0 : -1;
      this.panels.get(otra)?.classList.toggle('is-active', activa);
    }
    this.tab = id;
    // pressed before its groups have come
    if (!this.panels.get(id)?.hasChildNodes()) conModulo('PestanasCinta', (otras) => otras.completa(this));
    prefs.guarda(CLAVE, id);
    this.panelsEl.scrollLeft = this._scroll.get(id) ?? 0;
    boton.scrollIntoView?.({ block: 'nearest', inline: 'nearest' });
    requestAnimationFrame(() => this._pintaFlechas());
  }

  colapsa(on = !this.colapsada): void {
    colapsa(this, on);
  }

  cede(on: boolean): void {
    cede(this, on);
  }

  _abreFlotante(on: boolean): void {
    abreFlotante(this, on);
  }

  _pintaFlechas(): void {
    pintaFlechas(this);
  }

  // --- following the sheet -------------------------------------------------------------------------------------

  sync(): void {
    sincroniza.sync(this);
  }

  syncSeleccion(): void {
    sincroniza.syncSeleccion(this);
  }

  _syncPagina(): void {
    sincroniza.syncPagina(this);
  }

  modoPuntero(): void {
    sincroniza.modoPuntero(this);
  }

  sincronizaPuntero(): void {
    sincroniza.sincronizaPuntero(this);
  }

  // --- controls ------------------------------------------------------------------------------------------------

  _btn(o: OpcionesBoton): HTMLButtonElement {
    return boton(this, o);
  }

  _desplegable(grupo: HTMLElement, o: OpcionesDesplegable): HTMLElement {
    return galerias.desplegable(this, grupo, o);
  }

  _galeria(grupo: HTMLElement, o: OpcionesChips): HTMLElement {
    return galerias.galeria(this, grupo, o);
  }

  _pila(grupo: HTMLElement, ...botones: HTMLElement[]): HTMLElement {
    return galerias.pila(grupo, botones);
  }

  _fichas(items: FichaGaleria[], o?: { cols?: number; cls?: string }): HTMLElement {
    return fichas(this, items, o);
  }

  _popover(ancla: HTMLElement, contenido: Node, o?: OpcionesPopover): HTMLElement {
    return popover(this, ancla, contenido, o);
  }

  _cierraPopover(): void {
    this._pop?.cierra();
  }

  _toggle(control: HTMLElement, on: boolean): void {
    control.classList.toggle('is-on', on);
    if (control.matches('button')) control.setAttribute('aria-pressed', String(on));
  }
}
