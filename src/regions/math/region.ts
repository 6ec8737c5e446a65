import type { RespuestaSimbolica } from '../../core/ajenos';
import type { Motivo } from '../../core/comun/errores';
import type { Bloque } from '../../core/documento/contenido';
import { nombreTipo } from '../../core/documento/nombres';
import type { Caja, Comando, OpcionMenu, RegionRecord } from '../../core/documento/tipos';
import { significaAlgo } from '../../core/evaluador/nombres';
import { sinCumplir } from '../../core/grafo/hallados';
import type { EspecGrafo, Resultado } from '../../core/grafo/tipos';
import type { Sentencia } from '../../core/lenguaje/tipos';
import type { Formato } from '../../core/unidades/tipos';
import {
  type Campo,
  type CampoPerezoso,
  irAHueco,
  muestra,
  nombreHablado,
  tuvoAspa,
  tuvoComaAlta,
  tuvoRaizSuelta,
} from '../../kits/campo';
import { mismosDatos } from '../../kits/comun';
import { focoDentro } from '../../kits/dom';
import { cifrasHabladas } from '../../kits/hablada';
import { TORV } from '../../torv';
import { BaseRegion, PAUSA_CALCULO } from '../base';
import { cambiaDeSitio, dejaLejos, ocultaLejos } from '../base/lejos';
import { enSuTurno, mueve, pintaYa, puedeEsperar } from '../base/turno';
import { conResultado } from './a-texto';
import { insertaPlantilla } from './acciones';
import { configuraCampo, creaCampo } from './campo';
import { contenido, muestraValor, sinUnidadPedida } from './contenido';
import { estaEnSistema } from './definiciones/en-sistema';
import { apuntaFallida } from './definiciones/fallidas';
import { apunta, esIgual } from './definiciones/iguales';
import { antes, ecuacion } from './definiciones/sitio';
import { dibujaFormula } from './graficas/dibuja';
import { loHallado } from './hallazgo';
import { conCorchetesQueAgrupan } from './lecturas/datos/corchetes';
import { enPalabras, esTitulo, fraseDe } from './lecturas/escrituras/frase';
import { conSubindices, simbolosDe } from './lecturas/escrituras/reaccion';
import { definicionIlegible, hojaEn, lecturaEn, leeFormula } from './lecturas/lectura';
import type { Tomada } from './lecturas/probable';
import { traeRemedios } from './lecturas/trae-remedios';
import { creaPartes, preguntaPor } from './partes';
import { funcionesEnLetras, unidadesLeidas } from './redondas';
import { adelantaMotor, comoLaFormula, pideSimbolico } from './simbolico';
import type { DatosFormula } from './tipos';
import { pasaAVecina, type Salida } from './vecina';
import { respuestaTras } from './vista';

/** After leaving a blank formula: time to come back to it before it goes. */
const PAUSA_BORRAR = 30;

/** From the last sign to here one still aims at it, in screen pixels. */
const AL_LADO = 28;

const VACIA: Sentencia = { type: 'empty' };

/** The formula that is being written. */
let enUso: MathRegion | null = null;

/** A formula on the paper: a field to write it and the pill with its result. */
export class MathRegion extends BaseRegion<DatosFormula> {
  static readonly configuraCampo = configuraCampo;
  static readonly sinPapel = true;

  protected override readonly alEscribir = 'Editar fórmula';
  editing = false;
  parseError: string | null = null;
  parseMotivo: Motivo | undefined;
  _st: Sentencia | null = null;
  private leida: string | null = null;
  calculada: string | null = null;
  /** What the field shows. */
  private enCampo = '';
  _symbolic: RespuestaSimbolica | null = null;
  /** How a press took the value that it wrote, as long as that stands there. */
  tomada: Tomada | null = null;
  private redondas = '';
  _symbolicPedido: string | null = null;
  /** How many times longer than usual the algebra engine may search for this text. */
  paciencia = 1;
  /** The step that put the formula on the paper, until something is written in it. */
  private alta: Comando | undefined;
  private ultimaTecla = 0;
  /** What is being typed, parted where blanks were. */
  private dichas: readonly string[] = [];
  private campo: CampoPerezoso | null = null;
  private anchoVisto: number | null = null;
  private partes: ReturnType<typeof creaPartes> | null = null;
  pulsadaDetras = false;

  static validateData({ latex, formato, palabras, elegida }: RegionRecord): DatosFormula {
    const deFrase =
      Array.isArray(palabras) && palabras.every((p) => typeof p === 'string') && palabras.join('') === latex;
    return {
      latex: typeof latex === 'string' ? latex : '',
      ...(deFrase && { palabras }),
      ...(typeof elegida === 'string' && elegida === latex && { elegida }),
      ...(typeof formato === 'object' && formato !== null && { formato }),
    };
  }

  /** What stands here, with one name for the arrow: the ribbon and older sheets write it in another way. */
  get latex(): string {
    const { latex } = this.ahora;
    return latex.includes('\\rightarrow') ? latex.replace(/\\rightarrow(?![a-zA-Z])/g, '\\to') : latex;
  }

  /** The sentence, or the title, that somebody typed in place of a formula. */
  get frase(): string | null {
    const { latex, doc, editing, lastResult, parseError } = this;
    // «masa total» is a value where the sheet knows one
    if (lastResult?.value && !parseError) return null;
    return fraseDe(latex, this.ahora.palabras, !!parseError) ?? (!editing && esTitulo(latex, doc.graph) ? latex : null);
  }

  get conComaAlta(): boolean {
    return !!this.campo?.vivo && tuvoComaAlta(this.mf);
  }

  get conAspa(): boolean {
    return !!this.campo?.vivo && tuvoAspa(this.mf);
  }

  get conRaizSuelta(): boolean {
    return !!this.campo?.vivo && tuvoRaizSuelta(this.mf);
  }

  get formato(): Formato | null {
    return this.data.formato ?? null;
  }

  /** The formula field; it is made the first time somebody needs it. */
  get mf(): Campo {
    return this.campo!.mf;
  }

  get pill(): HTMLElement {
    return this.partes!.pill;
  }

  override render(): void {
    traeRemedios(this.doc);
    this.el!.classList.add('torv-math');
    this.enCampo = this.latex;
    this.campo = creaCampo(this);
    this.body!.append(this.campo.el);
    this.partes = creaPartes(this, () => this.rellena());
  }

  /** «escribe aquí el valor», «faltan huecos por llenar» */
  private rellena(): void {
    this.focus({ conservaCursor: true });
    irAHueco(this.mf);
  }

  protected override mounted(): void {
    ocultaLejos(this.el!);
  }

  protected override beforeUnmount(): void {
    if (this.el) dejaLejos(this.el);
    const contaba = [apunta(this.doc, this.id, ''), apuntaFallida(this, false)].includes(true);
    if (!this.doc.cargando && contaba) this.repintaOtras(true);
  }

  // --- reading and calculation ---------------------------------------------------------------------------------

  _parse(): Sentencia | null {
    this.leida = this.latex;
    const { isFunction, esMedida, seDice } = hojaEn(this.doc.graph, this.order());
    const leida = leeFormula(this.latex, isFunction, esMedida, seDice);
    this._st = leida.sentencia;
    this.parseError = leida.error;
    this.parseMotivo = leida.error === null ? undefined : leida.motivo;
    return leida.sentencia;
  }

  /** Draws itself as a plot; false when it is no curve. */
  dibuja(): boolean {
    return dibujaFormula(this);
  }

  statement(): Sentencia | null {
    return this._st;
  }

  override graphSpec(): EspecGrafo {
    // once it says so no more, nobody hears of that when it is left
    if (apunta(this.doc, this.id, this.latex)) this.repintaOtras(!this.editing || !esIgual(this.doc, this.id));
    const relee = (): Sentencia => this._parse() ?? this.ilegible() ?? VACIA;
    return { statement: relee(), formato: this.formato, reanaliza: relee };
  }

  /** What cannot be read keeps its name from being a constant or a unit below it. An older value goes on counting there. */
  private ilegible(): Sentencia | null {
    const s = this.parseError ? definicionIlegible(this.latex, this.parseError) : null;
    const esSuya = s && this.doc.graph.quienesDefinen(s.name).every((id) => id === this.id);
    return esSuya && significaAlgo(s.name) ? s : null;
  }

  /**
   * Who may count with what this one says now, and who offers to change all that say it so. Those above judge no half formula:
   * they hear of it once it is left, and not with every key.
   */
  private repintaOtras(conArriba = !this.editing): void {
    const aqui = this.order();
    for (const r of this.doc.regions.values()) {
      if (r === this || r.lejana || !(r instanceof MathRegion)) continue;
      if (!antes(r.order(), aqui) || (conArriba && (esIgual(this.doc, r.id) || estaEnSistema(r.latex, r))))
        enSuTurno(r);
    }
  }

  override onResult(r: Resultado): void {
    this.lastResult = r;
    this.calculada = this.leida;
    if (r.needsSymbolic && this._symbolic) {
      // What it asks the algebra engine may hang on a value that changed above. The same question is answered at once.
      this._symbolicPedido = null;
      pideSimbolico(this);
    }
    this.cuentaLoHallado();
    if (apuntaFallida(this)) this.repintaOtras();
    this.muestra();
  }

  /**
   * Where somebody writes another formula, or a press changes many, no line is painted with each step. What is said beside a
   * value asks the lines above it, so it waits until all have heard of their results: each is asked once.
   */
  private muestra(): void {
    if ((enUso && enUso !== this) || puedeEsperar()) enSuTurno(this);
    // What the algebra engine is asked for it may know already, and then that counts below at once. A chosen line says its value.
    else if (this.lastResult?.needsSymbolic || this.selected) this._paint();
    else this.doc.graph.trasAvisar(this.pinta);
  }

  private readonly pinta = (): void => this._paint();

  /** What the algebra engine says. Once another text is being written, the answer to the one before is none. */
  onSymbolic(respuesta: unknown): void {
    if (this._symbolicPedido !== this.latex) return;
    const dada = (respuesta as RespuestaSimbolica | null) ?? null;
    const s = dada && !dada.pending && dada.ok ? comoLaFormula(this.latex, dada) : dada;
    this._symbolic = s;
    if (s && !s.pending && s.ok && this.lastResult) this.lastResult.symbolicLatex = respuestaTras(this.latex, s);
    this.cuentaLoHallado();
    if (apuntaFallida(this)) this.repintaOtras();
    this.muestra();
  }

  /** The lines below count with what an equation has found. */
  cuentaLoHallado(): void {
    const { graph } = this.doc;
    // «x = 4·t²» may be false with the older values of both, and still belong to a system
    const espera = this.lastResult?.needsSymbolic || (sinCumplir(this.lastResult) && ecuacion(this._st));
    const nodo = graph.nodes.get(this.id);
    const habia = nodo?.hallazgo;
    if (espera || habia?.enSistema) {
      graph.halla(this.id, loHallado(this));
      // «V₂ =» reads none of the data that were found since, and may say now that its value is older
      const hayOtro = nodo?.hallazgo !== habia;
      // what was chosen among its answers reads nothing, and may be none of them any more: who counts with it says so too
      if (hayOtro || [...this.doc.regions.values()].some((r) => r instanceof MathRegion && r.ahora.elegida))
        this.repintaOtras();
    }
  }

  /** The algebra engine was asked and has not answered yet. */
  get aunCalcula(): boolean {
    const s = this._symbolic;
    return !!this.lastResult?.needsSymbolic && this._symbolicPedido === this.latex && (!s || !!s.pending);
  }

  /** Another text. Who comes back to the one before, by redoing or by taking a letter back, asks again. */
  private olvidaRespuesta(): void {
    this._symbolic = null;
    this._symbolicPedido = null;
    this.paciencia = 1;
  }

  _recalc(): void {
    this.recalcula();
  }

  _paint(): void {
    if (this.lejana) {
      preguntaPor(this);
      return;
    }
    // «g = 9,8 m/s²» above an equation may be new, or gone
    if (this.lastResult?.needsSymbolic) this.doc.graph.halla(this.id, loHallado(this));
    this.partes?.pinta();
    // while somebody writes nothing moves under the hand
    if (this.editing) return;
    this.muestraFormula();
    this.redondea();
  }

  /** The unit asked for stands behind the answer: it is written in the formula only for who edits it. */
  private muestraFormula(): void {
    const latex = !this.editing && this.latex === this.calculada ? sinUnidadPedida(this) : this.latex;
    if (latex === this.enCampo) return;
    this.enCampo = latex;
    this.campo?.pon(latex);
  }

  /** Units typed as plain letters, and the symbols of a reaction. */
  rectas(): string[] {
    return [...unidadesLeidas(this._st, this.lastResult), ...simbolosDe(this.latex)];
  }

  /** They are drawn upright, and so are functions typed as plain letters. */
  private redondea(): void {
    const funciones = funcionesEnLetras(this._st).filter((f) => !this.doc.graph.esVariable(f));
    const palabras = [...this.rectas(), ...funciones];
    // «m» gets its value after the first calculation when the slider above it arrives late
    const clave = palabras.map((p) => (this.doc.graph.esVariable(p) ? `${p}:=` : p)).join(' ');
    if (clave === this.redondas) return;
    this.redondas = clave;
    this.campo?.redondea(new Set(palabras));
  }

  // --- editing -------------------------------------------------------------------------------------------------

  /** The field changed: a result after a short pause, an undo step after a longer one. */
  _onInput(): void {
    if (!this.campo?.vivo || muestra(this.mf, this.enCampo)) return;
    // the field tells of a key long after it; what is pasted or chosen from a list needs no pause
    const pausa = Math.max(0, PAUSA_CALCULO - (performance.now() - this.ultimaTecla));
    this.enCampo = this.mf.value;
    this.dichas = enPalabras(this.enCampo, this.dichas);
    const palabras = fraseDe(this.enCampo, this.dichas, true) === null ? undefined : [...this.dichas];
    this.escribe({ latex: this.enCampo, ...((palabras || this.ahora.palabras) && { palabras }) }, pausa);
    this.olvidaRespuesta();
    this.partes?.pintaHuecos();
  }

  /** The field tells of the last keys a moment after them. */
  protected override recoge(): void {
    if (this.el?.isConnected) this._onInput();
  }

  protected override guarda(parche: Partial<DatosFormula>): void {
    const { history } = this.doc;
    const recienPuesta = this.alta && history.pila.at(-1) === this.alta;
    super.guarda(parche);
    // undone apart, the first text would leave an empty formula that nobody sees
    if (recienPuesta) history.une('Escribir fórmula');
    this.alta = undefined;
  }

  // Called by the field.

  alTeclear(cuando: number): void {
    this.ultimaTecla = cuando;
    this.borrador.aplaza();
    mueve();
  }

  alSeparar(): void {
    this.dichas = [...enPalabras(this.mf.value, this.dichas), ''];
  }

  alEntrar(): void {
    const { history, regions } = this.doc;
    const nueva = this.latex === '' && [...regions.keys()].at(-1) === this.id;
    if (nueva && history.pila.at(-1)?.label === `Insertar ${nombreTipo(this.type)}`) this.alta = history.pila.at(-1);
    this.editing = true;
    this.pulsadaDetras = false;
    adelantaMotor();
    this.dichas = this.ahora.palabras ?? [];
    enUso = this;
    this.muestraFormula();
    this.el?.classList.add('is-editing', 'is-escrita');
    this._paint();
  }

  alSalir(): void {
    this.editing = false;
    if (enUso === this) enUso = null;
    this.el?.classList.remove('is-editing');
    this._commitNow();
    this.compone();
    // they have waited for it to be finished
    if (apuntaFallida(this) || esIgual(this.doc, this.id)) this.repintaOtras();
    this._paint();
    if (this.latex.trim() === '') setTimeout(() => this.borraSiVacia(), PAUSA_BORRAR);
  }

  /**
   * «2H2+O2→2H2O» is set as it is printed, and so are the decimals of [2,5−(1,2+0,8)]·3 where they were read as such; undoing
   * gives back what was typed.
   */
  private compone(): void {
    if (!this.viva) return;
    const reaccion = conSubindices(this.latex);
    if (reaccion) this.commit({ latex: reaccion }, 'Subíndices de la reacción');
    const decimales = this._st && conCorchetesQueAgrupan(this.latex);
    if (decimales && mismosDatos(lecturaEn(this)(decimales), this._st)) this.commit({ latex: decimales }, 'Decimales');
  }

  private borraSiVacia(): void {
    if (!this.viva || this.latex.trim() !== '' || focoDentro(this.el)) return;
    const { history } = this.doc;
    const elegida = this.selected;
    if (this.alta && history.pila.at(-1) === this.alta) history.olvida();
    else this.doc.remove(this.id);
    const sheet = elegida && TORV.App?.sheet;
    if (!sheet) return;
    // who only left it can write there again
    sheet.setCrosshair(this.x, this.y);
    if (document.activeElement === document.body) sheet.enfoca();
  }

  alIntro(): void {
    this._commitNow();
    if (TORV.App?.sheet) TORV.App.sheet.nextLine(this);
    else this.mf.blur();
  }

  alEscape(): void {
    this.mf.blur();
    if (this.viva) this.doc.select([this.id]);
  }

  alPasar(a: Salida | 1 | -1): boolean {
    const formulas = [...this.doc.regions.values()].filter((o) => o instanceof MathRegion);
    return pasaAVecina(this, formulas, a);
  }

  /** One history for the whole sheet: a step back may undo this formula or the one before. */
  alDeshacer(sentido: 'undo' | 'redo'): void {
    this._commitNow();
    this.doc.history[sentido]();
    // where the formula was, the next one can be written
    if (!this.viva) TORV.App?.sheet.setCrosshair(this.x, this.y);
  }

  // --- what the rest of the program asks of it -----------------------------------------------------------------

  override focus({ conservaCursor = false } = {}): void {
    this.doc.muestra(this);
    const desdeFuera = !focoDentro(this.el);
    this.campo?.enfoca();
    if (desdeFuera && !conservaCursor) this.campo?.alFinal();
  }

  /**
   * Beside the last sign one aims at the end of the line, and the value that shows there only under the pointer is none of the
   * things one takes hold of: the next Backspace is meant for that sign, not for the whole formula.
   */
  alClicSinArrastre(x: number, y: number): void {
    const en = document.elementFromPoint(x, y);
    if (this.enBlanco(en)) this.focus();
    else if (en?.closest('.is-pendiente')) this.rellena();
    else this.pulsadaDetras = true;
  }

  protected override onSelect(): void {
    this.pulsadaDetras = false;
  }

  /** Farther from the last sign nobody sees that the line goes on: the next datum is written there. */
  esPapel(x: number, y: number): boolean {
    const fin = this.campo?.el.querySelector(':scope > :not([hidden])')?.getBoundingClientRect().right ?? x;
    return !this.w && x - fin > AL_LADO && this.enBlanco(document.elementFromPoint(x, y));
  }

  private enBlanco(en: Element | null): boolean {
    return en === this.body || !!en?.closest('.is-define.torv-no-imprime');
  }

  /** The first key of a new formula; a longer name, such as Enter, only gives it the focus. */
  typeKey(tecla: string): void {
    this.campo?.enfoca([...tecla].length === 1 ? tecla : '');
  }

  /** Behind the «=» of a question stands only the unit that it asks for. */
  continua(signo: string): boolean {
    if (this.locked || this.latex === '' || this.latex.endsWith('=')) return false;
    this.campo?.alFinal();
    this.typeKey(signo);
    return true;
  }

  insert(latex: string): void {
    this.focus({ conservaCursor: true });
    insertaPlantilla(this, latex);
  }

  setFormato(f: Formato | null, etiqueta = 'Formato del resultado'): void {
    const formato = f ? { ...this.formato, ...f } : undefined;
    if (!mismosDatos(formato, this.data.formato)) this.commit({ formato }, etiqueta);
  }

  protected override nombreHablado(): string {
    pintaYa(this);
    return [nombreHablado('Fórmula', this.latex), cifrasHabladas(this.partes?.dicho() ?? '')]
      .filter(Boolean)
      .join('. ');
  }

  enClaro(): string {
    return conResultado(this, muestraValor(this));
  }

  override contextActions(): OpcionMenu[] {
    return TORV.Remedios?.accionesDeMenu(this) ?? [];
  }

  /** What it covers goes on below it. */
  haceSitio(aire?: number): void {
    this.partes?.haceSitio(aire);
  }

  alDoblar(): void {
    this.haceSitio();
  }

  abreMenu(x: number, y: number): void {
    if (!this.selected) this.doc.select([this.id]);
    // A press on the formula and one beside it open the same menu.
    TORV.App?.menu(TORV.Sheet?.instancia?._menuItems(this) ?? this.contextActions(), x, y);
  }

  override onGeometry(): void {
    if (this.el) cambiaDeSitio(this.el);
    if (this.w !== this.anchoVisto) this.campo?.acomoda();
    this.anchoVisto = this.w;
  }

  protected override onStyle(): void {
    this.campo?.acomoda();
  }

  /** The words beside it take no room from the others. */
  ocupa(): Caja {
    return (!this.lejana && TORV.Remedios?.ocupa(this)) || this.bounds();
  }

  override contenido(): Bloque[] {
    return contenido(this);
  }

  resizable(): boolean {
    return true;
  }

  resizeAxes(): 'x' {
    return 'x';
  }

  minSize(): { w: number; h: number } {
    return { w: 160, h: 30 };
  }

  protected override alCambiar(claves: ReadonlySet<string>, antes: DatosFormula): void {
    if (!claves.has('latex')) return;
    if (this.latex !== antes.latex) this.olvidaRespuesta();
    this.muestraFormula();
  }
}
