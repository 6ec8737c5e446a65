import type { Documento, OpcionMenu, RegionRecord } from '../../core/documento/tipos';
import type { Ambito, Contexto } from '../../core/evaluador/contexto';
import type { EspecGrafo, Respuesta, Resultado } from '../../core/grafo/tipos';
import { motivoDe } from '../../kits/comun';
import { copiaTexto, descarga, el, escapaXml } from '../../kits/dom';
import { cifrasHabladas } from '../../kits/hablada';
import { TORV } from '../../torv';
import { BaseRegion, teclaEnTarjeta } from '../base';
import { icono } from '../math/piezas';
import { hazBarra } from './barra';
import { acercada, girada, INICIAL, saneaCamara, VISTAS, type Vista } from './camara';
import { Editor } from './editor';
import { enPalabras } from './en-palabras';
import { Lienzo } from './lienzo';
import { cargaMotor3D } from './motor';
import { errorDeTodas, lecturas, muestrea } from './muestrea';
import { PLANTILLAS } from './plantillas';
import { conEjemplos, normaliza, saneaTrazo, trazoNuevo } from './registro';
import { type Caja, Ejes } from './sostiene';
import type { Camara, DatosPlot3D, Formato, Lugar, Serie3D, Trazo3D } from './tipos';
import { lineasDeVolumen } from './volumen';

const [ANCHO, ALTO] = [520, 400];
/** While something moves a surface, it is drawn with so many places on a side; at rest, with all. */
const LADO_VIVO = 50;
const [SEGUIDAS, REPOSO] = [250, 300];
const PAUSA_ZOOM = 700;
/** Of the scene that turns by itself, in radians a frame. */
const GIRO = 0.012;

const DEL_DIBUJO = ['traces', 'opts', 'camara'];

/** Surfaces, curves, points and fields in space, sampled again whenever a name that they read changes. */
export class Plot3DRegion extends BaseRegion<DatosPlot3D> {
  protected override readonly marco = 'lleno';
  override readonly dibujoEntero = true;
  static validateData = normaliza;
  static porReferencia = ['traces'];
  static cargaMotor3D = cargaMotor3D;
  protected override readonly alEscribir = 'Editar la gráfica 3D';

  private series: readonly Serie3D[] = [];
  private readonly ejes = new Ejes();
  private caja: Caja | null = null;
  /** The view now; the record has the one that was last chosen. */
  private camara: Camara | null;
  private lienzo: Lienzo | null = null;
  private arranque: Promise<void> | null = null;
  private giro = 0;
  private ultima = 0;
  private reloj: ReturnType<typeof setTimeout> | undefined;
  private relojZoom: ReturnType<typeof setTimeout> | undefined;
  private readonly editor = new Editor(this);
  private readonly escenario = el('div', { class: 'torv-p3-escenario' });
  private readonly pide = el('span', null, 'Escribe una función de dos variables, por ejemplo sin(x)·cos(y).');
  private readonly vacio = el(
    'p',
    { class: 'torv-p3-espera torv-p3-vacio torv-no-imprime', hidden: true },
    icono('fa-cube'),
    this.pide,
  );
  private readonly aviso = el('div', { class: 'torv-p3-aviso torv-dice-fallo', role: 'status', hidden: true });
  private readonly volumen = el('div', { class: 'torv-p3-volumen', hidden: true });
  private readonly barra = hazBarra('Vista de la gráfica 3D', {
    gira: () => this.alternaGiro(),
    acerca: (f) => this.acerca(f),
    proyecta: () => this.proyecta(),
    ponVista: (v) => this.ponVista(v),
    exporta: () => this.exporta('png'),
  });

  constructor(doc: Documento, registro: RegionRecord) {
    super(doc, registro);
    this.w ||= ANCHO;
    this.h ||= ALTO;
    this.camara = this.data.camara;
  }

  // --- calculation -----------------------------------------------------------------------------------------------

  override graphSpec(): EspecGrafo {
    return {
      ...lecturas(this.ahora.traces, this.doc.graph),
      evalFn: (ambito, ctx) => this.muestrear(ambito, ctx),
    };
  }

  private muestrear(ambito: Ambito, ctx: Contexto): Respuesta {
    const ahora = performance.now();
    const seguida = ahora - this.ultima < SEGUIDAS;
    this.ultima = ahora;
    const { traces } = this.ahora;
    const fina = !seguida || traces.every((t) => t.tipo === 'curva' || Math.max(t.nu, t.nv) <= LADO_VIVO);
    clearTimeout(this.reloj);
    if (!fina) this.reloj = setTimeout(() => this.remuestrea(), REPOSO);
    const series = muestrea(traces, { ambito, ctx, hoja: this.doc.graph }, fina ? undefined : LADO_VIVO);
    return { extra: series, error: errorDeTodas(series), kind: 'custom' };
  }

  private remuestrea(): void {
    if (!this.viva) return;
    const { graph } = this.doc;
    const lugar: Lugar = { ambito: graph.scopeFor(this.id), ctx: graph.ctx as Contexto, hoja: graph };
    this.recibe(muestrea(this.ahora.traces, lugar));
  }

  private recibe(series: readonly Serie3D[]): void {
    this.series = series;
    this.caja = this.ejes.para(this.ahora.traces, series);
    this.pinta();
  }

  override onResult(r: Resultado): void {
    this.lastResult = r;
    this.recibe((r.extra as Serie3D[] | undefined) ?? []);
  }

  // --- screen ----------------------------------------------------------------------------------------------------

  override render(): void {
    const edita = el(
      'button',
      {
        type: 'button',
        class: 'torv-plot-edita torv-no-imprime torv-util',
        title: 'Escribir los trazos, sus colores y los ajustes',
        onclick: () => this.editor.abre(),
      },
      icono('fa-pen'),
      'Editar',
    );
    this.barra.el.classList.add('torv-util');
    this.escenario.append(this.vacio, this.barra.el, edita);
    this.escenario.addEventListener('wheel', (ev) => this.rueda(ev), { passive: false });
    this.body!.append(this.escenario, this.aviso, this.volumen);
    this.pinta();
  }

  protected override mounted(): void {
    if (!this.lienzo) this.arranque = this.arranca();
  }

  private async arranca(): Promise<void> {
    const espera = el('p', { class: 'torv-p3-espera' }, el('i', { class: 'torv-espera' }), 'Cargando el motor 3D…');
    this.escenario.append(espera);
    this.avisa('');
    try {
      const motor = await cargaMotor3D();
      if (!this.el?.isConnected || this.lienzo) return;
      this.lienzo = new Lienzo(motor, {
        escena: () => ({ datos: this.ahora, series: this.series, camara: this.camara, caja: this.caja }),
        alGirar: (camara) => {
          this.camara = camara;
        },
        acerca: (f) => this.acerca(f),
        alFallar: (texto) => this.avisa(texto),
      });
      this.escenario.prepend(this.lienzo.el);
      this.describe();
    } catch (error) {
      const reintenta = el(
        'button',
        {
          type: 'button',
          class: 'torv-btn is-sm',
          onclick: () => {
            this.arranque = this.arranca();
          },
        },
        'Reintentar',
      );
      this.avisa(motivoDe(error), reintenta);
    } finally {
      espera.remove();
    }
  }

  private avisa(texto: string, ...mas: HTMLElement[]): void {
    this.aviso.replaceChildren(texto, ...mas);
    this.aviso.hidden = !texto;
  }

  private pinta(): void {
    const { traces, opts } = this.ahora;
    if (!this.body) return;
    this.lienzo?.pinta();
    this.describe();
    this.barra.alDia(this.giro !== 0, opts.proyeccion === 'orthographic');
    this.editor.avisa(this.series);
    this.avisa(errorDeTodas(this.series) ?? '');
    const lineas = lineasDeVolumen(traces, this.series);
    this.volumen.replaceChildren(...lineas.map((l) => el('p', null, l)));
    this.volumen.hidden = lineas.length === 0;
  }

  private describe(): void {
    if (!this.lienzo) return;
    this.lienzo.el.ariaLabel = cifrasHabladas(this.enClaro());
    const { traces } = this.ahora;
    this.vacio.hidden = !this.lastResult || traces.some((t, i) => t.visible && this.series[i]?.datos);
    // of points that cannot be read the chart says below what they lack
    this.pide.hidden = errorDeTodas(this.series) !== null && traces.every((t) => t.tipo !== 'sup');
  }

  enTexto(campo: Element, latex: string): ReturnType<typeof teclaEnTarjeta> {
    return teclaEnTarjeta(campo, latex);
  }

  enClaro(): string {
    return enPalabras(this.ahora);
  }

  protected override beforeUnmount(): void {
    for (const reloj of [this.reloj, this.relojZoom]) clearTimeout(reloj);
    this.paraGiro();
    this.lienzo?.destruye();
    this.lienzo = null;
  }

  protected override alCambiar(claves: ReadonlySet<string>): boolean {
    if (claves.has('camara')) this.camara = this.data.camara;
    if (DEL_DIBUJO.some((k) => claves.has(k))) {
      this.editor.alDia();
      this.pinta();
    }
    return claves.has('traces');
  }

  // --- the view --------------------------------------------------------------------------------------------------

  ponVista(vista: Vista): void {
    const { up, eye, center } = VISTAS[vista][1];
    this.commit({ camara: { up, eye, center } }, 'Vista de la gráfica 3D');
  }

  acerca(f: number): void {
    const camara = acercada(this.camara ?? INICIAL, f);
    if (!camara) return;
    this.camara = camara;
    this.lienzo?.mira(camara);
    clearTimeout(this.relojZoom);
    this.relojZoom = setTimeout(() => {
      if (this.viva) this.commit({ camara: this.camara }, 'Acercar la gráfica 3D');
    }, PAUSA_ZOOM);
  }

  /** The wheel scrolls the sheet, unless the chart was chosen or Ctrl is held. */
  private rueda(ev: WheelEvent): void {
    if (!this.selected && !ev.ctrlKey && !ev.metaKey) return;
    ev.preventDefault();
    ev.stopPropagation();
    this.acerca(Math.exp(-Math.sign(ev.deltaY) * Math.min(Math.abs(ev.deltaY), 100) * 0.0012));
  }

  private proyecta(): void {
    const { opts } = this.ahora;
    const proyeccion = opts.proyeccion === 'orthographic' ? 'perspective' : 'orthographic';
    this.commit({ opts: { ...opts, proyeccion } }, 'Proyección de la gráfica 3D');
  }

  private paraGiro(): void {
    cancelAnimationFrame(this.giro);
    this.giro = 0;
  }

  alternaGiro(): void {
    const gira = (): void => {
      this.camara = girada(this.camara ?? INICIAL, GIRO);
      this.lienzo?.mira(this.camara);
      this.giro = requestAnimationFrame(gira);
    };
    if (this.giro) this.paraGiro();
    else this.giro = requestAnimationFrame(gira);
    this.barra.alDia(this.giro !== 0, this.ahora.opts.proyeccion === 'orthographic');
  }

  private copiaCamara(): void {
    void copiaTexto(JSON.stringify(this.camara ?? INICIAL, null, 1)).then((hecho) => {
      const dice = 'Vista copiada. Pégala en otra gráfica 3D con «Pegar una vista».';
      if (hecho) TORV.App?.toast(dice, { tipo: 'ok' });
    });
  }

  private async pegaCamara(): Promise<void> {
    const label = 'Pega aquí la vista copiada de otra gráfica 3D:';
    const texto = await TORV.App?.prompt({ title: 'Pegar una vista', label, mono: true });
    if (!texto) return;
    let leida: unknown = null;
    try {
      leida = JSON.parse(texto);
    } catch {
      // no view either
    }
    const camara = saneaCamara(leida);
    if (camara) this.commit({ camara }, 'Pegar la vista');
    else TORV.App?.toast('Eso no es una vista de gráfica 3D.', { tipo: 'warn' });
  }

  // --- editing ---------------------------------------------------------------------------------------------------

  override focus(): void {
    this.editor.abre();
  }

  private pon(traces: Trazo3D[], label: string): void {
    this.commit({ traces }, label);
  }

  agregarTrazo(): void {
    this._commitNow();
    const { traces } = this.data;
    const ejemplo = PLANTILLAS.sup.campos[0]!.ejemplo;
    const yaEsta = traces.some((t) => t.tipo === 'sup' && t.expr.trim() === ejemplo);
    this.pon([...traces, trazoNuevo('sup', yaEsta)], 'Añadir trazo 3D');
    this.editor.abre(`expr${traces.length}`);
  }

  duplicaTrazo(i: number): void {
    this._commitNow();
    const { traces } = this.data;
    this.pon(traces.toSpliced(i + 1, 0, { ...traces[i]!, color: null, ejemplos: [] }), 'Duplicar trazo 3D');
  }

  quitarTrazo(i: number): void {
    this._commitNow();
    const { traces } = this.data;
    if (traces.length > 1) this.pon(traces.toSpliced(i, 1), 'Quitar trazo 3D');
    else this.pon([trazoNuevo('sup', true)], 'Vaciar trazo');
  }

  /** The new kind's example takes the place of the old one's; what the user wrote stays. */
  cambiaTipo(i: number, tipo: string): void {
    this._commitNow();
    const { traces } = this.data;
    const antes = traces[i]!;
    const { u: _u, v: _v, u0: _a, u1: _b, v0: _c, v1: _d, nu: _n, nv: _m, eje: _e, ...resto } = antes;
    const otro = conEjemplos(saneaTrazo({ ...resto, tipo }));
    const falta = tipo === 'corte' && !traces.some((t) => t.tipo === 'sup' && t.visible && t !== antes);
    const nuevos = falta ? [trazoNuevo('sup'), otro] : [otro];
    this.pon(traces.toSpliced(i, 1, ...nuevos), 'Clase de trazo 3D');
    if (!falta) return;
    const dice = `Un plano de corte necesita una superficie que cortar: se añadió z = ${nuevos[0]!.expr} encima. Cámbiala por la tuya y el corte la seguirá.`;
    TORV.App?.toast(dice, { tipo: 'info', ms: 5200 });
  }

  // --- what the sheet asks of it ---------------------------------------------------------------------------------

  exporta(formato: Formato): void {
    void this.lienzo
      ?.imagen(formato)
      .then(async (url) => descarga(`grafica3d_${this.id}.${formato}`, await (await fetch(url)).blob()))
      .catch((error: unknown) => {
        this.avisa(`No se pudo exportar la imagen: ${motivoDe(error)}`);
      });
  }

  async preparaPapel(): Promise<void> {
    await this.arranque;
    await this.lienzo?.preparaPapel();
  }

  exportHTML(): string {
    const src = this.lienzo?.instantanea();
    const alt = escapaXml(this.ahora.opts.titulo || 'Gráfica 3D');
    return src ? `<div class="reg plot"><img src="${escapaXml(src)}" alt="${alt}"></div>` : '';
  }

  override contextActions(): OpcionMenu[] {
    const vistas = (Object.keys(VISTAS) as Vista[]).map((v) => ({
      icon: v === 'iso' ? 'fa-solid fa-cube' : 'fa-regular fa-square',
      label: VISTAS[v][0],
      run: () => this.ponVista(v),
    }));
    return [
      { icon: 'fa-solid fa-pen', label: 'Editar los trazos', run: () => this.editor.abre() },
      { icon: 'fa-solid fa-plus', label: 'Añadir trazo', run: () => this.agregarTrazo() },
      { sep: true },
      { icon: 'fa-solid fa-download', label: 'Descargar PNG', run: () => this.exporta('png') },
      { icon: 'fa-solid fa-file-arrow-down', label: 'Descargar SVG', run: () => this.exporta('svg') },
      { icon: 'fa-solid fa-rotate-left', label: 'Vista inicial', run: () => this.ponVista('iso') },
      {
        icon: 'fa-solid fa-camera',
        label: 'Vista',
        sub: [
          { icon: 'fa-solid fa-copy', label: 'Copiar la vista', run: () => this.copiaCamara() },
          { icon: 'fa-solid fa-paste', label: 'Pegar una vista', run: () => void this.pegaCamara() },
          { sep: true },
          ...vistas,
        ],
      },
    ];
  }

  resizable(): boolean {
    return true;
  }

  minSize(): { w: number; h: number } {
    return { w: 260, h: 220 };
  }
}
