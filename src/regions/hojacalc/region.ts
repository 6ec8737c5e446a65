import type { FormatoTexto } from '../../core/documento/contenido';
import type { Documento, OpcionMenu, Region, RegionRecord } from '../../core/documento/tipos';
import type { EspecGrafo } from '../../core/grafo/tipos';
import { motivoDe } from '../../kits/comun';
import { enRatos } from '../../kits/dom';
import { calienta } from '../../math/hojacalc/formulas/calienta';
import { recalcula } from '../../math/hojacalc/formulas/recalcula';
import type { TipoGrafico } from '../../math/hojacalc/grafico/tipos';
import type { Elegido } from '../../math/hojacalc/libro/rangos';
import type { HojaCal } from '../../math/hojacalc/libro/tipos';
import { TORV } from '../../torv';
import { BaseRegion } from '../base';
import { descargaCsv, descargaXlsx, eligeArchivo, leeArchivo } from './archivo';
import { pintaCaja } from './caja';
import { haceCinta, pintaCinta } from './cinta';
import { colocaEditor, conLoEscrito, editaCelda, enCelda, terminaEdicion } from './editor';
import { dialogoEnlace } from './enlaces';
import { evalua, nombreEnFormulas } from './evalua';
import { exportHTML, exportLatex, exportMarkdown, quedaFuera } from './exporta';
import { mideLienzo, pintaFilas } from './filas';
import { alternaCinta } from './formato';
import { insertaGrafico, opcionesGrafico } from './inserta-grafico';
import { acciones } from './menu';
import { autosumaSel, ordenaSel } from './orden';
import { construye, type Mandos, type Pantalla } from './pantalla';
import { tablaDePapel } from './papel';
import { cambiaPestana, pintaPestanas } from './pestanas';
import { asomaPie, pintaPie, siguePie } from './pie';
import { enlazaRejilla } from './puntero';
import { type BloqueCeldas, conCeldas, conHoja, hojaVacia, leePegado, libroVacio } from './puro/celdas';
import type { Tecleada } from './puro/dudas';
import { conFormatos, type Formato } from './puro/formatos';
import { conAnchos } from './puro/geometria';
import { leeDatos } from './registro';
import { alaVista, eligeRangoTxt, muestraSeleccion, pintaSeleccion } from './seleccion';
import { A1, type Aviso, type DatosHojaCalc, type Editor, type EstadoEnlace, type Sel } from './tipos';

const SIN_LIBRO = hojaVacia('');

/** A workbook on the sheet, whose ranges the formulas below it read by name. */
export class HojaCalcRegion extends BaseRegion<DatosHojaCalc> {
  protected override readonly marco = 'lleno';
  static validateData = leeDatos;
  static porReferencia = ['libro'];

  static readonly libroVacio = libroVacio;
  static readonly conHoja = conHoja;
  static readonly conCeldas = conCeldas;
  static readonly leePegado = leePegado;
  static readonly recalcula = recalcula;
  static readonly conAnchos = conAnchos;
  static readonly leeArchivo = leeArchivo;

  sel: Sel = A1;
  otros: Elegido[] = [];
  ui: Pantalla | null = null;
  editor: Editor | null = null;
  estados: ReadonlyMap<string, EstadoEnlace> = new Map();
  private enfria: () => void = () => {};
  private dejaPie: () => void = () => {};

  constructor(doc: Documento, registro: RegionRecord) {
    super(doc, registro);
    this.w ??= 760;
    this.h ??= 420;
  }

  /** The last texts typed with a point or a comma, as the cells keep only what was read. */
  tecleadas: Tecleada[] = [];

  hoja(): HojaCal {
    return this.data.libro?.hojas[this.data.activa] ?? SIN_LIBRO;
  }

  rangos(): Elegido[] {
    return [...this.otros, this.sel];
  }

  /** The whole sheet stands in for its window. */
  muestraPapel(): (() => void) | undefined {
    if (!this.data.libro || !this.body) return undefined;
    const papel = this.doc.layer?.clientWidth ?? Number.POSITIVE_INFINITY;
    const tabla = tablaDePapel(this, Math.max(this.w ?? 0, papel - 2 * this.x));
    this.body.append(tabla);
    return () => tabla.remove();
  }

  nombreDe(): string {
    return this.data.titulo || this.data.archivo || 'Hoja de cálculo';
  }

  // --- calculation ---------------------------------------------------------------------------------------------

  override graphSpec(): EspecGrafo {
    return { writes: this.data.enlaces.map((e) => nombreEnFormulas(e.nombre)), evalFn: () => this.evaluar() };
  }

  evaluar(): ReturnType<typeof evalua>['respuesta'] {
    const { estados, respuesta } = evalua(this.data.libro, this.data.enlaces);
    this.estados = estados;
    if (this.data.enlaces.length > 0) pintaPie(this);
    return respuesta;
  }

  // --- editing -------------------------------------------------------------------------------------------------

  editable(): boolean {
    this.terminaEdicion(true);
    return !this.locked && this.data.libro !== null;
  }

  ponHoja(hoja: HojaCal, etiqueta: string, conValores = true): void {
    const libro = conHoja(this.data.libro!, this.data.activa, hoja);
    this.commit({ libro: conValores ? recalcula(libro) : libro }, etiqueta);
  }

  ponCeldas(
    r0: number,
    c0: number,
    bloque: BloqueCeldas,
    etiqueta: string,
    fmts?: readonly (readonly Formato[])[],
  ): boolean {
    const hoja = conCeldas(this.hoja(), r0, c0, bloque);
    try {
      this.ponHoja(fmts ? conFormatos(hoja, r0, c0, fmts) : hoja, etiqueta);
      return true;
    } catch (error) {
      this.avisa(motivoDe(error), 'warn', 6000);
      return false;
    }
  }

  editaCelda(inicial: string | null, ofrecida?: boolean): void {
    editaCelda(this, inicial, ofrecida);
  }

  terminaEdicion(guarda: boolean): void {
    terminaEdicion(this, guarda);
  }

  declina(): boolean {
    if (!this.editor?.ofrecida) return false;
    this.terminaEdicion(false);
    this.ui?.rejilla.focus({ preventScroll: true });
    return true;
  }

  enTexto(campo: Element, latex: string): ReturnType<typeof enCelda> {
    return campo === this.editor?.campo || campo === this.ui?.rejilla ? enCelda(campo, latex) : null;
  }

  insertaGrafico(tipo?: TipoGrafico): Region | null {
    return insertaGrafico(this, tipo);
  }

  protected override alCambiar(claves: ReadonlySet<string>): boolean {
    const { data } = this;
    data.activa = Math.max(0, Math.min((data.libro?.hojas.length ?? 1) - 1, data.activa));
    if (['libro', 'activa', 'archivo', 'titulo'].some((k) => claves.has(k))) {
      this.terminaEdicion(false);
      this.pinta();
    } else if (claves.has('enlaces')) {
      this.pintaFilas(true);
      pintaPie(this);
    }
    if (claves.has('cinta')) this.pintaCinta();
    if (claves.has('archivo')) this.calienta();
    return claves.has('libro') || claves.has('enlaces');
  }

  /** The sheet is being saved with what stands in the open cell: Escape goes back to that, and no further. */
  protected override recoge(): void {
    const { editor } = this;
    if (editor && !editor.ofrecida) editor.guardado = editor.campo.value;
  }

  /** What stands in an open cell is saved with the rest. */
  override serialize(): RegionRecord {
    const registro = super.serialize();
    return { ...registro, libro: conLoEscrito(this, this.data).libro };
  }

  // --- screen --------------------------------------------------------------------------------------------------

  override render(): void {
    const mandos: Mandos = {
      grafico: (ancla) => this.menuGrafico(ancla),
      cinta: () => this.data.libro && alternaCinta(this),
      ordena: (asc) => void ordenaSel(this, asc),
      autosuma: () => void autosumaSel(this),
      enlaza: () => void dialogoEnlace(this).then(() => this.focus()),
      abre: () => eligeArchivo(this),
      enBlanco: () => this.enBlanco(),
      xlsx: () => void descargaXlsx(this),
      csv: () => descargaCsv(this),
    };
    this.ui = construye(this, mandos, haceCinta(this));
    // Who presses a button goes on writing in the cells; with keys one stays at the button.
    this.body!.addEventListener('click', ({ target, detail }) => {
      const boton = (target as Element).closest('button');
      if (!boton || detail === 0 || !this.data.libro) return;
      const foco = document.activeElement;
      // tabs are made anew while they are pressed
      if (foco === boton || foco === document.body) this.ui?.rejilla.focus({ preventScroll: true });
    });
    this.ui.elige.addEventListener('keydown', (ev) => this.estrena(ev));
    enlazaRejilla(this);
    this.pinta();
  }

  protected override mounted(): void {
    mideLienzo(this);
    this.pintaFilas(true);
    this.calienta();
    this.dejaPie = siguePie(this);
  }

  override onGeometry(): void {
    asomaPie(this);
  }

  protected override onSelect(): void {
    asomaPie(this);
  }

  protected override beforeUnmount(): void {
    this.dejaPie();
    this.terminaEdicion(true);
    this.enfria();
  }

  /** A workbook that has just come is made ready for its first edit. */
  private calienta(): void {
    this.enfria();
    if (this.data.libro) this.enfria = enRatos(calienta(this.data.libro));
  }

  private menuGrafico(ancla: HTMLElement): void {
    if (!this.data.libro) return;
    const caja = ancla.getBoundingClientRect();
    TORV.App?.menu(opcionesGrafico(this), caja.left, caja.bottom + 4);
  }

  /** Who types before choosing between a file and an empty sheet wants to write in cells. */
  private estrena(ev: KeyboardEvent): void {
    if ([...ev.key].length !== 1 || ev.key === ' ' || ev.ctrlKey || ev.metaKey || ev.altKey || this.locked) return;
    ev.preventDefault();
    ev.stopPropagation();
    this.enBlanco();
    this.editaCelda(ev.key);
  }

  private enBlanco(): void {
    if (this.locked) return;
    this.sel = A1;
    this.commit({ libro: libroVacio(), activa: 0, archivo: '' }, 'Hoja de cálculo en blanco');
    this.ui?.rejilla.focus({ preventScroll: true });
  }

  pinta(): void {
    const { ui, data } = this;
    if (!ui) return;
    const hay = data.libro !== null;
    ui.nombre.textContent = this.nombreDe();
    this.el!.classList.toggle('sin-libro', !hay);
    ui.elige.hidden = hay;
    ui.rejilla.hidden = !hay;
    ui.fila.hidden = !hay;
    this.pintaCinta();
    pintaPestanas(this);
    mideLienzo(this);
    this.pintaFilas(true);
    this.pintaCaja();
    if (!hay) ui.info.textContent = '';
    pintaPie(this);
  }

  pintaFilas(forzar = false): void {
    if (!pintaFilas(this, forzar)) return;
    this.pintaSeleccion();
    colocaEditor(this);
  }

  pintaSeleccion(): void {
    pintaSeleccion(this);
  }

  pintaCaja(): void {
    pintaCaja(this);
  }

  pintaCinta(): void {
    pintaCinta(this);
  }

  elige(sel: Sel, otros: Elegido[] = []): void {
    this.sel = sel;
    this.otros = otros;
    mideLienzo(this);
    alaVista(this, sel.ar, sel.ac);
    muestraSeleccion(this);
  }

  eligeRangoTxt(texto: string): boolean {
    return eligeRangoTxt(this, texto);
  }

  cambiaPestana(i: number): void {
    cambiaPestana(this, i);
  }

  override focus(): void {
    const { ui, editor } = this;
    const sitio = editor?.campo ?? (this.data.libro ? ui?.rejilla : ui?.elige.querySelector('button'));
    sitio?.focus({ preventScroll: true });
  }

  avisa: Aviso = (texto, tipo = 'info', ms = 4000) => void TORV.App?.toast(texto, { tipo, ms });

  // --- what the sheet asks of it -------------------------------------------------------------------------------

  override contextActions(): OpcionMenu[] {
    return acciones(this);
  }

  quedaFuera(formato: FormatoTexto): string[] {
    return quedaFuera(this, formato);
  }

  exportHTML(o?: { taller?: boolean }): string {
    return exportHTML(this, o);
  }

  exportLatex(): string {
    return exportLatex(this);
  }

  exportMarkdown(): string {
    return exportMarkdown(this);
  }

  resizable(): boolean {
    return true;
  }

  minSize(): { w: number; h: number } {
    return { w: 300, h: 220 };
  }
}
