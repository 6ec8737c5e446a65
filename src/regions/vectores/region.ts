import type { Documento, OpcionMenu, RegionRecord } from '../../core/documento/tipos';
import type { Ambito, Contexto } from '../../core/evaluador/contexto';
import type { Valor } from '../../core/evaluador/valores';
import type { EspecGrafo, Resultado } from '../../core/grafo/tipos';
import { el, oyentes, porFotograma } from '../../kits/dom';
import type { P2, Plano } from '../../kits/plano/tipos';
import { TarjetaVector as T } from '../../math/tarjeta-vector';
import type { Lectura, Modelo, OperacionVector, Vector, Vista } from '../../math/vectores/modelo';
import { lecturaCoord } from '../../math/vectores-pulido/numero';
import { TORV } from '../../torv';
import { BaseRegion } from '../base';
import { ajeno, hay, trae } from './ajenos';
import { acomodaBarra } from './barras/acomoda';
import { type Barras, construyeBarras } from './barras/construye';
import { menuMas } from './barras/mas';
import { Ficha } from './ficha';
import { especDe, responde } from './grafo';
import { type Evaluado, enComun, factorDe, interpretaEn, lectorDe, mapaVacio, textoDe } from './lecturas';
import { PALETA } from './modelo/colores';
import { nuevoVector } from './modelo/nuevo';
import { sanea } from './modelo/sanea';
import { libre, tomados } from './nombres';
import { agregaVector, aplicaPlantilla, type NuevoVector, pideDeHoja } from './ordenes/anade';
import { borra, cambiaVector, fijaVector } from './ordenes/cambia';
import { hazDeslizador, hazDeslizadorComp } from './ordenes/deslizador';
import { abreMenu } from './ordenes/menu';
import { copiaTex } from './ordenes/tikz';
import { type ErroresOps, escenaDe, papelDe, pintaSobre, preparaCapa } from './pinta/capa';
import { enPalabras, imagen } from './pinta/imagen';
import { hazPie } from './pinta/pie';
import { escalaFuerzas } from './plano/escala';
import { colaDe, mapaDe, pixelDe } from './plano/mapa';
import { eligeModo, muestraModo } from './plano/modo';
import { montaPlano, opcionesDePlano } from './plano/monta';
import { aseguraVisible, encuadra, muestraVentana, sigueVista } from './plano/vista';
import { accionDe, escuchaPuntero } from './puntero';
import { punteroNuevo } from './puntero/estado';
import type { PlanRotulos } from './rotulos/plan';
import type {
  AccionCursor,
  Cambio,
  EscalaFuerzas,
  Espacio,
  GestoVector,
  Herramienta,
  ItemMenu,
  Leido,
  MapaPlano,
  OpcionesVectores,
  RegionVectores,
  TablaVectores,
  TarjetaAbierta,
} from './tipos';

const [ANCHO, ALTO] = [620, 440];
const igual = (a: unknown, b: unknown): boolean => JSON.stringify(a ?? null) === JSON.stringify(b ?? null);

/** Vectors on a plane: each is a name of the sheet, written or drawn, and can be dragged. */
export class VectoresRegion extends BaseRegion<Modelo> implements RegionVectores {
  static readonly validateData = sanea;
  /** Only ever replaced. */
  static readonly porReferencia = ['vectores', 'operaciones', 'vista', 'vista3d', 'fisica', 'tabla'];
  static readonly PALETA = PALETA;
  static readonly nuevoVector = nuevoVector;

  selId: string | null = null;
  herramienta: Herramienta = 'sel';
  plano: Plano | null = null;
  gesto: GestoVector | null = null;
  _lect: Record<string, Lectura> = mapaVacio();
  _errores: Evaluado['errores'] = [];
  _previa: Modelo | null = null;
  _lectPrevia: Record<string, Lectura> | null = null;
  _rotElegido: string | null = null;
  _plan: PlanRotulos | null = null;
  _esp: Espacio | null = null;
  _tabla: TablaVectores | null = null;
  private readonly ficha = new Ficha(this);
  readonly _tarjeta: TarjetaAbierta = this.ficha;
  _capa: HTMLCanvasElement | null = null;
  readonly _lienzo = el('div', { class: 'torv-vec-lienzo' });
  private readonly pie = hazPie(this);
  readonly _pie = this.pie.el;

  private barras: Barras | null = null;
  private erroresOps: ErroresOps = [];
  private enPapel = false;
  private paso = 'Editar los vectores';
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
  });

  constructor(doc: Documento, registro: RegionRecord) {
    super(doc, registro);
    this.w ||= ANCHO;
    this.h ||= ALTO;
  }

  // --- the model ---------------------------------------------------------------------------------------------------

  get modelo(): Modelo {
    return this.data;
  }

  _vigente(): Modelo {
    return this._previa ?? this.ahora;
  }

  _copia(): Modelo {
    const { modo, vectores, operaciones, vista, vista3d, fisica, tabla } = this.data;
    return structuredClone({ modo, vectores, operaciones, vista, ...(vista3d && { vista3d }), fisica, tabla });
  }

  _vector(id: string): Vector | null {
    return this.data.vectores.find((v) => v.id === id) ?? null;
  }

  _guarda(m: Modelo, etiqueta = 'Editar los vectores'): void {
    this._previa = null;
    this._lectPrevia = null;
    const { modo, vectores, operaciones, vista, fisica, tabla } = sanea({ ...m });
    // Where the user looks belongs to a step only when the edit itself changed it.
    const resto = Object.entries({ vista, fisica, tabla }).filter(([k, v]) => !igual(v, this.data[k]));
    this.commit({ modo, vectores, operaciones, ...Object.fromEntries(resto) }, etiqueta);
  }

  cambiaModelo(cambio: Partial<Modelo>, etiqueta?: string): void {
    this._guarda({ ...this._copia(), ...cambio }, etiqueta);
  }

  cambiaVista(cambio: Partial<Vista>, etiqueta?: string): void {
    const m = this._copia();
    this._guarda({ ...m, vista: { ...m.vista, ...cambio } }, etiqueta);
  }

  ponOperaciones(operaciones: OperacionVector[], etiqueta?: string): void {
    this.cambiaModelo({ operaciones }, etiqueta);
  }

  _guardaVista(cambio: Partial<Vista>): boolean {
    const { vista } = sanea({ vista: { ...this.data.vista, ...cambio } });
    if (igual(vista, this.data.vista)) return false;
    Object.assign(this.data, { vista });
    this.doc.emit('update', this);
    this._sincronizaUI();
    return true;
  }

  arrastra(cambio: Partial<Modelo>, etiqueta: string): void {
    this.paso = etiqueta;
    this.escribe(cambio, 0, true);
    if (cambio.vectores) this.releeCambiados();
    this.pintaLuego();
  }

  suelta(): void {
    this._commitNow();
  }

  deja(): void {
    const { vectores, operaciones, fisica, vista } = this.data;
    this.escribe({ vectores, operaciones, fisica, vista }, 0);
    this.releeCambiados();
    this.pintaLuego();
  }

  /** What is typed in the card belongs to the sheet before it is saved or undone. */
  protected override recoge(): void {
    this.ficha.confirmaPendiente();
  }

  protected override guarda(parche: Partial<Modelo>): void {
    this.commit(parche, this.paso);
  }

  override serialize(): RegionRecord {
    const { fisica, tabla, ...resto } = super.serialize();
    return { ...resto, ...(fisica ? { fisica } : {}), ...(tabla ? { tabla } : {}) } as RegionRecord;
  }

  /** After every change of the record, whoever made it. */
  protected override alCambiar(claves: ReadonlySet<string>, antes: Readonly<Modelo>): boolean {
    // An undo ends what is being dragged.
    if (this.doc.history.recorriendo) this.puntero.corta?.();
    this.releeCambiados();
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

  // --- readings ----------------------------------------------------------------------------------------------------

  override graphSpec(): EspecGrafo {
    return especDe(this.ahora, this.doc.graph, (ambito, ctx) => this.evaluar(ambito, ctx));
  }

  evaluar(ambito: Ambito, ctx?: Contexto): ReturnType<typeof responde> {
    return responde(this.ahora, { ambito, ctx, hoja: this.doc.graph });
  }

  override onResult(r: Resultado): void {
    this.lastResult = r;
    const { lect, errores } = (r.extra ?? { lect: mapaVacio(), errores: [] }) as Evaluado;
    this._lect = lect;
    this._errores = r.error ? [{ texto: r.error }] : errores;
    this.leidosAhora = null;
    this.pintaLuego();
    this._tarjeta.refresca();
    this._tabla?.refresca();
  }

  private readonly textos = new Map<string, string>();

  /** Texts that changed are read at once: until the sheet has computed, the arrow would stand where it was. */
  private releeCambiados(): void {
    const { modo, vectores } = this.ahora;
    for (const v of vectores) {
      const texto = `${modo} ${v.deHoja} ${textoDe(v)}`;
      if (this.textos.get(v.id) === texto && v.id in this._lect) continue;
      this.textos.set(v.id, texto);
      this._lect = Object.assign(mapaVacio<Lectura>(), this._lect, {
        [v.id]: this._interpreta(textoDe(v), { formula: v.deHoja }),
      });
    }
    this.leidosAhora = null;
  }

  lecturas(): Record<string, Lectura> {
    return this._lectPrevia ? Object.assign(mapaVacio<Lectura>(), this._lect, this._lectPrevia) : this._lect;
  }

  private leidosAhora: { de: Modelo['vectores']; previa: unknown; leidos: Leido[] } | null = null;

  leidos(): Leido[] {
    const m = this._vigente();
    const sabido = this.leidosAhora;
    if (sabido?.de === m.vectores && sabido.previa === this._lectPrevia) return sabido.leidos;
    const leidos = enComun(m, this.lecturas());
    this.leidosAhora = { de: m.vectores, previa: this._lectPrevia, leidos };
    return leidos;
  }

  leidosSI(): OpcionesVectores['valores'] {
    const valores = mapaVacio<OpcionesVectores['valores'][string]>();
    for (const [id, r] of Object.entries(this.lecturas())) {
      if (!r.ok) continue;
      const f = factorDe(r.unidad);
      valores[id] = { comps: r.comps.map((c) => c * f), unidad: r.unidad, legible: r.legible };
    }
    return valores;
  }

  opcionesVectores(): OpcionesVectores {
    return {
      valores: this.leidosSI(),
      escalar: (nombre) => {
        try {
          const v = this._leeHoja(nombre);
          return 'si' in v ? v.si : Number.NaN;
        } catch {
          return Number.NaN;
        }
      },
    };
  }

  vectoresElegidos(): string[] {
    return this._tabla?.elegidos?.() ?? (this.selId ? [this.selId] : []);
  }

  _leeHoja(texto: string): Valor {
    const { graph } = this.doc;
    return lectorDe({ ambito: graph.scopeFor(this.id), ctx: graph.ctx as Contexto, hoja: graph })(texto);
  }

  _interpreta(texto: string, op: { lee?(texto: string): Valor; formula?: boolean } = {}): Lectura {
    return interpretaEn(this.ahora.modo, texto, { lee: (t) => this._leeHoja(t), ...op });
  }

  nombresOcupados(): Record<string, true> {
    const otros = this.doc.graph.definitions().filter((d) => d.id !== this.id);
    return Object.assign(mapaVacio<true>(), Object.fromEntries(otros.map((d) => [d.name, true as const])));
  }

  _usados(menosId?: string): Record<string, true> {
    const otros = this.data.vectores.filter((v) => v.id !== menosId);
    return Object.assign(mapaVacio<true>(), Object.fromEntries(otros.map((v) => [T.plano(v.nombre), true as const])));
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

  vistaPrevia(id: string, cambio: Partial<Vector> | null): void {
    if (this.gesto) return;
    const v = cambio && this._vector(id);
    this._previa = null;
    this._lectPrevia = null;
    if (v) {
      const nuevo = { ...v, ...cambio };
      this._previa = { ...this.data, vectores: this.data.vectores.map((x) => (x === v ? nuevo : x)) };
      const r = this._interpreta(textoDe(nuevo), { formula: nuevo.deHoja });
      this._lectPrevia = Object.assign(mapaVacio<Lectura>(), r.ok && { [id]: r });
    }
    this.pintaLuego();
  }

  elige(id: string | null): void {
    this.selId = id;
    this._tarjeta.sigue?.();
    this.pintaLuego();
  }

  abreTarjeta(id: string): void {
    this.elige(id);
    if (!this._esp) this.ficha.abre(id);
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

  protected override mounted(): void {
    if (this.plano) return;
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
      this.vista.alMedir();
    });
    mira.observe(this._lienzo);
    vida.alAcabar(() => mira.disconnect());
    this._sincronizaUI();
    this._acomodaBarras();
    this.pintaLuego();
    void this.traeModulos();
  }

  /** The parts that the region shows by itself come after it; without one it goes on. */
  private async traeModulos(): Promise<void> {
    const pedidos = (['operar', 'tabla'] as const).filter(hay);
    if (this.data.fisica && hay('fisica')) await trae('fisica');
    await Promise.all(pedidos.map(trae));
    if (!this.plano) return;
    if (!this._tabla) ajeno('VectoresTablaUI')?.monta(this);
    await muestraModo(this);
    this.pintaLuego();
  }

  protected override beforeUnmount(): void {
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
    const M = this._mapa();
    const ctx = M && this._capa && preparaCapa(this._capa, this.plano!.canvas);
    if (!ctx || this._esp) return;
    const escena = escenaDe(this, M);
    this._plan = escena.plan;
    const marcas = {
      elegido: this.selId,
      sobre: this.puntero.sobre,
      rotulo: this._rotElegido,
      nuevo: this.puntero.nuevo,
    };
    this.erroresOps = pintaSobre(ctx, this, escena, this._papel(), marcas);
  }

  _pintaPie(): void {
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

  _sincronizaUI(): void {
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

  resizable(): boolean {
    return true;
  }

  minSize(): { w: number; h: number } {
    return { w: 300, h: 260 };
  }
}
