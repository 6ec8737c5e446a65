import type { CapaInstrumentos, ImagenImportada } from '../../core/ajenos';
import type { Autoguardada, Documento, Hoja, OpcionMenu, Region, RegionRecord } from '../../core/documento/tipos';
import { conModulo, conParte } from '../../core/modulos';
import type { BarraLateral, Cinta } from '../../core/paneles';
import type {
  CampoFormula,
  OpcionesAviso,
  OpcionesDialogo,
  OrigenHoja,
  Punto,
  ServiciosApp,
} from '../../core/servicios';
import { cine, escribeEnCampo } from '../../kits/dom';
import { alcanzable, TORV } from '../../torv';
import type { Sheet } from '../sheet';
import * as avisos from './avisos';
import * as ciclo from './ciclo';
import { duraderoAlGuardar } from './duradero';
import * as estado from './estado';
import { inicia } from './inicio';
import * as inserta from './inserta';
import * as ordenes from './ordenes';
import * as pega from './pega';

/**
 * The application object: it owns the document, the sheet view, the side bar and the ribbon, and gives every module
 * the same services. It keeps the state; what it does stands in the folders beside it.
 */
export class Aplicacion implements ServiciosApp {
  doc!: Documento;
  sheet!: Sheet;
  palettes: BarraLateral | null = null;
  ribbon: Cinta | null = null;
  exporters: ServiciosApp['exporters'] = [];
  _instrumentos: CapaInstrumentos | null = null;

  /** The sheet has changes that no autosave has written, or that are in no file. */
  _dirty = false;
  _sinArchivo = false;
  /** Changes since the sheet was loaded, and sheets loaded since the start. */
  _cambios = 0;
  _cargas = 0;
  _guardando: Promise<boolean> | null = null;
  _fallosAuto = 0;
  _lastSaved: number | null = null;
  _sesion = 'auto_sinsesion';
  _tocada = false;
  _guardadas: Autoguardada[] = [];
  _hojaMasNueva: string | null = null;
  _versionConfirmada = false;
  _lastMF: CampoFormula | null = null;
  _lastMFTime = 0;

  get storage() {
    return TORV.Storage!;
  }

  init(): void {
    inicia(this);
  }

  // --- notices, dialogs, menus ---------------------------------------------------------------------------------

  toast(mensaje: string, opciones?: OpcionesAviso): HTMLElement {
    return avisos.toast(mensaje, opciones);
  }

  modal(opciones: OpcionesDialogo): Promise<unknown> {
    return avisos.modal(opciones);
  }

  _cierraModal(valor: unknown = null, alMenos?: number): Promise<void> {
    return avisos.cierraModal(valor, alMenos);
  }

  confirm(mensaje: string, o?: Parameters<ServiciosApp['confirm']>[1]): Promise<boolean> {
    return avisos.confirm(mensaje, o);
  }

  prompt(o: Parameters<ServiciosApp['prompt']>[0]): Promise<string | null> {
    return avisos.prompt(o);
  }

  menu(opciones: OpcionMenu[], x: number, y: number): HTMLElement {
    return avisos.menu(opciones, x, y);
  }

  closeMenus(): void {
    avisos.closeMenus();
  }

  modalOpen(salvo?: HTMLElement): boolean {
    return avisos.modalOpen(salvo);
  }

  cubre(raiz: HTMLElement): () => void {
    return avisos.cubre(raiz);
  }

  // --- inserting -----------------------------------------------------------------------------------------------

  nuevaRegion(tipo: string, extra?: Partial<RegionRecord>, punto?: Punto): Promise<Region | null> {
    return inserta.nuevaRegion(this, tipo, extra, punto);
  }

  insertRegion(tipo: string, extra?: Partial<RegionRecord>, punto?: Punto): Region | null {
    return inserta.insertRegion(this, tipo, extra, punto);
  }

  createMathAt(x: number, y: number, tecla?: string): Region {
    return inserta.createMathAt(this, x, y, tecla);
  }

  insertLatex(latex: string, opciones?: { typed?: boolean; source?: string }): Region | null {
    return inserta.insertLatex(this, latex, opciones);
  }

  insertFormula(latex: string, nombre?: string): Region {
    return inserta.insertFormula(this, latex, nombre);
  }

  insertUnit(latex: string): void {
    inserta.insertUnit(this, latex);
  }

  activeMathField(): CampoFormula | null {
    return inserta.activeMathField(this);
  }

  mathCommand(comando: string): void {
    inserta.mathCommand(this, comando);
  }

  pickImage(fn: (imagen: ImagenImportada) => void): void {
    inserta.pickImage(this, fn);
  }

  _regionOf(nodo: Element | null): Region | null {
    return inserta.regionOf(this, nodo);
  }

  readonly _campoLlanoActivo = inserta.campoLlanoActivo;
  readonly _escribeEnCampo = escribeEnCampo;

  // --- the sheet's life ----------------------------------------------------------------------------------------

  cambiaHoja(hoja: Hoja, opciones?: OrigenHoja): void {
    ciclo.cambiaHoja(this, hoja, opciones);
  }

  nuevo(): Promise<void> {
    return ciclo.nuevo(this);
  }

  markDirty(): void {
    ciclo.markDirty(this);
  }

  _autosaveTick(aMedias?: boolean): Promise<boolean> {
    return ciclo.autosaveTick(this, aMedias);
  }

  confirmaVersionAntesDeGuardar(): Promise<boolean> {
    return ciclo.confirmaVersion(this);
  }

  _confirmDiscard(pregunta: string, acordado?: boolean): Promise<boolean> {
    return ciclo.confirmDiscard(this, pregunta, acordado);
  }

  setTitle(titulo: string): void {
    this.titula(titulo);
    this._afterLoad();
  }

  /** As `setTitle`, leaving the field alone: somebody is writing in it. */
  titula(titulo: string): void {
    const nuevo = titulo.trim() || 'Hoja de trabajo';
    if (nuevo === this.doc.title) return;
    this.doc.title = nuevo;
    // headers may hold it
    this.sheet.fitPages();
    this.markDirty();
  }

  /** Brings what surrounds the sheet in line with it. */
  _afterLoad(): void {
    const campo = document.getElementById('torv-title');
    if (campo instanceof HTMLInputElement) cine(campo, this.doc.title);
    this._botones();
    this._updateStatus();
  }

  _pintaSucio(): void {
    const marca = document.getElementById('torv-dirty');
    if (marca) marca.hidden = !this._sinArchivo;
  }

  /** Buttons that follow the selection and the history. */
  _botones(): void {
    const pon = (boton: Element | null, activo: boolean): void => {
      if (boton instanceof HTMLButtonElement) boton.disabled = !activo;
    };
    for (const b of document.querySelectorAll('#torv-topbar .torv-needs-sel')) pon(b, this.doc.selection.size > 0);
    pon(document.getElementById('torv-undo'), this.doc.history.pila.length > 0);
    pon(document.getElementById('torv-redo'), this.doc.history.rehacer.length > 0);
  }

  // --- status and theme ----------------------------------------------------------------------------------------

  _updateStatus(): void {
    estado.updateStatus(this);
  }

  _updateSaved(): void {
    estado.updateSaved(this);
  }

  setTheme(tema: 'light' | 'dark', sinGuardar?: boolean): void {
    estado.setTheme(this, tema, sinGuardar);
  }

  toggleTheme(): void {
    estado.toggleTheme(this);
  }

  // --- files ---------------------------------------------------------------------------------------------------

  async guardar(): Promise<boolean> {
    const hecho = await (TORV.Archivo ? TORV.Archivo.guardar() : this.storage.download(this.doc, this._sesion));
    if (hecho) duraderoAlGuardar();
    return hecho;
  }

  async guardarComo(): Promise<boolean> {
    return TORV.Archivo ? TORV.Archivo.guardarComo() : this.guardar();
  }

  abrir(): unknown {
    return TORV.Archivo?.abrir();
  }

  exportar(_boton?: HTMLElement): unknown {
    return TORV.Archivo?.exportar();
  }

  imprimir(): unknown {
    return TORV.Archivo ? TORV.Archivo.imprimir() : window.print();
  }

  _openFile(file: File): Promise<boolean> {
    return TORV.Archivo?.abreFile(file) ?? Promise.resolve(false);
  }

  async recuperar(): Promise<void> {
    await (await import('./bienvenida/recuperar')).recuperar(this);
  }

  async loadDemo(silencioso?: boolean): Promise<void> {
    await (await import('./bienvenida/demo')).loadDemo(this, silencioso);
  }

  // --- commands and clipboard ----------------------------------------------------------------------------------

  command(nombre: string, boton?: HTMLElement): void {
    ordenes.command(this, nombre, boton);
  }

  /** The manual, or a short help while there is none. */
  ayuda(): void {
    if (alcanzable('Manual')) conModulo('Manual', (m) => m.abrir());
    else this.showHelp('sintaxis');
  }

  showHelp(tema: 'sintaxis' | 'atajos' | 'acerca'): void {
    conParte(import('./ordenes/ayuda'), ({ showHelp }) => showHelp(this, tema));
  }

  clipboard(accion: 'copy' | 'cut' | 'paste', ev?: ClipboardEvent): void {
    pega.clipboard(this, accion, ev);
  }

  clipboardTecla(accion: 'copy' | 'cut' | 'paste'): void {
    pega.clipboardTecla(this, accion);
  }

  pegarDelSistema(o?: Parameters<typeof pega.pegarDelSistema>[1]): Promise<void> {
    return pega.pegarDelSistema(this, o);
  }

  pegarTexto(texto: string): boolean {
    return pega.pegarTexto(this, texto);
  }

  readonly _urlPegada = pega.urlPegada;

  _insertaUrl(url: string, punto?: Punto): Region | null {
    return pega.insertaUrl(this, url, punto);
  }

  _pegaComoTexto(html: string, texto: string, pista: string): boolean {
    return pega.pegaComoTexto(this, html, texto, pista);
  }
}
