import type { AlgunTrazo, CapaInstrumentos } from '../../core/ajenos';
import type { Bloque } from '../../core/documento/contenido';
import type { Caja, Documento, OpcionMenu, RegionRecord } from '../../core/documento/tipos';
import { conDedo, el, svg } from '../../kits/dom';
import type { P2 } from '../../kits/plano/tipos';
import {
  anchoTexto,
  cajaDe,
  conocido,
  esEmoji,
  FUENTE_EMOJI,
  leeTrazos,
  limpiaTxt,
  mueve,
} from '../../math/dibujo/trazos';
import { TORV } from '../../torv';
import { BaseRegion } from '../base';
import { estuche } from './barra';
import { contenido } from './contenido';
import { despliega } from './desplegable';
import { anade, quita } from './ediciones';
import { ponEmoji } from './emojis/pon';
import { selectorEmojis } from './emojis/selector';
import { enPalabras } from './en-palabras';
import { abreEditorTexto, asientaTexto, cierraEditorTexto, editaTexto, editorTextoAbierto } from './escribe';
import { sueltaGesto } from './gestos/arrastre';
import { pintaAsas } from './gestos/asas';
import { tomaLapiz } from './gestos/pluma';
import { escucha } from './gestos/pulsa';
import { medidas } from './guarda';
import './inspector';
import { opciones } from './menu';
import { Pintor } from './pinta/pintor';
import * as porta from './portapapeles';
import { alTeclear } from './teclas';
import { capa, type DatosDibujo } from './tipos';

const avisoAjenos = (n: number): string =>
  n === 1
    ? 'Este dibujo trae 1 objeto hecho con una versión más nueva: no se puede ver aquí, pero se guarda intacto.'
    : `Este dibujo trae ${n} objetos hechos con una versión más nueva: no se pueden ver aquí, pero se guardan intactos.`;

const esPapel = (r: unknown): r is DibujoRegion => r instanceof DibujoRegion;

const tarjetaVacia = (): HTMLElement =>
  el(
    'div',
    { class: 'torv-dib-vacio torv-no-imprime' },
    el('i', { class: 'fa-solid fa-pen-ruler', 'aria-hidden': 'true' }),
    el('b', { class: 'torv-dib-vacio-txt' }, 'Papel de dibujo'),
    el(
      'span',
      { class: 'torv-dib-vacio-sub' },
      'Elige el lápiz, una figura o un instrumento en la barra de abajo y traza aquí.',
    ),
  );

/** A sheet of tracing paper over the worksheet, with strokes that are chosen and changed one by one. */
export class DibujoRegion extends BaseRegion<DatosDibujo> {
  static readonly validateData = (r: RegionRecord, avisa: (texto: string) => void): DatosDibujo => ({
    trazos: leeTrazos(r.trazos, avisa),
  });
  static readonly porReferencia = ['trazos'];

  static readonly FUENTE_EMOJI = FUENTE_EMOJI;
  static readonly cajaDe = cajaDe;
  static readonly mueve = mueve;
  static readonly esEmoji = esEmoji;
  static readonly limpiaTxt = limpiaTxt;
  static readonly anchoTexto = anchoTexto;
  static readonly abreEditorTexto = abreEditorTexto;
  static readonly editorTextoAbierto = editorTextoAbierto;
  static readonly cierraEditorTexto = cierraEditorTexto;
  static readonly asientaTexto = asientaTexto;
  static readonly fijaPortapapeles = porta.fijaPortapapeles;
  static readonly hayFiguras = porta.hayFiguras;
  static readonly paqueteFiguras = porta.paqueteFiguras;
  static readonly desempaqueta = porta.desempaqueta;
  static readonly ponEmoji = ponEmoji;
  static papelConFiguras(doc: Documento): DibujoRegion | null {
    return porta.papelConFiguras(doc, esPapel) as DibujoRegion | null;
  }
  static pegaFigurasEnHoja(_app?: unknown, trazos?: AlgunTrazo[], papel?: DibujoRegion): boolean {
    return TORV.App ? porta.pegaEnHoja(TORV.App, esPapel, trazos, papel) : false;
  }
  /** The emojis under a button, or by themselves. */
  static abreSelectorEmojis(ancla: HTMLElement | null = null): void {
    const selector = selectorEmojis({
      alElegir(ch, sello) {
        cierra();
        ponEmoji(capa() as CapaInstrumentos | null, ch, sello);
      },
    });
    const cierra = despliega(ancla, 'is-emojis', 'Emojis', selector.el);
    selector.enfoca();
  }

  override readonly calco = true;
  readonly svg = svg('svg', { class: 'torv-dib-svg', role: 'img', 'aria-label': 'Dibujo con instrumentos' });
  readonly svgAsas = svg('svg', { class: 'torv-dib-asas torv-no-imprime', 'aria-hidden': 'true' });
  varias = false;
  private readonly pintor = new Pintor(this.svg, this.id);
  private readonly aviso = el('div', { class: 'torv-dib-aviso torv-no-imprime', hidden: true });
  private readonly vacio = tarjetaVacia();
  private eleccion: number[] = [];
  private dichos: readonly AlgunTrazo[] | null = null;
  private vivos: readonly AlgunTrazo[] | null = null;
  private sinZoom: (() => void) | null = null;

  constructor(doc: Documento, registro: RegionRecord) {
    super(doc, registro);
    if (!this.w || !this.h) Object.assign(this, medidas(this.data.trazos));
  }

  get trazos(): readonly AlgunTrazo[] {
    return this.vivos ?? this.data.trazos;
  }
  get sel(): number {
    return this.eleccion.length === 1 ? this.eleccion[0]! : -1;
  }
  get multi(): readonly number[] {
    return this.eleccion.length > 1 ? this.eleccion : [];
  }

  // --- screen ----------------------------------------------------------------------------------------------------

  override render(): void {
    const pista = 'Papel de dibujo: pulsa para elegirlo, arrastra para moverlo';
    const pestana = el(
      'div',
      { class: 'torv-dib-tab torv-no-imprime', title: pista },
      el('i', { class: 'fa-solid fa-pen-ruler', 'aria-hidden': 'true' }),
    );
    this.body!.append(this.svg, pestana, this.svgAsas, this.aviso, this.vacio);
    escucha(this, this.pintor);
    this.el!.addEventListener('keydown', (ev) => alTeclear(this, ev));
    this.pinta();
  }

  private pinta(): void {
    const { trazos } = this;
    this.pintor.pinta(trazos, this.eleccion);
    if (trazos !== this.dichos) this.svg.ariaLabel = enPalabras(trazos);
    this.dichos = trazos;
    this.vacio.hidden = trazos.length > 0;
    this.el?.classList.toggle('is-vacio', trazos.length === 0);
    const ajenos = trazos.reduce((n, t) => n + (conocido(t) ? 0 : 1), 0);
    this.aviso.hidden = ajenos === 0;
    this.aviso.textContent = ajenos > 0 ? avisoAjenos(ajenos) : '';
    this.pintaAsas();
  }

  private pintaAsas(): void {
    const enMano = pintaAsas(this);
    this.el?.classList.toggle('is-editando', enMano);
    if (this.selected) TORV.App?.sheet.els.ctxbar.classList.toggle('is-tapada', enMano || conDedo());
  }

  muestra(trazos: readonly AlgunTrazo[] | null): void {
    this.vivos = trazos;
    this.pinta();
  }

  override onGeometry(): void {
    const [w, h] = [this.w || 1, this.h || 1];
    for (const lienzo of [this.svg, this.svgAsas]) lienzo.setAttribute('viewBox', `0 0 ${w} ${h}`);
    this.pintor.tamano(w, h);
  }

  protected override alCambiar(claves: ReadonlySet<string>, antes: Readonly<DatosDibujo>): false {
    if (claves.has('trazos')) {
      this.vivos = null;
      this.eleccion = this.sigueElegidos(antes.trazos);
      this.pinta();
      if (this.selected) estuche.pinta();
    }
    return false;
  }

  /** The same strokes in the new list; in one as long as before, those in their places. */
  private sigueElegidos(antes: readonly AlgunTrazo[]): number[] {
    const { trazos } = this.data;
    if (antes.length === trazos.length) return this.eleccion;
    return this.eleccion.map((i) => trazos.indexOf(antes[i]!)).filter((i) => i >= 0);
  }

  protected override onSelect(on: boolean): void {
    this.sinZoom?.();
    this.sinZoom = on ? (TORV.App?.sheet.on('zoom', () => this.pintaAsas()) ?? null) : null;
    if (on) {
      this.pintaAsas();
      estuche.sigue(this);
      void tomaLapiz(this);
      return;
    }
    sueltaGesto(this);
    TORV.App?.sheet.els.ctxbar.classList.remove('is-tapada');
    this.varias = false;
    this.eleccion = [];
    this.pinta();
    estuche.suelta(this);
  }

  protected override nombreHablado(): string {
    const n = this.trazos.length;
    return `Dibujo, ${n} ${n === 1 ? 'trazo' : 'trazos'}`;
  }

  local({ clientX, clientY }: { clientX: number; clientY: number }): P2 {
    const caja = this.svg.getBoundingClientRect();
    const k = caja.width / (this.w || 1) || 1;
    return [(clientX - caja.left) / k, (clientY - caja.top) / k];
  }

  // --- chosen strokes --------------------------------------------------------------------------------------------

  elegidos(): number[] {
    return [...this.eleccion];
  }

  eligeVarios(indices: readonly number[]): void {
    this.eleccion = [...new Set(indices)].filter((i) => conocido(this.trazos[i])).sort((a, b) => a - b);
    this.pinta();
    if (!this.selected) return;
    estuche.pinta();
    if (!this.el?.contains(document.activeElement)) this.focus();
  }

  seleccionaTrazo(i: number): void {
    this.eligeVarios([i]);
  }

  alternaEnSeleccion(i: number): void {
    this.eligeVarios(this.eleccion.includes(i) ? this.eleccion.filter((x) => x !== i) : [...this.eleccion, i]);
  }

  alternaVarias(on = !this.varias): void {
    this.varias = on;
    estuche.pinta();
  }

  // --- strokes from elsewhere ------------------------------------------------------------------------------------

  /** Strokes that stand where they are on the sheet. */
  anadeTrazos(enHoja: readonly unknown[], label?: string): boolean {
    return anade(this, enHoja, label);
  }

  quitaTrazos(indices: readonly number[], label?: string): boolean {
    return quita(this, indices, label);
  }

  trazosAbsolutos(): { t: AlgunTrazo; i: number }[] {
    return this.trazos.map((t, i) => ({ t: mueve(t, this.x, this.y), i }));
  }

  /** Each stroke that is seen, and its place on the sheet. */
  enHoja(): { el: SVGElement; caja: Caja }[] {
    return this.pintor.pintados.flatMap(({ t, el: nodo }) => {
      const m = cajaDe([t]);
      return m ? [{ el: nodo, caja: { x: this.x + m[0], y: this.y + m[1], w: m[2] - m[0], h: m[3] - m[1] } }] : [];
    });
  }

  /** Shows a stroke as about to go. */
  atenua(t: AlgunTrazo, on: boolean): void {
    this.pintor.atenua(t, on);
  }

  copiaFiguras(cortar: boolean): { texto: string; n: number } | null {
    return porta.copiaFiguras(this, cortar);
  }

  pegaFiguras(trazos: readonly AlgunTrazo[], d = 0): boolean {
    return porta.pegaFiguras(this, trazos, d);
  }

  editaTexto(i: number): boolean {
    return editaTexto(this, i);
  }

  // --- sheet -----------------------------------------------------------------------------------------------------

  override contenido(): Bloque[] {
    return contenido(this);
  }

  resizable(): boolean {
    return true;
  }

  override contextActions(): OpcionMenu[] {
    return opciones(this, () => void DibujoRegion.pegaFigurasEnHoja(TORV.App, undefined, this));
  }
}
