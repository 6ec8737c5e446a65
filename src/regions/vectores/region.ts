import type { Bloque, FormatoTexto } from '../../core/documento/contenido';
import type { Documento, OpcionMenu, RegionRecord } from '../../core/documento/tipos';
import type { Resultado } from '../../core/grafo/tipos';
import { el, oyentes, porFotograma } from '../../kits/dom';
import type { P2, Plano } from '../../kits/plano/tipos';
import type { Modelo, Vector } from '../../math/vectores/base/modelo';
import { lecturaCoord } from '../../math/vectores/pulido/numero';
import { TORV } from '../../torv';
import { AvisoCopias, type DatosConCopias, leeCopias } from '../base/copias';
import { sigueUso, type Uso } from '../base/uso';
import { ajeno, hay, trae, traeLosDeTodas } from './ajenos';
import { acomodaBarra } from './barras/acomoda';
import { type Barras, construyeBarras } from './barras/construye';
import { menuMas } from './barras/mas';
import { contenido } from './contenido';
import { escribeDeNuevo, valoresCopiados } from './copias';
import { DatosVectores, igual } from './datos';
import { Ficha } from './ficha';
import { PALETA } from './modelo/colores';
import { nuevoVector } from './modelo/nuevo';
import { sanea } from './modelo/sanea';
import { libre, tomados } from './nombres';
import { agregaVector, aplicaPlantilla, type NuevoVector, pideDeHoja } from './ordenes/anade';
import { borra, cambiaVector, fijaVector } from './ordenes/cambia';
import { hazDeslizador, hazDeslizadorComp } from './ordenes/deslizador';
import { abreMenu } from './ordenes/menu';
import { copiaTex } from './ordenes/tikz';
import { type ErroresOps, escenaDe, papelDe, pintaSobre, preparaCapa, SIN_MARCAS } from './pinta/capa';
import { enPalabras, imagen } from './pinta/imagen';
import { hazPie } from './pinta/pie';
import { escalaFuerzas } from './plano/escala';
import { colaDe, mapaDe, pixelDe } from './plano/mapa';
import { eligeModo, muestraModo } from './plano/modo';
import { montaPlano, opcionesDePlano } from './plano/monta';
import { aseguraVisible, encuadra, muestraVentana, puntasALaVista, sigueVista } from './plano/vista';
import { accionDe, escuchaPuntero } from './puntero';
import { punteroNuevo } from './puntero/estado';
import { olvidaSitios, type PlanRotulos } from './rotulos/plan';
import type {
  AccionCursor,
  Cambio,
  EscalaFuerzas,
  Espacio,
  Herramienta,
  ItemMenu,
  MapaPlano,
  TablaVectores,
  TarjetaAbierta,
} from './tipos';

const [ANCHO, ALTO] = [620, 440];

/** Vectors on a plane: each is a name of the sheet, written or drawn, and can be dragged. */
export class VectoresRegion extends DatosVectores {
  static readonly validateData = (r: RegionRecord, avisa?: (texto: string) => void): Modelo & DatosConCopias => ({
    ...sanea(r, avisa),
    ...leeCopias(r.copias),
  });
  /** Only ever replaced. */
  static readonly porReferencia = ['vectores', 'operaciones', 'vista', 'vista3d', 'fisica', 'tabla'];
  static readonly PALETA = PALETA;
  static readonly nuevoVector = nuevoVector;

  selId: string | null = null;
  herramienta: Herramienta = 'sel';
  plano: Plano | null = null;
  _rotElegido: string | null = null;
  _plan: PlanRotulos | null = null;
  _esp: Espacio | null = null;
  _tabla: TablaVectores | null = null;
  _deHoja = false;
  private readonly ficha = new Ficha(this);
  readonly _tarjeta: TarjetaAbierta = this.ficha;
  _capa: HTMLCanvasElement | null = null;
  readonly _lienzo = el('div', { class: 'torv-vec-lienzo' });
  private readonly pie = hazPie(this);
  readonly _pie = this.pie.el;

  private barras: Barras | null = null;
  private uso: Uso | null = null;
  private readonly copias = new AvisoCopias(this);
  private erroresOps: ErroresOps = [];
  enPapel = false;
  private vida = oyentes();
  private relojLectura: ReturnType<typeof setTimeout> | undefined;
  private readonly vista = sigueVista(this);
  private readonly puntero = punteroNuevo((x, y) => this._ponLectura(x, y));
  readonly pintaLuego = porFotograma(() => {
    this._pintaCapa();
    this._pintaPie();
  });
  readonly _acomodaBarras = porFotograma(() => {
    for (const [barra, mas] of this.barras?.mas ?? []) acomodaBarra(barra, mas);
    this._esp?.acomoda();
  });

  constructor(doc: Documento, registro: RegionRecord) {
    super(doc, registro);
    this.w ||= ANCHO;
    this.h ||= ALTO;
  }

  // --- what changed ------------------------------------------------------------------------------------------------

  /** What is typed in the card belongs to the sheet before it is saved or undone. */
  protected override recoge(): void {
    this.ficha.confirmaPendiente();
    this._tabla?.recoge?.();
  }

  /** After every change of the record, whoever made it. */
  protected override alCambiar(claves: ReadonlySet<string>, antes: Readonly<Modelo>): boolean {
    // An undo ends what is being dragged.
    if (this.doc.history.recorriendo) this.puntero.corta?.();
    this.releeCambiados();
    // a sum drawn, a vector typed anew: the names look for the best place, not for the one before
    if (!this.gesto && (claves.has('operaciones') || claves.has('vectores'))) olvidaSitios(this);
    if (this.selId && !this._vector(this.selId)) this.selId = null;
    if (this.plano) {
      this.plano.setOpts(opcionesDePlano(this));
      const { xmin, xmax, ymin, ymax, iguales } = this.data.vista;
      const otra = { ...antes.vista, xmin, xmax, ymin, ymax, iguales };
      if (claves.has('vista') && !igual(otra, antes.vista)) muestraVentana(this);
      if (claves.has('modo')) void muestraModo(this);
    }
    this._sincronizaUI();
    this.pintaLuego();
    this._tarjeta.sigue?.();
    this._tabla?.refresca();
    return ['vectores', 'operaciones', 'modo', 'vista'].some((k) => claves.has(k));
  }

  protected alRechazar(): void {
    this.pintaLuego();
    this._tarjeta.sigue?.();
    this._tabla?.refresca();
  }

  override onResult(r: Resultado): void {
    const seVeian = this.gesto ? new Set<string>() : puntasALaVista(this);
    super.onResult(r);
    // a slider of the sheet turns or stretches an arrow: it stays in sight
    if (seVeian.size > 0) {
      const siguen = puntasALaVista(this);
      if (this.leidos().some(({ v, comps }) => comps && seVeian.has(v.id) && !siguen.has(v.id))) this.encuadra();
    }
    this.pintaLuego();
    this._tarjeta.refresca();
    this._tabla?.refresca();
  }

  vectoresElegidos(): string[] {
    return this._tabla?.elegidos?.() ?? (this.selId ? [this.selId] : []);
  }

  nombreNuevo(base = 'v'): string {
    return libre(base, tomados(this));
  }

  // --- commands ----------------------------------------------------------------------------------------------------

  agregaVector(o?: NuevoVector): Vector {
    return agregaVector(this, o);
  }

  pideDeHoja(texto?: string): Promise<Vector | null> {
    return pideDeHoja(this, texto);
  }

  cambiaVector(id: string, cambio: Partial<Vector>, etiqueta?: string): Cambio {
    return cambiaVector(this, id, cambio, etiqueta);
  }

  borra(id: string): void {
    borra(this, id);
  }

  fijaVector(id: string, fijo: boolean): void {
    fijaVector(this, id, fijo);
  }

  aplicaPlantilla(id: string): void {
    aplicaPlantilla(this, id);
  }

  hazDeslizador(id: string, que: 'modulo' | 'angulo', nombre?: string): ReturnType<typeof hazDeslizador> {
    return hazDeslizador(this, id, que, nombre);
  }

  hazDeslizadorComp(id: string, k: number, nombre?: string): ReturnType<typeof hazDeslizadorComp> {
    return hazDeslizadorComp(this, id, k, nombre);
  }

  elige(id: string | null): void {
    this.selId = id;
    this._tarjeta.sigue?.();
    this.pintaLuego();
  }

  enfocaBarra(): void {
    this.barras?.principal.querySelector('button')?.focus({ preventScroll: true });
  }

  abreTarjeta(id: string): void {
    this.elige(id);
    if (!this.avisaBloqueo()) this.ficha.abre(id);
  }

  eligeModo(modo: Modelo['modo']): void {
    eligeModo(this, modo);
  }

  eligeHerramienta(t: Herramienta): void {
    this.herramienta = t;
    if (this.plano && this.plano.getMode() !== 'pan') this.plano.setMode('pan');
    this._sincronizaUI();
  }

  // --- the plane ---------------------------------------------------------------------------------------------------

  _mapa(): MapaPlano | null {
    return mapaDe(this);
  }

  _px(ev: { clientX: number; clientY: number }): ReturnType<typeof pixelDe> {
    return pixelDe(this, ev);
  }

  colaDe(v: Vector): P2 {
    return colaDe(this, v);
  }

  escalaFuerzas(): EscalaFuerzas | null {
    return escalaFuerzas(this);
  }

  _kF(): number {
    return this.escalaFuerzas()?.k ?? 1;
  }

  encuadra(): void {
    encuadra(this);
  }

  aseguraVisible(id: string): boolean {
    return this.viva && aseguraVisible(this, id);
  }

  _papel(): string {
    return papelDe(this, this.enPapel);
  }

  // --- screen ------------------------------------------------------------------------------------------------------

  get _barra2(): HTMLElement | null {
    return this.barras?.vista ?? null;
  }

  override render(): void {
    this.barras = construyeBarras(this, (barra, boton) =>
      this._menu(boton, menuMas(this, barra, barra === this._barra2)),
    );
    this.body!.append(this.barras.principal, this.barras.vista, this._lienzo, this._pie);
  }

  /** A table longer than its window makes it higher; it never gets lower. */
  muestraPapel(): () => void {
    const { style } = this.el!;
    style.minHeight = `${this.h}px`;
    return () => {
      style.minHeight = '';
    };
  }

  protected override mounted(): void {
    if (this.plano) return;
    this._deHoja ||= this.doc.cargando;
    const vida = oyentes();
    this.vida = vida;
    const puesto = montaPlano(this, this._lienzo, vida, {
      pinta: () => this._pintaCapa(),
      vista: (v, extra) => this.vista.avisa(v, extra),
      avisa: (texto) => void this._ponLectura(undefined, undefined, texto),
      enPapel: (si) => {
        this.enPapel = si;
        this._pintaCapa();
      },
    });
    if (!puesto) return;
    this.plano = puesto.plano;
    this._capa = puesto.capa;
    this._pintaPie();
    muestraVentana(this);
    escuchaPuntero(this, this._lienzo, this.puntero, vida);
    const mira = new ResizeObserver(() => {
      if (this.enPapel || matchMedia('print').matches) return;
      // On paper, where the bars are gone, the picture keeps its size.
      this._lienzo.style.setProperty('--torv-vec-alto', `${this._lienzo.clientHeight}px`);
      this._acomodaBarras();
    });
    mira.observe(this._lienzo);
    vida.alAcabar(() => mira.disconnect());
    this._sincronizaUI();
    this._acomodaBarras();
    this.uso = sigueUso(
      this,
      () => this.modelo.vectores.length === 0 && !this.modelo.fisica,
      () => this.muestraBarras(),
    );
    this.uso.mira();
    this.pintaLuego();
    void this.traeModulos();
  }

  protected override onSelect(): void {
    this.uso?.mira();
  }

  /** At rest the plane takes the room of the bars: it goes on above, and nothing that is drawn moves. */
  private muestraBarras(): void {
    const { plano, uso } = this;
    if (!uso) return;
    const M = this._esp ? null : this._mapa();
    const alto = (): number => this._lienzo.offsetHeight;
    const antes = alto();
    this.el!.classList.toggle('en-reposo', !uso.en);
    if (uso.en) this._acomodaBarras();
    if (!plano || !M || antes === 0) return;
    if (uso.en) {
      muestraVentana(this);
      return;
    }
    const v = plano.getView();
    plano.muestra({ ...v, y1: v.y1 + (alto() - antes) / M.sy }, { entera: true });
  }

  /** The parts that the region shows by itself come after it; without one it goes on. */
  private async traeModulos(): Promise<void> {
    if (this.data.fisica && hay('fisica')) await trae('fisica');
    await traeLosDeTodas();
    if (!this.plano) return;
    if (!this._tabla) ajeno('VectoresTablaUI')?.monta(this);
    await muestraModo(this);
    this.pintaLuego();
  }

  protected override beforeUnmount(): void {
    this.uso?.termina();
    this.uso = null;
    this.copias.termina();
    this.puntero.corta?.();
    if (this._esp) ajeno('Vectores3DUI')?.desmonta(this);
    this.vista.cancela();
    clearTimeout(this.relojLectura);
    this.pintaLuego.cancela();
    this._acomodaBarras.cancela();
    this.vida.termina();
    this.plano?.destroy();
    this.plano = null;
    this._capa?.remove();
    this._capa = null;
  }

  _pintaCapa(): void {
    if (this._esp) {
      this._esp.pinta();
      return;
    }
    const M = this._mapa();
    const ctx = M && this._capa && preparaCapa(this._capa, this.plano!.canvas);
    if (!ctx) return;
    const escena = escenaDe(this, M);
    this._plan = escena.plan;
    const marcas = {
      elegido: this.selId,
      sobre: this.puntero.sobre,
      rotulo: this._rotElegido,
      nuevo: this.puntero.nuevo,
    };
    this.erroresOps = pintaSobre(ctx, this, escena, this._papel(), this.enPapel ? SIN_MARCAS : marcas);
  }

  _pintaPie(): void {
    this.el?.classList.toggle('es-vacia', this.modelo.vectores.length === 0);
    this.pie.pinta(this._esp?.errores() ?? this.erroresOps);
  }

  _ponLectura(x?: number, y?: number, aviso?: string): string {
    const { lectura } = this.barras ?? {};
    if (!lectura) return '';
    clearTimeout(this.relojLectura);
    const dice = (texto: string, avisa: boolean): string => {
      lectura.textContent = texto;
      lectura.title = texto;
      lectura.classList.toggle('es-aviso', avisa);
      return texto;
    };
    if (aviso) {
      this.relojLectura = setTimeout(() => dice('', false), 2200);
      return dice(aviso, true);
    }
    if (x === undefined || y === undefined) return dice('', false);
    const { x0, x1, y0, y1 } = this.plano!.getView();
    const ventana = { xmin: x0, xmax: x1, ymin: y0, ymax: y1 };
    return dice(lecturaCoord(x, y, ventana, this.data.vista.unidadEje), false);
  }

  valoresCopiados(que: readonly string[]): unknown {
    return valoresCopiados(this.data, que);
  }

  escribeDeNuevo(que: readonly string[], enLugarDe: readonly string[]): Promise<void> {
    return escribeDeNuevo(this, que, enLugarDe);
  }

  _sincronizaUI(): void {
    this.copias.alDia();
    if (this.barras?.alDia()) this._acomodaBarras();
    this._ponCursor();
  }

  _ponCursor(accion: AccionCursor | '' = accionDe(this, this.puntero)): AccionCursor | '' {
    const cursor = accion && TORV.Cursores?.vectores(accion);
    this._lienzo.style.cursor = cursor ?? '';
    if (cursor && this.plano) this.plano.canvas.style.cursor = cursor;
    return accion;
  }

  _menu(boton: HTMLElement, items: ItemMenu[]): void {
    abreMenu(boton, items);
  }

  _cierraMenu(): void {
    TORV.App?.closeMenus();
  }

  // --- what the sheet asks of it -----------------------------------------------------------------------------------

  imagen(): string {
    return imagen(this);
  }

  /** An export may want the drawing in LaTeX. */
  async preparaPapel(): Promise<void> {
    if (hay('tikz')) await trae('tikz');
  }

  enClaro(): string {
    return enPalabras(this);
  }

  override contextActions(): OpcionMenu[] {
    return [
      { icon: 'fa-solid fa-plus', label: 'Añadir un vector', run: () => void this.agregaVector() },
      { icon: 'fa-solid fa-expand', label: 'Encuadrar los vectores', run: () => this.encuadra() },
      { icon: 'fa-solid fa-link', label: 'Dibujar un vector de la hoja', run: () => void this.pideDeHoja() },
      ...(hay('tikz')
        ? [
            {
              icon: 'fa-solid fa-copy',
              label: 'Copiar en TikZ (LaTeX, documento entero)',
              run: () => void copiaTex(this),
            },
            {
              icon: 'fa-solid fa-paste',
              label: 'Copiar solo el tikzpicture (para pegar en una guía)',
              run: () => void copiaTex(this, true),
            },
          ]
        : []),
    ];
  }

  /** LaTeX draws vectors, and knows no inclined planes. */
  quedaFuera(formato: FormatoTexto): string[] {
    return formato === 'latex' && this.modelo.fisica ? ['sin su montaje ni las fuerzas que salen de él'] : [];
  }

  override contenido(o?: { taller?: boolean }): Bloque[] {
    return contenido(this, o);
  }

  resizable(): boolean {
    return true;
  }

  minSize(): { w: number; h: number } {
    return { w: 300, h: 260 };
  }
}
