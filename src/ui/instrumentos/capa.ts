import type {
  CapaInstrumentos,
  ClaveInstrumento,
  CuentasFigura,
  HerramientaDibujo,
  TrazoNuevo,
} from '../../core/ajenos';
import { PX_CM } from '../../core/medidas';
import type { ServiciosApp } from '../../core/servicios';
import { Emojis } from '../../datos/emojis';
import { acota, coma } from '../../kits/comun';
import { el, oyentes, svg } from '../../kits/dom';
import type { P2 } from '../../kits/plano/tipos';
import { Figuras } from '../../math/dibujo/figuras';
import { FigurasFisica } from '../../math/dibujo/figuras-fisica';
import { cajaDe, esEmoji, limpiaLista } from '../../math/dibujo/trazos';
import { INSTRUMENTOS } from '../../math/dibujo/trazos/utiles';
import { DibujoRegion } from '../../regions/dibujo';
import { estuche } from '../../regions/dibujo/barra';
import { pintaPar } from '../../regions/dibujo/pinta/trazo';
import { TORV } from '../../torv';
import { Destino } from './anade';
import { enlazaCursor } from './cursor';
import { empieza, enlazaPulsa } from './gestos';
import {
  type CajaInst,
  CLAVES,
  cajaDeInstrumento,
  GRADO,
  type Instrumento,
  longitud,
  radioTransp,
  type Sobre,
  type Unidad,
} from './medidas';
import { nace, PISTAS } from './nace';
import { PintorInstrumentos } from './pinta';
import { enlazaTeclas } from './teclas';
import { Tinta } from './tinta';
import { hit } from './toca';

interface Eventos {
  cambio: ClaveInstrumento[];
  seleccion: ClaveInstrumento[];
  trazo: { region: DibujoRegion; n: number };
  medida: { tipo: 'angulo' | 'cursor' | 'radio'; valor: number };
}

const UTILES = new Set<HerramientaDibujo>(['lapiz', 'pluma', 'borrador', 'figura', 'emoji', 'texto']);
const CUENTAS: Record<keyof CuentasFigura, ['figuraLados' | 'figuraPuntas' | 'figuraDientes', number, number]> = {
  lados: ['figuraLados', 3, 60],
  puntas: ['figuraPuntas', 3, 30],
  dientes: ['figuraDientes', 6, 40],
};
const NUEVO = { w: 300, h: 220 };

/**
 * The instruments over the paper, and the tool in hand. Nothing drawn stays here: each finished stroke goes into a drawing
 * of the sheet. The instruments themselves are not saved.
 */
export class Instrumentos implements CapaInstrumentos {
  static readonly CLAVES = CLAVES;
  static readonly NOMBRES = Object.fromEntries(INSTRUMENTOS.map(([clave, nombre]) => [clave, nombre]));

  /** The one layer of the application, made when it is first asked for; null while there is no sheet. */
  static para(app: unknown = TORV.App): Instrumentos | null {
    const de = app as (ServiciosApp & { _instrumentos?: CapaInstrumentos | null }) | undefined;
    if (!de?.sheet?.els.paper) return null;
    if (de._instrumentos instanceof Instrumentos && de._instrumentos.el.isConnected) return de._instrumentos;
    const capa = new Instrumentos(de);
    de._instrumentos = capa;
    // its buttons follow the layer from now on
    de.ribbon?.sync();
    return capa;
  }

  readonly el = el('div', { class: 'torv-inst-capa torv-no-imprime', 'aria-hidden': 'true' });
  readonly tinta: Tinta;
  sobre: Sobre = { regla: null, transportador: null, escuadra: null, cartabon: null, compas: null };
  modo: HerramientaDibujo = 'puntero';
  lapiz = { color: 'tinta', grosor: 2 };
  figuraId = '';
  figuraRelleno: string | null = null;
  figuraLados = 6;
  figuraPuntas = 5;
  figuraDientes = 12;
  emojiCh = '⭐';
  textoTam = 20;
  /** A pen has drawn: from then on fingers move the sheet, and a palm that rests on it draws nothing. */
  conPluma = false;
  /** What was pressed with last, anywhere on the page. */
  ultimo = 'mouse';

  private readonly pintor = new PintorInstrumentos();
  private readonly previa = svg('svg', { class: 'torv-inst-dibujo' });
  private readonly rotulo = el('span', { class: 'torv-inst-medida', hidden: true });
  private readonly destino: Destino;
  private elegidos = new Set<ClaveInstrumento>();
  private readonly subs = new Map<keyof Eventos, ((dato: never) => void)[]>();
  private readonly vida = oyentes();
  private readonly remira: () => void;

  private constructor(readonly app: ServiciosApp) {
    const { paper } = app.sheet.els;
    this.tinta = new Tinta(paper);
    this.destino = new Destino(app);
    this.el.append(this.pintor.el, this.previa, this.rotulo);
    paper.append(this.el);
    enlazaPulsa(this, this.vida);
    this.remira = enlazaCursor(this, this.vida);
    enlazaTeclas(this, this.vida);
    this.vida.alAcabar(app.sheet.on('pages', () => this.reencuadra()));
    this.on('cambio', () => estuche.pinta());
    this.on('seleccion', () => app._updateStatus?.());
  }

  destruye(): void {
    this.vida.termina();
    this.el.remove();
    this.subs.clear();
  }

  // --- events ----------------------------------------------------------------------------------------------------

  on<E extends keyof Eventos>(ev: E, fn: (dato: Eventos[E]) => void): void {
    this.subs.set(ev, [...(this.subs.get(ev) ?? []), fn]);
  }

  emite<E extends keyof Eventos>(ev: E, dato: Eventos[E]): void {
    for (const fn of this.subs.get(ev) ?? []) {
      try {
        (fn as (d: Eventos[E]) => void)(dato);
      } catch (error) {
        console.error('instrumentos', ev, error);
      }
    }
  }

  private cambia(): void {
    this.emite('cambio', this.abiertos());
  }

  // --- places ----------------------------------------------------------------------------------------------------

  get W(): number {
    return this.app.sheet._W ?? 816;
  }
  get H(): number {
    return this.app.sheet._H ?? 1056;
  }
  /** The unit in which lengths are read: that of the ruler. */
  get unidad(): Unidad {
    return this.sobre.regla?.unidad ?? 'cm';
  }

  punto(ev: { clientX: number; clientY: number }): P2 {
    const { x, y } = this.app.sheet.paperPoint(ev);
    return [x, y];
  }

  /** What is seen of the paper. */
  vista(): CajaInst {
    const { canvas } = this.app.sheet.els;
    const caja = canvas.getBoundingClientRect();
    const [x, y] = this.punto({ clientX: caja.left, clientY: caja.top });
    const z = this.app.sheet.zoom;
    return { x, y, w: canvas.clientWidth / z, h: canvas.clientHeight / z };
  }

  hit([x, y]: P2): ReturnType<typeof hit> {
    return hit(this.sobre, [x, y], this.W, this.H);
  }

  // --- instruments -----------------------------------------------------------------------------------------------

  abiertos(): ClaveInstrumento[] {
    return CLAVES.filter((k) => this.sobre[k]);
  }
  hay(clave: ClaveInstrumento): boolean {
    return this.sobre[clave] !== null;
  }
  hayAlguno(): boolean {
    return this.abiertos().length > 0;
  }

  abre(clave: ClaveInstrumento): this {
    if (!CLAVES.includes(clave) || this.sobre[clave]) return this;
    this.pon(clave, nace(clave, this));
    this.reencuadra();
    this.cambia();
    this.app.toast(PISTAS[clave], { tipo: 'info', ms: 4200 });
    return this;
  }

  /** Changes an instrument. Its record is never changed in place. */
  pon(clave: ClaveInstrumento, cambios: Partial<Instrumento> | null): void {
    const nuevo = cambios && { ...this.sobre[clave], ...cambios };
    this.sobre = { ...this.sobre, [clave]: nuevo };
  }

  cierra(clave: ClaveInstrumento): void {
    this.cierraVarios([clave]);
  }
  alterna(clave: ClaveInstrumento): void {
    if (this.hay(clave)) this.cierra(clave);
    else this.abre(clave);
  }
  cierraTodo(): void {
    this.cierraVarios(CLAVES);
  }
  cierraSeleccionados(): void {
    this.cierraVarios(this.seleccionados());
  }
  private cierraVarios(claves: readonly ClaveInstrumento[]): void {
    for (const clave of claves) this.pon(clave, null);
    this.selecciona(this.seleccionados());
    this.redibuja();
    this.cambia();
  }

  /** Holds every instrument inside the paper. */
  reencuadra(): void {
    const { W, H } = this;
    for (const clave of this.abiertos()) {
      const o = this.sobre[clave]!;
      const suyos =
        clave === 'transportador'
          ? { r: radioTransp(this.sobre.transportador!.r, W) }
          : clave === 'regla'
            ? { len: acota(this.sobre.regla!.len, 160, 1.2 * W) }
            : {};
      const m = 'r' in suyos ? suyos.r! + 46 : 30;
      const dentro = (v: number, largo: number): number =>
        acota(v, Math.min(m, largo / 2), Math.max(largo - m, largo / 2));
      this.pon(clave, { ...suyos, cx: dentro(o.cx, W), cy: dentro(o.cy, H) });
    }
    this.redibuja();
  }

  marcaAngulo(g: number): this {
    const t = this.sobre.transportador;
    if (!t || !Number.isFinite(g)) return this;
    const d = ((g % 360) + 360) % 360;
    const brazoDeg = Math.round((t.modo === 180 && d > 180 ? 180 : d) * 10) / 10;
    this.pon('transportador', { brazoDeg, brazoOn: true });
    this.redibuja();
    this.emite('medida', { tipo: 'angulo', valor: brazoDeg });
    return this;
  }

  angulo(): number | null {
    const t = this.sobre.transportador;
    return t?.brazoOn ? t.brazoDeg : null;
  }
  radioCompas(): number | null {
    return this.sobre.compas && this.sobre.compas.r / PX_CM;
  }

  // --- chosen instruments ----------------------------------------------------------------------------------------

  seleccionados(): ClaveInstrumento[] {
    return CLAVES.filter((k) => this.elegidos.has(k) && this.sobre[k]);
  }
  haySeleccion(): boolean {
    return this.seleccionados().length > 0;
  }
  selecciona(claves: readonly string[], sumar = false): this {
    const nuevos = new Set(
      CLAVES.filter((k) => this.sobre[k] && (claves.includes(k) || (sumar && this.elegidos.has(k)))),
    );
    const igual = nuevos.size === this.elegidos.size && [...nuevos].every((k) => this.elegidos.has(k));
    this.elegidos = nuevos;
    if (igual) return this;
    this.redibuja();
    this.emite('seleccion', this.seleccionados());
    return this;
  }
  deselecciona(): void {
    this.selecciona([]);
  }
  mueveSeleccionados(dx: number, dy: number): void {
    for (const k of this.seleccionados()) this.pon(k, { cx: this.sobre[k]!.cx + dx, cy: this.sobre[k]!.cy + dy });
    this.reencuadra();
  }
  enCaja(x: number, y: number, w: number, h: number): ClaveInstrumento[] {
    return this.abiertos().filter((k) => {
      const c = this.caja(k)!;
      return c.x < x + w && x < c.x + c.w && c.y < y + h && y < c.y + c.h;
    });
  }
  caja(clave: ClaveInstrumento): CajaInst | null {
    const o = this.sobre[clave];
    return o && cajaDeInstrumento(o, clave);
  }

  // --- the tool in hand ------------------------------------------------------------------------------------------

  setModo(m: HerramientaDibujo): this {
    this.modo = UTILES.has(m) ? m : 'puntero';
    // who takes a pencil up with a finger draws with it
    if (this.ultimo === 'touch') this.conPluma = false;
    // a label half written is not lost
    if (this.modo !== 'texto') DibujoRegion.cierraEditorTexto(true);
    this.el.classList.toggle('is-activa', this.modo !== 'puntero');
    const { ctxbar, crosshair, layer } = this.app.sheet.els;
    layer.classList.toggle('con-util', this.modo !== 'puntero');
    for (const nodo of [ctxbar, crosshair]) nodo.classList.toggle('is-quieta', this.modo !== 'puntero');
    this.el.style.cursor = TORV.Cursores?.para({ modo: this.modo }) ?? '';
    this.cambia();
    return this;
  }

  empieza(ev: PointerEvent): void {
    empieza(this, ev);
  }

  setLapiz(cambios: Partial<CapaInstrumentos['lapiz']>): void {
    this.lapiz = { ...this.lapiz, ...cambios };
    this.redibuja();
    this.cambia();
  }

  setFigura(id: string, relleno?: string | null, cuentas: Partial<CuentasFigura> = {}): this {
    if (Figuras.figura(id)) this.figuraId = id;
    if (relleno !== undefined) this.figuraRelleno = relleno || null;
    for (const [clave, [campo, min, max]] of Object.entries(CUENTAS)) {
      const n = cuentas[clave as keyof CuentasFigura];
      if (n) this[campo] = acota(Math.trunc(n), min, max);
    }
    if (this.modo === 'figura') this.cambia();
    else this.setModo('figura');
    return this;
  }

  setEmoji(ch: string): void {
    this.emojiCh = ch;
    this.setModo('emoji');
  }

  // --- into drawings ---------------------------------------------------------------------------------------------

  region(): DibujoRegion | null {
    return this.destino.region();
  }

  anade(
    trazos: readonly TrazoNuevo[],
    etiqueta?: string,
    enNuevo = false,
    holgura?: { w: number; h: number },
  ): boolean {
    const region = this.destino.anade(trazos, etiqueta, enNuevo, holgura);
    if (region) this.emite('trazo', { region, n: trazos.length });
    return region !== null;
  }

  /** The middle of what is seen of the drawing in use; of the sheet, when it is out of sight. */
  private centroVisible(): { c: P2; enNuevo: boolean } {
    const v = this.vista();
    const r = this.region();
    const ve = r && {
      x0: Math.max(v.x, r.x),
      y0: Math.max(v.y, r.y),
      x1: Math.min(v.x + v.w, r.x + (r.w ?? 0)),
      y1: Math.min(v.y + v.h, r.y + (r.h ?? 0)),
    };
    const decimo = (n: number): number => Math.round(n * 10) / 10;
    if (ve && ve.x1 - ve.x0 > 20 && ve.y1 - ve.y0 > 20) {
      return { c: [decimo((ve.x0 + ve.x1) / 2), decimo((ve.y0 + ve.y1) / 2)], enNuevo: false };
    }
    this.destino.olvida();
    const x = acota(v.x + v.w / 2, 0, this.W);
    return { c: [decimo(x), decimo(acota(v.y + v.h / 2, 0, this.H))], enNuevo: true };
  }

  /** Chooses what was put down last, ready to be moved. */
  private eligeUltimo(): void {
    const r = this.region();
    if (this.modo !== 'puntero') this.setModo('puntero');
    if (!r) return;
    if (!r.selected || this.app.doc.selection.size > 1) this.app.doc.select([r.id]);
    r.seleccionaTrazo(r.trazos.length - 1);
  }

  poneEmoji(ch: string, lado = 64): boolean {
    if (!esEmoji(ch)) return false;
    const { c, enNuevo } = this.centroVisible();
    const label = `Emoji ${Emojis.busca(ch)?.n ?? ch}`;
    if (!this.anade([{ t: 'emoji', ch, o: c, s: lado }], label, enNuevo, NUEVO)) return false;
    this.eligeUltimo();
    return true;
  }

  ponePieza(id: string, op: Record<string, unknown> = {}): boolean {
    const p = FigurasFisica.pieza(id);
    if (!p) return false;
    const { c, enNuevo } = this.centroVisible();
    const pieza = FigurasFisica.crea(id, ...c, { c: this.lapiz.color, ...op });
    const caja = pieza && cajaDe([pieza]);
    if (!pieza || !caja) return false;
    const holgura = { w: caja[2] - caja[0] + 120, h: caja[3] - caja[1] + 100 };
    if (!this.anade([pieza as unknown as TrazoNuevo], p.nombre, enNuevo, holgura)) return false;
    this.eligeUltimo();
    return true;
  }

  private get linea(): { c: string; g: number } {
    return { c: this.lapiz.color, g: this.lapiz.grosor };
  }

  /** The angle marked on the protractor: both sides and its arc. */
  trazaAngulo(): boolean {
    const t = this.sobre.transportador;
    if (!t) return false;
    const { cx, cy, r, ang, brazoDeg } = t;
    const a = ang - brazoDeg * GRADO;
    const lado = (x: number): TrazoNuevo => ({
      ...{ t: 'seg', p: [cx, cy, cx + r * Math.cos(x), cy + r * Math.sin(x)] },
      ...this.linea,
    });
    const giro = { a0: ang, a1: a, anti: brazoDeg > 0 };
    const arco: TrazoNuevo = {
      t: 'arco',
      o: [cx, cy],
      r: 0.3 * r,
      ...giro,
      ...this.linea,
      g: Math.max(1, this.lapiz.grosor - 0.5),
    };
    return this.anade([lado(ang), lado(a), arco], coma(`Ángulo de ${brazoDeg}°`));
  }

  trazaCircunferencia(): boolean {
    const o = this.sobre.compas;
    if (!o) return false;
    const radio = longitud(o.r, 'cm');
    const trazo: TrazoNuevo = { t: 'circ', o: [o.cx, o.cy], r: o.r, ...this.linea };
    if (!this.anade([trazo], `Circunferencia de ${radio} de radio`)) return false;
    this.app.toast(`Circunferencia de radio ${radio}.`, { tipo: 'ok', ms: 2200 });
    return true;
  }

  // --- painting --------------------------------------------------------------------------------------------------

  redibuja(): void {
    const { sobre, W, H } = this;
    this.pintor.pinta({ sobre, W, H, elegidos: this.seleccionados(), color: this.lapiz.color });
    this.remira();
  }

  /** Shows strokes that are still being drawn, as they will be. */
  muestra(trazos: readonly TrazoNuevo[]): void {
    const limpios = limpiaLista(trazos.map((t) => ({ ...this.linea, ...t }))) as Parameters<typeof pintaPar>[0][];
    this.previa.replaceChildren(...limpios.map((t) => pintaPar(t, () => null).visible));
  }

  /** A measure beside the pointer; without a text there is none. */
  mide(t: string, [x, y]: P2 = [0, 0]): void {
    this.rotulo.hidden = !t;
    if (!t) return;
    this.rotulo.textContent = t;
    this.rotulo.style.left = `${acota(x, 40, Math.max(40, this.W - 40))}px`;
    this.rotulo.style.top = `${Math.max(12, y)}px`;
  }
}
