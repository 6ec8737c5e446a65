import type { Documento, OpcionMenu, RegionRecord } from '../../core/documento/tipos';
import type { Ambito, Contexto } from '../../core/evaluador/contexto';
import type { FuncionReal } from '../../core/evaluador/real';
import type { Valor } from '../../core/evaluador/valores';
import type { EspecGrafo, Respuesta, Resultado } from '../../core/grafo/tipos';
import { motivoDe } from '../../kits/comun';
import { vigilaAspecto } from '../../kits/dom';
import { partirLista } from '../../math/lectura-llana';
import { BaseRegion, textoDeTecla } from '../base';
import { enSuTurno, puedeEsperar } from '../base/turno';
import { muestra } from './campos/campo';
import { rotulo, visible } from './campos/segun';
import { sincroniza } from './campos/sincroniza';
import { COLORES_VEC, Colores, conColores, tok } from './colores';
import { hazCabeza, hazCuerpo, marcaPestana } from './cuerpo';
import { Escena3D } from './escena3d/escena';
import { alinea, pintaGrafica } from './grafica';
import { abreGrande, cierraGrande, pintaGrande } from './grande/ventana';
import * as leer from './lee/campos';
import { LectorNombres } from './lee/lecturas';
import { aNumero, dentroDelTope } from './lee/numero';
import { cif, cifCampo, cifTex } from './numeros';
import { pintaSalida } from './pinta/salida';
import { sostiene } from './pinta/sosten';
import { aplicaDibujo, aplicaEstilos, reponOpciones } from './plano/aplica';
import { GuardaDibujo } from './plano/guarda';
import { pintaPlano, vistaPropia } from './plano/pinta';
import { encuadra, plegaVista } from './plano/ventana';
import { cortaPolos } from './polos';
import { catalogo, registra } from './registro';
import { defectos, sanea } from './sanea';
import { separaListas } from './separa';
import type {
  CajasSalida,
  Celdas,
  DibujoPestana,
  Editores,
  GraficaLab,
  MetaLab,
  ObjetoPlano,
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
/** Until the result of what is being typed, in ms. */
const PAUSA = 320;
const PAUSA_TEMA = 60;
/** Between two writings of the results while a hand moves something. */
const PASO_SALIDA = 50;
/** The last result of a drag is painted after the release, and must not make the plane jump either. */
const TRAS_ARRASTRE = 400;

/**
 * A laboratory: a description (`META`) and a calculation (`calcula`). Everything else is here: the card with its tabs and
 * fields, saving and undo, reading the sheet, painting the result and the drawing.
 */
export abstract class LabRegion extends BaseRegion<DatosLab> {
  /** Read anew each time; `meta` of a region is the one it was built with. */
  declare static readonly META: MetaLab;

  static validateData(r: RegionRecord, _avisa?: (texto: string) => void): DatosLab {
    // biome-ignore lint/complexity/noThisInStatic: the reader of each laboratory knows its own fields
    return sanea(r, this.META);
  }

  static readonly registra = registra;
  static readonly cif = cif;
  static readonly cifTex = cifTex;
  static readonly cifCampo = cifCampo;
  static readonly tok = tok;
  static readonly cortaPolos = cortaPolos;
  static readonly aNumero = aNumero;
  static readonly partirLista = partirLista;
  static readonly dentroDelTope = dentroDelTope;
  static readonly COLORES_VEC = COLORES_VEC;
  /** What the ribbon and the search know of each laboratory. */
  static get CATALOGO(): ReturnType<typeof catalogo> {
    return catalogo();
  }

  readonly meta: MetaLab;
  pestana: string;
  /** The fields as they stand now, ahead of the record while something is typed. */
  campos: Record<string, string>;
  ui: UiLab | null = null;
  plano: Plano | null = null;
  planoGrafica: Plano | null = null;
  _grande: VentanaGrande | null = null;
  /** The last result. */
  _res: ResultadoLab | null = null;
  /** Off the sheet: whatever arrives now does nothing. */
  _muerto = false;
  /** A patch of the document is being shown: nothing may be stored. */
  _enPatch = false;
  /** A point is being dragged, or was a moment ago. */
  _arrastrando = false;
  /** The plane has taken a result's window in this tab. */
  _vistaPuesta = false;
  /** The user chose the window. */
  _vistaTocada: boolean;
  _claveVista: string | null = null;
  _graficaLibre = false;
  /** Counts the calculations: whoever works for one can tell that another has begun. */
  corrida = 0;
  readonly dibujo = new GuardaDibujo(this);

  /** Moves with each painting, so that a late part knows whether its result is still there. */
  private vez = 0;
  private marco: { tabs: HTMLElement; cuerpo: HTMLElement } | null = null;
  /** What the step of the fields will be called. */
  private etiqueta = '';
  private enMano = false;
  private propio = false;
  private temaPendiente = false;
  private escena: Escena3D | null = null;
  private sitio: leer.Sitio | null = null;
  private relojArrastre: ReturnType<typeof setTimeout> | undefined;
  private relojTema: ReturnType<typeof setTimeout> | undefined;
  private sueltaAspecto: (() => void) | undefined;
  private escrita = 0;
  /** Where the drawing stood when the hand moved last, in pixels of the screen. */
  private alturaPlano: number | undefined;
  private relojSalida: ReturnType<typeof setTimeout> | undefined;
  private readonly nombres = new LectorNombres();
  private readonly colores = new Colores(() => this.el);

  constructor(doc: Documento, registro: RegionRecord) {
    super(doc, registro);
    this.meta = (new.target as unknown as { META: MetaLab }).META;
    this.w ||= this.meta.w ?? ANCHO;
    this.h ||= this.meta.h ?? null;
    this.pestana = this.data.pestana;
    this.campos = { ...this.data.campos };
    this._vistaTocada = Boolean(this.dibujo.de(this.pestana).tocada);
  }

  // --- what a laboratory writes --------------------------------------------------------------------------------

  /** The result of what the fields hold. What it throws is shown as the error. */
  abstract calcula(p: PestanaLab, lab: this): ResultadoLab;
  /** A point of the drawing was moved; writes fields with `pon`. `y` is missing for points that run along a curve. */
  alArrastrar?(id: string, k: number, x: number, y: number | undefined, lab: this): void;
  /** A press on the plane, and on one of its points; answers the name of the undo step, or null. */
  alTocar?(x: number, y: number, objeto: ObjetoPlano | null, lab: this): string | null | undefined;
  alTocarPunto?(id: string, k: number, lab: this): string | null | undefined;

  /** The value of a field changed, inside the same undo step. */
  alCambiarCampo(k: string, antes: string): void {
    this.pestanaActual()
      .campos.find((c) => c.k === k)
      ?.alCambiar?.(this, antes);
  }

  // --- fields --------------------------------------------------------------------------------------------------

  pestanaActual(): PestanaLab {
    return this.meta.pestanas.find((p) => p.id === this.pestana) ?? this.meta.pestanas[0]!;
  }

  /** The text of a field. */
  val(k: string): string {
    return this.campos[k] ?? '';
  }

  /** The label of a field as the user sees it now. */
  rotDe(k: string): string {
    const suyo = this.pestanaActual().campos.find((c) => c.k === k);
    const c = suyo ?? this.meta.pestanas.flatMap((p) => p.campos).findLast((otro) => otro.k === k);
    return (c && rotulo(this, c)) || k;
  }

  /** Writes a field, and shows it. For hooks: what comes after is done for them. */
  pon(k: string, v: string | number): void {
    this.campos[k] = String(v);
    this.muestraCampo(k);
  }

  private get formularios(): { inputs: Editores; celdas: Celdas }[] {
    return [this.ui, this._grande].filter((f) => f !== null);
  }

  private muestraCampo(k: string, respeta = true): void {
    for (const { inputs } of this.formularios) muestra(inputs[k], this.val(k), respeta);
  }

  /** Brings the fields that follow others up to date. */
  sincronizaCampos(): void {
    sincroniza(
      this,
      this.formularios.map((f) => f.celdas),
    );
  }

  /** An edit: shown in every form, calculated after a pause, and an undo step when `confirma` says so. */
  cambia(k: string, v: string | number, confirma = false): void {
    // a field that leaves the page tells of its change then
    if (this._enPatch || this.doc.history.recorriendo || this._muerto) return;
    const antes = this.val(k);
    const texto = String(v);
    if (texto || k in this.data.campos) this.campos[k] = texto;
    else delete this.campos[k];
    if (texto !== antes) {
      this.muestraCampo(k);
      this.alCambiarCampo(k, antes);
    }
    this.sincronizaCampos();
    this.apunta(`Cambiar «${this.rotDe(k)}»`, PAUSA);
    if (confirma) this._commitNow();
  }

  /** Notes the fields as they are: their result comes after the pause, their step when somebody takes it in. */
  private apunta(etiqueta: string, pausa: number): void {
    this.etiqueta = etiqueta;
    this.escribe({ campos: { ...this.campos } }, pausa, true);
  }

  /** Records the fields as one undo step. */
  confirmar(etiqueta: string): void {
    this.borrador.para();
    this.guardaCampos(etiqueta);
  }

  private guardaCampos(etiqueta: string): void {
    this.propio = true;
    try {
      this.commit({ campos: { ...this.campos } }, etiqueta);
    } finally {
      this.propio = false;
    }
  }

  protected override guarda(): void {
    this.guardaCampos(this.etiqueta);
  }

  override get escribiendo(): boolean {
    return super.escribiendo || this.dibujo.abierta;
  }

  override _commitNow(): void {
    super._commitNow();
    this.dibujo.vuelca();
  }

  cambiaPestana(id: string): void {
    if (id === this.pestana) return;
    this.cerrarGrande();
    this._commitNow();
    this.commit({ pestana: id }, 'Pestaña del laboratorio');
  }

  vacia(): void {
    const sinValor = new Set(this.meta.pestanas.flatMap((p) => p.campos).map((c) => c.k));
    const otros = Object.entries(this.campos).filter(([k]) => !sinValor.has(k));
    this.campos = { ...Object.fromEntries(otros), ...defectos(this.meta) };
    this.confirmar('Vaciar el laboratorio');
    if (this.ui) this.construyeCuerpo();
  }

  // --- the record ----------------------------------------------------------------------------------------------

  /** On the sheet, and not on its way out. */
  get enHoja(): boolean {
    return !this._muerto && this.viva;
  }

  override applyPatch(parche: Record<string, unknown>): false | unknown {
    this._enPatch = true;
    try {
      return super.applyPatch(parche);
    } finally {
      this._enPatch = false;
    }
  }

  protected override alCambiar(claves: ReadonlySet<string>): boolean {
    if (claves.has('campos')) this.campos = { ...this.data.campos };
    if (claves.has('pestana') && this.data.pestana !== this.pestana) this.tomaPestana(this.data.pestana);
    else if (claves.has('campos')) this.muestraCampos();
    if (claves.has('plano') && !this.dibujo.propio) this.muestraDibujo();
    return claves.has('pestana') || claves.has('campos');
  }

  private tomaPestana(id: string): void {
    this.cerrarGrande();
    this.pestana = id;
    this._res = null;
    this.vez++;
    if (this.ui) this.construyeCuerpo();
  }

  private muestraCampos(): void {
    for (const { inputs } of this.formularios) {
      for (const k of Object.keys(inputs)) muestra(inputs[k], this.val(k), this.propio);
    }
    this.sincronizaCampos();
  }

  private muestraDibujo(): void {
    this.dibujo.olvida();
    for (const plano of [this.plano, this._grande?.plano]) {
      if (!plano) continue;
      this._vistaTocada = false;
      vistaPropia(this, plano);
      aplicaDibujo(this, plano);
      aplicaEstilos(this, plano);
      reponOpciones(this, plano);
    }
  }

  // --- the sheet -----------------------------------------------------------------------------------------------

  override graphSpec(): EspecGrafo {
    const { graph } = this.doc;
    const campos = this.pestanaActual().campos.filter((c) => visible(this, c));
    return {
      ...this.nombres.de(
        campos.map((c) => [c, this.val(c.k)]),
        graph,
      ),
      evalFn: (ambito, ctx) => this._corre(ambito, ctx),
      relee: () => {
        this.nombres.olvida();
        return this.graphSpec();
      },
    };
  }

  /** Runs the calculation for the graph. */
  _corre(ambito: Ambito, ctx: Contexto): Respuesta {
    this.corrida++;
    this.sitio = { ambito, ctx, hoja: this.doc.graph };
    let res: ResultadoLab;
    try {
      res = separaListas(conColores(this.colores, () => this.calcula(this.pestanaActual(), this)) ?? {});
    } catch (error) {
      res = { error: motivoDe(error) };
    }
    return { extra: res, error: res.error || null, kind: 'lab' };
  }

  override onResult(r: Resultado): void {
    this.lastResult = r;
    this._res = (r.extra as ResultadoLab | undefined) ?? (r.error ? { error: r.error } : {});
    if (!this.ui) return;
    // a sheet full of laboratories shows them one after another
    if (puedeEsperar() || this.vez === 0) enSuTurno(this);
    else this.pinta(this._res);
  }

  /** Called when it is the region's turn. */
  _paint(): void {
    if (!this.enHoja || !this.ui) return;
    if (this.temaPendiente) {
      this.temaPendiente = false;
      this.vez++;
      this.recalcula();
    } else if (this._res) this.pinta(this._res);
  }

  private get aqui(): leer.Sitio {
    return this.sitio ?? { ambito: this.doc.graph.scopeFor(this.order()), ctx: {}, hoja: this.doc.graph };
  }

  private leido(k: string): leer.Leido {
    return { texto: this.val(k), rot: this.rotDe(k) };
  }

  /** The value of an expression of the sheet. */
  evalua(texto: string): Valor {
    return leer.evalua(texto, this.aqui);
  }

  /** The number of a field, quantities in SI. With `opcional`, null for an empty one. */
  numero(k: string): number;
  numero(k: string, opcional: boolean): number | null;
  numero(k: string, opcional = false): number | null {
    const campo = this.leido(k);
    return leer.exige(leer.numero(campo, this.aqui), campo, opcional);
  }

  /** The number of a field whose label carries a unit: bare numbers count in it, quantities are brought to it. */
  numeroEn(k: string, unidad: string): number;
  numeroEn(k: string, unidad: string, opcional: boolean): number | null;
  numeroEn(k: string, unidad: string, opcional = false): number | null {
    const campo = this.leido(k);
    return leer.exige(leer.numero(campo, this.aqui, unidad), campo, opcional);
  }

  entero(k: string): number;
  entero(k: string, opcional: boolean): number | null;
  entero(k: string, opcional = false): number | null {
    const campo = this.leido(k);
    return leer.exige(leer.entero(campo, this.aqui), campo, opcional);
  }

  lista(k: string, opcional = false): number[] {
    const campo = this.leido(k);
    return leer.exige(campo.texto.trim() ? leer.lista(campo, this.aqui) : null, campo, opcional) ?? [];
  }

  /** The expression of a field as a function of a name of its own, or of several. Where it has no value, NaN. */
  funcion(k: string, ...variables: string[]): FuncionReal {
    return leer.funcion(this.leido(k), variables.length ? variables : ['x'], this.aqui);
  }

  ctex(x: unknown, n?: number): string {
    return cifTex(x, n);
  }

  // --- the card ------------------------------------------------------------------------------------------------

  override mount(capa: HTMLElement): void {
    const vuelve = this._muerto && this.el !== null;
    this._muerto = false;
    if (vuelve) {
      this.body!.replaceChildren();
      this.render();
    }
    super.mount(capa);
  }

  override render(): void {
    const { cab, tabs } = hazCabeza(this);
    const cuerpo = this.body!.ownerDocument.createElement('div');
    cuerpo.className = 'torv-lab-cuerpo';
    cuerpo.role = 'tabpanel';
    this.el!.classList.add('torv-lab', `torv-lab-${this.meta.id}`);
    this.body!.append(cab, tabs, cuerpo);
    this.marco = { tabs, cuerpo };
    this.sueltaAspecto = vigilaAspecto(({ cambio, enPapel }) => this.alCambiarAspecto(cambio, enPapel));
    this.construyeCuerpo();
    this.vigilaCrecimiento();
  }

  /** Colours travel inside results: another theme needs another result, and paper needs it at once. */
  private alCambiarAspecto(cambio: 'tema' | 'papel' | 'letras', enPapel: boolean): void {
    if (cambio === 'letras') return;
    this.colores.olvida();
    clearTimeout(this.relojTema);
    if (enPapel) {
      this.recalcula();
      return;
    }
    this.relojTema = setTimeout(() => {
      this.temaPendiente = true;
      enSuTurno(this);
    }, PAUSA_TEMA);
  }

  protected override onStyle(): void {
    this.colores.olvida();
    if (this.vez > 0 && this.ui) this.recalcula();
  }

  /** Builds the body of the current tab. */
  construyeCuerpo(): void {
    if (!this.marco) return;
    this.cerrarGrande();
    this.sueltaDibujos();
    this.acabaArrastre();
    this._vistaPuesta = false;
    this._claveVista = null;
    this._vistaTocada = Boolean(this.dibujo.de(this.pestana).tocada);
    const { tabs, cuerpo } = this.marco;
    this.ui = hazCuerpo(this, tabs, cuerpo);
    marcaPestana(tabs, this.pestana);
    this.sincronizaCampos();
    if (this._res) this.pinta(this._res);
  }

  private sueltaDibujos(): void {
    for (const dibujo of [this.plano, this.planoGrafica]) {
      try {
        dibujo?.destroy();
      } catch (error) {
        console.warn('Un plano no se soltó del todo', this.type, error);
      }
    }
    this.plano = null;
    this.planoGrafica = null;
    this.escena?.destruye();
    this.escena = null;
  }

  protected override beforeUnmount(): void {
    this._muerto = true;
    this.vez++;
    clearTimeout(this.relojTema);
    this.sueltaAspecto?.();
    this.dibujo.olvida();
    this.acabaArrastre();
    this.cerrarGrande();
    this.sueltaDibujos();
    this.ui = null;
    this.marco = null;
  }

  override focus(): void {
    const primera = this.pestanaActual().campos.find((c) => this.ui?.celdas[c.k]?.f.hidden === false);
    const editor = primera && this.ui?.inputs[primera.k];
    if (editor instanceof HTMLElement) editor.focus({ preventScroll: true });
    else if (!primera) super.focus();
  }

  enTexto(_campo: Element, latex: string): ReturnType<typeof textoDeTecla> {
    return textoDeTecla(latex);
  }

  resizable(): boolean {
    return true;
  }

  override contextActions(): OpcionMenu[] {
    const delPlano: OpcionMenu[] = [
      { icon: 'fa-solid fa-crosshairs', label: 'Encuadrar el dibujo', run: () => this.encuadraTarjeta() },
      { icon: 'fa-solid fa-expand', label: 'Ampliar el plano', run: () => this.ampliar() },
    ];
    return [
      ...(this.plano ? delPlano : []),
      { icon: 'fa-solid fa-broom', label: 'Vaciar los campos', run: () => this.vacia() },
    ];
  }

  // --- painting ------------------------------------------------------------------------------------------------

  /** Shows a result in the card, and in the big window when it is open. */
  pinta(res: ResultadoLab | null): void {
    const { ui } = this;
    if (!ui) return;
    const todo = res ?? {};
    const p = this.pestanaActual();
    this.vez++;
    if (todo.pendiente) this.espera(todo);
    this.escribeResultado(todo);
    if (p.dibujo === 'plano') {
      this.pintaPlano(todo, p);
      if (ui.host2) this.pintaGrafica(todo.grafica);
    } else if (p.dibujo === '3d' && ui.host && todo.escena3d) {
      this.escena ??= new Escena3D(this, ui.host);
      this.escena.pinta(todo);
    }
    if (this._grande) pintaGrande(this, this._grande, todo, p);
  }

  /**
   * Writes a result beside the drawing. While a hand moves something, formulas come at a pace of their own, and the plane
   * stays under the hand whatever grows above it.
   */
  private escribeResultado(res: ResultadoLab): void {
    clearTimeout(this.relojSalida);
    const ahora = performance.now();
    if (this.enMano && ahora - this.escrita < PASO_SALIDA) {
      this.sigueEscribiendo();
      return;
    }
    this.escrita = ahora;
    const host = this.ui?.host;
    const antes = this._arrastrando ? (this.alturaPlano ?? host?.getBoundingClientRect().top) : undefined;
    this.alturaPlano = undefined;
    const grande = this._grande?.ui;
    if (this.ui && !(grande && this.enMano)) this._pintaSalida(this.ui, res);
    if (grande) this._pintaSalida(grande, res);
    if (host && antes !== undefined) sostiene(host, antes);
  }

  private sigueEscribiendo(): void {
    clearTimeout(this.relojSalida);
    this.relojSalida = setTimeout(() => this.enMano && this.escribeResultado(this._res ?? {}), PASO_SALIDA);
  }

  /** Writes a result into a set of boxes. */
  _pintaSalida(ui: CajasSalida, res: ResultadoLab): void {
    if (!pintaSalida(ui, res, this.enMano)) this.sigueEscribiendo();
  }

  /** Lays over the result what arrives later, unless another has taken its place. */
  private espera(res: ResultadoLab): void {
    const { vez } = this;
    const { pendiente } = res;
    delete res.pendiente;
    const llega = (mas: Partial<ResultadoLab>): void => {
      if (!this.ui || this._muerto || vez !== this.vez) return;
      this._res = { ...res, ...mas };
      this.pinta(this._res);
    };
    Promise.resolve(pendiente).then(
      (parte) => llega(parte ?? {}),
      (error) => llega({ aviso: [res.aviso, `Lo simbólico no llegó: ${motivoDe(error)}`].filter(Boolean).join(' ') }),
    );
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
    encuadra(this.plano);
    this._vistaTocada = false;
    this.dibujo.anota({ vista: this.plano.getView(), tocada: false }, 'Encuadrar el dibujo', this.pestana);
  }

  ampliar(): void {
    if (this.ui && !this._grande && this.pestanaActual().dibujo === 'plano') abreGrande(this);
  }

  cerrarGrande(): void {
    if (this._grande) cierraGrande(this, this._grande);
  }

  // --- the drawing answers ---------------------------------------------------------------------------------------

  /** A point is being moved, on whatever plane. */
  arrastra(id: string, k: number, x: number, y: number | undefined): void {
    if (!this.alArrastrar || this._muerto) return;
    if (!this.enMano) {
      this._commitNow();
      this.enMano = true;
      this._arrastrando = true;
      this._gesto = true;
    }
    clearTimeout(this.relojArrastre);
    // asked before the fields change, it costs nothing
    this.alturaPlano = this.ui?.host?.getBoundingClientRect().top;
    this.alArrastrar(id, k, x, y, this);
    this.sincronizaCampos();
    this.apunta('Mover un punto', 0);
  }

  suelta(): void {
    if (!this.enMano) return;
    this.enMano = false;
    this._commitNow();
    // with all that was left out while the hand moved
    this.recalcula();
    this.relojArrastre = setTimeout(() => {
      this.acabaArrastre();
      this.doc.apartaDebajo(this);
    }, TRAS_ARRASTRE);
  }

  private acabaArrastre(): void {
    clearTimeout(this.relojArrastre);
    this.enMano = false;
    this._arrastrando = false;
    this._gesto = false;
  }

  _toca(x: number, y: number, objeto: ObjetoPlano | null): void {
    this.responde(() => this.alTocar?.(x, y, objeto, this));
  }

  _tocaPunto(id: string, k: number): void {
    this.responde(() => this.alTocarPunto?.(id, k, this));
  }

  private responde(hook: () => string | null | undefined): void {
    if (this._muerto) return;
    this._commitNow();
    const etiqueta = hook();
    if (!etiqueta) return;
    this.sincronizaCampos();
    this.confirmar(etiqueta);
  }
}
