import type { SerieTrazo, TrazoGrafica, VistaGrafica } from '../../core/ajenos';
import type { Bloque } from '../../core/documento/contenido';
import type { Documento, OpcionMenu, RegionRecord } from '../../core/documento/tipos';
import { nombreTecleado } from '../../core/escritura';
import type { Ambito, Contexto } from '../../core/evaluador/contexto';
import { isFn } from '../../core/evaluador/valores';
import type { EspecGrafo, Respuesta, Resultado } from '../../core/grafo/tipos';
import { mismosDatos } from '../../kits/comun';
import { campoDeTexto, copiaTexto, el, porFotograma } from '../../kits/dom';
import type { ExtraVista, OpcionesPlano, Plano, Ventana } from '../../kits/plano/tipos';
import { implicita } from '../../math/curvas/funciones';
import { avisoDeQuietas } from '../../math/formulas/variable-sugerida';
import { TORV } from '../../torv';
import { BaseRegion, teclaEnTarjeta } from '../base';
import { seDaOtraVez, vigilaArriba } from '../base/arriba';
import { otraVezAlLado } from '../math/definiciones/columnas';
import { conLoDeAlLado } from '../math/lecturas/datos/otra-columna';
import { conSuValor } from '../math/vista';
import { PALETA } from './colores';
import { contenido } from './contenido';
import { Cambios } from './edita/cambios';
import { Editor } from './edita/editor';
import { TIPOS } from './ejemplos';
import { alturasConEscala } from './encuadra';
import { aCSV, aSVG, copiaImagen, descargaPNG, descargaSVG } from './exporta';
import {
  dominio,
  errorDeTodas,
  lecturaEn,
  lecturas,
  muestrea,
  quietasEn,
  radianesEn,
  siguenValiendo,
} from './muestrea';
import { SOBRE_X } from './muestrea/lee';
import { aPlano, cuentaY, dePlano, type Escala, escalaDe, IX } from './pinta/escala';
import { hazLeyenda } from './pinta/leyenda';
import { objetosDeMarcador } from './pinta/marcador';
import { nombreCorto } from './pinta/nombres';
import { objetosDe, rejillaPolar } from './pinta/objetos';
import { validateData } from './registro';
import { Alturas, Lados, ventanaQueCrece } from './sostiene';
import type { DatosPlot, Lugar } from './tipos';
import { conBordes, ventanaTras } from './ventana';

const [ANCHO, ALTO] = [460, 320];
/** A plot that took longer than this to sample does not follow the pointer, but comes after it. */
const MS_VIVO = 12;
/** Letters of the data that a button shows. */
const CORTO = 30;

interface Muestreado {
  series: SerieTrazo[];
  vista: VistaGrafica;
}

const mismos = (a: Ventana, b: Ventana): boolean =>
  (['x0', 'x1', 'y0', 'y1'] as const).every((k) => Math.abs(a[k] - b[k]) <= 1e-9 * Math.abs(b.x1 - b.x0 + b.y1 - b.y0));

/** The window with other edges, where a person chose none; null when that is the same one. */
function conOtros(v: VistaGrafica, otros: Partial<Ventana> | null): VistaGrafica | null {
  const nueva = otros && conBordes(v, otros);
  return nueva && !mismos(v, nueva) ? nueva : null;
}

/** A plot of the sheet: any mix of nineteen kinds of curve, drawn again whenever a name that they read changes. */
export class PlotRegion extends BaseRegion<DatosPlot> {
  protected override readonly marco = 'lleno';
  override readonly dibujoEntero = true;
  static readonly validateData = validateData;
  static readonly PALETA = PALETA;
  static readonly TIPOS = TIPOS;
  static readonly marchingSquares = implicita;

  plot: Plano | null = null;
  series: readonly SerieTrazo[] = [];
  vista: VistaGrafica;
  private escala: Escala;
  /** The window that the program gave the plane: any other one is the user's. */
  private puesta: Ventana | null = null;
  /** The window that the record took from the plane. */
  private propia: VistaGrafica | null = null;
  /** The one to which the plane goes back. */
  private casa: VistaGrafica;
  /** The curves as they are drawn. */
  private dibujados: readonly TrazoGrafica[] = [];
  private rapida = true;
  /** What is said of an angle that may be meant in degrees, or a letter that may be a unit. */
  private leida = '';
  /** Letters that a level curve may have been meant to run over. */
  private quietas: readonly string[] = [];
  private readonly alturas = new Alturas();
  private lados = new Lados();
  private funciones: ReadonlySet<string> = new Set();
  private readonly lienzo = el('div', { class: 'torv-plot-lienzo' });
  private readonly leyenda = hazLeyenda();
  private readonly fallo = el('div', { class: 'torv-plot-fallo torv-dice-fallo', role: 'status', hidden: true });
  private readonly nota = el('div', { class: 'torv-plot-nota torv-no-imprime', role: 'status', hidden: true });
  private readonly sigue = porFotograma(() => this.sigueVentana());
  private readonly editor = new Editor(this);
  private readonly cambios = new Cambios(this);

  constructor(doc: Documento, registro: RegionRecord) {
    super(doc, registro);
    this.w ||= ANCHO;
    this.h ||= ALTO;
    this.vista = { ...this.data.view };
    this.casa = this.vista;
    this.escala = escalaDe([], this.vista);
  }

  // --- calculation -----------------------------------------------------------------------------------------------

  override graphSpec(): EspecGrafo {
    const leidas = lecturas(this.ahora.traces, this.doc.graph);
    this.funciones = new Set(leidas.funcs);
    return {
      ...leidas,
      evalFn: (ambito, ctx) => this.muestrear(ambito, ctx),
    };
  }

  muestrear(ambito: Ambito, ctx: Contexto): Respuesta {
    const lugar = { ambito, ctx, hoja: this.doc.graph };
    const extra = this.muestreaEn(lugar);
    const { traces } = this.ahora;
    this.leida = radianesEn(traces, lugar, this.id, this.doc.graph) || lecturaEn(traces, lugar);
    this.quietas = quietasEn(traces, lugar);
    return { extra, error: errorDeTodas(extra.series), kind: 'custom' };
  }

  /** Samples the curves in the window now shown; `fija`: the heights stay as they are. */
  private muestreaEn(lugar: Lugar, fija = false): Muestreado {
    const inicio = performance.now();
    const { traces, opts, view } = this.ahora;
    const v = this.plot?.getView();
    // the user is moving the plane: its window is not ours to choose now
    const enMano = !!v && !!this.puesta && !mismos(v, this.puesta);
    if (enMano) {
      this.puesta = v;
      this.vista = { ...this.vista, ...dePlano(this.escala, v) };
    }
    let { vista } = this;
    let series = this.sinParpadeo(muestrea(traces, vista, lugar, opts.intersec));
    const crece = vista.crece && !fija && !enMano;
    const mayor = conOtros(vista, crece ? ventanaQueCrece(traces, series, lugar, vista, view) : null);
    if (mayor) {
      vista = mayor;
      series = this.sinParpadeo(muestrea(traces, vista, lugar, opts.intersec));
    }
    const sinLados = fija || enMano || vista.iguales;
    const lados = conOtros(vista, sinLados ? null : this.lados.para(traces, series, vista, view, lugar));
    if (lados && (lados.x0 !== vista.x0 || lados.x1 !== vista.x1)) {
      vista = lados;
      this.alturas.olvida();
      series = this.sinParpadeo(muestrea(traces, vista, lugar, opts.intersec));
    }
    const suyas = [traces, view, ...this.reglas(lugar)];
    const tecleado = campoDeTexto(document.activeElement) !== null;
    const rango =
      fija || enMano
        ? null
        : vista.iguales
          ? alturasConEscala(series, vista)
          : this.alturas.para(traces, series, vista, suyas, tecleado);
    const alta = conOtros(vista, rango && { y0: rango[0], y1: rango[1] });
    if (alta) {
      const antes = vista;
      vista = alta;
      // marks and lines across the window hang on its heights
      const hechas = siguenValiendo(traces, series, antes, vista);
      series = this.sinParpadeo(muestrea(traces, vista, lugar, opts.intersec, hechas));
    }
    this.rapida = performance.now() - inicio < MS_VIVO;
    return { series, vista };
  }

  /** The rules of the sheet's functions that are drawn: another one is another curve. */
  private reglas({ ambito }: Lugar): unknown[] {
    return [...this.funciones].map((n) => {
      try {
        const f = ambito.get(n);
        return f && isFn(f) ? f.body : null;
      } catch {
        return null;
      }
    });
  }

  /** A formula that is being typed is wrong for a while: its curve stays as it was until it can be read again. */
  private sinParpadeo(nuevas: SerieTrazo[]): SerieTrazo[] {
    if (!this.escribiendo) return nuevas;
    return nuevas.map((s, i) => {
      const antes = this.series[i];
      const trazo = antes?.trazo ?? this.dibujados[i];
      return s.error && antes?.formas.length ? { ...antes, error: s.error, ...(trazo && { trazo }) } : s;
    });
  }

  lugar(): Lugar {
    const { graph } = this.doc;
    return { ambito: graph.scopeFor(this.id), ctx: graph.ctx as Contexto, hoja: graph };
  }

  private remuestrea(fija = false): void {
    if (!this.viva) return;
    this.recibe(this.muestreaEn(this.lugar(), fija));
  }

  private recibe({ series, vista }: Muestreado): void {
    this.series = series;
    this.dibujados = this.ahora.traces.map((t, i) => series[i]?.trazo ?? t);
    this.vista = vista;
    this.pintar();
  }

  /** Nobody types any more: a curve that cannot be read gives way to its message. */
  sueltaViejas(): void {
    if (!this.viva || !this.lastResult || !this.series.some((s) => s.error)) return;
    const { extra, error } = this.muestrear(this.lugar().ambito, this.lugar().ctx);
    this.onResult({ ...this.lastResult, extra, error: error ?? null });
  }

  override onResult(r: Resultado): void {
    this.lastResult = r;
    if (r.extra) this.recibe(r.extra as Muestreado);
    this.fallo.hidden = !r.error;
    const falta = r.error && !this.locked ? this.series.findIndex((s) => s.falta) : -1;
    this.fallo.replaceChildren(...(falta < 0 ? [r.error ?? ''] : this.remedio(falta)));
    this.pintaNota();
  }

  /** What is said below the curves, and what can be done about it with one press. */
  private get dicho(): { aviso: string; botones: [texto: string, hace: () => void][] } {
    const i = this.locked ? -1 : this.series.findIndex((s) => s.corregidos);
    const { aviso, corregidos } = this.series[i] ?? {};
    // data with decimal commas were read as whole numbers: one press writes them as they are meant
    if (corregidos) {
      const corto = (d: string): string => (d.length > CORTO ? `${d.slice(0, d.lastIndexOf(' ', CORTO))} …` : d);
      const botones = corregidos.map((d): [string, () => void] => [
        `Son ${corto(d)}`,
        () => this.cambios.ponDatos(i, d),
      ]);
      return { aviso: aviso ?? '', botones };
    }
    const j = this.locked || this.lastResult?.error ? -1 : this.series.findIndex((s) => s.falta && s.aviso);
    if (j >= 0) {
      const { variable } = this.ahora.traces[j]!;
      const { unidad, nombre } = this.series[j]!.falta!;
      const hace = (): void => this.cambios.ponUnidad(unidad, `Contar ${variable} en ${nombre}`);
      return { aviso: this.series[j]!.aviso ?? '', botones: [[`${variable} en ${nombre}`, hace]] };
    }
    const deAlLado = conLoDeAlLado(this);
    if (deAlLado) return { aviso: deAlLado, botones: [] };
    const otra = otraVezAlLado(this, this.leidos);
    if (otra) {
      const aviso = `${seDaOtraVez(otra)}, y aquí se usa ${conSuValor(otra, this)}: baja la gráfica hasta esa línea.`;
      return { aviso, botones: [] };
    }
    if (this.leida || !this.quietas.length) return { aviso: this.leida, botones: [] };
    const recorre = this.quietas
      .map(nombreTecleado)
      .map((l): [string, () => void] => [`Recorrer ${l}`, () => this.cambios.recorre(l)]);
    return {
      aviso: avisoDeQuietas('La curva', this.ahora.traces[0]!.variable, this.quietas),
      botones: this.locked ? [] : recorre,
    };
  }

  private pintaNota(): void {
    const { aviso, botones } = this.dicho;
    const dice = [aviso, ...botones.map(([texto]) => texto)].join('|');
    if (this.nota.dataset.dice === dice) return;
    this.nota.dataset.dice = dice;
    this.nota.hidden = !aviso && !botones.length;
    this.nota.replaceChildren(
      aviso,
      ...botones.map(([texto, onclick]) => el('button', { type: 'button', class: 'torv-btn is-sm', onclick }, texto)),
    );
  }

  /** A law of physics came without the unit of its variable: one press says it. */
  private remedio(i: number): (HTMLElement | string)[] {
    const { unidad, nombre } = this.series[i]!.falta!;
    const { variable } = this.ahora.traces[i]!;
    const boton = el(
      'button',
      {
        type: 'button',
        class: 'torv-btn torv-no-imprime',
        onclick: () => this.cambios.ponUnidad(unidad, `Contar ${variable} en ${nombre}`),
      },
      `${variable} en ${nombre}`,
    );
    return [`«${variable}» va aquí sin unidad, y la fórmula le pide una.`, boton];
  }

  // --- screen ----------------------------------------------------------------------------------------------------

  override render(): void {
    const edita = el(
      'button',
      {
        type: 'button',
        class: 'torv-plot-edita torv-no-imprime torv-util',
        title: 'Escribir las curvas, sus colores y los ajustes',
        onclick: () => this.edita(),
      },
      el('i', { class: 'fa-solid fa-pen', 'aria-hidden': 'true' }),
      'Editar',
    );
    this.body!.append(
      el('div', { class: 'torv-plot-hueco' }, this.lienzo, this.fallo),
      this.nota,
      this.leyenda.el,
      edita,
    );
  }

  protected override mounted(): void {
    if (this.plot) return;
    this.creaPlano(this.lienzo);
    this.pintar();
    // beside it a letter may get another value, which it does not read
    this.callaHoja = vigilaArriba(
      this,
      () => this.leidos,
      () => this.pintaNota(),
    );
  }

  private callaHoja?: () => void;

  /** The names that the curves may take from the sheet. */
  private get leidos(): string[] {
    const { reads = [], funcs = [], posibles = [] } = this.doc.graph.nodes.get(this.id) ?? {};
    return [...reads, ...funcs, ...posibles].filter((n) => !this.ahora.traces.some((t) => t.variable === n));
  }

  /** A plane listens to the page as long as it lives. */
  protected override beforeUnmount(): void {
    this.sigue.cancela();
    this.callaHoja?.();
    this.plot?.destroy();
    this.plot = null;
    this.vista = { ...this.ahora.view };
    this.alturas.olvida();
    this.lados = new Lados();
  }

  private creaPlano(host: HTMLElement): void {
    const hace = globalThis.VOZEV;
    if (!hace) {
      host.replaceChildren(el('p', { class: 'torv-vacio' }, 'No se cargó el plano. Recarga la página.'));
      return;
    }
    this.plot = hace(host, {
      view: aPlano(this.escala, this.vista),
      pista: false,
      nombre: 'Gráfica',
      // its buttons would cover a good part of a plot
      plegado: true,
      onView: (v, _, extra) => this.alCambiarVista(v, extra),
      onDibuja: (v) => {
        if (!this.puesta || mismos(v, this.puesta)) return;
        // a slow curve waits for the hand to let go; what a plane of another size shows is no hand's
        if (this.rapida || this.plot?.quien() === 'medida') this.sigue();
      },
      onDrag: (id, k, x) => this.cambios.arrastra(id, k, IX(this.escala, x)),
      onDragEnd: () => this._commitNow(),
      onOpts: ({ rejilla, menor, ejes }) => this.cambios.opciones({ rejilla, menor, ejes }),
      onStyle: (id, estilo) => this.cambios.estilo(id, estilo),
    });
    this.ponVista(true);
  }

  /** Shows the region's window on the plane without a notice. */
  private ponVista(casa = false): void {
    const { plot, vista } = this;
    if (!plot) return;
    const v = aPlano(this.escala, vista);
    plot.muestra(v, { entera: true, ...(casa && { casa, iguales: vista.iguales }) });
    if (casa) this.casa = vista;
    this.puesta = plot.getView();
    if (!mismos(v, this.puesta)) this.sigue();
  }

  /** Paints everything from the present curves and samples. */
  pintar(): void {
    const { plot, series, vista } = this;
    if (!plot) return;
    const { traces, opts, marker } = this.ahora;
    const escala = escalaDe(series, vista);
    const otra = !mismosDatos(escala, this.escala);
    this.escala = escala;
    if (otra || !this.puesta || !mismos(aPlano(escala, vista), this.puesta)) this.ponVista(otra || vista.auto);
    const { xunidad } = this;
    const D = dominio(vista);
    const conMarcador = marker ? objetosDeMarcador(marker, { traces, escala, D, lugar: this.lugar(), xunidad }) : [];
    const polar = opts.polar && !vista.logx && !vista.logy;
    plot.setObjects([
      ...(polar ? rejillaPolar(plot.getView(), plot.el.clientWidth) : []),
      ...objetosDe(this.dibujados, series, opts, escala),
      ...conMarcador,
    ]);
    const { titulo, rejilla, menor, ejes, reglas, rotulosColocados } = opts;
    plot.setOpts({
      titulo,
      rejilla,
      menor,
      ejes,
      reglas,
      rotulosColocados,
      leyenda: false,
      ...this.titulosDeEjes(xunidad),
    });
    this.leyenda.pinta(traces, series, opts, this.doc.graph);
    this.editor.avisa(series);
  }

  /** The unit in which the variable counts. */
  get xunidad(): string {
    return this.series.find((s) => s.xunidad)?.xunidad ?? '';
  }

  private titulosDeEjes(xunidad: string): Pick<OpcionesPlano, 'xlab' | 'ylab' | 'logX' | 'logY'> {
    const { ahora, series, vista, escala } = this;
    const { opts, traces } = ahora;
    const primera = traces[0]!;
    const enX = SOBRE_X.has(primera.tipo) ? primera.variable : 'x';
    // a logarithmic axis is written with the numbers themselves, not with their logarithms
    const titulo = (nombre: string, unidad: string): string => (unidad ? `${nombre} (${unidad})` : nombre);
    const todas = [...new Set(series.flatMap((s) => (s.unidad ? [s.unidad] : [])))];
    const yunidad = cuentaY(series, vista).unidad || todas.join(', ');
    const conPotencia = (unidad: string, potencia: string): string => `${potencia}${unidad}`.trim();
    return {
      xlab: titulo(opts.xlab || enX, conPotencia(xunidad, escala.x.potencia)),
      ylab: titulo(opts.ylab || 'y', opts.yConUnidad ? '' : conPotencia(yunidad, escala.y.potencia)),
      logX: vista.logx,
      logY: vista.logy,
    };
  }

  // --- the window ------------------------------------------------------------------------------------------------

  /** While the user moves the plane the curves go along. */
  private sigueVentana(): void {
    const { plot } = this;
    if (!plot || !this.viva) return;
    this.puesta = plot.getView();
    this.vista = { ...this.vista, ...dePlano(this.escala, this.puesta) };
    this.remuestrea(true);
  }

  /** The user moved, zoomed, fitted or reset the plane: its window is the user's now. */
  private alCambiarVista(v: Ventana, extra: ExtraVista): void {
    this.plot?.muestra(v, { entera: true });
    this.puesta = v;
    this.vista = ventanaTras(this.vista, this.ahora.traces[0]!.tipo, {
      que: 'mueve',
      a: dePlano(this.escala, v),
      iguales: extra.iguales,
      casa: extra.reset ? { ...this.data.view, aMano: this.casa.aMano } : null,
    });
    this.alturas.olvida();
    this.remuestrea();
    this.propia = this.vista;
    this.escribe({ view: this.vista }, 0);
  }

  /** Back to the window that the plane calls home. */
  restablecer(): void {
    this.plot?.reset();
  }

  protected override alCambiar(claves: ReadonlySet<string>, antes: Readonly<DatosPlot>): boolean {
    const { view, opts } = this.ahora;
    if (claves.has('view') && !mismosDatos(view, this.propia)) {
      this.vista = { ...view };
      if (this.plot) this.ponVista(true);
    }
    this.editor.alDia(claves);
    const nuevas = claves.has('traces') || claves.has('view') || opts.intersec !== antes.opts.intersec;
    if (!nuevas) this.pintar();
    if (claves.has('traces')) this.avisaFormulas();
    return nuevas;
  }

  /** The formulas that were drawn here offer to bring an old curve up to date. */
  private avisaFormulas(): void {
    for (const { de } of this.ahora.traces) {
      const formula = de && this.doc.regions.get(de.id);
      if (formula?.lastResult) formula.onResult?.(formula.lastResult);
    }
  }

  protected override guarda(parche: Partial<DatosPlot>): void {
    const claves = Object.keys(parche);
    const solo = claves.length === 1 ? claves[0] : '';
    const rotulos: Record<string, string> = {
      view: 'Cambiar vista',
      marker: 'Mover marcador',
      opts: 'Opciones de la gráfica',
    };
    const nuevo = parche.traces ? { ...parche, ...this.cambios.enSuVentana(parche.traces) } : parche;
    this.commit(nuevo, rotulos[solo ?? ''] ?? 'Editar la gráfica');
  }

  // --- editing ---------------------------------------------------------------------------------------------------

  edita(foco?: string): void {
    this.editor.abre(foco);
  }

  protected override onSelect(on: boolean): void {
    if (!on) this.editor.cierra();
  }

  override focus(): void {
    if (this.selected) this.edita('linea');
  }

  protected override recoge(): void {
    this.editor.recoge();
  }

  /** `vestidas`: the curves keep the look of those in whose place they come. */
  aplicaLinea(linea: string, vestidas = false): boolean {
    const { error, avisos } = this.cambios.linea(linea, vestidas);
    this.editor.dice(error ?? avisos.join(' · '), !error && !avisos.length);
    return !error;
  }

  /** A row whose text is no formula of its kind is read as the line above reads it. */
  leeFila(i: number): void {
    const t = this.ahora.traces[i];
    if (t && muestrea([t], this.vista, this.lugar())[0]!.error) this.cambios.fila(i);
  }

  agregarTrazo(tipo = 'fx'): void {
    this.cambios.agrega(tipo);
    this.edita(`expr${this.ahora.traces.length - 1}`);
  }

  quitarTrazo(i: number): void {
    this.cambios.quita(i);
  }

  mueveTrazo(i: number, d: number): void {
    this.cambios.mueve(i, d);
  }

  cambiaTipo(i: number, tipo: string): void {
    this.cambios.tipo(i, tipo);
  }

  cambiaDist(i: number, id: string): void {
    this.cambios.ley(i, id);
  }

  toggleMarcador(): void {
    this.cambios.marcador();
  }

  // --- what the sheet asks of it ---------------------------------------------------------------------------------

  toSVG(): string {
    return aSVG(this);
  }

  enTexto(campo: Element, latex: string): ReturnType<typeof teclaEnTarjeta> {
    return teclaEnTarjeta(campo, latex);
  }

  /** What a document gets of the plot when its text is copied: the formulas. */
  enClaro(): string {
    const { traces, opts } = this.ahora;
    return [opts.titulo, ...traces.filter((t) => t.visible).map((t) => t.label || nombreCorto(t))]
      .filter(Boolean)
      .join('\n');
  }

  csv(): string {
    return aCSV(this.ahora.traces, this.series);
  }

  private copia(texto: string, que: string): void {
    void copiaTexto(texto).then((hecho) => {
      TORV.App?.toast(hecho ? `${que}: pégalo donde quieras` : 'No se pudo copiar', { tipo: hecho ? 'ok' : 'bad' });
    });
  }

  override contextActions(): OpcionMenu[] {
    const m = this.ahora.marker;
    const marca = (si: boolean | undefined, texto: string): string => `${si ? '✓ ' : ''}${texto}`;
    return [
      { icon: 'fa-solid fa-pen', label: 'Editar las curvas', run: () => this.edita() },
      { sep: true },
      { icon: 'fa-solid fa-expand', label: 'Ajustar vista', run: () => this.plot?.fit() },
      { icon: 'fa-solid fa-rotate-left', label: 'Restablecer', run: () => this.restablecer() },
      {
        icon: 'fa-solid fa-crosshairs',
        label: m ? 'Quitar punto sobre la curva' : 'Punto sobre la curva',
        run: () => this.toggleMarcador(),
      },
      {
        icon: 'fa-solid fa-slash',
        label: marca(m?.tangente, 'Recta tangente'),
        run: () => this.cambios.alterna('tangente'),
      },
      {
        icon: 'fa-solid fa-up-down',
        label: marca(m?.normal, 'Recta normal'),
        run: () => this.cambios.alterna('normal'),
      },
      { sep: true },
      { icon: 'fa-solid fa-image', label: 'Copiar como imagen', run: () => void copiaImagen(this) },
      { icon: 'fa-solid fa-code', label: 'Copiar SVG', run: () => this.copia(this.toSVG(), 'Dibujo copiado') },
      { icon: 'fa-solid fa-file-arrow-down', label: 'Descargar SVG', run: () => descargaSVG(this) },
      { icon: 'fa-solid fa-download', label: 'Descargar PNG', run: () => descargaPNG(this) },
      { icon: 'fa-solid fa-table', label: 'Copiar datos (CSV)', run: () => this.copia(this.csv(), 'Datos copiados') },
    ];
  }

  override contenido(o?: { taller?: boolean }): Bloque[] {
    return contenido(this, o);
  }

  resizable(): boolean {
    return true;
  }

  minSize(): { w: number; h: number } {
    return { w: 260, h: 200 };
  }
}
