import type { Bloque } from '../../core/documento/contenido';
import type { Documento, OpcionMenu, RegionRecord } from '../../core/documento/tipos';
import type { Ambito, Contexto } from '../../core/evaluador/contexto';
import type { EspecGrafo, Respuesta, Resultado } from '../../core/grafo/tipos';
import { mismosDatos, motivoDe } from '../../kits/comun';
import type { Escena3D as EscenaPropia } from '../../kits/escena3d/tipos';
import { type OrigenCambio, textoDeTecla } from '../base';
import { enSuTurno, puedeEsperar } from '../base/turno';
import { comienzo } from './anim';
import { Aspecto } from './aspecto';
import { Edicion } from './campos/edicion';
import { ConCampos } from './con-campos';
import { contenido } from './contenido';
import { centraPestana, hazCabeza, hazCuerpo, marcaPestana } from './cuerpo';
import { alinea, pintaGrafica } from './grafica';
import { abreGrande, cierraGrande } from './grande/ventana';
import { Lector } from './lee/lector';
import { sinDuda } from './numeros';
import { datosEnPapel } from './papel';
import { Obra } from './pinta/obra';
import { aplicaEstilos } from './plano/aplica';
import { GuardaDibujo } from './plano/guarda';
import { Mano } from './plano/mano';
import { muestraDibujo, pintaPlano, preparaPlano } from './plano/pinta';
import { encuadra, type Tomada } from './plano/sigue';
import { plegaVista } from './plano/ventana';
import { separaListas } from './separa';
import type {
  AnimLab,
  CajasSalida,
  ClaveLab,
  DibujoPestana,
  GraficaLab,
  MetaLab,
  ObjetoPlano,
  PestanaDe,
  PestanaLab,
  Plano,
  ResultadoLab,
  UiLab,
  Ventana,
  VentanaGrande,
} from './tipos';

/** What a laboratory keeps. `campos` are texts, whatever their fields look like. */
export interface DatosLab {
  pestana: string;
  campos: Record<string, string>;
  /** What the user did to the drawing of each tab. */
  plano?: { porPestana: Record<string, DibujoPestana> };
}

const ANCHO = 540;

/**
 * A laboratory: a description (`META`) and a calculation (`calcula`). Everything else is here: the card with its tabs and
 * fields, saving and undo, reading the sheet, painting the result and the drawing. `D` names what the record of a
 * laboratory holds beside the usual keys, `M` is the type of its description: with it the compiler knows its tabs and fields.
 */
export abstract class LabRegion<D extends DatosLab = DatosLab, M extends MetaLab = MetaLab> extends ConCampos<D, M> {
  protected override readonly marco = 'tarjeta';
  /** On a phone the drawing stays above it. */
  readonly barraAlPie = true;
  ui: UiLab | null = null;
  plano: Plano | null = null;
  planoGrafica: Plano | null = null;
  _grande: VentanaGrande | null = null;
  /** The last result. */
  _res: ResultadoLab | null = null;
  /** Off the sheet: whatever arrives now does nothing. */
  _muerto = false;
  /** A point is being dragged, or was a moment ago. */
  _arrastrando = false;
  /** The window that the plane took last in this tab. */
  tomada: Tomada | null = null;
  _graficaLibre = false;
  /** Counts the calculations: whoever works for one can tell that another has begun. */
  corrida = 0;
  readonly dibujo = new GuardaDibujo(this);
  readonly edicion = new Edicion(this);
  readonly mano = new Mano(this);
  protected readonly lector = new Lector(this);
  private readonly obra = new Obra(this);
  readonly aspecto = new Aspecto(this);
  /** The last calculation knew how much room the drawing has. */
  private conSitio = false;
  private partes: { tabs: HTMLElement; cuerpo: HTMLElement } | null = null;

  constructor(doc: Documento, registro: RegionRecord) {
    super(doc, registro);
    this.w ||= this.meta.w ?? ANCHO;
    this.h ||= this.meta.h ?? null;
  }

  // --- what a laboratory writes --------------------------------------------------------------------------------

  /** The result of what the fields hold. What it throws is shown as the error. */
  abstract calcula(p: PestanaDe<M>, lab: this): ResultadoLab;
  /** A point of the drawing was moved; writes fields with `pon`. `y` is missing for points that run along a curve. */
  alArrastrar?(id: string, k: number, x: number, y: number | undefined, lab: this): void;
  /** A press on the plane, and on one of its points; answers the name of the undo step, or null. */
  alTocar?(x: number, y: number, objeto: ObjetoPlano | null, lab: this): string | null | undefined;
  alTocarPunto?(id: string, k: number, lab: this): string | null | undefined;

  /** A button among the fields was pressed that has no `alPulsar` of its own; answers the name of the undo step. */
  alPulsarBoton?(k: string, valor: string): string | null | undefined;

  /** The value of a field changed, inside the same undo step. */
  alCambiarCampo(k: ClaveLab<M>, antes: string): void {
    this.pestanaActual()
      .campos.find((c) => c.k === k)
      ?.alCambiar?.(this, antes);
  }

  // --- fields --------------------------------------------------------------------------------------------------

  /** What `pon` wrote last into each field: nobody asks the laboratory what it meant by a number. */
  readonly puestos = new Map<string, string>();

  /** Writes a field, and shows it. For hooks: what comes after is done for them. */
  pon(k: ClaveLab<M>, v: string | number): void {
    const escrito = sinDuda(String(v));
    this.puestos.set(k, escrito);
    this.campos[k] = escrito;
    this.edicion.muestra(k);
  }

  /** Brings the fields that follow others up to date. */
  sincronizaCampos(): void {
    this.edicion.sincroniza();
  }

  /** An edit: shown in every form, calculated after a pause, and an undo step when `confirma` says so. */
  cambia(k: ClaveLab<M>, v: string | number, confirma = false): void {
    this.edicion.cambia(k, String(v), confirma);
  }

  /** Records the fields as one undo step, if they hold anything new. */
  confirmar(etiqueta: string): void {
    this.borrador.para();
    if (mismosDatos(this.campos, this.data.campos)) this.recalcula();
    else this.edicion.guarda(etiqueta);
  }

  protected override guarda(): void {
    this.edicion.guarda();
  }

  override get escribiendo(): boolean {
    return super.escribiendo || this.dibujo.abierta;
  }

  override _commitNow(): void {
    super._commitNow();
    for (const plano of [this.plano, this._grande?.plano]) plano?.settle();
    this.dibujo.vuelca();
  }

  cambiaPestana(id: string): void {
    if (id === this.pestana) return;
    this.cerrarGrande();
    this._commitNow();
    this.commit({ pestana: id } as Partial<D>, 'Pestaña del laboratorio');
  }

  // --- the record ----------------------------------------------------------------------------------------------

  /** On the sheet, and not on its way out. */
  get enHoja(): boolean {
    return !this._muerto && this.viva;
  }

  protected override alCambiar(claves: ReadonlySet<string>, _antes: Readonly<D>, origen: OrigenCambio): boolean {
    if (claves.has('campos')) this.campos = { ...this.data.campos };
    if (claves.has('pestana') && this.data.pestana !== this.pestana) this.tomaPestana(this.data.pestana);
    else if (claves.has('campos')) this.edicion.muestraTodos(origen === 'propio');
    if (claves.has('plano') && origen !== 'propio') muestraDibujo(this);
    return claves.has('pestana') || claves.has('campos');
  }

  private tomaPestana(id: string): void {
    this.cerrarGrande();
    this.pestana = id;
    this._res = null;
    this.obra.caduca();
    if (this.ui) this.construyeCuerpo();
  }

  // --- the sheet -----------------------------------------------------------------------------------------------

  override graphSpec(deNuevo = false): EspecGrafo {
    return {
      ...this.lector.lecturas(deNuevo),
      evalFn: (ambito, ctx) => this._corre(ambito, ctx),
      relee: () => this.graphSpec(true),
    };
  }

  /** Runs the calculation for the graph. */
  _corre(ambito: Ambito, ctx: Contexto): Respuesta {
    this.corrida++;
    this.lector.situa(ambito, ctx);
    if (this.meta.segunSitio) {
      preparaPlano(this);
      this.conSitio = this.tieneSitio;
    }
    let res: ResultadoLab;
    try {
      res = separaListas(this.aspecto.con(() => this.calcula(this.pestanaActual(), this)) ?? {});
    } catch (error) {
      this.lector.acaba(error);
      res = { error: motivoDe(error) };
    }
    const aviso = [res.aviso, ...this.lector.dudas(res.error)].filter(Boolean).join(' ');
    const remedio = this.lector.remedio();
    if (aviso) res = { ...res, aviso, ...(remedio && { remedio }) };
    return { extra: res, error: res.error || null, kind: 'lab' };
  }

  override onResult(r: Resultado): void {
    this.lastResult = r;
    this._res = (r.extra as ResultadoLab | undefined) ?? (r.error ? { error: r.error } : {});
    if (!this.ui) return;
    // a sheet full of laboratories shows them one after another
    if (puedeEsperar() || !this.obra.empezada) enSuTurno(this);
    else this.pinta(this._res);
  }

  /** Called when it is the region's turn. */
  _paint(): void {
    if (!this.enHoja || !this.ui) return;
    if (this.aspecto.tomaCambio()) {
      this.obra.caduca();
      this.recalcula();
    } else if (this._res) this.pinta(this._res);
  }

  // --- the card ------------------------------------------------------------------------------------------------

  override mount(capa: HTMLElement, delante?: Element | null): void {
    const vuelve = this._muerto && this.el !== null;
    this._muerto = false;
    if (vuelve) {
      this.body!.replaceChildren();
      this.render();
    }
    super.mount(capa, delante);
    if (this.partes) requestAnimationFrame(() => this.partes && centraPestana(this.partes.tabs));
  }

  override render(): void {
    const { cab, tabs } = hazCabeza(this);
    const cuerpo = this.body!.ownerDocument.createElement('div');
    cuerpo.className = 'torv-lab-cuerpo';
    cuerpo.role = 'tabpanel';
    this.el!.classList.add('torv-lab', `torv-lab-${this.meta.id}`);
    this.body!.append(cab, tabs, cuerpo);
    this.partes = { tabs, cuerpo };
    this.aspecto.vigila();
    this.construyeCuerpo();
    this.vigilaCrecimiento();
  }

  protected override onStyle(): void {
    this.aspecto.olvida();
    if (this.obra.empezada && this.ui) this.recalcula();
  }

  /** Builds the body of the current tab. */
  construyeCuerpo(): void {
    if (!this.partes) return;
    this.cerrarGrande();
    this.obra.suelta();
    this.mano.acaba();
    this.tomada = null;
    const { tabs, cuerpo } = this.partes;
    const foco = document.activeElement;
    this.ui = hazCuerpo(this, tabs, cuerpo);
    marcaPestana(tabs, this.pestana, tabs.contains(foco) || !foco?.isConnected);
    this.sincronizaCampos();
    if (this._res) this.pinta(this._res);
  }

  protected override beforeUnmount(): void {
    this._muerto = true;
    this.obra.caduca();
    this.aspecto.termina();
    this.dibujo.olvida();
    this.mano.acaba();
    this.cerrarGrande();
    this.obra.suelta();
    this.ui = null;
    this.partes = null;
  }

  override focus(): void {
    const primera = this.pestanaActual().campos.find((c) => this.ui?.celdas[c.k]?.f.hidden === false);
    // on a touch screen a keyboard would rise over the drawing
    if (!primera || matchMedia('(hover: none)').matches) {
      super.focus();
      return;
    }
    const editor = this.ui?.inputs[primera.k];
    // a list has no box of its own, but those of its entries
    const caja =
      editor instanceof HTMLElement
        ? editor
        : this.ui?.celdas[primera.k]?.f.querySelector<HTMLElement>('input, textarea, select, button');
    caja?.focus({ preventScroll: true });
  }

  enTexto(campo: Element, latex: string): ReturnType<typeof textoDeTecla> {
    const escrito = textoDeTecla(latex);
    // in a list a comma would part two values
    const esNumero = Object.values(this.ui?.celdas ?? {}).some(({ c, inp }) => !c.tipo && inp === campo);
    return escrito && esNumero ? { ...escrito, texto: sinDuda(escrito.texto) } : escrito;
  }

  override onGeometry(): void {
    this.el?.classList.toggle('es-de-alto-fijo', this.h !== null);
  }

  resizable(): boolean {
    return true;
  }

  get conLoDeAntes(): boolean {
    return this.obra.deAntes;
  }

  get aunCalcula(): boolean {
    return this.obra.aunCalcula;
  }

  muestraPapel(): (() => void) | undefined {
    return datosEnPapel(this);
  }

  override contenido(o?: { taller?: boolean }): Bloque[] {
    return contenido(this, o);
  }

  override contextActions(): OpcionMenu[] {
    const delPlano: OpcionMenu[] = [
      { icon: 'fa-solid fa-crosshairs', label: 'Encuadrar el dibujo', run: () => this.encuadraTarjeta() },
      { icon: 'fa-solid fa-expand', label: 'Ampliar el plano', run: () => this.ampliar() },
    ];
    return [
      ...(this.plano ? delPlano : []),
      { icon: 'fa-solid fa-broom', label: 'Vaciar los campos', run: () => this.edicion.vacia() },
    ];
  }

  // --- painting ------------------------------------------------------------------------------------------------

  /** The instant that is shown of what moves, in model seconds. Whoever runs a clock answers it. */
  instanteDe(anim: AnimLab): number {
    return comienzo(anim);
  }

  /** Shows a result in the card, and in the big window when it is open. */
  pinta(res: ResultadoLab | null): void {
    this.obra.pinta(res ?? {});
    if (this.meta.segunSitio && !this.conSitio && this.tieneSitio) this.recalcula();
  }

  private get tieneSitio(): boolean {
    return Boolean(this.planoVisto?.el.clientWidth);
  }

  /** The scene of a result's `espacio`, once it is there. */
  get espacio(): EscenaPropia | null {
    return this.obra.espacio?.escena ?? null;
  }

  /** Writes a result into a set of boxes. */
  _pintaSalida(ui: CajasSalida, res: ResultadoLab): void {
    this.obra.escriba.enCajas(ui, res);
  }

  pintaPlano(res: ResultadoLab, p: PestanaLab): void {
    pintaPlano(this, res, p);
  }

  pintaGrafica(g?: GraficaLab | ResultadoLab): void {
    pintaGrafica(this, g as GraficaLab | undefined);
  }

  _alineaGrafica(v?: Ventana, reglas?: boolean): void {
    alinea(this, v, reglas);
  }

  /** The plane that is looked at: the large window's, or the card's. */
  get planoVisto(): Plano | null {
    return this._grande?.plano ?? this.plano;
  }

  /** Puts the user's styles back on a plane. To call after its objects were replaced. */
  aplicaEstilos(plano: Plano | null = this.plano): void {
    aplicaEstilos(this, plano);
  }

  plegaVista(plano: Plano | null): void {
    plegaVista(plano);
  }

  /** Shows everything drawn, and gives the view back to the laboratory. */
  encuadraTarjeta(): void {
    if (!this.plano) return;
    this.tomada = encuadra(this.plano, this._res ?? {}, this.tomada);
    this.dibujo.anota({ vista: this.plano.getView(), tocada: false }, 'Encuadrar el dibujo', this.pestana);
  }

  ampliar(): void {
    if (!this.ui || this._grande || this.pestanaActual().dibujo !== 'plano') return;
    abreGrande(this);
    if (this.meta.segunSitio) this.recalcula();
  }

  cerrarGrande(): void {
    if (!this._grande) return;
    cierraGrande(this, this._grande);
    if (!this.meta.segunSitio) return;
    // it may close because the card goes, or shows another tab
    queueMicrotask(() => this.enHoja && this.ui && !this._grande && this.recalcula());
  }

  // --- the drawing answers ---------------------------------------------------------------------------------------

  _toca(x: number, y: number, objeto: ObjetoPlano | null): boolean {
    return this.mano.toca(x, y, objeto);
  }

  _tocaPunto(id: string, k: number): boolean {
    return this.mano.tocaPunto(id, k);
  }
}
