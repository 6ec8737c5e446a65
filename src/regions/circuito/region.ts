import type { Bloque } from '../../core/documento/contenido';
import type { Documento, OpcionMenu, Region, RegionRecord } from '../../core/documento/tipos';
import type { EspecGrafo, FuncionCalculo, Resultado } from '../../core/grafo/tipos';
import { esTipoPieza, PIEZAS_CIRCUITO } from '../../datos/piezas-circuito';
import { el, porFotograma } from '../../kits/dom';
import { cifrasHabladas } from '../../kits/hablada';
import { formatea } from '../../math/circuito/comun/escribe';
import type { Analisis, Convenio, Elegida, ModeloCircuito, P2, TipoPieza } from '../../math/circuito/comun/tipos';
import { type Hallazgo, LISTA_DE } from '../../math/circuito/editor';
import { MAX_PIEZAS, sanea } from '../../math/circuito/modelo';
import { EsquemaCircuito } from '../../math/circuito/solucion';
import type { LectorValor } from '../../math/circuito/valor';
import { pide, TORV } from '../../torv';
import { BaseRegion, type OrigenCambio } from '../base';
import { AvisoCopias, type DatosConCopias, leeCopias } from '../base/copias';
import { sigueUso, type Uso } from '../base/uso';
import { ajeno } from './ajenos';
import { type Barra, construyeBarra } from './barra';
import { contenido } from './contenido';
import { enPalabras } from './en-palabras';
import { ponCursor } from './gestos/cursor';
import { escuchaPuntero } from './gestos/puntero';
import { especDe, evalua } from './grafo';
import { cambios } from './guarda';
import { escribeDeNuevo, valoresCopiados } from './hoja/copias';
import { acciones } from './menu';
import { AVISO_W, faltaW, traeAlterna } from './omega';
import { ANOTACIONES } from './ordenes/anotaciones';
import { hazDeslizador } from './ordenes/deslizador';
import * as ediciones from './ordenes/ediciones';
import { cambiaTipoPieza } from './ordenes/tipo';
import { construyePaleta, type Paleta } from './paleta';
import { hazPie, lineas, type Pie } from './pie';
import { capa } from './pinta/capa';
import { asoma, cajaDe, type Encuadre, encuadra, type Medida } from './pinta/encuadre';
import { cajasDeCorrientes, conPiezas, type Nombres, nombrePieza, nombresDe, trazosDeNombres } from './pinta/nombres';
import { Pintor } from './pinta/pintor';
import { alTeclear } from './teclas';
import type { Cableado, Evaluacion, Fantasma, Gesto, Herramienta, TarjetaAbierta } from './tipos';
import { type ValoresLeidos, valoresDe } from './valores';

const [ANCHO, ALTO] = [640, 450];
/** With more parts, the names of nodes wait for the end of a drag. */
const MUCHAS = 80;
/** Around a printed drawing. */
const AIRE_PAPEL = 8;
/** In a narrower region or window the palette would leave no room for the drawing. */
const CON_PALETA = 520;

/** What screen readers are told of it is written once the drawing rests. */
const CALMA = 400;

const SIN_EVALUAR: Evaluacion = {
  valores: Object.create(null),
  info: Object.create(null),
  textos: Object.create(null),
  errores: [],
  avisos: [],
  res: null,
};

/** A circuit that is drawn like on paper, and shows at once what its voltages and currents are. */
export class CircuitoRegion extends BaseRegion<ModeloCircuito & DatosConCopias> {
  protected override readonly marco = 'lleno';
  static readonly validateData = (
    { copias, ...r }: RegionRecord,
    avisa?: (texto: string) => void,
  ): ModeloCircuito & DatosConCopias => ({ ...sanea(r, avisa), ...leeCopias(copias) });
  /** Only ever replaced. */
  static readonly porReferencia = [...Object.values(LISTA_DE), 'analisis', 'vista'];

  // For those that show or read a circuit without its region, such as the manual.
  static readonly NOMBRES = Object.fromEntries(PIEZAS_CIRCUITO.map((f) => [f.tipo, f.nombre]));
  static readonly formatea = formatea;
  static readonly valoresDe = (
    m: Pick<ModeloCircuito, 'piezas' | 'analisis'>,
    lee: LectorValor,
    _motor?: unknown,
    { convenio }: { convenio?: Convenio } = {},
  ): ValoresLeidos => valoresDe(m, lee, { convenio });

  herramienta: Herramienta = 'sel';
  sels: readonly Elegida[] = [];
  gesto: Gesto | null = null;
  _cableado: Cableado | null = null;
  _fantasma: Fantasma | null = null;
  _sobre: Hallazgo | null = null;
  /** Where the keyboard would begin a wire. */
  _enTeclas: P2 | null = null;
  _previa: ModeloCircuito | null = null;
  _pegadas = 0;
  paso = 'Editar el circuito';
  evaluado = SIN_EVALUAR;
  tarjeta: TarjetaAbierta | null = null;
  paletaAbierta: boolean;

  private readonly pintor = new Pintor();
  readonly lienzo = this.pintor.svg;
  private readonly caja = el('div', { class: 'torv-cir-lienzo' }, this.lienzo);
  private barra: Barra | null = null;
  private paleta: Paleta | null = null;
  private pie: Pie | null = null;
  nombres: Nombres | null = null;
  private uso: Uso | null = null;
  private relojVoz: ReturnType<typeof setTimeout> | undefined;
  /** What the names were found from. */
  private nombradoDe: readonly unknown[] = [];
  private encuadre: Encuadre = { x: 0, y: 0, s: 24 };
  /** The user is at work: the view stays where it is. */
  private tocado = false;
  /** On paper the bars leave their room to the drawing. */
  private enPapel: Medida | null = null;
  /** What was typed in the card and is only shown. */
  private previaTarjeta = false;
  private readonly copias = new AvisoCopias(this);
  private readonly mide = new ResizeObserver(() => this.pinta());
  private readonly luego = porFotograma(() => this.pintaTodo());

  constructor(doc: Documento, registro: RegionRecord) {
    super(doc, registro);
    this.w ||= ANCHO;
    this.h ||= ALTO;
    this.paletaAbierta = this.w >= CON_PALETA && (innerWidth >= CON_PALETA || this.modelo.piezas.length === 0);
  }

  // --- the model ---------------------------------------------------------------------------------------------------

  get modelo(): ModeloCircuito {
    return this.data;
  }

  get sel(): Elegida | null {
    return this.sels.length === 1 ? this.sels[0]! : null;
  }

  _guarda(m: ModeloCircuito, etiqueta = 'Editar el circuito'): void {
    this._previa = null;
    this.previaTarjeta = false;
    if (m.piezas.length > MAX_PIEZAS) {
      TORV.App?.toast(`En un circuito caben ${MAX_PIEZAS} piezas.`, { tipo: 'warn' });
      this.pinta();
      return;
    }
    const pasa = traeAlterna(m, this.modelo);
    const parche = cambios(this.modelo, pasa ? { ...m, analisis: { ...m.analisis, modo: 'ca' } } : m);
    if (Object.keys(parche).length === 0) {
      this.pinta();
      return;
    }
    this.comoPropio(() => this.commit(parche, etiqueta));
    if (pasa) this.avisaAlterna();
  }

  private avisaAlterna(): void {
    const falta = faltaW(this.modelo, this.doc.graph) ? ` ${AVISO_W}` : '';
    const texto =
      'Puso una fuente alterna: el análisis del circuito pasó de continua (CC) a alterna (CA, con fasores).';
    TORV.App?.toast(`${texto}${falta} (Ctrl+Z lo deshace.)`, { tipo: 'ok', ms: 7000 });
  }

  /** After every change of the record, whoever made it. */
  protected override alCambiar(
    claves: ReadonlySet<string>,
    _antes: Readonly<ModeloCircuito>,
    origen: OrigenCambio,
  ): boolean {
    if (origen !== 'propio' && !this.escribiendo) this.tocado = false;
    const quedan = this.sels.filter(({ k, id }) => this.modelo[LISTA_DE[k]].some((x) => x.id === id));
    if (quedan.length < this.sels.length) this.sels = quedan;
    this._previa = null;
    this.pinta();
    return ['piezas', 'cables', 'tierras', 'rotulos', 'analisis'].some((k) => claves.has(k));
  }

  cambiaAnalisis(cambio: Partial<Analisis>): void {
    this._guarda({ ...this.modelo, analisis: { ...this.modelo.analisis, ...cambio } }, 'Análisis del circuito');
  }

  cambiaVista(cambio: Partial<ModeloCircuito['vista']>): void {
    this._guarda({ ...this.modelo, vista: { ...this.modelo.vista, ...cambio } }, 'Vista del circuito');
  }

  protected override guarda(parche: Partial<ModeloCircuito>): void {
    this._guarda({ ...this.modelo, ...parche }, this.paso);
  }

  /** What is typed in the card belongs to the sheet before it is saved or undone. */
  protected override recoge(): void {
    if (this.tarjeta?.abierta) this.tarjeta.confirmaPendiente();
  }

  // --- the sheet ---------------------------------------------------------------------------------------------------

  override graphSpec(): EspecGrafo {
    const calcula: FuncionCalculo = (ambito, ctx) => ({
      kind: 'circuito',
      extra: evalua(this.ahora, ambito, ctx, this.doc.graph),
    });
    return especDe(this.ahora, calcula, this.doc.graph);
  }

  override onResult(r: Resultado): void {
    this.lastResult = r;
    this.evaluado = (r.extra as Evaluacion | undefined) ?? SIN_EVALUAR;
    this.pinta();
  }

  resizable(): boolean {
    return true;
  }

  minSize(): { w: number; h: number } {
    return { w: 300, h: 240 };
  }

  override contextActions(): OpcionMenu[] {
    return acciones(this);
  }

  override contenido(): Bloque[] {
    return contenido(this);
  }

  /** The drawing takes the height that it needs: a canvas has room to go on drawing in. */
  muestraPapel(): () => void {
    const { encuadre } = this;
    this.enPapel = { w: this.caja.clientWidth, h: this.h! };
    this.pintaTodo();
    this.pie?.completa();
    const [caja, dibujo] = [this.lienzo, this.lienzo.firstElementChild!].map((n) => n.getBoundingClientRect());
    const escala = caja!.width / this.caja.offsetWidth || 1;
    const arriba = (dibujo!.top - caja!.top) / escala - AIRE_PAPEL;
    const alto = dibujo!.height / escala + 2 * AIRE_PAPEL;
    this.caja.style.setProperty('--cir-alto', `${alto}px`);
    // the drawing keeps its scale whatever the size of its canvas
    Object.assign(this.lienzo.style, { top: `${-arriba}px`, height: `${alto + Math.max(0, arriba)}px` });
    return () => {
      this.caja.style.removeProperty('--cir-alto');
      Object.assign(this.lienzo.style, { top: '', height: '' });
      this.enPapel = null;
      this.encuadre = encuadre;
      this.pintaTodo();
    };
  }

  valoresCopiados(): unknown {
    return valoresCopiados(this.modelo);
  }

  escribeDeNuevo(que: readonly string[], enLugarDe: readonly string[]): unknown {
    return escribeDeNuevo(this, que, enLugarDe);
  }

  enClaro(): string {
    const piezas = this.modelo.piezas.map((p) => [nombrePieza(p), p.valor].filter(Boolean).join(' = '));
    const resultados = lineas(this, this.nombres).flatMap((l) => (l.tono === 'ok' ? l.texto : []));
    return [...piezas, ...resultados].join('\n');
  }

  protected override nombreHablado(): string {
    const n = this.modelo.piezas.length;
    return `Circuito, ${n} ${n === 1 ? 'pieza' : 'piezas'}`;
  }

  // --- selection and tools -----------------------------------------------------------------------------------------

  elige(sels: readonly Elegida[]): void {
    this.sels = sels;
    this.pinta();
  }

  eligeHerramienta(t: Herramienta): void {
    this.herramienta = t;
    if (esTipoPieza(t) || ANOTACIONES.some((a) => a.herr === t)) this.sels = [];
    this.gesto = null;
    this._cableado = null;
    this._enTeclas = null;
    this._previa = null;
    this.pinta();
    ponCursor(this, null);
  }

  toca(): void {
    this.tocado = true;
    if (!this.selected) this.doc.select([this.id]);
    this.focus();
  }

  deFuera(): void {
    this.tocado = false;
  }

  protected override onSelect(on: boolean): void {
    this.uso?.mira();
    // a press that misses a part of the chosen circuit is not meant for all of it
    this.caja.toggleAttribute('data-dentro', on);
    if (on) return;
    // at rest the drawing stands in the middle of the whole frame again
    this.tocado = false;
    this.sels = [];
    if (this.lienzo.isConnected) this.eligeHerramienta('sel');
  }

  abrePaleta(on: boolean): void {
    this.paletaAbierta = on;
    this.pinta();
  }

  abreTarjeta(foco = 'valor'): void {
    const ui = ajeno('TarjetaPiezaUI');
    if (!ui || this.sel?.k !== 'pieza') return;
    this.tarjeta ??= new ui.Tarjeta(this);
    this.tarjeta.abre(this.sel.id, foco);
  }

  enfocaInspector(): void {
    this.luego.termina();
    if (this.sel?.k === 'pieza' && ajeno('TarjetaPiezaUI')) this.abreTarjeta();
    else this.pie?.enfoca();
  }

  enfocaBarra(): void {
    this.barra?.el.querySelector('button')?.focus({ preventScroll: true });
  }

  enfocaOmega(): void {
    this.luego.termina();
    this.barra?.campoW.focus({ preventScroll: true });
    this.barra?.campoW.select();
  }

  // --- screen ------------------------------------------------------------------------------------------------------

  override render(): void {
    this.barra = construyeBarra(this);
    this.paleta = construyePaleta(this);
    this.pie = hazPie(this);
    this.body!.append(this.barra.el, el('div', { class: 'torv-cir-medio' }, this.paleta.el, this.caja), this.pie.el);
    escuchaPuntero(this);
    this.el!.addEventListener('keydown', (ev) => alTeclear(this, ev));
    this.uso = sigueUso(
      this,
      () => this.modelo.piezas.length === 0,
      () => this.pinta(),
    );
    this.mide.observe(this.caja);
    this.pinta();
    // the card comes after the drawing; the footer has an editor of its own until then
    pide('TarjetaPiezaUI').then(
      () => this.pinta(),
      () => {},
    );
  }

  pinta(): void {
    if (this.body) this.luego();
  }

  private medida(): Medida {
    return this.enPapel ?? { w: this.caja.clientWidth, h: this.caja.clientHeight };
  }

  /** All is in sight when a drawing comes from elsewhere, and when the user's own work has left the canvas. */
  private ajusta(m: ModeloCircuito): void {
    if (this.gesto) return;
    const medida = this.medida();
    if (medida.w === 0) return;
    const { s } = this.encuadre;
    const letreros = this.herramienta === 'sel' ? [...this.pintor.cajas(), ...cajasDeCorrientes(m, s)] : [];
    const contenido = cajaDe(m, letreros, s);
    this.encuadre =
      this.tocado && !this.enPapel
        ? asoma(contenido, this.encuadre, medida, m.vista.paso)
        : encuadra(contenido, medida, m.vista.paso);
  }

  /** Bar and palette come and go without moving what is drawn, as long as it stays in sight. */
  private muestraUtiles(): void {
    const [barra, paleta] = [this.barra?.el, this.paleta?.el];
    if (!barra || !paleta || !this.uso) return;
    this.uso.mira();
    const sinBarra = !this.uso.en;
    const sinPaleta = sinBarra || !this.paletaAbierta;
    if (barra.hidden === sinBarra && paleta.hidden === sinPaleta) return;
    const esquina = (): P2 => [this.caja.offsetLeft, this.caja.offsetTop];
    const [x, y] = esquina();
    [barra.hidden, paleta.hidden] = [sinBarra, sinPaleta];
    const [x2, y2] = esquina();
    this.encuadre = { ...this.encuadre, x: this.encuadre.x + x - x2, y: this.encuadre.y + y - y2 };
  }

  private pintaTodo(): void {
    const m = this._previa ?? this.ahora;
    this.el?.classList.toggle('es-vacia', m.piezas.length === 0);
    if (!this.gesto) this.muestraUtiles();
    this.ajusta(m);
    const { x, y, s } = this.encuadre;
    for (const [clave, v] of Object.entries({ x, y, s })) this.caja.style.setProperty(`--cir-${clave}`, `${v}px`);
    const { puntosUnion } = EsquemaCircuito.geometria(m);
    const { encuadre, sels, evaluado } = this;
    this.pintor.pinta({ m, encuadre, sels, evaluado, uniones: puntosUnion });
    this.nombres = this.nombra(m);
    this.pintor.pintaNombres(
      this.nombres && m.vista.resultados ? trazosDeNombres(m, this.nombres, this.pintor.cajas(), s) : [],
    );
    this._pintaCapa();
    // a drag changes nothing of what stands around the drawing
    if (!this.gesto) this.pintaMarco();
  }

  protected override beforeUnmount(): void {
    this.uso?.termina();
    this.copias.termina();
    clearTimeout(this.relojVoz);
  }

  private pintaMarco(): void {
    this.barra?.alDia();
    this.paleta?.alDia();
    this.pie?.pinta(this.nombres);
    this.copias.alDia();
    clearTimeout(this.relojVoz);
    this.relojVoz = setTimeout(() => {
      this.lienzo.ariaLabel = cifrasHabladas(enPalabras(this, this.nombres));
    }, CALMA);
    this.tarjeta?.sigue();
  }

  private nombra(m: ModeloCircuito): Nombres | null {
    const { res } = this.evaluado;
    if (!res?.ok) return null;
    if (this.gesto && this.nombres && m.piezas.length > MUCHAS) {
      this.nombradoDe = [];
      return conPiezas(this.nombres, m);
    }
    const cajas = this.pintor.cajas();
    const { s } = this.encuadre;
    const letreros = cajas.map(({ x, y, w, h }) => [x, y, w, h].join(' ')).join();
    const de = [m.piezas, m.cables, m.tierras, m.rotulos, s, letreros];
    // while a slider moves only the values change, and no name looks for another place
    if (this.nombres && de.every((x, i) => x === this.nombradoDe[i])) return this.nombres;
    this.nombradoDe = de;
    return nombresDe(m, EsquemaCircuito.topologia(m).nodos, res, cajas, s);
  }

  _pintaCapa(): void {
    this.pintor.ponGestos(capa(this, this.encuadre.s));
  }

  muestra(m: ModeloCircuito | null): void {
    this._previa = m;
    this.luego();
    this.luego.termina();
  }

  /** A value that is being typed in the card, on the drawing; null takes it back. */
  _vistaPreviaTarjeta(c: { id: string; valor: string } | null): void {
    if (this.gesto || this._cableado || this._fantasma || (!c && !this.previaTarjeta)) return;
    this.previaTarjeta = c !== null;
    const piezas = this.modelo.piezas.map((p) => (p.id === c?.id ? { ...p, valor: c.valor } : p));
    this.muestra(c && { ...this.modelo, piezas });
  }

  llevaFantasma(f: Fantasma | null): void {
    this._fantasma = f;
    this._pintaCapa();
  }

  enRejilla({ clientX, clientY }: { clientX: number; clientY: number }): P2 {
    const { left, top, width } = this.lienzo.getBoundingClientRect();
    const zoom = width / (this.caja.clientWidth || 1) || 1;
    const { x, y, s } = this.encuadre;
    return [((clientX - left) / zoom - x) / s, ((clientY - top) / zoom - y) / s];
  }

  pasoEnPantalla(): number {
    return (this.encuadre.s * this.lienzo.getBoundingClientRect().width) / (this.caja.clientWidth || 1);
  }

  centro(): P2 {
    const { w, h } = this.medida();
    const { x, y, s } = this.encuadre;
    return [Math.round((w / 2 - x) / s) + 0, Math.round((h / 2 - y) / s) + 0];
  }

  // --- what the card of a part calls -------------------------------------------------------------------------------

  _elemento({ k, id }: Elegida): { id: string } | null {
    return this.modelo[LISTA_DE[k]].find((x) => x.id === id) ?? null;
  }

  agregaPieza(tipo: TipoPieza, a: P2, b: P2): void {
    ediciones.agregaPieza(this, tipo, a, b);
  }

  cambiaPieza(id: string, cambio: Parameters<typeof ediciones.cambiaPieza>[2], etiqueta?: string): void {
    ediciones.cambiaPieza(this, id, cambio, etiqueta);
  }

  cambiaTipoPieza(id: string, tipo: TipoPieza): ReturnType<typeof cambiaTipoPieza> {
    return cambiaTipoPieza(this, id, tipo);
  }

  hazDeslizador(id: string, nombre?: string): Promise<Region | null> {
    return hazDeslizador(this, id, nombre);
  }

  giraElegida(sentido: 1 | -1): void {
    ediciones.giraElegida(this, sentido);
  }

  reflejaElegida(eje?: 'h' | 'v'): void {
    ediciones.reflejaElegida(this, eje);
  }

  inviertePieza(): void {
    ediciones.inviertePieza(this);
  }

  ladoElegida(): void {
    ediciones.ladoElegida(this);
  }

  borra(lista: readonly Elegida[]): void {
    ediciones.borra(this, lista);
  }
}
