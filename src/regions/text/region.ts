import type { Alcance, Cuadro, PeticionColor, RegionTexto } from '../../core/ajenos';
import type { Comando, Direccion, Documento, OpcionMenu, RegionRecord } from '../../core/documento/tipos';
import type { EspecGrafo, Resultado } from '../../core/grafo/tipos';
import { el, focoDentro, lugarEn, oyentes, porFotograma } from '../../kits/dom';
import { Cuadros } from '../../math/textos/cuadros';
import { TORV } from '../../torv';
import { BaseRegion, type OrigenCambio } from '../base';
import { alcanceFormato, cmd, guardaRango, restaura, restauraGuardado } from './alcance';
import { colocaBarra, ocultaBarra } from './barra';
import * as caja from './caja';
import type { Vineta } from './catalogo';
import { escribe, marcaVacio, normaliza, prepara } from './ciclo';
import * as cuadro from './cuadro';
import { cursorAlFinal, cursorDentroDeBloque, offsetCaret, ponCaretEn, sigueElCambio } from './cursor';
import { leeTexto } from './datos';
import * as enlaces from './enlaces';
import { enlazaEditor } from './entrada';
import { publicaHuecos } from './envoltura';
import * as formato from './formato';
import { insertaLatex, pideFormula } from './formulas';
import { barraRegion } from './herramientas';
import { insertaHTML } from './inserta';
import { estaVacio } from './kit/atomos';
import { conPintadas } from './kit/formulas';
import { quitaHeredados } from './kit/heredados';
import { textoPlano } from './kit/plano';
import { LETRA_SYMBOL } from './letra-symbol';
import { limpiaCuerpo } from './limpia';
import { anidaLista, aplicaLista, quitaLista } from './listas';
import { accionesDeMenu } from './menu';
import { avisaMiles } from './miles';
import * as paleta from './paleta';
import * as panel from './panel';
import { avisaCortes, onCopy, pegaDatos } from './pega';
import { abreSelectorListas } from './selector-listas';
import { convierteSymbol } from './symbol';
import * as tablas from './tabla';
import { ajustaTabs } from './tabs';
import { preparaTareas } from './tareas';
import { pintaTintas } from './tinta';
import type { DatosTexto, PartesTexto } from './tipos';
import * as vivos from './vivos';

/** After leaving an empty text: time to come back to it before it goes. */
const PAUSA_BORRAR = 40;

const PAUSA_LETRA = 100;
let siguiendo = false;

/** The lists of the open panel show the font at the caret, a moment after it moved. */
function sigueCursor(): void {
  if (siguiendo) return;
  siguiendo = true;
  let reloj: ReturnType<typeof setTimeout> | undefined;
  document.addEventListener('selectionchange', () => {
    const r = TextRegion._enfocada;
    if (!r?.ui?.panel || reloj !== undefined) return;
    reloj = setTimeout(() => {
      reloj = undefined;
      if (r.cuerpo.contains(document.activeElement)) panel.sincronizaFuente(r);
    }, PAUSA_LETRA);
  });
}

const DE_PANEL = ['panel', 'panelPlegado', 'panelPos', 'panelTam', 'caja'];

/** What writes in a text and takes the focus for a moment. */
const HERRAMIENTAS = '.torv-menu, .torv-tx-toolbar, [role="dialog"], #torv-ribbon, .torv-popover, #torv-side';

/** Formatted text on the paper, written where it stands. */
export class TextRegion extends BaseRegion<DatosTexto> implements RegionTexto {
  static validateData = leeTexto;
  /** The text in which somebody wrote last. */
  static _enfocada: TextRegion | null = null;

  protected override readonly alEscribir = 'Editar texto';
  ui!: PartesTexto;
  cuerpo!: HTMLElement;
  _rango: Range | null = null;
  /** Letters are being composed from several keys: nothing may touch the text. */
  _ime = false;
  /** The last key took away what stood behind the caret. */
  _suprime = false;
  /** What a step of that key began with, and what it left. */
  private readonly suprimido = new Map<string, string>();
  /** What lies on the text makes its words give way. */
  override envuelve = false;
  _ensayo: RegionTexto['_ensayo'] = null;
  _vivos: vivos.Vivos | null = null;
  _celdaSel: HTMLTableCellElement[] = [];
  _anclaCelda: HTMLTableCellElement | null = null;
  _celdaCursor: HTMLTableCellElement | null = null;
  /** The body holds more than the record. */
  private sucio = false;
  /** Cells show new values that the record lacks; they are no step. */
  private porAsentar = false;
  /** The live values that the graph knows of. */
  private firma = '';
  /** The step that put the text on the paper, until something is written in it. */
  private alta: Comando | undefined;

  /** Somebody left its words, and it is still chosen. Holds the last step of that time. */
  private elegidoTras: { paso: Comando | undefined } | null = null;
  /** The text is being moved in the page: it neither loses nor gets the focus. */
  _muda = false;

  constructor(doc: Documento, registro: RegionRecord) {
    super(doc, registro);
    // a height that was only measured is none
    if (!this.data.altoFijo) this.h = null;
    // the frame that a saved box carries for versions that know none
    if (this.cuadro) this.style = Cuadros.sinCompat(this.style);
  }

  override get conBorrador(): boolean {
    return this.sucio || super.conBorrador;
  }

  get html(): string {
    if (this.porAsentar && !this.sucio) this.data.html = this.htmlLimpio();
    return this.data.html;
  }

  get cuadro(): Cuadro | null {
    return this.data.cuadro ?? null;
  }

  // --- life ----------------------------------------------------------------------------------------------------

  override render(): void {
    this.el!.classList.add('torv-text', 'torv-tx');
    this.cuerpo = el('div', {
      class: 'torv-textbody torv-tx-body',
      contenteditable: 'true',
      spellcheck: 'true',
      role: 'textbox',
      aria: { multiline: true, label: 'Texto enriquecido' },
      dataset: { placeholder: 'Escribe aquí · fórmula: $ … $ · título: # · lista: - ' },
    });
    const overlay = el('div', { class: 'torv-tt-overlay torv-no-imprime', 'aria-hidden': 'true' });
    const env = el('div', { class: 'torv-tx-env' }, this.cuerpo, overlay);
    this.ui = { env, overlay };
    this.body!.append(env);
    this.muestra();
    enlazaEditor(this, oyentes());
    caja.aplica(this);
    this.vigilaCrecimiento();
  }

  private muestra(antes: string | null = null): void {
    conPintadas(this.cuerpo, () => escribe(this.cuerpo, this.data.html, antes));
    this.prepara();
  }

  protected override mounted(): void {
    caja.vigila(this);
    panel.colocaPanel(this);
    sigueCursor();
    tablas.sigueCeldas(() => TextRegion._enfocada);
    tablas.vigilaFormulas(this.doc);
  }

  protected override beforeUnmount(): void {
    // What was typed last comes back with the region.
    if (this.sucio || this.porAsentar) this.data.html = this.htmlLimpio();
    this.sucio = false;
    ocultaBarra(this);
    // a pointer does not leave what is taken away under it
    TORV.TablaWord?.alPasar(this);
    panel.sueltaPanel(this);
  }

  // --- the way of an edit --------------------------------------------------------------------------------------

  prepara(): void {
    prepara(this.cuerpo);
    pintaTintas(this);
    this.pintaVivos();
    ajustaTabs(this);
    this.alDia();
    tablas.trasCambio(this);
  }

  normaliza(): void {
    normaliza(this.cuerpo);
  }

  onInput(): void {
    marcaVacio(this.cuerpo);
    this.sucio = true;
    this.escribe({});
    caja.avisaDesborde(this);
    tablas.trasCambio(this);
  }

  htmlLimpio(recorta?: (nota: string) => void): string {
    this._ensayo?.quita();
    tablas.alDia(this);
    this.porAsentar = false;
    const html = estaVacio(this.cuerpo) ? '' : limpiaCuerpo(this.cuerpo, { recorta });
    this._ensayo?.pon();
    return html;
  }

  protected override recoge(): void {
    if (!this.sucio) return;
    this.sucio = false;
    // a word in the making is written down, and nothing else is touched
    if (!this._ime) {
      quitaHeredados(this.cuerpo, true);
      preparaTareas(this.cuerpo);
      pintaTintas(this);
    }
    const notas: string[] = [];
    this.escribe({ html: this.htmlLimpio((nota) => notas.push(nota)) });
    avisaCortes(notas);
  }

  protected override guarda(parche: Partial<DatosTexto>): void {
    if (parche.cuadro && parche.html === undefined) {
      this.commit(parche, 'Título del cuadro');
      return;
    }
    const { history } = this.doc;
    const recienPuesto = this.alta && history.pila.at(-1) === this.alta;
    const { html } = this.data;
    super.guarda(parche);
    if (this._suprime) this.suprimido.set(html, this.data.html);
    if (recienPuesto) history.une('Escribir texto');
    this.alta = undefined;
  }

  /** Ordinary words never touch the graph. */
  override recalcula(): void {
    if (this.firmaDeAhora() !== this.firma) super.recalcula();
  }

  private firmaDeAhora(): string {
    return vivos.exprsVivas(this.cuerpo ?? this.data.html).join('\u0001');
  }

  protected override alCambiar(
    claves: ReadonlySet<string>,
    antes: Readonly<DatosTexto>,
    origen: OrigenCambio,
  ): unknown {
    if (!this.el) return undefined;
    if (claves.has('html') && origen !== 'propio') this.repinta(antes.html);
    caja.alCambiar(this, claves);
    if (claves.has('cuadro')) this.cambioCuadro();
    if (DE_PANEL.some((clave) => claves.has(clave))) panel.colocaPanel(this);
    return claves.has('html') && this.firmaDeAhora() !== this.firma;
  }

  private cambioCuadro(): void {
    this.pintaCuadro();
    cuadro.renumeraCuadros(this.doc);
    cuadro.sincronizaPanelCuadro(this);
  }

  /** Shows a text that came from elsewhere: undoing, above all. */
  private repinta(html: string): void {
    // what was typed since is in the body and not in the record
    const quieto = this.suprimido.get(this.data.html) === html;
    sigueElCambio(this.cuerpo, () => this.muestra(this.sucio ? null : html), quieto);
    this.sucio = false;
  }

  override serialize(): ReturnType<BaseRegion['serialize']> {
    const registro = super.serialize();
    if (this.sucio) registro.html = this.htmlLimpio();
    else if (this.porAsentar) registro.html = this.html;
    registro.altoFijo = registro.h !== null;
    if (registro.cuadro) registro.style = { ...registro.style, ...Cuadros.compat(registro.cuadro) };
    return registro;
  }

  alEntrar(): void {
    if (this._muda) return;
    const { history, regions } = this.doc;
    const ultimo = history.pila.at(-1);
    const nueva = estaVacio(this.cuerpo) && [...regions.keys()].at(-1) === this.id;
    if (nueva && ultimo?.label.startsWith('Insertar')) this.alta = ultimo;
    TextRegion._enfocada = this;
    this.el?.classList.add('is-editing');
    if (!this.selected) this.doc.select([this.id]);
    document.execCommand('defaultParagraphSeparator', false, 'p');
    setTimeout(() => tablas.miraCelda(this));
  }

  onBlur(): void {
    if (this._muda) return;
    this.el?.classList.remove('is-editing');
    tablas.cambiaDeCelda(this, null);
    tablas.ocultaTablaTools(this);
    this.commitNow();
    setTimeout(() => this.trasSalir(), PAUSA_BORRAR);
  }

  vaDonde(x: number, y: number): boolean {
    const { history } = this.doc;
    const reciente = this.alta !== undefined && history.pila.at(-1) === this.alta;
    if (!reciente || this.cuadro || !estaVacio(this.cuerpo) || !this.cuerpo.contains(document.activeElement))
      return false;
    const { label } = this.alta!;
    this.doc.move(this.id, x, y);
    if (history.pila.at(-1) !== this.alta) history.une(label);
    this.alta = history.pila.at(-1);
    return true;
  }

  private trasSalir(): void {
    const foco = document.activeElement;
    if (focoDentro(this.el) || this.ui.panel?.contains(foco) || this._flotantes.some((f) => f.el?.contains(foco)))
      return;
    ocultaBarra(this);
    // Words that stay marked look as if the next key were for them. A finger elsewhere leaves them so; the ribbon needs them.
    const dejado = foco === this.el || !this.selected;
    if (dejado && this.cuerpo.contains(getSelection()?.anchorNode ?? null)) getSelection()!.removeAllRanges();
    // chosen as a whole it stays, also without words, until something else is
    const tras = this.elegidoTras;
    const entero = this.selected && foco === this.el;
    this.elegidoTras = entero ? { paso: this.doc.history.pila.at(-1) } : null;
    if (!entero) this.borraSiVacio(tras);
  }

  protected override onSelect(on: boolean): void {
    if (!on && this.elegidoTras) setTimeout(() => !this.selected && this.trasSalir(), PAUSA_BORRAR);
  }

  /** A text without words goes when it is left, but not while a tool is open that will write in it. */
  private borraSiVacio(tras: TextRegion['elegidoTras']): void {
    if (!this.viva || this._gesto || this.locked || this.cuadro || !estaVacio(this.cuerpo)) return;
    if (this.selected && (TORV.App?.modalOpen() || document.activeElement?.closest(HERRAMIENTAS))) {
      setTimeout(() => this.trasSalir(), 400);
      return;
    }
    const { history } = this.doc;
    const ultimo = history.pila.at(-1);
    if (this.alta && ultimo === this.alta) {
      history.olvida();
      return;
    }
    this.doc.remove(this.id);
    // a step of its own would stand between a formula that was begun instead and what is typed in it
    if (tras && ultimo && ultimo !== tras.paso) history.anexa(history.pila.pop()!);
  }

  // --- the graph -----------------------------------------------------------------------------------------------

  override graphSpec(): EspecGrafo | null {
    const { graph } = this.doc;
    const exprs = vivos.exprsVivas(this.cuerpo ?? this.data.html);
    this.firma = exprs.join('\u0001');
    return vivos.nodoDeVivos(exprs, {
      isFunction: (n) => graph.isFunction(n),
      esVariable: (n) => graph.esVariable(n),
    });
  }

  override onResult(r: Resultado): void {
    this.lastResult = r;
    this._vivos = (r.extra as { vivos?: vivos.Vivos } | undefined)?.vivos ?? null;
    if (this.el) this.pintaVivos();
  }

  pintaVivos(): void {
    vivos.pintaVivos(this);
    avisaMiles(this);
  }

  // --- the caret -----------------------------------------------------------------------------------------------

  guardaRango(): void {
    guardaRango(this);
  }
  restaura(): void {
    restaura(this);
  }
  restauraGuardado(): void {
    restauraGuardado(this);
  }
  alcanceFormato(): Alcance {
    return alcanceFormato(this);
  }
  offsetCaret(): number | null {
    return offsetCaret(this.cuerpo);
  }
  ponCaretEn(n: number | null): void {
    ponCaretEn(this.cuerpo, n);
  }
  cursorDentroDeBloque(): boolean {
    return cursorDentroDeBloque(this.cuerpo);
  }

  override focus(): void {
    this.cuerpo.focus({ preventScroll: true });
    cursorAlFinal(this.cuerpo);
    this.guardaRango();
  }

  /** A click on the text that was already chosen puts the caret there. */
  alClicSinArrastre(x: number, y: number): void {
    // of the lines themselves: a point in the air below them stands for the end of the text in some browsers
    const lineas = document.createRange();
    lineas.selectNodeContents(this.cuerpo);
    const { left, right, top, bottom } = lineas.getBoundingClientRect();
    const dentro = (v: number, a: number, b: number): number => Math.min(b - 2, Math.max(a + 2, v));
    this.cuerpo.focus({ preventScroll: true });
    const lugar = lugarEn(dentro(x, left, right), dentro(y, top, bottom));
    if (lugar && this.cuerpo.contains(lugar.nodo)) getSelection()?.collapse(lugar.nodo, lugar.n);
    else cursorAlFinal(this.cuerpo);
    cursorDentroDeBloque(this.cuerpo, x);
    this.guardaRango();
  }

  /** The first key of a new text. */
  typeKey(tecla: string): void {
    this.focus();
    if ([...tecla].length === 1) this.insertaTexto(tecla);
  }

  // --- content -------------------------------------------------------------------------------------------------

  insertaTexto(texto: string): void {
    this.restaura();
    document.execCommand('insertText', false, texto);
    this.guardaRango();
  }

  insertaHTML(html: string): void {
    this.restaura();
    insertaHTML(this.cuerpo, html);
    this.prepara();
    this.guardaRango();
    this.onInput();
  }

  /** A key of the panels: a sign is typed, anything more is a formula among the words. */
  insert(latex: string): void {
    void insertaLatex(this, latex);
  }

  pegaDatos(html: string, txt: string, pista?: string): void {
    pegaDatos(this, html, txt, pista);
  }
  onCopy(ev: ClipboardEvent, corta: boolean): void {
    onCopy(this, ev, corta);
  }
  /** As it is painted, a formula would arrive letter by letter. */
  enClaro(): string {
    return `${cuadro.tituloEnClaro(this)}\n${textoPlano(this.cuerpo)}`.trim();
  }
  pideFormula(clase?: 'block'): void {
    void pideFormula(this, clase);
  }
  pideValorVivo(ancla?: Element | null): void {
    vivos.pideValorVivo(this, ancla);
  }
  editaVivo(vivo: HTMLElement): void {
    void vivos.editaVivo(this, vivo);
  }
  abreEnlace(a: HTMLAnchorElement): void {
    enlaces.abreEnlace(a);
  }
  pideEnlace(): void {
    void enlaces.pideEnlace(this);
  }

  // --- tables --------------------------------------------------------------------------------------------------

  abreRejillaTabla(ancla?: Element | null): void {
    tablas.abreRejillaTabla(this, ancla);
  }

  /** Totals and roles of cells follow the sheet, without a step. */
  alDia(): void {
    if (this.el && tablas.alDia(this)) this.porAsentar = true;
    if (this.el) avisaMiles(this);
  }

  // --- format --------------------------------------------------------------------------------------------------

  /** A format is a step of its own, and takes back no word that was typed just before. */
  private aparte(hace: () => void): void {
    this.commitNow();
    hace();
  }
  cmd(orden: string, valor?: string): void {
    this.aparte(() => cmd(this, orden, valor));
  }
  aplicaInline(propiedad: string, valor: string): void {
    this.aparte(() => formato.aplicaInline(this, propiedad, valor));
    pintaTintas(this);
  }
  ponLetra(valor: string): void {
    if (valor === LETRA_SYMBOL) this.convierteSymbol();
    else this.aplicaInline('font-family', valor);
  }
  convierteSymbol(): void {
    this.aparte(() => convierteSymbol(this));
  }
  aplicaBloque(propiedad: string, valor: string): void {
    this.aparte(() => formato.aplicaBloque(this, propiedad, valor));
  }
  aplicaEstiloNombre(id: string): void {
    this.aparte(() => formato.aplicaEstiloNombre(this, id));
  }
  ponEtiqueta(tag: string): void {
    this.aparte(() => formato.ponEtiqueta(this, tag));
  }
  limpiaFormato(): void {
    this.aparte(() => formato.limpiaFormato(this));
  }
  menuAlineacion(ancla: Element): void {
    formato.menuAlineacion(this, ancla);
  }
  abreSelectorListas(ancla?: Element): void {
    abreSelectorListas(this, ancla);
  }
  aplicaLista(v: Vineta): void {
    this.aparte(() => void aplicaLista(this, v));
  }
  quitaLista(): void {
    this.aparte(() => quitaLista(this));
  }
  anidaLista(sentido: 1 | -1): void {
    this.aparte(() => anidaLista(this, sentido));
  }
  abrePaleta(clase: 'color' | 'fondo', ancla: HTMLElement): void {
    paleta.abrePaleta(this, clase, ancla);
  }
  _paleta(peticion: PeticionColor): void {
    paleta.abre(this, peticion);
  }
  colocaBarra(): void {
    colocaBarra(this);
  }

  // --- the coloured box ----------------------------------------------------------------------------------------

  protected override onStyle(): void {
    if (this.cuerpo) pintaTintas(this);
    this.pintaCuadro();
  }
  pintaCuadro(): void {
    cuadro.pintaCuadro(this);
  }
  pintaTituloCuadro(): void {
    cuadro.pintaTituloCuadro(this);
  }
  ponNumero(n: number): void {
    cuadro.pintaTituloCuadro(this, n);
  }
  ponCuadro(c: object, etiqueta?: string): void {
    cuadro.ponCuadro(this, c, etiqueta);
  }
  cambiaCuadro(cambio: cuadro.CambioCuadro, etiqueta?: string): void {
    cuadro.cambiaCuadro(this, cambio, etiqueta);
  }
  quitaCuadro(): void {
    cuadro.quitaCuadro(this);
  }

  // --- the box -------------------------------------------------------------------------------------------------

  readonly pideEnvoltura = porFotograma(() => publicaHuecos(this));

  alternaCaja(): void {
    caja.pon(this, this.data.caja === 'pagina' ? 'libre' : 'pagina');
  }
  ponColumnas(cuantas: number | null, hueco?: number | string | null, raya?: boolean | null): void {
    caja.ponColumnas(this, cuantas, hueco, raya);
  }
  togglePanel(abierto?: boolean): void {
    panel.alterna(this, abierto);
  }

  override onGeometry(): void {
    if (this.ui) caja.alMedir(this);
  }
  readonly parteLineas = true;
  resizable(): boolean {
    return true;
  }
  resizeAxes(): 'x' | 'xy' {
    return caja.ejesDe(this);
  }
  minSize(): { w: number; h: number } {
    return { w: 80, h: 28 };
  }
  onResizeStart(d: Direccion): void {
    caja.alEmpezarEstirar(this, d);
  }
  onResizeEnd(): void {
    caja.alAcabarEstirar(this);
  }
  alternaTamanoFijo(): boolean {
    return caja.alternaTamanoFijo(this);
  }

  barraRegion(): HTMLElement {
    return barraRegion(this);
  }
  override contextActions(): OpcionMenu[] {
    return accionesDeMenu(this);
  }

  protected override nombreHablado(): string {
    // biome-ignore lint/performance/useDomNodeTextContent: a heading's last word is not glued to what follows
    const texto = (this.cuerpo?.innerText ?? '').replace(/\s+/g, ' ').trim();
    return texto ? `Texto: ${texto.slice(0, 120)}` : 'Texto';
  }
}
